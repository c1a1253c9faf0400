import { useRef } from 'react';
import { millisecondsSince } from '../millisecondsSince';

/** In milliseconds. A page may request something for this long after a touch. */
const GESTURE_DURATION = 1000;

/**
 * Records touches of an untrusted page, so that the page can only request something right after a touch.
 * - Each touch allows one request.
 * - If the user can navigate to other origins, pass the current origin. Otherwise the next page could use the touch.
 */
export function useUserActivation() {
  const lastTouchRef = useRef({ at: Number.NEGATIVE_INFINITY, origin: '', isConsumed: false });
  const isRecent = () => millisecondsSince(lastTouchRef.current.at) < GESTURE_DURATION;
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
    /** Like `consumeTouch`, for link taps that the platform reports. Screen readers activate links without a touch. */
    consumeTap(origin = '') {
      if (!lastTouchRef.current.isConsumed || !isRecent()) recordTouch(origin);
      return consumeTouch(origin);
    },
  };
}
