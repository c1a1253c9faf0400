import { decodeJwt } from '@/Backend/JwtUtils';
import type { AuthState, SignInAnswer } from './AuthRedux';

/** The sign-in test of most of the app. A token that has run out still counts. */
export const isSignedOn = (auth: AuthState): boolean => Boolean(auth.authorization);

/** His account at the single sign-on; the member service has another one for him, `memberIdSelector`. */
export const getSignOnId = (auth: AuthState): string | null => auth.accountId || null;

export const hasToken = (answer: SignInAnswer | null | undefined): answer is SignInAnswer =>
  Boolean(answer?.authorization);

/** The account id that the token itself names. */
export function generateAccountId({ authorization }: SignInAnswer): string | null {
  const { uId } = decodeJwt(authorization);
  return uId ? String(uId) : null;
}
