import { useEffect, useRef } from 'react';
import { Tracker } from '@/Analytics/Tracker';
import { useStore } from '@/Store/hooks';
import { screenNames } from './routes';

/** Reports every arrival at a screen that has a name for it. */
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
        const name = screenNameOf(currentRouteName, currentRouteKey, currentRouteParams);
        if (name) Tracker.trackScreenView(`${name}?language=${language.current}`);
      }),
    [getState, subscribe],
  );
}

/** These report their views when they open; here counts only the way back to one. */
const selfTrackingRoutes = ['ArticleDetail', 'IssueDetail'];

function screenNameOf(routeName: string, key: string, params: object | null): string | null {
  const screenName = screenNames.get(routeName);
  return (
    (typeof screenName === 'function' ? screenName(key, (params ?? {}) as never) : screenName) ??
    null
  );
}
