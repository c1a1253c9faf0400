import { Map, OrderedMap } from 'immutable';
import type { Action } from '@/Store/action';
import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';
import type { CommentArticle, CommentRenderObject, CommentTarget } from './CommentRenderObject';
import type { CommentPage } from './CommentTransforms';
import type { Draft } from './DraftRedux';

/** A comment in the store, with the ids of its replies. */
export type StoredComment = Omit<CommentRenderObject, 'replies'> & { replies: readonly string[] };

/** The initial state of an article's comment thread. */
const initialListState = {
  isFetchingComments: false,
  /** Whether the last request was for the first page. */
  isReload: true,
  /** The error of the last request. Null after a successful request. */
  problem: null as string | null,
  isEndOfComments: false,
  /** Sent to the API to request the next page. */
  loadMoreKey: null as string | null,
  /** The id of the user's new comment. Reset to null when the screen has scrolled to the comment. */
  newCommentId: null as string | null,
  /** Ids of the comments in display order, without replies. */
  commentIds: [] as readonly string[],
  /** The number of comments, including the user's new ones. NaN if the server sends no count. */
  count: 0,
  /** The number of mounted pages that show this thread, including pages on covered screens. */
  openPages: 0,
};
export type CommentListState = typeof initialListState;

const CommentStateRecord = defineRecord('CommentStateRecord', {
  /** The comments and replies of all threads, by id. */
  commentMap: Map<string, StoredComment>(),
  /** The comment threads, keyed by article id. The most recently closed thread is the last entry. */
  articleComments: OrderedMap<string, CommentListState>(),
});

const INITIAL_STATE = CommentStateRecord();
type State = typeof INITIAL_STATE;

type ArticlePayload = { article: CommentArticle };
type CommentPayload = { comment: CommentRenderObject };
const toCommentPayload = (comment: CommentRenderObject): CommentPayload => ({ comment });

type ThreadPayload = { articleId: string };
const createThreadActionPayload = (articleId: string): ThreadPayload => ({ articleId });

const getThread = (state: State, articleId: string) =>
  state.articleComments.get(articleId) ?? initialListState;

const updateThread = (state: State, articleId: string, changes: Partial<CommentListState>) =>
  state.setIn(['articleComments', articleId], { ...getThread(state, articleId), ...changes });

const getCommentIds = (comments: readonly CommentRenderObject[]) => comments.map(({ id }) => id);

/** Stores comments and their replies. Replaces those with the same id. */
const storeComments = (state: State, comments: readonly CommentRenderObject[]) =>
  state.update('commentMap', (stored) =>
    stored.withMutations((map) => {
      const add = (comment: CommentRenderObject) => {
        map.set(comment.id, { ...comment, replies: getCommentIds(comment.replies) });
        comment.replies.forEach(add);
      };
      comments.forEach(add);
    }),
  );

/** Sets `liked` and updates the like count. Does nothing if `liked` has this value already. */
const setLiked =
  (liked: boolean) =>
  (state: State, { comment: { id } }: CommentPayload) => {
    const stored = state.commentMap.get(id);
    if (!stored || stored.liked === liked) return state;
    const likeCount = stored.likeCount + (liked ? 1 : -1);
    return state.setIn(['commentMap', id], { ...stored, liked, likeCount });
  };

type AddedComment = ArticlePayload & CommentPayload & { replyComment?: CommentTarget };

/**
 * Adds the user's comment or reply to the thread. The count stays the same if the thread already contains the
 * comment.
 */
function addComment(state: State, { article: { articleId }, comment, replyComment }: AddedComment) {
  const { count, commentIds } = getThread(state, articleId);
  const parent = replyComment && state.commentMap.get(replyComment.id);
  const exists = (parent ? parent.replies : commentIds).includes(comment.id);
  if (exists) return parent ? state : updateThread(state, articleId, { newCommentId: comment.id });
  const withComment = storeComments(state, [comment]);
  if (parent) {
    const replies = [comment.id, ...parent.replies];
    return updateThread(
      withComment.setIn(['commentMap', parent.id], { ...parent, replies }),
      articleId,
      { count: count + 1 },
    );
  }
  return updateThread(withComment, articleId, {
    count: count + 1,
    commentIds: [comment.id, ...commentIds],
    newCommentId: comment.id,
  });
}

/** Reapplies changes made while a comment page was loading, because the page may not contain them. */
function replayActions(state: State, actionsToReplay: readonly Action[]): State {
  return actionsToReplay.reduce<State>(Comments.reducer, state);
}

/** The maximum number of threads in the store that no page shows. */
const MAX_UNUSED_THREADS = 15;

const isUnusedThread = ({ openPages, isFetchingComments }: CommentListState) =>
  openPages === 0 && !isFetchingComments;

function closeThread(state: State, { articleId }: ThreadPayload) {
  const list = getThread(state, articleId);
  const threads = state.articleComments
    .delete(articleId)
    .set(articleId, { ...list, openPages: list.openPages - 1 });
  const unusedThreads = threads.filter(isUnusedThread).skipLast(MAX_UNUSED_THREADS);
  const nextState = state.set('articleComments', threads.deleteAll(unusedThreads.keys()));
  if (unusedThreads.isEmpty()) return nextState;
  return nextState.update('commentMap', (comments) =>
    comments.filter((comment) => nextState.articleComments.has(comment.articleId)),
  );
}

/** The comment threads of articles, posts and episodes. The `…Request` actions start sagas. */
export const Comments = defineSlice(
  {
    key: 'comments',
    initial: INITIAL_STATE,
    resetOn: 'ssoLogout',
    // Removes the likes of the user who has signed out.
    afterLogout: (state) =>
      state.update('commentMap', (comments) =>
        comments.map((comment) => (comment.liked ? { ...comment, liked: false } : comment)),
      ),
  },
  (on) => ({
    /** Dispatched when a page with this thread mounts. When the page unmounts, `closeThread` is dispatched. */
    openThread: on(createThreadActionPayload, (state, { articleId }) =>
      updateThread(state, articleId, { openPages: getThread(state, articleId).openPages + 1 }),
    ),
    closeThread: on(createThreadActionPayload, closeThread),

    commentListRequest: on(
      /** `isAutomatic`: not started by the user. Loads as many comments as before and shows no error. */
      (article: CommentArticle, reload: boolean, isAutomatic = false) => ({
        article,
        reload,
        isAutomatic,
      }),
      (state, { article: { articleId }, reload }) =>
        updateThread(state, articleId, { isFetchingComments: true, isReload: reload }),
    ),
    commentListSuccess: on(
      (
        article: CommentArticle,
        page: CommentPage,
        reload: boolean,
        actionsToReplay: readonly Action[] = [],
      ) => ({ article, page, reload, actionsToReplay }),
      (state, { article: { articleId }, page, reload, actionsToReplay }) => {
        const { comments, hasMore, loadMoreKey, count } = page;
        const previous = reload ? initialListState : getThread(state, articleId);
        const withPage = updateThread(storeComments(state, comments), articleId, {
          isFetchingComments: false,
          problem: null,
          isEndOfComments: !hasMore,
          loadMoreKey,
          commentIds: [...new Set([...previous.commentIds, ...getCommentIds(comments)])],
          // Keep the higher count, because the server may not have counted the user's new comments yet.
          count: Math.max(count, previous.count),
          newCommentId: previous.newCommentId,
        });
        return replayActions(withPage, actionsToReplay);
      },
    ),
    commentListFailure: on(
      (article: CommentArticle, problem: string) => ({ article, problem }),
      (state, { article: { articleId }, problem }) =>
        updateThread(state, articleId, { isFetchingComments: false, problem }),
    ),

    likeCommentRequest: on(toCommentPayload, setLiked(true)),
    likeCommentFailure: on(toCommentPayload, setLiked(false)),
    unlikeCommentRequest: on(toCommentPayload, setLiked(false)),
    unlikeCommentFailure: on(toCommentPayload, setLiked(true)),
    /** Sets `liked` again after the server's confirmation: an older response may have overwritten it. */
    likeConfirmed: on(
      (comment: CommentRenderObject, liked: boolean) => ({ comment, liked }),
      (state, { comment, liked }) => setLiked(liked)(state, { comment }),
    ),

    addCommentRequest: on((article: CommentArticle, draft: Draft) => ({ article, draft })),
    addCommentSuccess: on(
      (
        article: CommentArticle,
        comment: CommentRenderObject,
        replyComment?: CommentTarget,
      ): AddedComment => ({ article, comment, replyComment }),
      addComment,
    ),
    didDisplayNewComment: on(createThreadActionPayload, (state, { articleId }) =>
      updateThread(state, articleId, { newCommentId: null }),
    ),
  }),
);

export const { Actions: CommentActions } = Comments;

declare module '@/Store/state' {
  interface StoreState {
    comments: State;
  }
}
