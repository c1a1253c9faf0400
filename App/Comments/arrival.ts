import { getAccountId } from '@/Account';
import type { ActionOf } from '@/Store/action';
import { delay, put, race, type Steps, select, take } from '@/Store/effects';
import { signOuts } from '@/Store/slice';
import type { StoreState } from '@/Store/state';
import { CommentActions } from './CommentRedux';
import type { CommentRenderObject } from './CommentRenderObject';
import { commentIdsSelector, commentSelector } from './CommentSelectors';
import { isOwnComment } from './isOwnComment';
import { loadThread } from './loadThread';

/*
 * The service may have taken a comment whose answer got lost. Then it stands in the thread: a new one of the
 * reader's own with this text.
 */

type Sent = ActionOf<typeof CommentActions.addCommentRequest>;
type Known = StoreState['comments']['commentMap'];

/** What has turned up since all that was `known`. */
const arrived =
  ({ article, content }: Sent, known: Known) =>
  (state: StoreState) => {
    const accountId = getAccountId(state.auth);
    const found = state.comments.commentMap.find(
      (comment) =>
        comment.articleId === article.articleId &&
        !known.has(comment.id) &&
        isOwnComment({ ...comment, replies: [] }, accountId) &&
        comment.message.trim() === content.trim(),
    );
    return found && commentSelector(state)(found.id);
  };

/** Looks as far down as the reader has read: what he answers may stand there. */
export function* lookForComment(sent: Sent, known: Known): Steps<CommentRenderObject | undefined> {
  const { length } = (yield* select(commentIdsSelector))(sent.article.articleId);
  yield* loadThread(sent.article, Math.max(length, FEWEST) + 1);
  return yield* select(arrived(sent, known));
}

const FEWEST = 3;

/** In milliseconds. */
const PAUSES = [5000, 15_000, 60_000];

/** A slow service may take it later. Its words go as soon as it is seen, unless they are sent again before. */
export function* awaitComment(sent: Sent, known: Known): Steps {
  const endings = Object.values(signOuts).map((type) => ({ type }));
  for (const pause of PAUSES) {
    const { isOver } = yield* race({
      isDue: delay(pause),
      isOver: take(CommentActions.addCommentRequest, ...endings),
    });
    if (isOver) return;
    if (yield* lookForComment(sent, known))
      return yield* put(CommentActions.commentArrived(sent.article.articleId, sent.content));
  }
}
