import { useEffect, useEffectEvent } from 'react';
import type * as phone from './useGrasp';

export const useGrasp: typeof phone.useGrasp = (scroller, onGrasp) => {
  const grasp = useEffectEvent(onGrasp);
  useEffect(() => {
    // Here a view is its element.
    const cards = scroller.current as unknown as HTMLElement;
    const take = () => grasp({ x: cards.scrollLeft, y: cards.scrollTop });
    const listening = new AbortController();
    const { signal } = listening;
    // While the cards still run out, the browser hears of another place only when the finger moves.
    let moves = 0;
    cards.addEventListener('touchstart', () => (moves = 0), { passive: true, signal });
    cards.addEventListener('touchmove', () => ++moves < 4 && take(), { passive: true, signal });
    return () => listening.abort();
  }, [scroller]);
  return {};
};

({ useGrasp }) satisfies typeof phone;
