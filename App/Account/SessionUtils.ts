import { getJwtExpTsInMS } from '@/Backend/JwtUtils';
import type { Action } from '@/Store/action';
import { SessionActions, type SessionState } from './SessionRedux';

/** The member session can be used: unlike the sign-in of `auth`, it ends when its token runs out. */
export const hasMemberSession = ({ profile, userTokenExpirationTs }: SessionState): boolean =>
  Boolean(profile?.userJwt) && (userTokenExpirationTs ?? 0) > Date.now();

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
