export const NotificationCenterConstants = {
  /** The maximum number of notifications per feed. There is no pagination. */
  NOTIFICATION_LIMIT: 50,
  /** The feed to show if the app config has no tabs, or if a tab has no feed. */
  DEFAULT_FEED: 'userfeed',
  /** The placeholder for people's names in messages such as "{ActorName} replied". */
  ACTOR_NAME: 'ActorName',
  SECTION_KEY_LATEST: 'notificationLatest',
  SECTION_KEY_EARLIER: 'notificationOneWeekEarlier',
  TRIGGER_RESTORE_ITEM_CLICK_MS: 1000,
  TRIGGER_RESTORE_TAB_CLICK_MS: 250,
  /** Notifications that are at least this old are in the section "earlier". */
  LATEST_NOTIFICATION_DAYS: 7,
} as const;
