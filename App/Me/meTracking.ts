import { APP_GTM_EVENT } from '@/Analytics/GTMConstants';
import { GTMTracker } from '@/Analytics/GTMTracker';
import { ScreenNames } from '@/Analytics/ScreenNames';
import { Tracker } from '@/Analytics/Tracker';

let lastScreenName: string | null = null;

/** Tracks the first visit of the Me tab since the app start. */
export function trackMeScreenView() {
  lastScreenName = ScreenNames.ME;
  Tracker.trackScreenView(lastScreenName);
  GTMTracker.trackEvent(APP_GTM_EVENT.PAGE_VIEW, {
    ContentType: lastScreenName,
    ContentID: '',
    Content: '',
  });
}

/** The screen to track on a return to the Me tab. Null before the first visit, which `trackMeScreenView` tracks. */
export const getScreenName = () => lastScreenName;
