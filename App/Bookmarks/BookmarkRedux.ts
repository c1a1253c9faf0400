import { fields, flag, id, list, optional, text } from '@/Backend/parsers';
import type { Action } from '@/Store/action';
import { defineSlice } from '@/Store/slice';

/** A bookmarked article or post. */
export type BookmarkParam = { articleId: string; articleUrl: string };

type Params = { bookmarkParams: readonly BookmarkParam[] };
/** An action that adds or removes bookmarks. */
type Change = Params & Action;

type Entry = { id: string; articleUrl: string; isSelectedForRemove: boolean };

const INITIAL_STATE = {
  /** Newest first. */
  articles: [] as readonly Entry[],
  /** Changes that the server has not confirmed yet. Oldest first. */
  unsent: [] as readonly Change[],
  /** True if the list has not changed since the app loaded it from the server. */
  isSync: false,
  fetching: false,
  /** True after a deletion without a response: the server may have processed the deletion. */
  isDeletionUncertain: false,
};
export type BookmarkState = typeof INITIAL_STATE;

const toBookmarkEntries = (
  bookmarkParams: readonly BookmarkParam[],
  isSelectedForRemove = false,
): Entry[] =>
  bookmarkParams.map(({ articleId, articleUrl }) => ({
    id: String(articleId),
    articleUrl,
    isSelectedForRemove,
  }));

const toBookmarkPayload = (bookmarkParams: readonly BookmarkParam[]): Params => ({
  bookmarkParams,
});

const addUnsentChange = (state: BookmarkState, change: Change) => ({
  ...state,
  unsent: [...state.unsent, change],
  fetching: true,
});

const addArticles =
  (isSelectedForRemove = false) =>
  (state: BookmarkState, { bookmarkParams }: Params) => ({
    ...state,
    articles: [...toBookmarkEntries(bookmarkParams, isSelectedForRemove), ...state.articles],
    isSync: false,
  });

const removeArticles = (state: BookmarkState, { bookmarkParams }: Params) => ({
  ...state,
  articles: state.articles.filter(
    ({ id }) => !bookmarkParams.some(({ articleId }) => articleId === id),
  ),
  isSync: false,
});

/** Replaces the list with the server's list. Selected bookmarks stay selected. */
function updateArticles(state: BookmarkState, { bookmarkParams }: Params) {
  const selected = new Set(
    state.articles.flatMap(({ id, isSelectedForRemove }) => (isSelectedForRemove ? id : [])),
  );
  const articles = toBookmarkEntries(bookmarkParams).map((entry) => ({
    ...entry,
    isSelectedForRemove: selected.has(entry.id),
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

/** The ids of the user's bookmarks. Changes apply to the store immediately, then sagas send them to the server. */
export const Bookmark = defineSlice(
  {
    key: 'bookmark',
    initial: INITIAL_STATE,
    resetOn: 'anyLogout',
    stored: {
      transient: ['fetching', 'isDeletionUncertain'],
      read: (state) => ({
        ...state,
        articles: parseEntries(state.articles),
        unsent: parseChanges(state.unsent),
      }),
    },
  },
  (on) => ({
    getBookmarkArticleIds: on(undefined, (state) => ({ ...state, fetching: true })),
    addBookmarkArticles: on(toBookmarkPayload, addUnsentChange),
    removeBookmarkArticles: on(toBookmarkPayload, addUnsentChange),
    removeAllBookmarkArticles: on(toBookmarkPayload, addUnsentChange),
    completeChange: on(
      (completed: Change) => ({ completed }),
      (state, { completed }) => ({
        ...state,
        unsent: state.unsent.filter((change) => change !== completed),
      }),
    ),
    /** Removes unsent changes, so the store doesn't contain them twice when they are dispatched again. */
    revertUnsentChanges: on(undefined, (state) => {
      const bookmarkParams = state.unsent.flatMap((change) => change.bookmarkParams);
      return { ...removeArticles(state, { bookmarkParams }), unsent: [] };
    }),
    finishFetching: on(undefined, (state) => ({ ...state, fetching: false })),
    getBookmarkArticleIdsSuccess: on(undefined, (state) => ({
      ...state,
      fetching: false,
      isSync: true,
    })),

    updateBookmarkArticles: on(toBookmarkPayload, updateArticles),
    updateBookmarkAddArticles: on(toBookmarkPayload, addArticles()),
    /** Restores bookmarks and selects them. Without a selection, the delete button would delete all bookmarks. */
    restoreBookmarkArticles: on(toBookmarkPayload, addArticles(true)),
    /** Disables "Delete all" if a deletion had no response. Otherwise a second tap could delete all other bookmarks. */
    markDeletionUncertain: on(undefined, (state) => ({ ...state, isDeletionUncertain: true })),
    updateBookmarkRemoveArticles: on(toBookmarkPayload, removeArticles),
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
