import { useSelector } from '@/Store/hooks';
import { useScreen } from './useNavigation';

/** Whether the component is on the focused screen. */
export function useIsScreenFocused(): boolean {
  const { key } = useScreen();
  return useSelector(({ navigation }) => navigation.currentRouteKey === key);
}
