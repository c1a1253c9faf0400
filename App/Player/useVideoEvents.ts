import { useEffect, useEffectEvent, useRef } from 'react';
import type { VideoEvent } from '@/Analytics/videoEvents';
import type { Moment } from '@/Platform/Media/video';
import { createSeekDetector } from './seekDetector';
import { useVideoPosition } from './useVideoPosition';

type Tell = (eventType: string, fields?: Partial<VideoEvent>) => void;

type Options = {
  videoId: string;
  isSaidLive: boolean;
  report: Tell;
  /** Tells the player's owner, who takes a film that stops for one that is over. */
  inform: Tell;
};

/** Turns what the film does into the events that a player tells, and keeps where the reader leaves it. */
export function useVideoEvents({ videoId, isSaidLive, report, inform }: Options) {
  const tell: Tell = (...what) => {
    report(...what);
    inform(...what);
  };
  const [startAt, keepPlace] = useVideoPosition(videoId);
  const now = useRef({
    last: { time: startAt, live: isSaidLive },
    hasStarted: false,
    isPlaying: false,
    /** It has played since it was last said to stop. */
    isOn: false,
    isFullScreen: false,
    isOver: false,
  });
  const change = (changes: Partial<typeof now.current>) => Object.assign(now.current, changes);

  const seeks = useRef<(time: number) => void>(undefined);
  const onSeek = (fromTime: number, toTime: number) =>
    tell(now.current.isPlaying ? 'SeekPlay' : 'SeekPause', { fromTime, toTime });

  /** Of one that never began, or has stopped already, there is nothing to report. */
  const reportStop = () => {
    if (now.current.isOn) report('Stop', now.current.last);
    change({ isOn: false });
  };
  const stop = () => {
    reportStop();
    inform('Stop', now.current.last);
  };
  const keep = () => {
    const { last, isOver } = now.current;
    keepPlace(isOver || last.live ? 0 : last.time);
  };
  const leave = useEffectEvent(() => {
    reportStop();
    keep();
  });
  useEffect(() => () => leave(), []);

  const film = {
    startAt,
    onPlayingChange(isPlaying: boolean, { time, isLive }: Moment) {
      const last = { time, live: isSaidLive || isLive };
      const { hasStarted, isOver, isOn } = now.current;
      if (isPlaying && !hasStarted) tell('StartPlay', last);
      // A film that starts anew jumps by itself, and so does a stream that went on meanwhile.
      if (isPlaying && (!seeks.current || isOver || last.live))
        seeks.current = createSeekDetector(onSeek);
      change({ last, hasStarted: true, isPlaying, isOn: isOn || isPlaying, isOver: false });
      tell(isPlaying ? 'Play' : 'Pause', last);
    },
    onTime(time: number) {
      // One that still loads is not where it will start.
      if (!seeks.current) return;
      change({ last: { ...now.current.last, time } });
      seeks.current(time);
      inform('Time', now.current.last);
    },
    onEnd({ time }: Moment) {
      const last = { ...now.current.last, time };
      change({ last, isPlaying: false, isOver: true });
      tell('VideoEnd', last);
      // In full screen it stays until the reader leaves it.
      if (!now.current.isFullScreen) stop();
    },
    onFullScreen(isFullScreen: boolean) {
      change({ isFullScreen });
      tell(isFullScreen ? 'FullScreenEnter' : 'FullScreenExit');
      if (!isFullScreen && now.current.isOver) stop();
    },
    onError() {
      seeks.current = undefined;
      keep();
      tell('Error');
    },
  };
  return { film, stop, tell };
}
