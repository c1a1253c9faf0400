/*
 * Holds the fetch status, list and unseen count of each feed, in separate maps that share the feed
 * name as key. A request sets the fetching flag and clears the error; success or failure then ends
 * it. Success replaces the whole list and reapplies the marks passed along with it, while a
 * failure leaves the previous list in place. Marks edit single notifications in the stored list
 * and don't touch the unseen count, which changes through `setUnseen`.
 */
import { Map } from 'immutable';
import type { Action } from '@/Store/action';
import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';
import type { NotificationItem } from './NotificationItem';

type Notifications = readonly NotificationItem[];

const INITIAL_STATE = defineRecord('FeedBasedNotificationRecord', {
  // The keys of all maps are feed names.
  fetching: Map<string, boolean>(),
  /** Why the last request failed. Reset to null when the next request starts. */
  error: Map<string, string | null>(),
  notifications: Map<string, Notifications>(),
  unseen: Map<string, number>(),
})();
type State = typeof INITIAL_STATE;

/**
 * Copies the list and the matching notification instead of changing them, as the state is
 * immutable and other code may hold the old objects.
 */
const updateNotification = (
  state: State,
  feed: string,
  id: string,
  change: Partial<NotificationItem>,
) => {
  const notifications = state.notifications.get(feed);
  const updated = notifications?.map((one) => (one.id === id ? { ...one, ...change } : one));
  // A feed without a list stays without one, so a mark that arrives before the first successful
  // fetch has no effect here.
  return updated ? state.setIn(['notifications', feed], updated) : state;
};

/** Repeats the changes of `markActions`, because the fetched list may not contain them. */
function replayReadAndSeenActions(state: State, markActions: readonly Action[]): State {
  // Runs the marks through the slice's own reducer, so a replayed mark has the same effect as the
  // original one. For example, if the fetched list has "b" as unread and `markActions` contains
  // its read mark, "b" ends up read. The slice is defined further down, which works because this
  // function runs only after the module has loaded.
  return markActions.reduce<State>(FeedBasedNotification.reducer, state);
}

/** The notifications of each feed in the notification center. */
export const FeedBasedNotification = defineSlice(
  { key: 'notification', initial: INITIAL_STATE, resetOn: 'memberLogout' },
  (on) => ({
    getNotificationRequest: on(
      (feed: string) => ({ feed }),
      (state, { feed }) => state.setIn(['fetching', feed], true).setIn(['error', feed], null),
    ),
    getNotificationSuccess: on(
      (feed: string, parsed: Notifications, since: readonly Action[] = []) => ({
        feed,
        parsed,
        since,
      }),
      (state, { feed, parsed, since }) =>
        replayReadAndSeenActions(
          state.setIn(['fetching', feed], false).setIn(['notifications', feed], parsed),
          since,
        ),
    ),
    getNotificationFailure: on(
      (feed: string, err: string) => ({ feed, err }),
      (state, { feed, err }) => state.setIn(['fetching', feed], false).setIn(['error', feed], err),
    ),
    markNotificationAsRead: on(
      (feed: string, id: string) => ({ feed, id }),
      (state, { feed, id }) => updateNotification(state, feed, id, { isRead: true }),
    ),
    markNotificationAsSeen: on(
      (feed: string, id: string) => ({ feed, id }),
      (state, { feed, id }) => updateNotification(state, feed, id, { isSeen: true }),
    ),
    checkUnseenNotification: on((feed: string) => ({ feed })),
    setUnseen: on(
      (feed: string, unseenCount: number) => ({ feed, unseenCount }),
      (state, { feed, unseenCount }) => state.setIn(['unseen', feed], unseenCount),
    ),
    resetNotification: on(undefined, () => INITIAL_STATE),
  }),
);

export const { Actions: FeedBasedNotificationActions } = FeedBasedNotification;

/**
 * Adds the slice to the type of the store's state. The property name must match the slice's `key`.
 */
declare module '@/Store/state' {
  interface StoreState {
    notification: State;
  }
}
