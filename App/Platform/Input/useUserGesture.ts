import { useRef } from 'react';
import { timeSince } from '../timeSince';

/** In milliseconds. What a page does so soon after a touch is the answer to it. */
const TOUCH_LASTS = 1000;

/**
 * Tells what the reader wants of a stranger's page from what its scripts do by themselves: one touch lets one
 * thing happen. Where one page can lead to another, all calls name the origin: a touch on a link is none on the
 * page behind it.
 */
export function useUserGesture() {
  const last = useRef({ at: Number.NEGATIVE_INFINITY, origin: '', isUsed: false });
  const isRecent = () => timeSince(last.current.at) < TOUCH_LASTS;
  const recordTouch = (origin = '') => {
    last.current = { at: Date.now(), origin, isUsed: false };
  };
  /** Uses up the touch that it tells of. */
  const consumeTouch = (origin = '') => {
    const isTouched = isRecent() && !last.current.isUsed && last.current.origin === origin;
    if (isTouched) last.current.isUsed = true;
    return isTouched;
  };
  return {
    recordTouch,
    consumeTouch,
    /** For a link that the phone calls tapped: a screen reader does that without a touch. */
    consumeTap(origin = '') {
      if (!last.current.isUsed || !isRecent()) recordTouch(origin);
      return consumeTouch(origin);
    },
  };
}
