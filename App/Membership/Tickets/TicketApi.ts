import { defineClient, get } from '@/Backend/client';
import type { ApiResponse, Fields } from '@/Backend/http';
import { isJwtExpired, isTokenExpired } from '@/Backend/JwtUtils';
import { fields, number, optional } from '@/Backend/parsers';
import { tokenSelector } from '@/Backend/ServiceTokenSelectors';
import { waitForServiceTokens } from '@/Backend/TokenSagas';
import { type SagaGenerator, select } from '@/Store/effects';
import { parseTicketOrderPage } from './TicketOrder';

const ticketTokenSelector = tokenSelector('ticketing');

/** Fetches a new ticket token if the token is missing or has expired. */
function* renewExpiredToken(): SagaGenerator {
  const token = yield* select(ticketTokenSelector);
  if (!token || isJwtExpired(token)) yield* waitForServiceTokens();
}

const parseError = fields({ error: optional(fields({ code: number }), null) });

/** Whether the server has rejected the ticket token. The error code is reliable, the HTTP status is not. */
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
      // Delete the rejected token with a complete sign-out. Otherwise the token would end the next session, too.
      endedSignIn: 'both',
    },
  },
  {
    getTicketsByUser: (params: Fields) => get('tickets', { params, parse: parseTicketOrderPage }),
  },
);

export const ticketApi = TicketApi.create();
