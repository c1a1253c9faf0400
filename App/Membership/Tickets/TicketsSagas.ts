import { logError } from '@/Platform/log';
import type { ActionOf } from '@/Store/action';
import { put, race, type Steps, select, take } from '@/Store/effects';
import { endedBy, latest } from '@/Store/worker';
import { ticketApi } from './TicketApi';
import {
  type TicketOrderPage,
  TicketsActions,
  type TicketType,
  ticketOrdersOf,
} from './TicketsRedux';

const { ticketsByUserRequest, ticketsByUserSuccess, ticketsByUserFailure, resetTicketsByUser } =
  TicketsActions;

type Request = ActionOf<typeof ticketsByUserRequest>;
type Part = { type: TicketType; skip?: number };

function* getTicketsByUser(request: Request): Steps {
  const next = nextPart(yield* select(({ ticketing }) => ticketing.tickets.ticketsByUser));
  if (!next) return yield* put(ticketsByUserSuccess([]));
  const { pages } = yield* race({
    pages: fetchTicketPages(next, request),
    // What comes later is for a list that has gone.
    dropped: take(resetTicketsByUser),
  });
  if (pages) yield* put(pages.length > 0 ? ticketsByUserSuccess(pages) : ticketsByUserFailure());
}

/** What follows the pages that are here; nothing when they are all. */
function nextPart(pages: readonly TicketOrderPage[]): Part | undefined {
  const last = pages.at(-1);
  if (!last) return { type: 'active' };
  if (last.pageInfo.hasNext) {
    const received = ticketOrdersOf(pages.filter(({ type }) => type === last.type));
    return { type: last.type, skip: received.length };
  }
  return last.type === 'active' ? { type: 'expired' } : undefined;
}

/** Past events fill up the last page of those to come. */
function* fetchTicketPages(part: Part, request: Request): Steps<readonly TicketOrderPage[]> {
  const page = yield* fetchTicketPage(part, request);
  if (!page) return [];
  const pageSize = request.pageSize - page.data.length;
  if (page.type === 'expired' || page.pageInfo.hasNext || pageSize <= 0) return [page];
  const past = yield* fetchTicketPage({ type: 'expired' }, { ...request, pageSize });
  return past ? [page, past] : [page];
}

/** On both sides of today the nearest event comes first. */
const sides = {
  active: { sortOrder: 1, bound: 'afterDate' },
  expired: { sortOrder: -1, bound: 'onOrBeforeDate' },
};

function* fetchTicketPage(
  { type, skip }: Part,
  { startOfTodayDateTime, pageSize }: Request,
): Steps<TicketOrderPage | undefined> {
  const { sortOrder, bound } = sides[type];
  const response = yield* ticketApi.getTicketsByUser({
    sortBy: 'start',
    sortOrder,
    [bound]: startOfTodayDateTime,
    skip,
    limit: pageSize,
  });
  if (response.ok) return { ...response.data, type };
  // Not the whole response: its request carries the member's token.
  logError(response.config.url, response.status ?? response.problem);
  return undefined;
}

export const ticketsWorkers = endedBy(
  'memberEnd',
  latest(ticketsByUserRequest, getTicketsByUser, () => ticketsByUserFailure()),
);
