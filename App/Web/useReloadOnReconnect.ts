import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { millisecondsSince } from '@/Platform/millisecondsSince';
import { useAutoRetry } from '@/Platform/Network/autoRetry';
import { useSelector } from '@/Store/hooks';

/** Matches elements that load a resource from the network, such as images and scripts. */
const externalResource = /<link\b|\bsrc\s*=\s*(?!["']?data:)/i;

/** In milliseconds. After the network is lost, the OS can take this long to report it. */
const OFFLINE_REPORT_DELAY = 2000;

/** Reloads a page if the network was lost while the page loaded. Use `reloadKey` as the WebView's `key`. */
export function useReloadOnReconnect(html: string) {
  const isConnected = useSelector(({ networkState }) => networkState.isConnected);
  const [reloadKey, setReloadKey] = useState(0);
  const [isIncomplete, setIncomplete] = useState(false);
  const loadedAtRef = useRef<number>(undefined);

  const needsNetwork = externalResource.test(html);
  const handleOffline = useEffectEvent(() => {
    const hasLoaded =
      loadedAtRef.current !== undefined &&
      millisecondsSince(loadedAtRef.current) > OFFLINE_REPORT_DELAY;
    // Don't reload a page that has loaded completely, as the user may have filled in a form.
    if (!hasLoaded && needsNetwork) setIncomplete(true);
  });
  useEffect(() => {
    if (!isConnected) handleOffline();
  }, [isConnected]);
  useAutoRetry(isIncomplete && isConnected ? 'failed' : 'loaded', () => {
    loadedAtRef.current = undefined;
    setIncomplete(false);
    setReloadKey(reloadKey + 1);
  });
  return {
    reloadKey,
    /** Records that the page has loaded. Returns false if resources are missing because the device is offline. */
    onLoad() {
      if (isConnected) loadedAtRef.current ??= Date.now();
      return isConnected || !needsNetwork;
    },
  };
}
