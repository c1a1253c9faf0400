import { useEffect, useEffectEvent, useRef } from 'react';
import { onNetworkChange } from './network';

/*
 * Retries failed requests when the network is back. Phones don't always report that they were offline, so any response
 * from any server counts as a sign that the network is back.
 */

type FailedRequest = {
  retry: () => void;
  /**
   * If true, the next response from any server triggers a retry of this request. This retry sets the value to false. It
   * becomes true again when the device reconnects to the network.
   */
  retriesOnResponse: boolean;
};

const failedRequests = new Set<FailedRequest>();

/**
 * Retries failed requests. Call it for every response from a server, even an HTTP error: any response shows that the
 * network is back.
 */
export function retryFailedRequests() {
  for (const request of [...failedRequests].filter((one) => one.retriesOnResponse)) {
    request.retriesOnResponse = false;
    request.retry();
  }
}

/** In milliseconds. */
const MIN_DELAY = 2000;
const MAX_DELAY = 10 * 60 * 1000;

/**
 * Creates the retry schedule of one request. Call the returned function to start the retries; it returns a function
 * that stops them. The delay doubles with each retry, as some requests always fail, e.g. for missing images.
 */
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
