import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';
import { isMergeError } from './AccountErrorCodes';
import { type LoginMethod, parseMember, parseStepsAfterSignIn } from './parseMember';

/** The member's profile, as parsed from the member API. */
const ProfileRecord = defineRecord('ProfileRecord', parseMember({}).profile);

export type Profile = ReturnType<typeof ProfileRecord>;

type PhoneOtp = {
  status:
    | 'idle'
    | 'requesting'
    | 'sent'
    | 'requestError'
    | 'validating'
    | 'validateSuccess'
    | 'mergeSuccess'
    | 'validateError'
    | 'validateUncertain'
    | 'mergeError';
  /** The server's error code if `status` ends with "Error". 0 or null if the server sent no code. */
  errorCode: number | null;
  /** True if the last verification code was requested to merge two accounts. */
  isMerge: boolean;
  /** True if the request for a verification code got no response. The code may have been sent. */
  isOutcomeUnknown: boolean;
  /** The last submitted verification code that got no response. The server may have accepted the code. */
  uncertainCode: string | null;
};
type EmailOtp = {
  /** "passwordError" means that the link for a new password was not sent. `EmailForm` ignores this status. */
  status: 'idle' | 'requesting' | 'sent' | 'error' | 'passwordError';
  /** The server's error code if `status` is "error". 0 if the server sent no code. */
  errorCode: number;
  /** True if the request for the link got no response. The link may have been sent. */
  isOutcomeUnknown: boolean;
};

const NO_OTP: { phone: PhoneOtp; email: EmailOtp } = {
  phone: {
    status: 'idle',
    errorCode: 0,
    isMerge: false,
    isOutcomeUnknown: false,
    uncertainCode: null,
  },
  email: { status: 'idle', errorCode: 0, isOutcomeUnknown: false },
};

export const StateRecord = defineRecord('SessionStateRecord', {
  /** True if the last profile update, binding or unbinding has failed. */
  error: false,
  resetPasswordFail: false,
  resetPasswordSuccess: false,
  loginFail: false,
  loginSuccess: false,
  isVerifyingEmail: false,
  verifyEmailSuccess: false,
  verifyEmailError: false,
  bindFailed: false,
  /** True during a login or password reset, and while a sign-in method is being linked or unlinked. */
  fetching: false,
  isUpdating: false,
  commentUserJwt: null as string | null,
  /** The member's token for the member API. */
  accessToken: null as string | null,
  /**
   * When the profile's `userJwt` expires, as Unix time in milliseconds.
   * Don't rely on this time alone, because the device's clock may be wrong.
   */
  userTokenExpirationTs: null as number | null,
  /** True after a server has rejected the member's token. */
  isExpired: false,
  profile: null as Profile | null,
  getstreamFeedToken: null as string | null,
  /** The tokens from the last sign-in with Facebook and with Google on this device. */
  facebookToken: null as string | null,
  googleToken: null as string | null,
  /** The state of the current verification: by a code for phone numbers, by a link for email addresses. */
  otp: NO_OTP,
  forceLogout: false,
  lastLoginMedium: null as LoginMethod | null,

  /** The SSO account that the member session belongs to. A sign-in with another SSO account ends the member session. */
  ssoAccountId: null as string | null,
  /** The old name of `userTokenExpirationTs`. Only used to migrate sessions that earlier versions have stored. */
  accessTokenExpire: null as number | null,
});

const INITIAL_STATE = StateRecord();

export type SessionState = typeof INITIAL_STATE;

/** Migrates the state of earlier versions of the app. */
const persistOutboundTransform = (state: SessionState): SessionState =>
  state.userTokenExpirationTs
    ? state
    : state.merge({ userTokenExpirationTs: state.accessTokenExpire, accessTokenExpire: null });

/** Stores the member from a response. Resets the profile fields that are missing in the response. */
function storeMember(state: SessionState, profileData: unknown): SessionState {
  const { profile, ...tokens } = parseMember(profileData);
  return state.merge({ ...tokens, isExpired: false, profile: ProfileRecord(profile) });
}

const setPhoneOtpStatus = (
  state: SessionState,
  status: PhoneOtp['status'],
  changes: Partial<PhoneOtp> = {},
) =>
  state.set('otp', {
    ...state.otp,
    phone: { ...state.otp.phone, status, errorCode: 0, ...changes },
  });

const setEmailOtpStatus = (
  state: SessionState,
  status: EmailOtp['status'],
  changes: Partial<EmailOtp> = {},
) => state.set('otp', { ...state.otp, email: { ...NO_OTP.email, status, ...changes } });

type UsedLogin = { method: LoginMethod; authId: string };

/** Returns the state fields that store how the member has signed in. */
const getLastLoginFields = ({ method, authId }: UsedLogin) => ({
  lastLoginMedium: method,
  ...(method === 'facebook' && { facebookToken: authId }),
  ...(method === 'google' && { googleToken: authId }),
});

const BINDING = { fetching: true, error: false, bindFailed: false };
const BINDING_FAILED = { fetching: false, error: true, bindFailed: true };

/** The member session. The SSO session is in `auth`. Most features require an SSO session. */
export const Session = defineSlice(
  {
    key: 'session',
    initial: INITIAL_STATE,
    stored: {
      secret: true,
      transient: ['otp', 'fetching', 'isUpdating', 'isVerifyingEmail'],
      read: persistOutboundTransform,
    },
    resetOn: 'memberLogout',
  },
  (on, sets) => {
    const storesMember = (flags: Partial<ReturnType<SessionState['toObject']>>) =>
      on(
        (profileData: unknown) => ({ profileData }),
        (state, { profileData }) => storeMember(state, profileData).merge(flags),
      );
    const setsFlags = (flags: Partial<ReturnType<SessionState['toObject']>>) =>
      on(undefined, (state) => state.merge(flags));

    return {
      loginRequest: on(
        (method: LoginMethod, authId: string, authSecret?: string) => ({
          method,
          authId,
          authSecret,
        }),
        (state, { method }) =>
          state.merge({
            lastLoginMedium: method,
            fetching: true,
            loginSuccess: false,
            loginFail: false,
          }),
      ),
      /** `login`: how the member signed in. The stored method is lost if another member had to be signed out first. */
      loginSuccess: on(
        (profileData: unknown, login?: UsedLogin) => ({ profileData, login }),
        (state, { profileData, login }) =>
          storeMember(state, profileData).merge({
            ...(login && getLastLoginFields(login)),
            loginSuccess: true,
            fetching: false,
          }),
      ),
      loginError: setsFlags({ fetching: false, loginFail: true }),
      /** Closes the sign-in screens after the last step. */
      redirectLogin: on(),

      /** Dispatched after a member has signed in. Features then load the member's data. */
      memberSignedIn: on((bookmarks: readonly unknown[]) => ({ bookmarks })),

      resetPasswordRequest: on(
        (token: string, password: string) => ({ token, password }),
        (state) =>
          state.merge({ fetching: true, resetPasswordSuccess: false, resetPasswordFail: false }),
      ),
      resetPasswordSuccess: storesMember({ fetching: false, resetPasswordSuccess: true }),
      resetPasswordError: setsFlags({ fetching: false, resetPasswordFail: true }),
      /** Dispatched if the server sent no response. The new password may have been set. */
      resetPasswordUncertain: setsFlags({ fetching: false }),

      setFacebookToken: sets('facebookToken'),
      setGoogleToken: sets('googleToken'),
      bindSocialLoginRequest: on(
        (method: LoginMethod, accessToken: string) => ({ method, accessToken }),
        (state) => state.merge(BINDING),
      ),
      bindSocialLoginSuccess: storesMember({ loginSuccess: true, fetching: false }),
      bindSocialLoginError: setsFlags(BINDING_FAILED),
      unbindLoginRequest: on(
        (method: LoginMethod) => ({ method }),
        (state) => state.merge(BINDING),
      ),
      unbindLoginSuccess: storesMember({ loginSuccess: true, fetching: false }),
      unbindLoginError: setsFlags(BINDING_FAILED),

      /** `isCheckUsed: '1'` makes the server reject a number that belongs to another member. */
      requestPhoneOtpRequest: on(
        (action: PhoneOtpPurpose, phoneNumber: string, isCheckUsed?: '0' | '1') => ({
          action,
          phoneNumber,
          isCheckUsed,
        }),
        (state, { action }) => {
          const isMerge = action === 'merge';
          // The merge prompt closes when `errorCode` changes, so keep the value during the request for a merge.
          return setPhoneOtpStatus(state, 'requesting', {
            isMerge,
            errorCode: isMerge ? state.otp.phone.errorCode : 0,
          });
        },
      ),
      requestPhoneOtpSuccess: on(
        (isOutcomeUnknown = false) => ({ isOutcomeUnknown }),
        (state, { isOutcomeUnknown }) => setPhoneOtpStatus(state, 'sent', { isOutcomeUnknown }),
      ),
      requestPhoneOtpError: on(
        (errorCode: number) => ({ errorCode }),
        (state, { errorCode }) => setPhoneOtpStatus(state, 'requestError', { errorCode }),
      ),
      verifyPhoneOtpRequest: on(
        (phoneNumber: string, verificationCode: string) => ({ phoneNumber, verificationCode }),
        (state) => setPhoneOtpStatus(state, 'validating'),
      ),
      verifyPhoneOtpSuccess: on(
        (profileData: unknown) => ({ profileData }),
        (state, { profileData }) =>
          setPhoneOtpStatus(
            storeMember(state, profileData),
            parseStepsAfterSignIn(profileData).isMerge ? 'mergeSuccess' : 'validateSuccess',
          ),
      ),
      verifyPhoneOtpError: on(
        (errorCode: number | null) => ({ errorCode }),
        (state, { errorCode }) =>
          setPhoneOtpStatus(state, isMergeError(errorCode) ? 'mergeError' : 'validateError', {
            errorCode,
          }),
      ),
      verifyPhoneOtpUncertain: on(
        (uncertainCode: string) => ({ uncertainCode }),
        (state, { uncertainCode }) =>
          setPhoneOtpStatus(state, 'validateUncertain', { uncertainCode }),
      ),

      requestEmailOtpRequest: on(
        (action: EmailOtpPurpose, email: string) => ({ action, email }),
        (state) => setEmailOtpStatus(state, 'requesting'),
      ),
      /** Requests another link. The status stays "sent", so the screen still shows that a link was sent. */
      resendRequestEmailOtpRequest: on((action: EmailOtpPurpose, email: string) => ({
        action,
        email,
      })),
      requestEmailOtpSuccess: on(
        (isOutcomeUnknown = false) => ({ isOutcomeUnknown }),
        (state, { isOutcomeUnknown }) => setEmailOtpStatus(state, 'sent', { isOutcomeUnknown }),
      ),
      requestEmailOtpError: on(
        (errorCode = 0) => ({ errorCode }),
        (state, { errorCode }) => setEmailOtpStatus(state, 'error', { errorCode }),
      ),
      requestPasswordLinkError: on(undefined, (state) => setEmailOtpStatus(state, 'passwordError')),
      verifyEmailRequest: on(
        (emailToken: string) => ({ emailToken }),
        (state) =>
          state.merge({
            isVerifyingEmail: true,
            verifyEmailSuccess: false,
            verifyEmailError: false,
          }),
      ),
      verifyEmailSuccess: storesMember({
        isVerifyingEmail: false,
        verifyEmailSuccess: true,
        verifyEmailError: false,
      }),
      verifyEmailError: setsFlags({
        isVerifyingEmail: false,
        verifyEmailSuccess: false,
        verifyEmailError: true,
      }),
      resetOtp: on(undefined, (state) => state.set('otp', NO_OTP)),

      /** Changes the profile. Without `profileParams`, only refetches the profile. */
      updateProfileRequest: on(
        (profileParams: ProfileParams = {}) => ({ profileParams }),
        (state) => state.merge({ isUpdating: true, error: false, loginFail: false }),
      ),
      updateProfileSuccess: storesMember({ isUpdating: false, error: false }),
      updateProfileError: setsFlags({ isUpdating: false, error: true }),

      logout: on(),
      logoutSuccess: on(),
      clearSession: on(undefined, () => INITIAL_STATE),
      getAccountStatus: on(),
      getAccountStatusSuccess: sets('forceLogout'),
      updateSsoAccountId: sets('ssoAccountId'),

      updateAccessToken: sets('accessToken'),
      updateUserTokenExpirationTs: on(
        (userTokenExpirationTs: number) => ({ userTokenExpirationTs }),
        (state, { userTokenExpirationTs }) =>
          state.merge({ userTokenExpirationTs, isExpired: false }),
      ),
      expireSession: on(undefined, (state) => state.set('isExpired', true)),
      updateProfileFields: on(
        (updatingData: Partial<ReturnType<Profile['toObject']>>) => ({ updatingData }),
        (state, { updatingData }) =>
          state.update('profile', (profile) => profile?.merge(updatingData) ?? null),
      ),
    };
  },
);

export const { Actions: SessionActions } = Session;

/** Why the user requests a verification code. The member API expects this value as `action`. */
type PhoneOtpPurpose = 'bind' | 'verify' | 'change' | 'authenticate' | 'merge';
export type EmailOtpPurpose = 'bind' | 'verify' | 'change' | 'authenticate' | 'forget_password';

/** The changed fields, with the names of the member API. */
type ProfileParams = Partial<
  Record<'first_name' | 'last_name' | 'accept_tnc' | 'district' | 'district_extra', string>
>;

declare module '@/Store/state' {
  interface StoreState {
    session: SessionState;
  }
}
