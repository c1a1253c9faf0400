import { Tracker } from '@/Analytics/Tracker';
import { ToastrActions } from '@/Components/Toasts/ToastrRedux';
import { t } from '@/I18n/translator';
import { logError } from '@/Platform/log';
import { setAccountIdToNative } from '@/Platform/nativeIds';
import { deletePushTag, sendPushTags } from '@/Platform/push';
import type { ActionOf } from '@/Store/action';
import { call, put, type Steps, select } from '@/Store/effects';
import { latest } from '@/Store/worker';
import { AuthActions } from './AuthRedux';
import { accountIdSelector, hasToken } from './AuthSelectors';

export const authWorkers = [
  latest(AuthActions.authLogIn, authLogIn),
  latest(AuthActions.authLogout, authLogout),
];

// Features that keep something of the reader (bookmarks, notifications, the profile) load it in workers
// of their own; `clearedBy` in their slices says when it goes.

function* authLogIn({ authResp }: ActionOf<typeof AuthActions.authLogIn>): Steps {
  if (!hasToken(authResp)) {
    yield* put(ToastrActions.addToast(t('ssoLoginGetTokenFail'), 'ERROR'));
    return;
  }
  yield* put(AuthActions.updateAuthToken(authResp));
  const accountId = yield* select(accountIdSelector);
  yield* put(AuthActions.updateAccountId(accountId));
  tellAccountId(accountId);
}

function* authLogout(): Steps {
  yield* call(tellAccountId, null);
}

/** Tells everybody outside the store who goes by the account. */
function tellAccountId(accountId: string | null) {
  if (accountId) sendPushTags({ accountId });
  else deletePushTag('accountId');
  setAccountIdToNative(accountId).catch((error) => logError('handing on the account id', error));
  Tracker.setProfile({ accountId });
}
