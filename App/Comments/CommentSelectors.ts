import type { StoreState } from '@/Store/state';
import type { CommentListState, StoredComment } from './CommentRedux';
import type { CommentRenderObject } from './CommentRenderObject';

type Held = StoreState['comments']['commentMap'];

const listOf =
  <Value>(read: (list: CommentListState) => Value, withoutList: Value) =>
  ({ comments }: StoreState) =>
  (articleId: string): Value => {
    const list = comments.articleComments.get(articleId);
    return list ? read(list) : withoutList;
  };

export const commentCountSelector = listOf(({ count }) => count, 0);
export const isFetchingCommentsSelector = listOf((list) => list.isFetchingComments, false);
export const isEndOfCommentsSelector = listOf(({ isEndOfComments }) => isEndOfComments, false);
export const newCommentIdSelector = listOf(({ newCommentId }) => newCommentId, null);

/** The comments that stand below an article itself. One that has not changed is the same object as before. */
export const commentsSelector =
  ({ comments }: StoreState) =>
  (articleId: string): readonly CommentRenderObject[] => {
    const { commentIds = none } = comments.articleComments.get(articleId) ?? {};
    return shown(comments.commentMap, commentIds);
  };

const none: readonly string[] = [];

const lists = new WeakMap<readonly string[], readonly CommentRenderObject[]>();
const single = new WeakMap<StoredComment, CommentRenderObject>();

function shown(held: Held, ids: readonly string[]): readonly CommentRenderObject[] {
  const before = lists.get(ids);
  const now = ids.flatMap((id) => {
    const stored = held.get(id);
    return stored ? [show(held, stored)] : [];
  });
  if (before?.length === now.length && now.every((comment, at) => comment === before[at]))
    return before;
  lists.set(ids, now);
  return now;
}

function show(held: Held, stored: StoredComment): CommentRenderObject {
  const replies = shown(held, stored.replies);
  const before = single.get(stored);
  if (before?.replies === replies) return before;
  const comment = { ...stored, replies };
  single.set(stored, comment);
  return comment;
}
