import { defineClient, post } from './client';
import { memberToken } from './memberToken';
import { anything, fields, optional, type Read, record } from './read';

/** What each service gave, by its name. Kept as it came: web pages are handed the whole. */
export const serviceTokens = record(optional(record(anything), null));
export type ServiceTokens = Read.Of<typeof serviceTokens>;

export const AuthApi = defineClient(
  { baseUrl: 'AUTH_API_BASE_URL' },
  {
    /** Exchanges the member's JWT for the tokens of the other services. */
    generateTokens: () =>
      post('auth/generateTokens', {
        json: (state) => ({ userJwt: memberToken.held(state) }),
        token: { ...memberToken, isRefused: ({ status }) => status === 401 },
        read: fields({ items: serviceTokens }),
      }),
  },
);
