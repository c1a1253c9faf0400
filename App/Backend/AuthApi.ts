import { defineClient, post } from './client';
import { memberToken } from './memberToken';
import { fields, optional, type Parser, record, unchecked } from './parsers';

/** Parses the tokens of all services, keyed by service. Keeps all fields of a token, because web pages need them. */
const parseServiceTokens = record(optional(record(unchecked), null));
export type ServiceTokens = Parser.Output<typeof parseServiceTokens>;

export const AuthApi = defineClient(
  { baseUrl: 'AUTH_API_BASE_URL' },
  {
    /** Exchanges the member's JWT for one token per service. */
    generateTokens: () =>
      post('auth/generateTokens', {
        retry: true,
        json: (state) => ({ userJwt: memberToken.getToken(state) }),
        token: { ...memberToken, isRejected: ({ status }) => status === 401 },
        parse: fields({ items: parseServiceTokens }),
      }),
  },
);
