import { useState } from 'react';

/** The store lets go of old texts; a reader who comes back to one finds it as he left it. */
export function useLastCachedText<Text>(held: Text | undefined): Text | undefined {
  const [last, setLast] = useState(held);
  if (held && held !== last) setLast(held);
  return held ?? last;
}
