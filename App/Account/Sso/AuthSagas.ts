import { ToastrActions } from '@/Components/Toasts/ToastrRedux';
import { t } from '@/I18n/translator';
import type { ActionOf } from '@/Store/action';
import { call, put, type SagaGenerator, select } from '@/Store/effects';
import { takeEvery, takeLatest } from '@/Store/sagas';
import { continueAfterSignIn, getSignInSheetRoute } from '../continueAfterSignIn';
import { endSessions } from '../endSessions';
import { SessionActions } from '../Member/SessionRedux';
import { syncAccountIdToPushAndAnalytics } from '../syncAccountIdToPushAndAnalytics';
import { AuthActions } from './AuthRedux';
import { generateAccountId, hasToken } from './AuthSelectors';

export const authSagas = [
  takeLatest(AuthActions.authLogIn, authLogIn),
  takeLatest(AuthActions.authLogout, () => call(syncAccountIdToPushAndAnalytics, null)),
  // The OS may kill the app before both sessions have ended, so first end the one that can spend points.
  takeLatest(AuthActions.signOut, () => endSessions('member', 'sso')),
  takeEvery(AuthActions.tokenRejected, endSessionsAndShowError),
];

// Don't load or reset user data in this file. Each feature has its own saga for loading, and `resetOn` for the reset.

function* authLogIn({ authResp }: ActionOf<typeof AuthActions.authLogIn>): SagaGenerator {
  if (!hasToken(authResp)) {
    yield* put(ToastrActions.addToast(t('ssoLoginGetTokenFail'), 'ERROR'));
    return;
  }
  const sheet = yield* select(getSignInSheetRoute);
  const accountId = generateAccountId(authResp);
  // If another user was signed in, clear that user's data. Otherwise web pages would receive that user's tokens.
  const { auth, session } = yield* select((state) => state);
  const isOtherAccount = (previous: string | null) => previous !== null && previous !== accountId;
  if (isOtherAccount(auth.accountId)) yield* endSessions('sso');
  if (session.profile && isOtherAccount(session.ssoAccountId)) yield* endSessions('member');
  if (yield* select((state) => state.session.profile !== null))
    yield* put(SessionActions.updateSsoAccountId(accountId));
  yield* put(AuthActions.updateAuthToken(authResp));
  yield* put(AuthActions.updateAccountId(accountId));
  syncAccountIdToPushAndAnalytics(accountId);
  if (sheet) yield* continueAfterSignIn(sheet);
}

function* endSessionsAndShowError({
  signIns,
  text = t('currencyErrorAccessTokenExpired'),
}: ActionOf<typeof AuthActions.tokenRejected>): SagaGenerator {
  yield* endSessions(...signIns);
  yield* put(ToastrActions.addToast(text, 'ERROR'));
}
