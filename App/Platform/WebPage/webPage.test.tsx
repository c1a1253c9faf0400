import { act, render } from '@testing-library/react-native';
import { createRef } from 'react';
import { AppState, BackHandler, Text } from 'react-native';
import { WebView } from 'react-native-webview';
import { dismissTopFullScreen } from '../Media/fullScreen';
import { type PageHandle, type PageMessage, type PageState, WebPage } from './webPage';

jest.unmock('./webPage');
jest.mock('../os', () => ({ os: 'android' }));
const mockInject = jest.fn();
const mockMount = jest.fn();
const mockGoBack = jest.fn();
const mockReload = jest.fn();
jest.mock('react-native-webview', () => ({
  WebView: jest.fn(({ ref }) => {
    jest.requireActual<typeof import('react')>('react').useEffect(() => mockMount(), []);
    ref.current = {
      injectJavaScript: (script: string) => mockInject(script),
      reload: () => mockReload(),
      goBack: () => mockGoBack(),
    };
    return null;
  }),
}));
beforeEach(() => {
  jest.useFakeTimers();
  setOs('android');
  state = { title: '', canGoBack: false, canGoForward: false };
  AppState.currentState = 'active';
  jest.clearAllMocks();
});
afterEach(() => void jest.useRealTimers());

/** Latest props of the WebView. */
const view = () => {
  const [props] = jest.mocked(WebView).mock.lastCall ?? [];
  if (!props) throw new Error('no web view');
  return props;
};
type EventName = 'onLoadStart' | 'onLoadProgress' | 'onLoad' | 'onError' | 'onRenderProcessGone';
/** The fields that the WebView adds to each event. */
let state: object;
const emit = (event: EventName, changes: object = {}) => {
  state = { ...state, ...changes };
  return act(() => view()[event]?.({ nativeEvent: state, preventDefault() {} } as never));
};
/** Sends a message from a page. `url` is the URL that the platform reports. */
const send = (data: string, url = 'https://a.example/') =>
  act(() => view().onMessage?.({ nativeEvent: { ...state, data, url } } as never));
const mayLoad = (url: string, isTopFrame?: boolean, navigationType = 'other') =>
  view().onShouldStartLoadWithRequest?.({ url, isTopFrame, navigationType } as never);
const setOs = (os: string) =>
  jest.replaceProperty(jest.requireMock<{ os: string }>('../os'), 'os', os);

const source = { uri: 'https://a.example/' };

test.each([
  ['https://b.example/', true, true],
  ['http://b.example/', undefined, true],
  ['about:blank', false, true],
  ['about:blank', true, false],
  ['tel:123', undefined, false],
  ['file:///etc/hosts', true, false],
  ['intent://a#Intent;end', undefined, false],
  ['', true, false],
])('%s (top frame: %s) may load: %s', async (url, isTopFrame, isAllowed) => {
  await render(<WebPage source={source} label="" />);
  expect(mayLoad(url, isTopFrame)).toBe(isAllowed);
});

test('only the box around the WebView changes: otherwise Android would reload the page', async () => {
  const page = (label: string, height: number) => (
    <WebPage
      source={{ html: '' }}
      label={label}
      userAgent={label}
      startScript={label}
      scrollEnabled={height > 1}
      style={{ height }}
    />
  );
  const { rerender, toJSON } = await render(page('a', 1));
  const first = JSON.stringify(view());
  await rerender(page('b', 2));
  expect(JSON.stringify(view())).toBe(first);
  expect(JSON.stringify(toJSON())).toContain('"height":2');
});

test('the script runs once per page when the HTML is parsed; the first paint hides the loading view', async () => {
  const tell = jest.fn();
  const globals = {
    tell,
    window: { ReactNativeWebView: { postMessage: tell } },
    document: { readyState: 'loading', fullscreenElement: {} },
    addEventListener: jest.fn(),
    performance: { getEntriesByName: () => [{}] },
    MutationObserver: class {
      observe() {}
    },
  };
  /** Runs the script in a page without `PerformanceObserver`, as in old WebViews. */
  const run = (script = '') => {
    try {
      new Function(...Object.keys(globals), script)(...Object.values(globals));
    } catch (error) {
      expect(String(error)).toContain('PerformanceObserver');
    }
  };
  const { queryByText } = await render(
    <WebPage
      source={source}
      label=""
      startScript="tell('start script')"
      loadingView={<Text>Loading</Text>}
    />,
  );
  await emit('onLoadStart', { url: source.uri, loading: true });
  run(mockInject.mock.lastCall[0]);
  const reported = () => tell.mock.calls.splice(0).flat();
  expect(reported()).toEqual(['webPage:started', 'webPage:painted']);
  const [[event, onParsed]] = globals.addEventListener.mock.calls;
  expect(event).toBe('DOMContentLoaded');
  onParsed();
  expect(reported()).toEqual(['webPage:parsed', 'start script']);
  run(view().injectedJavaScript);
  expect(reported()).toEqual(['webPage:parsed', 'webPage:painted']);

  expect(queryByText('Loading')).toBeTruthy();
  await send('webPage:painted');
  expect(queryByText('Loading')).toBeNull();
});

test('headers are only sent to their own host, also after a redirect and a restart', async () => {
  const headersFor = (url: string) => (url.includes('a.example') ? { 'X-A': '1' } : undefined);
  await render(<WebPage source={source} label="" headersFor={headersFor} />);
  expect(view().source).toEqual({ uri: 'https://a.example/', headers: { 'X-A': '1' } });
  expect(mayLoad('https://a.example/b', true)).toBe(true);
  mockMount.mockClear();
  await act(() => expect(mayLoad('https://b.example/', true)).toBe(false));
  expect(view().source).toEqual({ uri: 'https://b.example/', headers: undefined });
  expect(mockMount).toHaveBeenCalledTimes(1);
  expect(mayLoad('https://b.example/', true)).toBe(true);

  await emit('onLoadStart', { url: 'https://a.example/c' });
  await emit('onRenderProcessGone');
  expect(view().source).toEqual({ uri: 'https://a.example/c', headers: { 'X-A': '1' } });
});

test('a page that posts a form can be redirected to other hosts, such as a bank', async () => {
  await render(<WebPage source={source} label="" headersFor={() => ({ 'X-A': '1' })} />);
  expect(mayLoad('https://b.example/', true, 'formsubmit')).toBe(true);
  expect(mayLoad('https://c.example/', true)).toBe(true);
});

test.each([
  ['the first page', { url: 'https://a.example/', canGoBack: false }, false],
  [
    'an entry that the first page has added',
    { url: 'https://a.example/b', canGoBack: true },
    false,
  ],
  ['a later page', { url: 'https://c.example/', canGoBack: true }, true],
])('if %s is reloaded and redirected, its WebView stays: %j %s', async (_, shown, stays) => {
  const page = createRef<PageHandle>();
  await render(<WebPage ref={page} source={source} label="" headersFor={() => ({ 'X-A': '1' })} />);
  await emit('onLoadStart', shown);
  await send('webPage:painted');
  expect(mayLoad('https://b.example/', true)).toBe(true);
  await act(() => page.current?.reload());
  await act(() => expect(mayLoad('https://b.example/', true)).toBe(stays));
});

test('Android: a message can arrive before the URL of its page', async () => {
  const page = createRef<PageHandle>();
  await render(<WebPage ref={page} source={source} label="" />);
  const shownUrl = page.current?.shownUrl();
  await emit('onLoadStart', { url: 'https://a.example/b' });
  jest.runAllTimers();
  expect(await shownUrl).toBe('https://a.example/b');
});

test.each([
  ['android', 'https://a.example', 'https://a.example', false],
  ['android', 'null', 'null', false],
  ['android', 'https://a.example/', 'https://a.example', true],
  ['android', 'about:blank', 'null', true],
  ['ios', 'https://a.example/b?c', 'https://a.example', false],
])(
  '%s: a message from "%s" has the origin %s (any frame: %s), and each touch of that page counts once',
  async (os, url, origin, mayBeFromIframe) => {
    setOs(os);
    const received: object[] = [];
    const receive = ({ takeTouch, ...message }: PageMessage) =>
      received.push({ ...message, isTouched: takeTouch?.() });
    await render(<WebPage source={source} label="" onMessage={receive} />);
    const showPage = (next: string) =>
      emit(os === 'android' ? 'onLoadStart' : 'onLoad', { url: next, loading: false });
    await showPage('https://before.example/');
    view().onTouchEnd?.({} as never);
    await showPage(url);
    await send('x', url);
    view().onTouchEnd?.({} as never);
    await send('x', url);
    await send('x', url);
    const message = { data: 'x', origin, mayBeFromIframe };
    expect(received).toEqual([false, true, false].map((isTouched) => ({ ...message, isTouched })));
  },
);

test('each tap on a link counts once, also if a screen reader taps without a touch', async () => {
  const taps: boolean[] = [];
  const follow = (_: string, takeTap: () => boolean) => {
    taps.push(takeTap());
    return false;
  };
  await render(<WebPage source={source} label="" onShouldStartLoadWithRequest={follow} />);
  // `loading` marks a tap on Android, `click` on iOS.
  const request = { url: 'tel:1', loading: true, navigationType: 'click' };
  const tap = () => view().onShouldStartLoadWithRequest?.(request as never);
  tap();
  tap();
  view().onTouchEnd?.({} as never);
  tap();
  tap();
  expect(taps).toEqual([true, false, true, false]);
});

test('in HTML created by the app, relative links do nothing, except for anchors', async () => {
  const follow = jest.fn(() => true);
  const made = { html: '<a href="/news/5">', baseUrl: 'http://a.example' };
  await render(<WebPage source={made} label="" onShouldStartLoadWithRequest={follow} />);
  // iOS calls `onShouldStartLoadWithRequest` for the HTML itself, too, and again when a killed page restarts.
  const start = async () => {
    expect(mayLoad('http://a.example/', true)).toBe(true);
    await emit('onLoadStart', { url: 'data:text/html,' });
  };
  await start();
  const links = ['#note', 'news/5', 'news/5#note', ''];
  expect(links.map((link) => mayLoad(`http://a.example/${link}`, true))).toEqual([
    true,
    false,
    false,
    false,
  ]);
  expect(follow).not.toHaveBeenCalled();
  expect(mayLoad('http://a.example.b.example/', true)).toBe(true);
  await emit('onRenderProcessGone');
  await start();
});

test('iOS: while the next page is loading, the current page cannot show the URL of the next page', async () => {
  setOs('ios');
  const onChange = jest.fn<void, [PageState]>();
  await render(<WebPage source={source} label="" onNavigationStateChange={onChange} />);
  const own = 'https://evil.example/';
  const next = 'https://publisher.example/';
  mayLoad(own);
  await send('webPage:started', own);
  await send('webPage:painted', own);
  mayLoad(next);
  await emit('onLoadStart', { url: next, loading: true });
  for (const frame of [own, 'about:blank', 'about:srcdoc']) await send('webPage:started', frame);
  // If the current page calls `pushState` now, the WebView reports the URL of the next page.
  await emit('onLoad', { url: next, loading: true, navigationType: 'other' });
  // The user taps a second link. The WebView cancels the first request, but still reports a progress of 1 for it.
  const canceled = `${own}canceled`;
  mayLoad(canceled);
  mayLoad(next);
  await emit('onLoadProgress', { url: canceled, loading: true, progress: 1 });
  expect(new Set(onChange.mock.calls.map(([{ url }]) => url))).toEqual(new Set([own]));
});

test('a page whose process is killed twice in a row only restarts when the user retries', async () => {
  const onFailure = jest.fn<void, [boolean]>();
  const page = createRef<PageHandle>();
  await render(<WebPage ref={page} source={source} label="" onFailure={onFailure} />);
  await emit('onRenderProcessGone');
  expect(mockMount).toHaveBeenCalledTimes(2);
  await emit('onRenderProcessGone');
  expect(mockMount).toHaveBeenCalledTimes(2);
  expect(onFailure.mock.calls.flat()).toEqual([false, true]);
  await act(() => page.current?.reload());
  expect(mockMount).toHaveBeenCalledTimes(3);
});

test('iOS: if the next page fails, the current page stays visible, and `onNextPageFailed` is called', async () => {
  setOs('ios');
  const onNextPageFailed = jest.fn();
  const onFailure = jest.fn<void, [boolean]>();
  const failureView = <Text>Failed</Text>;
  const { queryByText } = await render(
    <WebPage source={source} label="" {...{ onNextPageFailed, onFailure, failureView }} />,
  );
  await send('webPage:started');
  await send('webPage:painted');
  view().onTouchStart?.({} as never);
  mayLoad('https://a.example/next');
  await emit('onError', { url: source.uri });
  expect(queryByText('Failed')).toBeNull();
  expect(onNextPageFailed).toHaveBeenCalledTimes(1);
  expect(onFailure.mock.calls).toEqual([[false], [true]]);
});

test('iOS: if a second form fails too, it is not posted again, and "Retry" returns to the page with the form', async () => {
  setOs('ios');
  const page = createRef<PageHandle>();
  const failureView = <Text>Failed</Text>;
  const { queryByText } = await render(
    <WebPage ref={page} source={source} label="" failureView={failureView} />,
  );
  const form = `${source.uri}#order`;
  await send('webPage:started', form);
  await send('webPage:painted', form);
  view().onTouchStart?.({} as never);
  mayLoad('https://a.example/other', true, 'formsubmit');
  await emit('onError', { url: form });
  // The page posts the form to its own URL.
  mayLoad(source.uri, true, 'formsubmit');
  await send('webPage:started', source.uri);
  // The connection is lost before the form's response arrives. iOS reports this as a progress of 1.
  await emit('onLoadProgress', { url: source.uri, progress: 1, canGoBack: true });
  await act(() => jest.advanceTimersByTimeAsync(60_000));
  expect(mockGoBack).not.toHaveBeenCalled();
  expect(queryByText('Failed')).toBeTruthy();

  await act(() => page.current?.reload());
  expect(mockGoBack).toHaveBeenCalledTimes(1);
  expect(mayLoad(form, true, 'backforward')).toBe(true);
  // iOS restores the page with the form from its cache, so the failure view disappears.
  await emit('onLoad', { url: form, loading: false });
  expect(queryByText('Failed')).toBeNull();
});

test('iOS: if the next page fails, "back" can return to an entry that the current page has added', async () => {
  setOs('ios');
  const page = createRef<PageHandle>();
  const failureView = <Text>Failed</Text>;
  const { queryByText } = await render(
    <WebPage ref={page} source={source} label="" failureView={failureView} />,
  );
  await send('webPage:started');
  await send('webPage:painted');
  mayLoad('https://a.example/next');
  await emit('onError', { url: source.uri, canGoBack: true });
  expect(queryByText('Failed')).toBeTruthy();
  await act(() => page.current?.goBack());
  await emit('onLoad', { url: source.uri, loading: false, navigationType: 'backforward' });
  await act(() => jest.advanceTimersByTimeAsync(60_000));
  expect(queryByText('Failed')).toBeNull();
});

test('iOS: "back" skips the responses to forms, as they would post them again', async () => {
  setOs('ios');
  const page = createRef<PageHandle>();
  await render(<WebPage ref={page} source={source} label="" />);
  const reject = (url: string) => {
    expect(mayLoad(url, true, 'formresubmit')).toBe(false);
    jest.advanceTimersByTime(0);
    return mockInject.mock.lastCall[0];
  };
  await act(() => page.current?.goBack());
  for (const [response, steps] of [
    ['https://a.example/2', -2],
    ['https://a.example/1', -3],
  ] as const) {
    // iOS may show a form's response from the cache. Otherwise it wants to post the form again, which the app rejects.
    expect(mayLoad(response, true, 'backforward')).toBe(true);
    expect(reject(response)).toContain(`history.go(${steps})`);
  }
  // If a form's response reloads itself, the app loads the URL without posting the form again.
  expect(reject(source.uri)).toContain(`location.replace("${source.uri}")`);

  // Once a page has loaded, "retry" returns to the previous page again.
  await send('webPage:started');
  await send('webPage:painted');
  mayLoad('https://a.example/3', true, 'formsubmit');
  await emit('onError', { url: source.uri, canGoBack: true });
  mockGoBack.mockClear();
  await act(() => page.current?.reload());
  expect(mockGoBack).toHaveBeenCalledTimes(1);
});

test.each([
  ['another URL', 'https://a.example/order', { goBack: 1, mount: 1 }],
  // The response has replaced the page with the form in Android's history, so "retry" can't go back to the form.
  ['its own URL', source.uri, { goBack: 0, mount: 2 }],
])('Android: "retry" returns to a form that was posted to %s', async (_, url, calls) => {
  const page = createRef<PageHandle>();
  await render(<WebPage ref={page} source={source} label="" />);
  await emit('onLoadStart', { url: source.uri, loading: true, canGoBack: true });
  await send('webPage:painted');
  await send('webPage:formPosted');
  await emit('onError', { url });
  await act(() => page.current?.reload());
  expect(mockGoBack).toHaveBeenCalledTimes(calls.goBack);
  expect(mockMount).toHaveBeenCalledTimes(calls.mount);
});

test.each(['android', 'ios'])(
  '%s: if the server redirects a form and the next page fails, "retry" loads that page, not the form',
  async (os) => {
    setOs(os);
    const page = createRef<PageHandle>();
    await render(<WebPage ref={page} source={source} label="" />);
    await emit('onLoadStart', { url: source.uri, loading: true, canGoBack: true });
    await send('webPage:started');
    await send('webPage:painted');
    const receipt = 'https://a.example/receipt';
    if (os === 'android') {
      await send('webPage:formPosted');
      mayLoad(receipt);
    } else {
      mayLoad('https://a.example/order', true, 'formsubmit');
      mayLoad(receipt, true, 'formsubmit');
    }
    await emit('onError', { url: os === 'android' ? receipt : source.uri });
    mockInject.mockClear();
    await act(() => page.current?.reload());
    expect([mockReload.mock.calls.length, mockInject.mock.calls.flat()]).toEqual(
      os === 'android' ? [1, []] : [0, [`location.replace("${receipt}"); true;`]],
    );
  },
);

test('iOS: if a form opens another app and the next form fails, "retry" returns to the page with the form', async () => {
  setOs('ios');
  const page = createRef<PageHandle>();
  await render(<WebPage ref={page} source={source} label="" />);
  await send('webPage:started');
  await send('webPage:painted');
  mayLoad('https://a.example/order', true, 'formsubmit');
  expect(mayLoad('shop://order', true, 'formsubmit')).toBe(false);
  mayLoad('https://a.example/paid', true, 'formsubmit');
  await emit('onError', { url: source.uri });
  await act(() => page.current?.reload());
  expect(mockInject).not.toHaveBeenCalled();
  expect(mockMount).toHaveBeenCalledTimes(2);
});

test('iOS: if "back" only finds the response to a form, "Retry" appears instead of an endless spinner', async () => {
  setOs('ios');
  const page = createRef<PageHandle>();
  const views = { loadingView: <Text>Loading</Text>, failureView: <Text>Failed</Text> };
  const { queryByText } = await render(<WebPage ref={page} source={source} label="" {...views} />);
  await send('webPage:started');
  await send('webPage:painted');
  mayLoad('https://a.example/next');
  await emit('onError', { url: source.uri, canGoBack: true });
  await act(() => page.current?.goBack());
  const response = 'https://a.example/paid';
  mayLoad(response, true, 'backforward');
  await emit('onLoadStart', { url: response, loading: true });
  await emit('onLoadProgress', { progress: 0.1 });
  expect(queryByText('Loading')).toBeTruthy();
  mayLoad(response, true, 'formresubmit');
  await act(() => jest.advanceTimersByTime(2000));
  expect(queryByText('Failed')).toBeTruthy();
});

test('iOS: if the connection is lost while a retry loads a PDF, the loaded part appears', async () => {
  setOs('ios');
  const loadingView = <Text>Loading</Text>;
  const { queryByText } = await render(
    <WebPage source={source} label="" loadingView={loadingView} />,
  );
  await emit('onError', { url: '', loading: false });
  await act(() => jest.advanceTimersByTime(2000));
  await emit('onLoadStart', { url: source.uri, loading: true });
  // The WebView cancels an earlier request, and then loads the PDF slowly.
  await emit('onLoadProgress', { progress: 1 });
  await act(() => jest.advanceTimersByTime(10_000));
  expect(queryByText('Loading')).toBeTruthy();
  for (const progress of [0.6, 1]) await emit('onLoadProgress', { progress });
  await act(() => jest.advanceTimersByTime(2000));
  expect(queryByText('Loading')).toBeNull();
});

test('Android: a retry that loads no page is not repeated; the previous page appears', async () => {
  await render(<WebPage source={source} label="" />);
  await emit('onLoadStart', { url: source.uri });
  await send('webPage:painted');
  await emit('onError', { url: 'https://a.example/file', canGoBack: true });
  await emit('onLoadProgress', { progress: 1 });
  for (let seconds = 0; seconds < 60; seconds++) await act(() => jest.advanceTimersByTime(1000));
  expect([mockReload.mock.calls.length, mockGoBack.mock.calls.length]).toEqual([1, 1]);
});

test('"back" and links end a full-screen video; a page can only prevent "back" once per touch', async () => {
  const listen = jest.spyOn(BackHandler, 'addEventListener');
  await render(<WebPage source={source} label="" />);
  const back = () => listen.mock.lastCall?.[1]({} as never);
  const countExits = () =>
    mockInject.mock.calls.flat().filter((script) => script.startsWith('document.exitFull')).length;
  await send('webPage:enteredFullScreen');
  // The video stays in full screen when the page changes its URL.
  await emit('onLoadStart', { url: 'https://a.example/b', loading: false });
  expect([back(), back()]).toEqual([true, false]);
  view().onTouchEnd?.({} as never);
  expect(back()).toBe(true);
  dismissTopFullScreen();
  expect(countExits()).toBe(3);
  await send('webPage:leftFullScreen');
  dismissTopFullScreen();
  expect(countExits()).toBe(3);
});

test('a message only reaches the page that it is for, and arrives unchanged', async () => {
  const page = createRef<PageHandle>();
  await render(<WebPage ref={page} source={source} label="" />);
  const data = `{"a":"'\\"</script>\u2028\${1}"}`;
  page.current?.post(data, 'https://a.example');
  const receive = (origin: string) => {
    const received: unknown[] = [];
    const window = { dispatchEvent: (event: { data: unknown }) => received.push(event.data) };
    const run = new Function('location', 'window', 'MessageEvent', mockInject.mock.lastCall[0]);
    run({ origin }, window, function event(this: object, _: string, fields: object) {
      Object.assign(this, fields);
    });
    return received;
  };
  expect(receive('https://a.example')).toEqual([data]);
  expect(receive('https://b.example')).toEqual([]);
});
