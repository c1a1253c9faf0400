import { useEffect, useRef } from 'react';
import { Tracker } from '@/Analytics/Tracker';
import { useStore } from '@/Store/hooks';
import { screenNames } from './routes';

/** Tracks a screen view when another screen is focused. Ignores screens without an analytics name. */
export function useScreenViewTracking() {
  const { getState, subscribe } = useStore();
  const previousRef = useRef(getState().navigation);
  useEffect(
    () =>
      subscribe(() => {
        const { navigation, language } = getState();
        const previous = previousRef.current;
        previousRef.current = navigation;
        const { currentRouteName, currentRouteKey, currentRouteParams } = navigation;
        if (currentRouteKey === previous.currentRouteKey || !currentRouteName || !currentRouteKey)
          return;
        const isOpenedOnTop = navigation.navigateStep >= previous.navigateStep;
        if (isOpenedOnTop && selfTrackingRoutes.includes(currentRouteName)) return;
        const name = getTrackedScreenName(currentRouteName, currentRouteKey, currentRouteParams);
        if (name) Tracker.trackScreenView(`${name}?language=${language.current}`);
      }),
    [getState, subscribe],
  );
}

/** Screens that track their first view themselves. `useScreenViewTracking` only tracks later views of these screens. */
const selfTrackingRoutes = ['ArticleDetail', 'IssueDetail'];

function getTrackedScreenName(
  routeName: string,
  key: string,
  params: object | null,
): string | null {
  const screenName = screenNames.get(routeName);
  return (
    (typeof screenName === 'function' ? screenName(key, (params ?? {}) as never) : screenName) ??
    null
  );
}
