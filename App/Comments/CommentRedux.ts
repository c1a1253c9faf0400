import { Map, OrderedMap } from 'immutable';
import type { Action } from '@/Store/action';
import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';
import type { CommentArticle, CommentRenderObject, CommentTarget } from './CommentRenderObject';
import type { CommentPage } from './CommentTransforms';

/** A comment in the store, with the ids of its replies. */
export type StoredComment = Omit<CommentRenderObject, 'replies'> & { replies: readonly string[] };

/** The comment thread of one article. */
const initialListState = {
  isFetchingComments: false,
  /** Whether the last request was for the first page. */
  isReload: true,
  /** The error of the last request, until a request succeeds. */
  problem: null as string | null,
  isEndOfComments: false,
  /** Requests the next page. */
  loadMoreKey: null as string | null,
  /** The user's new comment, until the screen has scrolled to it. */
  newCommentId: null as string | null,
  /** Without replies, from top to bottom. */
  commentIds: [] as readonly string[],
  /**
   * The server's count, plus the comments that the user has added since. NaN if the server sends no count.
   */
  count: 0,
  /** A comment without a response that was found in the thread later. The input removes its text. */
  foundComment: undefined as { content: string } | undefined,
  /** The number of mounted pages with this thread, including those on covered screens. */
  openPages: 0,
};
export type CommentListState = typeof initialListState;

const CommentStateRecord = defineRecord('CommentStateRecord', {
  /** The comments and replies of all threads, by id. */
  commentMap: Map<string, StoredComment>(),
  /** By article id. The thread that was closed last is the last entry. */
  articleComments: OrderedMap<string, CommentListState>(),
});

const INITIAL_STATE = CommentStateRecord();
type State = typeof INITIAL_STATE;

type ArticlePayload = { article: CommentArticle };
type CommentPayload = { comment: CommentRenderObject };
const toCommentPayload = (comment: CommentRenderObject): CommentPayload => ({ comment });

type ThreadPayload = { articleId: string };
const toThreadPayload = (articleId: string): ThreadPayload => ({ articleId });

const getList = (state: State, articleId: string) =>
  state.articleComments.get(articleId) ?? initialListState;

const updateList = (state: State, articleId: string, changes: Partial<CommentListState>) =>
  state.setIn(['articleComments', articleId], { ...getList(state, articleId), ...changes });

const getIds = (comments: readonly CommentRenderObject[]) => comments.map(({ id }) => id);

/** Stores comments and their replies. Replaces those with the same id. */
const storeComments = (state: State, comments: readonly CommentRenderObject[]) =>
  state.update('commentMap', (stored) =>
    stored.withMutations((map) => {
      const add = (comment: CommentRenderObject) => {
        map.set(comment.id, { ...comment, replies: getIds(comment.replies) });
        comment.replies.forEach(add);
      };
      comments.forEach(add);
    }),
  );

/** Does nothing if `liked` has this value already, so a late failure reverts only its own change. */
const setLiked =
  (liked: boolean) =>
  (state: State, { comment: { id } }: CommentPayload) => {
    const stored = state.commentMap.get(id);
    if (!stored || stored.liked === liked) return state;
    const likeCount = stored.likeCount + (liked ? 1 : -1);
    return state.setIn(['commentMap', id], { ...stored, liked, likeCount });
  };

export type SentComment = ArticlePayload & { content: string };
type AddedComment = ArticlePayload & CommentPayload & { replyComment?: CommentTarget };

/** A comment that has already arrived with a page of the thread is not counted again. */
function addComment(state: State, { article: { articleId }, comment, replyComment }: AddedComment) {
  const { count, commentIds } = getList(state, articleId);
  const parent = replyComment && state.commentMap.get(replyComment.id);
  const exists = (parent ? parent.replies : commentIds).includes(comment.id);
  if (exists) return parent ? state : updateList(state, articleId, { newCommentId: comment.id });
  const withComment = storeComments(state, [comment]);
  if (parent) {
    const replies = [comment.id, ...parent.replies];
    return updateList(
      withComment.setIn(['commentMap', parent.id], { ...parent, replies }),
      articleId,
      { count: count + 1 },
    );
  }
  return updateList(withComment, articleId, {
    count: count + 1,
    commentIds: [comment.id, ...commentIds],
    newCommentId: comment.id,
  });
}

/** Applies the actions again that were dispatched while a page was being requested. */
function replayActions(state: State, since: readonly Action[]): State {
  return since.reduce<State>(Comments.reducer, state);
}

/** The number of threads that stay in the store although no page shows them. */
const MAX_UNUSED_THREADS = 15;

const isUnused = ({ openPages, isFetchingComments }: CommentListState) =>
  openPages === 0 && !isFetchingComments;

function closeThread(state: State, { articleId }: ThreadPayload) {
  const list = getList(state, articleId);
  const threads = state.articleComments
    .delete(articleId)
    .set(articleId, { ...list, openPages: list.openPages - 1 });
  const unusedThreads = threads.filter(isUnused).skipLast(MAX_UNUSED_THREADS);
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
    // The likes belong to the user who has signed out.
    afterLogout: (state) =>
      state.update('commentMap', (comments) =>
        comments.map((comment) => (comment.liked ? { ...comment, liked: false } : comment)),
      ),
  },
  (on) => ({
    /** Dispatched when a page with this thread is mounted. `closeThread` is its counterpart. */
    openThread: on(toThreadPayload, (state, { articleId }) =>
      updateList(state, articleId, { openPages: getList(state, articleId).openPages + 1 }),
    ),
    closeThread: on(toThreadPayload, closeThread),

    commentListRequest: on(
      /**
       * `isAutomatic`: requested by the app, not by the user. Keeps the number of loaded comments and shows
       * no error.
       */
      (article: CommentArticle, reload: boolean, isAutomatic = false) => ({
        article,
        reload,
        isAutomatic,
      }),
      (state, { article: { articleId }, reload }) =>
        updateList(state, articleId, { isFetchingComments: true, isReload: reload }),
    ),
    commentListSuccess: on(
      (
        article: CommentArticle,
        page: CommentPage,
        reload: boolean,
        since: readonly Action[] = [],
      ) => ({ article, page, reload, since }),
      (state, { article: { articleId }, page, reload, since }) => {
        const { comments, hasMore, loadMoreKey, count } = page;
        const previous = reload ? initialListState : getList(state, articleId);
        const withPage = updateList(storeComments(state, comments), articleId, {
          isFetchingComments: false,
          problem: null,
          isEndOfComments: !hasMore,
          loadMoreKey,
          commentIds: [...new Set([...previous.commentIds, ...getIds(comments)])],
          // The stored count includes new comments that the server may not have counted yet.
          count: Math.max(count, previous.count),
          newCommentId: previous.newCommentId,
        });
        return replayActions(withPage, since);
      },
    ),
    commentListFailure: on(
      (article: CommentArticle, problem: string) => ({ article, problem }),
      (state, { article: { articleId }, problem }) =>
        updateList(state, articleId, { isFetchingComments: false, problem }),
    ),

    likeCommentRequest: on(toCommentPayload, setLiked(true)),
    likeCommentFailure: on(toCommentPayload, setLiked(false)),
    unlikeCommentRequest: on(toCommentPayload, setLiked(false)),
    unlikeCommentFailure: on(toCommentPayload, setLiked(true)),
    /**
     * The server has confirmed this like. A comment page requested earlier may have overwritten it
     * meanwhile, so set it again.
     */
    likeConfirmed: on(
      (comment: CommentRenderObject, liked: boolean) => ({ comment, liked }),
      (state, { comment, liked }) => setLiked(liked)(state, { comment }),
    ),

    addCommentRequest: on(
      (article: CommentArticle, content: string, replyComment?: CommentTarget) => ({
        article,
        content,
        replyComment,
      }),
    ),
    addCommentSuccess: on(
      (
        article: CommentArticle,
        comment: CommentRenderObject,
        replyComment?: CommentTarget,
      ): AddedComment => ({ article, comment, replyComment }),
      addComment,
    ),
    didDisplayNewComment: on(toThreadPayload, (state, { articleId }) =>
      updateList(state, articleId, { newCommentId: null }),
    ),
    /**
     * The response is missing, so the comment may have been posted. `known`: the stored comments before the
     * request.
     */
    commentOutcomeUnknown: on((sent: SentComment, knownComments: State['commentMap']) => ({
      sent,
      knownComments,
    })),
    commentFoundInThread: on(
      (articleId: string, content: string) => ({ articleId, content }),
      (state, { articleId, content }) =>
        updateList(state, articleId, { foundComment: { content } }),
    ),
  }),
);

export const { Actions: CommentActions } = Comments;

declare module '@/Store/state' {
  interface StoreState {
    comments: State;
  }
}
