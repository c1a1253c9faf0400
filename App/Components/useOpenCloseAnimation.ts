import { useCallback, useEffect, useState } from 'react';
import { Animated, type EasingFunction } from 'react-native';
import { nativeDriver } from '@/Platform/Display/nativeDriver';

/** Comes and goes with `isOpen`: `presence` runs between 0 and 1. */
export function useOpenCloseAnimation(isOpen: boolean, duration: number, easing?: EasingFunction) {
  const [progress] = useState(() => new Animated.Value(0));
  const [isVisible, setDrawn] = useState(isOpen);
  if (isOpen && !isVisible) setDrawn(true);
  /** Sends it to where it belongs, from wherever a finger has left it. */
  const settle = useCallback(() => {
    const toValue = isOpen ? 1 : 0;
    Animated.timing(progress, { toValue, duration, easing, ...nativeDriver }).start(
      ({ finished }) => {
        if (finished) setDrawn(isOpen);
      },
    );
  }, [isOpen, progress, duration, easing]);
  useEffect(settle, [settle]);
  return { progress, isVisible, settle };
}
