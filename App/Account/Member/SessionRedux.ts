import { fields, id, number, optional } from '@/Backend/parsers';
import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';
import { isMergeError } from './AccountErrorCodes';
import { type LoginMethod, parseMember, parseNextSteps, parseProfile } from './readMember';

/** The member as the member service knows them; of someone unknown it holds nothing. */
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
    | 'validateLost'
    | 'mergeError';
  /** What the service said in the states that end in "Error", if it gave a reason; else 0. */
  errorCode: number | null;
  /** The last one was asked for to make one account out of two. */
  isMerge: boolean;
  /** No answer came when it was asked for: it may have been sent. */
  isUncertain: boolean;
  /** To this one no answer came: it may have counted. */
  lostCode: string | null;
};
type EmailOtp = {
  /** "passwordError": the link for a new password failed. Where the address was written, nobody hears of it. */
  status: 'idle' | 'requesting' | 'sent' | 'error' | 'passwordError';
  /** As for a phone, in the state "error". */
  errorCode: number;
  isUncertain: boolean;
};

const NO_OTP: { phone: PhoneOtp; email: EmailOtp } = {
  phone: { status: 'idle', errorCode: 0, isMerge: false, isUncertain: false, lostCode: null },
  email: { status: 'idle', errorCode: 0, isUncertain: false },
};

export const StateRecord = defineRecord('SessionStateRecord', {
  /** The last change of the profile, binding or unbinding failed. */
  error: false,
  resetPasswordFail: false,
  resetPasswordSuccess: false,
  loginFail: false,
  loginSuccess: false,
  isVerifyingEmail: false,
  verifyEmailSuccess: false,
  verifyEmailError: false,
  bindFailed: false,
  /** A login, a new password, a binding or unbinding is under way. */
  fetching: false,
  isUpdating: false,
  commentUserJwt: null as string | null,
  /** The member's token at the member service. */
  accessToken: null as string | null,
  /** When the profile's `userJwt` runs out, in milliseconds: by the service's clock, which the phone's need not follow. */
  userTokenExpirationTs: null as number | null,
  /** A service has said that it is over. */
  hasRunOut: false,
  profile: null as Profile | null,
  /** It is as the service gave it. */
  isProfileWhole: false,
  getstreamFeedToken: null as string | null,
  /** What the providers gave on this device's last sign-in with them. */
  facebookToken: null as string | null,
  googleToken: null as string | null,
  /** How far the code for a phone number and the link for an e-mail address have come. */
  otp: NO_OTP,
  forceLogout: false,
  lastLoginMedium: null as LoginMethod | null,

  /** The account of the single sign-on beside which the session began. */
  signOnAccountId: null as string | null,
  /** Where earlier versions of the app kept `userTokenExpirationTs`. */
  accessTokenExpire: null as number | null,
});

const INITIAL_STATE = StateRecord();

export type SessionState = typeof INITIAL_STATE;

/** What earlier versions stored under another name. */
export const persistOutboundTransform = (state: SessionState): SessionState =>
  state.userTokenExpirationTs
    ? state
    : state.merge({ userTokenExpirationTs: state.accessTokenExpire, accessTokenExpire: null });

const idOrNull = optional(id, null);
const numberOrNull = optional(number, null);
const parseTokens = fields({
  commentUserJwt: idOrNull,
  accessToken: idOrNull,
  userTokenExpirationTs: numberOrNull,
  getstreamFeedToken: idOrNull,
  facebookToken: idOrNull,
  googleToken: idOrNull,
  signOnAccountId: idOrNull,
  accessTokenExpire: numberOrNull,
});

function parseStored(stored: SessionState): SessionState {
  const state = stored.merge(parseTokens(stored));
  // Whoever holds a token is a member, even if nothing else is known of him any more.
  const isMember = state.profile !== null || state.accessToken !== null;
  const profile = isMember ? ProfileRecord(optional(parseProfile, {})(state.profile)) : null;
  return persistOutboundTransform(state.set('profile', profile));
}

/** The previous member goes whole: nothing is kept of what the answer leaves out. */
function withMember(state: SessionState, profileData: unknown): SessionState {
  const { profile, ...tokens } = parseMember(profileData);
  return state.merge({
    ...tokens,
    hasRunOut: false,
    profile: ProfileRecord(profile),
    isProfileWhole: true,
  });
}

const withPhone = (
  state: SessionState,
  status: PhoneOtp['status'],
  changes: Partial<PhoneOtp> = {},
) =>
  state.set('otp', {
    ...state.otp,
    phone: { ...state.otp.phone, status, errorCode: 0, ...changes },
  });

const withEmail = (
  state: SessionState,
  status: EmailOtp['status'],
  changes: Partial<EmailOtp> = {},
) => state.set('otp', { ...state.otp, email: { ...NO_OTP.email, status, ...changes } });

type Way = { method: LoginMethod; authId: string };

/** What reports tell of the way by which a member came. */
const cameBy = ({ method, authId }: Way) => ({
  lastLoginMedium: method,
  ...(method === 'facebook' && { facebookToken: authId }),
  ...(method === 'google' && { googleToken: authId }),
});

const BINDING = { fetching: true, error: false, bindFailed: false };
const BINDING_FAILED = { fetching: false, error: true, bindFailed: true };

/** The session at the member service. `auth` holds the single sign-on, which most of the app asks. */
export const Session = defineSlice(
  {
    key: 'session',
    initial: INITIAL_STATE,
    stored: {
      secret: true,
      transient: ['otp', 'fetching', 'isUpdating', 'isVerifyingEmail'],
      resetIfCorrupt: ['isProfileWhole'],
      read: parseStored,
    },
    resetOn: 'memberLogout',
  },
  (on, sets) => {
    /** The service answered with the member. */
    const answered = (flags: Partial<ReturnType<SessionState['toObject']>>) =>
      on(
        (profileData: unknown) => ({ profileData }),
        (state, { profileData }) => withMember(state, profileData).merge(flags),
      );
    const ended = (flags: Partial<ReturnType<SessionState['toObject']>>) =>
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
      /** The way is told once more: with another member who was here before, the store has lost it. */
      loginSuccess: on(
        (profileData: unknown, way?: Way) => ({ profileData, way }),
        (state, { profileData, way }) =>
          withMember(state, profileData).merge({
            ...(way && cameBy(way)),
            loginSuccess: true,
            fetching: false,
          }),
      ),
      loginError: ended({ fetching: false, loginFail: true }),
      /** Ends a sign-in whose success came another way. */
      redirectLogin: on(),

      /** A member has signed in and the tokens are here: who keeps something of him takes it up now. */
      memberArrived: on((bookmarks: readonly unknown[]) => ({ bookmarks })),

      resetPasswordRequest: on(
        (token: string, password: string) => ({ token, password }),
        (state) =>
          state.merge({ fetching: true, resetPasswordSuccess: false, resetPasswordFail: false }),
      ),
      resetPasswordSuccess: answered({ fetching: false, resetPasswordSuccess: true }),
      resetPasswordError: ended({ fetching: false, resetPasswordFail: true }),
      /** No answer came: it may be set. */
      resetPasswordLost: ended({ fetching: false }),

      setFacebookToken: sets('facebookToken'),
      setGoogleToken: sets('googleToken'),
      bindSocialLoginRequest: on(
        (method: LoginMethod, accessToken: string) => ({ method, accessToken }),
        (state) => state.merge(BINDING),
      ),
      bindSocialLoginSuccess: answered({ loginSuccess: true, fetching: false }),
      bindSocialLoginError: ended(BINDING_FAILED),
      unbindLoginRequest: on(
        (method: LoginMethod) => ({ method }),
        (state) => state.merge(BINDING),
      ),
      unbindLoginSuccess: answered({ loginSuccess: true, fetching: false }),
      unbindLoginError: ended(BINDING_FAILED),

      /** `isCheckUsed` "1" refuses a number that another member has. */
      requestPhoneOtpRequest: on(
        (action: PhoneOtpAction, phoneNumber: string, isCheckUsed?: '0' | '1') => ({
          action,
          phoneNumber,
          isCheckUsed,
        }),
        (state, { action }) => {
          const isMerge = action === 'merge';
          // The offer to merge stays open while its code is asked for.
          return withPhone(state, 'requesting', {
            isMerge,
            errorCode: isMerge ? state.otp.phone.errorCode : 0,
          });
        },
      ),
      requestPhoneOtpSuccess: on(
        (isUncertain = false) => ({ isUncertain }),
        (state, { isUncertain }) => withPhone(state, 'sent', { isUncertain }),
      ),
      requestPhoneOtpError: on(
        (errorCode: number) => ({ errorCode }),
        (state, { errorCode }) => withPhone(state, 'requestError', { errorCode }),
      ),
      verifyPhoneOtpRequest: on(
        (phoneNumber: string, verificationCode: string) => ({ phoneNumber, verificationCode }),
        (state) => withPhone(state, 'validating'),
      ),
      verifyPhoneOtpSuccess: on(
        (profileData: unknown) => ({ profileData }),
        (state, { profileData }) =>
          withPhone(
            withMember(state, profileData),
            parseNextSteps(profileData).isMerge ? 'mergeSuccess' : 'validateSuccess',
          ),
      ),
      verifyPhoneOtpError: on(
        (errorCode: number | null) => ({ errorCode }),
        (state, { errorCode }) =>
          withPhone(state, isMergeError(errorCode) ? 'mergeError' : 'validateError', { errorCode }),
      ),
      verifyPhoneOtpLost: on(
        (lostCode: string) => ({ lostCode }),
        (state, { lostCode }) => withPhone(state, 'validateLost', { lostCode }),
      ),

      requestEmailOtpRequest: on(
        (action: EmailOtpAction, email: string) => ({ action, email }),
        (state) => withEmail(state, 'requesting'),
      ),
      /** The screen goes on saying that the link was sent. */
      resendRequestEmailOtpRequest: on((action: EmailOtpAction, email: string) => ({
        action,
        email,
      })),
      requestEmailOtpSuccess: on(
        (isUncertain = false) => ({ isUncertain }),
        (state, { isUncertain }) => withEmail(state, 'sent', { isUncertain }),
      ),
      requestEmailOtpError: on(
        (errorCode = 0) => ({ errorCode }),
        (state, { errorCode }) => withEmail(state, 'error', { errorCode }),
      ),
      requestPasswordLinkError: on(undefined, (state) => withEmail(state, 'passwordError')),
      verifyEmailRequest: on(
        (emailToken: string) => ({ emailToken }),
        (state) =>
          state.merge({
            isVerifyingEmail: true,
            verifyEmailSuccess: false,
            verifyEmailError: false,
          }),
      ),
      verifyEmailSuccess: answered({
        isVerifyingEmail: false,
        verifyEmailSuccess: true,
        verifyEmailError: false,
      }),
      verifyEmailError: ended({
        isVerifyingEmail: false,
        verifyEmailSuccess: false,
        verifyEmailError: true,
      }),
      resetOtp: on(undefined, (state) => state.set('otp', NO_OTP)),

      /** Without parameters it only asks for the profile anew. */
      updateProfileRequest: on(
        (profileParams: ProfileParams = {}) => ({ profileParams }),
        (state) => state.merge({ isUpdating: true, error: false, loginFail: false }),
      ),
      updateProfileSuccess: answered({ isUpdating: false, error: false }),
      updateProfileError: ended({ isUpdating: false, error: true }),

      logout: on(),
      logoutSuccess: on(),
      clearSession: on(undefined, () => INITIAL_STATE),
      getAccountStatus: on(),
      getAccountStatusSuccess: sets('forceLogout'),
      joinSignOn: sets('signOnAccountId'),

      updateAccessToken: sets('accessToken'),
      updateUserTokenExpirationTs: on(
        (userTokenExpirationTs: number) => ({ userTokenExpirationTs }),
        (state, { userTokenExpirationTs }) =>
          state.merge({ userTokenExpirationTs, hasRunOut: false }),
      ),
      runOut: on(undefined, (state) => state.set('hasRunOut', true)),
      updateProfileFields: on(
        (updatingData: Partial<ReturnType<Profile['toObject']>>) => ({ updatingData }),
        (state, { updatingData }) =>
          state.update('profile', (profile) => profile?.merge(updatingData) ?? null),
      ),
    };
  },
);

export const { Actions: SessionActions } = Session;

/** Why a code is asked for. */
type PhoneOtpAction = 'bind' | 'verify' | 'change' | 'authenticate' | 'merge';
export type EmailOtpAction = 'bind' | 'verify' | 'change' | 'authenticate' | 'forget_password';

/** The fields that change, by the service's names. */
type ProfileParams = Partial<
  Record<'first_name' | 'last_name' | 'accept_tnc' | 'district' | 'district_extra', string>
>;

declare module '@/Store/state' {
  interface StoreState {
    session: SessionState;
  }
}
