/*
 * Drives the service tokens through a store with a fake server and checks when they are requested,
 * kept or removed. `start()` fills `accountSlot` with a configurable member and adds a saga, so
 * that `run(check)` performs the check for outdated tokens. The results are visible in two places:
 * `tokens()` shows what the store has, and `renewed` collects what was handed to the member's
 * account.
 */
import { storage } from '@/Platform/Storage/storage';
import { startApp } from '@/Store/startApp';
import { AppActions } from './AppRedux';
import { accountSlot } from './accountSlot';
import { createFakeServer } from './createFakeServer';
import { backend } from './feature';
import { tokenSelector } from './ServiceTokenSelectors';
import { TokenActions } from './TokenRedux';
import { updateServiceTokensIfNeeded } from './TokenSagas';

const DAY = 86_400_000;
const check = { type: 'CHECK', run: updateServiceTokensIfNeeded };
/**
 * Read once, before a test fills the slot, so each `start()` builds on the original content and
 * not on the previous test's member.
 */
const guest = accountSlot.get();

beforeEach(() => storage.remove('slice:tokens'));

/**
 * `userJwt` is a function so that a test can sign the member out while a request is under way.
 */
async function start({ isMember = true, userJwt = (): string | null => 'jwt-1' } = {}) {
  const renewed: object[] = [];
  accountSlot.fill({
    ...guest,
    isMember: () => isMember,
    userJwt,
    // Only records the tokens, so `userJwt` still returns the old one after a renewal.
    updateTokens: (tokens) => {
      renewed.push(tokens);
      return [];
    },
  });
  const app = await startApp(backend, { sagas: [check] });
  return { ...app, renewed, tokens: () => app.getState().tokens };
}

const items = {
  userJwt: { token: 'jwt-2' },
  legacy: { token: 'access-2' },
  ticketing: { token: 'ticket' },
  notificationCenter: { promptfeed: 'prompt' },
};

test('a token request stores the tokens of all services and renews the tokens of the member', async () => {
  const server = createFakeServer(() => ({ body: { items } }));
  const { run, dispatch, getState, renewed, tokens } = await start();
  // Uses `dispatch` instead of `run` to see the state while the request is pending. The `run()`
  // below then lets it finish.
  dispatch(TokenActions.generateTokensRequest());
  expect(tokens().isFetching).toBe(true);
  await run();
  expect(server.requests).toMatchObject([{ method: 'POST', body: { userJwt: 'jwt-1' } }]);
  expect(tokens()).toMatchObject({ isFetching: false, tokens: items });
  expect(tokenSelector('ticketing')(getState())).toBe('ticket');
  expect(tokenSelector('notificationCenter', 'promptfeed')(getState())).toBe('prompt');
  expect(tokenSelector('wallet')(getState())).toBeUndefined();
  // The member's access token is the one that the response lists under `legacy`.
  expect(renewed).toEqual([{ userJwt: 'jwt-2', accessToken: 'access-2' }]);
});

test.each([
  ['rejected', { status: 401, body: { errors: ['expired'] } }, ['expired']],
  ['answered without tokens', { body: {} }, ''],
])(
  'a token request that is %s removes the service tokens, but not the tokens of the member',
  async (_, response, error) => {
    const server = createFakeServer(() => ({ body: { items } }));
    const { run, renewed, tokens } = await start();
    await run(TokenActions.generateTokensRequest());
    // A failed request must not count as an update, so this time has to stay the same. The single
    // entry in `renewed` comes from the first, successful request.
    const { tokensLastUpdated } = tokens();
    server.respond = () => response;
    await run(TokenActions.generateTokensRequest());
    expect(tokens()).toMatchObject({ tokens: { ticketing: null }, error, tokensLastUpdated });
    expect(renewed).toHaveLength(1);
  },
);

test.each([
  ['no tokens', {}],
  ['no notification tokens', { items: { ...items, notificationCenter: {} } }],
])(
  'if a member got %s, the next check requests them again, with one request at a time',
  async (_, body) => {
    const server = createFakeServer(() => ({ body: { items } }));
    const { run, tokens } = await start();
    await run(TokenActions.generateTokensRequest());
    server.respond = () => ({ body });
    await run(TokenActions.generateTokensRequest());
    server.respond = () => ({ body: { items } });
    // Two checks at once must share one request. The total is 3: the first request, the incomplete
    // one and this one. The later check adds none, as the tokens are complete again.
    await run(check, check);
    expect(tokens().tokens).toEqual(items);
    await run(check);
    expect(server.requests).toHaveLength(3);
  },
);

test('tokens that load after the member has signed out are ignored', async () => {
  createFakeServer(() => ({ body: { items } }));
  let member: string | null = 'jwt-1';
  const { run, dispatch, renewed, tokens } = await start({ userJwt: () => member });
  dispatch(TokenActions.generateTokensRequest());
  // The request was sent for `jwt-1`, but the member is gone before the response is handled.
  member = null;
  await run({ type: 'LOGOUT_SUCCESS' });
  expect(tokens()).toMatchObject({ isFetching: false, tokens: { ticketing: null } });
  expect(renewed).toEqual([]);
});

test.each([
  ['a day old', DAY, {}, 0],
  ['older than a day', DAY + 1, {}, 1],
  ['from the future, as the clock was wrong', -DAY - 1, {}, 1],
  ['older than a day, after a sign-out', DAY + 1, { isMember: false }, 0],
])('the check renews old tokens of members: %s', async (_, age, member, expected) => {
  const server = createFakeServer();
  const { run } = await start(member);
  const now = jest.spyOn(Date, 'now').mockReturnValue(1_800_000_000_000);
  await run(TokenActions.generateTokensSuccess(items));
  // `Date.now()` still returns the mocked time here, so the age is exact: for `DAY + 1` the clock
  // moves to 1,800,086,400,001. Tokens of exactly one day are still accepted, and a time stamp
  // more than a day ahead counts as old.
  now.mockReturnValue(Date.now() + age);
  await run(check);
  expect(server.requests).toHaveLength(expected);
  now.mockRestore();
});

test('without a lifetime in the remote config, tokens expire at once', async () => {
  const server = createFakeServer();
  const { run } = await start();
  await run(check);
  expect(server.requests).toHaveLength(1);
  await run(AppActions.loadAppConfigSuccess({}));
  await run(TokenActions.generateTokensSuccess(items));
  // One millisecond is enough here, while the default config in the test above allows a whole day.
  const now = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 1);
  await run(check);
  expect(server.requests).toHaveLength(2);
  now.mockRestore();
});
