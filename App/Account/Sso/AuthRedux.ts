import type { SignIn } from '@/Backend/accountSlot';
import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';
import { generateAccountId } from './AuthSelectors';

/** The tokens of the SSO session, as the sign-in page sends them. */
export type SsoTokens = {
  authorization?: string | null;
  refreshToken?: string | null;
};

const AuthRecord = defineRecord('AuthRecord', {
  /** The SSO token. The user is signed in while it is set. */
  authorization: null as string | null,
  refreshToken: null as string | null,
  accountId: null as string | null,
  /** The number of authors that the user follows. */
  followCount: null as number | null,
  /** The number of users who follow this user. */
  fanCount: null as number | null,
});

const INITIAL_STATE = AuthRecord();

export const Auth = defineSlice(
  {
    key: 'auth',
    initial: INITIAL_STATE,
    stored: { secret: true },
    resetOn: 'ssoLogout',
  },
  (on, sets) => ({
    authLogIn: on((authResp: SsoTokens) => ({ authResp })),
    authLogout: on(),
    /** Signs the user out: ends both the SSO session and the member session. */
    signOut: on(),
    /** Ends the sessions in `signIns` after a server has rejected a token. `text` replaces the default message. */
    tokenRejected: on((signIns: readonly SignIn[], text?: string) => ({ signIns, text })),

    updateAuthToken: on(
      (authObj: SsoTokens) => ({ authObj }),
      // Replace `accountId` together with the token. Otherwise the API client drops requests that start in between.
      (state, { authObj: { authorization = null, refreshToken = null } }) =>
        state.merge({
          authorization,
          refreshToken,
          accountId: generateAccountId({ authorization }),
        }),
    ),
    updateAccountId: sets('accountId'),
    updateFollowCount: sets('followCount'),
    updateFanCount: sets('fanCount'),
  }),
);

export const { Actions: AuthActions } = Auth;

export type AuthState = typeof INITIAL_STATE;

declare module '@/Store/state' {
  interface StoreState {
    auth: AuthState;
  }
}
