import type { NavigationState, NavigatorRoutes, RouteState } from './state';

/** Returns the focused route of the innermost navigator. */
export const getCurrentRoute = (state: NavigatorRoutes) =>
  findInnermostRoute(state, ({ routes, index }) => routes[index]);

export const getCurrentRouteName = (state: NavigatorRoutes) =>
  getCurrentRoute(state)?.routeName ?? null;
export const getCurrentRouteKey = (state: NavigatorRoutes) => getCurrentRoute(state)?.key ?? null;
export const getCurrentRouteParams = (state: NavigatorRoutes) =>
  getCurrentRoute(state)?.params ?? null;

/** Returns the focused route of the root stack: `MainApp`, or a screen that covers the whole app. */
export const getCurrentStackFirstRoute = ({ routes, index }: NavigatorRoutes) =>
  routes[index] ?? null;
export const getCurrentStackFirstRouteKey = (state: NavigatorRoutes) =>
  getCurrentStackFirstRoute(state)?.key ?? null;

/**
 * Selects the route at `routeIndex` in each nested navigator, and returns the key of the innermost route.
 * If a navigator has fewer routes, selects its focused route.
 */
export const getRouteKeyByIndex = (state: NavigatorRoutes, routeIndex: number) =>
  findInnermostRoute(state, ({ routes, index }) => routes[routeIndex] ?? routes[index])?.key ??
  null;

export const getFirstRouteKeyMatchingName = (state: Partial<NavigatorRoutes>, routeName: string) =>
  getAllRoutes(state).find((route) => route.routeName === routeName)?.key ?? null;

/** Whether a screen with this key is open, even if other screens cover it. */
export const isScreenOpen = (state: Partial<NavigatorRoutes>, key: string) =>
  getAllRoutes(state).some((route) => route.key === key);

/** Returns the route name of the selected tab, even if other screens cover it. */
export function getCurrentTabName(state: Partial<NavigatorRoutes>) {
  const main = getAllRoutes(state).find((route) => route.routeName === 'Main');
  return main?.routes?.[main.index ?? 0]?.routeName ?? null;
}

/** Whether the tabs are the top screen of the main stack. Screens of the root stack, such as Auth, may cover them. */
export const isTabNavigatorOnTop = ({ routes = [] }: Partial<NavigatorRoutes>) =>
  routes[0]?.routes?.at(-1)?.routeName === 'Main';

/** Whether the screen with this `params` object is focused. Always false for a screen without params. */
export const isCurrentScreen = (
  { params }: { readonly params?: object },
  { currentRouteName, currentRouteParams }: NavigationState,
  routeName: string,
) => currentRouteName === routeName && params !== undefined && currentRouteParams === params;

function findInnermostRoute(
  { routes = [], index = 0 }: Partial<NavigatorRoutes>,
  selectRoute: (level: NavigatorRoutes) => RouteState | undefined,
): RouteState | null {
  const route = selectRoute({ routes, index });
  return route?.routes ? findInnermostRoute(route, selectRoute) : (route ?? null);
}

const getAllRoutes = ({ routes = [] }: Partial<NavigatorRoutes>): RouteState[] =>
  routes.flatMap((route) => [route, ...getAllRoutes(route)]);
