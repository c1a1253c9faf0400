import { parseResponse } from '@/Backend/client';
import { collectActionsDuring } from '@/Store/collectActionsDuring';
import { put, type SagaGenerator, select } from '@/Store/effects';
import { commentApi, getResultCode } from './CommentApi';
import { CommentActions } from './CommentRedux';
import type { CommentArticle } from './CommentRenderObject';
import { threadUrlSelector } from './CommentSelectors';
import { renderGetCommentResponse } from './CommentTransforms';

/** The requested page may not include these changes yet, so the reducer applies them again. */
const replayedActions = [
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
 * Loads a page of a thread into the store: without `loadMoreKey` the first page. Returns the error if it
 * fails.
 */
export function* loadThread(
  article: CommentArticle,
  pageSize: number,
  loadMoreKey: string | null = null,
): SagaGenerator<Failure | undefined> {
  const threadUrl = (yield* select(threadUrlSelector))(article);
  const request = commentApi.getComments(article, pageSize, loadMoreKey);
  const [response, since] = yield* collectActionsDuring(request, ...replayedActions);
  // The thread's URL has changed meanwhile, so this page belongs to another thread. Retry here: an open
  // thread is refetched anyway, but the search for a posted comment is not.
  if (threadUrl !== (yield* select(threadUrlSelector))(article)) {
    return yield* loadThread(article, pageSize);
  }
  const code = getResultCode(response) ?? 'P0000';
  if (code === 'P0000') {
    const page = parseResponse(response, renderGetCommentResponse(article.articleId));
    if (page.ok) {
      yield* put(
        CommentActions.commentListSuccess(article, page.data, loadMoreKey === null, since),
      );
      return;
    }
  }
  return { code, problem: response.problem ?? code };
}
