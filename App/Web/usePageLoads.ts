import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useAutoRetry } from '@/Platform/Network/autoRetry';
import { timeSince } from '@/Platform/timeSince';
import { useSelector } from '@/Store/hooks';

/** Something that the page itself does not bring along. */
const fromElsewhere = /<link\b|\bsrc\s*=\s*(?!["']?data:)/i;

/** In milliseconds. What breaks off with the network may end a page sooner than the phone tells that it is gone. */
const AT_ONCE = 2000;

/**
 * How often a page made here has begun: the component gets it as its key. Such a page never fails, but what it
 * takes from elsewhere may: if it was still loading when the network went, it begins anew once that is back. One
 * that had come whole stays, as the reader may have filled something in.
 */
export function usePageLoads(html: string) {
  const isConnected = useSelector(({ networkState }) => networkState.isConnected);
  const [loads, setLoads] = useState(0);
  const [isBroken, setBroken] = useState(false);
  const loadedAt = useRef<number>(undefined);

  const needsNetwork = fromElsewhere.test(html);
  const breakOff = useEffectEvent(() => {
    const isWhole = loadedAt.current !== undefined && timeSince(loadedAt.current) > AT_ONCE;
    if (!isWhole && needsNetwork) setBroken(true);
  });
  useEffect(() => {
    if (!isConnected) breakOff();
  }, [isConnected]);
  useAutoRetry(isBroken && isConnected ? 'failed' : 'loaded', () => {
    loadedAt.current = undefined;
    setBroken(false);
    setLoads(loads + 1);
  });
  return {
    loads,
    /** All of it has come, or has failed. Without a network it answers false where something is missing. */
    onLoad() {
      if (isConnected) loadedAt.current ??= Date.now();
      return isConnected || !needsNetwork;
    },
  };
}
