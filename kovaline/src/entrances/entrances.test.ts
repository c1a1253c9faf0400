import type { buildConfig } from '@/Backend/buildConfig';
import { fakeServer } from '@/Backend/fakeServer';
import { Startup } from '@/Store/StartupRedux';

let server: ReturnType<typeof fakeServer>;

/** What outlives a start. */
const mockHeld = new Map<string, string>();
jest.mock('@/Platform/Storage/storage', () => ({
  storage: {
    get: async (key: string) => mockHeld.get(key) ?? null,
    set: async (key: string, value: string) => void mockHeld.set(key, value),
    remove: async (key: string) => void mockHeld.delete(key),
  },
}));
beforeEach(() => {
  mockHeld.clear();
  jest.spyOn(console, 'warn').mockImplementation(() => {});
});

type Offer = Record<string, unknown> | null;
const pageOf = (...items: Offer[]) => ({
  body: { data: { 'zabro:main:promotion_entrance': { items } } },
});
const pinned = { id: 1, title: '投票', isPinned: true, order: 9 };

/** The package as it is after a start of the app, with what earlier starts have stored. */
async function start(config: object = {}) {
  jest.resetModules();
  const { HomePageEntranceManager, ZabroAppWidgetManager } =
    jest.requireActual<typeof import('..')>('..');
  const { store } = jest.requireActual<typeof import('../WidgetStore')>('../WidgetStore');
  server = fakeServer();
  const ask = () => HomePageEntranceManager.requestEntrances();
  const restored = async () => {
    while (!store.getState().startup.get('persistHydrated')) await new Promise(setImmediate);
  };
  const init = () =>
    ZabroAppWidgetManager.init({ appVersion: '10203', bucketId: '', env: 'staging', ...config });
  return {
    ask,
    init,
    restored,
    state: () => store.getState().homePageEntrance,
    shown: () => HomePageEntranceManager.getPromotionEntrances().map(({ id }) => id),
    list: HomePageEntranceManager.getPromotionEntrances,
    async answer(answer: ReturnType<typeof server.respond>) {
      server.respond = () => answer;
      ask();
      while (store.getState().homePageEntrance.isFetching) await new Promise(setImmediate);
      await new Promise(setImmediate);
      return HomePageEntranceManager.getPromotionEntrances().map(({ id }) => id);
    },
  };
}

test('nothing is asked before the app has said what it is; then the site is told, in its order', async () => {
  const { init, ask, answer, restored } = await start();
  await restored();
  ask();
  init();
  await answer(pageOf(pinned));
  expect(server.requests).toHaveLength(1);
  const url = String(jest.mocked(fetch).mock.lastCall?.[0]);
  expect(url.replace(/.*SITE_API/, '')).toBe(
    '/v2/pages/key/zabro:main:promotion_entrance?version=10203&bucketId=00000&platform=ios',
  );
});

test.each([
  ['staging', 'try'],
  [undefined, 'try'],
  ['production', 'real'],
  ['', 'real'],
])('in "%s" the site is the %s one', async (env, host) => {
  const { init, answer, restored } = await start({ env });
  const { buildConfig: fresh } = jest.requireActual<{ buildConfig: typeof buildConfig }>(
    '@/Backend/buildConfig',
  );
  jest.replaceProperty(fresh, 'SITE_API_STAGING_BASE_URL', 'https://try.test');
  jest.replaceProperty(fresh, 'SITE_API_BASE_URL', 'https://real.test');
  await restored();
  init();
  await answer(pageOf());
  expect(String(jest.mocked(fetch).mock.lastCall?.[0])).toMatch(`https://${host}.test/v2/pages`);
});

test('a failure leaves the entrances, an answer without any takes them away, one bad entry only itself', async () => {
  const { init, answer, restored, state } = await start();
  await restored();
  init();
  expect(await answer(pageOf(pinned, null, { id: 2, title: { no: 'text' } }))).toEqual([1, 2]);
  expect(state().promotionEntrances[1]).toMatchObject({ title: '', url: '', isPinned: false });
  expect(await answer({ status: 500, body: {} })).toEqual([1, 2]);
  expect(await answer({ body: {} })).toEqual([1, 2]);
  expect(state().hasError).toBe(true);
  expect(await answer({ body: { data: {} } })).toEqual([]);
  expect(state().hasError).toBe(false);
});

test('pinned entrances stand first, in the order of the page; the others change with each answer alone', async () => {
  const { init, answer, restored, shown, list } = await start();
  await restored();
  init();
  const others = [3, 4, 5, 6].map((id) => ({ id }));
  const page = pageOf({ id: 3 }, { ...pinned, id: 2 }, ...others.slice(1), pinned);
  const orders = new Set<string>();
  for (let turn = 0; turn < 20; turn++) {
    const order = await answer(page);
    expect(order.slice(0, 2)).toEqual([2, 1]);
    expect(order.toSorted()).toEqual([1, 2, 3, 4, 5, 6]);
    orders.add(shown().join());
  }
  expect(orders.size).toBeGreaterThan(1);
  expect(list()).toBe(list());
});

test('the entrances are back at the next start, also when the app drops what it has stored itself', async () => {
  const first = await start();
  await first.restored();
  first.init();
  await first.answer(pageOf(pinned));
  await new Promise(setImmediate);

  mockHeld.set('reducerVersion', '1');
  jest
    .requireActual<typeof import('@/Store/createAppStore')>('@/Store/createAppStore')
    .createAppStore({ slices: [Startup], sagas: [] });
  await new Promise(setImmediate);
  expect(mockHeld.get('reducerVersion')).not.toBe('1');
  const second = await start();
  await second.restored();
  expect(second.shown()).toEqual([1]);

  // An answer that comes before they are back is not replaced by them.
  const third = await start();
  third.init();
  server.respond = () => pageOf({ id: 7 });
  third.ask();
  await third.restored();
  await new Promise(setImmediate);
  await new Promise(setImmediate);
  expect(third.shown()).toEqual([7]);
});
