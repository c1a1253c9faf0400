import { APP_GTM_EVENT } from './GTMConstants';
import { Tracker } from './Tracker';
import { toGaPiwikData } from './toGaPiwikData';

/** Tracks events for Google Tag Manager, which receives them from Firebase Analytics. */
export const GTMTracker = {
  /** `event` is an `APP_GTM_EVENT`, or an event name that a web page has sent. */
  trackEvent: (event: string, payload?: object) =>
    Tracker.trackEvent(event, APP_GTM_EVENT.GTM_EVENT, payload && toGaPiwikData(payload), {
      Piwik: false,
      GA: true,
    }),
};
