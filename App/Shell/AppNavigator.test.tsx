/*
 * Tests navigation from end to end: actions go through a real store, the navigation middleware and
 * sagas, and React Navigation, and the tests then compare the navigation state in the store. The
 * routes are the app's own, but they share one mocked screen that shows its route name, title and
 * focus as text. Each test gets a new store with fake timers and usually calls `mount` before it
 * dispatches. Some navigation is delayed by 200 ms, so those tests move the clock with `wait`.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { Provider } from 'react-redux';
import { AuthActions } from '@/Account/Sso/AuthRedux';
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

// Uses the browser's back button, so that the tests can press it with `browserDevice.back()`.
jest.mock('@/Platform/Input/backButton', () =>
  jest.requireActual('@/Platform/Input/backButton.web'),
);

// The real routes, all with the same mocked screen.
jest.mock('./features', () => {
  // Replaces the screens at every depth: a route with a `stack` is handled recursively, and other
  // route options stay as they are.
  const withOneScreen = (routes: Routes = {}): Routes =>
    Object.fromEntries(
      Object.entries(routes).map(([name, route]) => [
        name,
        'stack' in route
          ? { ...route, stack: withOneScreen(route.stack) }
          : { ...route, screen: () => MockScreen },
      ]),
    );
  // The factory must load the real module with `requireActual`, as a normal import would return
  // this mock. Jest moves the factory above the imports and lets it use outer variables only if
  // their names start with `mock`, in any case.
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

/** The route whose screen throws when it renders. */
let mockThrowingRoute = '';

/**
 * The result tells whether the screen prevents going back. The default `false` lets it close; a
 * test returns `true` once to keep it open.
 */
const mockOnBack = jest.fn((_articleId: unknown): boolean => false);

/**
 * Shows for example `ArticleDetail undefined true` for an open article without a title param. Only
 * a screen with an `articleId` sets a header title, a button and a back handler, so `Setting` has
 * none of them.
 */
function MockScreen() {
  const { routeName, params, setParams } = useScreen<'ArticleDetail'>();
  if (routeName === mockThrowingRoute) throw new Error('no such field');
  const articleId = params?.articleId;
  useHeader({
    title: articleId ? `第${articleId}篇` : undefined,
    right: articleId ? <Text>字体</Text> : undefined,
    onBack: articleId ? () => mockOnBack(articleId) : undefined,
  });
  const { navigate } = useNavigation();
  const isSeen = useSelector((all) => isCurrentScreen({ params }, all.navigation, routeName));
  // Navigates before it sets the params, so that a test can check that neither call cancels the
  // other.
  const tap = () => {
    navigate('Setting');
    setParams({ title: '财经' });
  };
  return <Text onPress={tap}>{`${routeName} ${params?.title} ${isSeen}`}</Text>;
}

/**
 * An action creator that also carries its `type`, so that `takeLatest` can match the actions it
 * creates.
 */
const openWebView = Object.assign(() => ({ type: 'OPEN_WEB_VIEW' }), { type: 'OPEN_WEB_VIEW' });
const onParams = jest.fn();
function* openWebViewSaga(): SagaGenerator {
  // The `select` below runs right after this `put`, so the store must already contain the new
  // params by then.
  yield* put(navigate('WebView', { url: 'a' }));
  onParams(yield* select((state) => state.navigation.currentRouteParams));
}

let store: AppStore;
// The fake timers are installed before the store exists, so that delays in its sagas use them,
// too. The store has the slices of all features, but only the sagas of the navigation and the one
// above.
beforeEach(() => {
  jest.useFakeTimers();
  store = createAppStore({
    slices: features.flatMap(({ slices = [] }) => slices),
    sagas: [...(navigation.sagas ?? []), takeLatest(openWebView, openWebViewSaga)],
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
/**
 * Dispatches the actions directly after each other, without a render being awaited in between.
 * `act` then applies the pending updates before the test goes on.
 */
const dispatch = (...actions: Action[]) =>
  act(async () => {
    for (const action of actions) store.dispatch(action);
  });
/**
 * Moves the fake clock inside `act`, so that screens opened by a timer are rendered before the
 * next check.
 */
const wait = (milliseconds: number) => act(async () => jest.advanceTimersByTime(milliseconds));

const state = () => store.getState().navigation;
/**
 * Finds the lowest screen if several have this name. Call it only after the screen has opened:
 * before that there is no key, and it returns `nowhere`.
 */
const getKey = (name: string) => getFirstRouteKeyMatchingName(state(), name) ?? 'nowhere';
/** The names of the open screens, the focused one last. */
const getOpenScreens = ({ routes = [], index }: Partial<NavigatorRoutes> = state()): string =>
  routes
    .filter(({ routeName }, at) => at === index || !isBottomTabRoute(routeName))
    .map((route) => (route.routes ? getOpenScreens(route) : route.routeName))
    .join(' ');

const article = (articleId: number) => navigate('ArticleDetail', { articleId });

test('a saga can read the params of the screen that it has just opened', async () => {
  await mount();
  await dispatch(openWebView());
  expect(onParams).toHaveBeenCalledWith({ url: 'a' });
});

test('navigation actions dispatched before the navigators mount are applied later, in order', async () => {
  // Article 2 is opened and closed again, so articles 1 and 3 remain once the navigators mount.
  // Until then, the state still shows the home tab.
  await dispatch(article(1), article(2), back(), article(3));
  expect(getOpenScreens()).toBe('Tabbar1');
  await mount();
  expect(getOpenScreens()).toBe('Tabbar1 ArticleDetail ArticleDetail');
  expect(state().currentRouteParams).toEqual({ articleId: 3 });
});

/**
 * An action is given as a function if it needs the key of a screen that an earlier action opens.
 * The test calls the function only when its turn comes.
 */
const cases: [what: string, actions: (Action | (() => Action))[], expected: string][] = [
  [
    'a screen opens only once, even if its title param has changed',
    [article(1), () => setParams(getKey('ArticleDetail'), { title: '财经' }), article(1)],
    'Tabbar1 ArticleDetail',
  ],
  [
    'another article opens above the first',
    [article(1), article(2)],
    'Tabbar1 ArticleDetail ArticleDetail',
  ],
  [
    'a screen without params opens only once',
    [navigate('Setting'), navigate('Setting')],
    'Tabbar1 Setting',
  ],
  ['an unknown route name opens nothing', [navigateByName('Nowhere')], 'Tabbar1'],
  ['another tab', [navigate('Tabbar4')], 'Tabbar4'],
  ['opening a tab closes all screens above the tabs', [article(1), navigate('Tabbar2')], 'Tabbar2'],
  [
    'opening a screen closes modals',
    [article(1), navigate('ChangeFontScale'), navigate('Setting')],
    'Tabbar1 ArticleDetail Setting',
  ],
  [
    'back with a key closes that screen and all screens above it',
    [
      navigate('Setting'),
      article(1),
      article(2),
      navigate('ChangeFontScale'),
      () => back(getKey('ArticleDetail')),
    ],
    'Tabbar1 Setting',
  ],
  ['back with an unknown key does nothing', [article(1), back('gone')], 'Tabbar1 ArticleDetail'],
  ['back at home does nothing', [back()], 'Tabbar1'],
  [
    'closing the first screen of a nested stack closes the stack',
    [article(1), navigate('Auth'), () => back(getKey('SSOLogin'))],
    'Tabbar1 ArticleDetail',
  ],
  [
    'a nested stack opens with its first screen',
    [navigate('Auth', { title: '' })],
    'Tabbar1 SSOLogin',
  ],
  [
    'a screen of a nested stack opens without the first screen of the stack',
    [article(1), navigate('NewMember')],
    'Tabbar1 ArticleDetail NewMember',
  ],
  [
    'going home closes all screens above the tabs',
    [navigate('Tabbar2'), article(1), navigate('Auth'), NavigationActions.goHomeWithAction()],
    'Tabbar2',
  ],
  [
    'replace closes a screen and all screens above it, and opens another',
    [
      article(1),
      navigate('ScannerScreen'),
      navigate('Setting'),
      navigate('Feedback', {}),
      () => replace(getKey('ScannerScreen'), navigate('ScanResultScreen', {})),
    ],
    'Tabbar1 ArticleDetail ScanResultScreen',
  ],
  [
    'reset closes all screens and opens others',
    [
      article(1),
      navigate('Auth'),
      reset([navigate('MyMembershipPoint'), navigate('ScanResultScreen')]),
    ],
    'Tabbar1 MyMembershipPoint ScanResultScreen',
  ],
];

test.each(cases)('%s', async (_, actions, expected) => {
  const { unmount } = await mount();
  // Waits for each action, so that the next one finds the screens rendered and their keys in the
  // store.
  for (const action of actions) await dispatch(typeof action === 'function' ? action() : action);
  expect(getOpenScreens()).toBe(expected);

  // Mount the app again, as Android does when the user changes the text size. The same screens must be open.
  const before = state();
  await unmount();
  await mount();
  // Compares the whole state, including the keys that `getKey` reads, so a remount must not create
  // the routes anew.
  expect(state()).toEqual(before);

  // `navigateStep` is the number of screens that the back button can still close.
  const { navigateStep } = state();
  // Each step must change the open screens, and the last must end at the first tab. From `Tabbar4`
  // this means that going back returns to `Tabbar1`, which counts as a step.
  for (let left = navigateStep; left > 0; left -= 1) {
    const before = getOpenScreens();
    await dispatch(back());
    expect(getOpenScreens()).not.toBe(before);
  }
  expect(getOpenScreens()).toBe('Tabbar1');
});

test.each([
  ['a modal stack', navigate('Auth')],
  ['a nested stack', navigate('WalletV2')],
  ['a modal screen', navigate('Feedback')],
])('iOS: %s has a button that closes it', async (_, move) => {
  await mount();
  await dispatch(move);
  // Makes sure that something has opened. Otherwise the last check would also pass if neither the
  // action nor the button did anything.
  expect(getOpenScreens()).not.toBe('Tabbar1');
  await fireEvent.press(screen.getByTestId('header-left-btn'));
  expect(getOpenScreens()).toBe('Tabbar1');
});

test('an unknown route name is logged', async () => {
  // The reset drops earlier calls, so `lastCall` belongs to this test.
  const log = jest.spyOn(console, 'warn').mockReset();
  await mount();
  await dispatch(navigateByName('Nowhere'));
  expect(log.mock.lastCall?.join()).toContain('Nowhere');
});

test('the store is updated when React Navigation changes its state', async () => {
  await mount();
  await dispatch(article(1));
  // Goes back in React Navigation itself, without an action in the store. The store learns of it
  // only through the container's state change.
  await act(async () => container.goBack());
  expect(state()).toMatchObject({ currentRouteName: 'Tabbar1', navigateStep: 0 });
});

test('closeWhenFocused closes a screen when the user returns to it', async () => {
  await mount();
  await dispatch(navigate('Setting'), article(1), article(2));
  // The marked `Setting` lies under two articles. Going back from article 2 focuses article 1, so
  // `Setting` stays. The next step back would focus it, and closes it instead.
  await dispatch(NavigationActions.closeWhenFocused(getKey('Setting')), back());
  expect(getOpenScreens()).toBe('Tabbar1 Setting ArticleDetail');
  await dispatch(back());
  expect(getOpenScreens()).toBe('Tabbar1');
  await dispatch(navigate('Setting'));
  // Here the screen already has the focus, so it closes at once.
  await dispatch(NavigationActions.closeWhenFocused(getKey('Setting')));
  expect(getOpenScreens()).toBe('Tabbar1');
});

test('goHomeWithAction goes home first, then dispatches the action', async () => {
  await mount();
  await dispatch(article(1), NavigationActions.goHomeWithAction(article(2)));
  expect(getOpenScreens()).toBe('Tabbar1');
  // The action follows after a delay of up to 200 ms. Until then the home tab is shown without
  // article 2.
  await wait(200);
  expect(state().currentRouteParams).toEqual({ articleId: 2 });
});

test('of several quick taps, only the last one navigates', async () => {
  await mount();
  await fireEvent.press(screen.getByText('专题'));
  // The second tap comes at 199 ms and restarts the delay of 200 ms. At 398 ms the first tab is
  // still open, and at 399 ms the second tap takes effect.
  await wait(199);
  await fireEvent.press(screen.getByText('未登录'));
  await wait(199);
  expect(getOpenScreens()).toBe('Tabbar1');
  await wait(1);
  expect(getOpenScreens()).toBe('Tabbar4');
  expect(screen.getByTestId('bottomBar-profile-true-btn')).toBeTruthy();
});

test('a press on a tab is tracked with the account ID', async () => {
  const trackEvent = jest.spyOn(Tracker, 'trackEvent');
  await mount();
  await fireEvent.press(screen.getByText('未登录'));
  expect(trackEvent).toHaveBeenLastCalledWith('TabBar', 'TapMe', {
    ga: '',
    piwik: { accountId: null },
  });
  await dispatch(
    AuthActions.updateAuthToken({ authorization: 'token' }),
    AuthActions.updateAccountId('7'),
  );
  // The label changes with the login, so the same button must now be found by another text.
  await fireEvent.press(screen.getByText('我的'));
  expect(trackEvent).toHaveBeenLastCalledWith('TabBar', 'TapMe', {
    ga: '7',
    piwik: { accountId: '7' },
  });
});

test('a tap can set params and navigate at the same time', async () => {
  await mount();
  await dispatch(article(1));
  // The title changes at once, while the navigation waits for 200 ms. Until then the article is
  // still the current screen.
  await fireEvent.press(screen.getByText('ArticleDetail undefined true'));
  expect(screen.getByText('ArticleDetail 财经 true')).toBeTruthy();
  await wait(200);
  expect(getOpenScreens()).toBe('Tabbar1 ArticleDetail Setting');
  // The article stays mounted below `Setting`, where it counts as hidden, and now knows that it is
  // no longer current.
  expect(
    screen.getByText('ArticleDetail 财经 false', { includeHiddenElements: true }),
  ).toBeTruthy();
});

test('a header shows the title and button that its screen sets', async () => {
  await mount();
  await dispatch(article(1));
  // The header receives the title as a prop, so it isn't searched as text. Exactly one element may
  // have it.
  expect(screen.root?.queryAll(({ props }) => props.title === '第1篇')).toHaveLength(1);
  expect(screen.getByText('字体')).toBeTruthy();
});

test('the focused screen handles going back once, and can prevent it', async () => {
  await mount();
  await dispatch(article(1), article(2), navigate('Setting'));
  const press = () => act(async () => browserDevice.back());
  // `Setting` has no back handler, and those of the articles below it must not be called for it.
  await press();
  expect(mockOnBack).not.toHaveBeenCalled();
  expect(getOpenScreens()).toBe('Tabbar1 ArticleDetail ArticleDetail');

  const button = screen.getByTestId('header-back-btn');
  await fireEvent.press(button);
  // The second press hits the button of a screen that is already closed. It must neither call a
  // handler again nor close article 1 as well.
  await fireEvent.press(button);
  expect(mockOnBack.mock.calls).toEqual([[2]]);
  expect(getOpenScreens()).toBe('Tabbar1 ArticleDetail');

  // Article 1 stays open once. The next press calls its handler again, which now returns `false`,
  // so the handler has run twice for article 1.
  mockOnBack.mockReturnValueOnce(true);
  await press();
  expect(getOpenScreens()).toBe('Tabbar1 ArticleDetail');
  await press();
  expect(mockOnBack.mock.calls).toEqual([[2], [1], [1]]);
  expect(getOpenScreens()).toBe('Tabbar1');
});

test('a screen can also prevent going back after the navigators have remounted', async () => {
  const { unmount } = await mount();
  await dispatch(article(1));
  await unmount();
  // The article now mounts together with the navigators instead of after them. Its back handler
  // must still come before the one of the app.
  await mount();
  mockOnBack.mockReturnValueOnce(true);
  await act(async () => browserDevice.back());
  expect(getOpenScreens()).toBe('Tabbar1 ArticleDetail');
});

test.each([
  ['a screen', 'Setting'],
  ['a tab', 'Tabbar2'],
] as const)(
  '%s that throws does not affect other screens, and recovers when it renders again',
  async (_, name) => {
    // React also reports caught errors with `console.error`, which would clutter the test output.
    jest.spyOn(console, 'error').mockImplementation(() => {});
    const log = jest.spyOn(console, 'warn').mockReset();
    await mount();
    mockThrowingRoute = name;
    await dispatch(navigate(name));
    expect(screen.getByText('发生错误，请重试')).toBeTruthy();
    expect(log).toHaveBeenCalledTimes(1);
    mockThrowingRoute = '';
    // Opens a screen above the failed one to show that others still render. Going back then
    // renders the failed one again, this time without an error.
    await dispatch(article(1));
    expect(screen.getByText('ArticleDetail undefined true')).toBeTruthy();
    await dispatch(back());
    expect(screen.getByText(new RegExp(`^${name}`))).toBeTruthy();
  },
);
