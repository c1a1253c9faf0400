import { useVideoPlayer, type VideoPlayer, VideoView } from 'expo-video';
import { type RefObject, useEffect, useEffectEvent, useRef, useState } from 'react';
import { isAppVisible, onAppStateChange } from '../appState';
import { onAppTouch } from '../Input/appTouch';
import { useTouchResponderProps } from '../Input/touchResponder';
import { millisecondsSince } from '../millisecondsSince';
import { os } from '../os';
import { useIsInBackground } from '../useIsInBackground';
import { enterFullScreen, leaveFullScreen } from './fullScreen';

/** A playback position. */
export type Moment = {
  /** In seconds. */
  time: number;
  isLive: boolean;
};

type Props = {
  uri: string;
  isMuted: boolean;
  /** In seconds. A video that can't seek starts at its beginning. */
  startAt?: number;
  /** If true, the video loads but doesn't play. */
  shouldPause?: boolean;
  /** Shows the system's playback controls. Ads have none, since the user must not seek in them. */
  hasControls?: boolean;
  /** True if this video covers another video, as an ad does. */
  isOnTop?: boolean;
  /** Called when playback starts or is paused, but not when the video is buffering. */
  onPlayingChange: (isPlaying: boolean, moment: Moment) => void;
  /** Called twice a second with the playback position, in seconds. */
  onTime: (time: number) => void;
  /** Called when the user taps the mute button of the system's controls. */
  onMutedChange?: (isMuted: boolean) => void;
  onFullScreen?: (isFullScreen: boolean) => void;
  /** Called when the video has played to its end. */
  onEnd: (moment: Moment) => void;
  /** Called if the video can't be played, even after a reload. */
  onError: () => void;
};

/** The position at which a reloaded video continues, and whether it plays. */
type Resume = { startAt: number; shouldPlay: boolean };

/** In milliseconds. If a reloaded video fails within this time, it isn't reloaded again. */
const MIN_RELOAD_INTERVAL = 10_000;

/** Plays the video automatically, unless `shouldPause` is true. If the video fails, reloads it once. */
export function Video({ onError, ...props }: Props) {
  const [load, setLoad] = useState<{ count: number; at: number; resume?: Resume }>({
    count: 0,
    at: 0,
  });
  const reload = (resume?: Resume) => {
    // Phones can't continue a video after a long pause. Don't reload ads, as the user waits for the video behind them.
    const canReload = resume && !props.isOnTop && millisecondsSince(load.at) >= MIN_RELOAD_INTERVAL;
    if (canReload) setLoad({ count: load.count + 1, at: Date.now(), resume });
    else onError();
  };
  return <NativeVideo key={load.count} {...props} {...load.resume} onFailure={reload} />;
}

type NativeVideoProps = Omit<Props, 'onError'> & {
  /** False if the user had paused the video before it was reloaded. */
  shouldPlay?: boolean;
  /** Called if the video fails. `resume` is undefined if the video had never loaded. */
  onFailure: (resume?: Resume) => void;
};

/** One native player and its view. */
function NativeVideo({
  uri,
  isMuted,
  startAt = 0,
  shouldPlay = true,
  shouldPause = false,
  hasControls = true,
  isOnTop = false,
  ...on
}: NativeVideoProps) {
  const player = useVideoPlayer(uri, (created) => {
    created.muted = isMuted;
    created.timeUpdateEventInterval = 0.5;
  });
  useEffect(() => {
    player.muted = isMuted;
  }, [player, isMuted]);
  // Seek before the first `play()`, otherwise a frame from the beginning would be visible.
  useEffect(() => {
    if (startAt > 0) player.currentTime = startAt;
  }, [player, startAt]);

  const playback = useRef({
    /** The status in the last event. `player.status` may already be newer. */
    status: '',
    /** The value last passed to `onPlayingChange`. */
    isPlaying: false,
    hasStarted: false,
    /** False once the user has paused the video. */
    shouldPlay,
    /** The position at which a reloaded video continues, in seconds. Undefined until the video has loaded. */
    resumeAt: undefined as number | undefined,
  });
  const view = useRef<VideoView>(null);
  const { isFullScreen, handlers } = useFullScreen(view);

  // On Android, a full-screen video has a window of its own, so the app counts as in the background. Ignore that state.
  const hasOwnWindow = isFullScreen && os === 'android';
  const isInBackground = useIsInBackground() && !hasOwnWindow;
  // Android doesn't notify the app when the user leaves that window.
  const isWindowHidden = () => hasOwnWindow && !isAppVisible();
  const play = useEffectEvent(() => {
    const canPlay = !shouldPause && !isInBackground && !isWindowHidden();
    if (canPlay && playback.current.shouldPlay) player.play();
  });
  useEffect(() => {
    // In the background, only pause a video that is loading, because Android would start it. `expo-video` pauses playing
    // videos itself. Don't pause them here: the video may just be entering full screen.
    if (shouldPause || (isInBackground && !player.playing)) player.pause();
    else play();
  }, [player, shouldPause, isInBackground]);

  // True if the user can pause the video. If false, the video continues automatically after each interruption.
  const isUserInControl = hasControls && !shouldPause;
  const changePlaying = (isPlaying: boolean) => {
    const now = playback.current;
    if (isPlaying === now.isPlaying) return;
    now.isPlaying = isPlaying;
    now.hasStarted ||= isPlaying;
    if (isUserInControl) now.shouldPlay = isPlaying;
    if (isPlaying || !isAtEnd(player)) on.onPlayingChange(isPlaying, getPlaybackPosition(player));
  };
  const syncPlaying = useEffectEvent((isPlaying: boolean) => {
    // Ignore events until the video is ready, as browsers report "playing" too early.
    if (playback.current.status !== 'readyToPlay') return;
    // A headset can start a video in the background, so pause the video again.
    if (isPlaying && (isInBackground || isWindowHidden())) player.pause();
    else changePlaying(isPlaying);
  });
  const returnToApp = useEffectEvent(() => {
    // A video that was buffering when the user left the app stays paused until the user taps it.
    if (isInBackground && isUserInControl && !player.playing) changePlaying(false);
    // On iOS a phone call can pause an ad without sending the app to the background, so continue the ad here. Don't
    // continue a video that was playing: the user may have paused it while it was buffering, which isn't reported.
    else if (!isUserInControl || !playback.current.isPlaying) play();
  });
  useEffect(() => onAppStateChange((state) => state === 'active' && returnToApp()), []);

  const fail = () => {
    const { resumeAt, shouldPlay } = playback.current;
    on.onFailure(resumeAt === undefined ? undefined : { startAt: resumeAt, shouldPlay });
  };
  const changeStatus = useEffectEvent((status: string) => {
    const now = playback.current;
    // On Android, a change from "idle" to "loading" means that the user replays a video that has ended.
    if (now.hasStarted && now.status === 'idle' && status === 'loading') now.shouldPlay = true;
    now.status = status;
    if (status === 'readyToPlay' && now.resumeAt === undefined) {
      now.resumeAt = player.isLive ? 0 : startAt;
      // Call `play()` again, as some phones ignore calls from before the video had loaded.
      play();
    }
    // Phones emit no `playingChange` if the user has paused the video while it was buffering.
    syncPlaying(player.playing);
    if (status !== 'error') return;
    // Exit full screen first: if the view were removed in full screen, a black screen would remain.
    if (isFullScreen) view.current?.exitFullscreen().catch(fail);
    else fail();
  });
  const changeMuted = useEffectEvent((muted: boolean) => {
    if (muted !== isMuted) on.onMutedChange?.(muted);
  });
  const changeTime = useEffectEvent((time: number) => {
    // When the user leaves the app, `expo-video` only pauses a full-screen video that is playing, not one that buffers.
    if (isWindowHidden()) return player.pause();
    const now = playback.current;
    // Ignore the position before playback has started and after a failure, as the player reports wrong positions then.
    if (!now.hasStarted || player.status === 'error') return;
    now.resumeAt = player.isLive ? 0 : time;
    on.onTime(time);
  });
  const end = useEffectEvent(() => {
    // Android doesn't report that the video has stopped. Without this reset, a replay would not count as a change.
    Object.assign(playback.current, { isPlaying: false, shouldPlay: false });
    on.onEnd(getPlaybackPosition(player));
  });
  useEffect(() => {
    changeStatus(player.status);
    const subscriptions = [
      player.addListener('statusChange', ({ status }) => changeStatus(status)),
      player.addListener('playingChange', ({ isPlaying }) => syncPlaying(isPlaying)),
      player.addListener('mutedChange', ({ muted }) => changeMuted(muted)),
      player.addListener('timeUpdate', ({ currentTime }) => changeTime(currentTime)),
      player.addListener('playToEnd', () => end()),
    ];
    return () => {
      for (const subscription of subscriptions) subscription.remove();
    };
  }, [player]);

  const reportFullScreen = useEffectEvent((isFullScreen: boolean) => {
    on.onFullScreen?.(isFullScreen);
    if (!isFullScreen && playback.current.status === 'error') fail();
  });
  useEffect(() => {
    if (isFullScreen !== undefined) reportFullScreen(isFullScreen);
  }, [isFullScreen]);

  return (
    <VideoView
      {...useTouchResponderProps()}
      {...handlers}
      ref={view}
      player={player}
      contentFit="contain"
      nativeControls={hasControls}
      // If two videos with a `surfaceView` overlap, Android 8 and older show the covered one on top.
      surfaceType={isOnTop ? 'textureView' : 'surfaceView'}
      fullscreenOptions={{ enable: true }}
      playsInline
      style={{ width: '100%', height: '100%' }}
    />
  );
}

/** `isFullScreen` is undefined until the video enters full screen for the first time. */
function useFullScreen(view: RefObject<VideoView | null>) {
  const [isFullScreen, setFullScreen] = useState<boolean>();
  useEffect(() => {
    const video = view.current;
    if (!isFullScreen || !video) return;
    enterFullScreen(video);
    return () => leaveFullScreen(video);
  }, [view, isFullScreen]);
  // iOS wrongly reports full screen after a canceled pinch. A touch in the app shows that no video covers the app.
  useEffect(
    () => (os === 'ios' ? onAppTouch(() => setFullScreen(getFullScreenStateAfterExit)) : undefined),
    [],
  );
  // In browsers `expo-video` keeps the handlers of the first render, so they must not read state.
  const handlers = {
    onFullscreenEnter: () => setFullScreen(true),
    onFullscreenExit: () => setFullScreen(getFullScreenStateAfterExit),
  };
  return { isFullScreen, handlers };
}

/** Returns undefined if the video was never in full screen, so that `onFullScreen` isn't called. */
const getFullScreenStateAfterExit = (wasFullScreen?: boolean) =>
  wasFullScreen ? false : wasFullScreen;

const getPlaybackPosition = ({ currentTime, isLive }: VideoPlayer): Moment => ({
  time: currentTime,
  isLive,
});

/** True at the end of the video. The app ignores the pause that the player reports there. */
const isAtEnd = ({ currentTime, duration, isLive }: VideoPlayer) =>
  !isLive && duration > 0 && currentTime > duration - 0.25;
