import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import type * as phone from './useCover';

/** In milliseconds. */
const LONGEST_SWIPE = 1000;

/**
 * A swipe that is under way goes on after a jump, and nothing ends it but another finger. The page that was
 * jumped to covers the others meanwhile; then `comeBack` brings them to it.
 */
export const useCover: typeof phone.useCover = (scroller, selected, comeBack) => {
  const [isOn, setIsOn] = useState(false);
  const isTurning = useRef(false);
  useEffect(() => {
    // Here a view is its element.
    const element = scroller.current as unknown as HTMLElement;
    const turn = ({ type }: Event) => {
      isTurning.current = type === 'scroll';
    };
    element.addEventListener('scroll', turn);
    element.addEventListener('scrollend', turn);
    return () => {
      element.removeEventListener('scroll', turn);
      element.removeEventListener('scrollend', turn);
    };
  }, [scroller]);
  const end = useEffectEvent(comeBack);
  // biome-ignore lint/correctness/useExhaustiveDependencies: after another jump another page covers them
  useLayoutEffect(() => {
    if (!isOn) return;
    const uncover = coverWithSelected(scroller.current as unknown as HTMLElement);
    const timer = setTimeout(setIsOn, LONGEST_SWIPE, false);
    return () => {
      clearTimeout(timer);
      uncover();
      end();
    };
  }, [isOn, selected]);
  return {
    isOn,
    cover() {
      // Pages that rest stay where they jump to, and the next swipe is theirs at once.
      if (isTurning.current) setIsOn(true);
    },
    uncover() {
      // A finger that moves ends the swipe, but not at once: before that, the pages would go back to it.
      if (isOn) requestAnimationFrame(() => requestAnimationFrame(() => setIsOn(false)));
    },
  };
};

function coverWithSelected(scroller: HTMLElement): () => void {
  const pages = scroller.firstElementChild as HTMLElement;
  const place = pages.querySelector<HTMLElement>(':scope > * > :not([aria-hidden])')?.parentElement;
  // It sticks as far as the box around it reaches.
  pages.style.width = `${scroller.scrollWidth}px`;
  Object.assign(place?.style ?? {}, { position: 'sticky', left: 0, right: 0, zIndex: 1 });
  return () => {
    pages.style.width = '';
    Object.assign(place?.style ?? {}, { position: '', left: '', right: '', zIndex: '' });
  };
}

({ useCover }) satisfies typeof phone;
