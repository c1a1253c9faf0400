import { askedList, fields, number, optional } from '@/Backend/read';
import { reading } from '@/Backend/unreadable';
import { LanguageActions } from '@/I18n/LanguageRedux';
import type { ActionOf } from '@/Store/action';
import { call, put, type Steps, select } from '@/Store/effects';
import { endedBy, every } from '@/Store/worker';
import { type Feed, markInFeed, memberFeed, readFeed } from '../activityFeed';
import { FeedBasedNotificationActions as Actions } from './FeedBasedNotificationRedux';
import { NotificationCenterConstants } from './NotificationCenterConstants';
import { parseNotificationActivityData } from './parseNotificationActivityData';

const readGroups = fields({ results: askedList(parseNotificationActivityData) });
const readUnseen = fields({ unseen: optional(number, 0) });

function* feedOfMember(name: string): Steps<Feed> {
  const feed = yield* select(memberFeed(name));
  if (!feed) throw new Error(`The reader has no ${name}`);
  return feed;
}

function* getNotificationRequest({ feed }: ActionOf<typeof Actions.getNotificationRequest>): Steps {
  const address = yield* feedOfMember(feed);
  const answer = yield* call(readFeed, address, NotificationCenterConstants.NOTIFICATION_LIMIT);
  const { results } = reading(`notifications of ${feed}`, () => readGroups(answer));
  yield* put(
    Actions.getNotificationSuccess(
      feed,
      results.filter(({ message }) => message !== ''),
    ),
  );
  yield* put(Actions.setUnseen(feed, 0));
}

function* checkUnseenNotification({
  feed,
}: ActionOf<typeof Actions.checkUnseenNotification>): Steps {
  const answer = yield* call(readFeed, yield* feedOfMember(feed), 1);
  yield* put(Actions.setUnseen(feed, readUnseen(answer).unseen));
}

const sendMark = (mark: 'read' | 'seen') =>
  function* ({ feed, id }: ActionOf<typeof Actions.markNotificationAsRead>): Steps {
    yield* call(markInFeed, yield* feedOfMember(feed), mark, id);
  };

/** The texts of a list were chosen when it was read. */
function* translate(): Steps {
  const feeds = yield* select(({ notification }) => notification.notifications.keySeq().toArray());
  for (const feed of feeds) yield* put(Actions.getNotificationRequest(feed));
}

export const notificationWorkers = endedBy(
  'memberEnd',
  every(Actions.getNotificationRequest, getNotificationRequest, (err, { feed }) =>
    Actions.getNotificationFailure(feed, err),
  ),
  every(Actions.checkUnseenNotification, checkUnseenNotification),
  every(Actions.markNotificationAsRead, sendMark('read')),
  every(Actions.markNotificationAsSeen, sendMark('seen')),
  every(LanguageActions.updateCurrentLanguage, translate),
);
