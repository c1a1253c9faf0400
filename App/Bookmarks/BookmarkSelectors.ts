import { getListFromState } from '@/Lists';
import { ListType } from '@/News';
import type { StoreState } from '@/Store/state';
import type { BookmarkParam, BookmarkState } from './BookmarkRedux';

export const listParams = { listType: ListType.BOOKMARK_ARTICLE };

/** The list shows what there is, and the reader knows what he has deleted. */
export function getIsListUpToDate(state: StoreState): boolean {
  const { fetching, error } = getListFromState(state, listParams);
  const { isSync, isDeletionUncertain } = state.bookmark;
  return isSync && !isDeletionUncertain && !fetching && error === null;
}

/** Whether the reader has seen the list, and whether it is at rest and holds what he has kept last. */
export function getListStatus(state: StoreState) {
  const list = getListFromState(state, listParams);
  const { listItemInfos, nextOffset, isEndOfList, fetching, error } = list;
  const newest = state.bookmark.articles[0]?.id;
  const hasNewest = newest === undefined || listItemInfos.some(({ id }) => id === newest);
  return {
    // One without entries may have held some.
    isLoaded: listItemInfos.length > 0 || nextOffset !== null || isEndOfList,
    isUpToDate: listItemInfos.length > 0 && hasNewest && !fetching && error === null,
  };
}

export const getIsBookmarked =
  ({ bookmark }: StoreState) =>
  (articleId: string, _articleUrl: string) =>
    bookmark.articles.some(({ id }) => id === articleId);

const toParams = (articles: BookmarkState['articles']): BookmarkParam[] =>
  articles.map(({ id, articleUrl }) => ({ articleId: id, articleUrl }));

export const getArticleIDs =
  ({ bookmark }: StoreState) =>
  (selectedOnly: boolean): BookmarkParam[] =>
    toParams(
      bookmark.articles.filter(({ isSelectedForRemove }) => isSelectedForRemove || !selectedOnly),
    );

export const getAllBookmarks = ({ articles }: BookmarkState) => toParams(articles);
