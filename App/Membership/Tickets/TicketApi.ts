import { defineClient, get } from '@/Backend/client';
import type { ApiResponse, Fields } from '@/Backend/http';
import { isJwtExpired, isTokenExpired } from '@/Backend/JwtUtils';
import { fields, number, optional } from '@/Backend/parsers';
import { tokenSelector } from '@/Backend/ServiceTokenSelectors';
import { waitForServiceTokens } from '@/Backend/TokenSagas';
import { type SagaGenerator, select } from '@/Store/effects';
import { parseTicketOrderPage } from './TicketOrder';

const ticketTokenSelector = tokenSelector('ticketing');

/** The server would reject an expired token, which signs the member out. */
function* renewExpiredToken(): SagaGenerator {
  const token = yield* select(ticketTokenSelector);
  if (!token || isJwtExpired(token)) yield* waitForServiceTokens();
}

const parseError = fields({ error: optional(fields({ code: number }), null) });

/** The server sends this code with any status. */
const isTicketTokenInvalid = ({ data }: ApiResponse) =>
  optional(parseError, null)(data)?.error?.code === 4006;

const TicketApi = defineClient(
  {
    baseUrl: 'TICKET_API_BASE_URL',
    headers(state): Record<string, string> {
      const token = ticketTokenSelector(state);
      return token ? { Authorization: `Bearer ${token}` } : {};
    },
    retry: false,
    token: {
      signIn: 'member',
      getToken: ticketTokenSelector,
      ensureValid: renewExpiredToken,
      isRejected: (response) => isTokenExpired(response) || isTicketTokenInvalid(response),
      refresh: waitForServiceTokens,
      // If the member session stayed, so would the token, and the server would reject it after each new SSO sign-in.
      endedSignIn: 'both',
    },
  },
  {
    getTicketsByUser: (params: Fields) => get('tickets', { params, parse: parseTicketOrderPage }),
  },
);

export const ticketApi = TicketApi.create();
