/*
 * Tests the promotions through the package's public API, from the request to the stored state,
 * against a fake server and a storage in memory. `start` gives each simulated app fresh modules,
 * and so its own store, while the storage lives on until the next test. The usual order is to
 * start, wait until the stored state is restored, call `init`, and then respond. The last test
 * breaks that order on purpose, to let a response compete with the stored data.
 */
import type { buildConfig } from '@/Backend/buildConfig';
import { createFakeServer } from '@/Backend/createFakeServer';
import { Startup } from '@/Store/StartupRedux';

/**
 * Each `start` replaces this, so it belongs to the app that was started last.
 */
let server: ReturnType<typeof createFakeServer>;

/** The mocked storage. It keeps its data when a test restarts the app. */
const mockStorage = new Map<string, string>();
// Jest moves this call above the imports and lets the factory use an outer variable only if its
// name starts with `mock`. The map is read when a method runs, and by then it exists.
jest.mock('@/Platform/Storage/storage', () => ({
  storage: {
    get: async (key: string) => mockStorage.get(key) ?? null,
    set: async (key: string, value: string) => void mockStorage.set(key, value),
    remove: async (key: string) => void mockStorage.delete(key),
  },
}));
beforeEach(() => {
  // Cleared here and not in `start`, so that a second start within one test still finds the data
  // of the first.
  mockStorage.clear();
  jest.spyOn(console, 'warn').mockImplementation(() => {});
});

type Entrance = Record<string, unknown> | null;
/**
 * Leaves out the service section, which the parser then treats as empty. A `null` item stands for
 * an entry that can't be parsed.
 */
const createPage = (...items: Entrance[]) => ({
  body: { data: { 'zabro:main:promotion_entrance': { items } } },
});
const pinned = { id: 1, title: '投票', isPinned: true, order: 9 };

/** Simulates an app start: loads the widget modules again, but keeps the storage. */
async function start(config: object = {}) {
  jest.resetModules();
  // Both modules must be loaded after the same reset. Only then does the manager dispatch to the
  // store that the test reads.
  const { HomePageEntranceManager, ZabroAppWidgetManager } =
    jest.requireActual<typeof import('..')>('..');
  const { store } = jest.requireActual<typeof import('../WidgetStore')>('../WidgetStore');
  server = createFakeServer();
  const request = () => HomePageEntranceManager.requestEntrances();
  const waitUntilRestored = async () => {
    // `setImmediate` lets pending promises and timers run between two checks. Awaiting a resolved
    // promise would block them.
    while (!store.getState().startup.get('persistHydrated')) await new Promise(setImmediate);
  };
  // The test's config comes last, so even `env: undefined` replaces "staging".
  const init = () =>
    ZabroAppWidgetManager.init({ appVersion: '10203', bucketId: '', env: 'staging', ...config });
  return {
    request,
    init,
    waitUntilRestored,
    state: () => store.getState().homePageEntrance,
    getIds: () => HomePageEntranceManager.getPromotionEntrances().map(({ id }) => id),
    list: HomePageEntranceManager.getPromotionEntrances,
    async respond(response: ReturnType<typeof server.respond>) {
      server.respond = () => response;
      request();
      // The request sets `isFetching` during the dispatch, so this loop can't end before the
      // response has been handled. Without an earlier `init`, nothing is sent and the loop ends at
      // once.
      while (store.getState().homePageEntrance.isFetching) await new Promise(setImmediate);
      await new Promise(setImmediate);
      return HomePageEntranceManager.getPromotionEntrances().map(({ id }) => id);
    },
  };
}

test('no request is sent before `init`; then the URL contains the config', async () => {
  const { init, request, respond, waitUntilRestored } = await start();
  await waitUntilRestored();
  // There is no config yet, so this call returns early. That is why one request is expected below,
  // not two.
  request();
  init();
  await respond(createPage(pinned));
  expect(server.requests).toHaveLength(1);
  const url = String(jest.mocked(fetch).mock.lastCall?.[0]);
  // The colons of the label stay unencoded, and `platform` comes from the `params` of the call,
  // not from the path.
  expect(url.replace(/.*SITE_API/, '')).toBe(
    '/v2/pages/key/zabro:main:promotion_entrance?version=10203&bucketId=00000&platform=ios',
  );
});

// `undefined` reaches the default parameter of `API_DOMAIN`, which is "staging".
test.each([
  ['staging', 'staging'],
  [undefined, 'staging'],
  ['production', 'production'],
  ['', 'production'],
])('with the environment "%s", the host is %s', async (env, host) => {
  const { init, respond, waitUntilRestored } = await start({ env });
  const { buildConfig: newBuildConfig } = jest.requireActual<{ buildConfig: typeof buildConfig }>(
    '@/Backend/buildConfig',
  );
  // The reset in `start` created a new `buildConfig`. Replacing the values in an instance loaded
  // before it wouldn't affect the app.
  jest.replaceProperty(newBuildConfig, 'SITE_API_STAGING_BASE_URL', 'https://staging.test');
  jest.replaceProperty(newBuildConfig, 'SITE_API_BASE_URL', 'https://production.test');
  await waitUntilRestored();
  init();
  await respond(createPage());
  expect(String(jest.mocked(fetch).mock.lastCall?.[0])).toMatch(`https://${host}.test/v2/pages`);
});

test('a failed request keeps the entrances, an empty response removes them, invalid entries are skipped', async () => {
  const { init, respond, waitUntilRestored, state } = await start();
  await waitUntilRestored();
  init();
  // The order is certain despite the shuffle, because 1 is pinned and 2 is the only other
  // promotion. `null` is dropped, while an invalid title only falls back to its default.
  expect(await respond(createPage(pinned, null, { id: 2, title: { no: 'text' } }))).toEqual([1, 2]);
  expect(state().promotionEntrances[1]).toMatchObject({ title: '', url: '', isPinned: false });
  expect(await respond({ status: 500, body: {} })).toEqual([1, 2]);
  expect(await respond({ body: {} })).toEqual([1, 2]);
  expect(state().hasError).toBe(true);
  expect(await respond({ body: { data: {} } })).toEqual([]);
  expect(state().hasError).toBe(false);
});

test('pinned entrances come first in their order; the others are shuffled after each response', async () => {
  const { init, respond, waitUntilRestored, getIds, list } = await start();
  await waitUntilRestored();
  init();
  const others = [3, 4, 5, 6].map((id) => ({ id }));
  const page = createPage({ id: 3 }, { ...pinned, id: 2 }, ...others.slice(1), pinned);
  const orders = new Set<string>();
  // Four unpinned promotions have 24 possible orders, so 20 equal shuffles in a row are
  // practically impossible.
  for (let attempt = 0; attempt < 20; attempt++) {
    const order = await respond(page);
    // The pinned promotions keep the order of the response, where 2 comes before 1. They aren't
    // sorted by ID.
    expect(order.slice(0, 2)).toEqual([2, 1]);
    expect(order.toSorted()).toEqual([1, 2, 3, 4, 5, 6]);
    orders.add(getIds().join());
  }
  expect(orders.size).toBeGreaterThan(1);
  // Without a change of the slice, the selector returns the same array, so it doesn't shuffle on
  // each call.
  expect(list()).toBe(list());
});

test('the entrances are restored at the next start, also after the app has reset its own store', async () => {
  const first = await start();
  await first.waitUntilRestored();
  first.init();
  await first.respond(createPage(pinned));
  // Gives the app time to write its state to the storage before the next start reads it.
  await new Promise(setImmediate);

  // A different version makes the app's own store reset itself when it is created. The entrances
  // must survive that, and the check below proves that the version was rewritten.
  mockStorage.set('reducerVersion', '1');
  jest
    .requireActual<typeof import('@/Store/createAppStore')>('@/Store/createAppStore')
    .createAppStore({ slices: [Startup], sagas: [] });
  await new Promise(setImmediate);
  expect(mockStorage.get('reducerVersion')).not.toBe('1');
  const second = await start();
  await second.waitUntilRestored();
  expect(second.getIds()).toEqual([1]);

  // Data that is restored from storage must not replace a response that has already loaded.
  const third = await start();
  // `respond` isn't used after a wait here, because the request has to go out before promotion 1
  // is restored. Promotion 7 must win all the same.
  third.init();
  server.respond = () => createPage({ id: 7 });
  third.request();
  await third.waitUntilRestored();
  await new Promise(setImmediate);
  await new Promise(setImmediate);
  expect(third.getIds()).toEqual([7]);
});
