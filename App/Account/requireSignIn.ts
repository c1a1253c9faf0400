import { useCallback } from 'react';
import { navigate } from '@/Navigation/actions';
import { useNavigation } from '@/Navigation/useNavigation';
import type { Action } from '@/Store/action';
import { useStore } from '@/Store/hooks';
import type { StoreState } from '@/Store/state';
import { isSignedOn } from './SignOn/AuthSelectors';

/*
 * "Sign in first, then do this." The sign-in closes before it goes on with what the reader wanted. Most
 * things ask for the single sign-on; what is content with less brings its own test.
 */

const hasSignOn = ({ auth }: StoreState) => isSignedOn(auth);

/** For workers, what to do now: `yield* put(yield* select(signInFirst(action)))`. */
export const requireSignIn =
  <Next extends Action>(next: Next, isEnough = hasSignOn) =>
  (state: StoreState) =>
    isEnough(state) ? next : navigate('Auth', { successAction: next });

/** For components: `const signInFirst = useSignInFirst()`, then `signInFirst(() => reply(comment))`. */
export function useRequireSignIn() {
  const { dispatch, getState } = useStore();
  const { navigate } = useNavigation();
  return useCallback(
    (next: Action | (() => void)) => {
      if (!hasSignOn(getState())) navigate('Auth', { successAction: next });
      else if (typeof next === 'function') next();
      else dispatch(next);
    },
    [dispatch, getState, navigate],
  );
}
