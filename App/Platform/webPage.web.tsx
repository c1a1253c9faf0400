import { useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { pageOrigin } from './pageOrigin';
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
  onStateChange,
  onLoadRequest,
  autoplay = false,
  loadingView,
  failureView,
}) => {
  const frame = useRef<HTMLIFrameElement>(null);
  const [view, setView] = useState<'loading' | 'page' | 'failure'>('loading');
  /** The keys of the pages that were shown, in their order, and which of them is shown now. */
  const visited = useRef({ keys: [] as string[], at: -1 });

  const load = useEffectEvent(async (url: string, headers?: Record<string, string>) => {
    setView('loading');
    const isLoaded = await prepare(url, { headers, userAgent, script: inPage(startScript) });
    if (!frame.current) return;
    if (!isLoaded) return setView('failure');
    // A page of the app's own origin would reach all of the app.
    const isOwn = new URL(url).origin === pageOrigin;
    frame.current.setAttribute('sandbox', isOwn ? GRANTS : `${GRANTS} allow-same-origin`);
    frame.current.removeAttribute('srcdoc');
    frame.current.src = url;
  });

  const hear = useEffectEvent(({ source, origin, data }: MessageEvent) => {
    const heard: FromPage | undefined = data?.webPage;
    if (!heard || !source || !isWithin(source, frame.current?.contentWindow)) return;
    if ('message' in heard) return onMessage?.({ data: heard.message, origin });
    // The rest is the page's own to say.
    if (source !== frame.current?.contentWindow) return;
    if ('wanted' in heard) {
      const isAllowed = onLoadRequest?.(heard.wanted) !== false;
      if (isAllowed && /^https?:/.test(heard.wanted)) void load(heard.wanted);
      return;
    }
    const { key, ...state } = heard.state;
    if (origin !== 'null' && new URL(state.url).origin !== origin) return;
    if (!state.loading) setView('page');
    const { keys, at } = visited.current;
    const known = keys.indexOf(key);
    visited.current =
      known >= 0 ? { keys, at: known } : { keys: [...keys.slice(0, at + 1), key], at: at + 1 };
    onStateChange?.({ ...state, canGoBack: canGo(-1), canGoForward: canGo(1) });
  });

  const canGo = (steps: number) => visited.current.keys[visited.current.at + steps] !== undefined;

  const start = useEffectEvent(() => {
    if ('uri' in first) void load(first.uri, headersFor?.(first.uri));
  });
  useEffect(() => {
    addEventListener('message', hear);
    start();
    return () => removeEventListener('message', hear);
  }, []);

  useImperativeHandle(ref, () => {
    const tell = (order: string) =>
      frame.current?.contentWindow?.postMessage({ webPage: order }, '*');
    return {
      // The browser has one history for the app and its frames.
      goBack: () => canGo(-1) && history.back(),
      goForward: () => canGo(1) && history.forward(),
      reload: () => tell('reload'),
      stopLoading: () => tell('stop'),
      post: (data, origin) =>
        frame.current?.contentWindow?.postMessage(data, origin === 'null' ? '*' : origin),
    };
  });

  const cover = { loading: loadingView, failure: failureView, page: undefined }[view];
  return (
    <View style={style}>
      <iframe
        ref={frame}
        title={label}
        srcDoc={'html' in first ? madeHere(first, startScript) : undefined}
        sandbox={GRANTS}
        allow={autoplay ? 'autoplay; fullscreen' : 'fullscreen'}
        onLoad={() => setView((before) => (before === 'loading' ? 'page' : before))}
        style={{ border: 0, width: '100%', height: '100%', background: 'white' }}
      />
      {cover && <View style={StyleSheet.absoluteFill}>{cover}</View>}
    </View>
  );
};

const GRANTS = 'allow-scripts allow-forms allow-modals allow-popups allow-presentation';

type FromPage =
  | { message: string }
  | { wanted: string }
  | { state: { key: string; url: string; title: string; loading: boolean } };

function isWithin(source: MessageEventSource, page: Window | null | undefined): boolean {
  for (let at = source as Window; ; at = at.parent) {
    if (at === page) return true;
    if (at === at.parent) return false;
  }
}

/** Leaves with the sandbox what a request from a frame can't carry. False when there is no way to the page. */
async function prepare(url: string, request: object): Promise<boolean> {
  if (!new URL(url).hostname.endsWith('.localhost')) return navigator.onLine;
  const body = JSON.stringify({ url, ...request });
  return fetch(new URL('/_sandbox/page', url), { method: 'POST', body }).then(
    () => true,
    () => false,
  );
}

const madeHere = ({ html, baseUrl }: { html: string; baseUrl?: string }, startScript: string) =>
  html.replace(
    /<head>|^/,
    (head) =>
      `${head}${baseUrl ? `<base href="${encodeURI(baseUrl)}">` : ''}<script>${inPage(startScript)}</script>`,
  );

/** What a phone's web view does for its page. */
const inPage = (startScript: string) => `{
  const tell = (webPage) => top.postMessage({ webPage }, '*');
  window.ReactNativeWebView = { postMessage: (message) => tell({ message: String(message) }) };
  if (parent === top) {
    const tellState = (loading) => {
      const { key = '' } = window.navigation?.currentEntry ?? {};
      tell({ state: { key, url: location.href, title: document.title, loading } });
    };
    tellState(true);
    addEventListener('load', () => tellState(false));
    window.navigation?.addEventListener('currententrychange', () => tellState(false));
    addEventListener('DOMContentLoaded', () => { ${startScript} });

    const ask = (event, url) => {
      event.preventDefault();
      tell({ wanted: url });
    };
    window.navigation?.addEventListener('navigate', (event) => {
      const { destination, navigationType, formData, cancelable } = event;
      const isNew = navigationType === 'push' || navigationType === 'replace';
      if (cancelable && isNew && !destination.sameDocument && !formData) ask(event, destination.url);
    });
    addEventListener('click', (event) => {
      const link = event.target.closest?.('a[href]');
      const isHere = link?.href.split('#')[0] === location.href.split('#')[0];
      if (link && !isHere && !event.defaultPrevented) ask(event, link.href);
    });
    window.open = (url) => void location.assign(url);

    const orders = { reload: () => location.reload(), stop: () => window.stop() };
    addEventListener('message', ({ source, data }) => {
      if (source === top) orders[data?.webPage]?.();
    });
  }
}`;

({ WebPage }) satisfies typeof phone;
