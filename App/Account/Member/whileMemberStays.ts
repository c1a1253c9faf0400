import { cancelSelf, race, type SagaGenerator, take } from '@/Store/effects';
import { SessionActions } from './SessionRedux';

/**
 * For what a sign-in does for the member who came by it. Should he leave meanwhile, the run ends here: the rest
 * would reach whoever comes after him. `cancelOn` ends it as well.
 */
export function* whileMemberStays<Result>(
  steps: SagaGenerator<Result>,
  ...cancelOn: readonly { readonly type: string }[]
): SagaGenerator<Result> {
  function* done(): SagaGenerator<{ result: Result }> {
    return { result: yield* steps };
  }
  const left = take(SessionActions.logoutSuccess, SessionActions.clearSession, ...cancelOn);
  const { stayed } = yield* race({ stayed: done(), left });
  return (stayed ?? (yield* cancelSelf())).result;
}
