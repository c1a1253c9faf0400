import { getSignOnId } from '@/Account';
import type { ActionOf } from '@/Store/action';
import { delay, put, race, type Steps, select, take } from '@/Store/effects';
import type { StoreState } from '@/Store/state';
import { CommentActions, type Sent } from './CommentRedux';
import type { CommentRenderObject } from './CommentRenderObject';
import { commentIdsSelector, commentSelector } from './CommentSelectors';
import { isOwnComment } from './isOwnComment';
import { loadThread } from './loadThread';
import { writerOf } from './unsentWords';

/*
 * The service may have taken a comment whose answer got lost. Then it stands in the thread: a new one of the
 * reader's own with this text.
 */

type Known = StoreState['comments']['commentMap'];

/** What has turned up since all that was `known`. */
const arrived =
  ({ article, content }: Sent, known: Known) =>
  (state: StoreState) => {
    const accountId = getSignOnId(state.auth);
    const found = state.comments.commentMap.find(
      (comment) =>
        comment.articleId === article.articleId &&
        isNewTo(known, comment) &&
        isOwnComment({ ...comment, replies: [] }, accountId) &&
        comment.message.trim() === content.trim(),
    );
    return found && commentSelector(state)(found.id);
  };

/** He may have written the same long ago, further down than he has read. */
const isNewTo = (
  known: Known,
  { id, articleId, createdAt }: Omit<CommentRenderObject, 'replies'>,
) =>
  !known.has(id) &&
  !known.some((one) => one.articleId === articleId && Number(one.createdAt) > Number(createdAt));

/** Looks as far down as the reader has read: what he answers may stand there. */
export function* lookForComment(sent: Sent, known: Known): Steps<CommentRenderObject | undefined> {
  const { length } = (yield* select(commentIdsSelector))(sent.article.articleId);
  yield* loadThread(sent.article, Math.max(length, FEWEST) + 1);
  return yield* select(arrived(sent, known));
}

const FEWEST = 3;

/** A slow service may take it later. Its words go as soon as it is seen, unless he sends something else before. */
export function* awaitComment({ sent, known }: ActionOf<typeof CommentActions.commentLost>): Steps {
  const { article, content } = sent;
  const { isHere } = yield* race({
    isHere: turnsUp(sent, known),
    looks: keepLooking(sent, known),
    next: sentNext(article.articleId),
  });
  if (isHere)
    yield* put(CommentActions.commentArrived(article.articleId, yield* select(writerOf), content));
}

function* turnsUp(sent: Sent, known: Known): Steps<true> {
  while (!(yield* select(arrived(sent, known)))) yield* take(CommentActions.commentListSuccess);
  return true;
}

/** In milliseconds. */
const FIRST_PAUSE = 5000;

function* keepLooking(sent: Sent, known: Known): Steps<never> {
  for (let pause = FIRST_PAUSE; ; pause *= 3) {
    yield* delay(pause);
    yield* lookForComment(sent, known);
  }
}

function* sentNext(articleId: string): Steps {
  let next: Sent;
  do next = yield* take(CommentActions.addCommentRequest);
  while (next.article.articleId !== articleId);
}
