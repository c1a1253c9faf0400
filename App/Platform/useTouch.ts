import { useRef } from 'react';

/** In milliseconds. What a page does so soon after a touch is the answer to it. */
const TOUCH_LASTS = 1000;

/**
 * Tells what the reader does in a stranger's page from what its scripts do by themselves. Where one page can lead to
 * another, both calls name the origin: a touch on a link is none on the page behind it.
 */
export function useTouch() {
  const last = useRef({ at: Number.NEGATIVE_INFINITY, origin: '' });
  return {
    touch(origin = '') {
      last.current = { at: Date.now(), origin };
    },
    isTouched: (origin = '') =>
      last.current.origin === origin && Date.now() - last.current.at < TOUCH_LASTS,
  };
}
