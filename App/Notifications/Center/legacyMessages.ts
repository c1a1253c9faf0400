import { type PlainTextKey, t } from '@/I18n/translator';

type LegacyActivity = Readonly<{
  actorName: string;
  parentContent: string;
  title: string;
  clapCount: number;
}>;

type Kind = {
  icon: string;
  /** Empty when there is nothing to tell. */
  message(names: string, activity: LegacyActivity, isSingle: boolean): string;
};

const TITLE_LENGTH = 10;

const cut = (title: string) => {
  const letters = [...title];
  return letters.length > TITLE_LENGTH ? `${letters.slice(0, TITLE_LENGTH).join('')}...` : title;
};

const about = (text: string) => text && `：${text}`;

const told =
  (key: PlainTextKey, content: 'parentContent' | 'title'): Kind['message'] =>
  (names, activity) =>
    names + t(key) + about(activity[content]);

/** What activities tell that bring no message of their own, by their action code. */
export const legacyMessages = new Map<string, Kind>([
  ['1', { icon: 'reply', message: told('notificationUserCommentGotReply', 'parentContent') }],
  ['2', { icon: 'reply', message: told('notificationUserConversationGetReply', 'parentContent') }],
  ['3', { icon: 'reply', message: told('notificationUserConversationGetComment', 'title') }],
  ['4', { icon: 'like', message: told('notificationUserCommentGotLike', 'parentContent') }],
  [
    '5',
    {
      icon: 'ugcPost',
      message: (names, { title }) =>
        `${names || t('ugcNotificationItemNamePlaceholder')} ${t('ugcNotificationItem')}${about(title)}`,
    },
  ],
  [
    '6',
    {
      icon: 'clap',
      message(name, { title, clapCount }, isSingle) {
        if (!title || !clapCount) return '';
        const values = { name, title: cut(title), clapCount };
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
        title && t('ugcNotiReplyCommentMessage', { name, title: cut(title) }),
    },
  ],
]);
