import { getSsoAccountId } from '@/Account';
import type { ActionOf } from '@/Store/action';
import { delay, put, race, type SagaGenerator, select, take } from '@/Store/effects';
import type { StoreState } from '@/Store/state';
import { CommentActions, type SentComment, type StoredComment } from './CommentRedux';
import type { CommentRenderObject } from './CommentRenderObject';
import { commentIdsSelector, commentSelector } from './CommentSelectors';
import { DraftActions, getDraftArticleId } from './DraftRedux';
import { getDraftOwnerId } from './drafts';
import { isOwnComment } from './isOwnComment';
import { loadThread } from './loadThread';

/* The server may post a comment although the app gets no response. So the app searches the thread for it. */

type KnownComments = StoreState['comments']['commentMap'];

/** Finds the user's new comment with this text. */
const findOwnComment =
  (articleId: string, content: string, isNew: (comment: StoredComment) => boolean) =>
  (state: StoreState) => {
    const accountId = getSsoAccountId(state.auth);
    const found = state.comments.commentMap.find(
      (comment) =>
        comment.articleId === articleId &&
        isNew(comment) &&
        isOwnComment(comment, accountId) &&
        comment.message.trim() === content.trim(),
    );
    return found && commentSelector(state)(found.id);
  };

/** Finds the sent comment. `knownComments`: the comments in the store before the user sent the comment. */
const findOwnNewComment = ({ article, content }: SentComment, knownComments: KnownComments) =>
  findOwnComment(article.articleId, content, (comment) => isNewComment(knownComments, comment));

/** Also compares the dates, because a later page can contain old comments that were not in the store. */
const isNewComment = (knownComments: KnownComments, { id, articleId, createdAt }: StoredComment) =>
  !knownComments.has(id) &&
  !knownComments.some(
    (comment) => comment.articleId === articleId && Number(comment.createdAt) > Number(createdAt),
  );

/** Refetches the thread and returns the comment if the server has posted it. */
export function* refetchPostedComment(
  sent: SentComment,
  knownComments: KnownComments,
): SagaGenerator<CommentRenderObject | undefined> {
  // Refetch all loaded comments, because the user's comment may be a reply to the last of them.
  const { length } = (yield* select(commentIdsSelector))(sent.article.articleId);
  yield* loadThread(sent.article, Math.max(length, MIN_COMMENTS) + 1);
  return yield* select(findOwnNewComment(sent, knownComments));
}

const MIN_COMMENTS = 3;

/** Polls the thread until the comment appears, then removes its draft. */
export function* removeDraftWhenPosted({
  sent,
  knownComments,
}: ActionOf<typeof CommentActions.commentOutcomeUnknown>): SagaGenerator {
  const { article, content } = sent;
  const { isPosted } = yield* race({
    isPosted: waitUntilCommentPosted(sent, knownComments),
    polling: pollThread(sent, knownComments),
    nextComment: waitUntilUserSendsComment(article.articleId),
  });
  if (isPosted) yield* removePostedDraft(article.articleId, content);
}

function* removePostedDraft(articleId: string, content: string): SagaGenerator {
  yield* put(DraftActions.draftFoundInThread(articleId, yield* select(getDraftOwnerId), content));
  yield* put(CommentActions.commentFoundInThread(articleId, content));
}

/** Removes drafts that remain because the OS killed the app after the server had posted the comment. */
export function* removePostedDrafts({
  article: { articleId },
}: ActionOf<typeof CommentActions.commentListSuccess>): SagaGenerator {
  const state = yield* select((rootState) => rootState);
  const owner = getDraftOwnerId(state);
  for (const entry of state.drafts.entries) {
    const { status, sentAfter, draft } = entry;
    if (status === 'sending' || sentAfter === undefined || draft.type === 'report') continue;
    if (entry.owner !== owner || getDraftArticleId(entry) !== articleId || !draft.text) continue;
    const findInThread = findOwnComment(
      articleId,
      draft.text,
      (comment) => Number(comment.createdAt) > sentAfter,
    );
    if (findInThread(state)) yield* removePostedDraft(articleId, draft.text);
  }
}

function* waitUntilCommentPosted(
  sent: SentComment,
  knownComments: KnownComments,
): SagaGenerator<true> {
  while (!(yield* select(findOwnNewComment(sent, knownComments))))
    yield* take(CommentActions.commentListSuccess);
  return true;
}

/** Delay until the first refetch of the thread, in milliseconds. Each further delay is three times as long. */
const FIRST_DELAY = 5000;

function* pollThread(sent: SentComment, knownComments: KnownComments): SagaGenerator<never> {
  for (let retryDelay = FIRST_DELAY; ; retryDelay *= 3) {
    yield* delay(retryDelay);
    yield* refetchPostedComment(sent, knownComments);
  }
}

function* waitUntilUserSendsComment(articleId: string): SagaGenerator {
  let next: SentComment;
  do next = yield* take(CommentActions.addCommentRequest);
  while (next.article.articleId !== articleId);
}
