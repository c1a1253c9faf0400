import { APP_GTM_EVENT } from '@/Analytics/GTMConstants';
import { GTMTracker } from '@/Analytics/GTMTracker';
import { Tracker } from '@/Analytics/Tracker';

let lastScreenName: string | null = null;

/** Tracks that a channel is shown. */
export function trackChannelView(name: string) {
  lastScreenName = name;
  Tracker.trackScreenView(name);
  GTMTracker.trackEvent(APP_GTM_EVENT.PAGE_VIEW, { Content: '', ContentType: name, ContentID: '' });
}

/** Returning to the Home tab is tracked as a view of the visible channel. */
export const getScreenName = () => lastScreenName;
