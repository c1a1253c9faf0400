import { useEffect, useEffectEvent, useRef } from 'react';
import type { VideoEvent } from '@/Analytics/videoEvents';
import type { Moment } from '@/Platform/Media/video';
import { createSeekDetector } from './seekDetector';
import { usePlaybackPosition } from './usePlaybackPosition';

type EmitEvent = (eventType: string, fields?: Partial<VideoEvent>) => void;

type Options = {
  videoId: string;
  isKnownLive: boolean;
  track: EmitEvent;
  /** Reports player events to the parent component, which unmounts the player on a `Stop` event. */
  notifyParent: EmitEvent;
};

/** Converts the callbacks of `Video` into player events. Stores the playback position on unmount. */
export function useVideoEvents({ videoId, isKnownLive, track, notifyParent }: Options) {
  const emit: EmitEvent = (...event) => {
    track(...event);
    notifyParent(...event);
  };
  const [startAt, storePosition] = usePlaybackPosition(videoId);
  const stateRef = useRef({
    last: { time: startAt, live: isKnownLive },
    hasStarted: false,
    isPlaying: false,
    /** Whether the video has played since the last `Stop` event. */
    hasPlayed: false,
    isFullScreen: false,
    hasEnded: false,
  });
  const updateState = (changes: Partial<typeof stateRef.current>) =>
    Object.assign(stateRef.current, changes);

  const detectSeeksRef = useRef<(time: number) => void>(undefined);
  const onSeek = (fromTime: number, toTime: number) =>
    emit(stateRef.current.isPlaying ? 'SeekPlay' : 'SeekPause', { fromTime, toTime });

  /** Tracks a `Stop` event if the video has played since the last `Stop` event. */
  const trackStop = () => {
    if (stateRef.current.hasPlayed) track('Stop', stateRef.current.last);
    updateState({ hasPlayed: false });
  };
  const stop = () => {
    trackStop();
    notifyParent('Stop', stateRef.current.last);
  };
  const updatePosition = () => {
    const { last, hasEnded } = stateRef.current;
    storePosition(hasEnded || last.live ? 0 : last.time);
  };
  const handleUnmount = useEffectEvent(() => {
    trackStop();
    updatePosition();
  });
  useEffect(() => () => handleUnmount(), []);

  const videoProps = {
    startAt,
    onPlayingChange(isPlaying: boolean, { time, isLive }: Moment) {
      const last = { time, live: isKnownLive || isLive };
      const { hasStarted, hasEnded, hasPlayed } = stateRef.current;
      if (isPlaying && !hasStarted) emit('StartPlay', last);
      // When a video restarts or a live stream resumes, the time jumps. Create a new detector to ignore this jump.
      if (isPlaying && (!detectSeeksRef.current || hasEnded || last.live))
        detectSeeksRef.current = createSeekDetector(onSeek);
      updateState({
        last,
        hasStarted: true,
        isPlaying,
        hasPlayed: hasPlayed || isPlaying,
        hasEnded: false,
      });
      emit(isPlaying ? 'Play' : 'Pause', last);
    },
    onTime(time: number) {
      // Ignore times before the video plays, as the player has not reached the start position yet.
      if (!detectSeeksRef.current) return;
      updateState({ last: { ...stateRef.current.last, time } });
      detectSeeksRef.current(time);
      notifyParent('Time', stateRef.current.last);
    },
    onEnd({ time }: Moment) {
      const last = { ...stateRef.current.last, time };
      updateState({ last, isPlaying: false, hasEnded: true });
      emit('VideoEnd', last);
      // In full screen, the player stays open until the user leaves full screen.
      if (!stateRef.current.isFullScreen) stop();
    },
    onFullScreen(isFullScreen: boolean) {
      updateState({ isFullScreen });
      emit(isFullScreen ? 'FullScreenEnter' : 'FullScreenExit');
      if (!isFullScreen && stateRef.current.hasEnded) stop();
    },
    onError() {
      detectSeeksRef.current = undefined;
      updatePosition();
      emit('Error');
    },
  };
  return { videoProps, stop, emit };
}
