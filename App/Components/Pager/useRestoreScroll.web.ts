import { useEffect, useEffectEvent } from 'react';
import type * as phone from './useRestoreScroll';

/** Calls `restore` when a covered screen becomes visible again, because browsers can't scroll a covered screen. */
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
