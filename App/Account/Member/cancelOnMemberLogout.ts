import { cancelCurrentSaga, race, type SagaGenerator, take } from '@/Store/effects';
import { SessionActions } from './SessionRedux';

/** Cancels the calling saga if the member signs out during `steps`. Otherwise the next member could get the result. */
export function* cancelOnMemberLogout<Result>(
  steps: SagaGenerator<Result>,
  ...cancelOn: readonly { readonly type: string }[]
): SagaGenerator<Result> {
  function* run(): SagaGenerator<{ result: Result }> {
    return { result: yield* steps };
  }
  const cancelled = take(SessionActions.logoutSuccess, SessionActions.clearSession, ...cancelOn);
  const { completed } = yield* race({ completed: run(), cancelled });
  return (completed ?? (yield* cancelCurrentSaga())).result;
}
