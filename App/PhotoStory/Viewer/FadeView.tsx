import type { ReactNode } from 'react';
import { useEffect, useState } from 'react';
import { Animated, type StyleProp, type ViewStyle } from 'react-native';
import { nativeDriver } from '@/Platform/Display/nativeDriver';

type Props = {
  isVisible: boolean;
  /** In milliseconds. */
  duration: number;
  style?: StyleProp<ViewStyle>;
  /** Whether the children receive touches while they are hidden. */
  staysPressable?: boolean;
  children: ReactNode;
};

/** Fades its children in and out. */
export function FadeView({ isVisible, duration, style, staysPressable = false, children }: Props) {
  const [opacity] = useState(() => new Animated.Value(isVisible ? 1 : 0));
  useEffect(() => {
    Animated.timing(opacity, { toValue: isVisible ? 1 : 0, duration, ...nativeDriver }).start();
  }, [opacity, isVisible, duration]);
  return (
    <Animated.View
      // Set `pointerEvents` as a prop, as browsers ignore the value 'box-none' in a style.
      pointerEvents={isVisible || staysPressable ? 'box-none' : 'none'}
      style={[style, { opacity }]}
    >
      {children}
    </Animated.View>
  );
}
