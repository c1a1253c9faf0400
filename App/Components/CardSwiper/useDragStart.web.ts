import { useEffect, useEffectEvent } from 'react';
import type * as phone from './useDragStart';

export const useDragStart: typeof phone.useDragStart = (scrollView, onDragStart) => {
  const reportDragStart = useEffectEvent(onDragStart);
  useEffect(() => {
    // In browsers, the ref of a view is its DOM element.
    const element = scrollView.current as unknown as HTMLElement;
    const report = () => reportDragStart({ x: element.scrollLeft, y: element.scrollTop });
    const controller = new AbortController();
    const { signal } = controller;
    // Report the first three moves, because browsers can ignore a `scrollTo` after a swipe until the finger moves.
    let moves = 0;
    element.addEventListener('touchstart', () => (moves = 0), { passive: true, signal });
    element.addEventListener('touchmove', () => ++moves < 4 && report(), { passive: true, signal });
    return () => controller.abort();
  }, [scrollView]);
  return {};
};

({ useDragStart }) satisfies typeof phone;
