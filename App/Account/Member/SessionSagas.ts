/*
 * Handles the requests that change a member's session: login, password reset, binding and
 * unbinding logins, profile updates and one-time codes. Sagas that receive member data pass the
 * API call to `requestAndStoreMember` with one action for success and one for failure, then use
 * the returned response to show errors or navigate. Sagas that navigate by origin read the focused
 * screen before the request, because the user may move on while it runs. An unknown outcome, such
 * as a timeout, is kept apart from a rejection throughout: the server may have done the work, so
 * the user is not told that it failed.
 */
import { EVT_ACTION } from '@/Analytics/trackingTables';
import { appApi } from '@/Backend/clients';
import { fields, flag, optional } from '@/Backend/parsers';
import { UIAppActions } from '@/Components/Loading/UIAppRedux';
import { ToastrActions } from '@/Components/Toasts/ToastrRedux';
import { type PlainTextKey, t } from '@/I18n/translator';
import { back, navigate } from '@/Navigation/actions';
import { getRouteKeyByIndex, isScreenOpen } from '@/Navigation/NavigationHelpers';
import { signOutOfGoogle } from '@/Platform/socialSignIn';
import type { ActionOf } from '@/Store/action';
import { call, delay, put, type SagaGenerator, select } from '@/Store/effects';
import { takeEvery, takeLatest } from '@/Store/sagas';
import { continueAfterSignIn, getFocusedScreen, waitUntilFocused } from '../continueAfterSignIn';
import { endSessions } from '../endSessions';
import { AccountErrorCodes, isMergeError } from './AccountErrorCodes';
import { AccountsApi } from './AccountsApi';
import { postLoginSteps, redirectUser } from './afterMemberSignIn';
import {
  bindLoginToMember,
  callMemberApi,
  type MemberResponse,
  requestAndStoreMember,
} from './callMemberApi';
import { cancelOnMemberLogout } from './cancelOnMemberLogout';
import { showErrorAlert } from './Form/showErrorAlert';
import { memberErrorText } from './memberErrorText';
import { getMergeSuccessToast } from './Phone/getAccountMergePopupProps';
import { trackAccountMerge } from './Phone/trackAccountMerge';
import { verifyPhoneCode } from './Phone/verifyPhoneCode';
import { parseStepsAfterSignIn } from './parseMember';
import { SessionActions as Session } from './SessionRedux';
import { getUsernameError } from './username';

const accountsApi = AccountsApi.create();

/**
 * Nothing is shown until the caller runs the result with `yield*`.
 */
const showError = (text: string) => put(ToastrActions.addToast(text, 'ERROR'));

/** Shows why a request has failed. Uses `fallbackKey` if the server has responded without an error code. */
const showRequestError = (
  { errorCode, isOutcomeUnknown }: MemberResponse,
  fallbackKey: PlainTextKey,
) =>
  showError(
    errorCode ? memberErrorText(errorCode) : t(isOutcomeUnknown ? 'mayHaveArrived' : fallbackKey),
  );

/** Runs the steps and shows the app's loading indicator until they have ended, even if they fail. */
function* withLoadingIndicator<Result>(steps: SagaGenerator<Result>): SagaGenerator<Result> {
  yield* put(UIAppActions.setIsActivityIndicatorShown(true));
  try {
    return yield* steps;
  } finally {
    // In `finally`, because an indicator that stays on after a failure would block the app, and
    // `login` can't close a screen while it is shown.
    yield* put(UIAppActions.setIsActivityIndicatorShown(false));
  }
}

type LoginRequest = ActionOf<typeof Session.loginRequest>;

function* login(request: LoginRequest): SagaGenerator {
  const screen = yield* select(getFocusedScreen);
  // The indicator covers the request and the steps after it, but not `redirectUser`, which has to
  // run once the indicator is gone.
  const member = yield* withLoadingIndicator(signInMember(request));
  if (!member) return;
  // Wait until the loading indicator has closed, because no screen can be closed before that.
  yield* delay(1);
  yield* redirectUser(screen, member);
}

/** Signs in a member. Returns the member's data, or undefined if the login has failed. */
function* signInMember({ method, authId, authSecret }: LoginRequest): SagaGenerator<unknown> {
  // The success action also carries `method` and `authId`, so the session knows how the member
  // signed in, for example with `google`.
  const { ok, profileData } = yield* requestAndStoreMember(
    callMemberApi(appApi.memberLogin(method, authId, authSecret)),
    (member) => Session.loginSuccess(member, { method, authId }),
    Session.loginError,
  );
  if (!ok) return yield* showError(t('loginFail'));
  // Runs before the caller redirects, so the service tokens are requested before the sheet closes
  // and the success action starts.
  yield* postLoginSteps(profileData);
  return profileData;
}

function* resetPassword({
  token,
  password,
}: ActionOf<typeof Session.resetPasswordRequest>): SagaGenerator {
  // The error code is ignored: the store only learns whether the reset was rejected or its outcome
  // is unknown.
  const { ok, isOutcomeUnknown } = yield* requestAndStoreMember(
    callMemberApi(appApi.memberResetPassword(token, password)),
    Session.resetPasswordSuccess,
    (_, isOutcomeUnknown) =>
      isOutcomeUnknown ? Session.resetPasswordUncertain() : Session.resetPasswordError(),
  );
  // A plain rejection shows no toast here and is left to the `resetPasswordError` state.
  if (ok) yield* put(navigate('Tabbar4'));
  else if (isOutcomeUnknown) yield* showError(t('mayHaveArrived'));
}

function* bindSocialLogin({
  method,
  accessToken,
}: ActionOf<typeof Session.bindSocialLoginRequest>): SagaGenerator {
  // The second argument of `bindLoginToMember` tells which login in a profile is the one being
  // bound, here the one with the same method.
  const response = yield* requestAndStoreMember(
    bindLoginToMember(
      callMemberApi(appApi.memberBindSocialLogin(method, accessToken)),
      (login) => login.method === method,
    ),
    Session.bindSocialLoginSuccess,
    Session.bindSocialLoginError,
  );
  if (!response.ok) yield* showRequestError(response, 'boundAccountFail');
}

function* unbindLogin({ method }: ActionOf<typeof Session.unbindLoginRequest>): SagaGenerator {
  const { ok } = yield* requestAndStoreMember(
    callMemberApi(appApi.memberUnbindLogin(method)),
    Session.unbindLoginSuccess,
    Session.unbindLoginError,
  );
  // Not awaited, so neither this saga nor its loading indicator waits for Google.
  if (ok && method === 'google') void signOutOfGoogle();
}

function* updateProfile({
  profileParams,
}: ActionOf<typeof Session.updateProfileRequest>): SagaGenerator {
  const screen = yield* select(getFocusedScreen);
  // `profileParams` may lack a name, as in `{ district: '80' }`, and such an update must get past
  // this check too.
  const usernameError = getUsernameError(profileParams.first_name ?? '');
  if (usernameError) {
    // No request is made in this case, so `requestAndStoreMember` can't dispatch the error.
    // Without this line `isUpdating` would stay true.
    yield* put(Session.updateProfileError());
    return yield* showError(t(usernameError));
  }
  const response = yield* requestAndStoreMember(
    callMemberApi(appApi.updateProfile(profileParams)),
    Session.updateProfileSuccess,
    Session.updateProfileError,
  );
  if (!response.ok) {
    // The server may put the reason in the main code: `{ meta: { code: 12003 } }` has no
    // `error_codes`, so 12003 is taken from `code`. If both are missing, `updateFail` or the text
    // for an unknown outcome is shown.
    const errorCode = response.errorCode ?? response.code;
    return yield* showRequestError({ ...response, errorCode }, 'updateFail');
  }
  // Only `NewMember` navigates after a profile update, because it is the last step of a sign-in. Other screens stay
  // open.
  if (screen.routeName === 'NewMember') yield* redirectUser(screen);
}

/** Requests a verification code or link. Ignores the response if the user has left the screen. */
const requestOtp = (request: Parameters<typeof appApi.requestOtp>[0]) =>
  callMemberApi(appApi.requestOtp(request), Session.resetOtp);

function* requestPhoneOtp({
  action,
  phoneNumber,
  isCheckUsed = '0',
}: ActionOf<typeof Session.requestPhoneOtpRequest>): SagaGenerator {
  // The response holds no member, so this saga dispatches the result itself instead of using
  // `requestAndStoreMember`.
  const { ok, isOutcomeUnknown, errorCode } = yield* requestOtp({
    method: 'phone',
    authId: phoneNumber,
    action,
    isCheckUsed,
  });
  // A number that belongs to another account is the point where a merge can begin, so it is
  // tracked in addition to being stored as an error.
  if (errorCode === AccountErrorCodes.BIND_PHONE_USED) {
    trackAccountMerge(yield* select((state) => state), EVT_ACTION.ACCOUNT_MERGE_TRIGGER);
  }
  // An unknown outcome counts as sent, with a flag. A 504 gives success with `true`, so the user
  // can still enter a code. A 500 without an error code gives the error 0.
  yield* put(
    ok || isOutcomeUnknown
      ? Session.requestPhoneOtpSuccess(isOutcomeUnknown)
      : Session.requestPhoneOtpError(errorCode ?? 0),
  );
}

function* verifyPhoneOtp(code: ActionOf<typeof Session.verifyPhoneOtpRequest>): SagaGenerator {
  const screen = yield* select(getFocusedScreen);
  // Read before the request, because closing the screen dispatches `resetOtp`, and the store would
  // no longer tell that this was a merge.
  const { isMerge } = yield* select(({ session }) => session.otp.phone);
  // For an unknown outcome the code itself is stored. If the user sends the same code again and it
  // is rejected, it may simply have been used by the first attempt, so it is not reported as
  // wrong.
  const response = yield* requestAndStoreMember(
    verifyPhoneCode(code),
    Session.verifyPhoneOtpSuccess,
    (errorCode, isOutcomeUnknown) =>
      isOutcomeUnknown
        ? Session.verifyPhoneOtpUncertain(code.verificationCode)
        : Session.verifyPhoneOtpError(errorCode),
  );
  const { ok, profileData, errorCode } = response;
  // `VerifyPhoneNumber` shows the result of a merge. If the user has closed this screen, show the result in a toast.
  const isScreenClosed = yield* select(
    ({ navigation }) => !isScreenOpen(navigation, screen.key ?? ''),
  );
  if (!ok) {
    // Ordinary errors such as 30003 open an alert. Merge errors such as 30015 don't, because the
    // screen shows them, and they become a toast only if that screen is closed. Other failures are
    // left to the stored status.
    if (errorCode && !isMergeError(errorCode)) {
      yield* call(showErrorAlert, memberErrorText(errorCode, 'phone'));
    } else if (isMerge && isScreenClosed) yield* showRequestError(response, 'errorHappenRetry');
    return;
  }
  // The response decides whether this was a merge, not the value read from the store above.
  if (parseStepsAfterSignIn(profileData).isMerge && isScreenClosed)
    yield* put(getMergeSuccessToast());
  // Runs even while another screen covers this one. Only the navigation below waits for focus.
  yield* postLoginSteps(profileData);
  // This only creates the generator. It starts when one of the two branches runs it, and it can
  // run only once, so no more than one branch may use it. It prevents navigation if the screen was
  // closed or the member signed out in the meantime.
  const canNavigate = cancelOnMemberLogout(waitUntilFocused(screen));
  if (screen.params.isAuthenticateAction) yield* redirectUser(screen, profileData, canNavigate);
  else if (!parseStepsAfterSignIn(profileData).isMerge && (yield* canNavigate))
    yield* continueAfterSignIn(screen.afterSignIn);
}

const showSuccess = (text: string) => put(ToastrActions.addToast(text, 'SUCCESS'));

type LinkRequest = ActionOf<typeof Session.requestEmailOtpRequest>;

function* sendVerificationLink({ action, email }: LinkRequest) {
  const response = yield* requestOtp({ method: 'email', authId: email, action });
  const { ok, isOutcomeUnknown, errorCode } = response;
  yield* put(
    ok || isOutcomeUnknown
      ? Session.requestEmailOtpSuccess(isOutcomeUnknown)
      : Session.requestEmailOtpError(errorCode ?? 0),
  );
  // Returned for `resendEmailOtp`, which confirms a successful resend with a toast.
  return response;
}

function* sendPasswordResetLink({ action, email }: LinkRequest): SagaGenerator {
  const { ok, isOutcomeUnknown } = yield* requestOtp({ method: 'email', authId: email, action });
  // Don't dispatch `requestEmailOtpSuccess`: the email screen would then show that a verification link was sent.
  yield* put(ok || isOutcomeUnknown ? Session.resetOtp() : Session.requestPasswordLinkError());
  // There are three results: sent, perhaps sent, and failed. The first two both reset the state
  // above but differ in their toast, so a timeout is not reported as a success.
  yield* ok
    ? showSuccess(t('resetPasswordEmailSentMessage'))
    : showError(t(isOutcomeUnknown ? 'mayHaveArrived' : 'errorHappenRetry'));
}

function* requestEmailOtp(request: LinkRequest): SagaGenerator {
  if (request.action === 'forget_password') yield* sendPasswordResetLink(request);
  else yield* sendVerificationLink(request);
}

function* resendEmailOtp(request: LinkRequest): SagaGenerator {
  const { ok } = yield* sendVerificationLink(request);
  // An unknown outcome shows no toast here. It is already flagged in the state by
  // `sendVerificationLink`.
  if (ok) yield* showSuccess(t('verificationEmailAlreadyResent'));
}

function* verifyEmail({ emailToken }: ActionOf<typeof Session.verifyEmailRequest>): SagaGenerator {
  const screen = yield* select(getFocusedScreen);
  const { ok, isOutcomeUnknown, profileData, errorCode } = yield* requestAndStoreMember(
    callMemberApi(appApi.verifyEmail(emailToken)),
    Session.verifyEmailSuccess,
    Session.verifyEmailError,
  );
  if (!ok) {
    // Without a response there is no error code, so this case must be checked before the alert.
    if (isOutcomeUnknown) yield* showError(t('mayHaveArrived'));
    else if (errorCode) yield* call(showErrorAlert, memberErrorText(errorCode));
    return;
  }
  const isSignIn = screen.params.isAuthenticateAction;
  // Binding an address from `BindEmail` just closes that screen. A sign-in or a new account goes
  // through `redirectUser`, and in the remaining cases `Profile` opens.
  if (!isSignIn && screen.routeName === 'BindEmail') yield* put(back(screen.key));
  else if (isSignIn || parseStepsAfterSignIn(profileData).isNewAccount) {
    yield* redirectUser(screen, profileData);
  } else yield* put(navigate('Profile'));
  yield* put(Session.resetOtp());
  // Unlike in `login` and `verifyPhoneOtp`, these steps come after the navigation, so the next
  // screen does not wait for them.
  yield* postLoginSteps(profileData);
}

function* redirectLogin(): SagaGenerator {
  const screen = yield* select(getFocusedScreen);
  if (!screen.params.manualBind) return yield* redirectUser(screen);
  // The user has bound a phone number from `BoundAccounts`, so close all screens above the tabs.
  const { navigation } = yield* select((state) => state);
  // Index 0 holds the tabs, so going back from the route at index 1 closes that screen and those
  // above it. If there is no such route, the focused screen is closed.
  yield* put(back(getRouteKeyByIndex(navigation, 1) ?? screen.key));
}

/**
 * A missing `forceLogout`, or missing data, is read as false, so an incomplete response can't
 * force a sign-out.
 */
const parseStatus = optional(fields({ forceLogout: optional(flag, false) }), {
  forceLogout: false,
});

function* getAccountStatus(): SagaGenerator {
  const { status, data } = yield* accountsApi.accountStatus();
  // Other statuses leave the stored account status as it is, and the user sees no error.
  if (status === 200) {
    yield* put(Session.getAccountStatusSuccess(parseStatus(data).forceLogout));
  }
}

/**
 * With `takeLatest`, a repeated request replaces the running one of the same type, while different
 * types run side by side. The two sagas for social logins are wrapped in the loading indicator
 * here as a whole. `login` does this itself, because it must redirect after the indicator has
 * closed.
 */
export const sessionSagas = [
  takeLatest(Session.loginRequest, login, Session.loginError),
  takeLatest(Session.resetPasswordRequest, resetPassword, Session.resetPasswordError),
  takeLatest(
    Session.bindSocialLoginRequest,
    (action) => withLoadingIndicator(bindSocialLogin(action)),
    Session.bindSocialLoginError,
  ),
  takeLatest(
    Session.unbindLoginRequest,
    (action) => withLoadingIndicator(unbindLogin(action)),
    Session.unbindLoginError,
  ),
  takeLatest(Session.updateProfileRequest, updateProfile, Session.updateProfileError),
  takeLatest(Session.requestPhoneOtpRequest, requestPhoneOtp, () =>
    Session.requestPhoneOtpError(0),
  ),
  takeLatest(Session.verifyPhoneOtpRequest, verifyPhoneOtp, () =>
    Session.verifyPhoneOtpError(null),
  ),
  takeLatest(Session.requestEmailOtpRequest, requestEmailOtp, () => Session.requestEmailOtpError()),
  takeLatest(Session.resendRequestEmailOtpRequest, resendEmailOtp, () =>
    Session.requestEmailOtpError(),
  ),
  takeLatest(Session.verifyEmailRequest, verifyEmail, Session.verifyEmailError),
  takeEvery(Session.redirectLogin, redirectLogin),
  takeLatest(Session.logout, () => endSessions('member')),
  takeLatest(Session.getAccountStatus, getAccountStatus),
];
