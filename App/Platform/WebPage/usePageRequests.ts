import { useRef, useState } from 'react';
import type { WebViewNavigation } from 'react-native-webview';
import { getOrigin } from './url';
import type { PageProps, PageSource } from './webPageProps';

type Options = Pick<PageProps, 'headersFor'> & {
  getVisibleUrl: () => string;
  /** Returns whether the app lets the WebView load the URL. */
  isAllowed: (event: WebViewNavigation) => boolean;
  /** Called if iOS would post a form again to show its response. */
  onFormRejected: () => void;
};

/** Decides which URLs the WebView may load, with which headers, and which page opens again after a failure. */
export function usePageRequests(initialSource: PageSource, options: Options) {
  const addHeaders = (source: PageSource) =>
    'uri' in source ? { ...source, headers: options.headersFor?.(source.uri) } : source;
  const [{ id, source }, setFirstRequest] = useState(() => ({
    id: 0,
    source: addHeaders(initialSource),
  }));
  /** Whether a page has started in the current WebView. */
  const hasStartedRef = useRef(false);
  /** The URL of the last request, until its page starts, the request fails or an anchor opens. */
  const pendingUrlRef = useRef('');
  /** The last page that the user has seen. */
  const lastPageRef = useRef(initialSource);

  const open = (next: PageSource) => {
    hasStartedRef.current = false;
    setFirstRequest({ id: id + 1, source: addHeaders(next) });
  };

  /** Whether the URL belongs to the HTML that the app provides. This HTML is the only page at `baseUrl`. */
  const isOwnHtml = (url: string) =>
    'html' in source && getOrigin(url) === getOrigin(source.baseUrl);

  function canStart(event: WebViewNavigation): boolean {
    const { url, navigationType } = event;
    if (isOwnHtml(url)) return !hasStartedRef.current || url.startsWith(`${getOrigin(url)}/#`);
    if (!options.isAllowed(event) || !/^https?:/i.test(url)) return false;
    if (navigationType === 'formresubmit') {
      options.onFormRejected();
      return false;
    }
    // Until a page is visible, this is the first request or a redirect of it. The WebView would send the same headers after
    // a redirect, so another origin needs a new WebView with its own headers.
    const isFirstRequest = options.getVisibleUrl() === '' && 'uri' in source;
    if (!isFirstRequest || !source.headers || getOrigin(url) === getOrigin(source.uri)) return true;
    open({ uri: url });
    return false;
  }

  return {
    /** Use it as the `key` of the WebView, so that each source gets a new WebView. */
    id,
    source,
    hasStartedRef,
    getPendingUrl: () => pendingUrlRef.current,
    /** Whether the current page has requested another one. */
    hasRequestedNextPage: () => hasStartedRef.current && pendingUrlRef.current !== '',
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
    },
    /** Call this when the last request has failed, or has opened an anchor in the same page. */
    onFailedOrAnchorOpened() {
      pendingUrlRef.current = '';
    },
    /** Call this when the page at this URL is visible. */
    onAppeared(url: string) {
      lastPageRef.current = isOwnHtml(url) ? source : { uri: url };
    },
    isLastPage: (url: string) => 'uri' in lastPageRef.current && lastPageRef.current.uri === url,
    /** Opens the last page that the user has seen in a new WebView. Requests it with GET, so no form is posted again. */
    openLastPage: () => open(lastPageRef.current),
  };
}
