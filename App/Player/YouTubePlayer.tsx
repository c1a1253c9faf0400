import { StyleSheet } from 'react-native';
import { getBundleId } from '@/Platform/device';
import { WebPage } from '@/Platform/webPage';
import { useSoundTurn } from './soundTurn';

type Props = {
  videoId: string;
  title: string;
  duration?: number | null;
  showDuration: boolean;
  width: number;
  height: number;
  /** Another film is heard now. */
  onStop: () => void;
};

/** Plays with sound, at once. */
export function YouTubePlayer({ videoId, title, onStop }: Props) {
  useSoundTurn('on', { stop: onStop });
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
