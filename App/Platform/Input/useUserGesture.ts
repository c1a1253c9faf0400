import { useRef } from 'react';
import { timeSince } from '../timeSince';

/** In milliseconds. A request within this time after a touch counts as its result. */
const GESTURE_DURATION = 1000;

/**
 * Tells requests that the user makes on an untrusted page from those of its scripts: each touch allows one request. If
 * pages can link to each other, pass the origin, so that a touch on a link doesn't count for the next page.
 */
export function useUserGesture() {
  const lastTouchRef = useRef({ at: Number.NEGATIVE_INFINITY, origin: '', isConsumed: false });
  const isRecent = () => timeSince(lastTouchRef.current.at) < GESTURE_DURATION;
  const recordTouch = (origin = '') => {
    lastTouchRef.current = { at: Date.now(), origin, isConsumed: false };
  };
  /** Returns whether there was a touch that has not been consumed yet. */
  const consumeTouch = (origin = '') => {
    const { isConsumed, origin: touchedOrigin } = lastTouchRef.current;
    const isTouched = isRecent() && !isConsumed && touchedOrigin === origin;
    if (isTouched) lastTouchRef.current.isConsumed = true;
    return isTouched;
  };
  return {
    recordTouch,
    consumeTouch,
    /** For links that the platform reports as tapped: screen readers activate them without a touch. */
    consumeTap(origin = '') {
      if (!lastTouchRef.current.isConsumed || !isRecent()) recordTouch(origin);
      return consumeTouch(origin);
    },
  };
}
