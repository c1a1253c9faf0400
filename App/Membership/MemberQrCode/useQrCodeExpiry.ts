import { useState } from 'react';

type Request = { fetching: boolean; problem: string | null };

/** Returns whether the QR code has expired, and whether the user can request a new one. */
export function useQrCodeExpiry({ fetching, problem }: Request, isConnected: boolean) {
  const [hasTimedOut, setHasTimedOut] = useState(false);
  const [canRefresh, setCanRefresh] = useState(false);
  const expire = () => {
    setHasTimedOut(true);
    setCanRefresh(true);
  };

  const [wasFetching, setWasFetching] = useState(fetching);
  if (fetching !== wasFetching) {
    setWasFetching(fetching);
    // The server's clock decides whether a code is valid. So each response makes the code valid, even if it is the same
    // code.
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
