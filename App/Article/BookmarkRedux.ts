/*
 * Holds the member's bookmarks as a plain list. Adding puts the new entries in front in the order
 * given, and removing filters by article ID.
 */
import { defineSlice } from '@/Store/slice';

/** An article or a post that the member keeps. */
export type BookmarkParam = { articleId: string; articleUrl: string };

const INITIAL_STATE = { articles: [] as readonly BookmarkParam[] };

/**
 * Compares IDs and ignores the URLs. Removing 'b' from 'a', 'b', 'c' leaves 'a', 'c'; an ID that
 * is not in the list changes nothing.
 */
const without = (articles: readonly BookmarkParam[], gone: readonly BookmarkParam[]) =>
  articles.filter(({ articleId }) => !gone.some((one) => one.articleId === articleId));

export const Bookmark = defineSlice({ key: 'bookmark', initial: INITIAL_STATE }, (on) => ({
  addBookmarkArticles: on(
    (bookmarkParams: readonly BookmarkParam[]) => ({ bookmarkParams }),
    ({ articles }, { bookmarkParams }) => ({ articles: [...bookmarkParams, ...articles] }),
  ),
  removeBookmarkArticles: on(
    (bookmarkParams: readonly BookmarkParam[]) => ({ bookmarkParams }),
    ({ articles }, { bookmarkParams }) => ({ articles: without(articles, bookmarkParams) }),
  ),
}));

export const { Types: BookmarkTypes, Actions: BookmarkActions } = Bookmark;

declare module '@/Store/state' {
  interface StoreState {
    bookmark: typeof INITIAL_STATE;
  }
}
