import type { StoreState } from '@/Store/state';
import { hasMemberSession } from './Member/SessionUtils';
import { hasSsoSession } from './Sso/AuthSelectors';

/**
 * The SSO session and the member session start and end independently:
 *
 * | SSO session | member session | state                                                    |
 * | ----------- | -------------- | -------------------------------------------------------- |
 * | no          | none           | `guest`                                                  |
 * | yes         | none           | `ssoOnly`: becomes a member by verifying a phone number  |
 * | yes or no   | valid          | `member`                                                 |
 * | yes or no   | expired        | `expiredMember`: has to sign in as a member again        |
 */
export type SignInState = 'guest' | 'ssoOnly' | 'member' | 'expiredMember';

export function getSignInState({ auth, session }: StoreState): SignInState {
  if (hasMemberSession(session)) return 'member';
  if (session.profile) return 'expiredMember';
  return hasSsoSession(auth) ? 'ssoOnly' : 'guest';
}

/** Whether the user has an SSO session, a member session or both. */
export const isSignedIn = ({ auth, session }: StoreState): boolean =>
  hasSsoSession(auth) || hasMemberSession(session);

export const isGuest = (state: StoreState): boolean => getSignInState(state) === 'guest';
