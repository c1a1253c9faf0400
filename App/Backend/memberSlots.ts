import type { Action } from '@/Store/action';
import { slot } from '@/Store/slot';
import type { StoreState } from '@/Store/state';

/** What the backend needs of the account, which fills it where it plugs itself in. */
export const memberSlots = slot<{
  /** A member session is held and has not run out. */
  isLoggedIn(state: StoreState): boolean;
  /** What the service tokens are given for; undefined while no member profile is held. */
  userJwt(state: StoreState): string | null | undefined;
  accessToken(state: StoreState): string | null;
  /** The token of the sign-in that `signOut` ends. */
  authorization(state: StoreState): string | null;
  /** Names the member to the comment service. */
  commentToken(state: StoreState): string | null;
  signOut(): Action;
  /** Stores what an exchange of the service tokens renewed; what it did not stays as it is. */
  renew(tokens: { userJwt?: string; accessToken?: string }): readonly Action[];
}>({
  isLoggedIn: () => false,
  userJwt: () => undefined,
  accessToken: () => null,
  authorization: () => null,
  commentToken: () => null,
  signOut: () => ({ type: 'AUTH_LOGOUT' }),
  renew: () => [],
});
