import { useCallback, useEffect, useState } from 'react';
import { Animated, type EasingFunction } from 'react-native';
import { nativeDriver } from '@/Platform/Display/nativeDriver';

/** Animates `progress` from 0 (closed) to 1 (open). `isVisible` stays true until the closing animation has ended. */
export function useOpenCloseAnimation(isOpen: boolean, duration: number, easing?: EasingFunction) {
  const [progress] = useState(() => new Animated.Value(0));
  const [isVisible, setVisible] = useState(isOpen);
  if (isOpen && !isVisible) setVisible(true);
  /** Animates to the open or closed state, for example after the user has dragged the element. */
  const settle = useCallback(() => {
    const toValue = isOpen ? 1 : 0;
    Animated.timing(progress, { toValue, duration, easing, ...nativeDriver }).start(
      ({ finished }) => {
        if (finished) setVisible(isOpen);
      },
    );
  }, [isOpen, progress, duration, easing]);
  useEffect(settle, [settle]);
  return { progress, isVisible, settle };
}
