import { useState } from 'react';

/**
 * Returns the last text even after it was removed from the cache, so that an open page keeps its content.
 */
export function useLastCachedText<Text>(cached: Text | undefined): Text | undefined {
  const [last, setLast] = useState(cached);
  if (cached && cached !== last) setLast(cached);
  return cached ?? last;
}
