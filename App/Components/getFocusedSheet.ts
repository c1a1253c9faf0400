import { os } from '@/Platform/os';
import type { StoreState } from '@/Store/state';

/**
 * Returns the route name of the focused sheet, or null. On iOS, a sheet is a stack of screens that slides over
 * the whole app, such as the sign-in. A sheet also covers `Overlays`, so it has to render alerts and loading
 * overlays itself.
 */
export function getFocusedSheet({ navigation }: StoreState): string | null {
  const focusedRoute = navigation.index > 0 ? navigation.routes[navigation.index] : undefined;
  return os === 'ios' && focusedRoute?.routes ? focusedRoute.routeName : null;
}
