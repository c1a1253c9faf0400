import { useRef } from 'react';
import type { AdEvent } from './adView';

/** In milliseconds. What an ad says so soon after a touch is the answer to it. */
const TOUCH_LASTS = 1000;

/** Hears an ad only right after it was touched: a script in it speaks whenever it likes. */
export function useTouchedAd(onAppEvent: (event: AdEvent) => void) {
  const touchedAt = useRef(Number.NEGATIVE_INFINITY);
  return {
    touch() {
      touchedAt.current = Date.now();
    },
    hear(event: AdEvent) {
      if (Date.now() - touchedAt.current < TOUCH_LASTS) onAppEvent(event);
    },
  };
}
