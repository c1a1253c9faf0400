import { useEffect, useEffectEvent } from 'react';
import type * as phone from './useRestoreScroll';

/**
 * A covered screen has no size in browsers and can't be scrolled. `restore` is called when it has one again,
 * before it is painted.
 */
export const useRestoreScroll: typeof phone.useRestoreScroll = (scrollView, restore) => {
  const onResize = useEffectEvent(restore);
  useEffect(() => {
    const observer = new ResizeObserver(() => onResize());
    // In browsers, the ref of a view is its DOM element.
    observer.observe(scrollView.current as unknown as HTMLElement);
    return () => observer.disconnect();
  }, [scrollView]);
};

({ useRestoreScroll }) satisfies typeof phone;
