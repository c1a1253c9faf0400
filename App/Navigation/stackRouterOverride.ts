import type {
  NavigationAction,
  NavigationState,
  ParamListBase,
  PartialState,
  Router,
  StackNavigationState,
} from '@react-navigation/native';
import { fromJS, is } from 'immutable';
import type { Routes } from './feature';

type StackRouter<Action extends NavigationAction> = Router<
  StackNavigationState<ParamListBase>,
  Action
>;

/**
 * Makes `navigate` push a new screen instead of reusing an open one, so "back" returns to the previous article.
 * Exceptions:
 * - the focused screen isn't opened again with the same params
 * - navigating to the first screen closes all others
 * - navigating to a screen of a nested stack opens that stack
 */
export const createStackRouterOverride =
  (routes: Routes) =>
  <Action extends NavigationAction>(router: StackRouter<Action>): Partial<StackRouter<Action>> => ({
    getStateForAction(state, action, options) {
      if (action.type !== 'NAVIGATE') return router.getStateForAction(state, action, options);
      // The cast is needed because React Navigation types all payloads as `object`.
      const { name, params } = action.payload as { name: string; params?: object };
      const push = (route: NewRoute) => ({
        ...state,
        routes: [...state.routes, { ...route, key: createRouteKey(route.name) }],
        index: state.routes.length,
      });
      if (!state.routeNames.includes(name)) {
        const parent = getParentRouteName(routes, name);
        return parent ? push({ name: parent, state: createSingleRouteState(name, params) }) : null;
      }

      const [first] = state.routes;
      const top = state.routes[state.index];
      if (
        top?.name === name &&
        is(toImmutableWithoutTitle(top.params), toImmutableWithoutTitle(params))
      )
        return state;
      if (first?.name === name) return { ...state, routes: [first], index: 0 };
      return push({ name, params, state: createNestedStackState(routes, name, params) });
    },
  });

/** Converts params so that Immutable's `is` can compare them. Omits `title`, which changes when the screen loads. */
const toImmutableWithoutTitle = (params: object = {}) =>
  fromJS(
    Object.fromEntries(
      Object.entries(params).filter(([name, value]) => value !== undefined && name !== 'title'),
    ),
  );

type NestedState = PartialState<NavigationState>;
type NewRoute = { name: string; params?: object; state?: NestedState };

const createSingleRouteState = (name: string, params?: object): NestedState => ({
  routes: [{ key: createRouteKey(name), name, params }],
});

const getParentRouteName = (routes: Routes, name: string) =>
  Object.entries(routes).find(([, route]) => 'stack' in route && name in route.stack)?.[0];

/** Returns the initial state of a nested stack, so the store contains its first screen before the stack is mounted. */
function createNestedStackState(
  routes: Routes,
  name: string,
  params?: object,
): NestedState | undefined {
  const route = Object.entries(routes).find(([key]) => key === name)?.[1];
  if (!route || !('stack' in route)) return undefined;
  const [first = ''] = Object.keys(route.stack);
  return createSingleRouteState(first, params);
}

let keyCount = 0;
const createRouteKey = (name: string) => {
  keyCount += 1;
  return `${name}-${keyCount}`;
};
