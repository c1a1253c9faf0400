/*
 * Runs API calls against a fake server and checks how many requests arrive, what the call returns
 * and which actions it dispatches. Most tests use one small client whose token comes from a shared
 * variable, so a test can remove or replace the token even while a request is pending.
 */
import { browserDevice } from '@/Platform/BrowserOnly/browserDevice.web';
import { accountSlot } from './accountSlot';
import { defineClient, get, path, post, type TokenOptions } from './client';
import { createFakeServer, runApiCall } from './createFakeServer';
import { languageSlot } from './languageSlot';
import { NetworkStateActions } from './NetworkStateRedux';
import { NewsfeedApi } from './NewsfeedApi';
import { fields, list, text } from './parsers';

let currentToken: string;
beforeEach(() => {
  currentToken = 'token-1';
});
/**
 * There is no refresh function, so a rejection leads straight to the end of the sign-in. The
 * rejection is read from the body, so it can come with any status.
 */
const token: TokenOptions = {
  signIn: 'sso',
  getToken: () => currentToken,
  isRejected: ({ data }) => typeof data === 'object' && data !== null && 'rejected' in data,
};
const TagsApi = defineClient(
  { baseUrl: 'NEWSFEED_API_BASE_URL', token },
  {
    getTag: (id: string) => get(path`tags/${id}`),
    getTags: () => get('tags', { parse: fields({ items: list(text) }) }),
    addTag: (name: string) => post('tags', { json: { name } }),
    searchTags: (name: string) => post('search', { json: { name }, retry: true }),
    followTag: (id: string) =>
      post(path`tags/${id}/followers`, { token: { ...token, isRequired: true } }),
  },
);
const tagsApi = TagsApi.create();

/**
 * Lets pending promise callbacks run first, so a request sent too early would already be in
 * server.requests.
 */
const settle = () => new Promise((resolve) => setImmediate(resolve));

test('offline, a request waits and is sent once when the device is online again', async () => {
  const server = createFakeServer(() => ({ body: { name: '早报' } }));
  const offline = NetworkStateActions.updateIsConnected(false);
  const { dispatch, response } = runApiCall(() => tagsApi.getTag('7'), offline);
  // A repeated offline update must not release the waiting request.
  dispatch(offline);
  await settle();
  expect(server.requests).toEqual([]);

  dispatch(NetworkStateActions.updateIsConnected(true));
  expect(await response).toMatchObject({ ok: true, status: 200, data: { name: '早报' } });
  expect(server.requests).toHaveLength(1);
});

// Six requests are the first attempt plus five retries. The explicit option also permits repeating
// a POST after a network error, when its outcome is unknown.
test.each([
  ['a server error', () => ({ status: 500 }), { status: 500, problem: 'SERVER_ERROR' }],
  ['a client error', () => ({ status: 404 }), { status: 404, problem: 'NOT_FOUND' }],
  [
    'a network error',
    () => Promise.reject(new Error()),
    { status: null, problem: 'NETWORK_ERROR' },
  ],
])(
  'after %s, a POST request with `retry: true` is sent six times',
  async (_, respond, expected) => {
    const server = createFakeServer(respond);
    const { response } = runApiCall(() => tagsApi.searchTags('早报'));
    expect(await response).toMatchObject({ ok: false, ...expected });
    expect(server.requests).toHaveLength(6);
  },
);

test('an unreachable server gets one attempt per call until a response, a timeout or a network change', async () => {
  jest.useFakeTimers({ doNotFake: ['setImmediate'] });
  // Gives the call an owner. A guest's request would be sent even without the required token, and
  // the zero below would fail.
  accountSlot.fill({ ...accountSlot.get(), getAccountIdOrToken: () => 'user' });
  const server = createFakeServer();
  const tries = async (respond: typeof server.respond, call = () => tagsApi.getTag('7')) => {
    Object.assign(server, { respond, requests: [] });
    await runApiCall(call).response;
    return server.requests.length;
  };
  const networkError = () => Promise.reject(new Error());
  const serverError = () => ({ status: 503 });
  // Moves the clock by ten seconds before failing, so the failure counts as a timeout and not as
  // an unreachable server.
  const timeout = () => {
    jest.setSystemTime(Date.now() + 10_000);
    return networkError();
  };
  // The first call uses up its six attempts and marks the server as unreachable, so the next call
  // gets one. The change to wifi clears the mark.
  for (const connectionType of ['cellular', 'wifi']) {
    browserDevice.setNetwork({ isConnected: true, connectionType });
    expect(await tries(networkError)).toBe(6);
    expect(await tries(networkError)).toBe(1);
  }
  // The server is still marked here. A 503 or a timeout on the first attempt clears the mark, so
  // the five retries follow, and the next network errors get six attempts again.
  for (const respond of [serverError, timeout]) {
    expect(await tries(respond)).toBe(6);
    expect(await tries(networkError)).toBe(6);
  }
  // The request is not sent without its required token. This says nothing about the server, so the
  // mark stays and the last call gets one attempt.
  currentToken = '';
  expect(await tries(serverError, () => tagsApi.followTag('7'))).toBe(0);
  expect(await tries(networkError)).toBe(1);
  jest.useRealTimers();
});

// After 408, a gateway error or no response, the server may already have added the tag, and a
// repeated POST could add it twice.
test.each([
  [408, 1],
  [500, 6],
  [502, 1],
  [503, 6],
  [504, 1],
  [520, 1],
  [524, 1],
  [null, 1],
])(
  'a POST request is retried only if the server itself has responded, here with status %s',
  async (status, times) => {
    const server = createFakeServer(() => (status ? { status } : Promise.reject(new Error())));
    await runApiCall(() => tagsApi.addTag('早报')).response;
    expect(server.requests).toHaveLength(times);
  },
);

test('the retries end with the first success', async () => {
  // The current request is already in the list: requests one and two get 503, the third gets 200.
  const server = createFakeServer(() => ({ status: server.requests.length < 3 ? 503 : 200 }));
  const { response } = runApiCall(() => tagsApi.getTag('7'));
  expect(await response).toMatchObject({ ok: true });
  expect(server.requests).toHaveLength(3);
});

// A 200 is not retried, so there is one rejection. A GET with 401 is sent six times, and the token
// stays the same, so each attempt dispatches the action.
test.each([
  ['a successful status', 200, 1],
  ['an error status', 401, 6],
])(
  'each response that rejects the token ends the sign-in, here with %s',
  async (_, status, times) => {
    createFakeServer(() => ({ status, body: { rejected: true } }));
    const { response, actions } = runApiCall(() => tagsApi.getTag('7'));
    expect(await response).toMatchObject({ status, data: { rejected: true } });
    expect(actions.filter((type) => type === 'REFUSED')).toHaveLength(times);
  },
);

test('a rejection without a token does not end the sign-in', async () => {
  currentToken = '';
  createFakeServer(() => ({ body: { rejected: true } }));
  const { response, actions } = runApiCall(() => tagsApi.getTag('7'));
  await response;
  expect(actions).not.toContain('REFUSED');
});

test('a rejection of an old token does not end the sign-in', async () => {
  createFakeServer(() => {
    // The token changes while the request is pending: the server rejects token-1, but the user now
    // holds token-2.
    currentToken = 'token-2';
    return { body: { rejected: true } };
  });
  const { response, actions } = runApiCall(() => tagsApi.getTag('7'));
  await response;
  expect(actions).not.toContain('REFUSED');
});

test('a request times out after ten seconds', async () => {
  jest.useFakeTimers({ doNotFake: ['setImmediate'] });
  // This fetch settles only when its signal is aborted, so the client's own time limit has to end
  // the request.
  jest.spyOn(globalThis, 'fetch').mockImplementation(
    (_, init) =>
      new Promise((_resolve, reject) => {
        init?.signal?.addEventListener('abort', () => reject(new Error('aborted')));
      }),
  );
  const { response } = runApiCall(() => tagsApi.getTag('7'));
  // Each attempt has its own limit, so the call takes six times ten seconds.
  for (let call = 0; call < 6; call++) await jest.advanceTimersByTimeAsync(10_000);
  expect(await response).toMatchObject({ ok: false, problem: 'TIMEOUT_ERROR', status: null });
  jest.useRealTimers();
});

// Parsing happens after the retries. The status stays 200 although the response counts as failed,
// and even a GET is sent once.
test('an invalid response is not retried', async () => {
  const log = jest.spyOn(console, 'warn').mockImplementation(() => {});
  const server = createFakeServer(() => ({ body: { items: 'none' } }));
  const { response } = runApiCall(() => tagsApi.getTags());
  expect(await response).toMatchObject({ ok: false, problem: 'INVALID_RESPONSE', status: 200 });
  expect(server.requests).toHaveLength(1);
  expect(log).toHaveBeenCalledWith('parsing getTags: items is not a list (failed)');
});

test('each attempt is sent with the current language', async () => {
  let language: 'zh-Hans' | 'zh-Hant-TW' = 'zh-Hans';
  languageSlot.fill(() => language);
  const server = createFakeServer(() => {
    // Switches the language after the first request has been sent, so the retry has to build its
    // headers anew.
    language = 'zh-Hant-TW';
    return { status: server.requests.length === 1 ? 500 : 200 };
  });
  const { response } = runApiCall(() => NewsfeedApi.create().getHotTags());
  // `config` contains the request headers of the last attempt.
  expect((await response).config.headers.language).toBe('zh-Hant-TW');
  expect(server.requests.map(({ headers }) => headers.language)).toEqual(['zh-Hans', 'zh-Hant-TW']);
});

test.each(['7', 'a/b?c#d', '..', '.', '%2e%2e', '财经'])(
  'the id %s becomes one path segment',
  (id) => {
    // The URL parser shows what a server would see. An unencoded ".." would remove "tags" from the
    // path, and the slash in "a/b?c#d" would move "related" out of third place.
    const { pathname, search, hash } = new URL(`https://server/tags/${path`${id}`}/related`);
    const [, tags, segment = '', related] = pathname.split('/');
    expect([tags, related, search, hash]).toEqual(['tags', 'related', '', '']);
    expect(segment).not.toBe('');
  },
);
