import { APP_GTM_EVENT } from '@/Analytics/GTMConstants';
import { GTMTracker } from '@/Analytics/GTMTracker';
import { Tracker } from '@/Analytics/Tracker';

let lastName: string | null = null;

/** Reports that the reader has come to a channel. */
export function trackChannelView(name: string) {
  lastName = name;
  Tracker.trackScreenView(name);
  GTMTracker.trackEvent(APP_GTM_EVENT.PAGE_VIEW, { Content: '', ContentType: name, ContentID: '' });
}

/** Coming back to the Home tab is reported as a view of the channel that it shows. */
export const getScreenName = () => lastName;
