import { vxNewsfeed } from '@/Backend/clients';
import type { ListKind } from '@/Lists';

/** The list of all articles in an issue. It sends no requests: the articles are part of the issue's response. */
export const issueArticles: ListKind = {
  getKey: ({ issueId = '' }) => `issueBlocks-${issueId}`,
};

/** The list of the articles in one block. A block without an ID has only one page and is identified by its index. */
export const issueBlockArticles: ListKind = {
  // The prefix "at" distinguishes the index of a block from the ID of another block.
  getKey: ({ issueId, blockId, blockIndex }) =>
    `issueMore-${issueId}-${blockId ?? `at ${blockIndex}`}`,
  getPageRequest: ({ issueId, blockId }) =>
    issueId === undefined || blockId === undefined
      ? null
      : (offset) => vxNewsfeed.getIssueRelatedBlockItems(String(issueId), String(blockId), offset),
  getAdConfigKey: () => 'ISSUE_DETAIL',
};
