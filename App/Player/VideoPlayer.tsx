import type { ComponentType } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Tracker } from '@/Analytics/Tracker';
import { toGaPiwikData } from '@/Analytics/toGaPiwikData';
import { EVT_ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import { InView } from '@/Components/InView';
import { systemFont } from '@/Platform/Display/font';
import { getAppVersion } from '@/Platform/device';
import { Metrics } from '@/Themes/Metrics';
import { LazyVideoPlayer } from './LazyVideoPlayer';
import type { PlayerProps, VideoPlayerProps } from './playerProps';
import { usePlaybackState } from './usePlaybackState';
import { VideoSourceTypes } from './VideoSourceTypes';
import { VideoThumbnail } from './VideoThumbnail';
import { YouTubePlayer } from './YouTubePlayer';

/**
 * The player of every video. It shows the still until the reader taps it, or until the film may start by
 * itself; away from its page it is silent.
 *
 *   <VideoPlayer {...getVideoPlayerPropsFromVideoItem(video)} canPlay={isSeen} />
 */
export function VideoPlayer({ type = VideoSourceTypes.ZABROVIDEO, ...props }: VideoPlayerProps) {
  const { videoId = '', showThumbnail = true } = props;
  const start = usePlaybackState({ ...props, type });

  if (showThumbnail && !start.isStarted) {
    const play = () => {
      start.tap();
      if (videoId !== null) reportTap(videoId, type);
      props.onPressThumbnail?.();
    };
    return (
      <InView {...start.sight}>
        {props.renderThumbnail?.() ?? (
          <VideoThumbnail
            thumbnail={props.thumbnailUrl}
            duration={props.duration}
            title={props.title}
            onPressThumbnail={play}
          />
        )}
      </InView>
    );
  }

  const { width = Metrics.screenWidth, height = Metrics.ratioHeight16To9 } = props;
  const Player = players[type];
  return (
    <View style={[styles.frame, { width, height }]}>
      {Player ? (
        <Player
          // Another video needs another player.
          key={videoId}
          {...props}
          videoId={videoId ?? ''}
          width={width}
          height={height}
          sound={start.sound}
          canAutoPlay={start.canAutoPlay}
          isSeen={start.isSeen}
          onVideoStopped={() => {
            start.stop();
            props.onVideoStopped?.();
          }}
          onFullScreen={(isFullScreen) => {
            start.setFullScreen(isFullScreen);
            props.onFullScreen?.(isFullScreen);
          }}
        />
      ) : (
        <Text allowFontScaling={false} style={styles.message}>
          BLOCK TYPE: {type}
        </Text>
      )}
    </View>
  );
}

const players: Partial<Record<string, ComponentType<PlayerProps>>> = {
  [VideoSourceTypes.ZABROVIDEO]: LazyVideoPlayer,
  [VideoSourceTypes.YOUTUBE]: YouTubePlayer,
  [VideoSourceTypes.VIDEO]: YouTubePlayer,
};

const reportTap = (videoID: string, videoType: string) =>
  Tracker.trackEvent(
    EVT_CATEGORY.PLAYER,
    EVT_ACTION.TAP_PLAYER,
    toGaPiwikData({ videoID, videoType, ts: Date.now(), appVer: getAppVersion() }),
  );

const styles = StyleSheet.create({
  frame: {
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    backgroundColor: 'black',
  },
  message: { ...systemFont, fontSize: 16, color: 'white' },
});
