import {
  CommonActions,
  type NavigationState as ContainerLevel,
  createNavigationContainerRef,
  type NavigationContainerRef,
  type ParamListBase,
  StackActions,
} from '@react-navigation/native';
import { back, type NavigationAction, navigate, replace, reset, setParams } from './actions';
import type { Route } from './route';

/** The mounted navigators: `AppNavigator` mounts them, `navigationMiddleware` moves them. */
export const container = createNavigationContainerRef<ParamListBase>();

/** For the `ref` of the navigators. Android may draw the app anew before it takes the old one away. */
export function attachContainer(navigators: NavigationContainerRef<ParamListBase> | null) {
  container.current = navigators;
  return () => {
    if (container.current === navigators) container.current = null;
  };
}

/** Does what the action says. The container's state has changed when this returns. */
export function applyNavigationAction(action: NavigationAction) {
  switch (action.type) {
    case navigate.type:
      open(action);
      break;
    case back.type:
      close(action.key);
      break;
    case setParams.type:
      mergeParams(action.key, action.params);
      break;
    case replace.type:
      close(action.key);
      open(action.route);
      break;
    case reset.type:
      for (const route of [navigate('Main'), ...action.routes]) open(route);
  }
}

/** Closes the current screen; tells whether there was anything to close. */
export function goBack(): boolean {
  const canGoBack = container.canGoBack();
  if (canGoBack) container.goBack();
  return canGoBack;
}

function open({ routeName, params }: Route) {
  const signIn = container.getRootState()?.routes.find(({ name }) => name === 'Auth');
  // The reader is about to sign in already: he goes on with what he wanted last.
  if (routeName === 'Auth' && signIn) {
    return mergeParams(signIn.key, { successAction: undefined, ...params });
  }
  const level = mountedLevels().findLast(({ routeNames }) => routeNames.includes(routeName));
  // Whatever lies over that level closes with it. What no level has may be in a stack that isn't open.
  const target = (level ?? container.getRootState())?.key;
  if (target) container.dispatch({ ...CommonActions.navigate(routeName, params), target });
}

function close(key?: string) {
  if (key === undefined) return void goBack();
  const path = pathTo(key);
  // A tab, or the first screen of a stack, only closes with all that holds it.
  while (path.at(-1)?.at === 0 || path.at(-1)?.level.type === 'tab') path.pop();
  path.forEach(({ level, at }, depth) => {
    const staying = depth === path.length - 1 ? at : at + 1;
    const closing = level.routes.length - staying;
    if (closing > 0) container.dispatch({ ...StackActions.pop(closing), target: level.key });
  });
}

function mergeParams(key: string, params: object) {
  const target = pathTo(key).at(-1)?.level.key;
  if (target) container.dispatch({ ...CommonActions.setParams(params), source: key, target });
}

/** Every mounted navigator, those within after those that hold them. */
function mountedLevels(level = container.getRootState()): ContainerLevel[] {
  if (!level) return [];
  const within = level.routes.flatMap(({ state }) =>
    isMounted(state) ? mountedLevels(state) : [],
  );
  return [level, ...within];
}

type Step = { level: ContainerLevel; at: number };

/** The way to an open route from the outside in: on each level, the position where it goes on. */
function pathTo(key: string, level = container.getRootState()): Step[] {
  if (!level) return [];
  for (const [at, route] of level.routes.entries()) {
    if (route.key === key) return [{ level, at }];
    const rest = isMounted(route.state) ? pathTo(key, route.state) : [];
    if (rest.length > 0) return [{ level, at }, ...rest];
  }
  return [];
}

const isMounted = (state: ContainerLevel['routes'][number]['state']): state is ContainerLevel =>
  state?.stale === false;
