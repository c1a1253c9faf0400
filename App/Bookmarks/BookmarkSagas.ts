import { AuthActions, isSignedOn, SessionActions, vxProfileApi } from '@/Account';
import { readAnswer } from '@/Backend/client';
import { vxkMemberApi } from '@/Backend/clients';
import { type ApiResponse, isUnanswered } from '@/Backend/http';
import { fields, id, list, optional, text } from '@/Backend/read';
import { signOn } from '@/Backend/signOn';
import { ToastrActions } from '@/Components/Toasts/ToastrRedux';
import { t } from '@/I18n/translator';
import { getItemsAction, getListFromState } from '@/Lists';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import { BottomTabRoutes } from '@/Navigation/route';
import type { Action, ActionOf } from '@/Store/action';
import { put, type Steps, select, take } from '@/Store/effects';
import { StartupActions } from '@/Store/StartupRedux';
import { endedBy, every, inTurn, latest } from '@/Store/worker';
import { BookmarkActions, type BookmarkParam } from './BookmarkRedux';
import { listParams } from './BookmarkSelectors';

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
  every(addBookmarkArticles, ({ bookmarkParams }) =>
    put(BookmarkActions.updateBookmarkAddArticles(bookmarkParams)),
  ),
  every(removeBookmarkArticles, ({ bookmarkParams }) =>
    put(BookmarkActions.updateBookmarkRemoveArticles(bookmarkParams)),
  ),
  every(removeAllBookmarkArticles, () => put(BookmarkActions.clearBookmarkArticles())),
];

const readIds = fields({
  result: fields({
    account: fields({
      bookmarks: optional(list(fields({ id, articleUrl: optional(text, '') })), []),
    }),
  }),
});

function* fetchIds(_: Action, waiting: readonly Action[]): Steps {
  const answer = readAnswer(yield* vxProfileApi.getProfile(), readIds);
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

function* sendAdded(change: Change, waiting: readonly Action[]): Steps {
  const { bookmarkParams } = change;
  const refused: BookmarkParam[] = [];
  let failure: ApiResponse | undefined;
  for (const bookmark of bookmarkParams) {
    const response = yield* vxkMemberApi.addBookmark(bookmark);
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
  yield* respondToChange(change, waiting);
}

function* sendRemoved(change: Change, waiting: readonly Action[]): Steps {
  const { bookmarkParams } = change;
  // There are none to send where the list shows what the profile does not know: nothing is deleted then.
  const response = bookmarkParams.length
    ? yield* vxkMemberApi.removeBookmark(bookmarkParams)
    : undefined;
  if (!response || !isDone(response)) {
    const undone = unchangedSince(bookmarkParams, waiting);
    yield* put(BookmarkActions.restoreBookmarkArticles(undone));
    yield* tellOfFailure(response);
  }
  yield* respondToChange(change, waiting);
}

const isDone = (response: ApiResponse) => response.ok && !signOn.isRefused(response);

/** What the reader has changed again is as he wants it now. */
const unchangedSince = (bookmarkParams: readonly BookmarkParam[], waiting: readonly Action[]) => {
  const changed = waiting.filter(isChange).flatMap((change) => change.bookmarkParams);
  return bookmarkParams.filter(
    ({ articleId }) => !changed.some((one) => one.articleId === articleId),
  );
};

/** What may have been done is not said to have failed: the list that comes anew tells. */
function tellOfFailure(response?: ApiResponse) {
  const mayHaveArrived = response && isUnanswered(response);
  return put(
    ToastrActions.addToast(t(mayHaveArrived ? 'mayHaveArrived' : 'errorHappenRetry'), 'ERROR'),
  );
}

function* respond(waiting: readonly Action[]): Steps {
  if (!waiting.length) yield* put(BookmarkActions.apiRespond());
}

/** After the last change, a list that the reader has seen is asked for anew, and the ids with it. */
function* respondToChange(change: Change, waiting: readonly Action[]): Steps {
  yield* put(BookmarkActions.changeAnswered(change));
  yield* respond(waiting);
  const { listItemInfos } = yield* select((state) => getListFromState(state, listParams));
  const request = getItemsAction(listParams, null);
  if (request && listItemInfos.length && !waiting.some(isChange)) yield* put(request);
}

function* askForMember(): Steps {
  if (isSignedOn(yield* select(({ auth }) => auth))) yield* put(getBookmarkArticleIds());
}

const readOfMember = list(fields({ articleId: id, articleUrl: optional(text, '') }));

/** The member service knows some too; the others count where the reader has both. */
function* takeOfMember({ bookmarks }: ActionOf<typeof SessionActions.memberArrived>): Steps {
  const known = readOfMember(bookmarks);
  if (known.length) yield* put(BookmarkActions.updateBookmarkArticles(known));
  yield* askForMember();
}

/** What the app was closed over before the server knew of it. */
function* sendUnsent(): Steps {
  const { auth, bookmark } = yield* select((state) => state);
  if (!isSignedOn(auth) || !bookmark.unsent.length) return;
  yield* put(BookmarkActions.takeBackUnsent());
  for (const change of bookmark.unsent) yield* put({ ...change });
}

/** At the start, and whenever the reader comes back to the first tab. */
function* askAtHome(): Steps {
  yield* sendUnsent();
  while (true) {
    yield* askForMember();
    yield* untilHomeIs(false);
    yield* untilHomeIs(true);
  }
}

function* untilHomeIs(seen: boolean): Steps {
  const isSeen = () =>
    select(({ navigation }) => navigation.currentRouteName === BottomTabRoutes.Home);
  while ((yield* isSeen()) !== seen) yield* take(NavigationActions.navigationChanged);
}

export const bookmarkWorkers = [
  ...changeHere,
  ...endedBy(
    'signOnEnd',
    inTurn(
      every(getBookmarkArticleIds, fetchIds),
      every(addBookmarkArticles, sendAdded),
      every(removeBookmarkArticles, sendRemoved),
      every(removeAllBookmarkArticles, sendRemoved),
    ),
  ),
  latest(StartupActions.startup, askAtHome),
  // Not on `authLogIn`: the token is in the store only now.
  latest(AuthActions.updateAuthToken, askForMember),
  latest(SessionActions.memberArrived, takeOfMember),
  latest(SessionActions.clearSession, () => put(BookmarkActions.clearBookmarkArticles())),
];
