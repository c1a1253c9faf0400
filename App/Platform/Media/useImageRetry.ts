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
    /**
     * If a retry has loaded the image, the network works again, so this also retries other failed requests. The first
     * load doesn't count, because the image may have come from the cache.
     */
    onLoad: () => {
      if (retryCount > 0) retryFailedRequests();
    },
  };
}
