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
  const { scrollLeft: from, offsetWidth: width } = cards;
  const page = Math.round(from / width);
  const areRunning = isBetween(cards);
  const following = new AbortController();
  const signal = AbortSignal.any([following.signal, unmounted]);
  let way = 0;
  const hold = (place: number) => {
    // Else the browser puts the cards back in their places at every move.
    cards.style.scrollSnapType = 'none';
    cards.scrollTo({ left: place, behavior: 'instant' });
  };
  const move = ({ clientX, clientY }: MouseEvent) => {
    const aside = down.clientX - clientX;
    if (way === 0) {
      if (Math.max(Math.abs(aside), Math.abs(clientY - down.clientY)) < STILL) return;
      if (Math.abs(aside) < STILL) return letGo();
    }
    way = aside || way;
    hold(from + aside);
  };
  const letGo = () => {
    following.abort();
    if (way === 0 && !areRunning) return;
    const turned = Math.abs(way) > width / 10 ? Math.sign(way) : 0;
    const snapAgain = () => {
      if (isBetween(cards)) return;
      cards.removeEventListener('scrollend', snapAgain);
      cards.style.removeProperty('scroll-snap-type');
    };
    cards.addEventListener('scrollend', snapAgain);
    cards.scroll({ left: (page + turned) * width, behavior: 'smooth' });
    snapAgain();
    swallowClick();
  };
  // They stop, as under a finger.
  if (areRunning) hold(from);
  window.addEventListener('mousemove', move, { signal });
  window.addEventListener('mouseup', letGo, { signal });
}

const isBetween = ({ scrollLeft, offsetWidth }: HTMLElement) =>
  Math.abs(scrollLeft - Math.round(scrollLeft / offsetWidth) * offsetWidth) >= 1;

({ useGrasp }) satisfies typeof phone;
