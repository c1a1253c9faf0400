import { StyleSheet } from 'react-native';
import { getBundleId } from '@/Platform/device';
import { WebPage } from '@/Platform/webPage';
import type { PlayerProps } from './playerProps';
import { useSoundTurn } from './soundTurn';

/** Plays with sound, at once. */
export function YouTubePlayer({ videoId, title = '', onVideoStopped }: PlayerProps) {
  useSoundTurn('on', { stop: onVideoStopped });
  return (
    <WebPage
      source={{
        uri: `https://www.youtube.com/embed/${encodeURIComponent(videoId)}?rel=0&autoplay=1&playsinline=1`,
      }}
      label={title}
      headersFor={appAsReferer}
      autoplay
      style={StyleSheet.absoluteFill}
    />
  );
}

/** YouTube plays nothing for an app that does not say which one it is. */
const appAsReferer = () => ({ Referer: `https://${getBundleId()}` });
