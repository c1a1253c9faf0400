import type { StoreState } from '@/Store/state';

/** The account ID of the member session. `getSsoAccountId` returns the ID of the SSO session. */
export const memberIdSelector = ({ session }: StoreState) => session.profile?.accountId ?? null;
