import { useVideoPlayer, type VideoPlayer, VideoView } from 'expo-video';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { isInBackground, onAppStateChange } from '../appState';
import { onAppTouch } from '../Input/appTouch';
import { useTouchResponder } from '../Input/touchResponder';
import { os } from '../os';
import { timeSince } from '../timeSince';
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
  /** In seconds. Where a film cannot jump, it starts at its beginning. */
  startAt?: number;
  /** It loads, and waits until it may play, or go on. */
  isHeld?: boolean;
  /** Of an ad, which must not be wound on, the owner draws the controls. */
  hasControls?: boolean;
  /** It lies over another film. */
  isOnTop?: boolean;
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

/** How the reader has left a film that failed. */
type Left = { startAt: number; isWanted: boolean };

/** In milliseconds. A film that fails so soon after it has come back might do so for ever. */
const AT_ONCE = 10_000;

/**
 * A film with the system's own controls, as large as the place that it is put in. It starts by itself
 * and ends when it is taken away.
 */
export function Video({ onError, ...props }: Props) {
  // Phones give up a film that waits for long, and a stream goes on without it. For one on top another film waits.
  const [load, setLoad] = useState<{ count: number; at: number; left?: Left }>({ count: 0, at: 0 });
  const fail = (left?: Left) => {
    if (!left || props.isOnTop || timeSince(load.at) < AT_ONCE) onError();
    else setLoad({ count: load.count + 1, at: Date.now(), left });
  };
  return <Film key={load.count} {...props} left={load.left} onFailure={fail} />;
}

type FilmProps = Omit<Props, 'onError'> & {
  left?: Left;
  /** Of one that never was there, nothing is left. */
  onFailure: (left?: Left) => void;
};

function Film({
  uri,
  isMuted,
  left,
  startAt = 0,
  isHeld = false,
  hasControls = true,
  isOnTop = false,
  ...on
}: FilmProps) {
  const player = useVideoPlayer(uri, (created) => {
    created.muted = isMuted;
    created.timeUpdateEventInterval = 0.5;
  });
  useEffect(() => {
    player.muted = isMuted;
  }, [player, isMuted]);
  // Before it plays: it begins there, and does not jump.
  const start = left?.startAt ?? startAt;
  useEffect(() => {
    if (start > 0) player.currentTime = start;
  }, [player, start]);

  const view = useRef<VideoView>(null);
  const film = useRef({
    status: '',
    isReady: false,
    hasBegun: false,
    isLive: false,
    time: start,
    isOn: false,
    isPlaying: false,
    /** The reader has not stopped it himself. */
    isWanted: left?.isWanted ?? true,
    /** He left the app before it played, or while it waited for more of itself. */
    isLeft: false,
    /** While it waited for more of itself. Phones don't tell whether that has stopped it. */
    isTouched: false,
    isFullScreen: false,
  });
  const letPlay = () => {
    const now = film.current;
    const isAway = isUnseen(now);
    // At rest phones stop what plays. Android lets all else begin there, and it would be heard.
    now.isLeft = isAway && !(now.isPlaying && now.status === 'readyToPlay');
    if (now.isLeft && now.isTouched) now.isWanted = false;
    if (now.isLeft) player.pause();
    else if (now.isWanted && !isAway && !isHeld) player.play();
  };
  const play = useEffectEvent(letPlay);
  useEffect(() => {
    if (isHeld) player.pause();
    else play();
  }, [player, isHeld]);

  const follow = useEffectEvent((change: { status?: string; isOn: boolean }) => {
    const now = Object.assign(film.current, change);
    // Browsers say of a film that still loads that it plays, and phones of one that loads on that it does not.
    if (now.status !== 'readyToPlay' || now.isOn === now.isPlaying) return;
    // We stopped it ourselves.
    if (now.isLeft && !now.isOn && now.isWanted) return;
    // A headset may start what the phone has stopped.
    if (now.isOn && isUnseen(now)) return player.pause();
    now.isPlaying = now.isOn;
    now.hasBegun ||= now.isOn;
    // Without controls it is the phone that stopped it.
    if (!isHeld && hasControls) now.isWanted = now.isOn;
    if (now.isOn || !isOver(player)) on.onPlayingChange(now.isOn, momentOf(player));
  });
  const fail = () => {
    const { isReady, isLive, time, isWanted } = film.current;
    on.onFailure(isReady ? { startAt: isLive ? 0 : time, isWanted } : undefined);
  };
  const changeStatus = useEffectEvent((status: string) => {
    const now = film.current;
    now.isTouched = false;
    if (status === 'readyToPlay' && !now.isReady) {
      Object.assign(now, { isReady: true, isLive: player.isLive });
      // Some phones forget a wish to play that came before the film.
      letPlay();
    }
    // On Android a film that is over is idle until the reader starts it once more.
    if (now.hasBegun && now.status === 'idle' && status === 'loading') now.isWanted = true;
    // Phones tell only afterwards that a film which has loaded on plays again.
    follow({ status, isOn: player.playing });
    if (status !== 'error') return;
    // What fills the screen would stay there, black, when the film is taken away.
    if (now.isFullScreen) view.current?.exitFullscreen().catch(fail);
    else fail();
  });
  const changeMuted = useEffectEvent((muted: boolean) => {
    if (muted !== isMuted) on.onMutedChange?.(muted);
  });
  const pass = useEffectEvent((time: number) => {
    const now = film.current;
    // One that still loads is not where it will start, and one that has failed nowhere.
    if (!now.hasBegun || now.isLeft || now.status === 'error') return;
    now.time = time;
    on.onTime(time);
  });
  const end = useEffectEvent(() => {
    // Android does not say that it stops, and the reader may start it once more.
    Object.assign(film.current, { isPlaying: false, isWanted: false });
    on.onEnd(momentOf(player));
  });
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

  useEffect(
    () => onAppStateChange((state) => (state === 'active' || isUnseen(film.current)) && play()),
    [],
  );

  const fill = (isFullScreen: boolean) => {
    if (isFullScreen === film.current.isFullScreen) return;
    film.current.isFullScreen = isFullScreen;
    if (view.current) (isFullScreen ? enterFullScreen : leaveFullScreen)(view.current);
    on.onFullScreen?.(isFullScreen);
    if (!isFullScreen && film.current.status === 'error') fail();
    else if (isInBackground()) letPlay();
  };
  // An iPhone does not tell that a pinch on the film was taken back. What fills its screen has all touches.
  const touch = useEffectEvent(() => os === 'ios' && fill(false));
  useEffect(() => onAppTouch(() => touch()), []);
  useEffect(() => {
    const film = view.current;
    return () => {
      if (film) leaveFullScreen(film);
    };
  }, []);
  return (
    <VideoView
      {...useTouchResponder()}
      ref={view}
      player={player}
      contentFit="contain"
      nativeControls={hasControls}
      // Of two films with a surface each, Android up to 8 shows the lower one.
      surfaceType={isOnTop ? 'textureView' : 'surfaceView'}
      fullscreenOptions={{ enable: true }}
      playsInline
      onFullscreenEnter={() => fill(true)}
      onFullscreenExit={() => fill(false)}
      onTouchEnd={() => {
        const { hasBegun, status } = film.current;
        film.current.isTouched = hasBegun && status === 'loading';
      }}
      style={{ width: '100%', height: '100%' }}
    />
  );
}

const momentOf = ({ currentTime, isLive }: VideoPlayer): Moment => ({ time: currentTime, isLive });

/** Android shows what fills the screen in a window of its own, behind which the app counts as resting. */
const isUnseen = ({ isFullScreen }: { isFullScreen: boolean }) =>
  isInBackground() && !(isFullScreen && os === 'android');

/** A film that comes to its end is also said to stop. */
const isOver = ({ currentTime, duration, isLive }: VideoPlayer) =>
  !isLive && duration > 0 && currentTime > duration - 0.25;
