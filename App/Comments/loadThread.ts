import { parseResponse } from '@/Backend/client';
import { collectActionsDuring } from '@/Store/collectActionsDuring';
import { put, type SagaGenerator, select } from '@/Store/effects';
import { commentApi, getResultCode } from './CommentApi';
import { CommentActions } from './CommentRedux';
import type { CommentArticle } from './CommentRenderObject';
import { threadUrlSelector } from './CommentSelectors';
import { renderGetCommentResponse } from './CommentTransforms';

/** What the reader does with a thread while a page of it is on its way. */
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

/** Brings a page of a thread, the first one without a key. Tells why when it can't. */
export function* loadThread(
  article: CommentArticle,
  pageSize: number,
  loadMoreKey: string | null = null,
): SagaGenerator<Failure | undefined> {
  const threadUrl = (yield* select(threadUrlSelector))(article);
  const request = commentApi.getComments(article, pageSize, loadMoreKey);
  const [response, since] = yield* collectActionsDuring(request, ...replayedActions);
  // It has moved meanwhile: this is a page of another one. An open thread would be asked for anew, a lost comment not.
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
