import { useState } from 'react';
import { reportNetworkResponse, useAutoRetry } from '../Network/autoRetry';

/** How often a picture has been loaded: the element gets it as its key, so that each time is a new one. */
export function usePictureLoads(uri: string) {
  const [loads, setLoads] = useState(0);
  const [failedUri, setFailedUri] = useState<string>();
  useAutoRetry(failedUri === uri ? 'failed' : 'loading', () => {
    setFailedUri(undefined);
    setLoads(loads + 1);
  });
  return {
    loads,
    onError: () => setFailedUri(uri),
    /** The first time it may have been on the device already. */
    onLoad: () => {
      if (loads > 0) reportNetworkResponse();
    },
  };
}
