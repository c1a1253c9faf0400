import { useState } from 'react';
import { useStore } from '@/Store/hooks';
import { getCurrentRouteKey, getCurrentStackFirstRoute } from './NavigationHelpers';
import type { NavigatorRoutes, RouteState } from './state';
import { useNavigation, useScreen } from './useNavigation';

/** Screens that show a single story. All others count as listings. */
const storyRoutes = [
  'ArticleDetail',
  'PhotoStoryV2',
  'PhotoStory',
  'VideoDetail',
  'IssueDetail',
  'VxGuestDetail',
];
/** Story screens that don't count for `level`. */
const uncountedRoutes = ['IssueDetail', 'VideoDetail'];

/** Describes the shortcut back to the listing from which the first story was opened. */
export function getShortCutInfo(state: NavigatorRoutes, minLevel = 1) {
  const routes = [...(getCurrentStackFirstRoute(state)?.routes ?? [])].reverse();
  const listing = routes.findIndex(({ routeName }) => !storyRoutes.includes(routeName));
  const backStack = listing < 0 ? routes : routes.slice(0, listing + 1);
  const counted = backStack.filter(
    (route, at) =>
      !uncountedRoutes.includes(route.routeName) && !isPhotoStoryOf(route, routes[at + 1]),
  );
  return {
    isShowShortCut: counted.length > minLevel,
    /** From the top screen down to the listing. */
    backStack,
    /** The number of counted stories above `minLevel`. */
    level: counted.length - minLevel,
  };
}

/** Also true if the article on this screen has opened its photo story. */
export function isStillOnScreen(state: NavigatorRoutes, key: string | null) {
  const [below, top] = getCurrentStackFirstRoute(state)?.routes?.slice(-2) ?? [];
  return (
    getCurrentRouteKey(state) === key ||
    (below?.key === key && top !== undefined && isPhotoStoryOf(top, below))
  );
}

/** Whether a photo story belongs to the article below it. It then doesn't count as a story. */
const isPhotoStoryOf = (route: RouteState, below: RouteState | undefined) =>
  route.routeName === 'PhotoStoryV2' &&
  below?.routeName === 'ArticleDetail' &&
  getArticleId(route) === getArticleId(below);

const getArticleId = ({ params }: RouteState) =>
  params && 'articleId' in params ? String(params.articleId ?? '') : '';

/** The state as it would be if this screen were on top. */
export function withoutScreensAbove({ routes }: NavigatorRoutes, key: string): NavigatorRoutes {
  const stack = routes.find(({ routes = [] }) => routes.some((route) => route.key === key));
  const all = stack?.routes ?? [];
  const remaining = all.slice(0, all.findIndex((route) => route.key === key) + 1);
  return { routes: stack ? [{ ...stack, routes: remaining }] : [], index: 0 };
}

/** Returns a function that closes all stories above the listing, or `undefined` if only one story is open. */
export function useBackToListing(): (() => void) | undefined {
  const { getState } = useStore();
  const { key } = useScreen();
  const { back } = useNavigation();
  // The component may mount while another screen covers this one.
  const getInfo = () => getShortCutInfo(withoutScreensAbove(getState().navigation, key));
  const [hasShortCut] = useState(() => getInfo().isShowShortCut);
  if (!hasShortCut) return;
  return () => {
    const firstStory = getInfo().backStack.at(-2);
    if (firstStory) back(firstStory.key);
  };
}
