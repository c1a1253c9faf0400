import { useEffect, useEffectEvent, useRef } from 'react';
import { onNetworkChange } from './network';

/*
 * Retries failed requests when the network is back. Phones don't always report this, but any response shows it.
 */

type FailedRequest = {
  retry: () => void;
  /** Whether any response triggers a retry. False after such a retry, until the device reconnects to the network. */
  retriesOnResponse: boolean;
};

const failedRequests = new Set<FailedRequest>();

/** Call this for every response from a server, even an HTTP error. */
export function retryFailedRequests() {
  for (const request of [...failedRequests].filter((one) => one.retriesOnResponse)) {
    request.retriesOnResponse = false;
    request.retry();
  }
}

/** In milliseconds. */
const MIN_DELAY = 2000;
const MAX_DELAY = 10 * 60 * 1000;

/** Returns a function that starts the retries of one request. That function returns a function that stops them. */
export function createRetryScheduler() {
  const request: FailedRequest = { retry() {}, retriesOnResponse: true };
  let delay = MIN_DELAY;
  return (retry: () => void) => {
    let timer: ReturnType<typeof setTimeout>;
    const schedule = () => {
      timer = setTimeout(request.retry, delay);
    };
    request.retry = () => {
      clearTimeout(timer);
      // Some requests always fail, e.g. for missing images, so retry less and less often.
      delay = Math.min(2 * delay, MAX_DELAY);
      schedule();
      retry();
    };
    failedRequests.add(request);
    schedule();
    return () => {
      clearTimeout(timer);
      failedRequests.delete(request);
    };
  };
}

/** Calls `retry` repeatedly while the state is "failed". */
export function useAutoRetry(state: 'loading' | 'failed' | 'loaded', retry: () => void) {
  const autoRetryRef = useRef<ReturnType<typeof createRetryScheduler>>(undefined);
  const onRetry = useEffectEvent(retry);
  useEffect(() => {
    if (state === 'loaded') autoRetryRef.current = undefined;
    if (state !== 'failed') return;
    autoRetryRef.current ??= createRetryScheduler();
    return autoRetryRef.current(() => onRetry());
  }, [state]);
}

onNetworkChange(({ isConnected }) => {
  if (!isConnected) return;
  for (const request of failedRequests) request.retriesOnResponse = true;
  retryFailedRequests();
});
