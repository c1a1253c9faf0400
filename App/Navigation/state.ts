import type { NavigationState as ContainerLevel, PartialState } from '@react-navigation/native';
import { shallowEqual } from 'react-redux';
import { getCurrentRoute } from './NavigationHelpers';
import { BottomTabRoutes, isBottomTabRoute } from './route';

/** The open screens, as the store knows them. */
export type NavigationState = NavigatorRoutes & {
  /** The number of screens that "back" can still close. */
  readonly navigateStep: number;
  readonly currentRouteName: string | null;
  readonly currentRouteParams: object | null;
  readonly currentRouteKey: string | null;
};

/** The routes of one navigator, and which of them is shown. */
export type NavigatorRoutes = { readonly routes: readonly RouteState[]; readonly index: number };

/** An open screen, or one that holds a navigator of its own. */
export type RouteState = Partial<NavigatorRoutes> & {
  readonly key: string;
  readonly routeName: string;
  readonly params?: object;
};

/** What the store starts from, and the container from the store: the first screen is the same one to both. */
export const INITIAL_ROUTES: PartialState<ContainerLevel> = {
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

/** What the container holds, in the store's form. Whatever has not changed stays the same object. */
export function toNavigationState(root: AnyLevel, before?: NavigationState): NavigationState {
  const level = toLevel(root, before);
  const current = getCurrentRoute(level);
  return keep(before, {
    ...level,
    navigateStep: countSteps(root),
    currentRouteName: current?.routeName ?? null,
    currentRouteParams: current?.params ?? null,
    currentRouteKey: current?.key ?? null,
  });
}

/** The other way round, for navigators that are drawn anew: what was open still is. */
export const toContainerState = ({
  routes,
  index,
}: NavigatorRoutes): PartialState<ContainerLevel> => ({
  index,
  routes: routes.map(({ key, routeName, params, routes: inner, index: shown = 0 }) => ({
    key,
    name: routeName,
    params,
    ...(inner && { state: toContainerState({ routes: inner, index: shown }) }),
  })),
});

type AnyLevel = ContainerLevel | PartialState<ContainerLevel>;

function toLevel(
  { routes, index = routes.length - 1 }: AnyLevel,
  before?: Partial<NavigatorRoutes>,
): NavigatorRoutes {
  const converted = routes.map(({ key = '', name, params, state }, at) => {
    const earlier = before?.routes?.[at];
    return keep<RouteState>(earlier, {
      key,
      routeName: name,
      params,
      ...(state && toLevel(state, earlier)),
    });
  });
  return { routes: keep(before?.routes, converted), index };
}

/** The object from before when it says the same. */
const keep = <Value>(before: Value | undefined, after: Value): Value =>
  before !== undefined && shallowEqual(before, after) ? before : after;

function countSteps({ routes, index = 0 }: AnyLevel): number {
  // Back leaves any other tab for the first one.
  const own = routes.some(({ name }) => isBottomTabRoute(name))
    ? Math.min(index, 1)
    : routes.length - 1;
  return routes.reduce((steps, { state }) => steps + (state ? countSteps(state) : 0), own);
}
