import { vxNewsfeed } from '@/Backend/clients';
import type { ListKind } from '@/Lists';

/** The articles that came with an issue. */
export const issueBlocks: ListKind = {
  keyOf: ({ issueId = '' }) => `issueBlocks-${issueId}`,
};

/** All articles of one block. Without the block's id they came with the issue, and its place names it. */
export const moreOfIssue: ListKind = {
  // An id may be as small as a place.
  keyOf: ({ issueId, blockId, blockIndex }) =>
    `issueMore-${issueId}-${blockId ?? `at ${blockIndex}`}`,
  ask: ({ issueId, blockId }) =>
    issueId === undefined || blockId === undefined
      ? null
      : (offset) => vxNewsfeed.getIssueRelatedBlockItems(String(issueId), String(blockId), offset),
  ads: () => 'ISSUE_DETAIL',
};
