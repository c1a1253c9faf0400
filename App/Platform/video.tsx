import { useVideoPlayer, type VideoPlayer, VideoView } from 'expo-video';
import { useEffect, useEffectEvent, useRef } from 'react';
import { onAppStateChange } from './appState';
import { enterFullScreen, leaveFullScreen } from './fullScreen';
import { useOwnTouches } from './ownTouches';

/** Where a film stands. */
export type Moment = {
  /** In seconds. */
  time: number;
  isLive: boolean;
};

type Props = {
  uri: string;
  isMuted: boolean;
  /** In seconds. Where a film cannot jump, it starts at its beginning. */
  startAt?: number;
  /** It loads, and waits until it may play, or go on. */
  isHeld?: boolean;
  /** Of an ad, which must not be wound on, the owner draws the controls. */
  hasControls?: boolean;
  /** It began, or the reader stopped it or let it go on. That it waits for more of the film is not told. */
  onPlayingChange: (isPlaying: boolean, moment: Moment) => void;
  /** Told twice a second. */
  onTime: (time: number) => void;
  /** The reader used the system's own button. */
  onMutedChange?: (isMuted: boolean) => void;
  onFullScreen?: (isFullScreen: boolean) => void;
  /** The film is over. */
  onEnd: (moment: Moment) => void;
  onError: () => void;
};

/**
 * A film with the system's own controls, as large as the place that it is put in. It starts by itself
 * and ends when it is taken away.
 */
export function Video({
  uri,
  isMuted,
  startAt = 0,
  isHeld = false,
  hasControls = true,
  ...on
}: Props) {
  const player = useVideoPlayer(uri, (created) => {
    created.muted = isMuted;
    created.timeUpdateEventInterval = 0.5;
  });
  useEffect(() => {
    player.muted = isMuted;
  }, [player, isMuted]);
  // Before it plays: it begins there, and does not jump.
  useEffect(() => {
    if (startAt > 0) player.currentTime = startAt;
  }, [player, startAt]);

  const film = useRef({
    status: '',
    isReady: false,
    isOn: false,
    isPlaying: false,
    /** The reader has not stopped it himself. */
    isWanted: true,
  });
  useEffect(() => {
    if (isHeld) player.pause();
    else if (film.current.isWanted) player.play();
  }, [player, isHeld]);

  const follow = useEffectEvent((change: { status: string } | { isOn: boolean }) => {
    const now = Object.assign(film.current, change);
    // Browsers say of a film that still loads that it plays, and phones of one that loads on that it does not.
    if (now.status !== 'readyToPlay' || now.isOn === now.isPlaying) return;
    now.isPlaying = now.isOn;
    // Without controls it is the phone that stopped it, as the reader left the app.
    if (!isHeld && hasControls) now.isWanted = now.isOn;
    if (now.isOn || !isOver(player)) on.onPlayingChange(now.isOn, momentOf(player));
  });
  const changeStatus = useEffectEvent((status: string) => {
    follow({ status });
    if (status === 'error') on.onError();
    if (status !== 'readyToPlay' || film.current.isReady) return;
    film.current.isReady = true;
    // Some phones forget a wish to play that came before the film.
    if (!isHeld) player.play();
  });
  const changeMuted = useEffectEvent((muted: boolean) => {
    if (muted !== isMuted) on.onMutedChange?.(muted);
  });
  const pass = useEffectEvent(on.onTime);
  const end = useEffectEvent(() => on.onEnd(momentOf(player)));
  useEffect(() => {
    changeStatus(player.status);
    const subscriptions = [
      player.addListener('statusChange', ({ status }) => changeStatus(status)),
      player.addListener('playingChange', ({ isPlaying }) => follow({ isOn: isPlaying })),
      player.addListener('mutedChange', ({ muted }) => changeMuted(muted)),
      player.addListener('timeUpdate', ({ currentTime }) => pass(currentTime)),
      player.addListener('playToEnd', () => end()),
    ];
    return () => {
      for (const subscription of subscriptions) subscription.remove();
    };
  }, [player]);

  const comeBack = useEffectEvent(() => {
    if (!isHeld && film.current.isWanted) player.play();
  });
  useEffect(() => onAppStateChange((state) => state === 'active' && comeBack()), []);

  const view = useRef<VideoView>(null);
  const fill = (isFullScreen: boolean) => {
    if (view.current) (isFullScreen ? enterFullScreen : leaveFullScreen)(view.current);
    on.onFullScreen?.(isFullScreen);
  };
  useEffect(() => {
    const film = view.current;
    return () => {
      if (film) leaveFullScreen(film);
    };
  }, []);
  return (
    <VideoView
      {...useOwnTouches()}
      ref={view}
      player={player}
      contentFit="contain"
      nativeControls={hasControls}
      fullscreenOptions={{ enable: true }}
      playsInline
      onFullscreenEnter={() => fill(true)}
      onFullscreenExit={() => fill(false)}
      style={{ width: '100%', height: '100%' }}
    />
  );
}

const momentOf = ({ currentTime, isLive }: VideoPlayer): Moment => ({ time: currentTime, isLive });

/** A film that comes to its end is also said to stop. */
const isOver = ({ currentTime, duration, isLive }: VideoPlayer) =>
  !isLive && duration > 0 && currentTime > duration - 0.25;
