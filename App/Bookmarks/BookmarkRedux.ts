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
  unsent: [] as readonly Change[],
  /** The server's list is here, and nothing was changed since. */
  isSync: false,
  fetching: false,
  /** Nobody knows what a deletion has taken. */
  isDeletionLost: false,
};
export type BookmarkState = typeof INITIAL_STATE;

const entriesOf = (
  bookmarkParams: readonly BookmarkParam[],
  isSelectedForRemove = false,
): Entry[] =>
  bookmarkParams.map(({ articleId, articleUrl }) => ({
    id: String(articleId),
    articleUrl,
    isSelectedForRemove,
  }));

const params = (bookmarkParams: readonly BookmarkParam[]): Params => ({ bookmarkParams });

const change = (state: BookmarkState, action: Change) => ({
  ...state,
  unsent: [...state.unsent, action],
  fetching: true,
});

const addArticles =
  (isSelectedForRemove = false) =>
  (state: BookmarkState, { bookmarkParams }: Params) => ({
    ...state,
    articles: [...entriesOf(bookmarkParams, isSelectedForRemove), ...state.articles],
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
  const articles = entriesOf(bookmarkParams).map((entry) => ({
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

const parseStored = ({ articles, unsent, ...state }: BookmarkState): BookmarkState => ({
  ...state,
  articles: parseEntries(articles),
  unsent: optional(parseChanges, [])(unsent),
});

/** The requests start workers, which change the list here first and then at the server. */
export const Bookmark = defineSlice(
  {
    key: 'bookmark',
    initial: INITIAL_STATE,
    resetOn: 'anyLogout',
    stored: { transient: ['fetching', 'isDeletionLost'], read: parseStored },
  },
  (on) => ({
    getBookmarkArticleIds: on(undefined, (state) => ({ ...state, fetching: true })),
    addBookmarkArticles: on(params, change),
    removeBookmarkArticles: on(params, change),
    removeAllBookmarkArticles: on(params, change),
    changeAnswered: on(
      (answered: Change) => ({ answered }),
      (state, { answered }) => ({
        ...state,
        unsent: state.unsent.filter((one) => one !== answered),
      }),
    ),
    /** Takes back what is dispatched anew right after it. */
    takeBackUnsent: on(undefined, (state) => {
      const bookmarkParams = state.unsent.flatMap((one) => one.bookmarkParams);
      return { ...removeArticles(state, { bookmarkParams }), unsent: [] };
    }),
    apiRespond: on(undefined, (state) => ({ ...state, fetching: false })),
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
    loseDeletion: on(undefined, (state) => ({ ...state, isDeletionLost: true })),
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
      isDeletionLost: false,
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
