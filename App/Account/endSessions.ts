import type { SignIn } from '@/Backend/accountSlot';
import { logError } from '@/Platform/log';
import { signOutOfGoogle } from '@/Platform/socialSignIn';
import { clearWebData } from '@/Platform/WebPage/cookies';
import type { ActionOf } from '@/Store/action';
import { call, put, type SagaGenerator, select } from '@/Store/effects';
import { RESTORE, waitForPendingWrites } from '@/Store/persistence';
import { type Saga, takeEvery } from '@/Store/sagas';
import { getAccountIdOrToken } from './getAccountIdOrToken';
import { SessionActions } from './Member/SessionRedux';
import { PendingSignOutActions, UNKNOWN_USER } from './PendingSignOutRedux';
import { AuthActions } from './Sso/AuthRedux';
import { getSsoAccountId } from './Sso/AuthSelectors';
import { syncAccountIdToPushAndAnalytics } from './syncAccountIdToPushAndAnalytics';

const { updatePendingSignOut, storeCleared } = PendingSignOutActions;

const actionCreators = { sso: AuthActions.authLogout, member: SessionActions.logoutSuccess };

const mapSignIns = <Value>(signIns: readonly SignIn[], getValue: (signIn: SignIn) => Value) =>
  Object.fromEntries(signIns.map((signIn) => [signIn, getValue(signIn)]));

/** Ends these sessions on this device. The slices with `resetOn` then delete the user's data. */
export function* endSessions(...signIns: readonly SignIn[]): SagaGenerator {
  const state = yield* select((whole) => whole);
  const getUserId = (signIn: SignIn) => getAccountIdOrToken(signIn, state) ?? UNKNOWN_USER;
  yield* put(updatePendingSignOut(mapSignIns(signIns, getUserId)));
  syncAccountIdToPushAndAnalytics(signIns.includes('sso') ? null : getSsoAccountId(state.auth));
  for (const signIn of signIns) yield* put(actionCreators[signIn]());
  yield* put(storeCleared(signIns));
}

/** Call this after each sign-in. Otherwise the next app start would complete an earlier sign-out of the same user. */
export function* cancelPendingSignOut(signIn: SignIn): SagaGenerator {
  const state = yield* select((whole) => whole);
  if (state.pendingSignOut[signIn] === getAccountIdOrToken(signIn, state))
    yield* put(updatePendingSignOut({ [signIn]: null }));
}

function* clearDeviceData({ signIns }: ActionOf<typeof storeCleared>): SagaGenerator {
  // Sign out of Google, otherwise the next member would bind this user's Google account without being asked.
  if (signIns.includes('member')) yield* call(signOutOfGoogle);
  yield* call(() => clearWebData().catch((error) => logError('clearing the web data', error)));
  yield* call(waitForPendingWrites);
  yield* put(updatePendingSignOut(mapSignIns(signIns, () => null)));
}

/**
 * Completes a sign-out that was interrupted when the app was closed. Doesn't sign out a user who has signed in since.
 */
function* resumeSignOut(): SagaGenerator {
  const state = yield* select((whole) => whole);
  const isSameUser = (signIn: SignIn) =>
    [null, state.pendingSignOut[signIn]].includes(getAccountIdOrToken(signIn, state));
  const pending = (['sso', 'member'] as const).filter((signIn) => state.pendingSignOut[signIn]);
  yield* put(updatePendingSignOut(mapSignIns(pending, () => null)));
  const signIns = pending.filter(isSameUser);
  // Repeat the whole sign-out if possible, because it also deletes the user's drafts.
  if (signIns.length === 2) yield* put(AuthActions.signOut());
  else if (signIns.length === 1) yield* endSessions(...signIns);
}

export const pendingSignOutSagas: Saga[] = [
  takeEvery(storeCleared, clearDeviceData),
  // Runs before the sagas of `startup`. Otherwise they would use the data of the signed-out user.
  { type: RESTORE, run: resumeSignOut },
];
