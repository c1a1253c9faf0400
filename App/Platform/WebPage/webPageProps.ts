import type { ReactElement, Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

/** The URL of a page, or HTML that the app provides. */
export type PageSource = { uri: string } | { html: string; baseUrl: string };

export type PageMessage = {
  data: string;
  /** Origin of the page or iframe that sent the message, as the platform reports it: "https://a.example", or "null". */
  origin: string;
  /** True if an iframe in the page may have sent the message. Old Android WebViews don't report the sender. */
  mayBeFromIframe?: boolean;
  /** True right after a touch. Each touch counts once, so only call this for requests that need a user gesture. */
  takeTouch?: () => boolean;
};

export type PageState = {
  url: string;
  title: string;
  /** True while a page is loading. Meanwhile `title` can still be the title of the previous page. */
  loading: boolean;
  canGoBack: boolean;
  canGoForward: boolean;
};

export type PageHandle = {
  goBack(): void;
  goForward(): void;
  /** Returns to the last page that the user has seen. Only call this in the `failureView`. */
  retry(): void;
  /**
   * Resolves to the URL of the visible page. On Android, waits a moment first, as the event for a new page can
   * arrive late.
   */
  shownUrl(): Promise<string>;
  /** Dispatches a `message` event on the page's window, unless the page has another origin by now. */
  post(data: string, origin: string): void;
};

export type PageProps = {
  ref?: Ref<PageHandle>;
  /** The first page to load. To load another page later, change the component's `key`. */
  source: PageSource;
  /** Name of the page for screen readers. */
  label: string;
  style?: StyleProp<ViewStyle>;
  /** Returns the headers of the first request. Called again if the server redirects to another origin. */
  headersFor?: (url: string) => Record<string, string> | undefined;
  /** Appended to the platform's user agent. */
  userAgent?: string;
  /** Script that runs once in each page after its HTML has been parsed, but not in iframes. */
  startScript?: string;
  onMessage?: (message: PageMessage) => void;
  /** Called when the state changes, e.g. because the page has changed its title or has called `pushState`. */
  onNavigationStateChange?: (state: PageState) => void;
  /** Called with true after a failure or HTTP error, and with false on mount and when another page starts. */
  onFailure?: (hasFailed: boolean) => void;
  /** iOS: called if the next page fails and the WebView keeps the current one. Show an error message then. */
  onNextPageFailed?: () => void;
  /** Return false to reject a URL. `takeTap` returns whether the user has tapped the link; each tap counts once. */
  onShouldStartLoadWithRequest?: (url: string, takeTap: () => boolean) => boolean;
  /** Called when the page and its images have loaded. Android also calls it after failures, iOS after `pushState`. */
  onLoad?: () => void;
  /** Called when a video of the page enters or leaves full screen. */
  onFullScreen?: (isFullScreen: boolean) => void;
  scrollEnabled?: boolean;
  /** Set it for pages that are embedded in an article. The page is transparent and doesn't bounce on iOS. */
  isWithinText?: boolean;
  /** If true, videos may start without a user gesture. */
  autoplay?: boolean;
  /** Covers the page until the page's first paint. */
  loadingView?: ReactElement;
  /** Covers the page if it has failed to load, and during a retry if there is no `loadingView`. */
  failureView?: ReactElement;
};
