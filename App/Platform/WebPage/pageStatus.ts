/** Decides what the user sees of a web page. */
export type PageStatus =
  /** First page of a web view. */
  | 'loading'
  | 'loaded'
  /** The server has responded with an error page. */
  | 'httpError'
  /** iOS: the page is still there, as the next one has failed to load. */
  | 'nextPageFailed'
  /** Retried automatically. */
  | 'failed'
  /** The response to a form has failed to load. A retry goes back to the form: nothing may be posted twice. */
  | 'formFailed'
  /** Loading again after a failure. No other retry may start meanwhile. */
  | 'retrying'
  /** The OS has killed the web view's process to free memory. The page restarts when the user sees it. */
  | 'killed'
  /** Killed again soon after a restart, so only the user restarts it. */
  | 'killedAgain';

/** The failure view covers the page, or the page is loading again. */
export const isCovered = (status: PageStatus) =>
  status === 'failed' ||
  status === 'formFailed' ||
  status === 'retrying' ||
  status === 'killedAgain';

/** The page may have no links that still work, so its host has to offer a way out. */
export const hasFailed = (status: PageStatus) =>
  isCovered(status) || status === 'httpError' || status === 'nextPageFailed';

/** For `useAutoRetry`, which retries what has failed. */
export const getRetryState = (status: PageStatus) =>
  status === 'failed' ? 'failed' : status === 'retrying' ? 'loading' : 'loaded';

/** The script of a page has reported nothing at all: then the page is shown anyway, but a retry has failed again. */
export const endSilence = (status: PageStatus): PageStatus =>
  status === 'loading' ? 'loaded' : status === 'retrying' ? 'failed' : status;
