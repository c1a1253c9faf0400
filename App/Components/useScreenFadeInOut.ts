import { useEffect, useState } from 'react';
import { Animated } from 'react-native';
import { back } from '@/Navigation/actions';
import { useScreen } from '@/Navigation/useNavigation';
import { nativeDriver } from '@/Platform/Display/nativeDriver';
import { useDispatch } from '@/Store/hooks';

/** Fades in a transparent screen when it opens. `close` fades the screen out and then navigates back. */
export function useScreenFadeInOut() {
  const dispatch = useDispatch();
  const { key } = useScreen();
  const [opacity] = useState(() => new Animated.Value(0));
  useEffect(() => createFadeAnimation(opacity, 1).start(), [opacity]);
  return { opacity, close: () => createFadeAnimation(opacity, 0).start(() => dispatch(back(key))) };
}

const createFadeAnimation = (opacity: Animated.Value, toValue: number) =>
  Animated.timing(opacity, { toValue, duration: 200, ...nativeDriver });
