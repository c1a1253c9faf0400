import { useRef } from 'react';
import type { PageState } from './webPageProps';

/** A request whose page has not started yet or has failed. */
type PageRequest = {
  /** URL of the page to load. Undefined until the WebView has reported the URL. */
  url?: string;
  /** True if the page is reached by going back or forward in the history. */
  isStep?: boolean;
  /** URL of the page with the form. Undefined if the request doesn't post a form. */
  formUrl?: string;
};

type WebViewState = {
  /** The state last passed to `onStateChange`. The URL is empty until the platform has reported a page. */
  state: PageState;
  request?: PageRequest;
  /**
   * The last event that the injected script has reported.
   * - "silent": there was no event yet.
   * - "requested": a retry has started, but has not loaded a page yet.
   * - "failed": the page has failed to load. The script's events are ignored until another page load starts.
   */
  stage: 'silent' | 'requested' | 'started' | 'parsed' | 'painted' | 'failed';
  /**
   * The time since which the WebView isn't loading, in milliseconds: the page was complete, the connection was lost, or
   * a retry has not started to load yet.
   */
  completedAt?: number;
  /**
   * True if the current request includes the headers from `headersFor`. The WebView sends them again after a
   * redirect.
   */
  sendsHeaders: boolean;
  /**
   * True if the user has touched the page or returned to it. Such a page stays visible if the next page fails to
   * load.
   */
  isUsed: boolean;
  isFormResponse: boolean;
  isHttpError: boolean;
  /** URL of the last response with an HTTP error, until `checkHttpError` finds that the page has this URL. */
  httpErrorUrl?: string;
  /** URLs of pages with an HTTP error, newest last. iOS doesn't report the error again for pages from its cache. */
  httpErrorPages: readonly string[];
  /** When the app last restarted a page that the OS had killed, in milliseconds. */
  restoredAt: number;
  /** The argument of `history.go` for the last "back" or "forward". -1 is one page back. */
  steps: number;
};

const newPage: WebViewState = {
  state: { url: '', title: '', loading: true, canGoBack: false, canGoForward: false },
  request: {},
  stage: 'silent',
  sendsHeaders: true,
  isUsed: false,
  isFormResponse: false,
  isHttpError: false,
  httpErrorPages: [],
  steps: -1,
  restoredAt: 0,
};

const MAX_ERROR_PAGES = 20;

/** Stores what the WebView and the injected script have reported about the current page. */
export function useWebViewState(onStateChange?: (state: PageState) => void) {
  const ref = useRef(newPage);
  const update = (changes: Partial<WebViewState>) => {
    ref.current = { ...ref.current, ...changes };
  };
  return {
    get: () => ref.current,
    update,
    /** Resets the state. Call this when a new WebView replaces the previous one. */
    reset() {
      ref.current = newPage;
    },
    /** Updates the state and calls `onStateChange`. Also accepts WebView events, whose other fields are ignored. */
    report(changes: Partial<PageState>) {
      const all = { ...ref.current.state, ...changes };
      const { url, title, loading, canGoBack, canGoForward } = all;
      const state = { url, title, loading, canGoBack, canGoForward };
      update({ state });
      if (url) onStateChange?.(state);
    },
    /** Returns whether a "started" event may come from the expected page. Iframes and failed pages send it, too. */
    canStart(url: string) {
      const { state, request, stage } = ref.current;
      const isExpected = [state.url, request?.url].some(
        (one) => one && getOriginWithoutScheme(one) === getOriginWithoutScheme(url),
      );
      return stage !== 'failed' && (!state.url || isExpected);
    },
    /** Returns the URL of the page that posts a form, unless that page is itself the response to a form. */
    getFormUrl() {
      const { request, isFormResponse } = ref.current;
      return isFormResponse ? undefined : request?.formUrl;
    },
    markUsed() {
      if (ref.current.stage === 'painted') update({ isUsed: true });
    },
    /** Marks the current request as finished. Call it when the new page has replaced the previous page. */
    endRequest() {
      const isFormResponse = ref.current.request?.formUrl !== undefined;
      update({ request: undefined, isFormResponse, sendsHeaders: false, steps: -1 });
    },
    /** Returns whether the page is an HTTP error page. Android can report the error late, so don't store the result. */
    checkHttpError() {
      const { state, isHttpError, httpErrorUrl, httpErrorPages } = ref.current;
      const url = removeHash(state.url);
      if (isHttpError || httpErrorUrl !== url) return isHttpError;
      const pages = [...httpErrorPages, url].slice(-MAX_ERROR_PAGES);
      update({ isHttpError: true, httpErrorUrl: undefined, httpErrorPages: pages });
      return true;
    },
  };
}

export function getOrigin(url: string): string {
  try {
    return new URL(url).origin;
  } catch {
    return 'null';
  }
}

/** Returns the origin without its scheme, as the scheme changes if the platform upgrades http to https. */
const getOriginWithoutScheme = (url: string) => getOrigin(url).replace(/^https?:/, '');

export const removeHash = (url: string) => url.replace(/#.*/s, '');
