import { act, render } from '@testing-library/react-native';
import { createRef } from 'react';
import { AppState, BackHandler, StyleSheet, Text } from 'react-native';
import { WebView } from 'react-native-webview';
import { dismissTopFullScreen } from '../Media/fullScreen';
import { reportNetworkResponse } from '../Network/autoRetry';
import { type PageHandle, type PageMessage, type PageState, WebPage } from './webPage';

jest.unmock('./webPage');
jest.mock('../os', () => ({ os: 'android' }));
const mockInject = jest.fn();
const mockOpen = jest.fn();
const mockReload = jest.fn();
const mockGoBack = jest.fn();
jest.mock('react-native-webview', () => ({
  WebView: jest.fn(({ ref }) => {
    jest.requireActual<typeof import('react')>('react').useEffect(() => mockOpen(), []);
    ref.current = {
      injectJavaScript: (script: string) => mockInject(script),
      reload: () => mockReload(),
      goBack: () => mockGoBack(),
    };
    return null;
  }),
}));

/** What the web view was given last. */
const view = () => {
  const [props] = jest.mocked(WebView).mock.lastCall ?? [];
  if (!props) throw new Error('no web view');
  return props;
};
const mayLoad = (url: string, isTopFrame?: boolean, navigationType = 'other') =>
  view().onShouldStartLoadWithRequest?.({ url, isTopFrame, navigationType } as never);

test.each([
  ['https://b.example/', true, true],
  ['http://b.example/', undefined, true],
  ['about:blank', false, true],
  ['about:blank', true, false],
  ['tel:123', undefined, false],
  ['file:///etc/hosts', true, false],
  ['intent://a#Intent;end', undefined, false],
  ['', true, false],
])('%s (page itself: %s) may load: %s', async (url, isTopFrame, isAllowed) => {
  await render(<WebPage source={{ uri: 'https://a.example/' }} label="" />);
  expect(mayLoad(url, isTopFrame)).toBe(isAllowed);
});

test('while a page is open only the box around it changes: else Android would begin it anew', async () => {
  const show = (label: string, height: number) => (
    <WebPage
      source={{ html: '' }}
      label={label}
      userAgent={label}
      startScript={label}
      scrollEnabled={height > 1}
      style={{ height }}
    />
  );
  const { rerender } = await render(show('a', 1));
  const { containerStyle: _, ...first } = view();
  await rerender(show('b', 2));
  const { containerStyle, ...now } = view();
  expect(StyleSheet.flatten(containerStyle)).toMatchObject({ flex: 0, height: 2 });
  expect(JSON.stringify(now)).toBe(JSON.stringify(first));
});

test('the script of a page runs once, when the text is there; the first thing drawn ends the loading view', async () => {
  const tell = jest.fn();
  const page = {
    tell,
    window: { ReactNativeWebView: { postMessage: tell } },
    document: { readyState: 'loading', fullscreenElement: {} },
    addEventListener: jest.fn(),
    performance: { getEntriesByName: () => [{}] },
    MutationObserver: class {
      observe() {}
    },
  };
  const run = (script = '') => new Function(...Object.keys(page), script)(...Object.values(page));
  const loadingView = <Text>…</Text>;
  const source = { uri: 'https://a.example/' };
  await render(
    <WebPage source={source} label="" startScript="tell('text')" loadingView={loadingView} />,
  );
  view().onLoadStart?.({ nativeEvent: { loading: true } } as never);
  run(mockInject.mock.lastCall[0]);
  // A script that hangs keeps the rest of the text away.
  expect(tell.mock.calls).toEqual([['isDrawn']]);
  page.document.readyState = 'interactive';
  const [[event, start]] = page.addEventListener.mock.calls;
  expect(event).toBe('DOMContentLoaded');
  start();
  run(view().injectedJavaScript);
  expect(tell.mock.calls.flat()).toEqual(['isDrawn', 'text']);
  const [changed, hearChange] = page.addEventListener.mock.lastCall ?? [];
  expect(changed).toBe('fullscreenchange');
  hearChange();
  expect(tell.mock.lastCall).toEqual(['fillsScreen']);

  const cover = () => view().renderLoading?.().props;
  expect(cover()).toMatchObject({ children: loadingView });
  const nativeEvent = { data: 'isDrawn', url: 'https://a.example' };
  await act(() => view().onMessage?.({ nativeEvent } as never));
  expect(cover()).toEqual({});
});

test('headers go to their own host only, also when a page comes again', async () => {
  const headersFor = (url: string) => (url.includes('a.example') ? { 'X-A': '1' } : undefined);
  await render(<WebPage source={{ uri: 'https://a.example/' }} label="" headersFor={headersFor} />);
  expect(view().source).toEqual({ uri: 'https://a.example/', headers: { 'X-A': '1' } });
  expect(mayLoad('https://a.example/b', true)).toBe(true);
  mockOpen.mockClear();
  await act(() => expect(mayLoad('https://b.example/', true)).toBe(false));
  expect(view().source).toEqual({ uri: 'https://b.example/', headers: undefined });
  expect(mockOpen).toHaveBeenCalledTimes(1);
  expect(mayLoad('https://b.example/', true)).toBe(true);

  AppState.currentState = 'active';
  view().onNavigationStateChange?.({ url: 'https://a.example/c' } as never);
  await act(() => view().onRenderProcessGone?.({} as never));
  expect(view().source).toEqual({ uri: 'https://a.example/c', headers: { 'X-A': '1' } });
});

test('a page that posts a form is led on from there in its place, as to a bank', async () => {
  const source = { uri: 'https://a.example/' };
  await render(<WebPage source={source} label="" headersFor={() => ({ 'X-A': '1' })} />);
  expect(mayLoad('https://b.example/', true, 'formsubmit')).toBe(true);
  expect(mayLoad('https://c.example/', true)).toBe(true);
});

test.each([
  ['the first page', { url: 'https://a.example/', canGoBack: false }, false],
  ['one that the first has added', { url: 'https://a.example/b', canGoBack: true }, false],
  ['a later one', { url: 'https://c.example/', canGoBack: true }, true],
])(
  'loaded again, %s is led on to another host in its place: %j %s',
  async (_, state, isInPlace) => {
    const page = createRef<PageHandle>();
    const source = { uri: 'https://a.example/' };
    await render(
      <WebPage ref={page} source={source} label="" headersFor={() => ({ 'X-A': '1' })} />,
    );
    view().onNavigationStateChange?.(state as never);
    await act(() => view().onLoadEnd?.({} as never));
    expect(mayLoad('https://b.example/', true)).toBe(true);
    await act(() => page.current?.reload());
    await act(() => expect(mayLoad('https://b.example/', true)).toBe(isInPlace));
  },
);

test('what a page says at once may come before the news of the page', async () => {
  const page = createRef<PageHandle>();
  await render(<WebPage ref={page} source={{ uri: 'https://a.example/' }} label="" />);
  const speaker = page.current?.shownUrl();
  view().onNavigationStateChange?.({ url: 'https://a.example/b' } as never);
  expect(await speaker).toBe('https://a.example/b');
});

test.each([
  ['android', 'https://a.example', 'https://a.example', false],
  ['android', 'null', 'null', false],
  ['android', 'https://a.example/', 'https://a.example', true],
  ['android', 'about:blank', 'null', true],
  ['ios', 'https://a.example/b?c', 'https://a.example', false],
])(
  'on %s, what "%s" says is from %s, from any frame in it: %s',
  async (system, url, origin, isOfAnyFrame) => {
    jest.replaceProperty(jest.requireMock<{ os: string }>('../os'), 'os', system);
    const heard: object[] = [];
    const hear = ({ takeTouch, ...message }: PageMessage) =>
      heard.push({ ...message, isTouched: takeTouch?.() });
    await render(<WebPage source={{ uri: 'https://a.example/' }} label="" onMessage={hear} />);
    const say = () => view().onMessage?.({ nativeEvent: { data: 'x', url } } as never);
    const isAt = (address: string) =>
      view().onNavigationStateChange?.({ url: address, title: '', loading: false } as never);
    isAt('https://before.example/');
    view().onTouchEnd?.({} as never);
    // A touch on a link is none on the page behind it.
    isAt(url);
    say();
    view().onTouchEnd?.({} as never);
    say();
    say();
    const said = { data: 'x', origin, isOfAnyFrame };
    expect(heard).toEqual([false, true, false].map((isTouched) => ({ ...said, isTouched })));
  },
);

test('a tapped link is followed once, also where a screen reader taps it without a touch', async () => {
  const asked: boolean[] = [];
  const follow = (_: string, takeTap: () => boolean) => {
    asked.push(takeTap());
    return false;
  };
  const source = { uri: 'https://a.example/' };
  await render(<WebPage source={source} label="" onShouldStartLoadWithRequest={follow} />);
  // As either system tells of a tap.
  const request = { url: 'tel:1', loading: true, navigationType: 'click' };
  const tap = () => view().onShouldStartLoadWithRequest?.(request as never);
  tap();
  tap();
  view().onTouchEnd?.({} as never);
  tap();
  tap();
  expect(asked).toEqual([true, false, true, false]);
});

test('a page made here is the only one where it stands: what it links to there leads nowhere', async () => {
  const follow = jest.fn(() => true);
  const source = { html: '<a href="/news/5">', baseUrl: 'http://a.example' };
  await render(<WebPage source={source} label="" onShouldStartLoadWithRequest={follow} />);
  // An iPhone asks for the page itself, too, and again when the system has ended it.
  const begin = () => {
    expect(mayLoad('http://a.example/', true)).toBe(true);
    view().onNavigationStateChange?.({ url: 'http://a.example/' } as never);
  };
  begin();
  const links = ['#note', 'news/5', 'news/5#note', ''];
  expect(links.map((link) => mayLoad(`http://a.example/${link}`, true))).toEqual([
    true,
    false,
    false,
    false,
  ]);
  expect(follow).not.toHaveBeenCalled();
  expect(mayLoad('http://a.example.b.example/', true)).toBe(true);

  AppState.currentState = 'active';
  await act(() => view().onRenderProcessGone?.({} as never));
  begin();
});

test('a page that asks for another one stays the one that is shown until that is there', async () => {
  const follow = jest.fn<void, [PageState]>();
  await render(
    <WebPage source={{ uri: 'https://a.example/' }} label="" onNavigationStateChange={follow} />,
  );
  const state = { title: '', canGoBack: false, canGoForward: false };
  view().onNavigationStateChange?.({ ...state, url: 'https://b.example/', loading: true } as never);
  const changed = { ...state, data: 'titleChanged', loading: false };
  view().onMessage?.({ nativeEvent: { ...changed, url: 'https://a.example/' } } as never);
  expect(follow.mock.lastCall?.[0].url).toBe('https://a.example/');
});

test('a page that fails to load, or ends again and again, is missed until one is there', async () => {
  AppState.currentState = 'active';
  const onFailure = jest.fn<void, [boolean]>();
  await render(<WebPage source={{ uri: 'https://a.example/' }} label="" onFailure={onFailure} />);
  await act(() => view().onError?.({ nativeEvent: {} } as never));
  await act(() => view().onLoad?.({} as never));
  for (const _ of ['once', 'again']) await act(() => view().onRenderProcessGone?.({} as never));
  expect(onFailure.mock.calls.flat()).toEqual([false, true, false, true]);
});

const form = 'https://a.example/form';
const other = 'https://a.example/other';

/** The reader sees a page with a form; there is one before it. */
async function showForm(system: string, canGoBack = true) {
  jest.replaceProperty(jest.requireMock<{ os: string }>('../os'), 'os', system);
  jest.clearAllMocks();
  const page = createRef<PageHandle>();
  const on = {
    onStay: jest.fn(),
    onFailure: jest.fn<void, [boolean]>(),
    onNavigationStateChange: jest.fn<void, [PageState]>(),
  };
  await render(<WebPage ref={page} source={{ uri: form }} label="" {...on} />);
  const state = { url: form, title: '', loading: true, canGoBack, canGoForward: false };
  view().onLoadStart?.({ nativeEvent: state } as never);
  view().onNavigationStateChange?.(state as never);
  const say = (data: string) =>
    act(() => view().onMessage?.({ nativeEvent: { data, url: form } } as never));
  await say('isDrawn');
  await act(() => view().onLoad?.({} as never));
  const fail = async (description: string, url = form) => {
    const event = { nativeEvent: { ...state, url, description }, preventDefault: jest.fn() };
    // Android has lost the page, and tells the address of the one that failed.
    if (system === 'android') view().onNavigationStateChange?.(event.nativeEvent as never);
    await act(() => view().onError?.(event as never));
    return event.preventDefault.mock.calls.length > 0;
  };
  return { page, say, fail, ...on };
}

test('an iPhone keeps the page whose next one does not come, and its hosts hear its address again', async () => {
  const { fail, onStay, onFailure, onNavigationStateChange } = await showForm('ios');
  view().onTouchStart?.({} as never);
  mayLoad(other, true);
  const next = { url: other, loading: false };
  view().onLoadStart?.({ nativeEvent: next } as never);
  view().onNavigationStateChange?.(next as never);
  expect(onNavigationStateChange.mock.lastCall?.[0]).toMatchObject({ url: other, loading: true });
  expect(await fail('')).toBe(true);
  expect(onNavigationStateChange.mock.lastCall?.[0].url).toBe(form);
  expect(onStay).toHaveBeenCalledTimes(1);
  // Where the page has hidden the header, that is there again: nothing else may lead out.
  expect(onFailure.mock.calls).toEqual([[false], [true]]);
});

test('an iPhone asks again for what a page leads on to by itself: nobody had that page', async () => {
  const { say, fail, onStay } = await showForm('ios');
  view().onTouchStart?.({} as never);
  await say('isNew');
  mayLoad(other, true);
  expect(await fail('')).toBe(false);
  await act(() => reportNetworkResponse());
  expect(mockReload).toHaveBeenCalledTimes(1);
  expect(onStay).not.toHaveBeenCalled();
});

test('an iPhone keeps no page that only led on when the way back fails, too', async () => {
  const { page, say, fail, onStay } = await showForm('ios');
  await say('isNew');
  mayLoad(other, true, 'formsubmit');
  await fail('');
  for (const _ of ['offline', 'still offline']) {
    await act(() => page.current?.reload());
    mayLoad(other, true, 'backforward');
    expect(await fail('')).toBe(false);
  }
  // It would post its form once more.
  await act(() => reportNetworkResponse());
  expect(mockReload).not.toHaveBeenCalled();
  expect(onStay).not.toHaveBeenCalled();
});

test('an iPhone posts no form again: who goes back passes its answers by', async () => {
  const { page } = await showForm('ios');
  const refuse = async (url: string) => {
    expect(mayLoad(url, true, 'formresubmit')).toBe(false);
    await new Promise((resolve) => setTimeout(resolve));
    return mockInject.mock.lastCall[0];
  };
  page.current?.goBack();
  for (const [answer, leap] of [
    ['https://a.example/2', -2],
    ['https://a.example/1', -3],
  ] as const) {
    // It looks into its cache first.
    expect(mayLoad(answer, true, 'backforward')).toBe(true);
    expect(await refuse(answer)).toBe(`history.go(${leap}); true;`);
  }
  await act(() => view().onLoad?.({} as never));
  // The page loads itself again.
  expect(await refuse(form)).toBe(`location.replace("${form}"); true;`);
});

const REFUSED = 'net::ERR_CONNECTION_REFUSED';

type Shown = Awaited<ReturnType<typeof showForm>>;
const back = ({ page }: Shown) => page.current?.goBack();
const post = ({ say }: Shown) => say('isPosted');

test.each([
  ['a link', 'comes by itself', () => mayLoad(other), other],
  ['the way back', 'comes by itself', back, other],
  ["the page's own way back", 'comes by itself', () => {}, other],
  [
    "the page's own way back from the answer to a form",
    'comes by itself',
    async (shown: Shown) => {
      await post(shown);
      const nativeEvent = { url: other, loading: true };
      await act(() => view().onLoadStart?.({ nativeEvent } as never));
      return shown.say('isDrawn');
    },
    form,
  ],
  ['a form', 'leads back to it', post, other],
  [
    'a form, after a link that led to no page',
    'leads back to it',
    (shown: Shown) => {
      mayLoad(other);
      return post(shown);
    },
    other,
  ],
  ['a form that is posted to its own address', 'leads there anew', post, form],
  [
    'the way back to the answer to a form',
    'leads back to that',
    back,
    other,
    'net::ERR_CACHE_MISS',
  ],
])('on Android %s that fails %s', async (_, outcome, go, url, description = REFUSED) => {
  const shown = await showForm('android');
  const { page, fail, onFailure } = shown;
  await go(shown);
  mockGoBack.mockClear();
  await fail(description, url);
  expect(onFailure).toHaveBeenLastCalledWith(true);
  await act(() => reportNetworkResponse());
  expect(mockReload).toHaveBeenCalledTimes(outcome === 'comes by itself' ? 1 : 0);
  if (outcome === 'comes by itself') return;
  await act(() => page.current?.reload());
  expect(mockReload).not.toHaveBeenCalled();
  expect(mockGoBack).toHaveBeenCalledTimes(url === form ? 0 : 1);
  expect(mockOpen).toHaveBeenCalledTimes(url === form ? 2 : 1);
});

test('on Android a page that posts a form before it shows anything begins anew, but not by itself', async () => {
  const { page, fail } = await showForm('android', false);
  mayLoad(other);
  const nativeEvent = { url: other, loading: true };
  await act(() => view().onLoadStart?.({ nativeEvent } as never));
  await fail(REFUSED, 'https://bank.example/');
  await act(() => reportNetworkResponse());
  expect(mockReload).not.toHaveBeenCalled();
  await act(() => page.current?.reload());
  expect(mockOpen).toHaveBeenCalledTimes(2);
});

test.each([
  ['android', ['onHttpError', 'onLoadStart', 'onLoad']],
  // It has loaded once more when it adds an entry to its history.
  ['ios', ['onLoadStart', 'onHttpError', 'onLoad', 'onLoad']],
] as const)(
  'on %s a page that its server refuses is missed until the next one',
  async (system, refusal) => {
    jest.replaceProperty(jest.requireMock<{ os: string }>('../os'), 'os', system);
    const onFailure = jest.fn<void, [boolean]>();
    await render(<WebPage source={{ uri: 'https://a.example/' }} label="" onFailure={onFailure} />);
    for (const event of refusal) await act(() => view()[event]?.({ nativeEvent: {} } as never));
    expect(onFailure.mock.calls.flat()).toEqual([false, true]);
    for (const event of ['onLoadStart', 'onLoad'] as const) {
      await act(() => view()[event]?.({ nativeEvent: {} } as never));
    }
    expect(onFailure.mock.lastCall).toEqual([false]);
  },
);

test('"back" and links end a film that fills the screen; no page holds "back" twice without a touch', async () => {
  jest.replaceProperty(jest.requireMock<{ os: string }>('../os'), 'os', 'android');
  const listen = jest.spyOn(BackHandler, 'addEventListener');
  await render(<WebPage source={{ uri: 'https://a.example/' }} label="" />);
  const tell = (data: string) =>
    act(() => view().onMessage?.({ nativeEvent: { data, url: 'https://a.example' } } as never));
  const back = () => listen.mock.lastCall?.[1]({} as never);
  const ends = () =>
    mockInject.mock.calls.flat().filter((script) => /exitFull/.test(script)).length;
  mockInject.mockClear();
  await tell('fillsScreen');
  // The page gives itself another address.
  await act(() => view().onLoadStart?.({ nativeEvent: { loading: false } } as never));
  expect([back(), back()]).toEqual([true, false]);
  view().onTouchEnd?.({} as never);
  expect(back()).toBe(true);
  dismissTopFullScreen();
  expect(ends()).toBe(3);
  await tell('isInPlace');
  dismissTopFullScreen();
  expect(ends()).toBe(3);
});

test('back from another app, an iPhone asks the page where it is', async () => {
  jest.replaceProperty(jest.requireMock<{ os: string }>('../os'), 'os', 'ios');
  const listen = jest.spyOn(AppState, 'addEventListener');
  const follow = jest.fn<void, [PageState]>();
  const source = { uri: 'https://a.example/' };
  await render(<WebPage source={source} label="" onNavigationStateChange={follow} />);
  view().onNavigationStateChange?.({ url: 'https://another-app.example/' } as never);
  for (const [, hear] of listen.mock.calls) hear('active');
  const postMessage = (data: string) =>
    view().onMessage?.({ nativeEvent: { data, url: source.uri } } as never);
  const run = (address: string) =>
    new Function('window', 'location', mockInject.mock.lastCall[0])(
      { ReactNativeWebView: { postMessage } },
      new URL(address),
    );
  run('about:blank');
  expect(follow).toHaveBeenCalledTimes(1);
  run(source.uri);
  expect(follow.mock.lastCall?.[0].url).toBe(source.uri);
});

test('a text reaches the page that it is for, as it is', async () => {
  const page = createRef<PageHandle>();
  await render(<WebPage ref={page} source={{ uri: 'https://a.example/' }} label="" />);
  const data = `{"a":"'\\"</script>\u2028\${1}"}`;
  page.current?.post(data, 'https://a.example');
  const hear = (origin: string) => {
    const heard: unknown[] = [];
    const window = { dispatchEvent: (event: { data: unknown }) => heard.push(event.data) };
    const run = new Function('location', 'window', 'MessageEvent', mockInject.mock.lastCall[0]);
    run({ origin }, window, function event(this: object, _: string, fields: object) {
      Object.assign(this, fields);
    });
    return heard;
  };
  expect(hear('https://a.example')).toEqual([data]);
  expect(hear('https://b.example')).toEqual([]);
});
