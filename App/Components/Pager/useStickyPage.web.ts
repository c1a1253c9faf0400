import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import type * as phone from './useStickyPage';

/** In milliseconds. The longest time for which the pages keep moving after a swipe. */
const MAX_SWIPE_DURATION = 1000;

/**
 * Prevents the last swipe from continuing after `goTo` has jumped to another page.
 * Meanwhile, the selected page has `position: sticky`. Afterwards, `restore` must scroll to the selected page.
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
  // biome-ignore lint/correctness/useExhaustiveDependencies: if `selected` changes, another page must be sticky
  useLayoutEffect(() => {
    if (!isSticky) return;
    const release = applyStickyPageStyle(scrollView.current as unknown as HTMLElement);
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
      // Only make the page sticky while the browser is scrolling, because a sticky page blocks the next swipe.
      if (isScrolling.current) setIsSticky(true);
    },
    releasePage() {
      // A touch stops the last swipe, but browsers need two frames for that. Keep the page sticky until then.
      if (isSticky) requestAnimationFrame(() => requestAnimationFrame(() => setIsSticky(false)));
    },
  };
};

function applyStickyPageStyle(scrollView: HTMLElement): () => void {
  const pages = scrollView.firstElementChild as HTMLElement;
  const page = pages.querySelector<HTMLElement>(':scope > * > :not([aria-hidden])')?.parentElement;
  // An element is sticky only within its parent, so the parent must be as wide as all pages together.
  pages.style.width = `${scrollView.scrollWidth}px`;
  Object.assign(page?.style ?? {}, { position: 'sticky', left: 0, right: 0, zIndex: 1 });
  return () => {
    pages.style.width = '';
    Object.assign(page?.style ?? {}, { position: '', left: '', right: '', zIndex: '' });
  };
}

({ useStickyPage }) satisfies typeof phone;
