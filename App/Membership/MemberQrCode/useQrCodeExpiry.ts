import { useState } from 'react';

type Request = { fetching: boolean; problem: string | null };

/** Whether the code that came last can still be used, and whether the member may ask for another. */
export function useQrCodeExpiry({ fetching, problem }: Request, isConnected: boolean) {
  const [hasTimedOut, setHasRunOut] = useState(false);
  const [canRefresh, setCanRefresh] = useState(false);
  const expire = () => {
    setHasRunOut(true);
    setCanRefresh(true);
  };

  const [wasFetching, setWasFetching] = useState(fetching);
  if (fetching !== wasFetching) {
    setWasFetching(fetching);
    // It may be the same code: the service gives another one when that is over by its own clock.
    if (!fetching && problem === null) setHasRunOut(false);
  }

  const [wasConnected, setWasConnected] = useState(isConnected);
  if (isConnected !== wasConnected) {
    setWasConnected(isConnected);
    if (isConnected) expire();
  }

  return {
    isExpired: !isConnected || hasTimedOut,
    canRefresh,
    expire,
    disableRefresh: () => setCanRefresh(false),
  };
}
