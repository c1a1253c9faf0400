import { vxNewsfeed } from '@/Backend/clients';
import type { ListKind } from '@/Lists';

/** All articles of an issue. The list sends no requests, because the issue's response contains the articles. */
export const issueArticles: ListKind = {
  getKey: ({ issueId = '' }) => `issueBlocks-${issueId}`,
};

/** The articles in one block of an issue. The list can't request more articles if the block has no ID. */
export const issueBlockArticles: ListKind = {
  // The index has the prefix "at", because the ID of another block can be the same number.
  getKey: ({ issueId, blockId, blockIndex }) =>
    `issueMore-${issueId}-${blockId ?? `at ${blockIndex}`}`,
  getPageFetcher: ({ issueId, blockId }) =>
    issueId === undefined || blockId === undefined
      ? null
      : (offset) => vxNewsfeed.getIssueRelatedBlockItems(String(issueId), String(blockId), offset),
  getAdConfigKey: () => 'ISSUE_DETAIL',
};
