import { useVideoPlayer, type VideoPlayer, VideoView } from 'expo-video';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { enterFullScreen, leaveFullScreen } from './fullScreen';

/** Where a film stands. */
export type Moment = {
  /** In seconds. */
  time: number;
  isLive: boolean;
};

type Props = {
  uri: string;
  isMuted: boolean;
  /** It loads, and waits until it may play. */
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
export function Video({ uri, isMuted, isHeld = false, hasControls = true, ...on }: Props) {
  const player = useVideoPlayer(uri, (created) => {
    created.muted = isMuted;
    created.timeUpdateEventInterval = 0.5;
  });
  useEffect(() => {
    player.muted = isMuted;
  }, [player, isMuted]);

  // Asked earlier, some phones forget the wish to play.
  const [isReady, setReady] = useState(false);
  useEffect(() => {
    if (isReady) isHeld ? player.pause() : player.play();
  }, [player, isReady, isHeld]);

  const wasPlaying = useRef(false);
  const changePlaying = useEffectEvent((isPlaying: boolean) => {
    const isWaiting = !isPlaying && player.status === 'loading';
    if (isWaiting || isPlaying === wasPlaying.current) return;
    wasPlaying.current = isPlaying;
    if (isPlaying || !isOver(player)) on.onPlayingChange(isPlaying, momentOf(player));
  });
  const changeStatus = useEffectEvent((status: string) => {
    if (status === 'readyToPlay') setReady(true);
    if (status === 'error') on.onError();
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
      player.addListener('playingChange', ({ isPlaying }) => changePlaying(isPlaying)),
      player.addListener('mutedChange', ({ muted }) => changeMuted(muted)),
      player.addListener('timeUpdate', ({ currentTime }) => pass(currentTime)),
      player.addListener('playToEnd', () => end()),
    ];
    return () => {
      for (const subscription of subscriptions) subscription.remove();
    };
  }, [player]);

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
