/*
 * Remembers the state seen by the previous effect run, so the end of an update shows as
 * `isUpdating` going from true to false between two runs.
 */
import { useEffect, useEffectEvent, useRef } from 'react';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import { useScreen } from '@/Navigation/useNavigation';
import { useDispatch } from '@/Store/hooks';

/** Closes the screen when an update has ended and `isSaved` returns true. */
export function useBackAfterUpdate<State extends { readonly isUpdating: boolean }>(
  state: State,
  isSaved: (now: State, before: State) => boolean,
) {
  const dispatch = useDispatch();
  const { key } = useScreen();
  const lastState = useRef(state);
  const closeIfSaved = useEffectEvent((now: State) => {
    const before = lastState.current;
    // Stored before the check and whatever its result, so one finished update is judged only once.
    lastState.current = now;
    if (before.isUpdating && !now.isUpdating && isSaved(now, before)) {
      dispatch(NavigationActions.closeWhenFocused(key));
    }
  });
  useEffect(() => closeIfSaved(state), [state]);
}
