import { useEffect, useEffectEvent } from 'react';
import type * as phone from './useRest';

export const useRest: typeof phone.useRest = (scroller, onRest) => {
  const rest = useEffectEvent(onRest);
  useEffect(() => {
    // Here a view is its element.
    const element = scroller.current as unknown as HTMLElement;
    const tell = () => {
      const { scrollLeft: x, scrollTop: y, offsetWidth } = element;
      // Under another screen it has no size, and its place is 0 whatever it was.
      if (offsetWidth > 0) rest({ x, y }, offsetWidth);
    };
    element.addEventListener('scrollend', tell);
    return () => element.removeEventListener('scrollend', tell);
  }, [scroller]);
  return {};
};

({ useRest }) satisfies typeof phone;
