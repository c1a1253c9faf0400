import { useState } from 'react';

/**
 * Returns the last text even after it was removed from the cache, so that an open page keeps its content.
 */
export function useLastCachedText<Text>(held: Text | undefined): Text | undefined {
  const [last, setLast] = useState(held);
  if (held && held !== last) setLast(held);
  return held ?? last;
}
