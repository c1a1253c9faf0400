import { useState } from 'react';
import { useStore } from '@/Store/hooks';
import { getCurrentRouteKey, getCurrentStackFirstRoute } from './NavigationHelpers';
import type { NavigatorRoutes, RouteState } from './state';
import { useNavigation, useScreen } from './useNavigation';

/** Screens that show a single story. All other screens count as listings. */
const storyRoutes = [
  'ArticleDetail',
  'PhotoStoryV2',
  'PhotoStory',
  'VideoDetail',
  'IssueDetail',
  'VxGuestDetail',
];
/** Story screens that `getShortCutInfo` ignores when it counts the open stories. */
const uncountedRoutes = ['IssueDetail', 'VideoDetail'];

/** Returns the open stories and the listing that they cover, and whether to show the button back to the listing. */
export function getShortCutInfo(state: NavigatorRoutes, minLevel = 1) {
  const routes = [...(getCurrentStackFirstRoute(state)?.routes ?? [])].reverse();
  const listing = routes.findIndex(({ routeName }) => !storyRoutes.includes(routeName));
  const backStack = listing < 0 ? routes : routes.slice(0, listing + 1);
  const counted = backStack.filter(
    (route, at) =>
      !uncountedRoutes.includes(route.routeName) && !isPhotoStoryOfArticle(route, routes[at + 1]),
  );
  return {
    isShowShortCut: counted.length > minLevel,
    /** The open screens from the top screen down to the first listing screen, for example an article and then Home. */
    backStack,
    /** The number of open stories above the listing screen. Issues and videos don't count. */
    level: counted.length - minLevel,
  };
}

/** Whether the screen with this key is focused. An article also counts as focused while its photo story covers it. */
export function isScreenFocused(state: NavigatorRoutes, key: string | null) {
  const [below, top] = getCurrentStackFirstRoute(state)?.routes?.slice(-2) ?? [];
  return (
    getCurrentRouteKey(state) === key ||
    (below?.key === key && top !== undefined && isPhotoStoryOfArticle(top, below))
  );
}

/** Whether `coveringRoute` is the photo story of the article that it covers. The two screens count as one story. */
const isPhotoStoryOfArticle = (coveringRoute: RouteState, coveredRoute: RouteState | undefined) =>
  coveringRoute.routeName === 'PhotoStoryV2' &&
  coveredRoute?.routeName === 'ArticleDetail' &&
  getArticleId(coveringRoute) === getArticleId(coveredRoute);

const getArticleId = ({ params }: RouteState) =>
  params && 'articleId' in params ? String(params.articleId ?? '') : '';

/** Returns a copy of the navigation state without the screens above the screen with this key. */
export function removeScreensAbove({ routes }: NavigatorRoutes, key: string): NavigatorRoutes {
  const stack = routes.find(({ routes = [] }) => routes.some((route) => route.key === key));
  const all = stack?.routes ?? [];
  const remaining = all.slice(0, all.findIndex((route) => route.key === key) + 1);
  return { routes: stack ? [{ ...stack, routes: remaining }] : [], index: 0 };
}

/** Returns a function that closes all open stories, or `undefined` if all of them are issues or videos. */
export function useBackToListing(): (() => void) | undefined {
  const { getState } = useStore();
  const { key } = useScreen();
  const { back } = useNavigation();
  // Ignore screens that cover the component's screen. They may already be open when the component mounts.
  const getInfo = () => getShortCutInfo(removeScreensAbove(getState().navigation, key));
  const [hasShortCut] = useState(() => getInfo().isShowShortCut);
  if (!hasShortCut) return;
  return () => {
    const firstStory = getInfo().backStack.at(-2);
    if (firstStory) back(firstStory.key);
  };
}
