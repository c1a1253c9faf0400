/*
 * Combines the tabs of the app config with the unseen counts in the store. Counts are read under
 * the same fallback feed name that the screen passes to its lists.
 */
import { notiCenterTabsSelector } from '@/Backend/AppConfigSelectors';
import type { StoreState } from '@/Store/state';
import { NotificationCenterConstants } from './NotificationCenterConstants';

/**
 * `||` also replaces an empty feed name, which `??` would keep.
 */
export const getFeedNameOrDefault = (tab?: { feed: string }): string =>
  tab?.feed || NotificationCenterConstants.DEFAULT_FEED;

/** The labels of tabs with unseen notifications. */
export const unseenTabLabelsSelector = (state: StoreState): string[] =>
  notiCenterTabsSelector(state)
    .filter(
      (tab) => tab.label && (state.notification.unseen.get(getFeedNameOrDefault(tab)) ?? 0) > 0,
    )
    .map(({ label }) => label);
