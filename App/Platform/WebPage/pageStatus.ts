import { useEffect, useEffectEvent, useState } from 'react';
import type { PageProps } from './webPageProps';

/** The status of a web page, which decides what the user sees. */
export type PageStatus =
  /** The first page of a WebView is loading. */
  | 'loading'
  | 'loaded'
  /** The server has responded with an error page. */
  | 'httpError'
  /** iOS: the next page has failed to load, so the current page stays visible. */
  | 'nextPageFailed'
  /** The page has failed to load. The app retries automatically. */
  | 'failed'
  /**
   * The request must not be repeated: it has posted a form, started a download or opened another app. A retry
   * returns to the previous page.
   */
  | 'notRepeatable'
  /** The page is loading again after a failure. No second retry may start. */
  | 'retrying'
  /** The OS has killed the WebView's process to free memory. The page restarts when the user sees it. */
  | 'killed'
  /** The OS has killed the WebView's process again soon after a restart. Only the user can restart the page. */
  | 'killedAgain';

/** True if the failure view or the loading view covers the page after a failure. */
export const isPageHiddenByFailure = (status: PageStatus) =>
  status === 'failed' ||
  status === 'notRepeatable' ||
  status === 'retrying' ||
  status === 'killedAgain';

/** Reports failures to the parent component, which must offer a way back, as the page may have no working links. */
export function usePageStatus(onFailure: PageProps['onFailure']) {
  const [status, setStatus] = useState<PageStatus>('loading');
  const hasFailed =
    isPageHiddenByFailure(status) || status === 'httpError' || status === 'nextPageFailed';
  const reportFailure = useEffectEvent((failed: boolean) => onFailure?.(failed));
  useEffect(() => void reportFailure(hasFailed), [hasFailed]);
  return [status, setStatus] as const;
}

/** Converts the status to the state that `useAutoRetry` expects. */
export const toLoadState = (status: PageStatus) =>
  status === 'failed' ? 'failed' : status === 'retrying' ? 'loading' : 'loaded';

/** If the script reports nothing in time, the app shows the page. After a retry, the page counts as failed. */
export const getStatusAfterTimeout = (status: PageStatus): PageStatus =>
  status === 'loading' ? 'loaded' : status === 'retrying' ? 'failed' : status;
