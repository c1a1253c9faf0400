import { ToastrActions } from '@/Components/Toasts/ToastrRedux';
import { t } from '@/I18n/translator';
import type { ActionOf } from '@/Store/action';
import { call, put, type Steps, select } from '@/Store/effects';
import { latest } from '@/Store/worker';
import { AuthActions } from './AuthRedux';
import { generateAccountId, hasToken } from './AuthSelectors';
import { endSignIn, openSignInSheet } from './endSignIn';
import { SessionActions } from './SessionRedux';
import { endMemberSession } from './SessionSagas';
import { tellAccountId } from './tellAccountId';

export const authWorkers = [
  latest(AuthActions.authLogIn, authLogIn),
  latest(AuthActions.authLogout, authLogout),
  latest(AuthActions.signOut, signOut),
];

// Features that keep something of the reader (bookmarks, notifications, the profile) load it in workers
// of their own; `clearedBy` in their slices says when it goes.

function* authLogIn({ authResp }: ActionOf<typeof AuthActions.authLogIn>): Steps {
  if (!hasToken(authResp)) {
    yield* put(ToastrActions.addToast(t('ssoLoginGetTokenFail'), 'ERROR'));
    return;
  }
  const sheet = yield* select(openSignInSheet);
  const accountId = generateAccountId(authResp);
  // Nothing of the reader before may stay for this one, least of all the tokens that pages get.
  const { auth, session } = yield* select((state) => state);
  const isAnother = (before: string | null) => before !== null && before !== accountId;
  if (isAnother(auth.accountId)) yield* put(AuthActions.authLogout());
  if (session.profile && isAnother(session.signOnAccountId)) yield* endMemberSession();
  yield* put(AuthActions.updateAuthToken(authResp));
  yield* put(AuthActions.updateAccountId(accountId));
  yield* put(SessionActions.joinSignOn(accountId));
  tellAccountId(accountId);
  if (sheet) yield* endSignIn(sheet);
}

function* authLogout(): Steps {
  yield* call(tellAccountId, null);
  // A member session that goes on stays with its account; the next one may be anybody's.
  if (!(yield* select(({ session }) => session.profile)))
    yield* put(SessionActions.joinSignOn(null));
}

function* signOut(): Steps {
  yield* put(AuthActions.authLogout());
  yield* put(SessionActions.logout());
}
