import { useSelector } from '@/Store/hooks';
import { useScreen } from './useNavigation';

/** No other screen lies over the one that a component stands on. */
export function useIsScreenFocused(): boolean {
  const { key } = useScreen();
  return useSelector(({ navigation }) => navigation.currentRouteKey === key);
}
