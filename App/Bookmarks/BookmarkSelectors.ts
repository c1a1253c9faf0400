import { getListFromState } from '@/Lists';
import { ListType } from '@/News';
import type { StoreState } from '@/Store/state';
import type { BookmarkParam, BookmarkState } from './BookmarkRedux';

export const listParams = { listType: ListType.BOOKMARK_ARTICLE };

/** The list has come since the last change: it shows what there is. */
export function getIsListCurrent(state: StoreState): boolean {
  const { fetching, error } = getListFromState(state, listParams);
  return state.bookmark.isSync && !fetching && error === null;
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
