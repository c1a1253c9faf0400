import { GTMLoginMethod } from '@/Analytics/GTMConstants';
import { getJwtExpTsInMS } from '@/Backend/JwtUtils';
import type { Action } from '@/Store/action';
import { SessionActions, type SessionState } from './SessionRedux';

/** The member session can be used, as far as the services have said. */
export const hasMemberSession = ({ profile, hasRunOut }: SessionState): boolean =>
  Boolean(profile?.userJwt) && !hasRunOut;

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
