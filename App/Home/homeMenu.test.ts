/*
 * Tests the home menu from the request to the selected channels, by starting the `home` feature
 * against a fake server. Each test sets the server's response, starts an app, runs actions and
 * checks the channels, the state or the number of requests. The stored menu outlives an app, so a
 * second start within a test acts as a restart.
 */
import { createFakeServer } from '@/Backend/createFakeServer';
import { NetworkState, NetworkStateActions } from '@/Backend/NetworkStateRedux';
import { navigate } from '@/Navigation/actions';
import { retryFailedRequests } from '@/Platform/Network/autoRetry';
import { storage } from '@/Platform/Storage/storage';
import { UserSetting } from '@/Settings/UserSettingRedux';
import { startApp } from '@/Store/startApp';
import { home } from './feature';
import { HomeMenuActions } from './HomeMenuRedux';
import { menuItemsSelector } from './HomeSelectors';

const { homeMenuRequest, homeMenuFailure, refetchMissingHomeMenu } = HomeMenuActions;

/**
 * Every item has the same `name`, so an expected '中国 CATEGORY' proves that the channel's name
 * comes from `publishName`.
 */
const createItem = (
  publishName: string,
  desc: string,
  actionLink: string,
  actionType = 'CATEGORY',
) => ({
  publishName,
  name: 'internal',
  desc,
  actionLink,
  actionType,
});
/**
 * Four items give three channels. The fixed one stands second here but must come first, the
 * `WEB_CHANNEL` item must be left out, and '专题' must become an `ISSUE` although it is sent as a
 * `CATEGORY`.
 */
const menu = [
  createItem('中国', 'APP_CHANNEL_DEFAULT', '1'),
  createItem('首页', 'APP_CHANNEL_FIXED', 'homepage', 'DEFINED_ACTION'),
  createItem('网站', 'WEB_CHANNEL', '2'),
  createItem('专题', 'APP_CHANNEL_DEFAULT', '35'),
];

const server = createFakeServer();
const respondWith = (menuItems: object[]) => {
  server.respond = () => ({ body: { items: menuItems } });
};
const respondWithError = () => {
  server.respond = () => ({ status: 500 });
};

async function start() {
  // The server is shared by all tests, so its request log must be emptied for each app before the
  // requests are counted.
  server.requests = [];
  const app = await startApp(home, { slices: [NetworkState, UserSetting] });
  const channels = () =>
    menuItemsSelector(app.getState()).map(({ name, actionType }) => `${name} ${actionType}`);
  return { ...app, channels };
}

// Otherwise a test would start with the menu that the previous one has stored.
beforeEach(() => storage.remove('slice:homeMenu'));

test('shows the fixed channels, then the default ones, also offline after a restart', async () => {
  respondWith(menu);
  const first = await start();
  await first.run(homeMenuRequest());
  const channels = ['首页 RECOMMEND', '中国 CATEGORY', '专题 ISSUE'];
  expect(first.channels()).toEqual(channels);

  respondWithError();
  const second = await start();
  expect(second.channels()).toEqual(channels);
  // A menu from storage doesn't count as fetched. The flag turns true after the request below,
  // even though the server responds with an error.
  expect(second.getState().homeMenu.isHomeMenuFetched).toBe(false);
  await second.run(homeMenuRequest());
  expect(second.channels()).toEqual(channels);
  expect(second.getState().homeMenu.isHomeMenuFetched).toBe(true);
});

test('a response that only contains errors keeps the stored channels', async () => {
  respondWith(menu);
  const { run, channels, getState } = await start();
  await run(homeMenuRequest());
  server.respond = () => ({ body: { errors: [{ message: 'maintenance' }] } });
  await run(homeMenuRequest());
  expect(channels()).toHaveLength(3);
  expect(getState().homeMenu.error).toBe(true);
});

test('a channel is new if its link is not in the first menu of this device', async () => {
  respondWith(menu);
  const { run, getState } = await start();
  await run(homeMenuRequest());
  expect(getState().userSetting.showRedDot).toBe(false);

  // Leaves out '中国' and adds the link '63', which the first menu didn't have, so the red dot must
  // appear.
  respondWith([...menu.slice(1), createItem('体育', 'APP_CHANNEL_DEFAULT', '63')]);
  await run(homeMenuRequest());
  expect(getState().userSetting.showRedDot).toBe(true);

  // The same links as in the first menu, in reverse order: the order makes no channel new, and the
  // dot must go out again.
  respondWith(menu.toReversed());
  await run(homeMenuRequest());
  expect(getState().userSetting.showRedDot).toBe(false);
});

test.each([
  ['the device is back online', NetworkStateActions.updateIsConnected(true)],
  ['the app is active again', refetchMissingHomeMenu()],
  ['the tab is pressed', navigate('Tabbar1')],
])('an empty menu is refetched when %s, a loaded one is not', async (_, trigger) => {
  respondWithError();
  const { run, channels } = await start();
  await run(trigger);
  // Before the menu has been requested for the first time, the trigger must not send a request.
  expect(server.requests).toHaveLength(0);
  await run(homeMenuRequest());
  // The failed menu request reaches the server six times. Of the two triggers below, the first
  // adds one request and the second none, as the menu is loaded by then, which makes seven.
  expect(server.requests).toHaveLength(6);

  respondWith(menu);
  await run(trigger);
  await run(trigger);
  expect(channels()).toHaveLength(3);
  expect(server.requests).toHaveLength(7);
});

test('a request that failed offline is retried when the network is back, even if a menu is stored', async () => {
  respondWith(menu);
  const { run, dispatchAndFlush, waitForAction, channels } = await start();
  await run(homeMenuRequest());
  server.respond = () => {
    throw new TypeError('Failed to fetch');
  };
  await dispatchAndFlush(homeMenuRequest());
  await waitForAction(homeMenuFailure);
  // The same link under a different name, and only one item, so the expected channel can't come
  // from the stored menu.
  respondWith([createItem('中國', 'APP_CHANNEL_DEFAULT', '1')]);
  retryFailedRequests();
  await run();
  expect(channels()).toEqual(['中國 CATEGORY']);
});
