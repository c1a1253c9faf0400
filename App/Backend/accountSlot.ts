import type { Action } from '@/Store/action';
import { createSlot } from '@/Store/slot';
import type { StoreState } from '@/Store/state';

/** The user can be signed in with single sign-on (SSO), as a member, or both. */
export type SignIn = 'sso' | 'member';
export type SignInScope = SignIn | 'both';

/** Functions that return the account data for requests, such as tokens. `App/Account/` provides them. */
export const accountSlot = createSlot<{
  /** Identifies the user by the account ID, or by the token if the account ID is unknown. Returns null for a guest. */
  getAccountIdOrToken(signIn: SignIn, state: StoreState): string | null;
  /** Whether the user is signed in as a member and no server has rejected the session. */
  isMember(state: StoreState): boolean;
  /** The member's JWT, which the app exchanges for the service tokens. Undefined without a member profile. */
  userJwt(state: StoreState): string | null | undefined;
  accessToken(state: StoreState): string | null;
  authorization(state: StoreState): string | null;
  /** The token that identifies the member to the comment service. */
  commentToken(state: StoreState): string | null;
  /** Returns the action that ends the user's session after a server has rejected the session's token. */
  endSignIn(scope: SignInScope, message?: string): Action;
  /** Returns the actions that store renewed tokens. A missing token keeps its current value. */
  updateTokens(tokens: { userJwt?: string; accessToken?: string }): readonly Action[];
}>({
  getAccountIdOrToken: () => null,
  isMember: () => false,
  userJwt: () => undefined,
  accessToken: () => null,
  authorization: () => null,
  commentToken: () => null,
  endSignIn: () => ({ type: 'REFUSED' }),
  updateTokens: () => [],
});
