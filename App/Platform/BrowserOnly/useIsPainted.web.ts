import { useEffect, useState } from 'react';
import type * as phone from './useIsPainted';

/**
 * True after the first paint. Browsers render and paint on the same thread, so render less important parts
 * only then: otherwise an article's title would appear later.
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
