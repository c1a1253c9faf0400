import { useState } from 'react';

/**
 * Returns the text from the cache. If the cache has removed the text, returns the last version, so that an
 * open page keeps its content.
 */
export function useLastCachedText<Text>(cached: Text | undefined): Text | undefined {
  const [last, setLast] = useState(cached);
  if (cached && cached !== last) setLast(cached);
  return cached ?? last;
}
