import { useState } from 'react';
import { useStore } from '@/Store/hooks';

/** Playback positions in seconds, by route key and video ID. A newly opened screen has no positions. */
const positions = new Map<string, number>();

/** Returns the stored position of a video on the current screen, and a function that stores a new position. */
export function usePlaybackPosition(videoId: string) {
  const { getState } = useStore();
  const [key] = useState(() => `${getState().navigation.currentRouteKey} ${videoId}`);
  const [startAt, setStartAt] = useState(() => positions.get(key) ?? 0);
  const storePosition = (time: number) => {
    positions.set(key, time);
    setStartAt(time);
  };
  return [startAt, storePosition] as const;
}
