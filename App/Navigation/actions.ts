import type { RouteName, RouteParams } from './RouteParams';
import type { Route } from './route';

/*
 * Where to go, as plain data: workers put these into the store, and any of them can wait as "what comes
 * next" in another action or in the params of a screen. Screens use `useNavigation`.
 */

/** Opens a screen: `navigate('WebView', { url })`. `navigate('Main')` closes all that lies over the tabs. */
export const navigate = creator('Navigation/NAVIGATE', routeTo);
export const navigateToRoute = creator(navigate.type, (route: Route) => route);

/** Opens the screen that a server's text names; a name that no navigator has changes nothing. */
export const navigateByName = creator(navigate.type, (routeName: string) => ({ routeName }));

/** Closes the screen of that key and everything above it; without a key, the current screen. */
export const back = creator('Navigation/BACK', (key?: string) => ({ key }));

/** Merges into the params of an open screen. */
export const setParams = creator('Navigation/SET_PARAMS', (key: string, params: object) => ({
  key,
  params,
}));

/** Shows a screen in place of that of the key and everything above it. */
export const replace = creator('Navigation/REPLACE', (key: string, route: Route) => ({
  key,
  route,
}));

/** Shows these screens over the tabs, the last one on top, in place of all that is open. */
export const reset = creator('Navigation/RESET', (routes: readonly Route[]) => ({ routes }));

/** A route's name and its params, which can be left out where the screen needs none. */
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

function routeTo(...destination: Destination): Route;
function routeTo(routeName: RouteName, params?: object) {
  return { routeName, params };
}

function creator<Type extends string, Args extends unknown[], Fields extends object>(
  type: Type,
  fields: (...args: Args) => Fields,
) {
  return Object.assign(
    (...args: Args): Fields & { readonly type: Type } => ({ ...fields(...args), type }),
    { type },
  );
}
