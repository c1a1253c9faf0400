import { useState } from 'react';

type Request = { fetching: boolean; problem: string | null };

/** Returns whether the QR code has expired, and whether the user can request a new one. */
export function useQrCodeExpiryState({ fetching, problem }: Request, isConnected: boolean) {
  const [hasTimedOut, setHasTimedOut] = useState(false);
  const [canRefresh, setCanRefresh] = useState(false);
  const expire = () => {
    setHasTimedOut(true);
    setCanRefresh(true);
  };

  const [wasFetching, setWasFetching] = useState(fetching);
  if (fetching !== wasFetching) {
    setWasFetching(fetching);
    // Every code that the server returns is valid, even if the app has already marked the same code as expired.
    if (!fetching && problem === null) setHasTimedOut(false);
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
