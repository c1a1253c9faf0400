import { useState } from 'react';
import { useAutoAdvance } from '../useAutoAdvance';

/** In milliseconds. */
const INTERVAL = 4000;

/** Calls `onAdvance` every few seconds. Returns a function that pauses or resumes autoplay. */
export function useAutoplay(isEnabled: boolean, onAdvance: () => void) {
  const [isPaused, setPaused] = useState(false);
  useAutoAdvance(isEnabled && !isPaused, INTERVAL, onAdvance);
  return setPaused;
}
