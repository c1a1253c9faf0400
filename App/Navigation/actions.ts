import type { RouteName, RouteParams } from './RouteParams';
import type { Route } from './route';

// Redux actions that navigate, for sagas. In components, use `useNavigation`.

/** Opens a screen: `navigate('WebView', { url })`. `navigate('Main')` returns to the tabs. */
export const navigate = createAction('Navigation/NAVIGATE', createRoute);
export const navigateToRoute = createAction(navigate.type, (route: Route) => route);

/** Opens a screen by a route name that a server has sent. Does nothing if the route doesn't exist. */
export const navigateByName = createAction(navigate.type, (routeName: string) => ({ routeName }));

/** Closes the screen with this key and all screens above it. Without a key it closes the focused screen. */
export const back = createAction('Navigation/BACK', (key?: string) => ({ key }));

/** Merges these params into those of an open screen. */
export const setParams = createAction('Navigation/SET_PARAMS', (key: string, params: object) => ({
  key,
  params,
}));

/** Opens a screen in place of the one with this key and of all screens above it. */
export const replace = createAction('Navigation/REPLACE', (key: string, route: Route) => ({
  key,
  route,
}));

/** Closes all screens above the tabs and opens these routes, the last one on top. */
export const reset = createAction('Navigation/RESET', (routes: readonly Route[]) => ({ routes }));

/** A route name with its params, which are optional if the screen requires none. */
export type Destination = {
  [Name in RouteName]: undefined extends RouteParams[Name]
    ? [routeName: Name]
    : object extends RouteParams[Name]
      ? [routeName: Name, params?: RouteParams[Name]]
      : [routeName: Name, params: RouteParams[Name]];
}[RouteName];

export type NavigationAction = ReturnType<
  typeof navigate | typeof back | typeof setParams | typeof replace | typeof reset
>;

export const isNavigationAction = (action: unknown): action is NavigationAction =>
  [navigate, back, setParams, replace, reset].some(
    ({ type }) => type === (action as Partial<NavigationAction> | null)?.type,
  );

function createRoute(...destination: Destination): Route;
function createRoute(routeName: RouteName, params?: object) {
  return { routeName, params };
}

function createAction<Type extends string, Args extends unknown[], Fields extends object>(
  type: Type,
  prepare: (...args: Args) => Fields,
) {
  return Object.assign(
    (...args: Args): Fields & { readonly type: Type } => ({ ...prepare(...args), type }),
    { type },
  );
}
