import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { Provider } from 'react-redux';
import { AuthActions } from '@/Account/SignOn/AuthRedux';
import { Tracker } from '@/Analytics/Tracker';
import { useHeader } from '@/Components/Header/useHeader';
import { back, navigate, navigateByName, replace, reset, setParams } from '@/Navigation/actions';
import { container } from '@/Navigation/container';
import { type Feature, navigation, type Routes } from '@/Navigation/feature';
import { getFirstRouteKeyMatchingName, isCurrentScreen } from '@/Navigation/NavigationHelpers';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import { navigationMiddleware } from '@/Navigation/navigationMiddleware';
import { isBottomTabRoute } from '@/Navigation/route';
import type { NavigatorRoutes } from '@/Navigation/state';
import { useNavigation, useScreen } from '@/Navigation/useNavigation';
import { browserDevice } from '@/Platform/BrowserOnly/browserDevice.web';
import type { Action } from '@/Store/action';
import { type AppStore, createAppStore } from '@/Store/createAppStore';
import { put, type SagaGenerator, select } from '@/Store/effects';
import { useSelector } from '@/Store/hooks';
import { takeLatest } from '@/Store/sagas';
import { AppNavigator } from './AppNavigator';
import { features } from './features';

jest.mock('@/Platform/Input/backButton', () =>
  jest.requireActual('@/Platform/Input/backButton.web'),
);

// The real routes, with one screen for all.
jest.mock('./features', () => {
  const withOneScreen = (routes: Routes = {}): Routes =>
    Object.fromEntries(
      Object.entries(routes).map(([name, route]) => [
        name,
        'stack' in route
          ? { ...route, stack: withOneScreen(route.stack) }
          : { ...route, screen: () => MockScreen },
      ]),
    );
  const { features } = jest.requireActual<{ features: Feature[] }>('./features');
  return {
    features: features.map((feature) => ({
      ...feature,
      routes: {
        root: withOneScreen(feature.routes?.root),
        main: withOneScreen(feature.routes?.main),
        tabs: withOneScreen(feature.routes?.tabs),
      },
    })),
  };
});

/** The route whose screen cannot be drawn. */
let mockBroken = '';

const mockOnBack = jest.fn((_articleId: unknown): boolean => false);

function MockScreen() {
  const { routeName, params, setParams } = useScreen<'ArticleDetail'>();
  if (routeName === mockBroken) throw new Error('no such field');
  const articleId = params?.articleId;
  useHeader({
    title: articleId ? `第${articleId}篇` : undefined,
    right: articleId ? <Text>字体</Text> : undefined,
    onBack: articleId ? () => mockOnBack(articleId) : undefined,
  });
  const { navigate } = useNavigation();
  const isSeen = useSelector((all) => isCurrentScreen({ params }, all.navigation, routeName));
  const tap = () => {
    navigate('Setting');
    setParams({ title: '财经' });
  };
  return <Text onPress={tap}>{`${routeName} ${params?.title} ${isSeen}`}</Text>;
}

const look = Object.assign(() => ({ type: 'LOOK' }), { type: 'LOOK' });
const seen = jest.fn();
function* openAndLook(): SagaGenerator {
  yield* put(navigate('WebView', { url: 'a' }));
  seen(yield* select((state) => state.navigation.currentRouteParams));
}

let store: AppStore;
beforeEach(() => {
  jest.useFakeTimers();
  store = createAppStore({
    slices: features.flatMap(({ slices = [] }) => slices),
    sagas: [...(navigation.sagas ?? []), takeLatest(look, openAndLook)],
    middlewares: [navigationMiddleware],
  });
});
afterEach(() => jest.useRealTimers());

const mount = () =>
  render(
    <Provider store={store}>
      <AppNavigator />
    </Provider>,
  );
const run = (...actions: Action[]) =>
  act(async () => {
    for (const action of actions) store.dispatch(action);
  });
const wait = (milliseconds: number) => act(async () => jest.advanceTimersByTime(milliseconds));

const state = () => store.getState().navigation;
const keyOf = (name: string) => getFirstRouteKeyMatchingName(state(), name) ?? 'nowhere';
/** The open screens, the one that the reader sees last. */
const open = ({ routes = [], index }: Partial<NavigatorRoutes> = state()): string =>
  routes
    .filter(({ routeName }, at) => at === index || !isBottomTabRoute(routeName))
    .map((route) => (route.routes ? open(route) : route.routeName))
    .join(' ');

const article = (articleId: number) => navigate('ArticleDetail', { articleId });

test('a worker sees the screen that it has just opened', async () => {
  await mount();
  await run(look());
  expect(seen).toHaveBeenCalledWith({ url: 'a' });
});

test('what is asked before the navigators are there happens once they are, in order', async () => {
  await run(article(1), article(2), back(), article(3));
  expect(open()).toBe('Tabbar1');
  await mount();
  expect(open()).toBe('Tabbar1 ArticleDetail ArticleDetail');
  expect(state().currentRouteParams).toEqual({ articleId: 3 });
});

const moves: [what: string, actions: (Action | (() => Action))[], then: string][] = [
  [
    'a screen opens once, whatever its header shows by now',
    [article(1), () => setParams(keyOf('ArticleDetail'), { title: '财经' }), article(1)],
    'Tabbar1 ArticleDetail',
  ],
  ['another article opens on top', [article(1), article(2)], 'Tabbar1 ArticleDetail ArticleDetail'],
  [
    'a screen without params opens once',
    [navigate('Setting'), navigate('Setting')],
    'Tabbar1 Setting',
  ],
  ['a name that no navigator has opens nothing', [navigateByName('Nowhere')], 'Tabbar1'],
  ['another tab', [navigate('Tabbar4')], 'Tabbar4'],
  ['a tab closes what lies over it', [article(1), navigate('Tabbar2')], 'Tabbar2'],
  [
    'a page closes what lies over all pages',
    [article(1), navigate('ChangeFontScale'), navigate('Setting')],
    'Tabbar1 ArticleDetail Setting',
  ],
  [
    'back by key closes that screen and all above it',
    [
      navigate('Setting'),
      article(1),
      article(2),
      navigate('ChangeFontScale'),
      () => back(keyOf('ArticleDetail')),
    ],
    'Tabbar1 Setting',
  ],
  ['back by an unknown key does nothing', [article(1), back('gone')], 'Tabbar1 ArticleDetail'],
  ['back at home does nothing', [back()], 'Tabbar1'],
  [
    'the first screen of a stack closes with it',
    [article(1), navigate('Auth'), () => back(keyOf('SSOLogin'))],
    'Tabbar1 ArticleDetail',
  ],
  ['a stack opens with its first screen', [navigate('Auth', { title: '' })], 'Tabbar1 SSOLogin'],
  [
    'a screen of a stack that is not open is alone there',
    [article(1), navigate('NewMember')],
    'Tabbar1 ArticleDetail NewMember',
  ],
  [
    'home',
    [navigate('Tabbar2'), article(1), navigate('Auth'), NavigationActions.goHomeWithAction()],
    'Tabbar2',
  ],
  [
    'another screen in place of one and what lies over it',
    [
      article(1),
      navigate('ScannerScreen'),
      navigate('Setting'),
      navigate('Feedback', {}),
      () => replace(keyOf('ScannerScreen'), navigate('ScanResultScreen', {})),
    ],
    'Tabbar1 ArticleDetail ScanResultScreen',
  ],
  [
    'other screens in place of all that are open',
    [
      article(1),
      navigate('Auth'),
      reset([navigate('MyMembershipPoint'), navigate('ScanResultScreen')]),
    ],
    'Tabbar1 MyMembershipPoint ScanResultScreen',
  ],
];

test.each(moves)('%s', async (_, actions, then) => {
  const { unmount } = await mount();
  for (const action of actions) await run(typeof action === 'function' ? action() : action);
  expect(open()).toBe(then);

  // As after another text size on Android.
  const before = state();
  await unmount();
  await mount();
  expect(state()).toEqual(before);

  // `navigateStep` tells how often "back" still has something to close.
  const { navigateStep } = state();
  for (let left = navigateStep; left > 0; left -= 1) {
    const before = open();
    await run(back());
    expect(open()).not.toBe(before);
  }
  expect(open()).toBe('Tabbar1');
});

test.each([
  ['a stack over all pages', navigate('Auth')],
  ['a stack among the pages', navigate('WalletV2')],
  ['a screen over all pages', navigate('Feedback')],
])('%s has a button that leads out of it on an iPhone', async (_, move) => {
  await mount();
  await run(move);
  expect(open()).not.toBe('Tabbar1');
  await fireEvent.press(screen.getByTestId('header-left-btn'));
  expect(open()).toBe('Tabbar1');
});

test('the log names a screen that no feature has', async () => {
  const log = jest.spyOn(console, 'warn').mockReset();
  await mount();
  await run(navigateByName('Nowhere'));
  expect(log.mock.lastCall?.join()).toContain('Nowhere');
});

test('the store follows what the navigators do by themselves', async () => {
  await mount();
  await run(article(1));
  await act(async () => container.goBack());
  expect(state()).toMatchObject({ currentRouteName: 'Tabbar1', navigateStep: 0 });
});

test('a screen that is done with closes when the reader comes back to it', async () => {
  await mount();
  await run(navigate('Setting'), article(1), article(2));
  await run(NavigationActions.closeWhenFocused(keyOf('Setting')), back());
  expect(open()).toBe('Tabbar1 Setting ArticleDetail');
  await run(back());
  expect(open()).toBe('Tabbar1');
  await run(navigate('Setting'));
  await run(NavigationActions.closeWhenFocused(keyOf('Setting')));
  expect(open()).toBe('Tabbar1');
});

test('home first, then the action', async () => {
  await mount();
  await run(article(1), NavigationActions.goHomeWithAction(article(2)));
  expect(open()).toBe('Tabbar1');
  await wait(200);
  expect(state().currentRouteParams).toEqual({ articleId: 2 });
});

test('of several taps at once the last one counts', async () => {
  await mount();
  await fireEvent.press(screen.getByText('专题'));
  await wait(199);
  await fireEvent.press(screen.getByText('未登录'));
  await wait(199);
  expect(open()).toBe('Tabbar1');
  await wait(1);
  expect(open()).toBe('Tabbar4');
  expect(screen.getByTestId('bottomBar-profile-true-btn')).toBeTruthy();
});

test('a press on a tab is reported with the account of the reader', async () => {
  const trackEvent = jest.spyOn(Tracker, 'trackEvent');
  await mount();
  await fireEvent.press(screen.getByText('未登录'));
  expect(trackEvent).toHaveBeenLastCalledWith('TabBar', 'TapMe', {
    ga: '',
    piwik: { accountId: null },
  });
  await run(
    AuthActions.updateAuthToken({ authorization: 'token' }),
    AuthActions.updateAccountId('7'),
  );
  await fireEvent.press(screen.getByText('我的'));
  expect(trackEvent).toHaveBeenLastCalledWith('TabBar', 'TapMe', {
    ga: '7',
    piwik: { accountId: '7' },
  });
});

test('a screen that changes its header keeps the tap on it', async () => {
  await mount();
  await run(article(1));
  await fireEvent.press(screen.getByText('ArticleDetail undefined true'));
  expect(screen.getByText('ArticleDetail 财经 true')).toBeTruthy();
  await wait(200);
  expect(open()).toBe('Tabbar1 ArticleDetail Setting');
  expect(
    screen.getByText('ArticleDetail 财经 false', { includeHiddenElements: true }),
  ).toBeTruthy();
});

test('a header shows what its screen says', async () => {
  await mount();
  await run(article(1));
  expect(screen.root?.queryAll(({ props }) => props.title === '第1篇')).toHaveLength(1);
  expect(screen.getByText('字体')).toBeTruthy();
});

test('the screen in front hears once that the reader goes back, and may keep him', async () => {
  await mount();
  await run(article(1), article(2), navigate('Setting'));
  const press = () => act(async () => browserDevice.back());
  await press();
  expect(mockOnBack).not.toHaveBeenCalled();
  expect(open()).toBe('Tabbar1 ArticleDetail ArticleDetail');

  const button = screen.getByTestId('header-back-btn');
  await fireEvent.press(button);
  await fireEvent.press(button);
  expect(mockOnBack.mock.calls).toEqual([[2]]);
  expect(open()).toBe('Tabbar1 ArticleDetail');

  mockOnBack.mockReturnValueOnce(true);
  await press();
  expect(open()).toBe('Tabbar1 ArticleDetail');
  await press();
  expect(mockOnBack.mock.calls).toEqual([[2], [1], [1]]);
  expect(open()).toBe('Tabbar1');
});

test('a screen hears of it in navigators that are drawn anew, too', async () => {
  const { unmount } = await mount();
  await run(article(1));
  await unmount();
  await mount();
  mockOnBack.mockReturnValueOnce(true);
  await act(async () => browserDevice.back());
  expect(open()).toBe('Tabbar1 ArticleDetail');
});

test.each([
  ['a page', 'Setting'],
  ['a tab', 'Tabbar2'],
] as const)(
  '%s that cannot be drawn leaves the others alone, and is there again later',
  async (_, name) => {
    jest.spyOn(console, 'error').mockImplementation(() => {});
    const log = jest.spyOn(console, 'warn').mockReset();
    await mount();
    mockBroken = name;
    await run(navigate(name));
    expect(screen.getByText('发生错误，请重试')).toBeTruthy();
    expect(log).toHaveBeenCalledTimes(1);
    mockBroken = '';
    await run(article(1));
    expect(screen.getByText('ArticleDetail undefined true')).toBeTruthy();
    await run(back());
    expect(screen.getByText(new RegExp(`^${name}`))).toBeTruthy();
  },
);
