import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';
import { readMember } from './readMember';

/** The member as the member service knows them; of someone unknown it holds nothing. */
export const ProfileRecord = defineRecord('ProfileRecord', readMember({}).profile);

export type Profile = ReturnType<typeof ProfileRecord>;

export const StateRecord = defineRecord('SessionStateRecord', {
  profile: null as Profile | null,
  /** The member's token at the member service. */
  accessToken: null as string | null,
  /** When the profile's `userJwt` runs out, in milliseconds. */
  userTokenExpirationTs: null as number | null,
  commentUserJwt: null as string | null,
  getstreamFeedToken: null as string | null,
  /** The account of the single sign-on beside which the session began. */
  signOnAccountId: null as string | null,
});

const INITIAL_STATE = StateRecord();

/** The session at the member service. `auth` holds the single sign-on, which most of the app asks. */
export const Session = defineSlice(
  { key: 'session', initial: INITIAL_STATE, stored: { secret: true }, clearedBy: ['logout'] },
  (on) => ({
    loginSuccess: on(
      (profileData: unknown) => ({ profileData }),
      (state, { profileData }) => {
        const { profile, ...tokens } = readMember(profileData);
        return state.merge({ ...tokens, profile: ProfileRecord(profile) });
      },
    ),
    logout: on(),
    logoutSuccess: on(),
    clearSession: on(undefined, () => INITIAL_STATE),
    joinSignOn: on(
      (signOnAccountId: string | null) => ({ signOnAccountId }),
      (state, { signOnAccountId }) => state.set('signOnAccountId', signOnAccountId),
    ),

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
  }),
);

export const { Types: SessionTypes, Actions: SessionActions } = Session;

export type SessionState = typeof INITIAL_STATE;

declare module '@/Store/state' {
  interface StoreState {
    session: SessionState;
  }
}
