import { useCallback, useRef } from 'react';

/**
 * Of presses that come too soon after the last one that counted, none counts:
 *
 *   const whenDue = useWhenDue(250);
 *   <Button onPress={() => whenDue(() => open(item))} />
 */
export function useWhenDue(pause = 800): (press: () => void) => void {
  const lastAt = useRef(Number.NEGATIVE_INFINITY);
  return useCallback(
    (press) => {
      // The clock may have been set back since.
      if (Math.abs(Date.now() - lastAt.current) <= pause) return;
      press();
      lastAt.current = Date.now();
    },
    [pause],
  );
}
