import { useEffect, useEffectEvent } from 'react';
import { useIsScreenReaderEnabled } from '@/Platform/Accessibility/screenReader';

/** Calls `onAdvance` every `interval` milliseconds. Pauses for screen readers, which need time to read the text. */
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
