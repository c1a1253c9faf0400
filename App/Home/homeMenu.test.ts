import { fakeServer } from '@/Backend/fakeServer';
import { NetworkState, NetworkStateActions } from '@/Backend/NetworkStateRedux';
import { navigate } from '@/Navigation/actions';
import { reportNetworkResponse } from '@/Platform/Network/autoRetry';
import { storage } from '@/Platform/Storage/storage';
import { UserSetting } from '@/Settings/UserSettingRedux';
import { startApp } from '@/Store/startApp';
import { home } from './feature';
import { HomeMenuActions } from './HomeMenuRedux';
import { menuItemsSelector } from './HomeSelectors';

const { homeMenuRequest, homeMenuFailure, ensureHomeMenu } = HomeMenuActions;

const entry = (publishName: string, desc: string, actionLink: string, actionType = 'CATEGORY') => ({
  publishName,
  name: 'internal',
  desc,
  actionLink,
  actionType,
});
const menu = [
  entry('中国', 'APP_CHANNEL_DEFAULT', '1'),
  entry('首页', 'APP_CHANNEL_FIXED', 'homepage', 'DEFINED_ACTION'),
  entry('网站', 'WEB_CHANNEL', '2'),
  entry('专题', 'APP_CHANNEL_DEFAULT', '35'),
];

const server = fakeServer();
const answer = (menuItems: object[]) => {
  server.respond = () => ({ body: { items: menuItems } });
};
const fail = () => {
  server.respond = () => ({ status: 500 });
};

async function start() {
  server.requests = [];
  const app = await startApp(home, { slices: [NetworkState, UserSetting] });
  const channels = () =>
    menuItemsSelector(app.getState()).map(({ name, actionType }) => `${name} ${actionType}`);
  return { ...app, channels };
}

beforeEach(() => storage.remove('slice:homeMenu'));

test('shows the fixed channels, then the default ones, also offline after a restart', async () => {
  answer(menu);
  const first = await start();
  await first.run(homeMenuRequest());
  const channels = ['首页 RECOMMEND', '中国 CATEGORY', '专题 ISSUE'];
  expect(first.channels()).toEqual(channels);

  fail();
  const second = await start();
  expect(second.channels()).toEqual(channels);
  expect(second.getState().homeMenu.isHomeMenuFetched).toBe(false);
  await second.run(homeMenuRequest());
  expect(second.channels()).toEqual(channels);
  expect(second.getState().homeMenu.isHomeMenuFetched).toBe(true);
});

test('an answer that only tells of errors leaves the channels as they are', async () => {
  answer(menu);
  const { run, channels, getState } = await start();
  await run(homeMenuRequest());
  server.respond = () => ({ body: { errors: [{ message: 'maintenance' }] } });
  await run(homeMenuRequest());
  expect(channels()).toHaveLength(3);
  expect(getState().homeMenu.error).toBe(true);
});

test('a channel is new when the first menu of this device did not have its link', async () => {
  answer(menu);
  const { run, getState } = await start();
  await run(homeMenuRequest());
  expect(getState().userSetting.showRedDot).toBe(false);

  answer([...menu.slice(1), entry('体育', 'APP_CHANNEL_DEFAULT', '63')]);
  await run(homeMenuRequest());
  expect(getState().userSetting.showRedDot).toBe(true);

  answer(menu.toReversed());
  await run(homeMenuRequest());
  expect(getState().userSetting.showRedDot).toBe(false);
});

test.each([
  ['the network comes back', NetworkStateActions.updateIsConnected(true)],
  ['the app comes back', ensureHomeMenu()],
  ['the tab is pressed', navigate('Tabbar1')],
])('an empty Home asks again when %s, a filled one does not', async (_, occasion) => {
  fail();
  const { run, channels } = await start();
  await run(occasion);
  expect(server.requests).toHaveLength(0);
  await run(homeMenuRequest());
  expect(server.requests).toHaveLength(6);

  answer(menu);
  await run(occasion);
  await run(occasion);
  expect(channels()).toHaveLength(3);
  expect(server.requests).toHaveLength(7);
});

test('a menu that breaks off, as after a change of language, comes with the network', async () => {
  answer(menu);
  const { run, begin, waitForAction, channels } = await start();
  await run(homeMenuRequest());
  server.respond = () => {
    throw new TypeError('Failed to fetch');
  };
  await begin(homeMenuRequest());
  await waitForAction(homeMenuFailure);
  answer([entry('中國', 'APP_CHANNEL_DEFAULT', '1')]);
  reportNetworkResponse();
  await run();
  expect(channels()).toEqual(['中國 CATEGORY']);
});
