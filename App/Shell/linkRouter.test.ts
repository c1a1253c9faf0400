/*
 * Runs the link sagas in a store with the real slices and checks which screens a link opens.
 * `start` creates such an app, a middleware in it records the navigation actions, and `follow`
 * sends a link and lets fake time pass. No navigator is attached, so a recorded navigation doesn't
 * change the open screens: tests that depend on them set them with `goTo`. Alerts, external links,
 * encryption and storage are mocked. Much of the file is about time, so the 200 ms that each
 * `follow` takes count in the waits of the tests.
 */
import { Session } from '@/Account/Member/SessionRedux';
import { Auth, AuthActions } from '@/Account/Sso/AuthRedux';
import { App, AppActions } from '@/Backend/AppRedux';
import { home } from '@/Home/feature';
import type { HomeMenuItem } from '@/Home/HomeMenuItem';
import { HomeMenuActions } from '@/Home/HomeMenuRedux';
import { ServiceMenuActions } from '@/Home/ServiceMenuRedux';
import { navigate } from '@/Navigation/actions';
import { Navigation, NavigationActions } from '@/Navigation/NavigationRedux';
import { toNavigationState } from '@/Navigation/state';
import { showAlert } from '@/Platform/Dialogs/alert';
import { openURL } from '@/Platform/Linking/links';
import type { Action } from '@/Store/action';
import { createAppStore } from '@/Store/createAppStore';
import { linkSagas } from './linkRouter';

jest.mock('@/Platform/Dialogs/alert', () => ({ showAlert: jest.fn() }));
jest.mock('@/Platform/Linking/links', () => ({ openURL: jest.fn() }));
jest.mock('@/Platform/Storage/encryption', () => ({ encryptText: async (text: string) => text }));
jest.mock('@/Platform/Storage/storage', () => ({
  // No stored state, as on the first launch.
  storage: { get: async () => null, set: async () => {}, remove: async () => {} },
}));

/**
 * `other` is spread last, so a channel can override any of these defaults, such as `desc` or
 * `actionType`.
 */
const channel = (name: string, actionLink: string, other = {}): HomeMenuItem => ({
  id: 1,
  name,
  actionLink,
  actionType: 'CATEGORY',
  desc: 'APP_CHANNEL_DEFAULT',
  children: [],
  ...other,
});
/**
 * Positions in this list are not tab indexes. The tests expect 国际 at tab 1 and 早报 at tab 2,
 * because the fixed channel moves to the front and the web channel gets no tab.
 */
const menu = HomeMenuActions.homeMenuSuccess([
  channel('国际', '22'),
  channel('网站', '2', { desc: 'WEB_CHANNEL' }),
  channel('首页', 'homepage', { desc: 'APP_CHANNEL_FIXED' }),
  channel('早报', 'http://www.vornix.localhost/早报/'),
  channel('活动', 'https://www.vornix.localhost/festival', { actionType: 'CUSTOM_DEEPLINk' }),
]);
/**
 * Covers both kinds of services: the first URL has an `id` in its query and opens the list of
 * category 88, the second has none and opens as a web page.
 */
const services = ServiceMenuActions.serviceMenuSuccess(
  [
    { title: '美食', url: 'https://www.vornix.localhost/zone/16?id=88' },
    { title: '天气', url: 'https://weather.example/' },
  ],
  [],
);
const config = AppActions.loadAppConfigSuccess({
  domainDeeplinkWebview: ['vornix.localhost'],
  domainExternalHandle: ['store.vornix.localhost'],
});

/** Starts an app. `opened` contains the routes that links have opened, with their params. */
function start(...before: Action[]) {
  const opened: unknown[] = [];
  const { dispatch, getState } = createAppStore({
    slices: [App, Auth, Session, Navigation, ...(home.slices ?? [])],
    sagas: linkSagas,
    middlewares: [
      () => (next) => (action) => {
        // The cast is wrong for other actions, so the type is compared before the route is used.
        const { type, routeName, params } = action as ReturnType<typeof navigate>;
        if (type === navigate.type && routeName !== 'Main') opened.push([routeName, params]);
        return next(action);
      },
    ],
  });
  for (const action of before) dispatch(action);
  const follow = async (link: string) => {
    dispatch(NavigationActions.navigateToDeeplinkScreen(link));
    // The async variant also runs pending promises between the timers, which the sagas need in
    // order to continue.
    await jest.advanceTimersByTimeAsync(200);
  };
  /** Sets the open screens, the last one on top: `goTo('Main ArticleDetail:7')`. */
  const goTo = (names: string) => {
    // The whole text serves as the route's key, so `ArticleDetail:7` and `ArticleDetail:8` are
    // different screens, while the same text always stands for the same screen.
    const routes = names.split(' ').map((key) => {
      const [name = '', articleId] = key.split(':');
      return { key, name, params: { articleId } };
    });
    const state = { routes: [{ key: 'MainApp', name: 'MainApp', state: { routes } }] };
    dispatch(NavigationActions.navigationChanged(toNavigationState(state)));
  };
  return { dispatch, getState, follow, goTo, opened };
}

beforeEach(() => {
  // Must come before a test creates its store, because timers that start on the real clock don't
  // react to the fake one.
  jest.useFakeTimers();
  jest.clearAllMocks();
});
afterEach(() => jest.useRealTimers());

const site = 'https://www.vornix.localhost';

test.each([
  ['a channel by its ID', `${site}/recommend`, 'Tabbar1', { targetTab: 0 }],
  [
    'a channel by its zone',
    `${site}/zone/2`,
    'Tabbar1',
    { targetTab: 1, targetMenuItem: encodeURI('国际') },
  ],
  ['a channel by its label', 'zabro://menu?name=早报', 'Tabbar1', { targetTab: 2 }],
  ['a channel by the URL of its page', `${site}/%E6%97%A9%E6%8A%A5`, 'Tabbar1', { targetTab: 2 }],
  ['another tab', 'zabro://tab?name=专题', 'Tabbar2', {}],
  ['a screen', 'zabro://liveevent?code=a', 'LiveEvent', { code: 'a' }],
  ['a service with a list', 'zabro://service?name=美食', 'ActivityScreen', { categoryId: '88' }],
  [
    'a service with a page',
    'zabro://service?name=天气',
    'WebView',
    { url: 'https://weather.example/' },
  ],
  ['a list of a service', 'zabro://category?id=88', 'ActivityScreen', { name: '美食' }],
  [
    'a page of the publisher',
    `${site}/about?to=a%26b`,
    'WebView',
    { url: `${site}/about?to=a%26b` },
  ],
  [
    'a page that a channel only links to',
    `${site}/festival`,
    'WebView',
    { url: `${site}/festival` },
  ],
  ['a third-party page', 'https://a.example/%', 'WebView', { url: 'https://a.example/%' }],
  ['an allowlisted page', `zabro://webview?url=${site}/help`, 'WebView', { url: `${site}/help` }],
])('a link opens %s', async (_, link, routeName, params) => {
  const { follow, opened } = start(menu, services, config);
  await follow(link);
  // The outer comparison is exact, so a second navigation would fail the test. The params may
  // contain more than the table lists, such as the timestamp of a channel link.
  expect(opened).toEqual([[routeName, expect.objectContaining(params)]]);
});

test.each([
  '',
  'zabro://nowhere',
  'zabro://service?name=音乐',
  'zabro://menu?name=网站',
  `${site}/`,
  `${site}/zone/99`,
  'zabro://webview?url=https://evilvornix.localhost/',
  'zabro://webview?url=javascript://vornix.localhost/%250aalert(1)',
  'zabro://menu?name=a&target=https://evil.example/',
  'zabro://menu?name=a&target=file:///etc/hosts',
  'javascript:alert(1)',
  'data:text/html,a',
  'content://media/1',
  'intent://www.vornix.localhost/#Intent;scheme=https;end',
  'file://store.vornix.localhost/a',
])('the link "%s" opens nothing', async (link) => {
  const { follow, opened } = start(menu, services, config);
  await follow(link);
  expect(opened).toEqual([]);
  expect(openURL).not.toHaveBeenCalled();
});

// The store's host also matches the broader `vornix.localhost` in the WebView list. The list of
// external domains must win, so the router asks it first.
test.each([
  'https://store.vornix.localhost/a',
  'tel:+862155550142',
  'mailto:news@vornix.localhost',
])('"%s" opens outside the app', async (link) => {
  const { follow, opened } = start(config);
  await follow(link);
  expect(openURL).toHaveBeenCalledWith(link);
  expect(opened).toEqual([]);
});

test('a link for members opens the sign-in for guests', async () => {
  const { dispatch, follow, opened } = start();
  await follow('zabro://point');
  // The sign-in screen receives the original navigation as `successAction`, so the member's screen
  // isn't lost.
  const point = navigate('MyMembershipPoint');
  expect(opened).toEqual([['Auth', { successAction: point }]]);

  dispatch(AuthActions.updateAuthToken({ authorization: 'token' }));
  // Waits until the repeated link no longer counts as already open. Without this, the second
  // `follow` might be ignored and say nothing about the sign-in.
  await jest.advanceTimersByTimeAsync(5000);
  await follow('zabro://point');
  expect(opened[1]).toEqual(['MyMembershipPoint', undefined]);
});

test('a coupon link waits up to 10 s for the app config that enables coupons', async () => {
  const { dispatch, follow, opened } = start();
  await follow('zabro://coupon/skus/tea');
  expect(opened).toEqual([]);
  dispatch(AppActions.loadAppConfigSuccess({ coupon: { home: { v2: { enabled: true } } } }));
  // Advancing by 0 ms just lets the waiting saga continue, which shows that the link opens as soon
  // as the config is there.
  await jest.advanceTimersByTimeAsync(0);
  const tea = { couponPath: '/sku', skuHash: 'tea', fromDeepLink: true };
  expect(opened).toEqual([['CouponV2', tea]]);

  const timedOut = start();
  await timedOut.follow('zabro://coupon/skus/tea');
  // `follow` has used 200 ms already, so 10,200 ms have passed and the wait is over. Coupons are
  // still not enabled in the state, so nothing opens.
  await jest.advanceTimersByTimeAsync(10_000);
  expect(timedOut.opened).toEqual([]);
});

test('a tester link sets the tester key only if the user confirms', async () => {
  const { getState, follow } = start();
  const answer = async (button: number) => {
    await follow('zabro://tester?key=a');
    // Button 0 cancels and button 1 confirms. `lastCall` picks the newest alert, as the second
    // answer must not press a button of the first one.
    jest.mocked(showAlert).mock.lastCall?.[0].buttons?.[button]?.onPress?.();
    await jest.advanceTimersByTimeAsync(0);
    return getState().app.testerKey;
  };
  expect(await answer(0)).toBeNull();
  await jest.advanceTimersByTimeAsync(5000);
  expect(await answer(1)).toBe('a');
});

test.each([
  ['once while its screen is open', 'ArticleDetail:7', 1],
  [
    'once while the photo story that the article has opened is focused',
    'ArticleDetail:7 PhotoStoryV2:7',
    1,
  ],
  ['again after the user has gone back', '', 2],
  ['again after the user has opened another article', 'ArticleDetail:7 ArticleDetail:8', 2],
])('the same link opens %s', async (_, then, times) => {
  const { follow, goTo, opened } = start();
  const link = `${site}/world/7`;
  // Set before the link is followed, because the router remembers the link together with the
  // screen that is current after opening it.
  goTo('ArticleDetail:7');
  await follow(link);
  // Without `trim`, an empty `then` would leave a space at the end, and `split` in `goTo` would
  // add a route without a name on top.
  goTo(`Main ${then}`.trim());
  await follow(link);
  expect(opened).toHaveLength(times);
});

test('a link to the same channel opens again, as the user may have switched channels', async () => {
  const { follow, opened } = start(menu);
  await follow(`${site}/zone/2`);
  await follow(`${site}/zone/2`);
  expect(opened).toHaveLength(2);
});

test('the same link opens again after five seconds', async () => {
  const { follow, opened } = start();
  const link = `${site}/world/7`;
  // The link is followed at 0, 4200 and 5400 ms, as each `follow` adds 200 ms. The second is
  // ignored. The third opens although the second came just 1200 ms before, so an ignored link
  // doesn't restart the five seconds.
  for (const wait of [0, 4000, 1000]) {
    await jest.advanceTimersByTimeAsync(wait);
    await follow(link);
  }
  expect(opened).toHaveLength(2);
});

test('a channel link waits up to 10 s for the menu, and a newer link replaces it', async () => {
  const { dispatch, follow, opened } = start();
  await follow(`${site}/hot`);
  // Cancels the first link, which is still waiting for the menu. That is why the menu then opens
  // one channel and not two.
  await follow(`${site}/recommend`);
  expect(opened).toEqual([]);
  dispatch(menu);
  await jest.advanceTimersByTimeAsync(200);
  expect(opened).toEqual([['Tabbar1', expect.objectContaining({ targetTab: 0 })]]);

  const timedOut = start();
  await timedOut.follow(`${site}/tag/7`);
  await jest.advanceTimersByTimeAsync(10_000);
  // Without a menu, the channel can't be found, so the router falls back to the web page of the
  // link.
  expect(timedOut.opened).toEqual([['WebView', { url: `${site}/tag/7` }]]);
});

test('a channel link that was waiting does not close a screen opened meanwhile, but a new tap does', async () => {
  const { dispatch, follow, goTo, opened } = start();
  await follow(`${site}/recommend`);
  // The router noted the current screen before it began to wait. This changes the screen, so the
  // old link is dropped when the menu arrives. The later tap starts from the article and may leave
  // it.
  goTo('Main ArticleDetail:7');
  dispatch(menu);
  await jest.advanceTimersByTimeAsync(200);
  expect(opened).toEqual([]);
  await follow(`${site}/recommend`);
  expect(opened).toHaveLength(1);
});

test.each([
  [
    'opens if the reloaded menu arrives in time',
    2900,
    [['Tabbar1', expect.objectContaining({ targetTab: 1 })]],
  ],
  ['does not open if the menu arrives too late', 3000, []],
])('a channel added after the launch %s', async (_, wait, expected) => {
  const { dispatch, getState, follow, opened } = start(menu);
  await follow('zabro://menu?name=创投');
  // The loaded menu lacks the channel, so the link itself has requested a new one.
  expect(getState().homeMenu.fetching).toBe(true);
  // `follow` has used 200 ms of the 3000 ms that the router waits. With 2900, the menu arrives 100
  // ms before the end. With 3000, the timeout fires first and the link is given up.
  await jest.advanceTimersByTimeAsync(wait - 200);
  dispatch(HomeMenuActions.homeMenuSuccess([channel('首页', 'homepage'), channel('创投', '99')]));
  await jest.advanceTimersByTimeAsync(200);
  expect(opened).toEqual(expected);
});
