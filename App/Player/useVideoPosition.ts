import { useState } from 'react';
import { useStore } from '@/Store/hooks';

/** In seconds, by screen and film. A page that opens anew is another screen: its films begin anew too. */
const places = new Map<string, number>();

/** Where a film of the screen in front starts, and what keeps that for its next player. */
export function useVideoPosition(videoId: string) {
  const { getState } = useStore();
  const [film] = useState(() => `${getState().navigation.currentRouteKey} ${videoId}`);
  const [startAt, setStartAt] = useState(() => places.get(film) ?? 0);
  const keep = (time: number) => {
    places.set(film, time);
    setStartAt(time);
  };
  return [startAt, keep] as const;
}
