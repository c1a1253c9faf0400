import { GTMLoginMethod } from '@/Analytics/GTMConstants';
import { getJwtExpTsInMS } from '@/Backend/JwtUtils';
import type { Action } from '@/Store/action';
import { SessionActions, type SessionState } from './SessionRedux';

/** Whether there is a member session that no server has rejected. */
export const hasMemberSession = ({ profile, isExpired }: SessionState): boolean =>
  Boolean(profile?.userJwt) && !isExpired;

type RenewedTokens = { userJwt?: string; accessToken?: string };

/** Returns the actions that store renewed tokens. Tokens that were not renewed stay unchanged. */
export const createTokenUpdateActions = ({ userJwt, accessToken }: RenewedTokens): Action[] => [
  ...(userJwt
    ? [
        SessionActions.updateProfileFields({ userJwt }),
        SessionActions.updateUserTokenExpirationTs(getJwtExpTsInMS(userJwt)),
      ]
    : []),
  ...(accessToken ? [SessionActions.updateAccessToken(accessToken)] : []),
];

/** Returns a default name: the prefix and a random number from `min` to `max`, inclusive. */
export const generateAlias = (prefix: string, min: number, max: number): string =>
  prefix + (min + Math.floor(Math.random() * (max - min + 1)));

/** Returns the name that Google Tag Manager uses for the member's login method. */
export function handleLoginMethodConversionToGTM(session: SessionState) {
  const { facebookToken, googleToken, profile } = session;
  if (facebookToken) return GTMLoginMethod.FACEBOOK;
  if (googleToken) return GTMLoginMethod.GOOGLE;
  if (profile?.email) return GTMLoginMethod.EMAIL;
  return profile?.phone ? GTMLoginMethod.PHONE : null;
}
