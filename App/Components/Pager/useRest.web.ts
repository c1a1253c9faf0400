import { useEffect, useEffectEvent } from 'react';
import type * as phone from './useRest';

export const useRest: typeof phone.useRest = (scroller, onRest) => {
  const rest = useEffectEvent(onRest);
  useEffect(() => {
    // Here a view is its element.
    const element = scroller.current as unknown as HTMLElement;
    const tell = () => rest({ x: element.scrollLeft, y: element.scrollTop }, element.offsetWidth);
    element.addEventListener('scrollend', tell);
    return () => element.removeEventListener('scrollend', tell);
  }, [scroller]);
  return {};
};

({ useRest }) satisfies typeof phone;
