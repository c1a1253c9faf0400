import { AuthActions, isSignedOn, SessionActions, vxProfileApi } from '@/Account';
import { parseResponse } from '@/Backend/client';
import { vxkMemberApi } from '@/Backend/clients';
import { type ApiResponse, isConnectionError, isOutcomeUnknown } from '@/Backend/http';
import { fields, id, list, optional, text } from '@/Backend/parsers';
import { ssoToken } from '@/Backend/ssoToken';
import { ToastrActions } from '@/Components/Toasts/ToastrRedux';
import { t } from '@/I18n/translator';
import { CommonListActions, getItemsAction } from '@/Lists';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import { BottomTabRoutes } from '@/Navigation/route';
import type { Action, ActionOf } from '@/Store/action';
import { put, race, type SagaGenerator, select, take } from '@/Store/effects';
import { createRetryDelay } from '@/Store/retryOnReconnect';
import { StartupActions } from '@/Store/StartupRedux';
import { cancelOn, runInSequence, takeEvery, takeLatest } from '@/Store/sagas';
import { BookmarkActions, type BookmarkParam } from './BookmarkRedux';
import { getListStanding, listParams } from './BookmarkSelectors';

const {
  getBookmarkArticleIds,
  addBookmarkArticles,
  removeBookmarkArticles,
  removeAllBookmarkArticles,
} = BookmarkActions;

type Change = ActionOf<typeof addBookmarkArticles>;

const changes = [addBookmarkArticles, removeBookmarkArticles, removeAllBookmarkArticles];
const isChange = (action: Action): action is Change =>
  changes.some(({ type }) => type === action.type);

/** The device changes at once, however many requests wait. */
const changeHere = [
  takeEvery(addBookmarkArticles, ({ bookmarkParams }) =>
    put(BookmarkActions.updateBookmarkAddArticles(bookmarkParams)),
  ),
  takeEvery(removeBookmarkArticles, ({ bookmarkParams }) =>
    put(BookmarkActions.updateBookmarkRemoveArticles(bookmarkParams)),
  ),
  takeEvery(removeAllBookmarkArticles, () => put(BookmarkActions.clearBookmarkArticles())),
];

const parseIds = fields({
  result: fields({
    account: fields({
      bookmarks: optional(list(fields({ id, articleUrl: optional(text, '') })), []),
    }),
  }),
});

function* fetchIds(_: Action, waiting: readonly Action[]): SagaGenerator {
  const answer = parseResponse(yield* vxProfileApi.getProfile(), parseIds);
  if (!answer.ok) return yield* respond(waiting);
  // The server does not know yet what the reader has changed meanwhile: it is asked after that.
  if (waiting.some(isChange)) return yield* put(getBookmarkArticleIds());
  const { bookmarks } = answer.data.result.account;
  yield* put(
    BookmarkActions.updateBookmarkArticles(
      bookmarks.map(({ id, articleUrl }) => ({ articleId: id, articleUrl })),
    ),
  );
  yield* put(BookmarkActions.getBookmarkArticleIdsSuccess());
}

function* sendAdded(change: Change, waiting: readonly Action[]): SagaGenerator {
  const { bookmarkParams } = change;
  const refused: BookmarkParam[] = [];
  let failure: ApiResponse | undefined;
  for (const bookmark of bookmarkParams) {
    const response = yield* reachServer(() => vxkMemberApi.addBookmark(bookmark));
    if (isDone(response)) continue;
    refused.push(bookmark);
    failure = response;
  }
  if (failure) {
    const undone = unchangedSince(refused, waiting);
    yield* put(BookmarkActions.updateBookmarkRemoveArticles(undone));
    yield* tellOfFailure(failure);
  } else {
    yield* put(ToastrActions.addToast(t('bookmarked'), 'SUCCESS'));
  }
  yield* respondToChange(change, waiting, failure);
}

function* sendRemoved(change: Change, waiting: readonly Action[]): SagaGenerator {
  const { bookmarkParams } = change;
  // There are none to send where the list shows what the profile does not know: nothing is deleted then.
  const response = bookmarkParams.length
    ? yield* reachServer(() => vxkMemberApi.removeBookmark(bookmarkParams))
    : undefined;
  const unchanged = unchangedSince(bookmarkParams, waiting);
  if (response && isDone(response)) {
    const ids = unchanged.map(({ articleId }) => articleId);
    yield* put(CommonListActions.removeEntries(listParams, ids));
  } else {
    yield* put(BookmarkActions.restoreBookmarkArticles(unchanged));
    if (mayHaveArrived(response)) yield* put(BookmarkActions.loseDeletion());
    yield* tellOfFailure(response);
  }
  yield* respondToChange(change, waiting, response);
}

/** A change that breaks off so often in a row, though its service answers, has failed. */
const CUTS = 3;

/**
 * What breaks off waits for the network, as it does offline: done twice, it is the same. What breaks off alone would
 * hold up all later changes for ever.
 */
function* reachServer(send: () => SagaGenerator<ApiResponse>): SagaGenerator<ApiResponse> {
  const untilBack = createRetryDelay();
  let response = yield* send();
  for (let cuts = 0; cuts < CUTS && isConnectionError(response.problem); ) {
    // After a long outage the next try may be far away: what is asked for meanwhile need not wait for that.
    yield* race({ back: untilBack(), asked: take(getBookmarkArticleIds, ...changes) });
    const isBack = !isConnectionError((yield* vxkMemberApi.getBookmark(null)).problem);
    response = yield* send();
    cuts = isBack ? cuts + 1 : 0;
  }
  return response;
}

const isDone = (response: ApiResponse) => response.ok && !ssoToken.isRejected(response);

/** What the reader has changed again is as he wants it now. */
const unchangedSince = (bookmarkParams: readonly BookmarkParam[], waiting: readonly Action[]) => {
  const changed = waiting.filter(isChange).flatMap((change) => change.bookmarkParams);
  return bookmarkParams.filter(
    ({ articleId }) => !changed.some((one) => one.articleId === articleId),
  );
};

const mayHaveArrived = (response?: ApiResponse) =>
  response !== undefined && isOutcomeUnknown(response);

/** What may have been done is not said to have failed: what is asked for after it tells. */
function tellOfFailure(response?: ApiResponse) {
  const text = mayHaveArrived(response) ? 'mayHaveArrived' : 'errorHappenRetry';
  return put(ToastrActions.addToast(t(text), 'ERROR'));
}

function* respond(waiting: readonly Action[]): SagaGenerator {
  if (!waiting.length) yield* put(BookmarkActions.apiRespond());
}

/**
 * After the last change the ids are asked for where the reader has seen the list, and after a lost answer anyway.
 * The list itself comes with them when it may lack what he has kept, or show what is gone.
 */
function* respondToChange(
  change: Change,
  waiting: readonly Action[],
  response?: ApiResponse,
): SagaGenerator {
  yield* put(BookmarkActions.changeAnswered(change));
  yield* respond(waiting);
  const isLost = mayHaveArrived(response);
  const isLast = !waiting.some(isChange);
  const { isSeen, isTrue } = yield* select(getListStanding);
  if (!isLost && !(isLast && isSeen)) return;
  const isListWanted = isLast && isSeen && (isLost || !isTrue);
  const list = isListWanted ? getItemsAction(listParams, null) : null;
  yield* put(list ?? getBookmarkArticleIds());
}

function* askForMember(): SagaGenerator {
  if (isSignedOn(yield* select(({ auth }) => auth))) yield* put(getBookmarkArticleIds());
}

const parseOfMember = list(fields({ articleId: id, articleUrl: optional(text, '') }));

/** The member service knows some too; the others count where the reader has both. */
function* takeOfMember({
  bookmarks,
}: ActionOf<typeof SessionActions.memberSignedIn>): SagaGenerator {
  const known = parseOfMember(bookmarks);
  if (known.length) yield* put(BookmarkActions.updateBookmarkArticles(known));
  yield* askForMember();
}

/** What the app was closed over before the server knew of it. */
function* sendUnsent(): SagaGenerator {
  const { auth, bookmark } = yield* select((state) => state);
  if (!isSignedOn(auth) || !bookmark.unsent.length) return;
  yield* put(BookmarkActions.takeBackUnsent());
  for (const change of bookmark.unsent) yield* put({ ...change });
}

/** At the start, and whenever the reader comes back to the first tab. */
function* askAtHome(): SagaGenerator {
  yield* sendUnsent();
  while (true) {
    yield* askForMember();
    yield* untilHomeIs(false);
    yield* untilHomeIs(true);
  }
}

function* untilHomeIs(seen: boolean): SagaGenerator {
  const isSeen = () =>
    select(({ navigation }) => navigation.currentRouteName === BottomTabRoutes.Home);
  while ((yield* isSeen()) !== seen) yield* take(NavigationActions.navigationChanged);
}

export const bookmarkSagas = [
  ...changeHere,
  ...cancelOn(
    'ssoLogout',
    runInSequence(
      takeEvery(getBookmarkArticleIds, fetchIds),
      takeEvery(addBookmarkArticles, sendAdded),
      takeEvery(removeBookmarkArticles, sendRemoved),
      takeEvery(removeAllBookmarkArticles, sendRemoved),
    ),
  ),
  takeLatest(StartupActions.startup, askAtHome),
  // Not on `authLogIn`: the token is in the store only now.
  takeLatest(AuthActions.updateAuthToken, askForMember),
  takeLatest(SessionActions.memberSignedIn, takeOfMember),
  takeLatest(SessionActions.clearSession, () => put(BookmarkActions.clearBookmarkArticles())),
];
