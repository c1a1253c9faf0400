import { useCallback, useEffect, useState } from 'react';
import { Animated, type EasingFunction } from 'react-native';
import { nativeDriver } from '@/Platform/nativeDriver';

/** Comes and goes with `isOpen`: `presence` runs between 0 and 1. */
export function useComing(isOpen: boolean, duration: number, easing?: EasingFunction) {
  const [presence] = useState(() => new Animated.Value(0));
  const [isDrawn, setDrawn] = useState(isOpen);
  if (isOpen && !isDrawn) setDrawn(true);
  /** Sends it to where it belongs, from wherever a finger has left it. */
  const settle = useCallback(() => {
    const toValue = isOpen ? 1 : 0;
    Animated.timing(presence, { toValue, duration, easing, ...nativeDriver }).start(
      ({ finished }) => {
        if (finished) setDrawn(isOpen);
      },
    );
  }, [isOpen, presence, duration, easing]);
  useEffect(settle, [settle]);
  return { presence, isDrawn, settle };
}
