/*
 * Switches between a thumbnail and the player that fits the video's type. The component keeps no
 * state itself: `usePlaybackState` decides whether playback has started, whether it is visible and
 * which sound it gets. A tap on the thumbnail goes into that state, which leads to a render with
 * the player. Stop and full-screen events come back from the player, update the same state and are
 * then passed to the parent.
 */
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
 * Plays a YouTube video or one of the publisher's videos. Shows the thumbnail until the video starts.
 *
 *   <VideoPlayer {...getVideoPlayerPropsFromVideoItem(video)} canPlay={isFocused} />
 */
export function VideoPlayer({ type = VideoSourceTypes.ZABROVIDEO, ...props }: VideoPlayerProps) {
  // The default replaces undefined but not null. A null `videoId` therefore stays null: its taps
  // aren't tracked, and the player receives an empty string.
  const { videoId = '', showThumbnail = true } = props;
  const playback = usePlaybackState({ ...props, type });

  // With `showThumbnail` set to false, the player is mounted at once, whatever the playback state
  // says. `InlineVideo` relies on this, as it shows a thumbnail of its own.
  if (showThumbnail && !playback.isStarted) {
    // Reaches only the built-in thumbnail. `renderThumbnail` is called without arguments, so a
    // custom thumbnail has to handle its own taps.
    const play = () => {
      playback.tap();
      if (videoId !== null) trackTap(videoId, type);
      props.onPressThumbnail?.();
    };
    return (
      <InView {...playback.inViewProps}>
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
  // Undefined for a type without an entry in `players`. The frame then shows the type as text
  // instead of a player.
  const Player = players[type];
  return (
    <View style={[styles.frame, { width, height }]}>
      {Player ? (
        <Player
          // Mount a new player when the video changes.
          key={videoId}
          {...props}
          videoId={videoId ?? ''}
          width={width}
          height={height}
          sound={playback.sound}
          canAutoPlay={playback.canAutoPlay}
          isVisible={playback.isVisible}
          onVideoStopped={() => {
            // Both callbacks come after the spread props and so replace the parent's versions.
            // Each updates the playback state first and then calls the parent, which may unmount
            // this component.
            playback.stop();
            props.onVideoStopped?.();
          }}
          onFullScreen={(isFullScreen) => {
            playback.setFullScreen(isFullScreen);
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

/**
 * `Partial` makes a lookup possibly undefined, so the compiler demands the fallback above for
 * unknown types.
 */
const players: Partial<Record<string, ComponentType<PlayerProps>>> = {
  [VideoSourceTypes.ZABROVIDEO]: LazyVideoPlayer,
  [VideoSourceTypes.YOUTUBE]: YouTubePlayer,
  [VideoSourceTypes.VIDEO]: YouTubePlayer,
};

const trackTap = (videoID: string, videoType: string) =>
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
