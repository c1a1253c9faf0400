import { race, type Steps, stop, take } from '@/Store/effects';
import { SessionActions } from './SessionRedux';

/**
 * For what a sign-in does for the member who came by it. Should he leave meanwhile, the run ends here: the rest
 * would reach whoever comes after him. `endedBy` ends it as well.
 */
export function* whileMemberStays<Result>(
  steps: Steps<Result>,
  ...endedBy: readonly { readonly type: string }[]
): Steps<Result> {
  function* done(): Steps<{ result: Result }> {
    return { result: yield* steps };
  }
  const left = take(SessionActions.logoutSuccess, SessionActions.clearSession, ...endedBy);
  const { stayed } = yield* race({ stayed: done(), left });
  return (stayed ?? (yield* stop())).result;
}
