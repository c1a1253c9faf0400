import type { Problem } from '@/Backend/http';
import { logError } from '@/Platform/log';
import type { ActionOf } from '@/Store/action';
import { put, race, type SagaGenerator, select, take } from '@/Store/effects';
import { cancelOn, takeLatest } from '@/Store/sagas';
import { ticketApi } from './TicketApi';
import {
  getTicketOrders,
  type TicketOrderPage,
  TicketsActions,
  type TicketType,
} from './TicketsRedux';

const { ticketsByUserRequest, ticketsByUserSuccess, ticketsByUserFailure, resetTicketsByUser } =
  TicketsActions;

type Request = ActionOf<typeof ticketsByUserRequest>;
type PageRequest = { type: TicketType; skip?: number };

function* getTicketsByUser(request: Request): SagaGenerator {
  const next = getNextPageRequest(
    yield* select(({ ticketing }) => ticketing.tickets.ticketsByUser),
  );
  if (!next) return yield* put(ticketsByUserSuccess([]));
  const { result } = yield* race({
    result: fetchTicketPages(next, request),
    // Ignore the response if the list was reset meanwhile.
    isReset: take(resetTicketsByUser),
  });
  if (result) yield* put(ticketsByUserSuccess(result.pages));
  if (result?.problem) yield* put(ticketsByUserFailure(result.problem));
}

/** Returns the request for the next page, or undefined if all pages have loaded. */
function getNextPageRequest(pages: readonly TicketOrderPage[]): PageRequest | undefined {
  const last = pages.at(-1);
  if (!last) return { type: 'active' };
  if (last.pageInfo.hasNext) {
    const loadedOrders = getTicketOrders(pages.filter(({ type }) => type === last.type));
    return { type: last.type, skip: loadedOrders.length };
  }
  return last.type === 'active' ? { type: 'expired' } : undefined;
}

/** The pages that have loaded. `problem` is why a page failed to load. */
type PagesResult = { pages: readonly TicketOrderPage[]; problem: Problem | null };

/** Fetches a page of events. If there are too few upcoming events to fill the page, adds past events. */
function* fetchTicketPages(pageRequest: PageRequest, request: Request): SagaGenerator<PagesResult> {
  const result = yield* fetchTicketPage(pageRequest, request);
  const [page] = result.pages;
  if (!page || page.type === 'expired' || page.pageInfo.hasNext) return result;
  const pageSize = request.pageSize - page.data.length;
  if (pageSize <= 0) return result;
  const expiredPage = yield* fetchTicketPage({ type: 'expired' }, { ...request, pageSize });
  return { pages: [page, ...expiredPage.pages], problem: expiredPage.problem };
}

/** The query parameters for upcoming and past events. Both lists start with the event that is closest to today. */
const queriesByType = {
  active: { sortOrder: 1, dateFilter: 'afterDate' },
  expired: { sortOrder: -1, dateFilter: 'onOrBeforeDate' },
};

function* fetchTicketPage(
  { type, skip }: PageRequest,
  { startOfTodayDateTime, pageSize }: Request,
): SagaGenerator<PagesResult> {
  const { sortOrder, dateFilter } = queriesByType[type];
  const response = yield* ticketApi.getTicketsByUser({
    sortBy: 'start',
    sortOrder,
    [dateFilter]: startOfTodayDateTime,
    skip,
    limit: pageSize,
  });
  if (response.ok) return { pages: [{ ...response.data, type }], problem: null };
  // Don't log the whole response: it contains the member's token.
  logError(response.config.url, response.status ?? response.problem);
  return { pages: [], problem: response.problem };
}

export const ticketsSagas = cancelOn(
  'memberLogout',
  takeLatest(ticketsByUserRequest, getTicketsByUser, (error) =>
    ticketsByUserFailure(String(error)),
  ),
);
