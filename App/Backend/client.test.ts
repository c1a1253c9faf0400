import { browserDevice } from '@/Platform/BrowserOnly/browserDevice.web';
import { accountSlot } from './accountSlot';
import { defineClient, get, path, post, type TokenOptions } from './client';
import { fakeServer, runApiCall } from './fakeServer';
import { isOutcomeKnown } from './http';
import { languageSlot } from './languageSlot';
import { NetworkStateActions } from './NetworkStateRedux';
import { NewsfeedApi } from './NewsfeedApi';
import { fields, list, text } from './parsers';

let held: string;
beforeEach(() => {
  held = 'token-1';
});
const token: TokenOptions = {
  signIn: 'sso',
  getToken: () => held,
  isRejected: ({ data }) => typeof data === 'object' && data !== null && 'refused' in data,
};
const TagsApi = defineClient(
  { baseUrl: 'NEWSFEED_API_BASE_URL', token },
  {
    getTag: (id: string) => get(path`tags/${id}`),
    getTags: () => get('tags', { parse: fields({ items: list(text) }) }),
    addTag: (name: string) => post('tags', { json: { name } }),
    followTag: (id: string) =>
      post(path`tags/${id}/followers`, { token: { ...token, isRequired: true } }),
    orderTag: (name: string) => post('orders', { json: { name }, retry: isOutcomeKnown }),
  },
);
const tagsApi = TagsApi.create();

const settle = () => new Promise((resolve) => setImmediate(resolve));

test('offline a call waits, and goes out once when the network is back', async () => {
  const server = fakeServer(() => ({ body: { name: '早报' } }));
  const offline = NetworkStateActions.updateIsConnected(false);
  const { dispatch, answer } = runApiCall(() => tagsApi.getTag('7'), offline);
  dispatch(offline);
  await settle();
  expect(server.requests).toEqual([]);

  dispatch(NetworkStateActions.updateIsConnected(true));
  expect(await answer).toMatchObject({ ok: true, status: 200, data: { name: '早报' } });
  expect(server.requests).toHaveLength(1);
});

test.each([
  ['a server error', () => ({ status: 500 }), { status: 500, problem: 'SERVER_ERROR' }],
  ['a refusal', () => ({ status: 404 }), { status: 404, problem: 'NOT_FOUND' }],
  ['no answer', () => Promise.reject(new Error()), { status: null, problem: 'NETWORK_ERROR' }],
])('%s is met six times before the call fails', async (_, serverAnswer, expected) => {
  const server = fakeServer(serverAnswer);
  const { answer } = runApiCall(() => tagsApi.addTag('早报'));
  expect(await answer).toMatchObject({ ok: false, ...expected });
  expect(server.requests).toHaveLength(6);
});

test('a service that is out of reach is tried once a call, until it speaks or hangs, or the network changes', async () => {
  jest.useFakeTimers({ doNotFake: ['setImmediate'] });
  accountSlot.fill({ ...accountSlot.get(), getSignInOwner: () => 'reader' });
  const server = fakeServer();
  const tries = async (answer: typeof server.respond, call = () => tagsApi.getTag('7')) => {
    Object.assign(server, { respond: answer, requests: [] });
    await runApiCall(call).answer;
    return server.requests.length;
  };
  const silence = () => Promise.reject(new Error());
  const refusal = () => ({ status: 503 });
  const hanging = () => {
    jest.setSystemTime(Date.now() + 10_000);
    return silence();
  };
  for (const connectionType of ['cellular', 'wifi']) {
    browserDevice.setNetwork({ isConnected: true, connectionType });
    expect(await tries(silence)).toBe(6);
    expect(await tries(silence)).toBe(1);
  }
  for (const answer of [refusal, hanging]) {
    expect(await tries(answer)).toBe(6);
    expect(await tries(silence)).toBe(6);
  }
  held = '';
  expect(await tries(refusal, () => tagsApi.followTag('7'))).toBe(0);
  expect(await tries(silence)).toBe(1);
  jest.useRealTimers();
});

test.each([
  [408, 1],
  [500, 6],
  [502, 1],
  [503, 6],
  [504, 1],
  [520, 1],
  [524, 1],
])(
  'what must not be done twice is sent again after a %i only if the server itself spoke',
  async (status, times) => {
    const server = fakeServer(() => ({ status }));
    await runApiCall(() => tagsApi.orderTag('早报')).answer;
    expect(server.requests).toHaveLength(times);
  },
);

test('a call that succeeds in between is not repeated', async () => {
  const server = fakeServer(() => ({ status: server.requests.length < 3 ? 503 : 200 }));
  const { answer } = runApiCall(() => tagsApi.getTag('7'));
  expect(await answer).toMatchObject({ ok: true });
  expect(server.requests).toHaveLength(3);
});

test.each([
  ['a good status', 200, 1],
  ['a bad status', 401, 6],
])('a refused token signs out once for each answer, here with %s', async (_, status, times) => {
  fakeServer(() => ({ status, body: { refused: true } }));
  const { answer, actions } = runApiCall(() => tagsApi.getTag('7'));
  expect(await answer).toMatchObject({ status, data: { refused: true } });
  expect(actions.filter((type) => type === 'REFUSED')).toHaveLength(times);
});

test('who has no token is not signed out for it', async () => {
  held = '';
  fakeServer(() => ({ body: { refused: true } }));
  const { answer, actions } = runApiCall(() => tagsApi.getTag('7'));
  await answer;
  expect(actions).not.toContain('REFUSED');
});

test('a refusal that comes when another token is held signs nobody out', async () => {
  fakeServer(() => {
    held = 'token-2';
    return { body: { refused: true } };
  });
  const { answer, actions } = runApiCall(() => tagsApi.getTag('7'));
  await answer;
  expect(actions).not.toContain('REFUSED');
});

test('a silent server is given up after ten seconds', async () => {
  jest.useFakeTimers({ doNotFake: ['setImmediate'] });
  jest.spyOn(globalThis, 'fetch').mockImplementation(
    (_, init) =>
      new Promise((_resolve, reject) => {
        init?.signal?.addEventListener('abort', () => reject(new Error('aborted')));
      }),
  );
  const { answer } = runApiCall(() => tagsApi.getTag('7'));
  for (let call = 0; call < 6; call++) await jest.advanceTimersByTimeAsync(10_000);
  expect(await answer).toMatchObject({ ok: false, problem: 'TIMEOUT_ERROR', status: null });
  jest.useRealTimers();
});

test('an answer that cannot be read fails the call at once', async () => {
  const log = jest.spyOn(console, 'warn').mockImplementation(() => {});
  const server = fakeServer(() => ({ body: { items: 'none' } }));
  const { answer } = runApiCall(() => tagsApi.getTags());
  expect(await answer).toMatchObject({ ok: false, problem: 'INVALID_RESPONSE', status: 200 });
  expect(server.requests).toHaveLength(1);
  expect(log).toHaveBeenCalledWith('reading getTags: items is no list (refused)');
});

test('the language header follows the reader from the next attempt on', async () => {
  let language: 'zh-Hans' | 'zh-Hant-TW' = 'zh-Hans';
  languageSlot.fill(() => language);
  const server = fakeServer(() => {
    language = 'zh-Hant-TW';
    return { status: server.requests.length === 1 ? 500 : 200 };
  });
  const { answer } = runApiCall(() => NewsfeedApi.create().getHotTags());
  // The article keeps the language that its request carried.
  expect((await answer).config.headers.language).toBe('zh-Hant-TW');
  expect(server.requests.map(({ headers }) => headers.language)).toEqual(['zh-Hans', 'zh-Hant-TW']);
});

test.each(['7', 'a/b?c#d', '..', '.', '%2e%2e', '财经'])(
  'the id %s stays one segment of the path',
  (id) => {
    const { pathname, search, hash } = new URL(`https://server/tags/${path`${id}`}/related`);
    const [, tags, segment = '', related] = pathname.split('/');
    expect([tags, related, search, hash]).toEqual(['tags', 'related', '', '']);
    expect(segment).not.toBe('');
  },
);
