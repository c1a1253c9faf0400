import type { SignIn } from '@/Backend/memberSlots';
import { forgetReader } from '@/Platform/cookies';
import { logError } from '@/Platform/log';
import { signOutOfGoogle } from '@/Platform/socialSignIn';
import type { ActionOf } from '@/Store/action';
import { call, put, type Steps, select } from '@/Store/effects';
import { RESTORE, whenStored } from '@/Store/persistence';
import { every, type Worker } from '@/Store/worker';
import { holderOf } from './holderOf';
import { LeavingActions, NOBODY } from './LeavingRedux';
import { SessionActions } from './Member/SessionRedux';
import { AuthActions } from './SignOn/AuthRedux';
import { getSignOnId } from './SignOn/AuthSelectors';
import { tellAccountId } from './tellAccountId';

const { readerLeaves, storeIsCleared } = LeavingActions;

const ends = { signOn: AuthActions.authLogout, member: SessionActions.logoutSuccess };

const forEach = <Value>(signIns: readonly SignIn[], valueOf: (signIn: SignIn) => Value) =>
  Object.fromEntries(signIns.map((signIn) => [signIn, valueOf(signIn)]));

/**
 * Ends sign-ins on this device, whatever the reason. When this returns, the store has forgotten the reader: slices
 * and workers go by their `clearedBy` and `endedBy`.
 */
export function* leave(...signIns: readonly SignIn[]): Steps {
  const state = yield* select((whole) => whole);
  yield* put(readerLeaves(forEach(signIns, (signIn) => holderOf(signIn, state) ?? NOBODY)));
  tellAccountId(signIns.includes('signOn') ? null : getSignOnId(state.auth));
  for (const signIn of signIns) yield* put(ends[signIn]());
  yield* put(storeIsCleared(signIns));
}

/** For who is in the store again while the phone still forgets him: the next start must not send him away. */
export function* comeBack(signIn: SignIn): Steps {
  const state = yield* select((whole) => whole);
  if (state.leaving[signIn] === holderOf(signIn, state))
    yield* put(readerLeaves({ [signIn]: null }));
}

function* clearPhone({ signIns }: ActionOf<typeof storeIsCleared>): Steps {
  // Else the next member would bind this one's account without being asked.
  if (signIns.includes('member')) yield* call(signOutOfGoogle);
  yield* call(() => forgetReader().catch((error) => logError('what pages know of him', error)));
  yield* call(whenStored);
  yield* put(readerLeaves(forEach(signIns, () => null)));
}

/** The app was closed while somebody left. Who has signed in since stays. */
function* finishLeaving(): Steps {
  const state = yield* select((whole) => whole);
  const isHim = (signIn: SignIn) => [null, state.leaving[signIn]].includes(holderOf(signIn, state));
  const unfinished = (['signOn', 'member'] as const).filter((signIn) => state.leaving[signIn]);
  yield* put(readerLeaves(forEach(unfinished, () => null)));
  const his = unfinished.filter(isHim);
  if (his.length > 0) yield* leave(...his);
}

export const leavingWorkers: Worker[] = [
  every(storeIsCleared, clearPhone),
  // Before any other worker finds something of him.
  { type: RESTORE, run: finishLeaving },
];
