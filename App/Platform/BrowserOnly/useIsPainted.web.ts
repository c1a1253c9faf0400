import { useEffect, useState } from 'react';
import type * as phone from './useIsPainted';

/**
 * Whether the reader sees what was drawn first. Browsers draw a screen on the thread that also paints it:
 * what stands around an article would hold up its title.
 */
export function useIsPainted() {
  const [isPainted, setPainted] = useState(false);
  useEffect(() => {
    const frame = requestAnimationFrame(() => setPainted(true));
    return () => cancelAnimationFrame(frame);
  }, []);
  return isPainted;
}

({ useIsPainted }) satisfies typeof phone;
