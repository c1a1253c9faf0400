import { defineClient, get } from '@/Backend/client';
import type { ApiResponse, Fields } from '@/Backend/http';
import { hasRunOut, isTokenExpired } from '@/Backend/JwtUtils';
import { fields, number, optional } from '@/Backend/read';
import { tokenSelector } from '@/Backend/ServiceTokenSelectors';
import { awaitServiceTokens } from '@/Backend/TokenSagas';
import { type Steps, select } from '@/Store/effects';
import { readTicketOrderPage } from './TicketOrder';

const ticketToken = tokenSelector('ticketing');

/** One that has run out would be refused, and sign the member out. */
function* renew(): Steps {
  const token = yield* select(ticketToken);
  if (!token || hasRunOut(token)) yield* awaitServiceTokens();
}

const readError = fields({ error: optional(fields({ code: number }), null) });

/** The service says so in the body, whatever the status. */
const isTicketTokenInvalid = ({ data }: ApiResponse) =>
  optional(readError, null)(data)?.error?.code === 4006;

const TicketApi = defineClient(
  {
    baseUrl: 'TICKET_API_BASE_URL',
    headers(state): Record<string, string> {
      const token = ticketToken(state);
      return token ? { Authorization: `Bearer ${token}` } : {};
    },
    retries: false,
    token: {
      of: 'member',
      held: ticketToken,
      renew,
      isRefused: (response) => isTokenExpired(response) || isTicketTokenInvalid(response),
      replace: awaitServiceTokens,
      // It would stay as long as the member session, and be refused after each new sign-on.
      ends: 'both',
    },
  },
  {
    getTicketsByUser: (params: Fields) => get('tickets', { params, read: readTicketOrderPage }),
  },
);

export const ticketApi = TicketApi.create();
