import type { SignIn } from '@/Backend/accountSlot';
import { logError } from '@/Platform/log';
import { signOutOfGoogle } from '@/Platform/socialSignIn';
import { clearWebData } from '@/Platform/WebPage/cookies';
import type { ActionOf } from '@/Store/action';
import { call, put, type SagaGenerator, select } from '@/Store/effects';
import { RESTORE, waitForPendingWrites } from '@/Store/persistence';
import { type Saga, takeEvery } from '@/Store/sagas';
import { getSignInOwner } from './getSignInOwner';
import { LeavingActions, NOBODY } from './LeavingRedux';
import { SessionActions } from './Member/SessionRedux';
import { AuthActions } from './SignOn/AuthRedux';
import { getSignOnId } from './SignOn/AuthSelectors';
import { tellAccountId } from './tellAccountId';

const { readerLeaves, storeIsCleared } = LeavingActions;

const ends = { sso: AuthActions.authLogout, member: SessionActions.logoutSuccess };

const forEach = <Value>(signIns: readonly SignIn[], valueOf: (signIn: SignIn) => Value) =>
  Object.fromEntries(signIns.map((signIn) => [signIn, valueOf(signIn)]));

/**
 * Ends sign-ins on this device, whatever the reason. When this returns, the store has forgotten the reader: slices
 * and workers go by their `resetOn` and `cancelOn`.
 */
export function* leave(...signIns: readonly SignIn[]): SagaGenerator {
  const state = yield* select((whole) => whole);
  yield* put(readerLeaves(forEach(signIns, (signIn) => getSignInOwner(signIn, state) ?? NOBODY)));
  tellAccountId(signIns.includes('sso') ? null : getSignOnId(state.auth));
  for (const signIn of signIns) yield* put(ends[signIn]());
  yield* put(storeIsCleared(signIns));
}

/** For who is in the store again while the phone still forgets him: the next start must not send him away. */
export function* comeBack(signIn: SignIn): SagaGenerator {
  const state = yield* select((whole) => whole);
  if (state.leaving[signIn] === getSignInOwner(signIn, state))
    yield* put(readerLeaves({ [signIn]: null }));
}

function* clearPhone({ signIns }: ActionOf<typeof storeIsCleared>): SagaGenerator {
  // Else the next member would bind this one's account without being asked.
  if (signIns.includes('member')) yield* call(signOutOfGoogle);
  yield* call(() => clearWebData().catch((error) => logError('what pages know of him', error)));
  yield* call(waitForPendingWrites);
  yield* put(readerLeaves(forEach(signIns, () => null)));
}

/** The app was closed while somebody left. Who has signed in since stays. */
function* finishLeaving(): SagaGenerator {
  const state = yield* select((whole) => whole);
  const isHim = (signIn: SignIn) =>
    [null, state.leaving[signIn]].includes(getSignInOwner(signIn, state));
  const unfinished = (['sso', 'member'] as const).filter((signIn) => state.leaving[signIn]);
  yield* put(readerLeaves(forEach(unfinished, () => null)));
  const his = unfinished.filter(isHim);
  if (his.length > 0) yield* leave(...his);
}

export const leavingSagas: Saga[] = [
  takeEvery(storeIsCleared, clearPhone),
  // Before any other worker finds something of him.
  { type: RESTORE, run: finishLeaving },
];
