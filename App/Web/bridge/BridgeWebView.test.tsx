/*
 * Tests how `BridgeWebView` treats requests that a page sends in one burst. `BaseWebView` is
 * mocked, so the tests take the props it was given, call `onMessage` themselves and collect the
 * answers through a fake page handle. The store is real, and a saga answers a deep link by moving
 * the focus to an article, which covers the page.
 */
import { act, render } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { account } from '@/Account/feature';
import { backend } from '@/Backend/feature';
import { Navigation, NavigationActions } from '@/Navigation/NavigationRedux';
import { toNavigationState } from '@/Navigation/state';
import { useNavigation, useScreen } from '@/Navigation/useNavigation';
import { put } from '@/Store/effects';
import { takeEvery } from '@/Store/sagas';
import { pickSlices, startApp } from '@/Store/startApp';
import { BaseWebView } from '../BaseWebView';
import { BridgeWebView } from './BridgeWebView';

jest.mock('@/Navigation/useNavigation', () => ({ useNavigation: jest.fn(), useScreen: jest.fn() }));
jest.mock('../BaseWebView', () => ({ BaseWebView: jest.fn(() => null) }));
// Replaces just the parsing, so `INIT` gets a pass for the test domain without a signed key.
// `isPassForOrigin` stays real. The pass names no tokens.
jest.mock('./accessPass', () => ({
  ...jest.requireActual('./accessPass'),
  parseAppKey: () => ({ domains: ['vornix.localhost'], scopes: { GET_JWT: [] }, JWTs: [] }),
}));

const origin = 'https://www.vornix.localhost';
/**
 * The bridge compares the current route key with the key of its screen, so `focus('article')`
 * covers the page and `focus('page')` uncovers it.
 */
const focus = (key: string) =>
  NavigationActions.navigationChanged(toNavigationState({ routes: [{ key, name: key }] }));

/** Renders a page whose links open an article. `send` posts requests in the same JavaScript task, as iOS does. */
async function openPage() {
  const followedLinks: string[] = [];
  const openArticle = takeEvery(NavigationActions.navigateToDeeplinkScreen, ({ url }) => {
    followedLinks.push(url);
    return put(focus('article'));
  });
  const store = await startApp(pickSlices(account, backend), {
    slices: [Navigation],
    sagas: [openArticle],
  });
  // Must match `screen.key` below. Otherwise the bridge would take the page for covered and put
  // off its requests.
  store.dispatch(focus('page'));
  const screen = { key: 'page', routeName: 'WebView', params: {}, setParams: jest.fn() } as const;
  jest.mocked(useScreen).mockReturnValue(screen);
  jest
    .mocked(useNavigation)
    .mockReturnValue({ navigate: jest.fn(), back: jest.fn(), close: jest.fn() });
  await render(
    <Provider store={store}>
      <BridgeWebView url={origin} />
    </Provider>,
  );
  // The mocked component attaches no handle to `ref`, so a fake one is put there by hand. Without
  // it the answers would be lost and `responses` would stay empty.
  const [{ ref, onMessage } = {}] = jest.mocked(BaseWebView).mock.lastCall ?? [];
  const responses: object[] = [];
  if (ref) {
    ref.current = {
      goBack() {},
      goForward() {},
      retry() {},
      shownUrl: async () => `${origin}/`,
      post: (data) => responses.push(JSON.parse(data)),
    };
  }
  // The loop has no `await` between messages, so the second request arrives before any promise of
  // the first can continue.
  const send = (...requests: object[]) =>
    act(async () => {
      for (const request of requests) onMessage?.({ data: JSON.stringify(request), origin });
    });
  return { store, followedLinks, responses, send };
}

test('a page that sends INIT and GET_JWT together gets its tokens', async () => {
  const { responses, send } = await openPage();
  // `INIT` has to store the pass synchronously. If it did so after an `await`, `GET_JWT` would be
  // checked without a pass and rejected.
  await send({ type: 'INIT' }, { type: 'GET_JWT' });
  expect(responses).toEqual([
    { type: 'INIT' },
    { type: 'GET_JWT', payload: { jwt: null, accessToken: null } },
  ]);
});

test('a link that a page requests twice in one task does not open again after Back', async () => {
  const { store, followedLinks, responses, send } = await openPage();
  const link = 'https://www.vornix.localhost/article/1';
  const request = { type: 'NAVIGATE_TO_APP_VIA_DEEPLINK', payload: { link } };
  // The first request opens the article, so the second one finds the page covered. It equals the
  // last opener and is dropped instead of deferred.
  await send(request, request);
  jest.useFakeTimers();
  await act(() => store.dispatch(focus('page')));
  // Gives a wrongly deferred repeat the time to run, so that it would show up in `followedLinks`.
  await act(() => jest.advanceTimersByTimeAsync(5000));
  jest.useRealTimers();
  expect(followedLinks).toEqual([link]);
  // The dropped request gets no answer, not even a rejection.
  expect(responses).toHaveLength(1);
});
