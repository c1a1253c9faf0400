import { Map, OrderedMap } from 'immutable';
import type { Action } from '@/Store/action';
import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';
import type { AddressedComment, CommentArticle, CommentRenderObject } from './CommentRenderObject';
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
  arrived: undefined as { content: string } | undefined,
  /** So many pages have it below their text, also under other screens. */
  pages: 0,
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

type InThread = { article: CommentArticle };
type OfComment = { comment: CommentRenderObject };
const ofComment = (comment: CommentRenderObject): OfComment => ({ comment });

type OfThread = { articleId: string };
const ofThread = (articleId: string): OfThread => ({ articleId });

const listOf = (state: State, articleId: string) =>
  state.articleComments.get(articleId) ?? initialListState;

const changeList = (state: State, articleId: string, changes: Partial<CommentListState>) =>
  state.setIn(['articleComments', articleId], { ...listOf(state, articleId), ...changes });

const idsOf = (comments: readonly CommentRenderObject[]) => comments.map(({ id }) => id);

/** Also holds the replies. What was held under the same id is replaced. */
const hold = (state: State, comments: readonly CommentRenderObject[]) =>
  state.update('commentMap', (held) =>
    held.withMutations((map) => {
      const add = (comment: CommentRenderObject) => {
        map.set(comment.id, { ...comment, replies: idsOf(comment.replies) });
        comment.replies.forEach(add);
      };
      comments.forEach(add);
    }),
  );

/** Changes nothing that is so already: a failure that comes late takes back nothing but its own change. */
const setLiked =
  (liked: boolean) =>
  (state: State, { comment: { id } }: OfComment) => {
    const held = state.commentMap.get(id);
    if (!held || held.liked === liked) return state;
    const likeCount = held.likeCount + (liked ? 1 : -1);
    return state.setIn(['commentMap', id], { ...held, liked, likeCount });
  };

export type Sent = InThread & { content: string };
type Added = InThread & OfComment & { replyComment?: AddressedComment };

/** One that a page of the thread has brought already is not counted again. */
function addComment(state: State, { article: { articleId }, comment, replyComment }: Added) {
  const { count, commentIds } = listOf(state, articleId);
  const answered = replyComment && state.commentMap.get(replyComment.id);
  const isThere = (answered ? answered.replies : commentIds).includes(comment.id);
  if (isThere) return answered ? state : changeList(state, articleId, { newCommentId: comment.id });
  const holding = hold(state, [comment]);
  if (answered) {
    const replies = [comment.id, ...answered.replies];
    return changeList(
      holding.setIn(['commentMap', answered.id], { ...answered, replies }),
      articleId,
      { count: count + 1 },
    );
  }
  return changeList(holding, articleId, {
    count: count + 1,
    commentIds: [comment.id, ...commentIds],
    newCommentId: comment.id,
  });
}

/** What the reader has done since a page was asked for. */
function redo(state: State, since: readonly Action[]): State {
  return since.reduce<State>(Comments.reducer, state);
}

/** So many threads stay when no page has them any more. */
const KEPT_THREADS = 15;

const isLeft = ({ pages, isFetchingComments }: CommentListState) =>
  pages === 0 && !isFetchingComments;

function leaveThread(state: State, { articleId }: OfThread) {
  const list = listOf(state, articleId);
  const threads = state.articleComments
    .delete(articleId)
    .set(articleId, { ...list, pages: list.pages - 1 });
  const old = threads.filter(isLeft).skipLast(KEPT_THREADS);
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
    openThread: on(ofThread, (state, { articleId }) =>
      changeList(state, articleId, { pages: listOf(state, articleId).pages + 1 }),
    ),
    leaveThread: on(ofThread, leaveThread),

    commentListRequest: on(
      /** `isByItself` when nobody but the app asks: the reader keeps his place, and hears of no failure. */
      (article: CommentArticle, reload: boolean, isByItself = false) => ({
        article,
        reload,
        isByItself,
      }),
      (state, { article: { articleId }, reload }) =>
        changeList(state, articleId, { isFetchingComments: true, isReload: reload }),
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
        const held = reload ? initialListState : listOf(state, articleId);
        const answered = changeList(hold(state, comments), articleId, {
          isFetchingComments: false,
          problem: null,
          isEndOfComments: !hasMore,
          loadMoreKey,
          commentIds: [...new Set([...held.commentIds, ...idsOf(comments)])],
          // What he wrote meanwhile stands among those that are held, and the service may not have counted it.
          count: Math.max(count, held.count),
          newCommentId: held.newCommentId,
        });
        return redo(answered, since);
      },
    ),
    commentListFailure: on(
      (article: CommentArticle, problem: string) => ({ article, problem }),
      (state, { article: { articleId }, problem }) =>
        changeList(state, articleId, { isFetchingComments: false, problem }),
    ),

    likeCommentRequest: on(ofComment, setLiked(true)),
    likeCommentFailure: on(ofComment, setLiked(false)),
    unlikeCommentRequest: on(ofComment, setLiked(false)),
    unlikeCommentFailure: on(ofComment, setLiked(true)),
    /** The service holds it so; a page that was asked for before that may say otherwise. */
    likeAnswered: on(
      (comment: CommentRenderObject, liked: boolean) => ({ comment, liked }),
      (state, { comment, liked }) => setLiked(liked)(state, { comment }),
    ),

    addCommentRequest: on(
      (article: CommentArticle, content: string, replyComment?: AddressedComment) => ({
        article,
        content,
        replyComment,
      }),
    ),
    addCommentSuccess: on(
      (
        article: CommentArticle,
        comment: CommentRenderObject,
        replyComment?: AddressedComment,
      ): Added => ({ article, comment, replyComment }),
      addComment,
    ),
    didDisplayNewComment: on(ofThread, (state, { articleId }) =>
      changeList(state, articleId, { newCommentId: null }),
    ),
    /** Nobody can tell whether the service has taken it. `known` is what stood there before. */
    commentLost: on((sent: Sent, known: State['commentMap']) => ({ sent, known })),
    commentArrived: on(
      (articleId: string, content: string) => ({ articleId, content }),
      (state, { articleId, content }) => changeList(state, articleId, { arrived: { content } }),
    ),
  }),
);

export const { Actions: CommentActions } = Comments;

declare module '@/Store/state' {
  interface StoreState {
    comments: State;
  }
}
