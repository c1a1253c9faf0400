import type { ReactNode } from 'react';
import { useEffect, useState } from 'react';
import { Animated, type StyleProp, type ViewStyle } from 'react-native';
import { nativeDriver } from '@/Platform/Display/nativeDriver';

type Props = {
  isShown: boolean;
  /** Of the way in and out, in milliseconds. */
  duration: number;
  style?: StyleProp<ViewStyle>;
  /** What can't be seen lets touches through to what lies behind it. */
  staysPressable?: boolean;
  children: ReactNode;
};

/** What lies over the pictures and goes when the reader taps them. */
export function Fading({ isShown, duration, style, staysPressable = false, children }: Props) {
  const [opacity] = useState(() => new Animated.Value(isShown ? 1 : 0));
  useEffect(() => {
    Animated.timing(opacity, { toValue: isShown ? 1 : 0, duration, ...nativeDriver }).start();
  }, [opacity, isShown, duration]);
  return (
    <Animated.View
      // As a style, browsers do not take 'box-none' and keep the 'none' of before.
      pointerEvents={isShown || staysPressable ? 'box-none' : 'none'}
      style={[style, { opacity }]}
    >
      {children}
    </Animated.View>
  );
}
