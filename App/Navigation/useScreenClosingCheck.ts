import { type ParamListBase, useNavigation as useNavigator } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { useCallback, useEffect, useRef } from 'react';

/**
 * Returns a function that checks whether the screen is closing. Call it before you start a payment, for example.
 * On iOS, `useIsScreenFocused` is not enough: the screen stays focused until its closing animation ends.
 */
export function useScreenClosingCheck(): () => boolean {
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
