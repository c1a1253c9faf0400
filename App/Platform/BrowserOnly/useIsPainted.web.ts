import { useEffect, useState } from 'react';
import type * as phone from './useIsPainted';

/**
 * True once the component's first render has been painted. Render less important parts only then: browsers render
 * and paint on the same thread, so these parts would delay, for example, an article's title.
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
