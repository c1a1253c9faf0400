import { useCallback, useRef } from 'react';
import { timeSince } from '@/Platform/timeSince';

/**
 * Ignores presses that follow the last accepted one too quickly. `interval` is in milliseconds.
 *
 *   const throttlePress = usePressThrottle(250);
 *   <Button onPress={() => throttlePress(() => open(item))} />
 */
export function usePressThrottle(interval = 800): (press: () => void) => void {
  const lastPressAt = useRef(Number.NEGATIVE_INFINITY);
  return useCallback(
    (press) => {
      if (timeSince(lastPressAt.current) <= interval) return;
      press();
      lastPressAt.current = Date.now();
    },
    [interval],
  );
}
