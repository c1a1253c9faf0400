import { useEffect, useEffectEvent } from 'react';
import { useIsScreenReaderEnabled } from '@/Platform/Accessibility/screenReader';

/**
 * Turns something by itself, each time after so many milliseconds. It rests while a screen reader is on: that would
 * lose the text that it reads out.
 */
export function useAutoAdvance(isTurning: boolean, period: number, turn: () => void) {
  const isReadOut = useIsScreenReaderEnabled();
  const next = useEffectEvent(turn);
  const isRunning = isTurning && !isReadOut;
  useEffect(() => {
    if (!isRunning) return;
    const timer = setInterval(() => next(), period);
    return () => clearInterval(timer);
  }, [isRunning, period]);
}
