import { type ReactNode, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Tracker } from '@/Analytics/Tracker';
import { toGaPiwikData } from '@/Analytics/toGaPiwikData';
import { EVT_ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import { getAppVersion } from '@/Platform/device';
import { useDispatch, useSelector, useStore } from '@/Store/hooks';
import { Metrics } from '@/Themes/Metrics';
import { isAutoplayAllowed, useAutoplayQuestion } from './autoplay';
import type { CustomParams } from './customParams';
import { SelfHostedVideoPlayer } from './SelfHostedVideoPlayer';
import type { Sound } from './soundTurn';
import { VideoActions } from './VideoRedux';
import { VideoSourceTypes } from './VideoSourceTypes';
import { LIVE, VideoThumbnail } from './VideoThumbnail';
import { YouTubePlayer } from './YouTubePlayer';

export type VideoPlayerProps = {
  /** Where the video is hosted, one of `VideoSourceTypes`. */
  type?: string;
  videoId?: string | null;
  /** What a screen reader says. */
  title?: string;
  thumbnailUrl?: string | null;
  /** In seconds, or `LIVE`. Without one the ad's server is told of a live stream. */
  duration?: number | null;
  width?: number;
  height?: number;
  /** The reader sees the page of the video. */
  isVideoCanPlay?: boolean;
  /** False: the player stands there at once, and its owner draws the still. */
  showThumbnail?: boolean;
  /** YouTube shows no length by itself. */
  showDuration?: boolean;
  /** It may start by itself, where the reader allows that. */
  isAutoPlayComponent?: boolean;
  customParams?: CustomParams;
  renderThumbnail?: () => ReactNode;
  onPressThumbnail?: () => void;
  onVideoStopped?: () => void;
  onFullScreen?: (isFullScreen: boolean) => void;
};

/**
 * The player of every video. It shows the still until the reader taps it, or until the film may start by
 * itself; away from its page it is silent.
 *
 *   <VideoPlayer {...getVideoPlayerPropsFromVideoItem(video)} isVideoCanPlay={isSeen} />
 */
export function VideoPlayer(props: VideoPlayerProps) {
  const {
    type = VideoSourceTypes.ZABROVIDEO,
    videoId = '',
    title = '',
    thumbnailUrl,
    duration,
    isVideoCanPlay = true,
    showThumbnail = true,
    isAutoPlayComponent = false,
  } = props;
  const dispatch = useDispatch();
  const { getState } = useStore();
  const mayAutoPlay = isAutoPlayComponent && type === VideoSourceTypes.ZABROVIDEO;
  const canAutoPlay = useSelector(isAutoplayAllowed) && mayAutoPlay;
  const ownSound = (): Sound => (getState().video.get('isDefaultMute') ? 'off' : 'offered');

  const [shouldDisplayPlayer, setDisplayPlayer] = useState(canAutoPlay);
  const [sound, setSound] = useState<Sound>(canAutoPlay ? ownSound : 'on');
  const [isFullScreen, setFullScreen] = useState(false);
  const startByItself = (isAllowed: boolean) => {
    setDisplayPlayer(isAllowed);
    setSound(ownSound());
  };
  useAutoplayQuestion(mayAutoPlay && isVideoCanPlay, () =>
    startByItself(isAutoplayAllowed(getState())),
  );
  // Its page came or went.
  const [couldPlay, setCouldPlay] = useState(isVideoCanPlay);
  if (couldPlay !== isVideoCanPlay) {
    setCouldPlay(isVideoCanPlay);
    if (isAutoPlayComponent && !isFullScreen) startByItself(canAutoPlay);
  }

  const isPlayerShown = shouldDisplayPlayer && (isVideoCanPlay || isFullScreen);
  if (showThumbnail && !isPlayerShown) {
    if (props.renderThumbnail) return props.renderThumbnail();
    const start = () => {
      setDisplayPlayer(true);
      setSound('on');
      if (videoId !== null) reportTap(videoId, type);
      props.onPressThumbnail?.();
    };
    return (
      <VideoThumbnail
        thumbnail={thumbnailUrl}
        duration={duration}
        title={title}
        onPressThumbnail={start}
      />
    );
  }
  const stop = () => {
    setDisplayPlayer(false);
    props.onVideoStopped?.();
  };
  const { width = Metrics.screenWidth, height = Metrics.ratioHeight16To9 } = props;
  const players: Partial<Record<string, () => ReactNode>> = {
    [VideoSourceTypes.ZABROVIDEO]: () => (
      <SelfHostedVideoPlayer
        key={videoId}
        videoId={videoId ?? ''}
        isLive={props.customParams?.is_live === true || duration === LIVE}
        customParams={{ is_live: !duration, ...props.customParams }}
        defaultSound={sound}
        isPaused={!isVideoCanPlay && !isFullScreen}
        onVideoStopped={stop}
        onFullScreen={(fills) => {
          setFullScreen(fills);
          props.onFullScreen?.(fills);
        }}
        onMuteChanged={(isMute) => {
          if (canAutoPlay) dispatch(VideoActions.updateMuteStatus(isMute));
        }}
      />
    ),
    [VideoSourceTypes.YOUTUBE]: () => (
      <YouTubePlayer
        videoId={videoId ?? ''}
        title={title}
        duration={duration}
        showDuration={props.showDuration ?? false}
        width={width}
        height={height}
        onStop={stop}
      />
    ),
  };
  players[VideoSourceTypes.VIDEO] = players[VideoSourceTypes.YOUTUBE];
  return (
    <View style={[styles.frame, { width, height }]}>
      {players[type]?.() ?? (
        <Text allowFontScaling={false} style={styles.message}>
          BLOCK TYPE: {type}
        </Text>
      )}
    </View>
  );
}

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
  message: { fontSize: 16, color: 'white' },
});
