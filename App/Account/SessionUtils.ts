import { GTMLoginMethod } from '@/Analytics/GTMConstants';
import { getJwtExpTsInMS } from '@/Backend/JwtUtils';
import type { Action } from '@/Store/action';
import type { StoreState } from '@/Store/state';
import { isLoggedIn } from './AuthSelectors';
import { SessionActions, type SessionState } from './SessionRedux';

/** The member session can be used: unlike the sign-in of `auth`, it ends when its token runs out. */
export const hasMemberSession = ({ profile, userTokenExpirationTs }: SessionState): boolean =>
  Boolean(profile?.userJwt) && (userTokenExpirationTs ?? 0) > Date.now();

/** By the single sign-on or as a member: who has only one of them must not be asked for ever. */
export const isSignedIn = ({ auth, session }: StoreState): boolean =>
  isLoggedIn(auth) || hasMemberSession(session);

/** Somebody can be signed out. A member's session that has run out still shows what is his, and pays with it. */
export const isReaderHeld = ({ auth, session }: StoreState): boolean =>
  isLoggedIn(auth) || session.profile !== null;

type Renewed = { userJwt?: string; accessToken?: string };

/** Stores the tokens that were renewed; the others stay. */
export const renewSession = ({ userJwt, accessToken }: Renewed): Action[] => [
  ...(userJwt
    ? [
        SessionActions.updateProfileFields({ userJwt }),
        SessionActions.updateUserTokenExpirationTs(getJwtExpTsInMS(userJwt)),
      ]
    : []),
  ...(accessToken ? [SessionActions.updateAccessToken(accessToken)] : []),
];

/** A name for who has not chosen one yet: the prefix and a number from `min` to `max`. */
export const generateAlias = (prefix: string, min: number, max: number): string =>
  prefix + (min + Math.floor(Math.random() * (max - min + 1)));

/** How the member signs in, as the tag manager names it. */
export function handleLoginMethodConversionToGTM(session: SessionState) {
  const { facebookToken, googleToken, profile } = session;
  if (facebookToken) return GTMLoginMethod.FACEBOOK;
  if (googleToken) return GTMLoginMethod.GOOGLE;
  if (profile?.email) return GTMLoginMethod.EMAIL;
  return profile?.phone ? GTMLoginMethod.PHONE : null;
}
