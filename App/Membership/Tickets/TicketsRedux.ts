import type { Parser } from '@/Backend/parsers';
import { defineSlice } from '@/Store/slice';
import type { parseTicketOrderPage, TicketOrder } from './TicketOrder';

/** The tickets for upcoming or past events. The server returns them separately. */
export type TicketType = 'active' | 'expired';

export type TicketOrderPage = Parser.Output<typeof parseTicketOrderPage> & { type: TicketType };

const INITIAL_STATE = {
  fetchingTicketsByUser: false,
  /** Why the last request failed. */
  problem: null as string | null,
  /** In loading order: upcoming events, then past ones. */
  ticketsByUser: [] as readonly TicketOrderPage[],
};
type State = typeof INITIAL_STATE;

export const Tickets = defineSlice(
  {
    key: 'ticketing.tickets',
    initial: INITIAL_STATE,
    prefix: 'T_TICKETS_',
    resetOn: 'memberLogout',
  },
  (on) => ({
    resetTicketsByUser: on(undefined, () => INITIAL_STATE),
    /** Requests the next page. */
    ticketsByUserRequest: on(
      (startOfTodayDateTime: string, pageSize: number) => ({ startOfTodayDateTime, pageSize }),
      (state) => ({ ...state, fetchingTicketsByUser: true, problem: null }),
    ),
    ticketsByUserSuccess: on(
      (data: readonly TicketOrderPage[]) => ({ data }),
      (state, { data }) => ({
        ...state,
        fetchingTicketsByUser: false,
        ticketsByUser: [...state.ticketsByUser, ...data],
      }),
    ),
    ticketsByUserFailure: on(
      (problem: string) => ({ problem }),
      (state, { problem }) => ({ ...state, fetchingTicketsByUser: false, problem }),
    ),
  }),
);

export const { Actions: TicketsActions } = Tickets;

/** Returns the orders without duplicates. If the list changes between requests, an order can be on two pages. */
export function getTicketOrders(pages: readonly TicketOrderPage[]): readonly TicketOrder[] {
  const bySession = new Map<string, TicketOrder>();
  for (const order of pages.flatMap(({ data }) => data)) {
    if (!bySession.has(order.sessionId)) bySession.set(order.sessionId, order);
  }
  return [...bySession.values()];
}

declare module '@/Store/state' {
  interface StoreState {
    ticketing: TicketingState;
  }
  interface TicketingState {
    tickets: State;
  }
}
