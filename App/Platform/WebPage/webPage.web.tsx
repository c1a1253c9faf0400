import {
  type ReactElement,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useRef,
  useState,
} from 'react';
import { StyleSheet, View } from 'react-native';
import { useIsInteractive } from '../Accessibility/inert.web';
import {
  frameEntryChecks,
  goBackBy,
  isFirefox,
  preventIframeBackNavigation,
  recreateDummyHistoryEntries,
} from '../BrowserOnly/browserHistory.web';
import { isSandboxHost } from '../BrowserOnly/isSandboxHost.web';
import { pageOrigin } from '../BrowserOnly/pageOrigin';
import { buildSettings } from '../buildSettings';
import { handleEscapeKey } from '../Input/backButton.web';
import { useUserActivation } from '../Input/useUserActivation';
import { useAutoRetry } from '../Network/autoRetry';
import { os } from '../os';
import { randomUUID } from '../uuid';
import { createUserInputReportingScript, getEscapePressedMessage } from './useIframe.web';
import type * as phone from './webPage';

/** Shows the page in an iframe. For the publisher's pages, the sandbox adds a script with the features of a WebView. */
export const WebPage: typeof phone.WebPage = ({
  ref,
  source: initialSource,
  label,
  style,
  headersFor,
  userAgent = '',
  startScript = '',
  onMessage,
  onNavigationStateChange,
  onFailure,
  onNextPageFailed,
  onShouldStartLoadWithRequest,
  onLoad,
  onFullScreen,
  scrollEnabled = true,
  autoplay = false,
  loadingView,
  failureView,
}) => {
  const frame = useRef<HTMLIFrameElement>(null);
  const [view, setView] = useState<PageView>('loading');
  /** The history entries of the iframe, in order, and the index of the current one. */
  const visited = useRef({ keys: [] as string[], at: -1 });
  const shownUrl = useRef('');
  const canGo = (steps: number) => visited.current.keys[visited.current.at + steps] !== undefined;
  const [messageSecret] = useState(randomUUID);
  const { recordTouch, consumeTouch } = useUserActivation();
  const script =
    createUserInputReportingScript(messageSecret) + createWebViewApiScript(userAgent, startScript);

  const load = useEffectEvent(async (requestedUrl: string, headers?: Record<string, string>) => {
    const url = addSandboxPort(requestedUrl);
    const isReachable = await sendRequestToSandbox(url, { headers, userAgent, script });
    if (!frame.current) return;
    if (!isReachable) {
      const staysVisible = os === 'ios' && (view === 'page' || view === 'nextPageFailed');
      if (staysVisible) onNextPageFailed?.();
      return setView(staysVisible ? 'nextPageFailed' : 'failure');
    }
    // Don't grant `allow-same-origin` to pages of the app's own origin: they could access the whole app.
    const isOwn = new URL(url).origin === pageOrigin;
    frame.current.setAttribute(
      'sandbox',
      isOwn ? SANDBOX_PERMISSIONS : `${SANDBOX_PERMISSIONS} allow-same-origin`,
    );
    frame.current.removeAttribute('srcdoc');
    frame.current.src = url;
  });

  const onWindowMessage = useEffectEvent(({ source, origin, data }: MessageEvent) => {
    const message: ScriptMessage | undefined = data?.webPage;
    const page = frame.current?.contentWindow;
    if (data === messageSecret && source === page) return recordTouch(origin);
    if (data === getEscapePressedMessage(messageSecret) && source === page)
      return handleEscapeKey();
    if (!message || !page || !isInsidePage(source, page)) return;
    const consumePageTouch = () => consumeTouch(origin);
    if ('message' in message) {
      return onMessage?.({ data: message.message, origin, takeTouch: consumePageTouch });
    }
    // An iframe inside the page may send messages to the app, but not navigate or report the page's state.
    if (source !== page) return;
    if ('wanted' in message) {
      // Ignore relative links in HTML from the app. They would load the app itself in the iframe.
      if ('html' in initialSource && message.wanted.startsWith(`${pageOrigin}/`)) return;
      const shouldLoad = onShouldStartLoadWithRequest?.(message.wanted, consumePageTouch) !== false;
      if (shouldLoad && /^https?:/.test(message.wanted)) void load(message.wanted);
      return;
    }
    const { key, ...state } = message.state;
    if (!state.loading) setView('page');
    if (origin !== 'null' && new URL(state.url).origin !== origin) return;
    shownUrl.current = state.url;
    const { keys, at } = visited.current;
    const index = keys.indexOf(key);
    visited.current =
      index >= 0 ? { keys, at: index } : { keys: [...keys.slice(0, at + 1), key], at: at + 1 };
    onNavigationStateChange?.({ ...state, canGoBack: canGo(-1), canGoForward: canGo(1) });
  });

  const start = useEffectEvent(() => {
    if ('uri' in initialSource) void load(initialSource.uri, headersFor?.(initialSource.uri));
  });
  const reportFullScreen = useEffectEvent(() =>
    onFullScreen?.(document.fullscreenElement === frame.current),
  );
  useEffect(() => {
    addEventListener('message', onWindowMessage);
    frame.current?.addEventListener('fullscreenchange', () => reportFullScreen());
    start();
    return () => removeEventListener('message', onWindowMessage);
  }, []);

  /** True if the user can navigate in the page. Only then does the parent component pass a `ref`. */
  const canNavigate = ref !== undefined;
  const hasUnknownEntries = canNavigate && !supportsNavigationApi;
  const isInteractive = useIsInteractive(frame);
  useEffect(() => {
    const { keys, at } = visited.current;
    if (isInteractive) return;
    // A covering screen adds history entries. The browser then deletes the iframe's forward entries.
    keys.length = at + 1;
    // Without this, "back" could return to an entry from before the page was opened, even if `at` is 0.
    if (at > 0 || canNavigate) return preventIframeBackNavigation();
  }, [isInteractive, canNavigate]);
  useEffect(() => {
    const hasEntries = () =>
      isInteractive && (visited.current.keys.length > 1 || hasUnknownEntries);
    frameEntryChecks.add(hasEntries);
    return () => void frameEntryChecks.delete(hasEntries);
  }, [isInteractive, hasUnknownEntries]);
  // Remove the iframe's entries from the browser history by going back. Firefox removes them automatically.
  useEffect(
    () => () => {
      if (hasUnknownEntries) recreateDummyHistoryEntries();
      else if (!isFirefox) goBackBy(visited.current.at);
    },
    [hasUnknownEntries],
  );

  const retry = () => {
    // The last page is still in the iframe.
    if (shownUrl.current) return setView('page');
    setView('retrying');
    start();
  };
  const reportFailure = useEffectEvent(() => onFailure?.(view !== 'page'));
  useEffect(() => {
    if (!isPageLoading(view)) reportFailure();
  }, [view]);
  useAutoRetry(isPageLoading(view) ? 'loading' : view === 'failure' ? 'failed' : 'loaded', () => {
    if (!shownUrl.current) retry();
  });

  useImperativeHandle(ref, () => ({
    // Use the history of the app's window: the browser has a single history for the app and its iframes.
    goBack: () => canGo(-1) && history.back(),
    goForward: () => canGo(1) && history.forward(),
    retry,
    shownUrl: async () => shownUrl.current,
    post: (data, origin) =>
      frame.current?.contentWindow?.postMessage(data, origin === 'null' ? '*' : origin),
  }));

  const covers: Partial<Record<PageView, ReactElement>> = {
    loading: loadingView,
    retrying: loadingView ?? failureView,
    failure: failureView,
  };
  return (
    <View style={style}>
      <iframe
        ref={frame}
        title={label}
        srcDoc={'html' in initialSource ? addScript(initialSource.html, script) : undefined}
        sandbox={SANDBOX_PERMISSIONS}
        scrolling={scrollEnabled ? undefined : 'no'}
        allow={autoplay ? 'autoplay; fullscreen' : 'fullscreen'}
        onLoad={() => {
          setView((before) => (isPageLoading(before) ? 'page' : before));
          onLoad?.();
        }}
        style={styles.frame}
      />
      {covers[view] && <View style={StyleSheet.absoluteFill}>{covers[view]}</View>}
    </View>
  );
};

const styles = {
  // Without a background, a page's iframe can be transparent. `Canvas` is the browser's default background color.
  frame: { border: 0, width: '100%', height: '100%', background: 'Canvas' },
};

/** True if pages can report their history entries. Safari only supports this from version 26.2 on. */
const supportsNavigationApi = 'navigation' in window;

const SANDBOX_PERMISSIONS =
  'allow-scripts allow-forms allow-modals allow-popups allow-presentation';

type PageView = 'loading' | 'retrying' | 'page' | 'nextPageFailed' | 'failure';
const isPageLoading = (view: PageView) => view === 'loading' || view === 'retrying';

/** A message from the script in the page. */
type ScriptMessage =
  | { message: string }
  | { wanted: string }
  | { state: { key: string; url: string; title: string; loading: boolean } };

function isInsidePage(source: MessageEventSource | null, page: Window): boolean {
  let at = source && 'parent' in source ? source : null;
  while (at && at !== page && at !== at.parent) at = at.parent;
  return at === page;
}

/** Adds the sandbox's port to URLs without a port, as the sandbox serves all hosts at one port. */
function addSandboxPort(requestedUrl: string): string {
  const url = new URL(requestedUrl);
  const { port } = new URL(buildSettings.SANDBOX_URL ?? pageOrigin ?? requestedUrl);
  if (isSandboxHost(url) && !url.port) url.port = port;
  return url.href;
}

/** Sends request options to the sandbox, as iframes don't support them. Returns false if the page can't be reached. */
async function sendRequestToSandbox(url: string, request: object): Promise<boolean> {
  if (!isSandboxHost(new URL(url))) return navigator.onLine;
  const body = JSON.stringify({ url, ...request });
  return fetch(new URL('/_sandbox/page', url), { method: 'POST', body }).then(
    () => true,
    () => false,
  );
}

const addScript = (html: string, script: string) =>
  html.replace(/<head>|^/, (head) => `${head}<script>${script}</script>`);

const createWebViewApiScript = (userAgent: string, startScript: string) => `{
  const send = (webPage) => top.postMessage({ webPage }, '*');
  window.ReactNativeWebView = { postMessage: (message) => send({ message: String(message) }) };
  const userAgent = navigator.userAgent + ${JSON.stringify(userAgent)};
  Object.defineProperty(navigator, 'userAgent', { value: userAgent });

  // If a link opens a separate window, the browser handles scroll bars and navigation there.
  if (parent === top && parent !== window) {
    // Hide the scroll bars: unlike on phones, they would take space from the page.
    document.documentElement.style.scrollbarWidth = 'none';
    const { navigation } = window;
    let loading = true;
    const sendState = () => {
      const key = navigation?.currentEntry?.key ?? '';
      send({ state: { key, url: location.href, title: document.title, loading } });
    };
    sendState();
    navigation?.addEventListener('currententrychange', sendState);
    addEventListener('DOMContentLoaded', () => {
      new MutationObserver(sendState).observe(document.head, { childList: true, subtree: true });
      ${startScript}
    });
    addEventListener('load', () => {
      loading = false;
      sendState();
    });

    // Let the app decide about each navigation and load the page.
    const requestNavigation = (event, wanted) => {
      event.preventDefault();
      send({ wanted });
    };
    navigation?.addEventListener('navigate', (event) => {
      const { destination, navigationType, formData, cancelable } = event;
      const isNew = navigationType === 'push' || navigationType === 'replace';
      if (cancelable && isNew && !destination.sameDocument && !formData) requestNavigation(event, destination.url);
    });
    addEventListener('click', (event) => {
      const { href } = event.target.closest?.('a[href]') ?? {};
      const isElsewhere = href && href.split('#')[0] !== location.href.split('#')[0];
      if (isElsewhere && !event.defaultPrevented) requestNavigation(event, href);
    });
    window.open = (url) => void location.assign(url);
  }
}`;

({ WebPage }) satisfies typeof phone;
