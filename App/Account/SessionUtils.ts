import type { SessionState } from './SessionRedux';

/** The member session can be used: unlike the sign-in of `auth`, it ends when its token runs out. */
export const isLoggedIn = ({ profile, userTokenExpirationTs }: SessionState): boolean =>
  Boolean(profile?.userJwt) && (userTokenExpirationTs ?? 0) > Date.now();
