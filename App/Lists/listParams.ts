/*
 * Derives the store key of a list from its parameters. Types without an entry in the table use
 * their listType as the key, so all lists of such a type share one place in the store.
 */
import type { ListParams } from '@/Navigation/ListParams';
import { ListType } from './vocabulary';

export type { ListParams };

const keys: Partial<Record<ListType, (params: ListParams) => string>> = {
  [ListType.CATEGORY_ARTICLE]: ({ categoryId = '' }) => `categoryArticles-${categoryId}`,
  [ListType.HOT_ARTICLE]: () => 'hotArticles',
  [ListType.RECOMMEND]: () => 'recommend',
  [ListType.ISSUE]: () => 'issues',
  [ListType.ISSUE_BLOCK]: ({ issueId = '' }) => `issueBlocks-${issueId}`,
  // Without a blockId, the block's index tells the lists of an issue apart: issue 7 with index 2
  // gives "issueMore-7-2".
  [ListType.ISSUE_MORE]: ({ issueId, blockId, blockIndex }) =>
    `issueMore-${issueId}-${blockId ?? blockIndex}`,
  [ListType.CATEGORIZED_VIDEO]: ({ categoryId = '' }) => `categorizedVideos-${categoryId}`,
  [ListType.BOOKMARK_ARTICLE]: () => 'bookmarkArticles',
};

/** Under this key a list stands in the store. */
export const getListKey = (params: ListParams): string =>
  keys[params.listType]?.(params) ?? params.listType;
