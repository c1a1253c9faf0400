import { useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIsInReach } from '../Accessibility/inert.web';
import {
  coverFrame,
  frames,
  isFirefox,
  leaveEntries,
  renewEntries,
} from '../BrowserOnly/browserHistory.web';
import { isPlayed } from '../BrowserOnly/isSandboxHost.web';
import { pageOrigin } from '../BrowserOnly/pageOrigin';
import { buildSettings } from '../buildSettings';
import { pressEscape } from '../Input/backButton.web';
import { useUserGesture } from '../Input/useUserGesture';
import { useAutoRetry } from '../Network/autoRetry';
import { os } from '../os';
import { randomUUID } from '../uuid';
import { escapeOf, touchTeller } from './useIframe.web';
import type * as phone from './webPage';

/**
 * A frame takes neither headers nor scripts, and tells nothing of where it is. So the sandbox, which plays
 * the web hosts, puts a script into their pages that does what a phone's web view does by itself. Pages of
 * the real web are shown without all that.
 */
export const WebPage: typeof phone.WebPage = ({
  ref,
  source: first,
  label,
  style,
  headersFor,
  userAgent = '',
  startScript = '',
  onMessage,
  onNavigationStateChange,
  onFailure,
  onStay,
  onShouldStartLoadWithRequest,
  onLoad,
  onFullScreen,
  scrollEnabled = true,
  autoplay = false,
  loadingView,
  failureView,
}) => {
  const frame = useRef<HTMLIFrameElement>(null);
  const [view, setView] = useState<'loading' | 'page' | 'kept' | 'failure'>('loading');
  /** The keys of the pages that were shown, in their order, and which of them is shown now. */
  const visited = useRef({ keys: [] as string[], at: -1 });
  const shownUrl = useRef('');
  const canGo = (steps: number) => visited.current.keys[visited.current.at + steps] !== undefined;
  const [password] = useState(randomUUID);
  const { recordTouch, consumeTouch } = useUserGesture();
  const script = touchTeller(password) + inPage(userAgent, startScript);

  const wanted = useRef<Wanted>(['']);
  const load = useEffectEvent(async (...[address, headers]: Wanted) => {
    const url = withPort(address);
    wanted.current = [url, headers];
    const isThere = await prepare(url, { headers, userAgent, script });
    if (!frame.current) return;
    if (!isThere) {
      const isKept = os === 'ios' && (view === 'page' || view === 'kept');
      if (isKept) onStay?.();
      return setView(isKept ? 'kept' : 'failure');
    }
    // A page of the app's own origin would reach all of the app.
    const isOwn = new URL(url).origin === pageOrigin;
    frame.current.setAttribute('sandbox', isOwn ? GRANTS : `${GRANTS} allow-same-origin`);
    frame.current.removeAttribute('srcdoc');
    frame.current.src = url;
  });

  const hear = useEffectEvent(({ source, origin, data }: MessageEvent) => {
    const told: Told | undefined = data?.webPage;
    const page = frame.current?.contentWindow;
    if (data === password && source === page) return recordTouch(origin);
    if (data === escapeOf(password) && source === page) return pressEscape();
    if (!told || !page || !isWithin(source, page)) return;
    const takeOwnTouch = () => consumeTouch(origin);
    if ('message' in told) {
      return onMessage?.({ data: told.message, origin, takeTouch: takeOwnTouch });
    }
    // The rest is for the page itself to say, not for frames inside it.
    if (source !== page) return;
    if ('wanted' in told) {
      // The relative links of a page made here would lead to the app itself.
      if ('html' in first && told.wanted.startsWith(`${pageOrigin}/`)) return;
      const mayLoad = onShouldStartLoadWithRequest?.(told.wanted, takeOwnTouch) !== false;
      if (mayLoad && /^https?:/.test(told.wanted)) void load(told.wanted);
      return;
    }
    const { key, ...state } = told.state;
    if (!state.loading) setView('page');
    if (origin !== 'null' && new URL(state.url).origin !== origin) return;
    shownUrl.current = state.url;
    const { keys, at } = visited.current;
    const known = keys.indexOf(key);
    visited.current =
      known >= 0 ? { keys, at: known } : { keys: [...keys.slice(0, at + 1), key], at: at + 1 };
    onNavigationStateChange?.({ ...state, canGoBack: canGo(-1), canGoForward: canGo(1) });
  });

  const start = useEffectEvent(() => {
    if ('uri' in first) void load(first.uri, headersFor?.(first.uri));
  });
  const tellFullScreen = useEffectEvent(() =>
    onFullScreen?.(document.fullscreenElement === frame.current),
  );
  useEffect(() => {
    addEventListener('message', hear);
    frame.current?.addEventListener('fullscreenchange', () => tellFullScreen());
    start();
    return () => removeEventListener('message', hear);
  }, []);

  /** Only who holds a page can lead the reader back in it. Films and the like stay where they are. */
  const leadsOn = ref !== undefined;
  const areUnknown = leadsOn && !canTell;
  const isInReach = useIsInReach(frame);
  useEffect(() => {
    const { keys, at } = visited.current;
    if (isInReach) return;
    // What was ahead of the page is lost to it.
    keys.length = at + 1;
    // Below the entry at which it was opened, a page would go on without one of its own.
    if (at > 0 || leadsOn) return coverFrame();
  }, [isInReach, leadsOn]);
  useEffect(() => {
    const hasEntries = () => isInReach && (visited.current.keys.length > 1 || areUnknown);
    frames.add(hasEntries);
    return () => void frames.delete(hasEntries);
  }, [isInReach, areUnknown]);
  // A page takes its entries along. Firefox drops them by itself: steps back would lead over the app's own.
  useEffect(
    () => () => {
      if (areUnknown) renewEntries();
      else if (!isFirefox) leaveEntries(visited.current.at);
    },
    [areUnknown],
  );

  const order = (webPage: string) => frame.current?.contentWindow?.postMessage({ webPage }, '*');
  const reload = () => {
    if (view !== 'failure') return order('reload');
    setView('loading');
    void load(...wanted.current);
  };
  const tellFailure = useEffectEvent(() => onFailure?.(view !== 'page'));
  useEffect(() => {
    if (view !== 'loading') tellFailure();
  }, [view]);
  useAutoRetry(view === 'loading' ? 'loading' : view === 'failure' ? 'failed' : 'loaded', reload);

  useImperativeHandle(ref, () => ({
    // The browser has one history for the app and its frames.
    goBack: () => canGo(-1) && history.back(),
    goForward: () => canGo(1) && history.forward(),
    reload,
    stopLoading: () => order('stop'),
    shownUrl: async () => shownUrl.current,
    post: (data, origin) =>
      frame.current?.contentWindow?.postMessage(data, origin === 'null' ? '*' : origin),
  }));

  const cover = view === 'loading' ? loadingView : view === 'failure' && failureView;
  return (
    <View style={style}>
      <iframe
        ref={frame}
        title={label}
        srcDoc={'html' in first ? withScript(first.html, script) : undefined}
        sandbox={GRANTS}
        scrolling={scrollEnabled ? undefined : 'no'}
        allow={autoplay ? 'autoplay; fullscreen' : 'fullscreen'}
        onLoad={() => {
          setView((before) => (before === 'loading' ? 'page' : before));
          onLoad?.();
        }}
        style={styles.frame}
      />
      {cover && <View style={StyleSheet.absoluteFill}>{cover}</View>}
    </View>
  );
};

const styles = {
  // Pages learn the appearance from their frame. One that follows it is clear, so the frame brings the
  // ground for it; the browser puts white below the others.
  frame: { border: 0, width: '100%', height: '100%', background: 'Canvas' },
};

/** Whether pages can tell of their entries: Safaris before 26.2 don't let them. */
const canTell = 'navigation' in window;

const GRANTS = 'allow-scripts allow-forms allow-modals allow-popups allow-presentation';

type Wanted = [url: string, headers?: Record<string, string>];

/** What the script in a page tells the app. */
type Told =
  | { message: string }
  | { wanted: string }
  | { state: { key: string; url: string; title: string; loading: boolean } };

function isWithin(source: MessageEventSource | null, page: Window): boolean {
  let at = source && 'parent' in source ? source : null;
  while (at && at !== page && at !== at.parent) at = at.parent;
  return at === page;
}

/** The sandbox plays all hosts at one port; addresses that leave it out mean that one. */
function withPort(address: string): string {
  const url = new URL(address);
  const { port } = new URL(buildSettings.SANDBOX_URL ?? pageOrigin ?? address);
  if (isPlayed(url) && !url.port) url.port = port;
  return url.href;
}

/** Leaves with the sandbox what the request of a frame can't carry. False when there is no way to the page. */
async function prepare(url: string, request: object): Promise<boolean> {
  if (!isPlayed(new URL(url))) return navigator.onLine;
  const body = JSON.stringify({ url, ...request });
  return fetch(new URL('/_sandbox/page', url), { method: 'POST', body }).then(
    () => true,
    () => false,
  );
}

const withScript = (html: string, script: string) =>
  html.replace(/<head>|^/, (head) => `${head}<script>${script}</script>`);

const inPage = (userAgent: string, startScript: string) => `{
  const tell = (webPage) => top.postMessage({ webPage }, '*');
  window.ReactNativeWebView = { postMessage: (message) => tell({ message: String(message) }) };
  const userAgent = navigator.userAgent + ${JSON.stringify(userAgent)};
  Object.defineProperty(navigator, 'userAgent', { value: userAgent });

  // In a window of its own a page goes by itself.
  if (parent === top && parent !== window) {
    // On phones they lie over the page.
    document.documentElement.style.scrollbarWidth = 'none';
    const { navigation } = window;
    let loading = true;
    const tellState = () => {
      const key = navigation?.currentEntry?.key ?? '';
      tell({ state: { key, url: location.href, title: document.title, loading } });
    };
    tellState();
    navigation?.addEventListener('currententrychange', tellState);
    addEventListener('DOMContentLoaded', () => {
      new MutationObserver(tellState).observe(document.head, { childList: true, subtree: true });
      ${startScript}
    });
    addEventListener('load', () => {
      loading = false;
      tellState();
    });

    // The app decides where the page goes, and takes it there.
    const ask = (event, wanted) => {
      event.preventDefault();
      tell({ wanted });
    };
    navigation?.addEventListener('navigate', (event) => {
      const { destination, navigationType, formData, cancelable } = event;
      const isNew = navigationType === 'push' || navigationType === 'replace';
      if (cancelable && isNew && !destination.sameDocument && !formData) ask(event, destination.url);
    });
    addEventListener('click', (event) => {
      const { href } = event.target.closest?.('a[href]') ?? {};
      const isElsewhere = href && href.split('#')[0] !== location.href.split('#')[0];
      if (isElsewhere && !event.defaultPrevented) ask(event, href);
    });
    window.open = (url) => void location.assign(url);

    const orders = { reload: () => location.reload(), stop: () => window.stop() };
    addEventListener('message', ({ source, data }) => {
      if (source === top) orders[data?.webPage]?.();
    });
  }
}`;

({ WebPage }) satisfies typeof phone;
