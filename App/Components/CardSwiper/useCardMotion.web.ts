import { useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';
import type * as phone from './useCardMotion';

/** Written at once: drawn by the framework, the cards would be a frame behind and flash after a jump. */
export const useCardMotion: typeof phone.useCardMotion = (
  scroller,
  { axis, geometry },
  onScroll,
) => {
  const { side, cardScale, cardTranslate } = geometry;
  const cards = useRef(new Map<number, HTMLElement>());
  const move = () => {
    // Here a view is its element.
    const { scrollLeft, scrollTop } = scroller.current as unknown as HTMLElement;
    const place = (axis === 'x' ? scrollLeft : scrollTop) / side;
    for (const [page, { style }] of cards.current) {
      // Cards that are out of sight stay as they are: each that changes costs time in every frame.
      const away = Math.max(-2, Math.min(place - page, 2));
      const scale = 1 - Math.min(Math.abs(away), 1) * (1 - cardScale);
      const [along, across] = axis === 'x' ? ['X', 'Y'] : ['Y', 'X'];
      style.transform = `translate${along}(${away * cardTranslate}px) scale${across}(${scale})`;
    }
  };
  useLayoutEffect(move);
  const follow = useEffectEvent(move);
  useEffect(() => {
    const element = scroller.current as unknown as HTMLElement;
    const listener = () => follow();
    element.addEventListener('scroll', listener, { passive: true });
    return () => element.removeEventListener('scroll', listener);
  }, [scroller]);
  return {
    onScroll,
    jump(offset) {
      scroller.current?.scrollTo({ x: 0, y: 0, [axis]: offset, animated: false });
      move();
    },
    propsOf: (page) => ({
      ref: (card) => {
        if (card) cards.current.set(page, card as unknown as HTMLElement);
        else cards.current.delete(page);
      },
    }),
  };
};

({ useCardMotion }) satisfies typeof phone;
