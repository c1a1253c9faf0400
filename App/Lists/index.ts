export { CommonListActions } from './CommonListRedux';
export { createListRequestAction } from './CommonListSagas';
export { getArticlesFromState, getListFromState } from './CommonListSelectors';
export { CardFooter } from './cards/CardFooter';
export { CardTitle } from './cards/CardTitle';
export type { CardProps, OnPressItem } from './cards/cardProps';
export { ItemSeparator } from './cards/ItemSeparator';
export { type Carousel, carousels } from './carousels';
export { ArticleItem } from './items/ArticleItem';
export { ListItemInfoRow } from './items/ListItemInfoRow';
export { NormalImageListItem } from './items/NormalImageListItem';
export { SponsorBadges } from './items/SponsorBadges';
export { VxGuestListItem } from './items/VxGuestListItem';
export { WideListItem } from './items/WideListItem';
export { ListScreen } from './ListScreen';
export { trackVideoStart } from './ListTracking';
export {
  createListPage,
  type ListKind,
  type ListPage,
  type ListParams,
  listKinds,
} from './listKinds';
export { NewsList, type NewsListHandle } from './NewsList';
export { NewsListSkeleton } from './NewsListSkeleton';
export { ArticleListCard } from './photoStoryItems/ArticleListCard';
export { type RowKind, type RowProps, rowKinds } from './rowKinds';
export { getCardProps } from './rows/getCardProps';
export { createVisibilityTracker, useRowVisibility, type VisibilityTracker } from './visibility';
