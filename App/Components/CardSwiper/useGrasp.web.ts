import { useEffect, useEffectEvent } from 'react';
import { swallowClick } from '../swallowClick.web';
import type * as phone from './useGrasp';

/** From here on a mouse swipes; before, it clicks. */
const STILL = 5;

/** Browsers know fingers and trackpads. A mouse draws the cards as a finger does. */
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
    cards.addEventListener(
      'mousedown',
      (down) => {
        take();
        draw(cards, down, signal);
      },
      { signal },
    );
    return () => listening.abort();
  }, [scroller]);
  return {};
};

function draw(cards: HTMLElement, down: MouseEvent, unmounted: AbortSignal) {
  const from = cards.scrollLeft;
  const following = new AbortController();
  const signal = AbortSignal.any([following.signal, unmounted]);
  let way = 0;
  const move = ({ clientX, clientY }: MouseEvent) => {
    const aside = down.clientX - clientX;
    if (way === 0) {
      if (Math.max(Math.abs(aside), Math.abs(clientY - down.clientY)) < STILL) return;
      if (Math.abs(aside) < STILL) return following.abort();
      // Else the browser puts the cards back in their places at every move.
      cards.style.scrollSnapType = 'none';
    }
    way = aside || way;
    window.getSelection()?.removeAllRanges();
    cards.scrollLeft = from + aside;
  };
  const letGo = () => {
    following.abort();
    if (way === 0) return;
    const width = cards.offsetWidth;
    const page = Math.round(from / width) + (Math.abs(way) > width / 10 ? Math.sign(way) : 0);
    const place = page * width;
    const snapAgain = () => {
      if (Math.abs(cards.scrollLeft - place) >= 1) return;
      cards.removeEventListener('scrollend', snapAgain);
      cards.style.removeProperty('scroll-snap-type');
    };
    cards.addEventListener('scrollend', snapAgain);
    cards.scroll({ left: place, behavior: 'smooth' });
    snapAgain();
    swallowClick();
  };
  window.addEventListener('mousemove', move, { signal });
  window.addEventListener('mouseup', letGo, { signal });
}

({ useGrasp }) satisfies typeof phone;
