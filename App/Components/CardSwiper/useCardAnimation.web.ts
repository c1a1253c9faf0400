import { useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';
import type * as phone from './useCardAnimation';

/** Sets the cards' styles on their DOM elements, because styles rendered by React would lag one frame behind. */
export const useCardAnimation: typeof phone.useCardAnimation = (
  scrollView,
  { axis, initialOffset, geometry },
  listener,
) => {
  const { pageSize, cardScale, cardTranslate } = geometry;
  const cards = useRef(new Map<number, HTMLElement>());
  /** The scroll position, in pages. Stored here, because reading the position from the DOM during a render is slow. */
  const position = useRef(initialOffset / pageSize);
  const isLaidOut = useRef(false);
  /** The offset to jump to when the cards become visible. Browsers can't scroll a covered screen. */
  const pendingOffset = useRef<number>(undefined);
  /** Returns undefined on a covered screen, where the element's scroll offset is always 0. */
  const getVisibleElement = () => {
    const element = scrollView.current as unknown as HTMLElement | null;
    return element?.offsetWidth ? element : undefined;
  };
  const updateCards = () => {
    for (const [page, { style }] of cards.current) {
      // Distant cards share the same style, so that the browser only updates the nearest cards.
      const distance = Math.max(-2, Math.min(position.current - page, 2));
      const scale = 1 - Math.min(Math.abs(distance), 1) * (1 - cardScale);
      const [along, across] = axis === 'x' ? ['X', 'Y'] : ['Y', 'X'];
      style.transform = `translate${along}(${distance * cardTranslate}px) scale${across}(${scale})`;
    }
  };
  const jumpTo = (offset: number) => {
    position.current = offset / pageSize;
    updateCards();
    const canScroll = isLaidOut.current && getVisibleElement();
    pendingOffset.current = canScroll ? undefined : offset;
    if (canScroll) scrollView.current?.scrollTo({ x: 0, y: 0, [axis]: offset, animated: false });
  };
  useLayoutEffect(updateCards);
  const readPosition = useEffectEvent(() => {
    const element = getVisibleElement();
    if (!element) return;
    position.current = (axis === 'x' ? element.scrollLeft : element.scrollTop) / pageSize;
    updateCards();
    listener(position.current);
  });
  const onResize = useEffectEvent(() => {
    isLaidOut.current = true;
    if (pendingOffset.current !== undefined && getVisibleElement()) jumpTo(pendingOffset.current);
    // Read the position again, because a swipe may have ended while the screen was covered.
    readPosition();
  });
  useEffect(() => {
    const element = scrollView.current as unknown as HTMLElement;
    const onScroll = () => readPosition();
    element.addEventListener('scroll', onScroll, { passive: true });
    const observer = new ResizeObserver(() => onResize());
    observer.observe(element);
    return () => {
      element.removeEventListener('scroll', onScroll);
      observer.disconnect();
    };
  }, [scrollView]);
  return {
    jumpTo,
    getCardProps: (page) => ({
      ref: (card) => {
        if (card) cards.current.set(page, card as unknown as HTMLElement);
        else cards.current.delete(page);
      },
    }),
  };
};

({ useCardAnimation }) satisfies typeof phone;
