import { Map } from 'immutable';
import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';
import type { NotificationItem } from './NotificationItem';

type Notifications = readonly NotificationItem[];

const INITIAL_STATE = defineRecord('FeedBasedNotificationRecord', {
  // All by the name of the feed.
  fetching: Map<string, boolean>(),
  /** Why the last request failed; null when a new one begins. */
  error: Map<string, unknown>(),
  notifications: Map<string, Notifications>(),
  unseen: Map<string, number>(),
  /** When unseen ones were last asked for, in milliseconds. */
  lastCheckTime: 0,
})();
type State = typeof INITIAL_STATE;

const mark = (state: State, feed: string, id: string, change: Partial<NotificationItem>) => {
  const before = state.notifications.get(feed);
  const after = before?.map((one) => (one.id === id ? { ...one, ...change } : one));
  return after ? state.setIn(['notifications', feed], after) : state;
};

/** The feeds of the notification centre. */
export const FeedBasedNotification = defineSlice(
  { key: 'notification', initial: INITIAL_STATE, clearedBy: 'memberEnd' },
  (on) => ({
    getNotificationRequest: on(
      (feed: string) => ({ feed }),
      (state, { feed }) => state.setIn(['fetching', feed], true).setIn(['error', feed], null),
    ),
    getNotificationSuccess: on(
      (feed: string, parsed: Notifications) => ({ feed, parsed }),
      (state, { feed, parsed }) =>
        state.setIn(['fetching', feed], false).setIn(['notifications', feed], parsed),
    ),
    getNotificationFailure: on(
      (feed: string, err: unknown) => ({ feed, err }),
      (state, { feed, err }) => state.setIn(['fetching', feed], false).setIn(['error', feed], err),
    ),
    markNotificationAsRead: on(
      (feed: string, id: string) => ({ feed, id }),
      (state, { feed, id }) => mark(state, feed, id, { isRead: true }),
    ),
    markNotificationAsSeen: on(
      (feed: string, id: string) => ({ feed, id }),
      (state, { feed, id }) => mark(state, feed, id, { isSeen: true }),
    ),
    checkUnseenNotification: on(
      (feed: string) => ({ feed }),
      (state) => state.set('lastCheckTime', Date.now()),
    ),
    setUnseen: on(
      (feed: string, unseenCount: number) => ({ feed, unseenCount }),
      (state, { feed, unseenCount }) => state.setIn(['unseen', feed], unseenCount),
    ),
    resetNotification: on(undefined, () => INITIAL_STATE),
  }),
);

export const { Types: FeedBasedNotificationTypes, Actions: FeedBasedNotificationActions } =
  FeedBasedNotification;

declare module '@/Store/state' {
  interface StoreState {
    notification: State;
  }
}
