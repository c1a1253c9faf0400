import { useState } from 'react';
import { retryFailedRequests, useAutoRetry } from '../Network/autoRetry';

/** Retries a failed image automatically. Use `retryCount` in the image's `key`, so that a retry remounts it. */
export function useImageRetry(uri: string) {
  const [retryCount, setRetryCount] = useState(0);
  const [failedUri, setFailedUri] = useState<string>();
  useAutoRetry(failedUri === uri ? 'failed' : 'loading', () => {
    setFailedUri(undefined);
    setRetryCount(retryCount + 1);
  });
  return {
    retryCount,
    onError: () => setFailedUri(uri),
    /** If a retry succeeds, the network is back, so retry other requests. The first load may come from the cache. */
    onLoad: () => {
      if (retryCount > 0) retryFailedRequests();
    },
  };
}
