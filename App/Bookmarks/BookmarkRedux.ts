import { fields, flag, id, list, optional, text } from '@/Backend/parsers';
import type { Action } from '@/Store/action';
import { defineSlice } from '@/Store/slice';

/** An article or a post that the member keeps. */
export type BookmarkParam = { articleId: string; articleUrl: string };

type Params = { bookmarkParams: readonly BookmarkParam[] };
/** What the reader wants added or removed, as it was dispatched. */
type Change = Params & Action;

type Entry = { id: string; articleUrl: string; isSelectedForRemove: boolean };

const INITIAL_STATE = {
  /** What was added last stands first. */
  articles: [] as readonly Entry[],
  /** Changes that the server has not answered yet, in their order. */
  pendingChanges: [] as readonly Change[],
  /** The server's list is here, and nothing was changed since. */
  isSync: false,
  fetching: false,
  /** Nobody knows what a deletion has taken. */
  isDeletionUncertain: false,
};
export type BookmarkState = typeof INITIAL_STATE;

const toEntries = (
  bookmarkParams: readonly BookmarkParam[],
  isSelectedForRemove = false,
): Entry[] =>
  bookmarkParams.map(({ articleId, articleUrl }) => ({
    id: String(articleId),
    articleUrl,
    isSelectedForRemove,
  }));

const params = (bookmarkParams: readonly BookmarkParam[]): Params => ({ bookmarkParams });

const addPendingChange = (state: BookmarkState, action: Change) => ({
  ...state,
  pendingChanges: [...state.pendingChanges, action],
  fetching: true,
});

const addArticles =
  (isSelectedForRemove = false) =>
  (state: BookmarkState, { bookmarkParams }: Params) => ({
    ...state,
    articles: [...toEntries(bookmarkParams, isSelectedForRemove), ...state.articles],
    isSync: false,
  });

const removeArticles = (state: BookmarkState, { bookmarkParams }: Params) => ({
  ...state,
  articles: state.articles.filter(
    ({ id }) => !bookmarkParams.some(({ articleId }) => articleId === id),
  ),
  isSync: false,
});

/** The server's list. What the reader has marked stays marked. */
function updateArticles(state: BookmarkState, { bookmarkParams }: Params) {
  const marked = new Set(
    state.articles.flatMap(({ id, isSelectedForRemove }) => (isSelectedForRemove ? id : [])),
  );
  const articles = toEntries(bookmarkParams).map((entry) => ({
    ...entry,
    isSelectedForRemove: marked.has(entry.id),
  }));
  return { ...state, articles };
}

const parseEntries = list(
  fields({ id, articleUrl: optional(text, ''), isSelectedForRemove: optional(flag, false) }),
);

const parseChanges = list(
  fields({
    type: text,
    bookmarkParams: list(fields({ articleId: id, articleUrl: optional(text, '') })),
  }),
);

const parseStored = ({ articles, pendingChanges, ...state }: BookmarkState): BookmarkState => ({
  ...state,
  articles: parseEntries(articles),
  pendingChanges: optional(parseChanges, [])(pendingChanges),
});

/** The requests start workers, which change the list here first and then at the server. */
export const Bookmark = defineSlice(
  {
    key: 'bookmark',
    initial: INITIAL_STATE,
    resetOn: 'anyLogout',
    stored: { transient: ['fetching', 'isDeletionUncertain'], read: parseStored },
  },
  (on) => ({
    getBookmarkArticleIds: on(undefined, (state) => ({ ...state, fetching: true })),
    addBookmarkArticles: on(params, addPendingChange),
    removeBookmarkArticles: on(params, addPendingChange),
    removeAllBookmarkArticles: on(params, addPendingChange),
    completeChange: on(
      (completed: Change) => ({ completed }),
      (state, { completed }) => ({
        ...state,
        pendingChanges: state.pendingChanges.filter((change) => change !== completed),
      }),
    ),
    /** Takes back what is dispatched anew right after it. */
    revertPendingChanges: on(undefined, (state) => {
      const bookmarkParams = state.pendingChanges.flatMap((change) => change.bookmarkParams);
      return { ...removeArticles(state, { bookmarkParams }), pendingChanges: [] };
    }),
    finishFetching: on(undefined, (state) => ({ ...state, fetching: false })),
    getBookmarkArticleIdsSuccess: on(undefined, (state) => ({
      ...state,
      fetching: false,
      isSync: true,
    })),

    updateBookmarkArticles: on(params, updateArticles),
    updateBookmarkAddArticles: on(params, addArticles()),
    /** What could not be removed is marked again: the reader's next tap means it, and nothing else. */
    restoreBookmarkArticles: on(params, addArticles(true)),
    /** The marks may be gone with the next answer: another tap would mean all the others. */
    markDeletionUncertain: on(undefined, (state) => ({ ...state, isDeletionUncertain: true })),
    updateBookmarkRemoveArticles: on(params, removeArticles),
    clearBookmarkArticles: on(undefined, (state) => ({ ...state, articles: [], isSync: false })),

    toggleBookmarkArticleIsSelected: on(
      (articleId: string) => ({ articleId }),
      (state, { articleId }) => ({
        ...state,
        articles: state.articles.map((entry) =>
          entry.id === articleId
            ? { ...entry, isSelectedForRemove: !entry.isSelectedForRemove }
            : entry,
        ),
      }),
    ),
    unselectBookmarkArticlesAll: on(undefined, (state) => ({
      ...state,
      isDeletionUncertain: false,
      articles: state.articles.map((entry) => ({ ...entry, isSelectedForRemove: false })),
    })),
  }),
);

export const { Actions: BookmarkActions } = Bookmark;

declare module '@/Store/state' {
  interface StoreState {
    bookmark: BookmarkState;
  }
}
