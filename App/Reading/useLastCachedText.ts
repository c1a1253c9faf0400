import { useState } from 'react';

/** Returns the cached text. An open page keeps its text even after the cache has removed it. */
export function useLastCachedText<Text>(cached: Text | undefined): Text | undefined {
  const [last, setLast] = useState(cached);
  if (cached && cached !== last) setLast(cached);
  return cached ?? last;
}
