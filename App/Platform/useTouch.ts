import { useRef } from 'react';

/** In milliseconds. What a page does so soon after a touch is the answer to it. */
const TOUCH_LASTS = 1000;

/** Tells what the reader does in a stranger's page from what its scripts do by themselves. */
export function useTouch() {
  const touchedAt = useRef(Number.NEGATIVE_INFINITY);
  return {
    touch() {
      touchedAt.current = Date.now();
    },
    isTouched: () => Date.now() - touchedAt.current < TOUCH_LASTS,
  };
}
