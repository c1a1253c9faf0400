export type NotificationImage = Readonly<{ url: string; isVideo: boolean }>;

/** Values for the placeholders in a message, such as `{ActorName}`, and texts such as `buttonText`. */
export type NotificationData = Readonly<Record<string, string | undefined>>;

export type NotificationItem = Readonly<{
  id: string;
  /** An invalid `Date` if the server's date can't be parsed. */
  updatedAt: Date;
  isSeen: boolean;
  isRead: boolean;
  articleId?: string;
  categories?: unknown;
  style: number;
  /** The name of an icon, or a URL. */
  icon: string;
  title?: string;
  message?: string;
  data?: NotificationData;
  images?: readonly NotificationImage[];
  url?: string;
}>;
