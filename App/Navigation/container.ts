import {
  CommonActions,
  createNavigationContainerRef,
  type NavigationContainerRef,
  type NavigationState as NavigatorState,
  type ParamListBase,
  StackActions,
} from '@react-navigation/native';
import { back, type NavigationAction, navigate, replace, reset, setParams } from './actions';
import type { Route } from './route';

/** The ref of React Navigation's container. `AppNavigator` sets it, and `navigationMiddleware` navigates with it. */
export const container = createNavigationContainerRef<ParamListBase>();

/** Ref callback for React Navigation's container. */
export function setNavigationContainer(mounted: NavigationContainerRef<ParamListBase> | null) {
  container.current = mounted;
  return () => {
    // Android may mount a new app before it unmounts the old one, so only remove this container.
    if (container.current === mounted) container.current = null;
  };
}

/** Applies a navigation action to React Navigation, synchronously. */
export function dispatchToReactNavigation(action: NavigationAction) {
  switch (action.type) {
    case navigate.type:
      openScreen(action);
      break;
    case back.type:
      closeScreen(action.key);
      break;
    case setParams.type:
      updateScreenParams(action.key, action.params);
      break;
    case replace.type:
      closeScreen(action.key);
      openScreen(action.route);
      break;
    case reset.type:
      for (const route of [navigate('Main'), ...action.routes]) openScreen(route);
  }
}

/** Closes the focused screen. Returns false if there is no screen to go back to. */
export function goBack(): boolean {
  const canGoBack = container.canGoBack();
  if (canGoBack) container.goBack();
  return canGoBack;
}

function openScreen({ routeName, params }: Route) {
  const signIn = container.getRootState()?.routes.find(({ name }) => name === 'Auth');
  // If the sign-in screen is already open, only update its params. They define what happens after signing in.
  if (routeName === 'Auth' && signIn) {
    return updateScreenParams(signIn.key, { successAction: undefined, ...params });
  }
  const navigator = getMountedNavigators().findLast(({ routeNames }) =>
    routeNames.includes(routeName),
  );
  // If no mounted navigator has the route, use the root stack. It opens the nested stack that contains the route.
  const target = (navigator ?? container.getRootState())?.key;
  if (target) container.dispatch({ ...CommonActions.navigate(routeName, params), target });
}

function closeScreen(key?: string) {
  if (key === undefined) return void goBack();
  const path = getPathToRoute(key);
  // Close the whole navigator if the screen is a tab or the first screen of a stack.
  while (path.at(-1)?.at === 0 || path.at(-1)?.navigator.type === 'tab') path.pop();
  path.forEach(({ navigator, at }, depth) => {
    const remaining = depth === path.length - 1 ? at : at + 1;
    const closing = navigator.routes.length - remaining;
    if (closing > 0) container.dispatch({ ...StackActions.pop(closing), target: navigator.key });
  });
}

function updateScreenParams(key: string, params: object) {
  const target = getPathToRoute(key).at(-1)?.navigator.key;
  if (target) container.dispatch({ ...CommonActions.setParams(params), source: key, target });
}

/** All mounted navigators, parents before children. */
function getMountedNavigators(navigator = container.getRootState()): NavigatorState[] {
  if (!navigator) return [];
  const children = navigator.routes.flatMap(({ state }) =>
    isNavigatorMounted(state) ? getMountedNavigators(state) : [],
  );
  return [navigator, ...children];
}

type Step = { navigator: NavigatorState; at: number };

/** Returns the path to an open route: all navigators from the root down, each with the index of its route. */
function getPathToRoute(key: string, navigator = container.getRootState()): Step[] {
  if (!navigator) return [];
  for (const [at, route] of navigator.routes.entries()) {
    if (route.key === key) return [{ navigator, at }];
    const rest = isNavigatorMounted(route.state) ? getPathToRoute(key, route.state) : [];
    if (rest.length > 0) return [{ navigator, at }, ...rest];
  }
  return [];
}

const isNavigatorMounted = (
  state: NavigatorState['routes'][number]['state'],
): state is NavigatorState => state?.stale === false;
