import { APP_GTM_EVENT } from '@/Analytics/GTMConstants';
import { GTMTracker } from '@/Analytics/GTMTracker';
import { Tracker } from '@/Analytics/Tracker';

let lastScreenName: string | null = null;

/** Tracks a screen view of a channel. */
export function trackChannelView(name: string) {
  lastScreenName = name;
  Tracker.trackScreenView(name);
  GTMTracker.trackEvent(APP_GTM_EVENT.PAGE_VIEW, { Content: '', ContentType: name, ContentID: '' });
}

/** Returns the name of the last viewed channel, which is tracked again when the user returns to Home. */
export const getScreenName = () => lastScreenName;
