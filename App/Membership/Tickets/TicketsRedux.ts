import type { Parser } from '@/Backend/parsers';
import { defineSlice } from '@/Store/slice';
import type { parseTicketOrderPage, TicketOrder } from './TicketOrder';

/** The service keeps events to come apart from those of the past. */
export type TicketType = 'active' | 'expired';

export type TicketOrderPage = Parser.Output<typeof parseTicketOrderPage> & { type: TicketType };

const INITIAL_STATE = {
  fetchingTicketsByUser: false,
  /** Why the last request failed: nobody knows what else there is. */
  problem: null as string | null,
  /** In the order in which they came; those to come before the first of the past. */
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
    /** Asks for whatever page comes next. */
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

/** Each once: between two pages the service may have moved some. */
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
