/*
 * Runs the side effects behind the notification lists: fetching a feed, refreshing its unseen
 * count, reporting read and seen marks, and refetching after a language change.
 * `notificationSagas` at the end connects store actions to the sagas above it. The sagas that
 * contact the server first look up the member's feed in the store by its name, and a missing feed
 * ends in a `PermanentFeedError`. Fetched results return to the store as further actions, and
 * `memberLogout` cancels the whole group.
 */
import type { Problem } from '@/Backend/http';
import { logParseErrors } from '@/Backend/parseErrors';
import { fields, number, optional, ParseError, requiredList } from '@/Backend/parsers';
import { waitForServiceTokens } from '@/Backend/TokenSagas';
import { LanguageActions } from '@/I18n/LanguageRedux';
import type { ActionOf } from '@/Store/action';
import { collectActionsDuring } from '@/Store/collectActionsDuring';
import { call, put, type SagaGenerator, select } from '@/Store/effects';
import { cancelOn, takeEvery } from '@/Store/sagas';
import {
  type Feed,
  fetchFeed,
  getMemberFeed,
  markActivityGroup,
  PermanentFeedError,
} from '../activityFeed';
import { FeedBasedNotificationActions as Actions } from './FeedBasedNotificationRedux';
import { NotificationCenterConstants } from './NotificationCenterConstants';
import { parseNotificationActivityData } from './parseNotificationActivityData';

const parseGroups = fields({ results: requiredList(parseNotificationActivityData) });
const parseUnseen = fields({ unseen: optional(number, 0) });

function* getMemberFeedOrThrow(feedName: string): SagaGenerator<Feed> {
  const feed = yield* select(getMemberFeed(feedName));
  if (!feed) throw new PermanentFeedError(`The user has no feed ${feedName}`);
  return feed;
}

/** Returns the member's feed. Waits for its service token, which may still be loading right after the sign-in. */
function* getFeedAfterTokenLoads(feedName: string): SagaGenerator<Feed> {
  // The lookup after this line has to be a fresh one, because the feed may have appeared in the
  // store during the wait.
  if (!(yield* select(getMemberFeed(feedName)))) yield* waitForServiceTokens();
  return yield* getMemberFeedOrThrow(feedName);
}

/** Fetches the notifications of a feed. */
function* getNotificationRequest({
  feed,
}: ActionOf<typeof Actions.getNotificationRequest>): SagaGenerator {
  const memberFeed = yield* getFeedAfterTokenLoads(feed);
  // This only describes the request. It starts when `collectActionsDuring` runs it, so marks are
  // collected from its beginning.
  const request = call(fetchFeed, memberFeed, NotificationCenterConstants.NOTIFICATION_LIMIT);
  const marks = [Actions.markNotificationAsRead, Actions.markNotificationAsSeen];
  // `since` holds the marks dispatched while the request was running. The response may be older
  // than they are, so they accompany the results; without them, a notification that was just read
  // could look unread again.
  const [response, since] = yield* collectActionsDuring(request, ...marks);
  const { results } = logParseErrors(`notifications of ${feed}`, () => parseGroups(response));
  // The filter drops notifications whose message is an empty string. One with no message at all
  // stays, because `undefined !== ''`.
  yield* put(
    Actions.getNotificationSuccess(
      feed,
      results.filter(({ message }) => message !== ''),
      since,
    ),
  );
  // An error thrown by the request skips this line, so a failed fetch leaves the unseen count as
  // it was.
  yield* put(Actions.setUnseen(feed, 0));
}

function* checkUnseenNotification({
  feed,
}: ActionOf<typeof Actions.checkUnseenNotification>): SagaGenerator {
  // A limit of one is enough, because only the `unseen` count of the response is used.
  const response = yield* call(fetchFeed, yield* getMemberFeedOrThrow(feed), 1);
  yield* put(Actions.setUnseen(feed, parseUnseen(response).unseen));
}

const createMarkNotificationSaga = (mark: 'read' | 'seen') =>
  function* ({ feed, id }: ActionOf<typeof Actions.markNotificationAsRead>): SagaGenerator {
    yield* call(markActivityGroup, yield* getMemberFeedOrThrow(feed), mark, id);
  };

function classifyFeedError(error: unknown): Problem {
  // Whatever is neither of the two known error classes is reported as 'NETWORK_ERROR', even if it
  // has another cause.
  if (error instanceof ParseError) return 'INVALID_RESPONSE';
  return error instanceof PermanentFeedError ? 'SERVER_ERROR' : 'NETWORK_ERROR';
}

/** Refetches the notifications after a language change, because the store contains them in one language only. */
function* refetchNotifications(): SagaGenerator {
  // Only feeds that already have an entry in the store are requested again.
  const feeds = yield* select(({ notification }) => notification.notifications.keySeq().toArray());
  for (const feed of feeds) yield* put(Actions.getNotificationRequest(feed));
}

export const notificationSagas = cancelOn(
  'memberLogout',
  takeEvery(Actions.getNotificationRequest, getNotificationRequest, (error, { feed }) =>
    Actions.getNotificationFailure(feed, classifyFeedError(error)),
  ),
  takeEvery(Actions.checkUnseenNotification, checkUnseenNotification),
  takeEvery(Actions.markNotificationAsRead, createMarkNotificationSaga('read')),
  takeEvery(Actions.markNotificationAsSeen, createMarkNotificationSaga('seen')),
  takeEvery(LanguageActions.updateCurrentLanguage, refetchNotifications),
);
