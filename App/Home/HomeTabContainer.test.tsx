/*
 * Tests the Home tab as a whole: the real store, sagas and components run against a fake server,
 * and only the splash ad is mocked. `start` builds the app and renders the container; the tests
 * then act through `tap`, `swipeTo` or the helpers that `start` returns, and compare what
 * `getVisible` reads from the screen. The article titles are request paths, so the visible text
 * also shows which feed was loaded. Timers are fake, so nothing delayed happens until
 * `advanceTime` runs.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import { NavigationRouteContext } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Keyboard } from 'react-native';
import { Provider } from 'react-redux';
import { account } from '@/Account/feature';
import { AuthActions } from '@/Account/Sso/AuthRedux';
import { ChannelSplashAd } from '@/Ads/ChannelSplashAd';
import { Tracker } from '@/Analytics/Tracker';
import { article } from '@/Article/feature';
import { createFakeServer } from '@/Backend/createFakeServer';
import { backend } from '@/Backend/feature';
import { comments } from '@/Comments/feature';
import { components } from '@/Components/feature';
import { i18n } from '@/I18n/feature';
import { lists } from '@/Lists/feature';
import { navigation } from '@/Navigation/feature';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import type { RouteParams } from '@/Navigation/RouteParams';
import { INITIAL_ROUTES, toNavigationState } from '@/Navigation/state';
import { search } from '@/Search/feature';
import { settings } from '@/Settings/feature';
import type { Action, ActionOf } from '@/Store/action';
import { StartupActions } from '@/Store/StartupRedux';
import { pickSlices, startApp } from '@/Store/startApp';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { ThemeImages } from '@/Themes/ThemeImages';
import { home } from './feature';
import type { HomeMenuItem } from './HomeMenuItem';
import { HomeMenuActions } from './HomeMenuRedux';
import { HomeTabContainer } from './HomeTabContainer';

// The mock renders nothing but records its props, which the test of the ad's channel name reads.
jest.mock('@/Ads/ChannelSplashAd', () => ({ ChannelSplashAd: jest.fn(() => null) }));

/**
 * All channels share the id 0, so the tests can pass only if channels are told apart by something
 * else. A renamed copy with the same `actionLink` has to count as the same channel.
 */
const channel = (name: string, actionType: string, actionLink: string): HomeMenuItem => ({
  id: 0,
  name,
  actionType,
  actionLink,
  desc: 'APP_CHANNEL_DEFAULT',
  children: [],
});
const front = channel('首页', 'RECOMMEND', 'homepage');
const china = channel('中国', 'CATEGORY', '1');
const live = channel('直播', 'CUSTOM_DEEPLINk', 'zabro://liveevent?code=harbour');
const tech = channel('科技', 'CATEGORY', '19');
const sports = channel('体育', 'CATEGORY', '63');
/**
 * `live` has no page of its own, so menu indexes and page indexes differ: `tech` is item 3 of the
 * menu but page 2 of the pager.
 */
const menu = [front, china, live, tech];

/** Responds to each news request with one article, whose title is the path of the request. */
const server = createFakeServer(({ path }) => ({
  body: { items: [{ type: 1, data: { articleId: path, title: path } }] },
}));

type Params = RouteParams['Tabbar1'];

type Start = { channels?: HomeMenuItem[]; isOpenedByPush?: boolean };

/**
 * Starts a fresh store and renders Home with it. The menu and the push flag are dispatched before
 * the render, because the first render must already see them. The request log is emptied here
 * since the fake server is shared by all tests of the file.
 */
async function start({ channels = menu, isOpenedByPush = false }: Start = {}) {
  server.requests = [];
  const features = [home, search, article, comments, settings, account];
  const shared = [backend, components, i18n, navigation];
  const { actions, ...store } = await startApp(lists, pickSlices(...features, ...shared));
  store.dispatch(HomeMenuActions.homeMenuSuccess(channels));
  store.dispatch(StartupActions.setIsOpenAppFromPush(isOpenedByPush));
  const renderWith = (params?: Params) => (
    <Provider store={store}>
      <NavigationRouteContext value={{ key: 'Tabbar1', name: 'Tabbar1', params }}>
        <HomeTabContainer />
      </NavigationRouteContext>
    </Provider>
  );
  const { rerender } = await render(renderWith());
  await advanceTime(1000);
  return {
    getOpenedLinks: () =>
      actions.flatMap((action) => {
        // The cast is unchecked, so `url` is meaningful only once the type matches. Other actions
        // become an empty array, which `flatMap` drops.
        const { type, url } = action as ActionOf<typeof NavigationActions.navigateToDeeplinkScreen>;
        return type === NavigationActions.navigateToDeeplinkScreen.type ? url : [];
      }),
    run: async (...actions: Action[]) => {
      // All actions go out within one `act`, before any timer advances, so a test can send two
      // changes back to back.
      await act(() => actions.forEach(store.dispatch));
      await advanceTime(1000);
    },
    /** Dispatches the action during the next step of the test. */
    dispatchSoon: (action: Action) => setTimeout(store.dispatch, 100, action),
    // Changes the route params of the mounted screen and keeps the store, as when a link arrives
    // while Home already exists.
    openLink: async (params: Params) => {
      await rerender(renderWith(params));
      await advanceTime(1000);
    },
  };
}

/**
 * The async variant also lets pending promises settle between timers, which the sagas and fake
 * responses need. `act` applies the resulting state updates before the test goes on.
 */
const advanceTime = (milliseconds: number) =>
  act(() => jest.advanceTimersByTimeAsync(milliseconds));
const tap = async ({ name }: HomeMenuItem) => {
  await fireEvent.press(screen.getByRole('tab', { name }));
  await advanceTime(1000);
};
/**
 * Simulates the end of a swipe by reporting a scroll offset. `page` counts pages, not menu items,
 * and may be a fraction: 0.7 reports an offset of 0.7 screen widths, between the pages 0 and 1.
 */
const swipeTo = async (page: number) => {
  // The pager has no role or label to search for, so it is found by its `pagingEnabled` prop.
  const [pager] = screen.root?.queryAll(({ props }) => props.pagingEnabled) ?? [];
  if (!pager) throw new Error('no pager found');
  const width = Metrics.screenWidth;
  await fireEvent(pager, 'momentumScrollEnd', {
    nativeEvent: { contentOffset: { x: page * width, y: 0 }, layoutMeasurement: { width } },
  });
  await advanceTime(1000);
};

/** Returns the selected channel in the bar, and the titles of the visible news. */
const getVisible = () => [
  screen.getByRole('tab', { selected: true }).props.accessibilityLabel,
  ...screen.getAllByText(/^feed/).map(({ props }) => props.children),
];

beforeEach(async () => {
  // Empties the storage, so that nothing saved during one test can be restored in the next.
  await AsyncStorage.clear();
  jest.useFakeTimers();
});
afterEach(() => jest.useRealTimers());

type App = Awaited<ReturnType<typeof start>>;

// Each row holds the step for the test title, the action, and the expected result: the selected
// channel, the visible article titles, then the links opened. For a channel without a page, the
// selection stays on the first channel and only the link is added. The name '100%' is not just
// unknown but also malformed as an encoded URI, so `decodeURI` would throw on it.
test.each<[step: string, run: (app: App) => Promise<void>, expected: string[]]>([
  ['opens the app', async () => {}, ['首页', 'feed/home']],
  ['taps a channel', () => tap(tech), ['科技', 'feed/zone/19']],
  ['swipes past a channel that only opens a link', () => swipeTo(2), ['科技', 'feed/zone/19']],
  [
    'taps the channel that only opens a link',
    () => tap(live),
    ['首页', 'feed/home', live.actionLink],
  ],
  [
    'opens a link to a channel by index',
    ({ openLink }) => openLink({ targetTab: 3 }),
    ['科技', 'feed/zone/19'],
  ],
  [
    'opens a link to the channel without a page',
    ({ openLink }) => openLink({ targetTab: 2 }),
    ['首页', 'feed/home', live.actionLink],
  ],
  [
    'opens a link to a channel by name',
    ({ openLink }) => openLink({ targetMenuItem: encodeURI('中国') }),
    ['中国', 'feed/zone/1'],
  ],
  [
    'opens a link to an unknown channel',
    ({ openLink }) => openLink({ targetMenuItem: '100%' }),
    ['首页', 'feed/home'],
  ],
])('the visible channel after the user %s', async (_, run, expected) => {
  const app = await start();
  await run(app);
  expect([...getVisible(), ...app.getOpenedLinks()]).toEqual(expected);
});

test('a new menu keeps the selected channel if it contains it', async () => {
  const { run } = await start();
  // Moves `front` from the first to the second place, renames `tech` and drops `china`. The
  // selection must therefore follow the channel itself and neither its index nor its name.
  const other = [sports, front, { ...tech, name: '科學' }, live];
  await run(HomeMenuActions.homeMenuSuccess(other));
  expect(getVisible()).toEqual(['首页', 'feed/home']);
  await tap({ ...tech, name: '科學' });
  await run(HomeMenuActions.homeMenuSuccess(menu));
  expect(getVisible()).toEqual(['科技', 'feed/zone/19']);
  await run(HomeMenuActions.homeMenuSuccess(other));
  expect(getVisible()).toEqual(['科學', 'feed/zone/19']);
  // An empty menu in between must not lose the selection: `tech` is selected again once a menu
  // contains it.
  await run(HomeMenuActions.homeMenuSuccess([]));
  await run(HomeMenuActions.homeMenuSuccess(other));
  expect(getVisible()).toEqual(['科學', 'feed/zone/19']);
  // Page 0 of this menu is `sports`, which `menu` does not contain. Loading `menu` next therefore
  // has to fall back to its first channel.
  await swipeTo(0);
  expect(getVisible()).toEqual(['体育', 'feed/zone/63']);
  await run(HomeMenuActions.homeMenuSuccess(menu));
  expect(getVisible()).toEqual(['首页', 'feed/home']);
});

test('a link that opens before the menu has loaded waits for it, and is used only once', async () => {
  const { run, openLink } = await start({ channels: [] });
  // With an empty menu there is no item 1 yet, so the index has to be kept until the menu arrives,
  // where it means `china`.
  await openLink({ targetTab: 1 });
  await run(HomeMenuActions.homeMenuSuccess(menu));
  expect(getVisible()).toEqual(['中国', 'feed/zone/1']);
  await tap(front);
  // The copy has the same channels but is a new array, so it counts as a change in the store. If
  // the link were still pending, it would select `china` again.
  await run(HomeMenuActions.homeMenuSuccess([...menu]));
  expect(getVisible()).toEqual(['首页', 'feed/home']);
});

test('a link opens its channel even if a new menu loads right after it', async () => {
  const { dispatchSoon, openLink } = await start();
  // The timer fires 100 ms into the 1000 ms that `openLink` waits, so the menu changes just after
  // the link. With `sports` in front, index 3 now means `live`; the result must still be `tech`.
  dispatchSoon(HomeMenuActions.homeMenuSuccess([sports, ...menu]));
  await openLink({ targetTab: 3, targetMenuItem: encodeURI('科技') });
  expect(getVisible()).toEqual(['科技', 'feed/zone/19']);
});

test('a tap on the selected channel refreshes it', async () => {
  await start();
  await tap(tech);
  // Only requests after this point count. The comparison below also checks the array length, so
  // the second tap must cause exactly one request.
  const before = server.requests.length;
  await tap(tech);
  expect(server.requests.slice(before)).toMatchObject([{ path: 'feed/zone/19' }]);
});

/**
 * A navigation state whose only route is an article, which means that Home is not focused.
 */
const openArticle = NavigationActions.navigationChanged(
  toNavigationState({ routes: [{ name: 'ArticleDetail' }] }),
);

test('if a push notification opens an article, the news are not requested until Home is focused', async () => {
  const { run } = await start({ isOpenedByPush: true });
  // The article opens before the push flag is cleared. In the other order, Home would for a moment
  // be focused without the flag. The empty log also covers the first render, as `start` resets it
  // before that.
  await run(openArticle, StartupActions.setIsOpenAppFromPush(false));
  expect(server.requests).toEqual([]);
  await run(NavigationActions.navigationChanged(toNavigationState(INITIAL_ROUTES)));
  expect(getVisible()).toEqual(['首页', 'feed/home']);
});

test('swiping halfway to the next channel and back does not refresh the news', async () => {
  await start();
  server.requests = [];
  // Plain rounding of 0.7 would give page 1, so this stop must not count as a change of channel,
  // and the return to page 0 must not count as a new selection.
  await swipeTo(0.7);
  await swipeTo(0);
  expect(server.requests).toEqual([]);
});

test('after a sign-in, the first channel is selected', async () => {
  const { run } = await start();
  await tap(tech);
  // A changed account id stands for the sign-in. The selection must leave `tech`, although the
  // menu still contains it.
  await run(AuthActions.updateAccountId('7'));
  expect(getVisible()).toEqual(['首页', 'feed/home']);
});

test('a sign-in on an article screen does not refresh the covered news', async () => {
  const { run } = await start();
  server.requests = [];
  // The article covers Home before the account changes, and both happen in one `act`, so Home has
  // no focused moment in which it could refresh.
  await run(openArticle, AuthActions.updateAccountId('7'));
  expect(server.requests).toEqual([]);
});

test('the ad of a channel is requested with the name from the current menu', async () => {
  const { run } = await start();
  await tap(tech);
  // Renames the channel after the tap that requested its ad. The last props of the mock must have
  // the new name, with the `actionLink` as the id.
  await run(HomeMenuActions.homeMenuSuccess([front, { ...tech, name: '科學' }]));
  const [props] = jest.mocked(ChannelSplashAd).mock.lastCall ?? [];
  expect(props).toEqual({ channel: { channelId: '19', channelName: '科學' } });
});

test('a tap on the header closes the keyboard', async () => {
  const dismiss = jest.spyOn(Keyboard, 'dismiss');
  await start();
  const [logo] =
    screen.root?.queryAll(({ props }) => props.source === ThemeImages.logo.light) ?? [];
  if (!logo) throw new Error('no logo found');
  // The image has no press handler of its own; `fireEvent` walks up the tree to the nearest parent
  // that handles the press.
  await fireEvent.press(logo);
  expect(dismiss).toHaveBeenCalled();
});

test('the header has a shadow on iOS too', async () => {
  await start();
  expect(screen.root?.queryAll(({ props }) => props.source === Images.shadowUp)).toHaveLength(1);
});

test('views and taps of channels are tracked', async () => {
  const views = jest.spyOn(Tracker, 'trackScreenView');
  const events = jest.spyOn(Tracker, 'trackEvent');
  await start();
  await tap(live);
  await swipeTo(2);
  // The exact list proves that the tap on `live` counts as no view, since it opens a link and
  // leaves the selected channel unchanged. Page 2 is `tech`.
  expect(views.mock.calls).toEqual([['首页'], ['科技']]);
  expect(events).toHaveBeenCalledWith(
    'HorizontalMenuV2',
    'TapMenuOption',
    expect.objectContaining({ ga: '直播/2/00000' }),
  );
});
