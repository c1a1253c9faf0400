import { vxNewsfeed } from '@/Backend/clients';
import type { ListKind } from '@/Lists';

/** The articles that came with an issue. */
export const issueBlocks: ListKind = {
  getKey: ({ issueId = '' }) => `issueBlocks-${issueId}`,
};

/** All articles of one block. Without the block's id they came with the issue, and its place names it. */
export const moreOfIssue: ListKind = {
  // An id may be as small as a place.
  getKey: ({ issueId, blockId, blockIndex }) =>
    `issueMore-${issueId}-${blockId ?? `at ${blockIndex}`}`,
  getPageRequest: ({ issueId, blockId }) =>
    issueId === undefined || blockId === undefined
      ? null
      : (offset) => vxNewsfeed.getIssueRelatedBlockItems(String(issueId), String(blockId), offset),
  getAdConfigKey: () => 'ISSUE_DETAIL',
};
