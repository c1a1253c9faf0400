/*
 * Runs the ticket slice and sagas in a real app store against a fake server, together with the
 * token and network slices. The tests request pages one by one, then check the merged order list
 * and the exact requests that the server received. One group covers paging and errors, the other
 * covers what happens when the token is expired or rejected. The server object is shared by all
 * tests, so each test sets its own `respond` before it requests tickets.
 */
import { accountSlot } from '@/Backend/accountSlot';
import { createFakeServer, createJwt } from '@/Backend/createFakeServer';
import { NetworkState, NetworkStateActions } from '@/Backend/NetworkStateRedux';
import { TokenActions, Tokens } from '@/Backend/TokenRedux';
import { tokenSagas } from '@/Backend/TokenSagas';
import { startApp } from '@/Store/startApp';
import { getTicketOrders, Tickets, TicketsActions } from './TicketsRedux';
import { ticketsSagas } from './TicketsSagas';

/**
 * The `exp` field of a JWT counts seconds, whereas `Date.now()` returns milliseconds.
 */
const now = Math.floor(Date.now() / 1000);
/**
 * A negative number creates a token that has already expired: -60 means it ran out a minute ago.
 */
const createToken = (seconds: number) => createJwt({ exp: now + seconds });

const server = createFakeServer();
beforeEach(() => {
  // The tests compare the whole request list, so requests of an earlier test must not remain in
  // it.
  server.requests = [];
});

async function start(token = createToken(60)) {
  const app = await startApp({
    slices: [Tickets, Tokens, NetworkState],
    sagas: [...ticketsSagas, ...tokenSagas],
  });
  // The token has to be in the state before the first page is requested, because the token cases
  // depend on which one the request finds.
  await app.run(TokenActions.generateTokensSuccess({ ticketing: { token } }));
  const fetchNextPage = () =>
    app.run(TicketsActions.ticketsByUserRequest('2026-12-24T00:00:00.000Z', 10));
  const getTickets = () => app.getState().ticketing.tickets;
  // Reads the IDs through `getTicketOrders`, as duplicates between pages are removed there and not
  // in the reducer.
  const getIds = () =>
    getTicketOrders(getTickets().ticketsByUser).map(({ sessionId }) => sessionId);
  return { ...app, fetchNextPage, getTickets, getIds };
}

const createEvents = (name: string, count: number) =>
  Array.from({ length: count }, (_, index) => ({ sessionId: `${name}${index}` }));

/** Mocks a server with this many events. Returns their session IDs. */
function mockEvents(upcoming: number, expired: number) {
  const events = { upcoming: createEvents('c', upcoming), expired: createEvents('p', expired) };
  server.respond = ({ query }) => {
    // The saga sends `afterDate` for upcoming events and `onOrBeforeDate` for past ones, so the
    // presence of this parameter tells the two lists apart.
    const all = query.afterDate ? events.upcoming : events.expired;
    // The first page of a list is requested without `skip`, which counts as 0 here.
    const [skip, limit] = [Number(query.skip ?? 0), Number(query.limit)];
    const data = all.slice(skip, skip + limit);
    // With 12 events, `skip` 0 and `limit` 10, more follow because 10 < 12. With exactly 10
    // events, 10 < 10 is false and the list ends.
    return { body: { data, pageInfo: { hasNext: skip + limit < all.length } } };
  };
  return [...events.upcoming, ...events.expired].map(({ sessionId }) => sessionId);
}

/** Returns a text per request, such as "+ 10 20": "+" for upcoming or "-" for past events, then `skip` and `limit`. */
const getRequestSummaries = () =>
  server.requests.map(({ query }) =>
    [query.afterDate ? '+' : '-', query.skip, query.limit].filter(Boolean).join(' '),
  );

// In the first row, the second page finds just 2 upcoming orders, so the same call fetches 10 - 2
// = 8 past ones. The next call skips those 8, the one after it skips 18. In the second row, 10
// upcoming orders fill the page, so past events wait for the second call. In the third row, the
// empty page leads to both requests within the first call.
test.each([
  [12, 20, ['+ 10', '+ 10 10', '- 8', '- 8 10', '- 18 10']],
  [10, 1, ['+ 10', '- 10']],
  [0, 0, ['+ 10', '- 10']],
])(
  'loads %i upcoming and %i past orders without duplicates',
  async (upcoming, expired, requests) => {
    const all = mockEvents(upcoming, expired);
    const { fetchNextPage, getIds, getTickets } = await start();
    // Six calls are more than any row needs. The extra ones must send no request and still turn
    // the loading flag off.
    for (let page = 0; page < 6; page++) await fetchNextPage();
    expect(getIds()).toEqual(all);
    expect(getRequestSummaries()).toEqual(requests);
    expect(getTickets().fetchingTicketsByUser).toBe(false);
  },
);

test('a short page of upcoming events is not filled up with past ones if more upcoming events follow', async () => {
  server.respond = () => ({ body: { data: createEvents('c', 3), pageInfo: { hasNext: true } } });
  const { fetchNextPage } = await start();
  await fetchNextPage();
  await fetchNextPage();
  // `skip` is 3, the number of orders that have loaded, and not the page size of 10.
  expect(getRequestSummaries()).toEqual(['+ 10', '+ 3 10']);
});

test.each([TicketsActions.resetTicketsByUser.type, 'LOGOUT_SUCCESS'])(
  'a response that arrives after %s is ignored',
  async (type) => {
    mockEvents(3, 3);
    const { dispatch, fetchNextPage, getTickets } = await start();
    const request = fetchNextPage();
    // Dispatched before the promise is awaited, so that the response is still outstanding when the
    // list is reset.
    dispatch({ type });
    await request;
    expect(getTickets()).toEqual(Tickets.initial);
  },
);

test('after an error the spinner stops, the log contains no token, and the page can be requested again', async () => {
  const warn = jest.spyOn(console, 'warn').mockReturnValue();
  const { fetchNextPage, getIds, getTickets } = await start();
  server.respond = () => ({ status: 500 });
  await fetchNextPage();
  expect(getTickets()).toEqual({ ...Tickets.initial, problem: 'SERVER_ERROR' });
  // The `$` makes the test fail if the log has anything after the status, such as response data
  // with the token.
  expect(warn.mock.calls.flat().join()).toMatch(/\/tickets: 500$/);
  const all = mockEvents(3, 3);
  // The failed call stored no page, so this one starts again with the first upcoming events.
  await fetchNextPage();
  expect(getIds()).toEqual(all);
  warn.mockRestore();
});

// Each row has a title, the token, the status and body of the response, and whether a sign-out is
// expected. The first row shows that the error code counts even with status 200.
test.each([
  ['a rejected token signs the member out', createToken(60), 200, { error: { code: 4006 } }, true],
  ['a rejected expired token signs the member out', createToken(-60), 401, {}, true],
  [
    'another error does not sign the member out',
    createToken(60),
    500,
    { error: { code: 4001 } },
    false,
  ],
  [
    'another error does not sign the member out, even if the token seems expired',
    createToken(-60),
    500,
    {},
    false,
  ],
  [
    'a rejected request without a token does not sign the member out',
    '',
    401,
    { error: { code: 4006 } },
    false,
  ],
])('%s', async (_, token, status, body, isSignedOut) => {
  jest.spyOn(console, 'warn').mockReturnValueOnce();
  server.respond = () => ({ status, body });
  const { fetchNextPage, actions } = await start(token);
  await fetchNextPage();
  expect(actions.some(({ type }) => type === 'REFUSED')).toBe(isSignedOut);
});

test.each([
  ['has expired is renewed before the request', -60, null, []],
  ['is being renewed delays the request', -60, TokenActions.generateTokensRequest(), []],
  [
    'expires while the device is offline is renewed after reconnecting',
    60,
    NetworkStateActions.updateIsConnected(false),
    [],
  ],
  ['is rejected because the device clock is slow is replaced', 3600, null, ['tickets']],
])('a token that %s: the member stays signed in', async (_, seconds, before, rejectedPaths) => {
  // The account slot outlives this test, so its content is kept here and put back at the end.
  const originalAccount = accountSlot.get();
  accountSlot.fill({ ...originalAccount, isMember: () => true });
  const all = mockEvents(3, 3);
  const { respond } = server;
  const fresh = createToken(7200);
  server.respond = (request) => {
    if (request.path === 'auth/generateTokens')
      return { body: { items: { ticketing: { token: fresh } } } };
    // Accepts the renewed token and nothing else. In the last row the old token looks valid for
    // another hour, so `tickets` is requested once in vain before the renewal.
    return request.headers.authorization === `Bearer ${fresh}`
      ? respond(request)
      : { status: 401, body: { error: { code: 4006 } } };
  };
  const { dispatchAndFlush, run, getIds } = await start(createToken(seconds));
  await dispatchAndFlush(
    before,
    TicketsActions.ticketsByUserRequest('2026-12-24T00:00:00.000Z', 10),
  );
  // Moves the clock two minutes ahead and stops it there. The token that was valid for 60 seconds
  // has then expired, while the fresh one with 7200 seconds is still good.
  const clock = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 120_000);
  await run(NetworkStateActions.updateIsConnected(true));
  expect(getIds()).toEqual(all);
  // The two `tickets` requests at the end belong to one page: three upcoming events, then past
  // events to fill it up.
  expect(server.requests.map(({ path }) => path)).toEqual([
    ...rejectedPaths,
    'auth/generateTokens',
    'tickets',
    'tickets',
  ]);
  clock.mockRestore();
  accountSlot.fill(originalAccount);
});
