import { useRef, useState } from 'react';
import type { WebViewNavigation } from 'react-native-webview';
import { getOrigin } from './origin';
import type { PageProps, PageSource } from './webPageProps';

type Options = Pick<PageProps, 'headersFor'> & {
  /** Returns whether the app lets the WebView load the URL. */
  isAllowed: (event: WebViewNavigation) => boolean;
  /** Called if iOS would post a form again to show its response. */
  onFormRejected: () => void;
};

const MAX_REMEMBERED_URLS = 20;

/** Decides which URLs the WebView may load, with which headers, and which page opens again after a failure. */
export function usePageRequests(initialSource: PageSource, options: Options) {
  const addHeaders = (source: PageSource) =>
    'uri' in source ? { ...source, headers: options.headersFor?.(source.uri) } : source;
  const [{ id, source }, setFirst] = useState(() => ({ id: 0, source: addHeaders(initialSource) }));
  /** Whether a page has started in the current WebView. */
  const hasStartedRef = useRef(false);
  /** The URL of the last request, until its page has started or failed. */
  const pendingUrlRef = useRef('');
  /** The last URLs that no form has requested. Only these can be opened again. */
  const repeatableUrlsRef = useRef('uri' in initialSource ? [initialSource.uri] : []);
  const lastPageRef = useRef(initialSource);
  /** Whether the visible page is the last page. Then `lastPageRef` follows each change of its URL. */
  const isLastPageVisibleRef = useRef(false);

  const open = (next: PageSource) => {
    hasStartedRef.current = false;
    setFirst({ id: id + 1, source: addHeaders(next) });
  };

  function canStart(event: WebViewNavigation): boolean {
    const { url, navigationType } = event;
    if ('html' in source && getOrigin(url) === getOrigin(source.baseUrl)) {
      // The app's HTML is the only page at `baseUrl`, so only allow this HTML and links to its anchors.
      return !hasStartedRef.current || url.startsWith(`${getOrigin(url)}/#`);
    }
    if (!options.isAllowed(event) || !/^https?:/i.test(url)) return false;
    if (navigationType === 'formresubmit') {
      options.onFormRejected();
      return false;
    }
    if (navigationType === 'formsubmit' || navigationType === 'backforward') return true;
    repeatableUrlsRef.current = [...repeatableUrlsRef.current, url].slice(-MAX_REMEMBERED_URLS);
    // The WebView sends the headers again after a redirect. Another origin needs a new WebView with its own headers.
    const isRedirect = !hasStartedRef.current && 'uri' in source;
    if (!isRedirect || !source.headers || getOrigin(url) === getOrigin(source.uri)) return true;
    open({ uri: url });
    return false;
  }

  return {
    /** Use it as the `key` of the WebView, so that each source gets a new WebView. */
    id,
    source,
    hasStartedRef,
    pendingUrlRef,
    /** Returns false to reject a request. iOS reports every request, Android only links, scripts and redirects. */
    shouldStart(event: WebViewNavigation) {
      const isStarting = canStart(event);
      if (isStarting) pendingUrlRef.current = event.url;
      return isStarting;
    },
    /** Call this when a page has replaced the previous one. */
    onStarted() {
      hasStartedRef.current = true;
      pendingUrlRef.current = '';
      isLastPageVisibleRef.current = false;
    },
    /** Remembers a visible page, unless a form has requested it. */
    onAppeared(url: string) {
      isLastPageVisibleRef.current ||= repeatableUrlsRef.current.includes(url);
      if (isLastPageVisibleRef.current) lastPageRef.current = { uri: url };
    },
    isLastPage: (url: string) => 'uri' in lastPageRef.current && lastPageRef.current.uri === url,
    /** Opens the last visible page in a new WebView. */
    openLastPage: () => open(lastPageRef.current),
  };
}
