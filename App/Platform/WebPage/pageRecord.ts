import { useRef } from 'react';
import type { PageState } from './webPageProps';

/** A request for a page that has not started yet, or that has failed. */
type PageRequest = {
  /** Undefined until the platform reports it. */
  url?: string;
  /** Back or forward in the history. */
  isStep?: boolean;
  /** Set if a form is posted: URL of the page with the form. */
  formUrl?: string;
};

export type PageRecord = {
  /** As last reported to the host. The URL is empty until the platform has reported a page, on Android also a failed one. */
  state: PageState;
  request?: PageRequest;
  /** What the injected script has reported. After a failure, its reports are ignored until the next request. */
  stage: 'silent' | 'started' | 'parsed' | 'painted' | 'failed';
  /** When the web view stopped loading: all of the page has arrived, or the connection was lost. In milliseconds. */
  completedAt?: number;
  /** The current request carries the headers of the source, even after a redirect. */
  sendsHeaders: boolean;
  /** The user has touched the page or returned to it, so it must not disappear if the next one fails. */
  isUsed: boolean;
  isFormResponse: boolean;
  isHttpError: boolean;
  /** URL of the last response with an HTTP error, until its page has started. */
  httpErrorUrl?: string;
  /** Newest last. iOS doesn't report the error again when it shows the page from its cache. */
  httpErrorPages: readonly string[];
  /** When the page was restarted because the OS had killed it. In milliseconds. */
  restoredAt: number;
  /** Length of the last step in the history: -1 is one page back. */
  steps: number;
};

const newPage: PageRecord = {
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

/** All that is known about the page in a web view. */
export function usePageRecord(onStateChange?: (state: PageState) => void) {
  const ref = useRef(newPage);
  const update = (changes: Partial<PageRecord>) => {
    ref.current = { ...ref.current, ...changes };
  };
  return {
    get: () => ref.current,
    update,
    /** For a new web view. */
    reset() {
      ref.current = newPage;
    },
    /** Also accepts events of the web view, which have more fields. */
    report(changes: Partial<PageState>) {
      const all = { ...ref.current.state, ...changes };
      const { url, title, loading, canGoBack, canGoForward } = all;
      const state = { url, title, loading, canGoBack, canGoForward };
      update({ state });
      if (url) onStateChange?.(state);
    },
    /** Whether a page with this URL can have started. Frames can send the same message, and a failed page is over. */
    canStart(url: string) {
      const { state, request, stage } = ref.current;
      const isExpected = [state.url, request?.url].some(
        (one) => one && hostOf(one) === hostOf(url),
      );
      return stage !== 'failed' && (!state.url || isExpected);
    },
    markUsed() {
      if (ref.current.stage === 'painted') update({ isUsed: true });
    },
    /** The response to the current request has replaced the previous page. */
    endRequest() {
      const isFormResponse = ref.current.request?.formUrl !== undefined;
      update({ request: undefined, isFormResponse, sendsHeaders: false, steps: -1 });
    },
    /** Android can report the error later than the page's script. */
    checkHttpError() {
      const { state, isHttpError, httpErrorUrl, httpErrorPages } = ref.current;
      const url = withoutHash(state.url);
      if (isHttpError || httpErrorUrl !== url) return isHttpError;
      const pages = [...httpErrorPages, url].slice(-MAX_ERROR_PAGES);
      update({ isHttpError: true, httpErrorUrl: undefined, httpErrorPages: pages });
      return true;
    },
  };
}

export function originOf(url: string): string {
  try {
    return new URL(url).origin;
  } catch {
    return 'null';
  }
}

/** Unlike the origin, it stays the same if the platform upgrades http to https. */
const hostOf = (url: string) => originOf(url).replace(/^https?:/, '');

export const withoutHash = (url: string) => url.replace(/#.*/s, '');
