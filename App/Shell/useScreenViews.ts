/*
 * Follows the navigation state through a store subscription, without rendering again, and sends a
 * screen view when the key of the current route changes. The name comes from `screenNames`, as
 * fixed text or computed from the key and parameters, and the current language is appended.
 */
import { useEffect, useRef } from 'react';
import { Tracker } from '@/Analytics/Tracker';
import { useStore } from '@/Store/hooks';
import { screenNames } from './routes';

/** Reports every arrival at a screen that has a name for it. */
export function useScreenViews() {
  const { getState, subscribe } = useStore();
  const last = useRef(getState().navigation);
  useEffect(
    () =>
      subscribe(() => {
        const { navigation, language } = getState();
        const before = last.current;
        // Updated before the early returns, so that the next call compares with the latest state
        // even if nothing was reported.
        last.current = navigation;
        const { currentRouteName, currentRouteKey, currentRouteParams } = navigation;
        if (currentRouteKey === before.currentRouteKey || !currentRouteName || !currentRouteKey)
          return;
        // Going from step 3 to 2 is a way back; staying at 3 or reaching 4 counts as opening.
        const isOpened = navigation.navigateStep >= before.navigateStep;
        if (isOpened && reportingThemselves.includes(currentRouteName)) return;
        const name = screenNameOf(currentRouteName, currentRouteKey, currentRouteParams);
        if (name) Tracker.trackScreenView(`${name}?language=${language.current}`);
      }),
    [getState, subscribe],
  );
}

/** These report their views when they open; here counts only the way back to one. */
const reportingThemselves = ['ArticleDetail', 'IssueDetail'];

function screenNameOf(routeName: string, key: string, params: object | null): string | null {
  const screenName = screenNames.get(routeName);
  return (
    (typeof screenName === 'function' ? screenName(key, (params ?? {}) as never) : screenName) ??
    null
  );
}
