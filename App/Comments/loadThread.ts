import { parseResponse } from '@/Backend/client';
import { collectActionsDuring } from '@/Store/collectActionsDuring';
import { put, type SagaGenerator, select } from '@/Store/effects';
import { commentApi, getResultCode } from './CommentApi';
import { CommentActions } from './CommentRedux';
import type { CommentArticle } from './CommentRenderObject';
import { threadUrlSelector } from './CommentSelectors';
import { renderGetCommentResponse } from './CommentTransforms';
import { DraftActions } from './DraftRedux';

/** The reducer repeats these actions on a loaded page if they were dispatched while the page was loading. */
const replayableActions = [
  CommentActions.likeCommentRequest,
  CommentActions.likeCommentFailure,
  CommentActions.unlikeCommentRequest,
  CommentActions.unlikeCommentFailure,
  CommentActions.likeConfirmed,
  CommentActions.addCommentSuccess,
  CommentActions.didDisplayNewComment,
];

type Failure = { code: string; problem: string };

/**
 * Loads a page of a thread, or the first page if `loadMoreKey` is null. Also clears the user's draft if the page contains
 * it as a new comment. Returns the error, if any.
 */
export function* loadThread(
  article: CommentArticle,
  pageSize: number,
  loadMoreKey: string | null = null,
): SagaGenerator<Failure | undefined> {
  const threadUrl = (yield* select(threadUrlSelector))(article);
  const request = commentApi.getComments(article, pageSize, loadMoreKey);
  const [response, actionsToReplay] = yield* collectActionsDuring(request, ...replayableActions);
  // The thread's URL has changed during the request, so load the comments of the new URL instead.
  if (threadUrl !== (yield* select(threadUrlSelector))(article)) {
    return yield* loadThread(article, pageSize);
  }
  const code = getResultCode(response) ?? 'P0000';
  if (code === 'P0000') {
    const page = parseResponse(response, renderGetCommentResponse(article.articleId));
    if (page.ok) {
      const { commentMap } = yield* select((state) => state.comments);
      const comments = page.data.comments.flatMap((comment) => [comment, ...comment.replies]);
      yield* put(DraftActions.newCommentsLoaded(comments.filter(({ id }) => !commentMap.has(id))));
      yield* put(
        CommentActions.commentListSuccess(
          article,
          page.data,
          loadMoreKey === null,
          actionsToReplay,
        ),
      );
      return;
    }
  }
  return { code, problem: response.problem ?? code };
}
