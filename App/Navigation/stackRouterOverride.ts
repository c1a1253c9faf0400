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
 * How every stack opens a screen. The library would show an open screen again with other params; here
 * the reader who goes from one article to the next can go back to the first. Going to the stack's first
 * screen closes the others, and the screen on top is not opened twice. A screen of a stack that isn't open
 * brings that stack along.
 */
export const createStackRouterOverride =
  (routes: Routes) =>
  <Action extends NavigationAction>(router: StackRouter<Action>): Partial<StackRouter<Action>> => ({
    getStateForAction(state, action, options) {
      if (action.type !== 'NAVIGATE') return router.getStateForAction(state, action, options);
      // The library types all payloads as plain objects; this is the one of its navigate action.
      const { name, params } = action.payload as { name: string; params?: object };
      const open = (opened: Opened) => ({
        ...state,
        routes: [...state.routes, { ...opened, key: newKey(opened.name) }],
        index: state.routes.length,
      });
      if (!state.routeNames.includes(name)) {
        const holder = holderOf(routes, name);
        return holder ? open({ name: holder, state: alone(name, params) }) : null;
      }

      const [first] = state.routes;
      const top = state.routes[state.index];
      if (top?.name === name && is(identity(top.params), identity(params))) return state;
      if (first?.name === name) return { ...state, routes: [first], index: 0 };
      return open({ name, params, state: innerState(routes, name, params) });
    },
  });

/** What tells two visits of a screen apart. A title only says in advance what the header will show. */
const identity = (params: object = {}) =>
  fromJS(
    Object.fromEntries(
      Object.entries(params).filter(([name, value]) => value !== undefined && name !== 'title'),
    ),
  );

type InnerState = PartialState<NavigationState>;
type Opened = { name: string; params?: object; state?: InnerState };

const alone = (name: string, params?: object): InnerState => ({
  routes: [{ key: newKey(name), name, params }],
});

const holderOf = (routes: Routes, name: string) =>
  Object.entries(routes).find(([, route]) => 'stack' in route && name in route.stack)?.[0];

/** A stack within opens with its first screen in place, so that the store knows it from the start. */
function innerState(routes: Routes, name: string, params?: object): InnerState | undefined {
  const route = Object.entries(routes).find(([key]) => key === name)?.[1];
  if (!route || !('stack' in route)) return undefined;
  const [first = ''] = Object.keys(route.stack);
  return alone(first, params);
}

let opened = 0;
const newKey = (name: string) => {
  opened += 1;
  return `${name}-${opened}`;
};
