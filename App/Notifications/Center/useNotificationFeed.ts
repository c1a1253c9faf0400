/*
 * Links one feed in the store to the list on screen. Notifications flow from the store through
 * `addSectionHeaders` to the rows; taps and rows coming into view flow back as actions and
 * tracking events. The memoized handlers read the store when they are called instead of capturing
 * rendered values, which keeps them stable while the list changes. Requests start when a member
 * opens the list, when the token changes, on a retry after reconnecting, or when the caller
 * refreshes.
 */
import { useCallback, useEffect, useMemo, useState } from 'react';
import { getSsoAccountId, useMembershipPrompt } from '@/Account';
import { APP_GTM_EVENT } from '@/Analytics/GTMConstants';
import { GTMTracker } from '@/Analytics/GTMTracker';
import { ScreenNames } from '@/Analytics/ScreenNames';
import { Tracker } from '@/Analytics/Tracker';
import { toGaPiwikData } from '@/Analytics/toGaPiwikData';
import { EVT_ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import { usePressThrottle } from '@/Components/usePressThrottle';
import { useRetryOnReconnect } from '@/Components/useRetryOnReconnect';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import { useNavigation } from '@/Navigation/useNavigation';
import { useSelector, useStore } from '@/Store/hooks';
import type { StoreState } from '@/Store/state';
import { getMemberFeed } from '../activityFeed';
import { FeedBasedNotificationActions as Actions } from './FeedBasedNotificationRedux';
import { addSectionHeaders, type ListEntry } from './listEntries';
import { NotificationCenterConstants } from './NotificationCenterConstants';
import { NotificationCenterTracking } from './NotificationCenterTracking';
import type { NotificationItem } from './NotificationItem';

export type FeedProps = {
  feed: string;
  /** Undefined if the notification center has no tabs. */
  tabLabel?: string;
  /** Starts at 1. Null if the notification center has no tabs. */
  tabIndexForTracking: number | null;
};

/**
 * Shared, so that a feed without a list yields the same array each time. A fresh `[]` would look
 * like a change to `useSelector` and rerun the memo.
 */
const NO_NOTIFICATIONS: readonly NotificationItem[] = [];
const getNotifications =
  (feed: string) =>
  ({ notification }: StoreState) =>
    notification.notifications.get(feed) ?? NO_NOTIFICATIONS;

const { NOTIFICATION_CENTER } = EVT_CATEGORY;

/** Returns the notifications of a feed, the state of their request, and the event handlers for the list. */
export function useNotificationFeed({ feed, tabLabel, tabIndexForTracking }: FeedProps) {
  const { dispatch, getState } = useStore();
  const { navigate } = useNavigation();
  const prompt = useMembershipPrompt('notiCenterLoginPrompt');
  const items = useSelector(getNotifications(feed));
  const entries = useMemo(() => addSectionHeaders(items), [items]);
  const fetching = useSelector(({ notification }) => notification.fetching.get(feed) ?? false);
  const isMember = prompt === undefined;
  // Errors are hidden from users who aren't members, so neither `hasFailed` nor the retry on
  // reconnect reacts to them.
  const problem = useSelector(({ notification }) =>
    isMember ? (notification.error.get(feed) ?? null) : null,
  );
  const hasLoaded = useSelector(({ notification }) => notification.notifications.has(feed));

  // Does nothing while a request for the feed is running. The flag is read from the store rather
  // than listed as a dependency: otherwise `refresh` would change with each request, and the
  // effect below would start the next one, without end.
  const refresh = useCallback(() => {
    const isFetching = getState().notification.fetching.get(feed);
    if (!isFetching) dispatch(Actions.getNotificationRequest(feed));
  }, [dispatch, getState, feed]);
  useRetryOnReconnect({ isLoading: fetching, problem }, refresh);
  // Refresh when the token changes, because the server may have rejected the previous token.
  const token = useSelector((state) => getMemberFeed(feed)(state)?.token);
  // biome-ignore lint/correctness/useExhaustiveDependencies: see above
  useEffect(() => {
    // This effect also runs when the list opens, because the server doesn't push new notifications to the app.
    if (isMember) refresh();
  }, [isMember, token, refresh]);

  useEffect(() => {
    GTMTracker.trackEvent(APP_GTM_EVENT.PAGE_VIEW, {
      Content: tabLabel ?? '',
      ContentType: ScreenNames.NOTIFICATION_CENTER,
      ContentID: feed,
    });
  }, [tabLabel, feed]);

  const getListData = useCallback(
    () => ({ bucketId: getState().app.bucketId, tabId: feed, tabLabel, tabIndexForTracking }),
    [getState, feed, tabLabel, tabIndexForTracking],
  );
  // The position is worked out afresh from the store. Using `entries` would make this function,
  // and with it `openNotification`, change whenever a notification is marked as read or seen.
  const getItemData = useCallback(
    (item: NotificationItem) => ({
      ...getListData(),
      item,
      accountId: getSsoAccountId(getState().auth),
      itemIndexForTracking: getNotificationPosition(
        item,
        addSectionHeaders(getNotifications(feed)(getState())),
      ),
    }),
    [getListData, getState, feed],
  );

  // Two throttles, so that a tap on the sign-in button doesn't swallow a tap on a notification
  // that follows at once.
  const throttlePress = usePressThrottle(NotificationCenterConstants.TRIGGER_RESTORE_ITEM_CLICK_MS);
  const throttleSignIn = usePressThrottle(
    NotificationCenterConstants.TRIGGER_RESTORE_ITEM_CLICK_MS,
  );
  // Memoized, so that a change in one row doesn't re-render all rows.
  const openNotification = useCallback(
    (item: NotificationItem) =>
      throttlePress(() => {
        const payload = NotificationCenterTracking.payloadForItemClick(getItemData(item));
        Tracker.trackEvent(
          NOTIFICATION_CENTER,
          EVT_ACTION.NOTIFICATION_CENTER_CLICK_NOTIFICATION,
          toGaPiwikData(payload),
        );
        if (!item.isRead) dispatch(Actions.markNotificationAsRead(feed, item.id));
        // A link wins over an article id when there are both, as in old activities with a
        // `deepLink` and an `objectUrl`. With neither, the tap is only tracked and marked as read.
        if (item.url) dispatch(NavigationActions.navigateToDeeplinkScreen(item.url));
        else if (item.articleId) {
          navigate('ArticleDetail', { articleId: item.articleId, isSingleArticle: true });
        }
      }),
    [throttlePress, getItemData, dispatch, feed, navigate],
  );

  // Held in state without a setter: the same set lives as long as the component, and adding to it
  // doesn't render again.
  const [trackedKeys] = useState(() => new Set<string>());
  const handleVisibleEntries = (visibleEntries: readonly ListEntry[]) => {
    for (const { key, item } of visibleEntries) {
      // Headers have no item. A row that scrolls back into view is not reported a second time.
      if (!item || trackedKeys.has(key)) continue;
      const payload = NotificationCenterTracking.payloadForItemReach(getItemData(item));
      Tracker.trackEvent(
        NOTIFICATION_CENTER,
        EVT_ACTION.NOTIFICATION_CENTER_REACH_NOTIFICATION,
        toGaPiwikData(payload),
      );
      trackedKeys.add(key);
      if (!item.isSeen) dispatch(Actions.markNotificationAsSeen(feed, item.id));
    }
  };

  // Wraps the prompt's own `openSignIn`, so that the tap is tracked before the sign-in opens.
  const signIn = () =>
    throttleSignIn(() => {
      Tracker.trackEvent(
        NOTIFICATION_CENTER,
        EVT_ACTION.NOTIFICATION_CENTER_CLICK_LOGIN,
        toGaPiwikData(NotificationCenterTracking.payloadForLoginButtonClick(getListData())),
      );
      prompt?.openSignIn();
    });

  return {
    entries,
    fetching,
    hasFailed: !fetching && problem !== null,
    /** True if the list has loaded. Also true for users who aren't members: they have no notifications. */
    hasLoaded: hasLoaded || !isMember,
    refresh,
    openNotification,
    handleVisibleEntries,
    /** The props of the sign-in prompt. Undefined for members. */
    prompt: prompt && { ...prompt, openSignIn: signIn },
  };
}

const getNotificationPosition = ({ id }: NotificationItem, entries: readonly ListEntry[]) => {
  // Real positions start at 1, so 0 stands for a notification that isn't among the entries, such
  // as one without a valid date.
  const entry = entries.find(({ key }) => key === id);
  return entry?.item ? entry.position : 0;
};
