import { defaultWebHostSelector } from '@/Backend/AppConfigSelectors';
import { getArticleUrlById } from '@/Backend/webUrls';
import type { StoreState } from '@/Store/state';
import type { CommentListState, StoredComment } from './CommentRedux';
import type { CommentArticle, CommentRenderObject } from './CommentRenderObject';

/** Returns the URL that identifies a thread in the API. The URL can change when the app config loads. */
export const threadUrlSelector =
  (state: StoreState) =>
  ({ articleId, commentUrl }: CommentArticle) =>
    commentUrl ?? getArticleUrlById(articleId, defaultWebHostSelector(state));

const createListSelector =
  <Value>(select: (list: CommentListState) => Value, withoutList: Value) =>
  ({ comments }: StoreState) =>
  (articleId: string): Value => {
    const list = comments.articleComments.get(articleId);
    return list ? select(list) : withoutList;
  };

const noIds: readonly string[] = [];

/** Returns the ids of the comments in display order, without replies. */
export const commentIdsSelector = createListSelector(({ commentIds }) => commentIds, noIds);
export const commentCountSelector = createListSelector(({ count }) => count, 0);
export const isFetchingCommentsSelector = createListSelector(
  (list) => list.isFetchingComments,
  false,
);
export const isCommentReloadSelector = createListSelector(({ isReload }) => isReload, true);
export const isEndOfCommentsSelector = createListSelector(
  ({ isEndOfComments }) => isEndOfComments,
  false,
);
export const commentProblemSelector = createListSelector(({ problem }) => problem, null);
export const newCommentIdSelector = createListSelector(({ newCommentId }) => newCommentId, null);

/** True only after the server has confirmed that the thread is empty. */
export const isNoCommentSelector =
  (state: StoreState) =>
  (articleId = '') =>
    isEndOfCommentsSelector(state)(articleId) && commentIdsSelector(state)(articleId).length === 0;

/** True if the comments failed to load and no earlier response is stored. */
export const isCommentLoadErrorSelector = createListSelector(
  ({ problem, count, isEndOfComments }) => problem !== null && !(count > 0) && !isEndOfComments,
  false,
);

const renderObjects = new WeakMap<StoredComment, CommentRenderObject>();

/** Returns a comment with its replies. Returns the same object until the comment or a reply changes. */
export const commentSelector =
  (state: StoreState) =>
  (id: string): CommentRenderObject | undefined => {
    const stored = state.comments.commentMap.get(id);
    if (!stored) return;
    const replies = stored.replies.flatMap((reply) => commentSelector(state)(reply) ?? []);
    const previous = renderObjects.get(stored);
    if (previous && replies.every((reply, at) => reply === previous.replies[at])) return previous;
    const comment = { ...stored, replies };
    renderObjects.set(stored, comment);
    return comment;
  };
