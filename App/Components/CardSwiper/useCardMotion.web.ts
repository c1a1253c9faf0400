import { useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';
import type * as phone from './useCardMotion';

/** Written at once: drawn by the framework, the cards would be a frame behind and flash after a jump. */
export const useCardMotion: typeof phone.useCardMotion = (
  scroller,
  { axis, start, geometry },
  listener,
) => {
  const { side, cardScale, cardTranslate } = geometry;
  const cards = useRef(new Map<number, HTMLElement>());
  /** Where the cards stand, in pages. To ask the browser in the midst of a drawing would take it long. */
  const place = useRef(start / side);
  const isLaidOut = useRef(false);
  /** Where they must stand once they have a size: when they are first drawn, or the reader comes back to them. */
  const next = useRef<number>(undefined);
  // Here a view is its element. Under another screen it has no size, and its place is 0 whatever it was.
  const shown = () => {
    const element = scroller.current as unknown as HTMLElement | null;
    return element?.offsetWidth ? element : undefined;
  };
  const move = () => {
    for (const [page, { style }] of cards.current) {
      // Cards that are out of sight stay as they are: each that changes costs time in every frame.
      const away = Math.max(-2, Math.min(place.current - page, 2));
      const scale = 1 - Math.min(Math.abs(away), 1) * (1 - cardScale);
      const [along, across] = axis === 'x' ? ['X', 'Y'] : ['Y', 'X'];
      style.transform = `translate${along}(${away * cardTranslate}px) scale${across}(${scale})`;
    }
  };
  const jump = (offset: number) => {
    place.current = offset / side;
    move();
    const canScroll = isLaidOut.current && shown();
    next.current = canScroll ? undefined : offset;
    if (canScroll) scroller.current?.scrollTo({ x: 0, y: 0, [axis]: offset, animated: false });
  };
  useLayoutEffect(move);
  const follow = useEffectEvent(() => {
    const element = shown();
    if (!element) return;
    place.current = (axis === 'x' ? element.scrollLeft : element.scrollTop) / side;
    move();
    listener(place.current);
  });
  const comeBack = useEffectEvent(() => {
    isLaidOut.current = true;
    if (next.current !== undefined && shown()) jump(next.current);
    // The last step of a swipe may have been taken as they went.
    follow();
  });
  useEffect(() => {
    const element = scroller.current as unknown as HTMLElement;
    const onScroll = () => follow();
    element.addEventListener('scroll', onScroll, { passive: true });
    const observer = new ResizeObserver(() => comeBack());
    observer.observe(element);
    return () => {
      element.removeEventListener('scroll', onScroll);
      observer.disconnect();
    };
  }, [scroller]);
  return {
    jump,
    propsOf: (page) => ({
      ref: (card) => {
        if (card) cards.current.set(page, card as unknown as HTMLElement);
        else cards.current.delete(page);
      },
    }),
  };
};

({ useCardMotion }) satisfies typeof phone;
