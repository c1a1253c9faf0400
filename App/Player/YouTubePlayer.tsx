import { StyleSheet, Text, View } from 'react-native';
import { RemoteImage } from '@/Components/Images/RemoteImage';
import { useTranslate } from '@/I18n/translator';
import { isHttpProtocol, parseLink } from '@/Links';
import { openURL } from '@/Platform/Linking/links';
import { WebPage } from '@/Platform/WebPage/webPage';
import { getTypefaceStyle } from '@/Themes/getTypefaceStyle';
import { useAudioFocus } from './audioFocus';
import type { PlayerProps } from './playerProps';
import { makeYouTubePreviewImageUrl } from './youTube';
import { getYouTubeWebViewSource } from './youTubeWebViewSource';

/** Opens links of the player outside the app, as the user couldn't go back from the linked page to the video. */
function openLinkOutsideApp(url: string) {
  // Don't require a tap, because iOS doesn't report all taps.
  if (isHttpProtocol(parseLink(url))) void openURL(url);
  return false;
}

/** Plays a YouTube video. Starts immediately, with sound. */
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
        source={getYouTubeWebViewSource(videoId)}
        label={title || t('playVideo')}
        autoplay
        // The parent must keep the player mounted in full screen. On Android, full screen rotates the app, and the list
        // then reports the video as no longer visible.
        onFullScreen={onFullScreen}
        onShouldStartLoadWithRequest={openLinkOutsideApp}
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
            {formatDuration(duration)}
          </Text>
        </View>
      )}
    </>
  );
}

/** Formats a duration without hours, for example "62:05". */
export function formatDuration(seconds: number): string {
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
    ...getTypefaceStyle('PingFangSC-Medium'),
    fontSize: 13,
    lineHeight: 20,
    color: 'white',
  },
});
