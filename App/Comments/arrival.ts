import { getSignOnId } from '@/Account';
import type { ActionOf } from '@/Store/action';
import { delay, put, race, type SagaGenerator, select, take } from '@/Store/effects';
import type { StoreState } from '@/Store/state';
import { CommentActions, type Sent, type StoredComment } from './CommentRedux';
import type { CommentRenderObject } from './CommentRenderObject';
import { commentIdsSelector, commentSelector } from './CommentSelectors';
import { isOwnComment } from './isOwnComment';
import { loadThread } from './loadThread';
import { articleIdOf, UnsentActions } from './UnsentRedux';
import { writerOf } from './unsentWords';

/*
 * The service may have taken a comment whose answer got lost. Then it stands in the thread: a new one of the
 * reader's own with this text.
 */

type Known = StoreState['comments']['commentMap'];

/** A comment of his with this text, of those that are new. */
const arrived =
  (articleId: string, content: string, isNew: (comment: StoredComment) => boolean) =>
  (state: StoreState) => {
    const accountId = getSignOnId(state.auth);
    const found = state.comments.commentMap.find(
      (comment) =>
        comment.articleId === articleId &&
        isNew(comment) &&
        isOwnComment(comment, accountId) &&
        comment.message.trim() === content.trim(),
    );
    return found && commentSelector(state)(found.id);
  };

/** What has turned up since all that was `known`. */
const arrivedSince = ({ article, content }: Sent, known: Known) =>
  arrived(article.articleId, content, (comment) => isNewTo(known, comment));

/** He may have written the same long ago, further down than he has read. */
const isNewTo = (known: Known, { id, articleId, createdAt }: StoredComment) =>
  !known.has(id) &&
  !known.some((one) => one.articleId === articleId && Number(one.createdAt) > Number(createdAt));

/** Looks as far down as the reader has read: what he answers may stand there. */
export function* lookForComment(
  sent: Sent,
  known: Known,
): SagaGenerator<CommentRenderObject | undefined> {
  const { length } = (yield* select(commentIdsSelector))(sent.article.articleId);
  yield* loadThread(sent.article, Math.max(length, FEWEST) + 1);
  return yield* select(arrivedSince(sent, known));
}

const FEWEST = 3;

/** A slow service may take it later. Its words go as soon as it is seen, unless he sends something else before. */
export function* awaitComment({
  sent,
  known,
}: ActionOf<typeof CommentActions.commentLost>): SagaGenerator {
  const { article, content } = sent;
  const { isHere } = yield* race({
    isHere: turnsUp(sent, known),
    looks: keepLooking(sent, known),
    next: sentNext(article.articleId),
  });
  if (isHere) yield* tellArrival(article.articleId, content);
}

function* tellArrival(articleId: string, content: string): SagaGenerator {
  yield* put(UnsentActions.wordsArrived(articleId, yield* select(writerOf), content));
  yield* put(CommentActions.commentArrived(articleId, content));
}

/** The app may have ended before it heard of them. */
export function* seeArrivals({
  article: { articleId },
}: ActionOf<typeof CommentActions.commentListSuccess>): SagaGenerator {
  const state = yield* select((whole) => whole);
  const writer = writerOf(state);
  for (const note of state.unsentWords.notes) {
    const { is, sentAfter, words } = note;
    if (is === 'onItsWay' || sentAfter === undefined || words.type === 'report') continue;
    if (note.writer !== writer || articleIdOf(note) !== articleId || !words.text) continue;
    const isHere = arrived(articleId, words.text, (one) => Number(one.createdAt) > sentAfter);
    if (isHere(state)) yield* tellArrival(articleId, words.text);
  }
}

function* turnsUp(sent: Sent, known: Known): SagaGenerator<true> {
  while (!(yield* select(arrivedSince(sent, known))))
    yield* take(CommentActions.commentListSuccess);
  return true;
}

/** In milliseconds. */
const FIRST_PAUSE = 5000;

function* keepLooking(sent: Sent, known: Known): SagaGenerator<never> {
  for (let pause = FIRST_PAUSE; ; pause *= 3) {
    yield* delay(pause);
    yield* lookForComment(sent, known);
  }
}

function* sentNext(articleId: string): SagaGenerator {
  let next: Sent;
  do next = yield* take(CommentActions.addCommentRequest);
  while (next.article.articleId !== articleId);
}
