import { useRef } from 'react';
import { timeSince } from '../timeSince';

/** In milliseconds. A request counts as made by the user for this long after a touch. */
const GESTURE_DURATION = 1000;

/**
 * Distinguishes requests that the user makes on an untrusted page from requests of the page's scripts: each
 * touch allows one request. If pages can link to each other, pass the page's origin, so that a touch on a link
 * doesn't allow a request of the next page.
 */
export function useUserGesture() {
  const lastTouchRef = useRef({ at: Number.NEGATIVE_INFINITY, origin: '', isConsumed: false });
  const isRecent = () => timeSince(lastTouchRef.current.at) < GESTURE_DURATION;
  const recordTouch = (origin = '') => {
    lastTouchRef.current = { at: Date.now(), origin, isConsumed: false };
  };
  /** Returns true if there was a recent touch that has not been consumed yet, and consumes it. */
  const consumeTouch = (origin = '') => {
    const { isConsumed, origin: touchedOrigin } = lastTouchRef.current;
    const isTouched = isRecent() && !isConsumed && touchedOrigin === origin;
    if (isTouched) lastTouchRef.current.isConsumed = true;
    return isTouched;
  };
  return {
    recordTouch,
    consumeTouch,
    /**
     * Like `consumeTouch`, for links that the platform reports as tapped. Works without a touch, too, since
     * screen readers activate links without one.
     */
    consumeTap(origin = '') {
      if (!lastTouchRef.current.isConsumed || !isRecent()) recordTouch(origin);
      return consumeTouch(origin);
    },
  };
}
