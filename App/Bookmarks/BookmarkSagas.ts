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
import { getListStatus, listParams } from './BookmarkSelectors';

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
const localChangeSagas = [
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

function* fetchBookmarkIds(_: Action, waiting: readonly Action[]): SagaGenerator {
  const answer = parseResponse(yield* vxProfileApi.getProfile(), parseIds);
  if (!answer.ok) return yield* finishFetchingIfIdle(waiting);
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

function* sendAddedBookmarks(change: Change, waiting: readonly Action[]): SagaGenerator {
  const { bookmarkParams } = change;
  const refused: BookmarkParam[] = [];
  let failure: ApiResponse | undefined;
  for (const bookmark of bookmarkParams) {
    const response = yield* sendWithRetry(() => vxkMemberApi.addBookmark(bookmark));
    if (isDone(response)) continue;
    refused.push(bookmark);
    failure = response;
  }
  if (failure) {
    const undone = excludeChangedSince(refused, waiting);
    yield* put(BookmarkActions.updateBookmarkRemoveArticles(undone));
    yield* showErrorToast(failure);
  } else {
    yield* put(ToastrActions.addToast(t('bookmarked'), 'SUCCESS'));
  }
  yield* finishChange(change, waiting, failure);
}

function* sendRemovedBookmarks(change: Change, waiting: readonly Action[]): SagaGenerator {
  const { bookmarkParams } = change;
  // There are none to send where the list shows what the profile does not know: nothing is deleted then.
  const response = bookmarkParams.length
    ? yield* sendWithRetry(() => vxkMemberApi.removeBookmark(bookmarkParams))
    : undefined;
  const unchanged = excludeChangedSince(bookmarkParams, waiting);
  if (response && isDone(response)) {
    const ids = unchanged.map(({ articleId }) => articleId);
    yield* put(CommonListActions.takeOut(listParams, ids));
  } else {
    yield* put(BookmarkActions.restoreBookmarkArticles(unchanged));
    if (mayHaveSucceeded(response)) yield* put(BookmarkActions.markDeletionUncertain());
    yield* showErrorToast(response);
  }
  yield* finishChange(change, waiting, response);
}

/** A change that breaks off so often in a row, though its service answers, has failed. */
const MAX_FAILURES = 3;

/**
 * What breaks off waits for the network, as it does offline: done twice, it is the same. What breaks off alone would
 * hold up all later changes for ever.
 */
function* sendWithRetry(send: () => SagaGenerator<ApiResponse>): SagaGenerator<ApiResponse> {
  const untilBack = createRetryDelay();
  let response = yield* send();
  for (let failures = 0; failures < MAX_FAILURES && isConnectionError(response.problem); ) {
    // After a long outage the next try may be far away: what is asked for meanwhile need not wait for that.
    yield* race({ back: untilBack(), asked: take(getBookmarkArticleIds, ...changes) });
    const isBack = !isConnectionError((yield* vxkMemberApi.getBookmark(null)).problem);
    response = yield* send();
    failures = isBack ? failures + 1 : 0;
  }
  return response;
}

const isDone = (response: ApiResponse) => response.ok && !ssoToken.isRejected(response);

/** What the reader has changed again is as he wants it now. */
const excludeChangedSince = (
  bookmarkParams: readonly BookmarkParam[],
  waiting: readonly Action[],
) => {
  const changed = waiting.filter(isChange).flatMap((change) => change.bookmarkParams);
  return bookmarkParams.filter(
    ({ articleId }) => !changed.some((one) => one.articleId === articleId),
  );
};

const mayHaveSucceeded = (response?: ApiResponse) =>
  response !== undefined && isOutcomeUnknown(response);

/** What may have been done is not said to have failed: what is asked for after it tells. */
function showErrorToast(response?: ApiResponse) {
  const text = mayHaveSucceeded(response) ? 'mayHaveArrived' : 'errorHappenRetry';
  return put(ToastrActions.addToast(t(text), 'ERROR'));
}

function* finishFetchingIfIdle(waiting: readonly Action[]): SagaGenerator {
  if (!waiting.length) yield* put(BookmarkActions.finishFetching());
}

/**
 * After the last change the ids are asked for where the reader has seen the list, and after a lost answer anyway.
 * The list itself comes with them when it may lack what he has kept, or show what is gone.
 */
function* finishChange(
  change: Change,
  waiting: readonly Action[],
  response?: ApiResponse,
): SagaGenerator {
  yield* put(BookmarkActions.completeChange(change));
  yield* finishFetchingIfIdle(waiting);
  const isLost = mayHaveSucceeded(response);
  const isLast = !waiting.some(isChange);
  const { isLoaded, isUpToDate } = yield* select(getListStatus);
  if (!isLost && !(isLast && isLoaded)) return;
  const isListWanted = isLast && isLoaded && (isLost || !isUpToDate);
  const list = isListWanted ? getItemsAction(listParams, null) : null;
  yield* put(list ?? getBookmarkArticleIds());
}

function* requestIdsIfSignedIn(): SagaGenerator {
  if (isSignedOn(yield* select(({ auth }) => auth))) yield* put(getBookmarkArticleIds());
}

const parseMemberBookmarks = list(fields({ articleId: id, articleUrl: optional(text, '') }));

/** The member service knows some too; the others count where the reader has both. */
function* loadMemberBookmarks({
  bookmarks,
}: ActionOf<typeof SessionActions.memberArrived>): SagaGenerator {
  const known = parseMemberBookmarks(bookmarks);
  if (known.length) yield* put(BookmarkActions.updateBookmarkArticles(known));
  yield* requestIdsIfSignedIn();
}

/** What the app was closed over before the server knew of it. */
function* resendPendingChanges(): SagaGenerator {
  const { auth, bookmark } = yield* select((state) => state);
  if (!isSignedOn(auth) || !bookmark.pendingChanges.length) return;
  yield* put(BookmarkActions.revertPendingChanges());
  for (const change of bookmark.pendingChanges) yield* put({ ...change });
}

/** At the start, and whenever the reader comes back to the first tab. */
function* requestIdsOnHome(): SagaGenerator {
  yield* resendPendingChanges();
  while (true) {
    yield* requestIdsIfSignedIn();
    yield* waitForHome(false);
    yield* waitForHome(true);
  }
}

function* waitForHome(seen: boolean): SagaGenerator {
  const isSeen = () =>
    select(({ navigation }) => navigation.currentRouteName === BottomTabRoutes.Home);
  while ((yield* isSeen()) !== seen) yield* take(NavigationActions.navigationChanged);
}

export const bookmarkSagas = [
  ...localChangeSagas,
  ...cancelOn(
    'ssoLogout',
    runInSequence(
      takeEvery(getBookmarkArticleIds, fetchBookmarkIds),
      takeEvery(addBookmarkArticles, sendAddedBookmarks),
      takeEvery(removeBookmarkArticles, sendRemovedBookmarks),
      takeEvery(removeAllBookmarkArticles, sendRemovedBookmarks),
    ),
  ),
  takeLatest(StartupActions.startup, requestIdsOnHome),
  // Not on `authLogIn`: the token is in the store only now.
  takeLatest(AuthActions.updateAuthToken, requestIdsIfSignedIn),
  takeLatest(SessionActions.memberArrived, loadMemberBookmarks),
  takeLatest(SessionActions.clearSession, () => put(BookmarkActions.clearBookmarkArticles())),
];
