import { getListFromState } from '@/Lists';
import { ListType } from '@/News';
import type { StoreState } from '@/Store/state';
import type { BookmarkParam, BookmarkState } from './BookmarkRedux';

export const listParams = { listType: ListType.BOOKMARK_ARTICLE };

/** Returns false while the list may be outdated: the user must not delete bookmarks that the list doesn't show. */
export function canDeleteAllSelector(state: StoreState): boolean {
  const { fetching, error } = getListFromState(state, listParams);
  const { isSync, isDeletionUncertain } = state.bookmark;
  return isSync && !isDeletionUncertain && !fetching && error === null;
}

/** Returns whether the bookmark list has loaded, and whether it is up to date. */
export function getBookmarkListLoadStatus(state: StoreState) {
  const list = getListFromState(state, listParams);
  const { listItemInfos, nextOffset, isEndOfList, fetching, error } = list;
  const newest = state.bookmark.articles[0]?.id;
  const hasNewest = newest === undefined || listItemInfos.some(({ id }) => id === newest);
  return {
    // The list can be empty although it has loaded, for example if the user has deleted all bookmarks.
    isLoaded: listItemInfos.length > 0 || nextOffset !== null || isEndOfList,
    isUpToDate: listItemInfos.length > 0 && hasNewest && !fetching && error === null,
  };
}

export const getIsBookmarked =
  ({ bookmark }: StoreState) =>
  (articleId: string, _articleUrl: string) =>
    bookmark.articles.some(({ id }) => id === articleId);

const pickIdsAndUrls = (articles: BookmarkState['articles']): BookmarkParam[] =>
  articles.map(({ id, articleUrl }) => ({ articleId: id, articleUrl }));

export const getArticleIDs =
  ({ bookmark }: StoreState) =>
  (selectedOnly: boolean): BookmarkParam[] =>
    pickIdsAndUrls(
      bookmark.articles.filter(({ isSelectedForRemove }) => isSelectedForRemove || !selectedOnly),
    );

export const getAllBookmarks = ({ articles }: BookmarkState) => pickIdsAndUrls(articles);
