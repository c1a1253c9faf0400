import { decodeJwt } from '@/Backend/JwtUtils';
import type { AuthState, SsoTokens } from './AuthRedux';

/** Whether there is an SSO session. An expired token counts as a session until a server rejects the token. */
export const hasSsoSession = (auth: AuthState): boolean => Boolean(auth.authorization);

/** The account ID of the SSO session. `memberIdSelector` returns the ID of the member session. */
export const getSsoAccountId = (auth: AuthState): string | null => auth.accountId || null;

export const hasToken = (tokens: SsoTokens | null | undefined): tokens is SsoTokens =>
  Boolean(tokens?.authorization);

/** Reads the account ID from the token. */
export function generateAccountId({ authorization }: SsoTokens): string | null {
  const { uId } = decodeJwt(authorization);
  return uId ? String(uId) : null;
}
