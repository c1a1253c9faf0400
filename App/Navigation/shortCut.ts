import { useState } from 'react';
import { useStore } from '@/Store/hooks';
import { getCurrentRouteKey, getCurrentStackFirstRoute } from './NavigationHelpers';
import type { NavigatorRoutes, RouteState } from './state';
import { useNavigation, useScreen } from './useNavigation';

/** What a reader piles up when he follows one story to the next. Any other screen is a listing. */
const detailRoutes = [
  'ArticleDetail',
  'PhotoStoryV2',
  'PhotoStory',
  'VideoDetail',
  'IssueDetail',
  'VxGuestDetail',
];
const uncounted = ['IssueDetail', 'VideoDetail'];

/** The way back to the listing from which the first of the open stories was opened. */
export function getShortCutInfo(state: NavigatorRoutes, minLevel = 1) {
  const routes = [...(getCurrentStackFirstRoute(state)?.routes ?? [])].reverse();
  const listing = routes.findIndex(({ routeName }) => !detailRoutes.includes(routeName));
  const backStack = listing < 0 ? routes : routes.slice(0, listing + 1);
  const counted = backStack.filter(
    (route, at) => !uncounted.includes(route.routeName) && !showsPicturesOf(route, routes[at + 1]),
  );
  return {
    isShowShortCut: counted.length > minLevel,
    /** From the screen on top down to the listing. */
    backStack,
    /** How many stories deep the reader is. */
    level: counted.length - minLevel,
  };
}

/** The reader is on that screen, or on the pictures to which its article has handed over. */
export function isStillOnScreen(state: NavigatorRoutes, key: string | null) {
  const [below, top] = getCurrentStackFirstRoute(state)?.routes?.slice(-2) ?? [];
  return (
    getCurrentRouteKey(state) === key ||
    (below?.key === key && top !== undefined && showsPicturesOf(top, below))
  );
}

/** The pictures of the article below are no story of their own. */
const showsPicturesOf = (route: RouteState, below: RouteState | undefined) =>
  route.routeName === 'PhotoStoryV2' &&
  below?.routeName === 'ArticleDetail' &&
  articleIdOf(route) === articleIdOf(below);

const articleIdOf = ({ params }: RouteState) =>
  params && 'articleId' in params ? String(params.articleId ?? '') : '';

/** The same open screens up to this one, whatever has come to lie over it. */
export function withoutScreensAbove({ routes }: NavigatorRoutes, key: string): NavigatorRoutes {
  const stack = routes.find(({ routes = [] }) => routes.some((route) => route.key === key));
  const opened = stack?.routes ?? [];
  const below = opened.slice(0, opened.findIndex((route) => route.key === key) + 1);
  return { routes: stack ? [{ ...stack, routes: below }] : [], index: 0 };
}

/** Closes all stories that lie over the listing. Nothing for a screen that opened over none. */
export function useBackToListing(): (() => void) | undefined {
  const { getState } = useStore();
  const { key } = useScreen();
  const { back } = useNavigation();
  const wayBack = () => getShortCutInfo(withoutScreensAbove(getState().navigation, key));
  // A text may come while a sheet lies over its page.
  const [hasShortCut] = useState(() => wayBack().isShowShortCut);
  if (!hasShortCut) return;
  return () => {
    const firstStory = wayBack().backStack.at(-2);
    if (firstStory) back(firstStory.key);
  };
}
