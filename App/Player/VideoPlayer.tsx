import { type ComponentType, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { buildConfig } from '@/Backend/buildConfig';
import { Button } from '@/Components/Button';
import { useTexts } from '@/I18n/translator';
import { getBundleId } from '@/Platform/device';
import { Video } from '@/Platform/video';
import { WebPage } from '@/Platform/webPage';
import { Metrics } from '@/Themes/Metrics';
import { VideoSourceTypes } from './VideoSourceTypes';

type Props = {
  /** Where the video is hosted, one of `VideoSourceTypes`. */
  type: string;
  videoId: string;
  title: string;
  onVideoStopped?: () => void;
  onFullScreen?: (isFullScreen: boolean) => void;
};

/** Plays a video across the screen, at once. */
export function VideoPlayer(props: Props) {
  const Player = players[props.type];
  return (
    <View style={styles.frame}>
      {Player ? (
        <Player {...props} />
      ) : (
        <Text allowFontScaling={false} style={styles.message}>
          BLOCK TYPE: {props.type}
        </Text>
      )}
    </View>
  );
}

function SelfHostedVideoPlayer({ videoId, onVideoStopped, onFullScreen }: Props) {
  const t = useTexts();
  const [hasFailed, setFailed] = useState(false);
  if (hasFailed) {
    return (
      <Button label={t('errorHappenRetry')} style={styles.failure} onPress={() => setFailed(false)}>
        <Text style={styles.message}>{t('errorHappenRetry')}</Text>
      </Button>
    );
  }
  return (
    <View style={styles.film}>
      <Video
        uri={`${buildConfig.VIDEO_BASE_URL}/${encodeURIComponent(videoId)}.mp4`}
        isMuted={false}
        onFullScreen={(isFullScreen) => onFullScreen?.(isFullScreen)}
        onEnd={() => onVideoStopped?.()}
        onError={() => setFailed(true)}
      />
    </View>
  );
}

const YouTubePlayer = ({ videoId, title }: Props) => (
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

/** YouTube plays nothing for an app that does not say which one it is. */
const appAsReferer = () => ({ Referer: `https://${getBundleId()}` });

const players: Partial<Record<string, ComponentType<Props>>> = {
  [VideoSourceTypes.ZABROVIDEO]: SelfHostedVideoPlayer,
  [VideoSourceTypes.YOUTUBE]: YouTubePlayer,
  [VideoSourceTypes.VIDEO]: YouTubePlayer,
};

const styles = StyleSheet.create({
  frame: {
    width: Metrics.screenWidth,
    height: Metrics.ratioHeight16To9,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    backgroundColor: 'black',
  },
  // The frame's height is a whole number: a film that fits into it leaves a black line beside it.
  film: { width: '100%', aspectRatio: 16 / 9 },
  failure: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
  },
  message: { fontSize: 16, color: 'white' },
});
