import { AuthActions, isSignedOn, waitForProfile } from '@/Account';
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
import type { Typing } from './ArticleDetailAction';
import { awaitComment, lookForComment, seeArrivals } from './arrival';
import { commentApi, fateOf, isLost, resultCode } from './CommentApi';
import { CommentActions } from './CommentRedux';
import { renderCommentObject } from './CommentTransforms';
import { loadThread } from './loadThread';
import { showPending } from './pending';
import { tellCode } from './resultCodes';
import { tellFailure } from './tellFailure';
import { UnsentActions } from './UnsentRedux';
import { sendWords, writerOf } from './unsentWords';

const {
  commentListRequest,
  commentListSuccess,
  commentListFailure,
  likeCommentRequest,
  likeCommentFailure,
  unlikeCommentRequest,
  unlikeCommentFailure,
  likeAnswered,
  addCommentRequest,
  addCommentSuccess,
  commentLost,
} = CommentActions;

function* getComments({
  article,
  reload,
  isByItself,
}: ActionOf<typeof commentListRequest>): SagaGenerator {
  const { articleId } = article;
  const list = yield* select(({ comments }) => comments.articleComments.get(articleId));
  const loadMoreKey = reload ? null : list?.loadMoreKey;
  const pageSize = yield* select(
    loadMoreKey ? defaultCommentLoadMoreCountSelector : defaultCommentCountSelector,
  );
  const shown = reload && isByItself ? (list?.commentIds.length ?? 0) : 0;
  const failure = yield* loadThread(article, Math.max(pageSize, shown), loadMoreKey);
  if (!failure) return;
  yield* put(commentListFailure(article, failure.problem));
  if (!isByItself) yield* tellCode(failure.code);
}

type Liking = ActionOf<typeof likeCommentRequest>;

/** What the service holds of a comment whose like was refused while the next tap was waiting already. */
const heldLikes = new Map<string, boolean>();

const sendLike = (isLike: boolean) =>
  function* ({ comment }: Liking, waiting: readonly Action[]): SagaGenerator {
    const { id, userId } = comment;
    yield* waitForProfile();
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
      if (isHeld === isLike) yield* put(likeAnswered(comment, isLike));
      else yield* put(isLike ? likeCommentFailure(comment) : unlikeCommentFailure(comment));
    }
    if (!isDone) yield* tellFailure(response);
  };

type Adding = ActionOf<typeof addCommentRequest>;

const wordsOf = ({ content: text, replyComment: comment }: Adding): Typing =>
  comment ? { type: 'reply', comment, text } : { type: 'comment', text };

function* addComment(action: Adding, words: Typing): SagaGenerator {
  const { article, content, replyComment } = action;
  const { articleId } = article;
  const end = yield* showPending({
    type: replyComment ? 'pendingReply' : 'pendingComment',
    comment: replyComment,
  });
  yield* waitForProfile();
  const known = yield* select(({ comments }) => comments.commentMap);
  const response = yield* commentApi.addComment(article, content, replyComment);
  const fate = fateOf(response);
  const type = replyComment ? 'successReply' : 'successComment';

  if (fate === 'refused') {
    const mayHaveArrived = isLost(response);
    const arrived = mayHaveArrived ? yield* lookForComment(action, known) : undefined;
    if (arrived) {
      yield* put(addCommentSuccess(article, arrived, replyComment));
      yield* end({ type, newComment: arrived });
      return;
    }
    yield* end(words);
    yield* tellFailure(response);
    if (mayHaveArrived) yield* put(commentLost(action, known));
    return;
  }

  if (fate === 'awaitingApproval') {
    yield* end({ type });
    return yield* tellCode(resultCode(response), 'SUCCESS');
  }
  const answer = parseResponse(response, fields({ comment: renderCommentObject(articleId) }));
  if (answer.ok) {
    const { comment } = answer.data;
    yield* put(addCommentSuccess(article, comment, replyComment));
    yield* end({ type, newComment: comment });
  } else {
    yield* put(commentListRequest(article, true, true));
    yield* end({ type });
  }
}

const adding = sendWords({
  articleId: ({ article }: Adding) => article.articleId,
  wordsOf,
  send: addComment,
});

/** Everybody reads the comments, but each with his own likes. */
function* getCommentsOfReader(request: ActionOf<typeof commentListRequest>): SagaGenerator {
  // Who has no token sees what guests see, until it comes.
  yield* fork(waitForProfile);
  const left = take(...logoutActions.ssoLogout);
  const { hasLeft } = yield* race({ answered: getComments(request), hasLeft: left });
  if (hasLeft) yield* put(request);
}

function* takeWriterBack(): SagaGenerator {
  yield* put(UnsentActions.writerReturned(yield* select(writerOf)));
}

export const commentSagas = [
  takeLatestBy(
    commentListRequest,
    ({ article }) => article.articleId,
    getCommentsOfReader,
    (error, { article }) => commentListFailure(article, String(error)),
  ),
  takeEvery(commentListSuccess, seeArrivals),
  ...cancelOn(
    'ssoLogout',
    runInSequenceBy(
      ({ comment }: Liking) => comment.id,
      takeEvery(likeCommentRequest, sendLike(true)),
      takeEvery(unlikeCommentRequest, sendLike(false)),
    ),
    takeEvery(addCommentRequest, adding),
    takeEvery(commentLost, awaitComment),
  ),
  takeEvery(AuthActions.authLogout, () => call(() => heldLikes.clear())),
  // Not on `authLogIn`: the token is in the store only now.
  takeEvery(AuthActions.updateAuthToken, takeWriterBack),
];
