import { useState } from 'react';
import { reportNetworkResponse, useAutoRetry } from '../Network/autoRetry';

/**
 * Retries a failed image automatically. Use `loads` in the image's `key`, so that each retry remounts the
 * image.
 */
export function useImageRetry(uri: string) {
  const [loads, setLoads] = useState(0);
  const [failedUri, setFailedUri] = useState<string>();
  useAutoRetry(failedUri === uri ? 'failed' : 'loading', () => {
    setFailedUri(undefined);
    setLoads(loads + 1);
  });
  return {
    loads,
    onError: () => setFailedUri(uri),
    /** The first load may have come from the cache, so only later ones prove that the network responds. */
    onLoad: () => {
      if (loads > 0) reportNetworkResponse();
    },
  };
}
