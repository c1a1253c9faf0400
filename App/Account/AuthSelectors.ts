import { decodeJwt } from '@/Backend/JwtUtils';
import type { StoreState } from '@/Store/state';
import type { AuthState, SignInAnswer } from './AuthRedux';

/** The sign-in test of most of the app. A token that has run out still counts. */
export const isLoggedIn = (auth: AuthState): boolean => Boolean(auth.authorization);

export const getAccountId = (auth: AuthState): string | null => auth.accountId || null;

export const hasToken = (answer: SignInAnswer | null | undefined): answer is SignInAnswer =>
  Boolean(answer?.authorization);

/** The account id that the token itself names. */
export function generateAccountId({ authorization }: SignInAnswer): string | null {
  const { uId } = decodeJwt(authorization);
  return uId ? String(uId) : null;
}

export const accountIdSelector = ({ auth }: StoreState) => generateAccountId(auth);
