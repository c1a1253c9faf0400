import { AuthActions, hasSsoSession, waitForProfile } from '@/Account';
import {
  defaultCommentCountSelector,
  defaultCommentLoadMoreCountSelector,
} from '@/Backend/AppConfigSelectors';
import { parseResponse } from '@/Backend/client';
import { fields } from '@/Backend/parsers';
import type { Action, ActionOf } from '@/Store/action';
import { call, fork, put, race, type SagaGenerator, select, take } from '@/Store/effects';
import { logoutActions } from '@/Store/logoutActions';
import { cancelOn, runInSequenceBy, takeEvery, takeLatestBy } from '@/Store/sagas';
import {
  commentApi,
  getCommentPublishStatus,
  getResultCode,
  isCommentOutcomeUnknown,
} from './CommentApi';
import type { CommentBarState } from './CommentBarState';
import { CommentActions } from './CommentRedux';
import { renderCommentObject } from './CommentTransforms';
import { DraftActions, getDraft, getDraftOwner } from './DraftRedux';
import { loadThread } from './loadThread';
import { showResultMessage } from './resultCodes';
import { sendDraftFromBar } from './sendDraft';
import { showCommentError } from './showCommentError';

const {
  commentListRequest,
  commentListFailure,
  likeCommentRequest,
  likeCommentFailure,
  unlikeCommentRequest,
  unlikeCommentFailure,
  likeConfirmed,
  addCommentRequest,
  addCommentSuccess,
} = CommentActions;

function* getComments({
  article,
  reload,
  isAutomatic,
}: ActionOf<typeof commentListRequest>): SagaGenerator {
  const { articleId } = article;
  const list = yield* select(({ comments }) => comments.articleComments.get(articleId));
  const loadMoreKey = reload ? null : list?.loadMoreKey;
  const pageSize = yield* select(
    loadMoreKey ? defaultCommentLoadMoreCountSelector : defaultCommentCountSelector,
  );
  const loadedCount = reload && isAutomatic ? (list?.commentIds.length ?? 0) : 0;
  const failure = yield* loadThread(article, Math.max(pageSize, loadedCount), loadMoreKey);
  if (!failure) return;
  yield* put(commentListFailure(article, failure.problem));
  if (!isAutomatic) yield* showResultMessage(failure.code);
}

type LikeAction = ActionOf<typeof likeCommentRequest>;

/** By comment id. The app shows the confirmed state again if the last of several queued likes fails. */
const confirmedLikes = new Map<string, boolean>();

const createLikeSaga = (isLike: boolean) =>
  function* ({ comment }: LikeAction, queuedActions: readonly Action[]): SagaGenerator {
    const { id, userId } = comment;
    yield* waitForProfile();
    // Don't send the like if the user has signed out while the profile was loading.
    if (!hasSsoSession(yield* select(({ auth }) => auth))) return;
    const response = isLike
      ? yield* commentApi.likeComment(id, userId)
      : yield* commentApi.unlikeComment(id);
    const code = getResultCode(response) ?? '';
    // P0012: the comment is already liked. P0013: the comment isn't liked. Treat these codes as success.
    const isAccepted = response.ok && ['P0000', isLike ? 'P0012' : 'P0013'].includes(code);
    const isLikedOnServer = isAccepted ? isLike : (confirmedLikes.get(id) ?? comment.liked);
    if (queuedActions.length) confirmedLikes.set(id, isLikedOnServer);
    else {
      confirmedLikes.delete(id);
      if (isLikedOnServer === isLike) yield* put(likeConfirmed(comment, isLike));
      else yield* put(isLike ? likeCommentFailure(comment) : unlikeCommentFailure(comment));
    }
    if (!isAccepted) yield* showCommentError(response);
  };

type AddCommentAction = ActionOf<typeof addCommentRequest>;

const sendComment = (action: AddCommentAction) =>
  sendDraftFromBar(action.article.articleId, action.draft, addComment(action));

function* addComment({
  article,
  draft,
}: AddCommentAction): SagaGenerator<CommentBarState | undefined> {
  yield* waitForProfile();
  const response = yield* commentApi.addComment(article, draft);
  const status = getCommentPublishStatus(response);
  const success = { type: draft.replyTo ? 'successReply' : 'successComment' } as const;

  if (status === 'failed') {
    yield* showCommentError(response);
    if (!isCommentOutcomeUnknown(response)) return;
    // If the server has posted the comment, loading the thread clears the draft.
    yield* getComments(commentListRequest(article, true, true));
    const { text } = yield* select((state) => getDraft(state, article.articleId));
    return text === '' ? success : undefined;
  }
  if (status === 'awaitingApproval') {
    yield* showResultMessage(getResultCode(response), 'SUCCESS');
    return success;
  }
  const parseNewComment = fields({ comment: renderCommentObject(article.articleId) });
  const result = parseResponse(response, parseNewComment);
  if (!result.ok) {
    yield* put(commentListRequest(article, true, true));
    return success;
  }
  const { comment: newComment } = result.data;
  yield* put(addCommentSuccess(article, newComment, draft.replyTo));
  return { ...success, newComment };
}

/**
 * Loads comments. Repeats the request if the user signs out meanwhile, because the response contains the
 * user's own likes.
 */
function* getCommentsAndRefetchOnLogout(
  request: ActionOf<typeof commentListRequest>,
): SagaGenerator {
  // Don't wait for the profile. Comments also load without its token: only the user's own likes are missing.
  yield* fork(waitForProfile);
  const logout = take(...logoutActions.ssoLogout);
  const { hasLoggedOut } = yield* race({ finished: getComments(request), hasLoggedOut: logout });
  if (hasLoggedOut) yield* put(request);
}

/** Deletes the user's drafts. When this saga starts, the user's id is still in the store. */
function* deleteDrafts(): SagaGenerator {
  yield* put(DraftActions.draftsDeleted(yield* select(getDraftOwner)));
}

export const commentSagas = [
  takeLatestBy(
    commentListRequest,
    ({ article }) => article.articleId,
    getCommentsAndRefetchOnLogout,
    (error, { article }) => commentListFailure(article, String(error)),
  ),
  ...cancelOn(
    'ssoLogout',
    runInSequenceBy(
      ({ comment }: LikeAction) => comment.id,
      takeEvery(likeCommentRequest, createLikeSaga(true)),
      takeEvery(unlikeCommentRequest, createLikeSaga(false)),
    ),
    takeEvery(addCommentRequest, sendComment),
  ),
  takeEvery(AuthActions.authLogout, () => call(() => confirmedLikes.clear())),
  takeEvery(AuthActions.signOut, deleteDrafts),
];
