export type NotificationImage = Readonly<{ url: string; isVideo: boolean }>;

/** The values that stand in a message for "{their name}", and texts beside it. */
export type NotificationData = Readonly<Record<string, string | undefined>>;

/** One notification, as the centre shows it. */
export type NotificationItem = Readonly<{
  id: string;
  /** An invalid date when the service's own cannot be read. */
  updatedAt: Date;
  isSeen: boolean;
  isRead: boolean;
  articleId?: string;
  categories?: unknown;
  style: number;
  /** The name of one of the app's icons, or an address. */
  icon: string;
  title?: string;
  message?: string;
  data?: NotificationData;
  images?: readonly NotificationImage[];
  url?: string;
}>;
