import { useCallback, useEffect, useRef } from 'react';
import { useIsScreenFocused } from '@/Navigation/useIsScreenFocused';

/** Duration of the closing transition of a screen, in milliseconds. */
const TRANSITION_DURATION = 600;

/** Wait for the closing transition before you open another screen. */
export const waitForTransition = () =>
  new Promise<void>((resolve) => setTimeout(resolve, TRANSITION_DURATION));

/**
 * Returns a function that defers a callback until the screen is focused again. Only one callback is deferred: a new
 * one replaces it.
 */
export function useDeferUntilFocused() {
  const isFocused = useIsScreenFocused();
  const deferredRef = useRef<() => void>(undefined);
  useEffect(() => {
    if (!isFocused) return;
    const run = deferredRef.current;
    deferredRef.current = undefined;
    run?.();
  }, [isFocused]);
  return useCallback((run: () => void) => {
    deferredRef.current = run;
  }, []);
}
