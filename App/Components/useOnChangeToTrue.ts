import { useEffect, useEffectEvent, useRef } from 'react';

/** Does something each time the value becomes true; one that is true from the start has been so before. */
export function useOnChangeToTrue(value: boolean, act: () => void) {
  const before = useRef(value);
  const tell = useEffectEvent(act);
  useEffect(() => {
    if (value && !before.current) tell();
    before.current = value;
  }, [value]);
}
