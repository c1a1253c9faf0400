export { CommonListActions } from './CommonListRedux';
export { getItemsAction } from './CommonListSagas';
export { getArticlesFromState, getListFromState } from './CommonListSelectors';
export { ArticleListCard } from './items/ArticleListCard';
export { SponsorBadges } from './items/SponsorBadges';
export { getListKey, type ListKind, type ListParams, listKinds } from './listKinds';
export { NewsList, type NewsListHandle } from './NewsList';
export { NewsListSkeleton } from './NewsListSkeleton';
export { type RowKind, type RowProps, rowKinds } from './rowKinds';
