import { EVT_ACTION } from '@/Analytics/trackingTables';
import { appApi } from '@/Backend/clients';
import { fields, flag, optional } from '@/Backend/parsers';
import { TokenActions } from '@/Backend/TokenRedux';
import { UIAppActions } from '@/Components/Loading/UIAppRedux';
import { ToastrActions } from '@/Components/Toasts/ToastrRedux';
import { type PlainTextKey, t } from '@/I18n/translator';
import { back, navigate } from '@/Navigation/actions';
import { getRouteKeyByIndex, isScreenOpen } from '@/Navigation/NavigationHelpers';
import { signOutOfGoogle } from '@/Platform/socialSignIn';
import type { ActionOf } from '@/Store/action';
import { call, delay, put, type SagaGenerator, select } from '@/Store/effects';
import { StartupActions } from '@/Store/StartupRedux';
import { takeEvery, takeLatest } from '@/Store/sagas';
import { askingScreen, endSignIn, untilBackOn } from '../endSignIn';
import { leave } from '../leave';
import { AccountErrorCodes, isMergeError } from './AccountErrorCodes';
import { AccountsApi } from './AccountsApi';
import { postLoginSteps, redirectUser } from './afterMemberSignIn';
import { askForLogin, askMember, changeMember, type MemberAnswer } from './askMember';
import { tellRefusal } from './Form/tellRefusal';
import { memberErrorText } from './memberErrorText';
import { getMergeSuccessToast } from './Phone/getAccountMergePopupProps';
import { sendCode } from './Phone/sendCode';
import { trackMerge } from './Phone/trackMerge';
import { parseNextSteps } from './readMember';
import { SessionActions as Session } from './SessionRedux';
import { getUsernameRefusal } from './username';
import { whileMemberStays } from './whileMemberStays';

const accountsApi = AccountsApi.create();

const tellError = (text: string) => put(ToastrActions.addToast(text, 'ERROR'));

/** Why it was refused; without a reason the given text, unless nobody knows whether it was done. */
const tellFailure = ({ errorCode, isLost }: MemberAnswer, text: PlainTextKey) =>
  tellError(errorCode ? memberErrorText(errorCode) : t(isLost ? 'mayHaveArrived' : text));

/** Covers the app until the steps have ended, however they do. */
function* covered<Result>(steps: SagaGenerator<Result>): SagaGenerator<Result> {
  yield* put(UIAppActions.setIsActivityIndicatorShown(true));
  try {
    return yield* steps;
  } finally {
    yield* put(UIAppActions.setIsActivityIndicatorShown(false));
  }
}

type LoginRequest = ActionOf<typeof Session.loginRequest>;

function* login(request: LoginRequest): SagaGenerator {
  const screen = yield* select(askingScreen);
  const member = yield* covered(arrive(request));
  if (!member) return;
  // Phones close no screen while the cover is still going.
  yield* delay(1);
  yield* redirectUser(screen, member);
}

/** The member who has logged in, or nothing. */
function* arrive({ method, authId, authSecret }: LoginRequest): SagaGenerator<unknown> {
  const { ok, profileData } = yield* changeMember(
    askMember(appApi.memberLogin(method, authId, authSecret)),
    (member) => Session.loginSuccess(member, { method, authId }),
    Session.loginError,
  );
  if (!ok) return yield* tellError(t('loginFail'));
  yield* postLoginSteps(profileData);
  return profileData;
}

function* resetPassword({
  token,
  password,
}: ActionOf<typeof Session.resetPasswordRequest>): SagaGenerator {
  const { ok, isLost } = yield* changeMember(
    askMember(appApi.memberResetPassword(token, password)),
    Session.resetPasswordSuccess,
    (_, isLost) => (isLost ? Session.resetPasswordLost() : Session.resetPasswordError()),
  );
  if (ok) yield* put(navigate('Tabbar4'));
  else if (isLost) yield* tellError(t('mayHaveArrived'));
}

function* bindSocialLogin({
  method,
  accessToken,
}: ActionOf<typeof Session.bindSocialLoginRequest>): SagaGenerator {
  const answer = yield* changeMember(
    askForLogin(
      askMember(appApi.memberBindSocialLogin(method, accessToken)),
      (login) => login.method === method,
    ),
    Session.bindSocialLoginSuccess,
    Session.bindSocialLoginError,
  );
  if (!answer.ok) yield* tellFailure(answer, 'boundAccountFail');
}

function* unbindLogin({ method }: ActionOf<typeof Session.unbindLoginRequest>): SagaGenerator {
  const { ok } = yield* changeMember(
    askMember(appApi.memberUnbindLogin(method)),
    Session.unbindLoginSuccess,
    Session.unbindLoginError,
  );
  if (ok && method === 'google') void signOutOfGoogle();
}

function* updateProfile({
  profileParams,
}: ActionOf<typeof Session.updateProfileRequest>): SagaGenerator {
  const screen = yield* select(askingScreen);
  const refusal = getUsernameRefusal(profileParams.first_name ?? '');
  if (refusal) {
    yield* put(Session.updateProfileError());
    return yield* tellError(t(refusal));
  }
  const answer = yield* changeMember(
    askMember(appApi.updateProfile(profileParams)),
    Session.updateProfileSuccess,
    Session.updateProfileError,
  );
  if (!answer.ok) {
    const errorCode = answer.errorCode ?? answer.code;
    return yield* tellFailure({ ...answer, errorCode }, 'updateFail');
  }
  // Others change the profile too; only there is it the last step of a sign-in.
  if (screen.routeName === 'NewMember') yield* redirectUser(screen);
}

/** Who has left the screen that asked is told nothing: the next one would take the answer for its own. */
const askForOtp = (request: Parameters<typeof appApi.requestOtp>[0]) =>
  askMember(appApi.requestOtp(request), Session.resetOtp);

function* requestPhoneOtp({
  action,
  phoneNumber,
  isCheckUsed = '0',
}: ActionOf<typeof Session.requestPhoneOtpRequest>): SagaGenerator {
  const { ok, isLost, errorCode } = yield* askForOtp({
    method: 'phone',
    authId: phoneNumber,
    action,
    isCheckUsed,
  });
  if (errorCode === AccountErrorCodes.BIND_PHONE_USED) {
    trackMerge(yield* select((state) => state), EVT_ACTION.ACCOUNT_MERGE_TRIGGER);
  }
  yield* put(
    ok || isLost
      ? Session.requestPhoneOtpSuccess(isLost)
      : Session.requestPhoneOtpError(errorCode ?? 0),
  );
}

function* verifyPhoneOtp(code: ActionOf<typeof Session.verifyPhoneOtpRequest>): SagaGenerator {
  const screen = yield* select(askingScreen);
  const { isMerge } = yield* select(({ session }) => session.otp.phone);
  const answer = yield* changeMember(
    sendCode(code),
    Session.verifyPhoneOtpSuccess,
    (errorCode, isLost) =>
      isLost
        ? Session.verifyPhoneOtpLost(code.verificationCode)
        : Session.verifyPhoneOtpError(errorCode),
  );
  const { ok, profileData, errorCode } = answer;
  // The screen itself tells how a merge has ended, as long as it is there.
  const isGone = yield* select(({ navigation }) => !isScreenOpen(navigation, screen.key ?? ''));
  if (!ok) {
    if (errorCode && !isMergeError(errorCode)) {
      yield* call(tellRefusal, memberErrorText(errorCode, 'phone'));
    } else if (isMerge && isGone) yield* tellFailure(answer, 'errorHappenRetry');
    return;
  }
  if (parseNextSteps(profileData).isMerge && isGone) yield* put(getMergeSuccessToast());
  yield* postLoginSteps(profileData);
  const isBack = whileMemberStays(untilBackOn(screen));
  if (screen.params.isAuthenticateAction) yield* redirectUser(screen, profileData, isBack);
  else if (!parseNextSteps(profileData).isMerge && (yield* isBack)) yield* endSignIn(screen.end);
}

const tellSuccess = (text: string) => put(ToastrActions.addToast(text, 'SUCCESS'));

type LinkRequest = ActionOf<typeof Session.requestEmailOtpRequest>;

function* sendLink({ action, email }: LinkRequest) {
  const answer = yield* askForOtp({ method: 'email', authId: email, action });
  const { ok, isLost, errorCode } = answer;
  yield* put(
    ok || isLost
      ? Session.requestEmailOtpSuccess(isLost)
      : Session.requestEmailOtpError(errorCode ?? 0),
  );
  return answer;
}

function* sendPasswordLink({ action, email }: LinkRequest): SagaGenerator {
  const { ok, isLost } = yield* askForOtp({ method: 'email', authId: email, action });
  // The screen below, where the address was written, would take a link that was sent for its own.
  yield* put(ok || isLost ? Session.resetOtp() : Session.requestPasswordLinkError());
  yield* ok
    ? tellSuccess(t('resetPasswordEmailSentMessage'))
    : tellError(t(isLost ? 'mayHaveArrived' : 'errorHappenRetry'));
}

function* requestEmailOtp(request: LinkRequest): SagaGenerator {
  if (request.action === 'forget_password') yield* sendPasswordLink(request);
  else yield* sendLink(request);
}

function* resendEmailOtp(request: LinkRequest): SagaGenerator {
  const { ok } = yield* sendLink(request);
  if (ok) yield* tellSuccess(t('verificationEmailAlreadyResent'));
}

function* verifyEmail({ emailToken }: ActionOf<typeof Session.verifyEmailRequest>): SagaGenerator {
  const screen = yield* select(askingScreen);
  const { ok, isLost, profileData, errorCode } = yield* changeMember(
    askMember(appApi.verifyEmail(emailToken)),
    Session.verifyEmailSuccess,
    Session.verifyEmailError,
  );
  if (!ok) {
    if (isLost) yield* tellError(t('mayHaveArrived'));
    else if (errorCode) yield* call(tellRefusal, memberErrorText(errorCode));
    return;
  }
  const isSignIn = screen.params.isAuthenticateAction;
  if (!isSignIn && screen.routeName === 'BindEmail') yield* put(back(screen.key));
  else if (isSignIn || parseNextSteps(profileData).isNewAccount) {
    yield* redirectUser(screen, profileData);
  } else yield* put(navigate('Profile'));
  yield* put(Session.resetOtp());
  yield* postLoginSteps(profileData);
}

function* redirectLogin(): SagaGenerator {
  const screen = yield* select(askingScreen);
  if (!screen.params.manualBind) return yield* redirectUser(screen);
  // Who bound a number in his settings goes back to where he had opened them.
  const { navigation } = yield* select((state) => state);
  yield* put(back(getRouteKeyByIndex(navigation, 1) ?? screen.key));
}

/** What the device has lost of the member, the services still know. */
function* completeProfile(): SagaGenerator {
  const { profile, accessToken, isProfileWhole } = yield* select(({ session }) => session);
  if (!profile || isProfileWhole) return;
  // It comes with the tokens of the other services; the next start does the rest.
  if (!accessToken) return yield* put(TokenActions.generateTokensRequest());
  yield* changeMember(
    askMember(appApi.getProfile()),
    Session.updateProfileSuccess,
    Session.updateProfileError,
  );
}

const parseStatus = optional(fields({ forceLogout: optional(flag, false) }), {
  forceLogout: false,
});

function* getAccountStatus(): SagaGenerator {
  const { status, data } = yield* accountsApi.accountStatus();
  if (status === 200) {
    yield* put(Session.getAccountStatusSuccess(parseStatus(data).forceLogout));
  }
}

export const sessionSagas = [
  takeLatest(StartupActions.startup, completeProfile),
  takeLatest(Session.loginRequest, login, Session.loginError),
  takeLatest(Session.resetPasswordRequest, resetPassword, Session.resetPasswordError),
  takeLatest(
    Session.bindSocialLoginRequest,
    (action) => covered(bindSocialLogin(action)),
    Session.bindSocialLoginError,
  ),
  takeLatest(
    Session.unbindLoginRequest,
    (action) => covered(unbindLogin(action)),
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
  takeLatest(Session.logout, () => leave('member')),
  takeLatest(Session.getAccountStatus, getAccountStatus),
];
