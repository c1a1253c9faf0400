import { isSignedOn, untilProfileIsHere } from '@/Account';
import {
  defaultCommentCountSelector,
  defaultCommentLoadMoreCountSelector,
} from '@/Backend/AppConfigSelectors';
import { readAnswer } from '@/Backend/client';
import { fields } from '@/Backend/read';
import type { Action, ActionOf } from '@/Store/action';
import { put, type Steps, select } from '@/Store/effects';
import { every, inTurnBy, latestBy } from '@/Store/worker';
import { commentApi, isRefused, resultCode } from './CommentApi';
import { CommentActions } from './CommentRedux';
import { renderCommentObject, renderGetCommentResponse } from './CommentTransforms';
import { showPending } from './pending';
import { tellCode } from './resultCodes';

const {
  commentListRequest,
  commentListSuccess,
  commentListFailure,
  likeCommentRequest,
  likeCommentFailure,
  unlikeCommentRequest,
  unlikeCommentFailure,
  addCommentRequest,
  addCommentSuccess,
  keepUnsentComment,
} = CommentActions;

function* getComments({
  article,
  reload,
  atLeast = 0,
}: ActionOf<typeof commentListRequest>): Steps {
  const { articleId } = article;
  const list = yield* select(({ comments }) => comments.articleComments.get(articleId));
  const loadMoreKey = reload ? null : list?.loadMoreKey;
  const pageSize = yield* select(
    loadMoreKey ? defaultCommentLoadMoreCountSelector : defaultCommentCountSelector,
  );
  const size = Math.max(pageSize, atLeast);
  const response = yield* commentApi.getComments(article, size, loadMoreKey);
  const code = resultCode(response) ?? 'P0000';
  if (code === 'P0000') {
    const page = readAnswer(response, renderGetCommentResponse(articleId));
    if (page.ok) return yield* put(commentListSuccess(article, page.data, reload));
  }
  yield* put(commentListFailure(article));
  yield* tellCode(code);
}

type Liking = ActionOf<typeof likeCommentRequest>;

/** What the service holds of a comment whose like was refused while the next tap was waiting already. */
const heldLikes = new Map<string, boolean>();

const sendLike = (isLike: boolean) =>
  function* ({ comment }: Liking, waiting: readonly Action[]): Steps {
    const { id, userId } = comment;
    yield* untilProfileIsHere();
    // What a member has liked is not sent once he is signed out.
    if (!isSignedOn(yield* select(({ auth }) => auth))) return;
    const response = isLike
      ? yield* commentApi.likeComment(id, userId)
      : yield* commentApi.unlikeComment(id);
    const code = resultCode(response) ?? '';
    // The second codes say that it is so already.
    const isDone = response.ok && ['P0000', isLike ? 'P0012' : 'P0013'].includes(code);
    const isHeld = isDone ? isLike : (heldLikes.get(id) ?? comment.liked);
    if (waiting.length) heldLikes.set(id, isHeld);
    else {
      heldLikes.delete(id);
      if (isHeld !== isLike)
        yield* put(isLike ? likeCommentFailure(comment) : unlikeCommentFailure(comment));
    }
    if (!isDone) yield* tellCode(code);
  };

/** Taken, but seen by others only once somebody has approved it. */
export const awaitingApproval = ['P0022', 'P0023'];

function* addComment(action: ActionOf<typeof addCommentRequest>): Steps {
  const { article, content, replyComment } = action;
  const { articleId } = article;
  const end = yield* showPending({
    type: replyComment ? 'pendingReply' : 'pendingComment',
    comment: replyComment,
  });
  yield* untilProfileIsHere();
  const response = yield* commentApi.addComment(article, content, replyComment);
  const code = resultCode(response) ?? '';
  const isAwaitingApproval = awaitingApproval.includes(code);

  if (!response.ok || (code !== 'P0000' && !isAwaitingApproval)) {
    const isBack = yield* end(
      replyComment
        ? { type: 'reply', comment: replyComment, text: content }
        : { type: 'comment', text: content },
    );
    if (!isBack) yield* put(keepUnsentComment(articleId, { content, replyComment }));
    yield* tellCode(code);
    // Perhaps it was taken all the same: then the reader sees it there.
    if (!response.ok && !isRefused(response)) yield* put(commentListRequest(article, true));
    return;
  }

  const type = replyComment ? 'successReply' : 'successComment';
  if (isAwaitingApproval) {
    yield* end({ type });
    return yield* tellCode(code, 'SUCCESS');
  }
  const answer = readAnswer(response, fields({ comment: renderCommentObject(articleId) }));
  if (answer.ok) {
    const { comment } = answer.data;
    yield* put(addCommentSuccess(article, comment, replyComment));
    yield* end({ type, newComment: comment });
  } else {
    yield* put(commentListRequest(article, true));
    yield* end({ type });
  }
}

export const commentWorkers = [
  latestBy(
    commentListRequest,
    ({ article }) => article.articleId,
    getComments,
    (_, { article }) => commentListFailure(article),
  ),
  inTurnBy(
    ({ comment }: Liking) => comment.id,
    every(likeCommentRequest, sendLike(true)),
    every(unlikeCommentRequest, sendLike(false)),
  ),
  every(addCommentRequest, addComment),
];
