import { clearCookies } from '@/Platform/cookies';
import { logError } from '@/Platform/log';
import { signOutOfGoogle } from '@/Platform/socialSignIn';
import { call, put, type Steps } from '@/Store/effects';
import { SessionActions } from './SessionRedux';
import { tellAccountId } from './tellAccountId';

/**
 * Ends the member session on this device; the single sign-on stays. What other slices hold of the member
 * goes by their `clearedBy`, and when this returns, all of it has gone.
 */
export function* endMemberSession(): Steps {
  yield* call(tellAccountId, null);
  // The publisher's pages know the member by them.
  clearCookies().catch((error) => logError('clearing the cookies of pages', error));
  // Else the next member would bind this one's account without being asked.
  void signOutOfGoogle();
  yield* put(SessionActions.logoutSuccess());
}
