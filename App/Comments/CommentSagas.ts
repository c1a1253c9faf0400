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
import type { CommentDraft } from './CommentBarState';
import { CommentActions } from './CommentRedux';
import { renderCommentObject } from './CommentTransforms';
import { DraftActions } from './DraftRedux';
import { createSendSaga, getDraftOwnerId } from './drafts';
import { loadThread } from './loadThread';
import { refetchPostedComment, removeDraftWhenPosted, removePostedDrafts } from './postedComments';
import { showResultMessage } from './resultCodes';
import { showCommentError } from './showCommentError';
import { showSendingInCommentBar } from './showSendingInCommentBar';

const {
  commentListRequest,
  commentListSuccess,
  commentListFailure,
  likeCommentRequest,
  likeCommentFailure,
  unlikeCommentRequest,
  unlikeCommentFailure,
  likeConfirmed,
  addCommentRequest,
  addCommentSuccess,
  commentOutcomeUnknown,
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

const toDraft = ({ content: text, replyComment: comment }: AddCommentAction): CommentDraft =>
  comment ? { type: 'reply', comment, text } : { type: 'comment', text };

function* addComment(action: AddCommentAction, draft: CommentDraft): SagaGenerator {
  const { article, content, replyComment } = action;
  const { articleId } = article;
  const finish = yield* showSendingInCommentBar({
    type: replyComment ? 'pendingReply' : 'pendingComment',
    comment: replyComment,
  });
  yield* waitForProfile();
  const knownComments = yield* select(({ comments }) => comments.commentMap);
  const response = yield* commentApi.addComment(article, content, replyComment);
  const status = getCommentPublishStatus(response);
  const type = replyComment ? 'successReply' : 'successComment';

  if (status === 'failed') {
    const isRequestOutcomeUnknown = isCommentOutcomeUnknown(response);
    const postedComment = isRequestOutcomeUnknown
      ? yield* refetchPostedComment(action, knownComments)
      : undefined;
    if (postedComment) {
      yield* put(addCommentSuccess(article, postedComment, replyComment));
      yield* finish({ type, newComment: postedComment });
      return;
    }
    yield* finish(draft);
    yield* showCommentError(response);
    if (isRequestOutcomeUnknown) yield* put(commentOutcomeUnknown(action, knownComments));
    return;
  }

  if (status === 'awaitingApproval') {
    yield* finish({ type });
    return yield* showResultMessage(getResultCode(response), 'SUCCESS');
  }
  const result = parseResponse(response, fields({ comment: renderCommentObject(articleId) }));
  if (result.ok) {
    const { comment } = result.data;
    yield* put(addCommentSuccess(article, comment, replyComment));
    yield* finish({ type, newComment: comment });
  } else {
    yield* put(commentListRequest(article, true, true));
    yield* finish({ type });
  }
}

const sendComment = createSendSaga({
  getArticleId: ({ article }: AddCommentAction) => article.articleId,
  toDraft,
  send: addComment,
});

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

function* resumeStoringDrafts(): SagaGenerator {
  yield* put(DraftActions.draftOwnerSignedIn(yield* select(getDraftOwnerId)));
}

export const commentSagas = [
  takeLatestBy(
    commentListRequest,
    ({ article }) => article.articleId,
    getCommentsAndRefetchOnLogout,
    (error, { article }) => commentListFailure(article, String(error)),
  ),
  takeEvery(commentListSuccess, removePostedDrafts),
  ...cancelOn(
    'ssoLogout',
    runInSequenceBy(
      ({ comment }: LikeAction) => comment.id,
      takeEvery(likeCommentRequest, createLikeSaga(true)),
      takeEvery(unlikeCommentRequest, createLikeSaga(false)),
    ),
    takeEvery(addCommentRequest, sendComment),
    takeEvery(commentOutcomeUnknown, removeDraftWhenPosted),
  ),
  takeEvery(AuthActions.authLogout, () => call(() => confirmedLikes.clear())),
  // `authLogIn` is dispatched too early: the store doesn't contain the new token yet.
  takeEvery(AuthActions.updateAuthToken, resumeStoringDrafts),
];
