import type { Action } from '@/Store/action';
import { createSlot } from '@/Store/slot';
import type { StoreState } from '@/Store/state';

/** The reader's two sign-ins: the single sign-on, and the session at the member service. */
export type SignIn = 'sso' | 'member';

/** What a service ends that refuses the reader's token: one sign-in, or both. */
export type SignInScope = SignIn | 'both';

/** What the backend needs of the account, which fills it where it plugs itself in. */
export const accountSlot = createSlot<{
  /** Whose sign-in is held: a renewed token is the same person's. Null for a guest. */
  getSignInOwner(signIn: SignIn, state: StoreState): string | null;
  /** A member session is held, and no service has said that it is over. */
  isMember(state: StoreState): boolean;
  /** What the service tokens are given for; undefined while no member profile is held. */
  userJwt(state: StoreState): string | null | undefined;
  accessToken(state: StoreState): string | null;
  authorization(state: StoreState): string | null;
  /** Names the member to the comment service. */
  commentToken(state: StoreState): string | null;
  endSignIn(refusal: SignInScope, text?: string): Action;
  /** Stores what an exchange of the service tokens renewed; what it did not stays as it is. */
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
