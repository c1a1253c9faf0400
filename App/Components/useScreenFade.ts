import { useEffect, useState } from 'react';
import { Animated } from 'react-native';
import { back } from '@/Navigation/actions';
import { useScreen } from '@/Navigation/useNavigation';
import { nativeDriver } from '@/Platform/Display/nativeDriver';
import { useDispatch } from '@/Store/hooks';

/**
 * For a transparent screen over another one. It fades in when it opens, and `close` fades it out before it
 * navigates back.
 */
export function useScreenFade() {
  const dispatch = useDispatch();
  const { key } = useScreen();
  const [opacity] = useState(() => new Animated.Value(0));
  useEffect(() => fade(opacity, 1).start(), [opacity]);
  return { opacity, close: () => fade(opacity, 0).start(() => dispatch(back(key))) };
}

const fade = (opacity: Animated.Value, toValue: number) =>
  Animated.timing(opacity, { toValue, duration: 200, ...nativeDriver });
