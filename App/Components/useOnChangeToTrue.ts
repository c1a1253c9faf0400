import { useEffect, useEffectEvent, useRef } from 'react';

/** Calls `callback` each time `value` changes from false to true. */
export function useOnChangeToTrue(value: boolean, callback: () => void) {
  const previousValue = useRef(value);
  const onTrue = useEffectEvent(callback);
  useEffect(() => {
    if (value && !previousValue.current) onTrue();
    previousValue.current = value;
  }, [value]);
}
