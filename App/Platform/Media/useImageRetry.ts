import { useState } from 'react';
import { reportNetworkResponse, useAutoRetry } from '../Network/autoRetry';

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
    /** The first load may have come from the cache, so only later ones prove that the network responds. */
    onLoad: () => {
      if (retryCount > 0) reportNetworkResponse();
    },
  };
}
