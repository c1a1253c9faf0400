import { useEffect, useEffectEvent, useRef } from 'react';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import { useScreen } from '@/Navigation/useNavigation';
import { useDispatch } from '@/Store/hooks';

/** Closes the screen once an update has ended for which `isSaved` holds. */
export function useBackAfterUpdate<State extends { readonly isUpdating: boolean }>(
  state: State,
  isSaved: (now: State, before: State) => boolean,
) {
  const dispatch = useDispatch();
  const { key } = useScreen();
  const last = useRef(state);
  const follow = useEffectEvent((now: State) => {
    const before = last.current;
    last.current = now;
    if (before.isUpdating && !now.isUpdating && isSaved(now, before)) {
      dispatch(NavigationActions.closeWhenFocused(key));
    }
  });
  useEffect(() => follow(state), [state]);
}
