import { defineClient, get } from '@/Backend/client';
import { memberToken } from '@/Backend/memberToken';

/** The API that returns whether the publisher has ended the member's session. */
export const AccountsApi = defineClient(
  {
    baseUrl: 'ACCOUNTS_API_BASE_URL',
    // This API expects the token without the prefix "Bearer".
    headers: ({ session: { profile } }): Record<string, string> =>
      profile?.userJwt ? { Authorization: profile.userJwt } : {},
    token: memberToken,
    retry: false,
  },
  { accountStatus: () => get('accounts/status') },
);
