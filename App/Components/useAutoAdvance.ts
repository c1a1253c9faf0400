import { useEffect, useEffectEvent } from 'react';
import { useIsScreenReaderEnabled } from '@/Platform/Accessibility/screenReader';

/**
 * Calls `onAdvance` every `interval` milliseconds, for example to show the next slide. Pauses while a screen
 * reader is on, because the text would disappear while it is read.
 */
export function useAutoAdvance(isEnabled: boolean, interval: number, onAdvance: () => void) {
  const isScreenReaderOn = useIsScreenReaderEnabled();
  const advance = useEffectEvent(onAdvance);
  const isRunning = isEnabled && !isScreenReaderOn;
  useEffect(() => {
    if (!isRunning) return;
    const timer = setInterval(() => advance(), interval);
    return () => clearInterval(timer);
  }, [isRunning, interval]);
}
