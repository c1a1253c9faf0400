import type { Action } from '@/Store/action';
import { createSlot } from '@/Store/slot';
import type { StoreState } from '@/Store/state';

/** The user's two sign-ins: the single sign-on (SSO), and the session of the member service. */
export type SignIn = 'sso' | 'member';
export type SignInScope = SignIn | 'both';

/** What requests need from the account. `App/Account/` provides it. */
export const accountSlot = createSlot<{
  /** Identifies the user of the sign-in, also after the token was renewed. Null for a guest. */
  getSignInOwner(signIn: SignIn, state: StoreState): string | null;
  /** True while a member session is stored that no server has rejected. */
  isMember(state: StoreState): boolean;
  /** Exchanged for the service tokens. Undefined without a member profile. */
  userJwt(state: StoreState): string | null | undefined;
  accessToken(state: StoreState): string | null;
  authorization(state: StoreState): string | null;
  /** Identifies the member to the comment service. */
  commentToken(state: StoreState): string | null;
  /** Returns the action to dispatch after a server has rejected the token. */
  endSignIn(scope: SignInScope, message?: string): Action;
  /** Returns the actions that store renewed tokens. Missing tokens stay as they are. */
  updateTokens(tokens: { userJwt?: string; accessToken?: string }): readonly Action[];
}>({
  getSignInOwner: () => null,
  isMember: () => false,
  userJwt: () => undefined,
  accessToken: () => null,
  authorization: () => null,
  commentToken: () => null,
  endSignIn: () => ({ type: 'REFUSED' }),
  updateTokens: () => [],
});
