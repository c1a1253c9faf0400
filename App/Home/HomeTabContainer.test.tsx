import AsyncStorage from '@react-native-async-storage/async-storage';
import { NavigationRouteContext } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Keyboard } from 'react-native';
import { Provider } from 'react-redux';
import { account } from '@/Account/feature';
import { AuthActions } from '@/Account/SignOn/AuthRedux';
import { ChannelSplashAd } from '@/Ads/ChannelSplashAd';
import { Tracker } from '@/Analytics/Tracker';
import { article } from '@/Article/feature';
import { fakeServer } from '@/Backend/fakeServer';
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
import { startApp, withSlicesOnly } from '@/Store/startApp';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { ThemeImages } from '@/Themes/ThemeImages';
import { home } from './feature';
import type { HomeMenuItem } from './HomeMenuItem';
import { HomeMenuActions } from './HomeMenuRedux';
import { HomeTabContainer } from './HomeTabContainer';

jest.mock('@/Ads/ChannelSplashAd', () => ({ ChannelSplashAd: jest.fn(() => null) }));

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
const menu = [front, china, live, tech];

/** Each feed has one article, named like the feed. */
const server = fakeServer(({ path }) => ({
  body: { items: [{ type: 1, data: { articleId: path, title: path } }] },
}));

type Params = RouteParams['Tabbar1'];

type Start = { channels?: HomeMenuItem[]; isOpenedByPush?: boolean };

async function start({ channels = menu, isOpenedByPush = false }: Start = {}) {
  server.requests = [];
  const features = [home, search, article, comments, settings, account];
  const kit = [backend, components, i18n, navigation];
  const { actions, ...store } = await startApp(lists, withSlicesOnly(...features, ...kit));
  store.dispatch(HomeMenuActions.homeMenuSuccess(channels));
  store.dispatch(StartupActions.setIsOpenAppFromPush(isOpenedByPush));
  const at = (params?: Params) => (
    <Provider store={store}>
      <NavigationRouteContext value={{ key: 'Tabbar1', name: 'Tabbar1', params }}>
        <HomeTabContainer />
      </NavigationRouteContext>
    </Provider>
  );
  const { rerender } = await render(at());
  await pass(1000);
  return {
    followed: () =>
      actions.flatMap((action) => {
        const { type, url } = action as ActionOf<typeof NavigationActions.navigateToDeeplinkScreen>;
        return type === NavigationActions.navigateToDeeplinkScreen.type ? url : [];
      }),
    run: async (...actions: Action[]) => {
      await act(() => actions.forEach(store.dispatch));
      await pass(1000);
    },
    /** While what comes next is still under way. */
    soon: (action: Action) => setTimeout(store.dispatch, 100, action),
    link: async (params: Params) => {
      await rerender(at(params));
      await pass(1000);
    },
  };
}

const pass = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds));
const tap = async ({ name }: HomeMenuItem) => {
  await fireEvent.press(screen.getByRole('tab', { name }));
  await pass(1000);
};
const swipeTo = async (page: number) => {
  const [pager] = screen.root?.queryAll(({ props }) => props.pagingEnabled) ?? [];
  if (!pager) throw new Error('there are no pages');
  const width = Metrics.screenWidth;
  await fireEvent(pager, 'momentumScrollEnd', {
    nativeEvent: { contentOffset: { x: page * width, y: 0 }, layoutMeasurement: { width } },
  });
  await pass(1000);
};

/** What the reader sees: the channel that the bar names, and the news below it. */
const shown = () => [
  screen.getByRole('tab', { selected: true }).props.accessibilityLabel,
  ...screen.getAllByText(/^feed/).map(({ props }) => props.children),
];

beforeEach(async () => {
  await AsyncStorage.clear();
  jest.useFakeTimers();
});
afterEach(() => jest.useRealTimers());

type App = Awaited<ReturnType<typeof start>>;

test.each<[what: string, does: (app: App) => Promise<void>, then: string[]]>([
  ['opens the app', async () => {}, ['首页', 'feed/home']],
  ['taps a channel', () => tap(tech), ['科技', 'feed/zone/19']],
  ['swipes past a channel that only opens a link', () => swipeTo(2), ['科技', 'feed/zone/19']],
  ['taps that channel', () => tap(live), ['首页', 'feed/home', live.actionLink]],
  ['follows a link', ({ link }) => link({ targetTab: 3 }), ['科技', 'feed/zone/19']],
  [
    'follows a link to that channel',
    ({ link }) => link({ targetTab: 2 }),
    ['首页', 'feed/home', live.actionLink],
  ],
  [
    'follows a link by name',
    ({ link }) => link({ targetMenuItem: encodeURI('中国') }),
    ['中国', 'feed/zone/1'],
  ],
  [
    'follows a link to no channel',
    ({ link }) => link({ targetMenuItem: '100%' }),
    ['首页', 'feed/home'],
  ],
])('which channel shows when the reader %s', async (_, does, then) => {
  const app = await start();
  await does(app);
  expect([...shown(), ...app.followed()]).toEqual(then);
});

test('a new menu leaves the reader where he is, as long as it has his channel', async () => {
  const { run } = await start();
  const other = [sports, front, { ...tech, name: '科學' }, live];
  await run(HomeMenuActions.homeMenuSuccess(other));
  expect(shown()).toEqual(['首页', 'feed/home']);
  await tap({ ...tech, name: '科學' });
  await run(HomeMenuActions.homeMenuSuccess(menu));
  expect(shown()).toEqual(['科技', 'feed/zone/19']);
  await run(HomeMenuActions.homeMenuSuccess(other));
  expect(shown()).toEqual(['科學', 'feed/zone/19']);
  await run(HomeMenuActions.homeMenuSuccess([]));
  await run(HomeMenuActions.homeMenuSuccess(other));
  expect(shown()).toEqual(['科學', 'feed/zone/19']);
  await swipeTo(0);
  expect(shown()).toEqual(['体育', 'feed/zone/63']);
  await run(HomeMenuActions.homeMenuSuccess(menu));
  expect(shown()).toEqual(['首页', 'feed/home']);
});

test('a link that comes before the menu waits for it, and leads somewhere once', async () => {
  const { run, link } = await start({ channels: [] });
  await link({ targetTab: 1 });
  await run(HomeMenuActions.homeMenuSuccess(menu));
  expect(shown()).toEqual(['中国', 'feed/zone/1']);
  await tap(front);
  await run(HomeMenuActions.homeMenuSuccess([...menu]));
  expect(shown()).toEqual(['首页', 'feed/home']);
});

test('a link leads to its channel when a new menu comes right after it', async () => {
  const { soon, link } = await start();
  soon(HomeMenuActions.homeMenuSuccess([sports, ...menu]));
  await link({ targetTab: 3, targetMenuItem: encodeURI('科技') });
  expect(shown()).toEqual(['科技', 'feed/zone/19']);
});

test('the channel that is shown starts anew when it is tapped again', async () => {
  await start();
  await tap(tech);
  const before = server.requests.length;
  await tap(tech);
  expect(server.requests.slice(before)).toMatchObject([{ path: 'feed/zone/19' }]);
});

const openArticle = NavigationActions.navigationChanged(
  toNavigationState({ routes: [{ name: 'ArticleDetail' }] }),
);

test('the news wait while a push starts the app for an article, until the reader comes to them', async () => {
  const { run } = await start({ isOpenedByPush: true });
  await run(openArticle, StartupActions.setIsOpenAppFromPush(false));
  expect(server.requests).toEqual([]);
  await run(NavigationActions.navigationChanged(toNavigationState(INITIAL_ROUTES)));
  expect(shown()).toEqual(['首页', 'feed/home']);
});

test('whoever turns back half way to the next channel finds the news as he left them', async () => {
  await start();
  server.requests = [];
  await swipeTo(0.7);
  await swipeTo(0);
  expect(server.requests).toEqual([]);
});

test('whoever signs in starts at the first channel', async () => {
  const { run } = await start();
  await tap(tech);
  await run(AuthActions.updateAccountId('7'));
  expect(shown()).toEqual(['首页', 'feed/home']);
});

test('whoever signs in at an article finds the news below it as he left them', async () => {
  const { run } = await start();
  server.requests = [];
  await run(openArticle, AuthActions.updateAccountId('7'));
  expect(server.requests).toEqual([]);
});

test('the ad of a channel is asked for by the name that the menu has now', async () => {
  const { run } = await start();
  await tap(tech);
  await run(HomeMenuActions.homeMenuSuccess([front, { ...tech, name: '科學' }]));
  const [props] = jest.mocked(ChannelSplashAd).mock.lastCall ?? [];
  expect(props).toEqual({ channel: { channelId: '19', channelName: '科學' } });
});

test('a tap on the header puts the keyboard away, which ends a reply', async () => {
  const dismiss = jest.spyOn(Keyboard, 'dismiss');
  await start();
  const [logo] =
    screen.root?.queryAll(({ props }) => props.source === ThemeImages.logo.light) ?? [];
  if (!logo) throw new Error('there is no logo');
  await fireEvent.press(logo);
  expect(dismiss).toHaveBeenCalled();
});

test('on iPhones too the bars cast their shadow on the news', async () => {
  await start();
  expect(screen.root?.queryAll(({ props }) => props.source === Images.shadowUp)).toHaveLength(1);
});

test('views and taps of channels are reported', async () => {
  const views = jest.spyOn(Tracker, 'trackScreenView');
  const events = jest.spyOn(Tracker, 'trackEvent');
  await start();
  await tap(live);
  await swipeTo(2);
  expect(views.mock.calls).toEqual([['首页'], ['科技']]);
  expect(events).toHaveBeenCalledWith(
    'HorizontalMenuV2',
    'TapMenuOption',
    expect.objectContaining({ ga: '直播/2/00000' }),
  );
});
