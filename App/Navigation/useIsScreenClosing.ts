import { type ParamListBase, useNavigation as useNavigator } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { useCallback, useEffect, useRef } from 'react';

/**
 * For what can't be undone: an iPhone closes a screen only when it has slid away, and until then it still counts as
 * seen. Ask when something happens. A swipe that is taken back has left nothing.
 */
export function useIsScreenClosing(): () => boolean {
  const navigator = useNavigator<NativeStackNavigationProp<ParamListBase>>();
  const isLeaving = useRef(false);
  useEffect(() => {
    const stops = [
      navigator.addListener('transitionStart', ({ data }) => {
        isLeaving.current = data.closing;
      }),
      navigator.addListener('gestureCancel', () => {
        isLeaving.current = false;
      }),
    ];
    return () => stops.forEach((stop) => void stop());
  }, [navigator]);
  return useCallback(() => isLeaving.current, []);
}
