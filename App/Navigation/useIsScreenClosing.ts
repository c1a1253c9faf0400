import { type ParamListBase, useNavigation as useNavigator } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { useCallback, useEffect, useRef } from 'react';

/**
 * Returns a function that returns true while the screen's closing animation is running. On iOS the screen stays
 * focused during the animation, so call the function before you do something that can't be undone. If the user
 * cancels a swipe back, the function returns false again.
 */
export function useIsScreenClosing(): () => boolean {
  const navigator = useNavigator<NativeStackNavigationProp<ParamListBase>>();
  const isClosingRef = useRef(false);
  useEffect(() => {
    const unsubscribes = [
      navigator.addListener('transitionStart', ({ data }) => {
        isClosingRef.current = data.closing;
      }),
      navigator.addListener('gestureCancel', () => {
        isClosingRef.current = false;
      }),
    ];
    return () => unsubscribes.forEach((unsubscribe) => void unsubscribe());
  }, [navigator]);
  return useCallback(() => isClosingRef.current, []);
}
