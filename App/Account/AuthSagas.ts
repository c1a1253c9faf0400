import { ToastrActions } from '@/Components/Toasts/ToastrRedux';
import { t } from '@/I18n/translator';
import type { ActionOf } from '@/Store/action';
import { call, put, type Steps, select } from '@/Store/effects';
import type { StoreState } from '@/Store/state';
import { latest } from '@/Store/worker';
import { AuthActions } from './AuthRedux';
import { generateAccountId, hasToken } from './AuthSelectors';
import { endMemberSession } from './endMemberSession';
import { endSignIn, openSignInSheet } from './endSignIn';
import { SessionActions } from './SessionRedux';
import { hasMemberSession } from './SessionUtils';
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
  // One that has run out is no use to him either: services would send him back to sign in.
  const isOver = isAnother(session.signOnAccountId) || !hasMemberSession(session);
  if (session.profile && isOver) yield* endMemberSession();
  yield* put(AuthActions.updateAuthToken(authResp));
  yield* put(AuthActions.updateAccountId(accountId));
  if (yield* select(hasMember)) yield* put(SessionActions.joinSignOn(accountId));
  tellAccountId(accountId);
  if (sheet) yield* endSignIn(sheet);
}

const hasMember = ({ session }: StoreState) => session.profile !== null;

function* authLogout(): Steps {
  yield* call(tellAccountId, null);
}

function* signOut(): Steps {
  yield* put(AuthActions.authLogout());
  yield* put(SessionActions.logout());
}
