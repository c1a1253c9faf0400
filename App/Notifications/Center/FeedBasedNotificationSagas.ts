import type { Problem } from '@/Backend/http';
import { askedList, fields, number, optional, Unreadable } from '@/Backend/read';
import { awaitServiceTokens } from '@/Backend/TokenSagas';
import { reading } from '@/Backend/unreadable';
import { LanguageActions } from '@/I18n/LanguageRedux';
import type { ActionOf } from '@/Store/action';
import { call, put, type Steps, select } from '@/Store/effects';
import { meanwhile } from '@/Store/meanwhile';
import { endedBy, every } from '@/Store/worker';
import { type Feed, markInFeed, memberFeed, Refused, readFeed } from '../activityFeed';
import { FeedBasedNotificationActions as Actions } from './FeedBasedNotificationRedux';
import { NotificationCenterConstants } from './NotificationCenterConstants';
import { parseNotificationActivityData } from './parseNotificationActivityData';

const readGroups = fields({ results: askedList(parseNotificationActivityData) });
const readUnseen = fields({ unseen: optional(number, 0) });

function* feedOfMember(name: string): Steps<Feed> {
  const feed = yield* select(memberFeed(name));
  if (!feed) throw new Refused(`The reader has no ${name}`);
  return feed;
}

/** The key to it is one of the service tokens, which a member who has just come in does not have yet. */
function* openFeed(name: string): Steps<Feed> {
  if (!(yield* select(memberFeed(name)))) yield* awaitServiceTokens();
  return yield* feedOfMember(name);
}

function* getNotificationRequest({ feed }: ActionOf<typeof Actions.getNotificationRequest>): Steps {
  const address = yield* openFeed(feed);
  const asking = call(readFeed, address, NotificationCenterConstants.NOTIFICATION_LIMIT);
  const marks = [Actions.markNotificationAsRead, Actions.markNotificationAsSeen];
  const [answer, since] = yield* meanwhile(asking, ...marks);
  const { results } = reading(`notifications of ${feed}`, () => readGroups(answer));
  yield* put(
    Actions.getNotificationSuccess(
      feed,
      results.filter(({ message }) => message !== ''),
      since,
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

function problemOf(error: unknown): Problem {
  if (error instanceof Unreadable) return 'UNREADABLE_ANSWER';
  return error instanceof Refused ? 'SERVER_ERROR' : 'NETWORK_ERROR';
}

/** The texts of a list were chosen when it was read. */
function* translate(): Steps {
  const feeds = yield* select(({ notification }) => notification.notifications.keySeq().toArray());
  for (const feed of feeds) yield* put(Actions.getNotificationRequest(feed));
}

export const notificationWorkers = endedBy(
  'memberEnd',
  every(Actions.getNotificationRequest, getNotificationRequest, (error, { feed }) =>
    Actions.getNotificationFailure(feed, problemOf(error)),
  ),
  every(Actions.checkUnseenNotification, checkUnseenNotification),
  every(Actions.markNotificationAsRead, sendMark('read')),
  every(Actions.markNotificationAsSeen, sendMark('seen')),
  every(LanguageActions.updateCurrentLanguage, translate),
);
