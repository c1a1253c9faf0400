import { AuthActions, hasSsoSession, SessionActions, vxProfileApi } from '@/Account';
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
import { getBookmarkListStatus, listParams } from './BookmarkSelectors';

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

/** Change the list in the store immediately, even if other requests are still queued. */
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

function* fetchBookmarkIds(_: Action, queued: readonly Action[]): SagaGenerator {
  const response = parseResponse(yield* vxProfileApi.getProfile(), parseIds);
  if (!response.ok) return yield* finishFetchingIfIdle(queued);
  // The response lacks the changes that are still queued, so request the IDs again after them.
  if (queued.some(isChange)) return yield* put(getBookmarkArticleIds());
  const { bookmarks } = response.data.result.account;
  yield* put(
    BookmarkActions.updateBookmarkArticles(
      bookmarks.map(({ id, articleUrl }) => ({ articleId: id, articleUrl })),
    ),
  );
  yield* put(BookmarkActions.getBookmarkArticleIdsSuccess());
}

function* sendAddedBookmarks(change: Change, queued: readonly Action[]): SagaGenerator {
  const { bookmarkParams } = change;
  const rejected: BookmarkParam[] = [];
  let failure: ApiResponse | undefined;
  for (const bookmark of bookmarkParams) {
    const response = yield* sendWithRetry(() => vxkMemberApi.addBookmark(bookmark));
    if (isSuccessful(response)) continue;
    rejected.push(bookmark);
    failure = response;
  }
  if (failure) {
    const toRemove = excludeChangedSince(rejected, queued);
    yield* put(BookmarkActions.updateBookmarkRemoveArticles(toRemove));
    yield* showErrorToast(failure);
  } else {
    yield* put(ToastrActions.addToast(t('bookmarked'), 'SUCCESS'));
  }
  yield* completeAndRefresh(change, queued, failure);
}

function* sendRemovedBookmarks(change: Change, queued: readonly Action[]): SagaGenerator {
  const { bookmarkParams } = change;
  // `bookmarkParams` is empty if the user deletes all bookmarks before their IDs have loaded. Then there is nothing
  // to send.
  const response = bookmarkParams.length
    ? yield* sendWithRetry(() => vxkMemberApi.removeBookmark(bookmarkParams))
    : undefined;
  const unchanged = excludeChangedSince(bookmarkParams, queued);
  if (response && isSuccessful(response)) {
    const ids = unchanged.map(({ articleId }) => articleId);
    yield* put(CommonListActions.removeEntries(listParams, ids));
  } else {
    yield* put(BookmarkActions.restoreBookmarkArticles(unchanged));
    if (mayHaveSucceeded(response)) yield* put(BookmarkActions.markDeletionUncertain());
    yield* showErrorToast(response);
  }
  yield* completeAndRefresh(change, queued, response);
}

/**
 * The maximum number of connection errors in a row. Errors only count while the server responds to other requests.
 */
const MAX_FAILURES = 3;

/**
 * Retries after connection errors: adding or removing a bookmark twice is safe. Gives up after `MAX_FAILURES`,
 * otherwise a request that always fails would block all later changes.
 */
function* sendWithRetry(send: () => SagaGenerator<ApiResponse>): SagaGenerator<ApiResponse> {
  const waitForRetry = createRetryDelay();
  let response = yield* send();
  for (let failures = 0; failures < MAX_FAILURES && isConnectionError(response.problem); ) {
    // The retry delay grows during a long outage, so a new bookmark request also triggers the retry.
    yield* race({ retry: waitForRetry(), request: take(getBookmarkArticleIds, ...changes) });
    const isServerReachable = !isConnectionError((yield* vxkMemberApi.getBookmark(null)).problem);
    response = yield* send();
    failures = isServerReachable ? failures + 1 : 0;
  }
  return response;
}

const isSuccessful = (response: ApiResponse) => response.ok && !ssoToken.isRejected(response);

/** Returns the bookmarks that the user has not changed again, so that a later change is not overwritten. */
const excludeChangedSince = (
  bookmarkParams: readonly BookmarkParam[],
  queued: readonly Action[],
) => {
  const changed = queued.filter(isChange).flatMap((change) => change.bookmarkParams);
  return bookmarkParams.filter(
    ({ articleId }) => !changed.some((bookmark) => bookmark.articleId === articleId),
  );
};

const mayHaveSucceeded = (response?: ApiResponse) =>
  response !== undefined && isOutcomeUnknown(response);

/** If the outcome is unknown, the toast says so. `completeAndRefresh` then requests the actual state. */
function showErrorToast(response?: ApiResponse) {
  const text = mayHaveSucceeded(response) ? 'mayHaveArrived' : 'errorHappenRetry';
  return put(ToastrActions.addToast(t(text), 'ERROR'));
}

function* finishFetchingIfIdle(queued: readonly Action[]): SagaGenerator {
  if (!queued.length) yield* put(BookmarkActions.finishFetching());
}

/**
 * Removes the change from the unsent changes. Requests the bookmark IDs if the outcome of the change is unknown, or
 * after the last queued change if the list has been loaded. If that list may be outdated, it is reloaded together
 * with the IDs.
 */
function* completeAndRefresh(
  change: Change,
  queued: readonly Action[],
  response?: ApiResponse,
): SagaGenerator {
  yield* put(BookmarkActions.completeChange(change));
  yield* finishFetchingIfIdle(queued);
  const isOutcomeUnclear = mayHaveSucceeded(response);
  const isLast = !queued.some(isChange);
  const { isLoaded, isUpToDate } = yield* select(getBookmarkListStatus);
  if (!isOutcomeUnclear && !(isLast && isLoaded)) return;
  const shouldReloadList = isLast && isLoaded && (isOutcomeUnclear || !isUpToDate);
  const listRequest = shouldReloadList ? getItemsAction(listParams, null) : null;
  yield* put(listRequest ?? getBookmarkArticleIds());
}

function* requestIdsIfSignedIn(): SagaGenerator {
  if (hasSsoSession(yield* select(({ auth }) => auth))) yield* put(getBookmarkArticleIds());
}

const parseMemberBookmarks = list(fields({ articleId: id, articleUrl: optional(text, '') }));

/**
 * Stores the bookmarks from the member profile. If the user has an SSO session, the bookmarks from the SSO profile
 * replace them.
 */
function* loadMemberBookmarks({
  bookmarks,
}: ActionOf<typeof SessionActions.memberSignedIn>): SagaGenerator {
  const memberBookmarks = parseMemberBookmarks(bookmarks);
  if (memberBookmarks.length) yield* put(BookmarkActions.updateBookmarkArticles(memberBookmarks));
  yield* requestIdsIfSignedIn();
}

/** Sends the changes that an earlier session could not complete. */
function* resendUnsentChanges(): SagaGenerator {
  const { auth, bookmark } = yield* select((state) => state);
  if (!hasSsoSession(auth) || !bookmark.unsent.length) return;
  yield* put(BookmarkActions.revertUnsentChanges());
  for (const change of bookmark.unsent) yield* put({ ...change });
}

/** Requests the bookmark IDs at startup and whenever the user returns to the Home tab. */
function* requestIdsWhenHomeOpens(): SagaGenerator {
  yield* resendUnsentChanges();
  while (true) {
    yield* requestIdsIfSignedIn();
    yield* waitForHomeFocus(false);
    yield* waitForHomeFocus(true);
  }
}

function* waitForHomeFocus(isFocused: boolean): SagaGenerator {
  const isHomeFocused = () =>
    select(({ navigation }) => navigation.currentRouteName === BottomTabRoutes.Home);
  while ((yield* isHomeFocused()) !== isFocused) yield* take(NavigationActions.navigationChanged);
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
  takeLatest(StartupActions.startup, requestIdsWhenHomeOpens),
  // Not on `authLogIn`: the token is not in the store yet at that time.
  takeLatest(AuthActions.updateAuthToken, requestIdsIfSignedIn),
  takeLatest(SessionActions.memberSignedIn, loadMemberBookmarks),
  takeLatest(SessionActions.clearSession, () => put(BookmarkActions.clearBookmarkArticles())),
];
