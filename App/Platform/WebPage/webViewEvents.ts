import type { ComponentProps } from 'react';
import type { WebView } from 'react-native-webview';
import { os } from '../os';
import { getOrigin, removeHash } from './url';
import type { PageState } from './webPageProps';

type WebViewProps = ComponentProps<typeof WebView>;
type WebViewEvents = Pick<WebViewProps, Extract<keyof WebViewProps, `on${string}`>>;

/** What happens to a page, on both platforms. */
export type PageEvents = {
  /** The page's URL, title or history has changed. */
  changed(changes: Partial<PageState>): void;
  /** A new page has replaced the previous one. */
  started(): void;
  /** iOS: the last request has opened an anchor in the same page, so no page starts. */
  anchorOpened(): void;
  /** The page is visible. Can be called several times. */
  appeared(): void;
  /** The WebView has stopped loading, also after a download, which replaces no page. */
  stoppedLoading(): void;
  failed(): void;
  /** The OS has killed the WebView's process to free memory. */
  killed(): void;
};

type Options = {
  page: PageEvents;
  getVisibleUrl: () => string;
  /** Returns the URL of the requested page until it starts. */
  getPendingUrl: () => string;
  runPageScript: () => void;
  /** The URL of HTML from the app. Android may report a "data:" URL instead. */
  htmlUrl: string;
};

/** Translates the events of the platform's WebView, and the `started` event of the injected script. */
export function translateWebViewEvents({
  page,
  getVisibleUrl,
  getPendingUrl,
  runPageScript,
  htmlUrl,
}: Options): WebViewEvents & { onScriptStarted: (event: PageState) => void } {
  const onLoadProgress: WebViewEvents['onLoadProgress'] = ({ nativeEvent }) => {
    if (nativeEvent.progress === 1) page.stoppedLoading();
  };
  if (os === 'android')
    return {
      onScriptStarted: page.started,
      // Also called when the page changes its URL, and for Android's own error page.
      onLoadStart({ nativeEvent }) {
        const isHtml = nativeEvent.url.startsWith('data:');
        page.changed(isHtml ? { ...nativeEvent, url: htmlUrl } : nativeEvent);
        // Android itself would only run the script after the last image has loaded.
        runPageScript();
      },
      onLoadProgress,
      onError: page.failed,
      onRenderProcessGone: page.killed,
    };

  const reportVisiblePage = ({ url, title, loading, canGoBack, canGoForward }: PageState) => {
    // While the next page is loading, events can have its URL, although the current page is still visible.
    const isNext = loading && getOrigin(url) !== getOrigin(getVisibleUrl());
    page.changed({ canGoBack, canGoForward, ...(!isNext && { url, title }) });
  };
  return {
    onScriptStarted({ url, canGoBack, canGoForward }) {
      // An iframe can send the same event, but not with the host of the requested page.
      const isRequested = getPendingUrl() && getHost(url) === getHost(getPendingUrl());
      if (!isRequested) return;
      page.changed({ url, canGoBack, canGoForward, loading: true });
      page.started();
    },
    // Also called when the page changes its URL.
    onLoad({ nativeEvent }) {
      const { url, loading } = nativeEvent;
      const isAnchor = url.includes('#') && removeHash(url) === removeHash(getVisibleUrl());
      reportVisiblePage(nativeEvent);
      if (loading) return;
      if (url === getPendingUrl()) {
        // The script doesn't run in PDFs and in pages from the cache. Links to an anchor start no page.
        if (isAnchor) page.anchorOpened();
        else page.started();
      }
      page.appeared();
    },
    onLoadProgress,
    onError({ nativeEvent }) {
      reportVisiblePage(nativeEvent);
      page.failed();
    },
    onContentProcessDidTerminate: page.killed,
  };
}

/** Returns the origin without its scheme, as iOS can upgrade http to https. */
const getHost = (url: string) => getOrigin(url).replace(/^https?:/, '');
