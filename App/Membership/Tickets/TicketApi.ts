import { defineClient, get } from '@/Backend/client';
import type { ApiResponse, Fields } from '@/Backend/http';
import { isTokenExpired } from '@/Backend/JwtUtils';
import { fields, number, optional } from '@/Backend/read';
import { tokenSelector } from '@/Backend/ServiceTokenSelectors';
import { readTicketOrderPage } from './TicketOrder';

const ticketToken = tokenSelector('ticketing');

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
      isRefused: (response) => isTokenExpired(response) || isTicketTokenInvalid(response),
      // It would stay as long as the member session, and be refused after each new sign-on.
      ends: 'both',
    },
  },
  {
    getTicketsByUser: (params: Fields) => get('tickets', { params, read: readTicketOrderPage }),
  },
);

export const ticketApi = TicketApi.create();
