export const NotificationCenterConstants = {
  /** Groups of a feed that are read; there are no further pages. */
  NOTIFICATION_LIMIT: 50,
  /** The feed of a centre without tabs, and of a tab that names none. */
  DEFAULT_FEED: 'userfeed',
  /** The value of a message that names who acted. */
  ACTOR_NAME: 'ActorName',
  SECTION_KEY_LATEST: 'notificationLatest',
  SECTION_KEY_EARLIER: 'notificationOneWeekEarlier',
  TRIGGER_RESTORE_ITEM_CLICK_MS: 1000,
  TRIGGER_RESTORE_TAB_CLICK_MS: 250,
  /** From this age on a notification is an earlier one. */
  LATEST_NOTIFICATION_DAYS: 7,
} as const;
