import { os } from '@/Platform/os';
import type { StoreState } from '@/Store/state';

/**
 * Returns the route name of the focused sheet, or null.
 * Only iOS has sheets: stacks of screens that slide over the whole app, such as the sign-in.
 */
export function getFocusedSheet({ navigation }: StoreState): string | null {
  const focusedRoute = navigation.index > 0 ? navigation.routes[navigation.index] : undefined;
  return os === 'ios' && focusedRoute?.routes ? focusedRoute.routeName : null;
}
