import { race, type Steps, stop, take } from '@/Store/effects';
import { SessionActions } from './SessionRedux';

/**
 * Asks a service about the member. Should he leave meanwhile, the run ends here: what it learns would reach
 * whoever comes after him. `endedBy` ends it as well.
 */
export function* whileMemberStays<Answer extends object>(
  asking: Steps<Answer>,
  ...endedBy: readonly { readonly type: string }[]
): Steps<Answer> {
  const left = take(SessionActions.logoutSuccess, SessionActions.clearSession, ...endedBy);
  const { answer } = yield* race({ answer: asking, left });
  return answer ?? (yield* stop());
}
