import { useCallback } from 'react';
import { navigate } from '@/Navigation/actions';
import { useNavigation } from '@/Navigation/useNavigation';
import type { Action } from '@/Store/action';
import { useStore } from '@/Store/hooks';
import type { StoreState } from '@/Store/state';
import { hasSsoSession } from './Sso/AuthSelectors';

const isSignedInWithSso = ({ auth }: StoreState) => hasSsoSession(auth);

/**
 * For sagas. Returns `next`, or for guests an action that opens the sign-in sheet and dispatches `next` afterwards.
 *
 * Example: `yield* put(yield* select(requireSignIn(next)))`.
 */
export const requireSignIn =
  <Next extends Action>(next: Next, isAllowed = isSignedInWithSso) =>
  (state: StoreState) =>
    isAllowed(state) ? next : navigate('Auth', { successAction: next });

/**
 * For components. Returns a function that runs an action or callback. Guests have to sign in first.
 *
 * Example: `requireSignIn(() => reply(comment))`.
 */
export function useRequireSignIn() {
  const { dispatch, getState } = useStore();
  const { navigate } = useNavigation();
  return useCallback(
    (next: Action | (() => void)) => {
      if (!isSignedInWithSso(getState())) navigate('Auth', { successAction: next });
      else if (typeof next === 'function') next();
      else dispatch(next);
    },
    [dispatch, getState, navigate],
  );
}
