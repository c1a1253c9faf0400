import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import type * as phone from './useStickyPage';

/** In milliseconds. The momentum has ended by then. */
const MAX_SWIPE_DURATION = 1000;

/**
 * In browsers, a swipe's momentum continues after a jump, and only another touch stops it. So the selected
 * page covers the others until the swipe has ended. `restore` then scrolls to it.
 */
export const useStickyPage: typeof phone.useStickyPage = (scrollView, selected, restore) => {
  const [isSticky, setIsSticky] = useState(false);
  const isScrolling = useRef(false);
  useEffect(() => {
    // In browsers, the ref of a view is its DOM element.
    const element = scrollView.current as unknown as HTMLElement;
    const onScroll = ({ type }: Event) => {
      isScrolling.current = type === 'scroll';
    };
    element.addEventListener('scroll', onScroll);
    element.addEventListener('scrollend', onScroll);
    return () => {
      element.removeEventListener('scroll', onScroll);
      element.removeEventListener('scrollend', onScroll);
    };
  }, [scrollView]);
  const restoreScroll = useEffectEvent(restore);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another jump needs another sticky page
  useLayoutEffect(() => {
    if (!isSticky) return;
    const release = makeSelectedPageSticky(scrollView.current as unknown as HTMLElement);
    const timer = setTimeout(setIsSticky, MAX_SWIPE_DURATION, false);
    return () => {
      clearTimeout(timer);
      release();
      restoreScroll();
    };
  }, [isSticky, selected]);
  return {
    isSticky,
    stickPage() {
      // If nothing is scrolling, the jump just works, and the page must not block the next swipe.
      if (isScrolling.current) setIsSticky(true);
    },
    releasePage() {
      // A moving finger stops the momentum after a moment. Released earlier, the pages would jump back.
      if (isSticky) requestAnimationFrame(() => requestAnimationFrame(() => setIsSticky(false)));
    },
  };
};

function makeSelectedPageSticky(scrollView: HTMLElement): () => void {
  const pages = scrollView.firstElementChild as HTMLElement;
  const page = pages.querySelector<HTMLElement>(':scope > * > :not([aria-hidden])')?.parentElement;
  // An element is sticky only within its parent, so that has to be as wide as all pages.
  pages.style.width = `${scrollView.scrollWidth}px`;
  Object.assign(page?.style ?? {}, { position: 'sticky', left: 0, right: 0, zIndex: 1 });
  return () => {
    pages.style.width = '';
    Object.assign(page?.style ?? {}, { position: '', left: '', right: '', zIndex: '' });
  };
}

({ useStickyPage }) satisfies typeof phone;
