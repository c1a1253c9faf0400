import { ToastrActions } from '@/Components/Toasts/ToastrRedux';
import { t } from '@/I18n/translator';
import type { ActionOf } from '@/Store/action';
import { call, put, type SagaGenerator, select } from '@/Store/effects';
import { takeEvery, takeLatest } from '@/Store/sagas';
import { endSignIn, openSignInSheet } from '../endSignIn';
import { comeBack, leave } from '../leave';
import { SessionActions } from '../Member/SessionRedux';
import { tellAccountId } from '../tellAccountId';
import { AuthActions } from './AuthRedux';
import { generateAccountId, hasToken } from './AuthSelectors';

export const authSagas = [
  takeLatest(AuthActions.authLogIn, authLogIn),
  takeLatest(AuthActions.authLogout, () => call(tellAccountId, null)),
  takeLatest(AuthActions.signOut, () => leave('sso', 'member')),
  takeEvery(AuthActions.refuseReader, refuseReader),
];

// Features that keep something of the reader (bookmarks, notifications, the profile) load it in workers
// of their own; `resetOn` in their slices says when it goes.

function* authLogIn({ authResp }: ActionOf<typeof AuthActions.authLogIn>): SagaGenerator {
  if (!hasToken(authResp)) {
    yield* put(ToastrActions.addToast(t('ssoLoginGetTokenFail'), 'ERROR'));
    return;
  }
  const sheet = yield* select(openSignInSheet);
  const accountId = generateAccountId(authResp);
  // Nothing of the reader before may stay for this one, least of all the tokens that pages get.
  const { auth, session } = yield* select((state) => state);
  const isAnother = (before: string | null) => before !== null && before !== accountId;
  if (isAnother(auth.accountId)) yield* leave('sso');
  if (session.profile && isAnother(session.signOnAccountId)) yield* leave('member');
  if (yield* select((state) => state.session.profile !== null))
    yield* put(SessionActions.joinSignOn(accountId));
  yield* put(AuthActions.updateAuthToken(authResp));
  yield* comeBack('sso');
  yield* put(AuthActions.updateAccountId(accountId));
  tellAccountId(accountId);
  if (sheet) yield* endSignIn(sheet);
}

function* refuseReader({
  signIns,
  text = t('currencyErrorAccessTokenExpired'),
}: ActionOf<typeof AuthActions.refuseReader>): SagaGenerator {
  yield* leave(...signIns);
  yield* put(ToastrActions.addToast(text, 'ERROR'));
}
