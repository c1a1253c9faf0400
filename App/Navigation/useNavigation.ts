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
 * How screens move:
 *
 *   const { navigate, back } = useNavigation();
 *
 * Of several moves within 200 ms only the last one happens, 200 ms after it was asked, so that an
 * impatient finger opens one screen and not three.
 */
export function useNavigation() {
  const dispatch = useDispatch();
  return useMemo(
    () => ({
      navigate: (...destination: Destination) => moveSoon(dispatch, navigate(...destination)),
      /** The key keeps a second press from closing the screen below, too. */
      back: (key: string) => moveSoon(dispatch, back(key)),
      /** For a screen that closes by itself: the reader may have gone on or back by then. */
      close: (key: string) =>
        void setTimeout(() => dispatch(NavigationActions.closeWhenFocused(key)), MOVE_DELAY),
    }),
    [dispatch],
  );
}

/**
 * The screen that a component stands on:
 *
 *   const { params, setParams } = useScreen<'ArticleDetail'>();
 */
export function useScreen<Name extends RouteName>() {
  const dispatch = useDispatch();
  // The navigators hold what `navigate` was given, and that is typed by the same table.
  const { key, name, params } = useRoute() as { key: string; name: Name; params?: Params<Name> };
  const mergeParams = useCallback(
    (changes: Partial<Params<Name>>) => {
      dispatch(setParams(key, changes));
    },
    [dispatch, key],
  );
  return { key, routeName: name, params, setParams: mergeParams };
}

/** Changes the options that the screen's route was declared with, as long as it is open. */
export const useSetOptions = (): ((options: ScreenOptions) => void) => useNavigator().setOptions;

type Params<Name extends RouteName> = NonNullable<RouteParams[Name]>;

/** In milliseconds. */
const MOVE_DELAY = 200;
let pending: ReturnType<typeof setTimeout> | undefined;

function moveSoon(dispatch: Dispatch<Action>, move: Action) {
  clearTimeout(pending);
  pending = setTimeout(() => dispatch(move), MOVE_DELAY);
}
