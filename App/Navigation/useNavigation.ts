import { useNavigation as useNavigator, useRoute } from '@react-navigation/native';
import { useCallback, useMemo } from 'react';
import type { Dispatch } from 'redux';
import type { Action } from '@/Store/action';
import { useDispatch } from '@/Store/hooks';
import { back, type Destination, navigate, setParams } from './actions';
import type { ScreenOptions } from './feature';
import { NavigationActions } from './NavigationRedux';
import type { RouteName, RouteParams } from './RouteParams';

/**
 * Returns functions that navigate from a component:
 *
 *   const { navigate, back } = useNavigation();
 *
 * `navigate` and `back` are debounced by 200 ms, so repeated taps open or close one screen.
 */
export function useNavigation() {
  const dispatch = useDispatch();
  return useMemo(
    () => ({
      navigate: (...destination: Destination) =>
        dispatchDebounced(dispatch, navigate(...destination)),
      /** Closes the screen with this key. The key prevents a second tap from closing the next screen. */
      back: (key: string) => dispatchDebounced(dispatch, back(key)),
      /** Closes a screen automatically, without a tap. A covered screen closes when the user returns to it. */
      close: (key: string) =>
        void setTimeout(() => dispatch(NavigationActions.closeWhenFocused(key)), NAVIGATION_DELAY),
    }),
    [dispatch],
  );
}

/**
 * Returns the screen that contains the component:
 *
 *   const { params, setParams } = useScreen<'ArticleDetail'>();
 */
export function useScreen<Name extends RouteName>() {
  const dispatch = useDispatch();
  // The cast is safe: `navigate` is typed with the same `RouteParams`.
  const { key, name, params } = useRoute() as { key: string; name: Name; params?: Params<Name> };
  const mergeParams = useCallback(
    (changes: Partial<Params<Name>>) => {
      dispatch(setParams(key, changes));
    },
    [dispatch, key],
  );
  return { key, routeName: name, params, setParams: mergeParams };
}

/** Returns a function that overrides the options of the screen's route while the screen is open. */
export const useSetScreenOptions = (): ((options: ScreenOptions) => void) =>
  useNavigator().setOptions;

type Params<Name extends RouteName> = NonNullable<RouteParams[Name]>;

/** In milliseconds. */
const NAVIGATION_DELAY = 200;
let timer: ReturnType<typeof setTimeout> | undefined;

function dispatchDebounced(dispatch: Dispatch<Action>, action: Action) {
  clearTimeout(timer);
  timer = setTimeout(() => dispatch(action), NAVIGATION_DELAY);
}
