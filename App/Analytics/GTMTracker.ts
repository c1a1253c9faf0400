import { APP_GTM_EVENT } from './GTMConstants';
import { Tracker } from './Tracker';
import { toGaPiwikData } from './toGaPiwikData';

/** Events for the publisher's tag manager, which reads them from Firebase Analytics. */
export const GTMTracker = {
  /** An `APP_GTM_EVENT`, or the name that a web page gives its own. */
  trackEvent: (event: string, payload?: object) =>
    Tracker.trackEvent(event, APP_GTM_EVENT.GTM_EVENT, payload && toGaPiwikData(payload), {
      Piwik: false,
      GA: true,
    }),
};
