import type {
  PartialState,
  NavigationState as ReactNavigationState,
} from '@react-navigation/native';
import { shallowEqual } from 'react-redux';
import { getCurrentRoute } from './NavigationHelpers';
import { BottomTabRoutes, isBottomTabRoute } from './route';

/** The store's copy of React Navigation's state. */
export type NavigationState = NavigatorRoutes & {
  /** How many times the user can go back. */
  readonly navigateStep: number;
  readonly currentRouteName: string | null;
  readonly currentRouteParams: object | null;
  readonly currentRouteKey: string | null;
};

/** The routes of one navigator, and the index of the focused one. */
export type NavigatorRoutes = { readonly routes: readonly RouteState[]; readonly index: number };

/** An open screen or a nested navigator. */
export type RouteState = Partial<NavigatorRoutes> & {
  readonly key: string;
  readonly routeName: string;
  readonly params?: object;
};

/** The initial state of both the store and React Navigation, so they use the same route keys. */
export const INITIAL_ROUTES: PartialState<ReactNavigationState> = {
  routes: [
    {
      key: 'MainApp',
      name: 'MainApp',
      state: {
        routes: [
          {
            key: 'Main',
            name: 'Main',
            state: {
              index: 0,
              routes: Object.values(BottomTabRoutes).map((name) => ({ key: name, name })),
            },
          },
        ],
      },
    },
  ],
};

/** Converts React Navigation's state. Reuses unchanged objects, so components that select them don't re-render. */
export function toNavigationState(
  reactNavigationState: AnyReactNavigationState,
  previousState?: NavigationState,
): NavigationState {
  const navigator = toNavigatorRoutes(reactNavigationState, previousState);
  const current = getCurrentRoute(navigator);
  return keepIfEqual(previousState, {
    ...navigator,
    navigateStep: countBackSteps(reactNavigationState),
    currentRouteName: current?.routeName ?? null,
    currentRouteParams: current?.params ?? null,
    currentRouteKey: current?.key ?? null,
  });
}

/** Converts the store's copy back to React Navigation's state, so that remounted navigators restore the screens. */
export const toReactNavigationState = ({
  routes,
  index,
}: NavigatorRoutes): PartialState<ReactNavigationState> => ({
  index,
  routes: routes.map(({ key, routeName, params, routes: inner, index: shown = 0 }) => ({
    key,
    name: routeName,
    params,
    ...(inner && { state: toReactNavigationState({ routes: inner, index: shown }) }),
  })),
});

type AnyReactNavigationState = ReactNavigationState | PartialState<ReactNavigationState>;

function toNavigatorRoutes(
  { routes, index = routes.length - 1 }: AnyReactNavigationState,
  previousState?: Partial<NavigatorRoutes>,
): NavigatorRoutes {
  const converted = routes.map(({ key = '', name, params, state }, at) => {
    const previous = previousState?.routes?.[at];
    return keepIfEqual<RouteState>(previous, {
      key,
      routeName: name,
      params,
      ...(state && toNavigatorRoutes(state, previous)),
    });
  });
  return { routes: keepIfEqual(previousState?.routes, converted), index };
}

const keepIfEqual = <Value>(before: Value | undefined, after: Value): Value =>
  before !== undefined && shallowEqual(before, after) ? before : after;

function countBackSteps({ routes, index = 0 }: AnyReactNavigationState): number {
  // In a tab navigator, "back" returns to the first tab, so there is at most one step.
  const ownSteps = routes.some(({ name }) => isBottomTabRoute(name))
    ? Math.min(index, 1)
    : routes.length - 1;
  return routes.reduce((steps, { state }) => steps + (state ? countBackSteps(state) : 0), ownSteps);
}
