import type { StoreState } from '@/Store/state';

/** The account as the member service names it; `AuthSelectors` has that of the single sign-on. */
export const memberIdSelector = ({ session }: StoreState) => session.profile?.accountId ?? null;
