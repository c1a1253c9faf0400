import { AuthActions, hasSsoSession, SessionActions, vxProfileApi } from '@/Account';
import { parseResponse } from '@/Backend/client';
import { vxkMemberApi } from '@/Backend/clients';
import { type ApiResponse, isConnectionError, isRequestOutcomeUnknown } from '@/Backend/http';
import { fields, id, list, optional, text } from '@/Backend/parsers';
import { ssoToken } from '@/Backend/ssoToken';
import { ToastrActions } from '@/Components/Toasts/ToastrRedux';
import { t } from '@/I18n/translator';
import { CommonListActions, createListRequestAction } from '@/Lists';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import { BottomTabRoutes } from '@/Navigation/route';
import type { Action, ActionOf } from '@/Store/action';
import { put, race, type SagaGenerator, select, take } from '@/Store/effects';
import { createRetryDelaySaga } from '@/Store/retryOnReconnect';
import { StartupActions } from '@/Store/StartupRedux';
import { cancelOn, runInSequence, takeEvery, takeLatest } from '@/Store/sagas';
import { BookmarkActions, type BookmarkParam } from './BookmarkRedux';
import { getBookmarkListLoadStatus, listParams } from './BookmarkSelectors';

const {
  getBookmarkArticleIds,
  addBookmarkArticles,
  removeBookmarkArticles,
  removeAllBookmarkArticles,
} = BookmarkActions;

type Change = ActionOf<typeof addBookmarkArticles>;

const changes = [addBookmarkArticles, removeBookmarkArticles, removeAllBookmarkArticles];
const isBookmarkChange = (action: Action): action is Change =>
  changes.some(({ type }) => type === action.type);

/** These sagas update the bookmarks in the store immediately. Other sagas send the changes to the server later. */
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

function* fetchBookmarkIds(_action: Action, queuedActions: readonly Action[]): SagaGenerator {
  const response = parseResponse(yield* vxProfileApi.getProfile(), parseIds);
  if (!response.ok) return yield* clearFetchingFlagIfIdle(queuedActions);
  // The response lacks the changes that are still queued. Request the bookmarks again after these changes.
  if (queuedActions.some(isBookmarkChange)) return yield* put(getBookmarkArticleIds());
  const { bookmarks } = response.data.result.account;
  yield* put(
    BookmarkActions.updateBookmarkArticles(
      bookmarks.map(({ id, articleUrl }) => ({ articleId: id, articleUrl })),
    ),
  );
  yield* put(BookmarkActions.getBookmarkArticleIdsSuccess());
}

function* sendAddedBookmarks(change: Change, queuedActions: readonly Action[]): SagaGenerator {
  const { bookmarkParams } = change;
  const rejected: BookmarkParam[] = [];
  let failure: ApiResponse | undefined;
  for (const bookmark of bookmarkParams) {
    const response = yield* sendRequestWithRetry(() => vxkMemberApi.addBookmark(bookmark));
    if (isSuccessful(response)) continue;
    rejected.push(bookmark);
    failure = response;
  }
  if (failure) {
    const toRemove = excludeQueuedBookmarks(rejected, queuedActions);
    yield* put(BookmarkActions.updateBookmarkRemoveArticles(toRemove));
    yield* showErrorToast(failure);
  } else {
    yield* put(ToastrActions.addToast(t('bookmarked'), 'SUCCESS'));
  }
  yield* finishSentBookmarkChange(change, queuedActions, failure);
}

function* sendRemovedBookmarks(change: Change, queuedActions: readonly Action[]): SagaGenerator {
  const { bookmarkParams } = change;
  const response = bookmarkParams.length
    ? yield* sendRequestWithRetry(() => vxkMemberApi.removeBookmark(bookmarkParams))
    : undefined;
  const unchanged = excludeQueuedBookmarks(bookmarkParams, queuedActions);
  if (response && isSuccessful(response)) {
    const ids = unchanged.map(({ articleId }) => articleId);
    yield* put(CommonListActions.removeEntries(listParams, ids));
  } else {
    yield* put(BookmarkActions.restoreBookmarkArticles(unchanged));
    if (mayHaveSucceeded(response)) yield* put(BookmarkActions.markDeletionUncertain());
    yield* showErrorToast(response);
  }
  yield* finishSentBookmarkChange(change, queuedActions, response);
}

/** The app stops retrying after this many errors in a row. Errors while the server is unreachable don't count. */
const MAX_FAILURES = 3;

/** Sends a request and retries it after connection errors. Retries are safe: repeated changes have no effect. */
function* sendRequestWithRetry(
  sendRequest: () => SagaGenerator<ApiResponse>,
): SagaGenerator<ApiResponse> {
  const waitForRetry = createRetryDelaySaga();
  let response = yield* sendRequest();
  for (let failures = 0; failures < MAX_FAILURES && isConnectionError(response.problem); ) {
    // Retry after a delay, or as soon as the app requests or changes bookmarks.
    yield* race({ retry: waitForRetry(), request: take(getBookmarkArticleIds, ...changes) });
    const isServerReachable = !isConnectionError((yield* vxkMemberApi.getBookmark(null)).problem);
    response = yield* sendRequest();
    failures = isServerReachable ? failures + 1 : 0;
  }
  return response;
}

const isSuccessful = (response: ApiResponse) => response.ok && !ssoToken.isRejected(response);

/** Returns the bookmarks that have no queued change. Queued changes are newer, so they must not be overwritten. */
const excludeQueuedBookmarks = (
  bookmarkParams: readonly BookmarkParam[],
  queuedActions: readonly Action[],
) => {
  const changed = queuedActions.filter(isBookmarkChange).flatMap((change) => change.bookmarkParams);
  return bookmarkParams.filter(
    ({ articleId }) => !changed.some((bookmark) => bookmark.articleId === articleId),
  );
};

const mayHaveSucceeded = (response?: ApiResponse) =>
  response !== undefined && isRequestOutcomeUnknown(response);

/** Shows an error toast. If the server may have processed the request, the toast says so. */
function showErrorToast(response?: ApiResponse) {
  const text = mayHaveSucceeded(response) ? 'mayHaveArrived' : 'errorHappenRetry';
  return put(ToastrActions.addToast(t(text), 'ERROR'));
}

function* clearFetchingFlagIfIdle(queuedActions: readonly Action[]): SagaGenerator {
  if (!queuedActions.length) yield* put(BookmarkActions.finishFetching());
}

/** Removes a change from `unsent` after its request has finished. Then reloads the bookmarks if necessary. */
function* finishSentBookmarkChange(
  change: Change,
  queuedActions: readonly Action[],
  response?: ApiResponse,
): SagaGenerator {
  yield* put(BookmarkActions.completeChange(change));
  yield* clearFetchingFlagIfIdle(queuedActions);
  const isOutcomeUnclear = mayHaveSucceeded(response);
  const isLast = !queuedActions.some(isBookmarkChange);
  const { isLoaded, isUpToDate } = yield* select(getBookmarkListLoadStatus);
  if (!isOutcomeUnclear && !(isLast && isLoaded)) return;
  const shouldReloadList = isLast && isLoaded && (isOutcomeUnclear || !isUpToDate);
  const listRequest = shouldReloadList ? createListRequestAction(listParams, null) : null;
  yield* put(listRequest ?? getBookmarkArticleIds());
}

function* requestBookmarkIdsIfSignedIn(): SagaGenerator {
  if (hasSsoSession(yield* select(({ auth }) => auth))) yield* put(getBookmarkArticleIds());
}

const parseMemberBookmarks = list(fields({ articleId: id, articleUrl: optional(text, '') }));

/** Stores the member profile's bookmarks. For users with an SSO session, the SSO profile's bookmarks replace them. */
function* storeMemberBookmarks({
  bookmarks,
}: ActionOf<typeof SessionActions.memberSignedIn>): SagaGenerator {
  const memberBookmarks = parseMemberBookmarks(bookmarks);
  if (memberBookmarks.length) yield* put(BookmarkActions.updateBookmarkArticles(memberBookmarks));
  yield* requestBookmarkIdsIfSignedIn();
}

/** Dispatches the changes again that the server had not confirmed when the app was closed. */
function* resendUnsentChanges(): SagaGenerator {
  const { auth, bookmark } = yield* select((state) => state);
  if (!hasSsoSession(auth) || !bookmark.unsent.length) return;
  yield* put(BookmarkActions.revertUnsentChanges());
  for (const change of bookmark.unsent) yield* put({ ...change });
}

/** Requests the bookmark IDs at startup and whenever the user returns to the Home tab. */
function* syncBookmarks(): SagaGenerator {
  yield* resendUnsentChanges();
  while (true) {
    yield* requestBookmarkIdsIfSignedIn();
    yield* waitForHomeFocusState(false);
    yield* waitForHomeFocusState(true);
  }
}

function* waitForHomeFocusState(isFocused: boolean): SagaGenerator {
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
  takeLatest(StartupActions.startup, syncBookmarks),
  // Use `updateAuthToken` instead of `authLogIn`: when `authLogIn` is dispatched, the store still lacks the new token.
  takeLatest(AuthActions.updateAuthToken, requestBookmarkIdsIfSignedIn),
  takeLatest(SessionActions.memberSignedIn, storeMemberBookmarks),
  takeLatest(SessionActions.clearSession, () => put(BookmarkActions.clearBookmarkArticles())),
];
