import { readAnswer } from '@/Backend/client';
import { type ApiResponse, isCutOff, isUnanswered } from '@/Backend/http';
import { anything, fields } from '@/Backend/read';
import { ToastrActions } from '@/Components/Toasts/ToastrRedux';
import { t } from '@/I18n/translator';
import type { Action } from '@/Store/action';
import { comesBack } from '@/Store/comesBack';
import { put, type Steps, select, take } from '@/Store/effects';
import { StartupActions } from '@/Store/StartupRedux';
import { endedBy, latest } from '@/Store/worker';
import { AuthActions } from '../SignOn/AuthRedux';
import { isSignedOn } from '../SignOn/AuthSelectors';
import { MyProfileActions } from './MyProfileRedux';
import { vxProfileApi } from './VxProfileApi';

const { getProfileRequest, getProfileSuccess, getProfileFailure, commentTokenLost } =
  MyProfileActions;
const { updateMyProfileRequest, updateMyProfileSuccess, updateMyProfileError } = MyProfileActions;
const { uploadAvatarRequest, uploadAvatarSuccess, uploadAvatarError } = MyProfileActions;

const readProfile = fields({ result: fields({ account: anything }) });

function* getMyProfile(): Steps<boolean> {
  const answer = readAnswer(yield* vxProfileApi.getProfile(), readProfile);
  yield* put(answer.ok ? getProfileSuccess(answer.data.result.account) : getProfileFailure());
  return isCutOff(answer.problem);
}

function* change(
  sending: Steps<ApiResponse>,
  success: (account: unknown) => Action,
  failure: () => Action,
): Steps {
  const answer = readAnswer(yield* sending, readProfile);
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
  if (isUnanswered(answer)) yield* put(getProfileRequest());
}

function reasonOf(answer: ApiResponse): string {
  if (answer.ok || answer.problem === 'UNREADABLE_ANSWER') return t('updateFail');
  return isUnanswered(answer) ? t('mayHaveArrived') : answer.problem;
}

function* askForMember(): Steps {
  if (isSignedOn(yield* select(({ auth }) => auth))) yield* put(getProfileRequest());
}

/**
 * For what a member does at services that know him by a token of his profile: waits while it is on its way, as after a
 * start or a sign-in. One that did not come is asked for once more.
 */
export function* untilProfileIsHere(): Steps {
  const { auth, vxProfile } = yield* select((state) => state);
  if (isSignedOn(auth) && !vxProfile.profile?.tokens.comment) yield* nextProfile();
}

/** For a token of the profile that was refused. Without a new one he is a guest there, and not signed out for it. */
export function* replaceCommentToken(): Steps {
  if (!(yield* nextProfile())) yield* put(commentTokenLost());
}

/** Says whether it came. */
function* nextProfile(): Steps<boolean> {
  if (!(yield* select(({ vxProfile }) => vxProfile.fetching))) yield* put(getProfileRequest());
  const { type } = yield* take(getProfileSuccess, getProfileFailure, AuthActions.authLogout);
  return type === getProfileSuccess.type;
}

export const myProfileWorkers = endedBy(
  'signOnEnd',
  latest(StartupActions.startup, askForMember),
  // Not on `authLogIn`: the token is in the store only now.
  latest(AuthActions.updateAuthToken, askForMember),
  latest(
    getProfileRequest,
    () => comesBack(getMyProfile),
    () => getProfileFailure(),
  ),
  latest(
    updateMyProfileRequest,
    ({ profileParams }) =>
      change(
        vxProfileApi.updateMyProfile(profileParams),
        updateMyProfileSuccess,
        updateMyProfileError,
      ),
    () => updateMyProfileError(),
  ),
  latest(
    uploadAvatarRequest,
    ({ profileParams }) =>
      change(vxProfileApi.uploadAvatar(profileParams), uploadAvatarSuccess, uploadAvatarError),
    () => uploadAvatarError(),
  ),
);
