export { CommonListActions } from './CommonListRedux';
export { getArticlesFromState, getListFromState } from './CommonListSelectors';
export type { ListEntry } from './entries';
export { ArticleListCard } from './items/ArticleListCard';
export { getListKey, type ListParams } from './listParams';
export { getItemsAction } from './listRequests';
export { NewsList, type NewsListHandle } from './NewsList';
export { NewsListSkeleton } from './NewsListSkeleton';
export * from './vocabulary';
