import { useEffect, useEffectEvent } from 'react';
import type * as phone from './useReturn';

/** Nothing scrolls that has no size: `place` brings it to its place once it has one, before it is seen. */
export const useReturn: typeof phone.useReturn = (scroller, place) => {
  const comeBack = useEffectEvent(place);
  useEffect(() => {
    const observer = new ResizeObserver(() => comeBack());
    // Here a view is its element.
    observer.observe(scroller.current as unknown as HTMLElement);
    return () => observer.disconnect();
  }, [scroller]);
};

({ useReturn }) satisfies typeof phone;
