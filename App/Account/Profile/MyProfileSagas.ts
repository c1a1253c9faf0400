import { parseResponse } from '@/Backend/client';
import { type ApiResponse, isConnectionError, isOutcomeUnknown } from '@/Backend/http';
import { fields, unchecked } from '@/Backend/parsers';
import { ToastrActions } from '@/Components/Toasts/ToastrRedux';
import { t } from '@/I18n/translator';
import type { Action } from '@/Store/action';
import { put, type SagaGenerator, select, take } from '@/Store/effects';
import { retryOnReconnect } from '@/Store/retryOnReconnect';
import { StartupActions } from '@/Store/StartupRedux';
import { cancelOn, takeLatest } from '@/Store/sagas';
import { AuthActions } from '../SignOn/AuthRedux';
import { isSignedOn } from '../SignOn/AuthSelectors';
import { MyProfileActions } from './MyProfileRedux';
import { vxProfileApi } from './VxProfileApi';

const { getProfileRequest, getProfileSuccess, getProfileFailure, commentTokenLost } =
  MyProfileActions;
const { updateMyProfileRequest, updateMyProfileSuccess, updateMyProfileError } = MyProfileActions;
const { uploadAvatarRequest, uploadAvatarSuccess, uploadAvatarError } = MyProfileActions;

const parseProfile = fields({ result: fields({ account: unchecked }) });

function* getMyProfile(): SagaGenerator<boolean> {
  const answer = parseResponse(yield* vxProfileApi.getProfile(), parseProfile);
  yield* put(answer.ok ? getProfileSuccess(answer.data.result.account) : getProfileFailure());
  return isConnectionError(answer.problem);
}

function* change(
  sending: SagaGenerator<ApiResponse>,
  success: (account: unknown) => Action,
  failure: () => Action,
): SagaGenerator {
  const answer = parseResponse(yield* sending, parseProfile);
  // The service also says "ok" and changes nothing; then it leaves the account out.
  const account = answer.ok && answer.data.result.account;
  if (account) {
    yield* put(success(account));
    // An answer that may be on its way is older, and would set it back.
    if (!(yield* select(({ vxProfile }) => vxProfile.isCurrent))) yield* put(getProfileRequest());
    return;
  }
  yield* put(failure());
  yield* put(ToastrActions.addToast(reasonOf(answer), 'ERROR'));
  // What he finds there tells whether it has arrived.
  if (isOutcomeUnknown(answer)) yield* put(getProfileRequest());
}

function reasonOf(answer: ApiResponse): string {
  if (answer.ok || answer.problem === 'INVALID_RESPONSE') return t('updateFail');
  return isOutcomeUnknown(answer) ? t('mayHaveArrived') : answer.problem;
}

function* askForMember(): SagaGenerator {
  if (isSignedOn(yield* select(({ auth }) => auth))) yield* put(getProfileRequest());
}

/**
 * For what a member does at services that know him by a token of his profile: waits while it is on its way, as after a
 * start or a sign-in. One that did not come is asked for once more.
 */
export function* waitForProfile(): SagaGenerator {
  const { auth, vxProfile } = yield* select((state) => state);
  if (isSignedOn(auth) && !vxProfile.profile?.tokens.comment) yield* nextProfile();
}

/** For a token of the profile that was refused. Without a new one he is a guest there, and not signed out for it. */
export function* renewCommentToken(): SagaGenerator {
  if (!(yield* nextProfile())) yield* put(commentTokenLost());
}

/** Says whether it came. */
function* nextProfile(): SagaGenerator<boolean> {
  if (!(yield* select(({ vxProfile }) => vxProfile.fetching))) yield* put(getProfileRequest());
  const { type } = yield* take(getProfileSuccess, getProfileFailure, AuthActions.authLogout);
  return type === getProfileSuccess.type;
}

export const myProfileSagas = cancelOn(
  'ssoLogout',
  takeLatest(StartupActions.startup, askForMember),
  // Not on `authLogIn`: the token is in the store only now.
  takeLatest(AuthActions.updateAuthToken, askForMember),
  takeLatest(
    getProfileRequest,
    () => retryOnReconnect(getMyProfile),
    () => getProfileFailure(),
  ),
  takeLatest(
    updateMyProfileRequest,
    ({ profileParams }) =>
      change(
        vxProfileApi.updateMyProfile(profileParams),
        updateMyProfileSuccess,
        updateMyProfileError,
      ),
    () => updateMyProfileError(),
  ),
  takeLatest(
    uploadAvatarRequest,
    ({ profileParams }) =>
      change(vxProfileApi.uploadAvatar(profileParams), uploadAvatarSuccess, uploadAvatarError),
    () => uploadAvatarError(),
  ),
);
