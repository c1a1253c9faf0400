import { os } from '@/Platform/os';
import type { StoreState } from '@/Store/state';

/**
 * The stack of screens that slides over the whole app, as the sign-in does, while the reader is on it. On iPhones
 * it also lies over all that is drawn above the screens, and has to show by itself what he must see.
 */
export function getFocusedSheet({ navigation }: StoreState): string | null {
  const front = navigation.index > 0 ? navigation.routes[navigation.index] : undefined;
  return os === 'ios' && front?.routes ? front.routeName : null;
}
