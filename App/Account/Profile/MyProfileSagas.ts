import { parseResponse } from '@/Backend/client';
import { type ApiResponse, isConnectionError, isRequestOutcomeUnknown } from '@/Backend/http';
import { fields, unchecked } from '@/Backend/parsers';
import { ToastrActions } from '@/Components/Toasts/ToastrRedux';
import { t } from '@/I18n/translator';
import type { Action } from '@/Store/action';
import { put, type SagaGenerator, select, take } from '@/Store/effects';
import { retryOnReconnect } from '@/Store/retryOnReconnect';
import { StartupActions } from '@/Store/StartupRedux';
import { cancelOn, takeLatest } from '@/Store/sagas';
import { AuthActions } from '../Sso/AuthRedux';
import { hasSsoSession } from '../Sso/AuthSelectors';
import { MyProfileActions } from './MyProfileRedux';
import { vxProfileApi } from './VxProfileApi';

const { getProfileRequest, getProfileSuccess, getProfileFailure, removeCommentToken } =
  MyProfileActions;
const { updateMyProfileRequest, updateMyProfileSuccess, updateMyProfileError } = MyProfileActions;
const { uploadAvatarRequest, uploadAvatarSuccess, uploadAvatarError } = MyProfileActions;

const parseProfile = fields({ result: fields({ account: unchecked }) });

function* getMyProfile(): SagaGenerator<boolean> {
  const response = parseResponse(yield* vxProfileApi.getProfile(), parseProfile);
  yield* put(response.ok ? getProfileSuccess(response.data.result.account) : getProfileFailure());
  return isConnectionError(response.problem);
}

function* sendProfileChange(
  request: SagaGenerator<ApiResponse>,
  createSuccessAction: (account: unknown) => Action,
  createFailureAction: () => Action,
): SagaGenerator {
  const response = parseResponse(yield* request, parseProfile);
  // If the server sends status 200 without an account, nothing has changed.
  const account = response.ok && response.data.result.account;
  if (account) {
    yield* put(createSuccessAction(account));
    // If a profile request is pending, its response may not contain the saved change yet, so refetch the profile.
    if (!(yield* select(({ vxProfile }) => vxProfile.isCurrent))) yield* put(getProfileRequest());
    return;
  }
  yield* put(createFailureAction());
  yield* put(ToastrActions.addToast(getErrorText(response), 'ERROR'));
  // The server may have saved the change: refetch, so the user can see it.
  if (isRequestOutcomeUnknown(response)) yield* put(getProfileRequest());
}

function getErrorText(response: ApiResponse): string {
  if (response.ok || response.problem === 'INVALID_RESPONSE') return t('updateFail');
  return isRequestOutcomeUnknown(response) ? t('mayHaveArrived') : response.problem;
}

function* requestProfileIfSignedIn(): SagaGenerator {
  if (hasSsoSession(yield* select(({ auth }) => auth))) yield* put(getProfileRequest());
}

/** Waits until the profile has loaded or failed. Call this before requests that need a token from the profile. */
export function* waitForProfile(): SagaGenerator {
  const { auth, vxProfile } = yield* select((state) => state);
  if (hasSsoSession(auth) && !vxProfile.profile?.tokens.comment) yield* refetchProfile();
}

/** Replaces a rejected comment token. If this fails, the user stays signed in, but comments as a guest. */
export function* renewCommentToken(): SagaGenerator {
  if (!(yield* refetchProfile())) yield* put(removeCommentToken());
}

/** Waits for the next profile response. Returns false if the profile has failed to load. */
function* refetchProfile(): SagaGenerator<boolean> {
  if (!(yield* select(({ vxProfile }) => vxProfile.fetching))) yield* put(getProfileRequest());
  const { type } = yield* take(getProfileSuccess, getProfileFailure, AuthActions.authLogout);
  return type === getProfileSuccess.type;
}

export const myProfileSagas = cancelOn(
  'ssoLogout',
  takeLatest(StartupActions.startup, requestProfileIfSignedIn),
  // `authLogIn` would be too early, because the token isn't in the store yet.
  takeLatest(AuthActions.updateAuthToken, requestProfileIfSignedIn),
  takeLatest(
    getProfileRequest,
    () => retryOnReconnect(getMyProfile),
    () => getProfileFailure(),
  ),
  takeLatest(
    updateMyProfileRequest,
    ({ profileParams }) =>
      sendProfileChange(
        vxProfileApi.updateMyProfile(profileParams),
        updateMyProfileSuccess,
        updateMyProfileError,
      ),
    () => updateMyProfileError(),
  ),
  takeLatest(
    uploadAvatarRequest,
    ({ profileParams }) =>
      sendProfileChange(
        vxProfileApi.uploadAvatar(profileParams),
        uploadAvatarSuccess,
        uploadAvatarError,
      ),
    () => uploadAvatarError(),
  ),
);
