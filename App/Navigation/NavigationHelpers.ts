import type { NavigationState, NavigatorRoutes, RouteState } from './state';

/** The focused route of the innermost navigator. */
export const getCurrentRoute = (state: NavigatorRoutes) =>
  descend(state, ({ routes, index }) => routes[index]);

export const getCurrentRouteName = (state: NavigatorRoutes) =>
  getCurrentRoute(state)?.routeName ?? null;
export const getCurrentRouteKey = (state: NavigatorRoutes) => getCurrentRoute(state)?.key ?? null;
export const getCurrentRouteParams = (state: NavigatorRoutes) =>
  getCurrentRoute(state)?.params ?? null;

/** The focused route of the root stack: `MainApp`, or a screen that covers the whole app. */
export const getCurrentStackFirstRoute = ({ routes, index }: NavigatorRoutes) =>
  routes[index] ?? null;
export const getCurrentStackFirstRouteKey = (state: NavigatorRoutes) =>
  getCurrentStackFirstRoute(state)?.key ?? null;

/** The key of the route at this index. Navigators with fewer routes use their focused one. */
export const getRouteKeyByIndex = (state: NavigatorRoutes, at: number) =>
  descend(state, ({ routes, index }) => routes[at] ?? routes[index])?.key ?? null;

export const getFirstRouteKeyMatchingName = (state: Partial<NavigatorRoutes>, routeName: string) =>
  allRoutes(state).find((route) => route.routeName === routeName)?.key ?? null;

/** Also true for covered screens. */
export const isScreenOpen = (state: Partial<NavigatorRoutes>, key: string) =>
  allRoutes(state).some((route) => route.key === key);

/** The selected tab, even if other screens cover it. */
export function getCurrentTabName(state: Partial<NavigatorRoutes>) {
  const main = allRoutes(state).find((route) => route.routeName === 'Main');
  return main?.routes?.[main.index ?? 0]?.routeName ?? null;
}

/** Whether no page covers the tabs. Ignores screens of the root stack, such as sign-in. */
export const areTabsOnTop = ({ routes = [] }: Partial<NavigatorRoutes>) =>
  routes[0]?.routes?.at(-1)?.routeName === 'Main';

/** Whether this screen is focused. Always false for screens without params. */
export const isCurrentScreen = (
  { params }: { readonly params?: object },
  { currentRouteName, currentRouteParams }: NavigationState,
  routeName: string,
) => currentRouteName === routeName && params !== undefined && currentRouteParams === params;

function descend(
  { routes = [], index = 0 }: Partial<NavigatorRoutes>,
  choose: (level: NavigatorRoutes) => RouteState | undefined,
): RouteState | null {
  const route = choose({ routes, index });
  return route?.routes ? descend(route, choose) : (route ?? null);
}

const allRoutes = ({ routes = [] }: Partial<NavigatorRoutes>): RouteState[] =>
  routes.flatMap((route) => [route, ...allRoutes(route)]);
