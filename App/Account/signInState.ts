import type { StoreState } from '@/Store/state';
import { hasMemberSession } from './Member/SessionUtils';
import { isSignedOn } from './SignOn/AuthSelectors';

/**
 * Who is reading. The single sign-on and the member session begin and end apart; what depends on both asks here.
 *
 * | single sign-on | member session | he is                                       |
 * | -------------- | -------------- | ------------------------------------------- |
 * | no             | none           | a guest                                     |
 * | yes            | none           | signed on; a phone number makes him a member |
 * | either         | valid          | a member                                    |
 * | either         | run out        | a member who has to show himself again      |
 */
export type SignInState = 'guest' | 'signedOn' | 'member' | 'lapsedMember';

export function getSignInState({ auth, session }: StoreState): SignInState {
  if (hasMemberSession(session)) return 'member';
  if (session.profile) return 'lapsedMember';
  return isSignedOn(auth) ? 'signedOn' : 'guest';
}

/** By the single sign-on or as a member: who has only one of them must not be asked for ever. */
export const isSignedIn = ({ auth, session }: StoreState): boolean =>
  isSignedOn(auth) || hasMemberSession(session);

export const isGuest = (state: StoreState): boolean => getSignInState(state) === 'guest';
