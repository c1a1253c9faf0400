/*
 * Drives the real `WebPage` through a fake WebView, without a native view or a network. Each test
 * renders the component, takes the latest props that it gave to the fake, and calls them in the
 * order in which a platform would deliver its events. `state` carries the event fields from one
 * event to the next, while the mocks record injected scripts, mounts and steps back. A rise in the
 * mount count means that the component has replaced its WebView, which loses the page. The tests
 * start as Android and switch to iOS where the order of events or the handling of failures
 * differs.
 */
import { act, render } from '@testing-library/react-native';
import { createRef } from 'react';
import { AppState, BackHandler, Text } from 'react-native';
import { WebView } from 'react-native-webview';
import { dismissTopFullScreen } from '../Media/fullScreen';
import { type PageHandle, type PageMessage, type PageState, WebPage } from './webPage';

jest.unmock('./webPage');
// A plain object lets `setOs` swap the value between tests. Code that reads `os` while its module
// loads would still see `android`.
jest.mock('../os', () => ({ os: 'android' }));
/**
 * Jest moves `jest.mock` calls above the imports and only lets their factories use outside
 * variables whose names start with `mock`, so keep the prefix.
 */
const mockInject = jest.fn();
const mockMount = jest.fn();
const mockGoBack = jest.fn();
jest.mock('react-native-webview', () => ({
  WebView: jest.fn(({ ref }) => {
    // The empty dependency list makes this run once per mounted instance, not per render. A
    // changed `key` creates a new instance and so raises the count.
    jest.requireActual<typeof import('react')>('react').useEffect(() => mockMount(), []);
    // Filled during render, so the component can inject scripts as soon as `render` returns.
    // Nothing clears it on unmount.
    ref.current = {
      injectJavaScript: (script: string) => mockInject(script),
      goBack: () => mockGoBack(),
    };
    return null;
  }),
}));
beforeEach(() => {
  jest.useFakeTimers();
  setOs('android');
  // `emit` merges into this object, so without the reset a `url` or `canGoBack` from one test
  // would leak into the next.
  state = { title: '', canGoBack: false, canGoForward: false };
  AppState.currentState = 'active';
  // Clears the recorded calls but keeps the implementations. `resetAllMocks` would also remove the
  // fake WebView's body.
  jest.clearAllMocks();
});
afterEach(() => void jest.useRealTimers());

/** Latest props of the WebView. */
const view = () => {
  // After a kill without a restart, this still returns the props of the removed WebView, because
  // the mock keeps its last call.
  const [props] = jest.mocked(WebView).mock.lastCall ?? [];
  if (!props) throw new Error('no web view');
  return props;
};
type EventName = Extract<keyof ReturnType<typeof view>, `on${string}`>;
/** The fields that the WebView adds to each event. */
let state: object;
const emit = (event: EventName, changes: object = {}) => {
  // Changes persist: after `onLoadStart` with a `url`, a later `onLoadProgress` with just
  // `progress: 1` still carries that URL.
  state = { ...state, ...changes };
  // `preventDefault` must exist because the component calls it in `onError`. If the component has
  // no handler for the event, nothing happens and no error is thrown.
  return act(() => view()[event]?.({ nativeEvent: state, preventDefault() {} } as never));
};
/** Sends a message from a page. `url` is the URL that the platform reports. */
const send = (data: string, url = 'https://a.example/') =>
  act(() => view().onMessage?.({ nativeEvent: { ...state, data, url } } as never));
/**
 * Returns the component's answer directly. Wrap the call in `act` if the answer also changes
 * state, as when a request is refused and a new WebView opens. An undefined `isTopFrame` is
 * treated like the top frame, since the component only lets `false` pass unchecked.
 */
const mayLoad = (url: string, isTopFrame?: boolean, navigationType = 'other') =>
  view().onShouldStartLoadWithRequest?.({ url, isTopFrame, navigationType } as never);
const setOs = (os: string) =>
  jest.replaceProperty(jest.requireMock<{ os: string }>('../os'), 'os', os);

const source = { uri: 'https://a.example/' };

// The two rows for `about:blank` differ only in the frame: an iframe may load any URL, while the
// top frame is checked. The rows with `undefined` show that an unknown frame gets the strict
// check.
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
  // Each prop changes with the arguments: `scrollEnabled` goes from false to true, and `source` is
  // a new object with the same content. The settings must still be those of the first render.
  const page = (label: string, height: number) => (
    <WebPage
      source={{ html: '', baseUrl: 'http://a.example' }}
      label={label}
      userAgent={label}
      startScript={label}
      scrollEnabled={height > 1}
      style={{ height }}
    />
  );
  const { rerender, toJSON } = await render(page('a', 1));
  // `JSON.stringify` leaves out functions, so event handlers may be new on each render without
  // failing the comparison.
  const first = JSON.stringify(view());
  await rerender(page('b', 2));
  expect(JSON.stringify(view())).toBe(first);
  expect(JSON.stringify(toJSON())).toContain('"height":2');
});

test('the script runs once per page when the HTML is parsed; the first paint hides the loading view', async () => {
  const tell = jest.fn();
  // These become the parameters of the function that runs the script, so they hide real globals of
  // the same name. Both runs share the same objects, as two runs within one page would.
  const globals = {
    tell,
    window: { ReactNativeWebView: { postMessage: tell } },
    document: { readyState: 'loading', fullscreenElement: {} },
    addEventListener: jest.fn(),
    location: { protocol: 'https:' },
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
      // The missing `PerformanceObserver` is the one error that may end the script. Any other
      // error fails the test here.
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
  // `splice(0)` empties the record, so each call returns just what was reported since the previous
  // one.
  const reported = () => tell.mock.calls.splice(0).flat();
  expect(reported()).toEqual(['webPage:started', 'webPage:appeared']);
  // Each recorded call is a pair of event name and listener, which is the form that `Map` takes. A
  // second listener for the same event would replace the first.
  const listeners = new Map<string, () => void>(globals.addEventListener.mock.calls as never);
  listeners.get('DOMContentLoaded')?.();
  expect(reported()).toEqual(['start script']);
  // The script reaches a page by two routes: injected at `onLoadStart` and through this prop. The
  // second run must not repeat `webPage:started` or the start script.
  run(view().injectedJavaScript);
  expect(reported()).toEqual(['webPage:appeared']);

  expect(queryByText('Loading')).toBeTruthy();
  await send('webPage:appeared');
  expect(queryByText('Loading')).toBeNull();
});

test('headers are only sent to their own host, also after a redirect and a restart', async () => {
  const headersFor = (url: string) => (url.includes('a.example') ? { 'X-A': '1' } : undefined);
  await render(<WebPage source={source} label="" headersFor={headersFor} />);
  expect(view().source).toEqual({ uri: 'https://a.example/', headers: { 'X-A': '1' } });
  expect(mayLoad('https://a.example/b', true)).toBe(true);
  // Forgets the first mount, so that the count of 1 below stands for the replacement WebView
  // alone.
  mockMount.mockClear();
  // The WebView would repeat the headers for the new host, so the request is refused and a new
  // WebView opens the URL without them. That WebView asks about the same URL again and must then
  // get `true`, or the page would never load.
  await act(() => expect(mayLoad('https://b.example/', true)).toBe(false));
  expect(view().source).toEqual({ uri: 'https://b.example/', headers: undefined });
  expect(mockMount).toHaveBeenCalledTimes(1);
  expect(mayLoad('https://b.example/', true)).toBe(true);

  await send('webPage:started');
  mayLoad('https://a.example/c');
  await emit('onLoadStart', { url: 'https://a.example/c' });
  await send('webPage:appeared');
  await emit('onRenderProcessGone');
  expect(view().source).toEqual({ uri: 'https://a.example/c', headers: { 'X-A': '1' } });
});

test('a page with headers keeps its WebView if it redirects, even before its script has started', async () => {
  await render(<WebPage source={source} label="" headersFor={() => ({ 'X-A': '1' })} />);
  await emit('onLoadStart', { url: source.uri });
  // No `webPage:started` has been sent here, so `onLoadStart` is the only sign that a page exists.
  await act(() => expect(mayLoad('https://b.example/', true)).toBe(true));
  // A new WebView would lose the page's `sessionStorage`.
  expect(mockMount).toHaveBeenCalledTimes(1);
});

test('Android: an HTTP error without content is reported, although no page starts', async () => {
  const onFailure = jest.fn<void, [boolean]>();
  await render(<WebPage source={source} label="" onFailure={onFailure} />);
  await emit('onHttpError', { url: source.uri });
  await emit('onLoadStart', { url: source.uri });
  // Without a `webPage:started` message, the check for HTTP errors has to happen when loading
  // stops.
  await emit('onLoadProgress', { progress: 1 });
  expect(onFailure).toHaveBeenLastCalledWith(true);
});

test('Android: a message can arrive before the URL of its page', async () => {
  const page = createRef<PageHandle>();
  await render(<WebPage ref={page} source={source} label="" />);
  // Not awaited on purpose: on Android the promise waits 50 ms before it reads the URL, and
  // `onLoadStart` arrives in that time.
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
    // The first `false` shows that a touch on the previous page doesn't count for this one. The
    // touch on this page then counts for one message and is used up for the next.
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
  // The first tap counts without any touch, the second doesn't. After a new touch, again one tap
  // counts and the next doesn't.
  expect(taps).toEqual([true, false, true, false]);
});

test('in HTML created by the app, relative links do nothing, except for anchors, and touches count', async () => {
  const follow = jest.fn(() => true);
  const made = { html: '<a href="/news/5">', baseUrl: 'http://a.example' };
  const touches: unknown[] = [];
  await render(
    <WebPage
      source={made}
      label=""
      onShouldStartLoadWithRequest={follow}
      onMessage={({ takeTouch }) => touches.push(takeTouch?.())}
    />,
  );
  // iOS calls `onShouldStartLoadWithRequest` for the HTML itself, too, and again when a killed page restarts.
  const start = async () => {
    expect(mayLoad('http://a.example/', true)).toBe(true);
    await emit('onLoadStart', { url: 'data:text/html,' });
    await send('webPage:started');
    await send('webPage:appeared');
  };
  await start();
  view().onTouchEnd?.({} as never);
  await send('x', 'http://a.example');
  expect(touches).toEqual([true]);
  // The empty link is the base URL itself. `start` expects it to be allowed while the HTML loads,
  // but once the page has started it is a link like the others.
  const links = ['#note', 'news/5', 'news/5#note', ''];
  expect(links.map((link) => mayLoad(`http://a.example/${link}`, true))).toEqual([
    true,
    false,
    false,
    false,
  ]);
  expect(follow).not.toHaveBeenCalled();
  // This host merely begins with the same text as the base URL. Comparing prefixes without the end
  // of the host would block a real website.
  expect(mayLoad('http://a.example.b.example/', true)).toBe(true);
  await emit('onRenderProcessGone');
  expect(view().source).toEqual(made);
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
  await send('webPage:started', 'about:srcdoc');
  await send('webPage:appeared', own);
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
  // Comparing sets ignores how often the URL was reported, but fails if another URL appears even
  // once.
  expect(new Set(onChange.mock.calls.map(([{ url }]) => url))).toEqual(new Set([own]));
});

test('iOS: the URL of the next page is reported as soon as it starts, even if the current page has changed its own', async () => {
  setOs('ios');
  const onChange = jest.fn<void, [PageState]>();
  await render(<WebPage source={source} label="" onNavigationStateChange={onChange} />);
  const anchor = `${source.uri}#news`;
  await emit('onLoad', { url: anchor, loading: false });
  const next = 'https://evil.example/';
  mayLoad(next);
  // A router has called `replaceState`.
  await emit('onLoad', { url: anchor, loading: false });
  // The `onLoad` for the anchor must not make the component forget the request for `next`, which
  // is still pending.
  await send('webPage:started', next);
  expect(onChange.mock.lastCall?.[0].url).toBe(next);
});

test('a page whose process is killed twice in a row only restarts when the user retries', async () => {
  const onFailure = jest.fn<void, [boolean]>();
  const page = createRef<PageHandle>();
  await render(<WebPage ref={page} source={source} label="" onFailure={onFailure} />);
  await emit('onRenderProcessGone');
  expect(mockMount).toHaveBeenCalledTimes(2);
  // The fake clock hasn't moved since the first kill, so this one falls within `CRASH_INTERVAL`.
  await emit('onRenderProcessGone');
  expect(mockMount).toHaveBeenCalledTimes(2);
  expect(onFailure.mock.calls.flat()).toEqual([false, true]);
  await act(() => page.current?.retry());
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
  mayLoad(source.uri);
  await send('webPage:started');
  await send('webPage:appeared');
  mayLoad('https://a.example/next');
  await emit('onError', { url: source.uri });
  // An iframe can send this, too.
  await send('webPage:stayedBlank');
  expect(queryByText('Failed')).toBeNull();
  expect(onNextPageFailed).toHaveBeenCalledTimes(1);
  // The problem is reported although no failure view covers the page.
  expect(onFailure.mock.calls).toEqual([[false], [true]]);
});

test('iOS: if "back" would post a form again, `onNextPageFailed` is called', async () => {
  setOs('ios');
  const onNextPageFailed = jest.fn();
  await render(<WebPage source={source} label="" onNextPageFailed={onNextPageFailed} />);
  mayLoad(source.uri);
  await send('webPage:started');
  await send('webPage:appeared');
  const response = 'https://a.example/paid';
  expect(mayLoad(response, true, 'backforward')).toBe(true);
  await act(() => expect(mayLoad(response, true, 'formresubmit')).toBe(false));
  expect(onNextPageFailed).toHaveBeenCalledTimes(1);

  // The same while the failure view covers a page whose connection has broken.
  mayLoad('https://a.example/next');
  await send('webPage:started');
  // The new page has started but not appeared, so this shows the failure view. The status is then
  // `failed` rather than `loading`, and a rejected form still leads to `onNextPageFailed`.
  await send('webPage:stayedBlank');
  await act(() => expect(mayLoad(response, true, 'formresubmit')).toBe(false));
  expect(onNextPageFailed).toHaveBeenCalledTimes(2);
});

test.each([
  ['another URL', 'https://a.example/order', { goBack: 1, mount: 1 }],
  // The error page has replaced the page with the form in Android's history, so "back" can't return to the form.
  ['its own URL', source.uri, { goBack: 0, mount: 2 }],
])('Android: "retry" returns to a form that was posted to %s', async (_, url, calls) => {
  const page = createRef<PageHandle>();
  await render(<WebPage ref={page} source={source} label="" />);
  // `canGoBack` stays in `state`, so the later messages carry it to the component, where `retry`
  // needs it to choose between going back and a new WebView.
  await emit('onLoadStart', { url: source.uri, canGoBack: true });
  await send('webPage:started');
  await send('webPage:appeared');
  await emit('onError', { url });
  await emit('onLoadStart', { url });
  await act(() => page.current?.retry());
  expect(mockGoBack).toHaveBeenCalledTimes(calls.goBack);
  expect(mockMount).toHaveBeenCalledTimes(calls.mount);
});

test('a page that was killed reopens at the URL that it had set with `pushState`', async () => {
  await render(<WebPage source={source} label="" />);
  for (const path of ['', 'tickets']) {
    await emit('onLoadStart', { url: source.uri + path });
    // `pushState` creates no new document, so the second URL comes without `webPage:started`. Its
    // `webPage:appeared` is what makes it the page to reopen.
    if (!path) await send('webPage:started');
    await send('webPage:appeared');
  }
  await emit('onRenderProcessGone');
  expect(view().source).toEqual({ uri: `${source.uri}tickets` });
});

test('the app only retries automatically until a page has started', async () => {
  await render(<WebPage source={source} label="" />);
  const fail = async () => {
    await emit('onError', { url: source.uri });
    // A minute is long enough for the automatic retry to happen if there is one.
    await act(() => jest.advanceTimersByTimeAsync(60_000));
  };
  await fail();
  expect(mockMount).toHaveBeenCalledTimes(2);
  await send('webPage:started');
  await fail();
  expect(mockMount).toHaveBeenCalledTimes(2);
});

test('iOS: a PDF appears, although the script does not run in PDFs', async () => {
  setOs('ios');
  const loadingView = <Text>Loading</Text>;
  const { queryByText } = await render(
    <WebPage source={source} label="" loadingView={loadingView} />,
  );
  mayLoad(source.uri);
  await emit('onLoadProgress', { url: source.uri, loading: true, progress: 0.6 });
  expect(queryByText('Loading')).toBeTruthy();
  await emit('onLoadProgress', { progress: 1 });
  expect(queryByText('Loading')).toBeNull();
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
  // `true` means that the press was handled, `false` leaves it to Android. Without a touch in
  // between, the second press gets through even though the page hasn't left full screen.
  expect([back(), back()]).toEqual([true, false]);
  view().onTouchEnd?.({} as never);
  expect(back()).toBe(true);
  dismissTopFullScreen();
  // Two handled presses and one `dismissTopFullScreen`. The press that returned `false` adds
  // nothing.
  expect(countExits()).toBe(3);
  await send('webPage:leftFullScreen');
  dismissTopFullScreen();
  expect(countExits()).toBe(3);
});

test('a message only reaches the page that it is for, and arrives unchanged', async () => {
  const page = createRef<PageHandle>();
  await render(<WebPage ref={page} source={source} label="" />);
  // Quotes, a backslash, a closing script tag, a line separator and a template placeholder could
  // each end or change a string literal if the data were pasted into the script unescaped.
  const data = `{"a":"'\\"</script>\u2028\${1}"}`;
  page.current?.post(data, 'https://a.example');
  const receive = (origin: string) => {
    const received: unknown[] = [];
    const window = { dispatchEvent: (event: { data: unknown }) => received.push(event.data) };
    const run = new Function('location', 'window', 'MessageEvent', mockInject.mock.lastCall[0]);
    // A regular function, because an arrow function can't be called with `new`.
    run({ origin }, window, function event(this: object, _: string, fields: object) {
      Object.assign(this, fields);
    });
    return received;
  };
  expect(receive('https://a.example')).toEqual([data]);
  // The same script runs in a page of another origin and dispatches nothing. The check has to
  // happen inside the page, which may have changed by the time the script arrives.
  expect(receive('https://b.example')).toEqual([]);
});
