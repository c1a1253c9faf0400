import { useState } from 'react';
import { useAutoAdvance } from '../useAutoAdvance';

/** From one card to the next, in milliseconds. */
const PERIOD = 4000;

/** Turns every few seconds. What it gives back is told when a finger holds the cards; then a whole period passes. */
export function useTurning(isTurning: boolean, turn: () => void) {
  const [isHeld, hold] = useState(false);
  useAutoAdvance(isTurning && !isHeld, PERIOD, turn);
  return hold;
}
