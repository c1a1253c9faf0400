import { useCallback, useRef } from 'react';
import { millisecondsSince } from '@/Platform/millisecondsSince';

/**
 * Ignores presses within `interval` milliseconds after the last accepted press:
 *
 *   const throttlePress = usePressThrottle(250);
 *   <Button onPress={() => throttlePress(() => open(item))} />
 */
export function usePressThrottle(interval = 800): (press: () => void) => void {
  const lastPressAt = useRef(Number.NEGATIVE_INFINITY);
  return useCallback(
    (press) => {
      if (millisecondsSince(lastPressAt.current) <= interval) return;
      press();
      lastPressAt.current = Date.now();
    },
    [interval],
  );
}
