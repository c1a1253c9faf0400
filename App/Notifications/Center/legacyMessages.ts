/*
 * Builds the icon and text of an old activity from a table keyed by type code. The caller looks up
 * the entry and passes in the names, already joined, with the first activity. Codes 1 to 4 share
 * one template: names, a fixed phrase, then the content after a colon.
 */
import { type PlainTextKey, t } from '@/I18n/translator';

type LegacyActivity = Readonly<{
  actorName: string;
  parentContent: string;
  title: string;
  clapCount: number;
}>;

type LegacyMessage = {
  icon: string;
  /** Returns an empty string if there is nothing to show. */
  message(names: string, activity: LegacyActivity, isSingle: boolean): string;
};

const MAX_TITLE_LENGTH = 10;

/**
 * Spreading splits by code point, so an emoji made of a surrogate pair isn't cut in half. Ten
 * characters stay as they are; eleven become ten and '...'.
 */
const truncateTitle = (title: string) => {
  const characters = [...title];
  return characters.length > MAX_TITLE_LENGTH
    ? `${characters.slice(0, MAX_TITLE_LENGTH).join('')}...`
    : title;
};

/**
 * An empty text stays empty, so no colon is left dangling at the end of a message.
 */
const prependColon = (text: string) => text && `：${text}`;

const createMessage =
  (key: PlainTextKey, content: 'parentContent' | 'title'): LegacyMessage['message'] =>
  (names, activity) =>
    names + t(key) + prependColon(activity[content]);

/** Icons and messages for activities in the old format, which contain no message. Keys: the server's type codes. */
export const legacyMessages = new Map<string, LegacyMessage>([
  [
    '1',
    { icon: 'reply', message: createMessage('notificationUserCommentGotReply', 'parentContent') },
  ],
  [
    '2',
    {
      icon: 'reply',
      message: createMessage('notificationUserConversationGetReply', 'parentContent'),
    },
  ],
  [
    '3',
    { icon: 'reply', message: createMessage('notificationUserConversationGetComment', 'title') },
  ],
  [
    '4',
    { icon: 'like', message: createMessage('notificationUserCommentGotLike', 'parentContent') },
  ],
  [
    '5',
    {
      icon: 'ugcPost',
      message: (names, { title }) =>
        `${names || t('ugcNotificationItemNamePlaceholder')} ${t('ugcNotificationItem')}${prependColon(title)}`,
    },
  ],
  [
    '6',
    {
      icon: 'clap',
      // Without a title or with 0 claps the sentence would have a gap, so there is no message; the
      // icon still applies.
      message(name, { title, clapCount }, isSingle) {
        if (!title || !clapCount) return '';
        const values = { name, title: truncateTitle(title), clapCount };
        return isSingle
          ? t('ugcNotiSingleUserClapMessage', values)
          : t('ugcNotiMultiUserClapMessage', values);
      },
    },
  ],
  [
    '7',
    {
      icon: 'reply',
      message: (name, { title }) =>
        title && t('ugcNotiReplyCommentMessage', { name, title: truncateTitle(title) }),
    },
  ],
]);
