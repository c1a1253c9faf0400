import type { Problem } from '@/Backend/http';
import { logError } from '@/Platform/log';
import type { ActionOf } from '@/Store/action';
import { put, race, type SagaGenerator, select, take } from '@/Store/effects';
import { cancelOn, takeLatest } from '@/Store/sagas';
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

function* getTicketsByUser(request: Request): SagaGenerator {
  const next = nextPart(yield* select(({ ticketing }) => ticketing.tickets.ticketsByUser));
  if (!next) return yield* put(ticketsByUserSuccess([]));
  const { answer } = yield* race({
    answer: fetchTicketPages(next, request),
    // What comes later is for a list that has gone.
    dropped: take(resetTicketsByUser),
  });
  if (answer) yield* put(ticketsByUserSuccess(answer.pages));
  if (answer?.problem) yield* put(ticketsByUserFailure(answer.problem));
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

/** What has come, and why the rest has not. */
type Answer = { pages: readonly TicketOrderPage[]; problem: Problem | null };

/** Past events fill up the last page of those to come. */
function* fetchTicketPages(part: Part, request: Request): SagaGenerator<Answer> {
  const answer = yield* fetchTicketPage(part, request);
  const [page] = answer.pages;
  if (!page || page.type === 'expired' || page.pageInfo.hasNext) return answer;
  const pageSize = request.pageSize - page.data.length;
  if (pageSize <= 0) return answer;
  const past = yield* fetchTicketPage({ type: 'expired' }, { ...request, pageSize });
  return { pages: [page, ...past.pages], problem: past.problem };
}

/** On both sides of today the nearest event comes first. */
const sides = {
  active: { sortOrder: 1, bound: 'afterDate' },
  expired: { sortOrder: -1, bound: 'onOrBeforeDate' },
};

function* fetchTicketPage(
  { type, skip }: Part,
  { startOfTodayDateTime, pageSize }: Request,
): SagaGenerator<Answer> {
  const { sortOrder, bound } = sides[type];
  const response = yield* ticketApi.getTicketsByUser({
    sortBy: 'start',
    sortOrder,
    [bound]: startOfTodayDateTime,
    skip,
    limit: pageSize,
  });
  if (response.ok) return { pages: [{ ...response.data, type }], problem: null };
  // Not the whole response: its request carries the member's token.
  logError(response.config.url, response.status ?? response.problem);
  return { pages: [], problem: response.problem };
}

export const ticketsSagas = cancelOn(
  'memberLogout',
  takeLatest(ticketsByUserRequest, getTicketsByUser, (error) =>
    ticketsByUserFailure(String(error)),
  ),
);
