import { useState } from 'react';
import { useStore } from '@/Store/hooks';

/**
 * The playback positions in seconds, by route key and video ID. A screen that is opened again has a new route key, so
 * its videos start from the beginning.
 */
const positions = new Map<string, number>();

/**
 * Returns the start position of a video on the current screen, and a function that stores the position for the next
 * player.
 */
export function useVideoPosition(videoId: string) {
  const { getState } = useStore();
  const [key] = useState(() => `${getState().navigation.currentRouteKey} ${videoId}`);
  const [startAt, setStartAt] = useState(() => positions.get(key) ?? 0);
  const storePosition = (time: number) => {
    positions.set(key, time);
    setStartAt(time);
  };
  return [startAt, storePosition] as const;
}
