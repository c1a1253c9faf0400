import { useRef } from 'react';
import type { VideoEvent } from '@/Analytics/videoEvents';
import type { Moment } from '@/Platform/video';
import { watchSeeks } from './seeks';

/** Turns what the film does into the events that a player tells. */
export function useFilmEvents(
  isSaidLive: boolean,
  tell: (eventType: string, fields?: Partial<VideoEvent>) => void,
) {
  const now = useRef({ hasStarted: false, isPlaying: false, isFullScreen: false, isOver: false });
  const seeks = useRef<(time: number) => void>(undefined);
  const onSeek = (fromTime: number, toTime: number) =>
    tell(now.current.isPlaying ? 'SeekPlay' : 'SeekPause', { fromTime, toTime });

  return {
    onPlayingChange(isPlaying: boolean, { time, isLive }: Moment) {
      const told = { time, live: isSaidLive || isLive };
      const { hasStarted, isOver } = now.current;
      if (isPlaying && !hasStarted) tell('StartPlay', told);
      // A film that starts anew jumps by itself, and so does a stream that went on meanwhile.
      if (isPlaying && (!hasStarted || isOver || told.live)) seeks.current = watchSeeks(onSeek);
      now.current = { ...now.current, hasStarted: true, isPlaying, isOver: false };
      tell(isPlaying ? 'Play' : 'Pause', told);
    },
    onTime: (time: number) => seeks.current?.(time),
    onEnd({ time }: Moment) {
      now.current = { ...now.current, isPlaying: false, isOver: true };
      tell('VideoEnd', { time });
      // In full screen it stays until the reader leaves it.
      if (!now.current.isFullScreen) tell('Stop', { time });
    },
    onFullScreen(isFullScreen: boolean) {
      now.current = { ...now.current, isFullScreen };
      tell(isFullScreen ? 'FullScreenEnter' : 'FullScreenExit');
      if (!isFullScreen && now.current.isOver) tell('Stop');
    },
  };
}
