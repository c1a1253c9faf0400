import type { SignIn } from '@/Backend/accountSlot';
import { fields, id, number, optional } from '@/Backend/parsers';
import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';
import { generateAccountId } from './AuthSelectors';

/** What the sign-in page hands over. */
export type SignInAnswer = {
  authorization?: string | null;
  refreshToken?: string | null;
};

const AuthRecord = defineRecord('AuthRecord', {
  /** The token of the single sign-on. Who holds one is signed in. */
  authorization: null as string | null,
  refreshToken: null as string | null,
  accountId: null as string | null,
  /** How many authors the reader follows. */
  followCount: null as number | null,
  /** How many readers follow this one. */
  fanCount: null as number | null,
});

const INITIAL_STATE = AuthRecord();

const idOrNull = optional(id, null);
const countOrNull = optional(number, null);
const parseStored = fields({
  authorization: idOrNull,
  refreshToken: idOrNull,
  accountId: idOrNull,
  followCount: countOrNull,
  fanCount: countOrNull,
});

/** The token says whose it is, also to an app that was closed in the midst of a sign-in. */
const withAccountId = (state: typeof INITIAL_STATE) =>
  state.set('accountId', state.accountId ?? generateAccountId(state));

export const Auth = defineSlice(
  {
    key: 'auth',
    initial: INITIAL_STATE,
    stored: { secret: true, read: (state) => withAccountId(state.merge(parseStored(state))) },
    resetOn: 'ssoLogout',
  },
  (on, sets) => ({
    authLogIn: on((authResp: SignInAnswer) => ({ authResp })),
    authLogout: on(),
    /** What "sign out" means to the reader: it ends the member session too. */
    signOut: on(),
    /** A service has refused what it was shown of the reader. `text` tells him so in its own words. */
    refuseReader: on((signIns: readonly SignIn[], text?: string) => ({ signIns, text })),

    updateAuthToken: on(
      (authObj: SignInAnswer) => ({ authObj }),
      // The requests that begin now remember whose they are.
      (state, { authObj: { authorization = null, refreshToken = null } }) =>
        withAccountId(state.merge({ authorization, refreshToken, accountId: null })),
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
