import type { Action, Creator } from '@/Store/action';
import type { RouteName, RouteParams } from './RouteParams';
import type { Route } from './route';

/**
 * Where to go, as plain data: workers put these into the store, and any of them can wait as "what comes
 * next" in another action or in the params of a screen. Screens use `useNavigation`.
 */

/** Opens a screen. The one that is open already, with the same params, stays as it is. */
export const navigate = creator('Navigation/NAVIGATE', (...[routeName, params]: Destination) => ({
  routeName,
  params,
}));

/** Opens what a link or a server named; a name that no navigator has changes nothing. */
export const navigateToRoute = ({ routeName, params }: Route): Navigate => ({
  type: navigate.type,
  routeName,
  params,
});

/** Closes the screen of that key and everything above it; without a key, the current screen. */
export const back = creator('Navigation/BACK', (key?: string) => ({ key }));

/** Merges into the params of an open screen. */
export const setParams = creator('Navigation/SET_PARAMS', (key: string, params: object) => ({
  key,
  params,
}));

/** Closes whatever is open and shows these screens over the tabs, the last one on top. */
export const reset = creator('Navigation/RESET', (routes: readonly Route[]) => ({ routes }));

/** A route's name with its params; these can be left out where the screen needs none. */
export type Destination = {
  [Name in RouteName]: Partial<RouteParams[Name]> extends RouteParams[Name]
    ? [routeName: Name, params?: RouteParams[Name]]
    : [routeName: Name, params: RouteParams[Name]];
}[RouteName];

export type Navigate = Action & Route;
export type NavigationAction =
  Navigate | ReturnType<typeof back> | ReturnType<typeof setParams> | ReturnType<typeof reset>;

function creator<Args extends unknown[], Fields extends object>(
  type: string,
  fields: (...args: Args) => Fields,
): Creator<Args, Fields> {
  return Object.assign((...args: Args) => ({ ...fields(...args), type }), { type });
}
