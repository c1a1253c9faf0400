import { defineClient, get } from '@/Backend/client';
import { memberToken } from '@/Backend/memberToken';

/** Whether the publisher has ended the member's session. */
export const AccountsApi = defineClient(
  {
    baseUrl: 'ACCOUNTS_API_BASE_URL',
    // The token stands alone, without a word for its scheme.
    headers: ({ session: { profile } }): Record<string, string> =>
      profile?.userJwt ? { Authorization: profile.userJwt } : {},
    token: memberToken,
    retry: false,
  },
  { accountStatus: () => get('accounts/status') },
);
