/*
 * Assembles the analytics payloads for tab clicks, item clicks, items that were reached and the
 * login button. The functions only build objects and leave the sending to their callers. Shared
 * helpers supply the device and tab fields, and the payload for a reached item extends the one for
 * a click.
 */
import { getBuildNumber, getDeviceId } from '@/Platform/device';
import { getMessageText } from './messageTemplate';
import type { NotificationItem } from './NotificationItem';

type Tab = { feed: string; label: string };

type TabClick = {
  tabs: readonly Tab[];
  accountId: string | null;
  bucketId: string;
  activeTab: number;
  nextTab: number;
};

type ListData = {
  bucketId: string;
  /** The ID of the feed that the tab shows, such as "userfeed". */
  tabId: string;
  tabLabel?: string;
  /**
   * Counted from 1, or null if the list belongs to no configured tab.
   */
  tabIndexForTracking: number | null;
};

type ItemData = ListData & {
  item: NotificationItem;
  accountId: string | null;
  itemIndexForTracking: number;
};

/**
 * `ts` is the time at which the payload is built, in milliseconds. An empty account ID is reported
 * as null, like a missing one.
 */
const createCommonPayload = (accountId: string | null, bucketId: string) => ({
  uid: getDeviceId(),
  account_id: accountId || null,
  bucket_id: bucketId,
  ts: Date.now(),
  app_build_number: getBuildNumber(),
});

const createTabPayload = ({ tabLabel, tabId, tabIndexForTracking }: ListData) => ({
  notification_tab: tabLabel || null,
  notification_tab_id: tabId,
  tab_position: tabIndexForTracking || null,
});

/** Payloads of the notification center's analytics events. Keep the order of the fields: reports depend on it. */
export const NotificationCenterTracking = {
  // Indexes come in zero-based and positions go out one-based: a click from the first tab to the
  // third gives `tab_position` 1 and `destination_position` 3.
  payloadForTabClick: ({ tabs, accountId, bucketId, activeTab, nextTab }: TabClick) => ({
    ...createCommonPayload(accountId, bucketId),
    notification_tab: tabs[activeTab]?.label,
    notification_tab_id: tabs[activeTab]?.feed,
    destination_tab: tabs[nextTab]?.label,
    destination_tab_id: tabs[nextTab]?.feed,
    destination_position: nextTab + 1,
    tab_position: activeTab + 1,
  }),

  // `bucketId` is taken out of the rest by the destructuring, so it is added back for
  // `createTabPayload`, whose `ListData` parameter requires it. The message is sent with its
  // placeholders filled in, and only style 1 sends its button text.
  payloadForItemClick: ({
    item,
    accountId,
    bucketId,
    itemIndexForTracking,
    ...list
  }: ItemData) => ({
    ...createCommonPayload(accountId, bucketId),
    notification_id: item.id,
    notification_style: item.style,
    notification_icon: item.icon,
    notification_title: item.title || null,
    notification_message: getMessageText(item.message, item.data) || undefined,
    notification_media_count: item.images?.length ?? 0,
    notification_url: item.url,
    notification_data:
      item.style === 1 && item.data?.buttonText ? { buttonText: item.data.buttonText } : null,
    notification_position: itemIndexForTracking,
    ...createTabPayload({ bucketId, ...list }),
  }),

  // Spreading the click payload first leaves `notification_is_seen` as the last field.
  payloadForItemReach: (reached: ItemData) => ({
    ...NotificationCenterTracking.payloadForItemClick(reached),
    notification_is_seen: reached.item.isSeen,
  }),

  // Unlike the other payloads, this one carries no device ID, account or timestamp.
  payloadForLoginButtonClick: (list: ListData) => ({
    bucket_id: list.bucketId,
    app_build_number: getBuildNumber(),
    ...createTabPayload(list),
  }),
};
