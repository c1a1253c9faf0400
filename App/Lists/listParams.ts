import { ListType } from './vocabulary';

/** What names a list: screens, workers and the article page speak of lists in these words. */
export type ListParams = {
  listType: ListType;
  categoryId?: string;
  issueId?: string | number;
  /** The block of an issue, by its place or by its id. */
  blockIndex?: number;
  blockId?: string | number;
};

const keys: Partial<Record<ListType, (params: ListParams) => string>> = {
  [ListType.CATEGORY_ARTICLE]: ({ categoryId = '' }) => `categoryArticles-${categoryId}`,
  [ListType.HOT_ARTICLE]: () => 'hotArticles',
  [ListType.RECOMMEND]: () => 'recommend',
  [ListType.ISSUE]: () => 'issues',
  [ListType.ISSUE_BLOCK]: ({ issueId = '' }) => `issueBlocks-${issueId}`,
  [ListType.ISSUE_MORE]: ({ issueId, blockId, blockIndex }) =>
    `issueMore-${issueId}-${blockId ?? blockIndex}`,
  [ListType.CATEGORIZED_VIDEO]: ({ categoryId = '' }) => `categorizedVideos-${categoryId}`,
  [ListType.BOOKMARK_ARTICLE]: () => 'bookmarkArticles',
};

/** Under this key a list stands in the store. */
export const getListKey = (params: ListParams): string =>
  keys[params.listType]?.(params) ?? params.listType;
