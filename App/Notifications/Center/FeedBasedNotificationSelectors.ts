import { notiCenterTabsSelector } from '@/Backend/AppConfigSelectors';
import type { StoreState } from '@/Store/state';

/** The tabs with a red dot, in their order. */
export const unseenTabLabelsSelector = (state: StoreState): string[] =>
  notiCenterTabsSelector(state)
    .filter(({ feed, label }) => label && (state.notification.unseen.get(feed) ?? 0) > 0)
    .map(({ label }) => label);

export const lastCheckUnseenNotificationSelector = ({ notification }: StoreState) =>
  notification.lastCheckTime;
