import { useEffect, useState } from 'react';
import type * as phone from './useIsComponentPainted';

/**
 * True once the browser has painted the component for the first time. Use it to render less important parts later, so
 * that they don't delay, for example, an article's title.
 */
export function useIsComponentPainted() {
  const [isPainted, setPainted] = useState(false);
  useEffect(() => {
    const frame = requestAnimationFrame(() => setPainted(true));
    return () => cancelAnimationFrame(frame);
  }, []);
  return isPainted;
}

({ useIsComponentPainted }) satisfies typeof phone;
