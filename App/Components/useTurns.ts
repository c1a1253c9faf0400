import { useEffect, useEffectEvent } from 'react';
import { useIsReadOut } from '@/Platform/screenReader';

/**
 * Turns something by itself, each time after so many milliseconds. It rests while a screen reader is on: that would
 * lose the text that it reads out.
 */
export function useTurns(isTurning: boolean, period: number, turn: () => void) {
  const isReadOut = useIsReadOut();
  const next = useEffectEvent(turn);
  const isRunning = isTurning && !isReadOut;
  useEffect(() => {
    if (!isRunning) return;
    const timer = setInterval(() => next(), period);
    return () => clearInterval(timer);
  }, [isRunning, period]);
}
