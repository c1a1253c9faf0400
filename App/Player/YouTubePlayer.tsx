import { StyleSheet, Text, View } from 'react-native';
import { RemoteImage } from '@/Components/Images/RemoteImage';
import { useTranslate } from '@/I18n/translator';
import { isHttpProtocol, parseLink } from '@/Links';
import { openURL } from '@/Platform/Linking/links';
import { WebPage } from '@/Platform/WebPage/webPage';
import { typeface } from '@/Themes/typeface';
import { useAudioFocus } from './audioFocus';
import type { PlayerProps } from './playerProps';
import { makeYouTubePreviewImageUrl } from './youTube';
import { getYouTubePage } from './youTubePage';

/**
 * YouTube's site would take the place of the film, without a way back. Its frame may ask for that only after a tap,
 * which an iPhone does not always tell.
 */
function openOutside(url: string) {
  if (isHttpProtocol(parseLink(url))) void openURL(url);
  return false;
}

/** Plays with sound, at once. */
export function YouTubePlayer({
  videoId,
  title = '',
  duration,
  showDuration = false,
  onVideoStopped,
  onFullScreen,
}: PlayerProps) {
  const t = useTranslate();
  useAudioFocus('on', { stop: onVideoStopped });
  return (
    <>
      <WebPage
        source={getYouTubePage(videoId)}
        label={title || t('playVideo')}
        autoplay
        // On Android the app turns with a film that fills the screen, and what shows the film is out of sight then.
        onFullScreen={onFullScreen}
        onShouldStartLoadWithRequest={openOutside}
        loadingView={
          <RemoteImage
            source={{ uri: makeYouTubePreviewImageUrl(videoId) }}
            style={StyleSheet.absoluteFill}
          />
        }
        style={StyleSheet.absoluteFill}
      />
      {showDuration && typeof duration === 'number' && duration >= 0 && (
        <View style={styles.duration}>
          <Text allowFontScaling={false} style={styles.durationText}>
            {formatMinutes(duration)}
          </Text>
        </View>
      )}
    </>
  );
}

/** Without hours: 62:05. */
export function formatMinutes(seconds: number): string {
  const twoDigits = (value: number) => String(Math.trunc(value)).padStart(2, '0');
  return `${twoDigits(seconds / 60)}:${twoDigits(seconds % 60)}`;
}

const styles = StyleSheet.create({
  duration: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    width: 52,
    height: 22,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0,0,0,0.5)',
    pointerEvents: 'none',
  },
  durationText: {
    ...typeface('PingFangSC-Medium'),
    fontSize: 13,
    lineHeight: 20,
    color: 'white',
  },
});
