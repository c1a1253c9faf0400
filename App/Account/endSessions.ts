import type { SignIn } from '@/Backend/accountSlot';
import { logError } from '@/Platform/log';
import { signOutOfGoogle } from '@/Platform/socialSignIn';
import { clearWebData } from '@/Platform/WebPage/cookies';
import { put, type SagaGenerator, select } from '@/Store/effects';
import { SessionActions } from './Member/SessionRedux';
import { AuthActions } from './Sso/AuthRedux';
import { getSsoAccountId } from './Sso/AuthSelectors';
import { syncAccountIdToPushAndAnalytics } from './syncAccountIdToPushAndAnalytics';

const actionCreators = { sso: AuthActions.authLogout, member: SessionActions.logoutSuccess };

/** Ends these sessions on this device. The slices with `resetOn` then delete the user's data. */
export function* endSessions(...signIns: readonly SignIn[]): SagaGenerator {
  for (const signIn of signIns) yield* put(actionCreators[signIn]());
  syncAccountIdToPushAndAnalytics(yield* select(({ auth }) => getSsoAccountId(auth)));
  // Otherwise the next member would bind this user's Google account without being asked.
  if (signIns.includes('member')) void signOutOfGoogle();
  // Don't wait until the data is cleared, because another user may already be signing in.
  clearWebData().catch((error) => logError('clearing the web data', error));
}
