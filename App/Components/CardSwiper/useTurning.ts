import { useEffect, useEffectEvent, useState } from 'react';

/** From one card to the next, in milliseconds. */
const PERIOD = 4000;

/** Turns every few seconds. What it gives back is told when a finger holds the cards; then a whole period passes. */
export function useTurning(isTurning: boolean, turn: () => void) {
  const [isHeld, hold] = useState(false);
  const next = useEffectEvent(turn);
  const isRunning = isTurning && !isHeld;
  useEffect(() => {
    if (!isRunning) return;
    const timer = setInterval(() => next(), PERIOD);
    return () => clearInterval(timer);
  }, [isRunning]);
  return hold;
}
