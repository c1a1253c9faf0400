import { useEffect, useEffectEvent } from 'react';
import type * as phone from './useScrollEnd';

export const useScrollEnd: typeof phone.useScrollEnd = (scrollView, onScrollEnd) => {
  const report = useEffectEvent(onScrollEnd);
  useEffect(() => {
    // In browsers, the ref of a view is its DOM element.
    const element = scrollView.current as unknown as HTMLElement;
    const onEnd = () => {
      const { scrollLeft: x, scrollTop: y, offsetWidth } = element;
      // Ignore events on a covered screen, where the scroll offset is always 0.
      if (offsetWidth > 0) report({ x, y }, offsetWidth);
    };
    element.addEventListener('scrollend', onEnd);
    return () => element.removeEventListener('scrollend', onEnd);
  }, [scrollView]);
  return {};
};

({ useScrollEnd }) satisfies typeof phone;
