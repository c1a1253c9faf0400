import { useEffect, useState } from 'react';
import type * as phone from './useIsComponentPainted';

/** True after the component's first paint. Render less important parts then, so that they don't delay this paint. */
export function useIsComponentPainted() {
  const [isPainted, setPainted] = useState(false);
  useEffect(() => {
    const frame = requestAnimationFrame(() => setPainted(true));
    return () => cancelAnimationFrame(frame);
  }, []);
  return isPainted;
}

({ useIsComponentPainted }) satisfies typeof phone;
