/*
 * Gives a screen one set of analytics functions that stays the same for as long as the screen is
 * mounted, and removes the screen's entry from `textScreenNames` afterwards.
 */
import { useEffect, useState } from 'react';
import { Tracker } from '@/Analytics/Tracker';
import { useScreen } from '@/Navigation/useNavigation';
import { useStore } from '@/Store/hooks';
import type { StoreState } from '@/Store/state';
import { textScreenNames } from './createTextTracking';

/** Returns the analytics functions that `createTracking` creates. Pass `createArticleTracking`, for example. */
export function useTextTracking<Tracking>(
  createTracking: (routeKey: string, getState: () => StoreState) => Tracking,
): Tracking {
  const { key } = useScreen();
  const { getState } = useStore();
  // The initializer runs on mount only, so a different `createTracking` in a later render has no
  // effect.
  const [tracking] = useState(() => createTracking(key, getState));
  useEffect(() => {
    Tracker.dispatchEvents();
    return () => void textScreenNames.delete(key);
  }, [key]);
  return tracking;
}
