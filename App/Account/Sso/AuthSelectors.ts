import { decodeJwt } from '@/Backend/JwtUtils';
import type { AuthState, SsoTokens } from './AuthRedux';

/** Whether there is an SSO session, which most features require. An expired token counts until a server rejects it. */
export const hasSsoSession = (auth: AuthState): boolean => Boolean(auth.authorization);

/** The account id of the SSO session. The member session has a different one: `memberIdSelector`. */
export const getSsoAccountId = (auth: AuthState): string | null => auth.accountId || null;

export const hasToken = (tokens: SsoTokens | null | undefined): tokens is SsoTokens =>
  Boolean(tokens?.authorization);

/** Reads the account id from the token. */
export function generateAccountId({ authorization }: SsoTokens): string | null {
  const { uId } = decodeJwt(authorization);
  return uId ? String(uId) : null;
}
