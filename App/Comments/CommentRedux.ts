import { Map, OrderedMap } from 'immutable';
import type { Action } from '@/Store/action';
import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';
import type { CommentArticle, CommentRenderObject, CommentTarget } from './CommentRenderObject';
import type { CommentPage } from './CommentTransforms';

/** As the store holds it: the replies by their ids. */
export type StoredComment = Omit<CommentRenderObject, 'replies'> & { replies: readonly string[] };

/** What is known of the thread of one article. */
const initialListState = {
  isFetchingComments: false,
  /** The last request was for the thread anew, not for its next page. */
  isReload: true,
  /** Why the last request failed; it stays until one succeeds. */
  problem: null as string | null,
  isEndOfComments: false,
  /** Asks the service for the next page. */
  loadMoreKey: null as string | null,
  /** The reader has just written it, and the screen has not shown it yet. */
  newCommentId: null as string | null,
  /** Those that answer no other, from top to bottom. */
  commentIds: [] as readonly string[],
  /** As the service counts them, and what the reader has written since; NaN when it does not say. */
  count: 0,
  /** A comment that turned up here after all: nobody has to send it again. */
  foundComment: undefined as { content: string } | undefined,
  /** So many pages have it below their text, also under other screens. */
  openPages: 0,
};
export type CommentListState = typeof initialListState;

const CommentStateRecord = defineRecord('CommentStateRecord', {
  /** Of all these threads. */
  commentMap: Map<string, StoredComment>(),
  /** The one that was left last stands last. */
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

/** Also holds the replies. What was held under the same id is replaced. */
const storeComments = (state: State, comments: readonly CommentRenderObject[]) =>
  state.update('commentMap', (held) =>
    held.withMutations((map) => {
      const add = (comment: CommentRenderObject) => {
        map.set(comment.id, { ...comment, replies: getIds(comment.replies) });
        comment.replies.forEach(add);
      };
      comments.forEach(add);
    }),
  );

/** Changes nothing that is so already: a failure that comes late takes back nothing but its own change. */
const setLiked =
  (liked: boolean) =>
  (state: State, { comment: { id } }: CommentPayload) => {
    const held = state.commentMap.get(id);
    if (!held || held.liked === liked) return state;
    const likeCount = held.likeCount + (liked ? 1 : -1);
    return state.setIn(['commentMap', id], { ...held, liked, likeCount });
  };

export type SentComment = ArticlePayload & { content: string };
type AddedComment = ArticlePayload & CommentPayload & { replyComment?: CommentTarget };

/** One that a page of the thread has brought already is not counted again. */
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

/** What the reader has done since a page was asked for. */
function replayActions(state: State, concurrentActions: readonly Action[]): State {
  return concurrentActions.reduce<State>(Comments.reducer, state);
}

/** So many threads stay when no page has them any more. */
const MAX_UNUSED_THREADS = 15;

const isUnused = ({ openPages, isFetchingComments }: CommentListState) =>
  openPages === 0 && !isFetchingComments;

function removePageFromThread(state: State, { articleId }: ThreadPayload) {
  const list = getList(state, articleId);
  const threads = state.articleComments
    .delete(articleId)
    .set(articleId, { ...list, openPages: list.openPages - 1 });
  const old = threads.filter(isUnused).skipLast(MAX_UNUSED_THREADS);
  const kept = state.set('articleComments', threads.deleteAll(old.keys()));
  if (old.isEmpty()) return kept;
  return kept.update('commentMap', (comments) =>
    comments.filter((comment) => kept.articleComments.has(comment.articleId)),
  );
}

/** The threads below articles, posts and programmes. The requests start workers. */
export const Comments = defineSlice(
  {
    key: 'comments',
    initial: INITIAL_STATE,
    resetOn: 'ssoLogout',
    // Whose likes they were is signed out.
    afterLogout: (state) =>
      state.update('commentMap', (held) =>
        held.map((comment) => (comment.liked ? { ...comment, liked: false } : comment)),
      ),
  },
  (on) => ({
    /** A page has the thread below its text, until it leaves it. */
    openThread: on(toThreadPayload, (state, { articleId }) =>
      updateList(state, articleId, { openPages: getList(state, articleId).openPages + 1 }),
    ),
    closeThread: on(toThreadPayload, removePageFromThread),

    commentListRequest: on(
      /** `isAutomatic` when nobody but the app asks: the reader keeps his place, and hears of no failure. */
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
        const held = reload ? initialListState : getList(state, articleId);
        const answered = updateList(storeComments(state, comments), articleId, {
          isFetchingComments: false,
          problem: null,
          isEndOfComments: !hasMore,
          loadMoreKey,
          commentIds: [...new Set([...held.commentIds, ...getIds(comments)])],
          // What he wrote meanwhile stands among those that are held, and the service may not have counted it.
          count: Math.max(count, held.count),
          newCommentId: held.newCommentId,
        });
        return replayActions(answered, since);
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
    /** The service holds it so; a page that was asked for before that may say otherwise. */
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
    /** Nobody can tell whether the service has taken it. `known` is what stood there before. */
    commentOutcomeUnknown: on((sent: SentComment, known: State['commentMap']) => ({ sent, known })),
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
