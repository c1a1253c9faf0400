import { APP_GTM_EVENT } from '@/Analytics/GTMConstants';
import { GTMTracker } from '@/Analytics/GTMTracker';
import { ScreenNames } from '@/Analytics/ScreenNames';
import { Tracker } from '@/Analytics/Tracker';

let lastName: string | null = null;

/** Reports that the reader has come to the tab for the first time. */
export function trackMeView() {
  lastName = ScreenNames.ME;
  Tracker.trackScreenView(lastName);
  GTMTracker.trackEvent(APP_GTM_EVENT.PAGE_VIEW, {
    ContentType: lastName,
    ContentID: '',
    Content: '',
  });
}

/** Each later visit is reported under this name. */
export const getScreenName = () => lastName;
