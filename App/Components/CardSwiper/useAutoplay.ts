import { useState } from 'react';
import { useAutoAdvance } from '../useAutoAdvance';

/** In milliseconds. */
const INTERVAL = 4000;

/**
 * Advances the cards every few seconds. The returned function pauses this while the cards are touched; the
 * full interval restarts afterwards.
 */
export function useAutoplay(isEnabled: boolean, onAdvance: () => void) {
  const [isPaused, setPaused] = useState(false);
  useAutoAdvance(isEnabled && !isPaused, INTERVAL, onAdvance);
  return setPaused;
}
