import type { StoreState } from '@/Store/state';

/** The account id of the member session. The SSO session has a different one: `getSsoAccountId`. */
export const memberIdSelector = ({ session }: StoreState) => session.profile?.accountId ?? null;
