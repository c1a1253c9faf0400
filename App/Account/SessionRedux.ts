import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';

/** The member as the member service knows them. */
export const ProfileRecord = defineRecord('ProfileRecord', {
  userId: null as string | null,
  authId: null as string | null,
  accountId: null as string | null,
  name: null as string | null,
  /** The nickname. */
  firstName: null as string | null,
  lastName: null as string | null,
  avatar: null as string | null,
  phone: null as PhoneLogin | null,
  gender: null as string | null,
  email: null as EmailLogin | null,
  dob: null as string | null,
  district: null as string | null,
  districtExtra: null as string | null,
  logins: [] as readonly Login[],
  isEdmSubscribed: false,
  isNewAccount: true,
  /** Names the member to the other services. */
  userJwt: null as string | null,
  referral: null as Referral | null,
});

export type Profile = ReturnType<typeof ProfileRecord>;
export type PhoneLogin = { nationalNumber: string; countryCode: string; isVerified: boolean };
export type EmailLogin = { address: string; isVerified: boolean };
export type Referral = {
  code: string;
  codeUsedCount: number;
  isBeingReferred: boolean;
  link: string;
};
export type Login = {
  method: string;
  auth_id: string | null;
  verified: boolean;
  national_number: string | null;
  country_code: string | null;
};

export const StateRecord = defineRecord('SessionStateRecord', {
  commentUserJwt: null as string | null,
  accessToken: null as string | null,
  /** When the member's JWT runs out, in milliseconds. */
  userTokenExpirationTs: null as number | null,
  profile: null as Profile | null,
  getstreamFeedToken: null as string | null,
});

export const INITIAL_STATE = StateRecord();

/** The member session of the older sign-in; `auth` holds the single sign-on. */
export const Session = defineSlice(
  { key: 'session', initial: INITIAL_STATE, stored: { secret: true } },
  (on) => ({
    updateAccessToken: on(
      (accessToken: string | null) => ({ accessToken }),
      (state, { accessToken }) => state.set('accessToken', accessToken),
    ),
    updateUserTokenExpirationTs: on(
      (userTokenExpirationTs: number) => ({ userTokenExpirationTs }),
      (state, { userTokenExpirationTs }) =>
        state.set('userTokenExpirationTs', userTokenExpirationTs),
    ),
    updateProfileFields: on(
      (updatingData: Partial<ReturnType<Profile['toObject']>>) => ({ updatingData }),
      (state, { updatingData }) =>
        state.update('profile', (profile) => profile?.merge(updatingData) ?? null),
    ),
    clearSession: on(undefined, () => INITIAL_STATE),
  }),
);

export const { Types: SessionTypes, Actions: SessionActions } = Session;

export type SessionState = typeof INITIAL_STATE;

declare module '@/Store/state' {
  interface StoreState {
    session: SessionState;
  }
}
