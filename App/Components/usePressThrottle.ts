import { useCallback, useRef } from 'react';
import { timeSince } from '@/Platform/timeSince';

/**
 * Of presses that come too soon after the last one that counted, none counts:
 *
 *   const throttlePress = usePressThrottle(250);
 *   <Button onPress={() => throttlePress(() => open(item))} />
 */
export function usePressThrottle(pause = 800): (press: () => void) => void {
  const lastAt = useRef(Number.NEGATIVE_INFINITY);
  return useCallback(
    (press) => {
      if (timeSince(lastAt.current) <= pause) return;
      press();
      lastAt.current = Date.now();
    },
    [pause],
  );
}
