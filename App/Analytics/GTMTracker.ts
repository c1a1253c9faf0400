import { APP_GTM_EVENT } from './GTMConstants';
import { Tracker } from './Tracker';
import { toGaPiwikData } from './toGaPiwikData';

/** Tracks events for Google Tag Manager, which receives them from Firebase Analytics. */
export const GTMTracker = {
  /** The event is an `APP_GTM_EVENT` or the name that a web page sent. */
  trackEvent: (event: string, payload?: object) =>
    Tracker.trackEvent(event, APP_GTM_EVENT.GTM_EVENT, payload && toGaPiwikData(payload), {
      Piwik: false,
      GA: true,
    }),
};
