import { useState } from 'react';

/** Whether the code of that token can still be used, and whether the member may ask for another. */
export function useCodeValidity(token: string | null, isConnected: boolean) {
  const [expiredToken, setExpiredToken] = useState<string | null>(null);
  const [canRefresh, setCanRefresh] = useState(false);
  const expire = () => {
    setExpiredToken(token);
    setCanRefresh(true);
  };

  const [wasConnected, setWasConnected] = useState(isConnected);
  if (isConnected !== wasConnected) {
    setWasConnected(isConnected);
    if (isConnected) expire();
  }

  return {
    isExpired: !isConnected || token === expiredToken,
    canRefresh,
    expire,
    forbidRefresh: () => setCanRefresh(false),
  };
}
