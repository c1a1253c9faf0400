import type { Action } from '@/Store/action';
import { CommonListActions } from './CommonListRedux';
import type { ListParams } from './listParams';
import { ListType } from './vocabulary';

type Ask = (params: ListParams, offset: string | null) => Action | null;

const ofFeed =
  (listType: Parameters<typeof CommonListActions.categoryArticleListRequest>[0]): Ask =>
  ({ categoryId }, offset) =>
    CommonListActions.categoryArticleListRequest(listType, offset, categoryId);

const requests: Partial<Record<ListType, Ask>> = {
  [ListType.CATEGORY_ARTICLE]: ofFeed(ListType.CATEGORY_ARTICLE),
  [ListType.HOT_ARTICLE]: ofFeed(ListType.HOT_ARTICLE),
  [ListType.RECOMMEND]: ofFeed(ListType.RECOMMEND),
  [ListType.CATEGORIZED_VIDEO]: ofFeed(ListType.CATEGORIZED_VIDEO),
  [ListType.ISSUE]: ({ categoryId }, offset) =>
    CommonListActions.issuesArticleListRequest(offset, categoryId),
  // Without the block's id its articles came with the issue.
  [ListType.ISSUE_MORE]: ({ issueId, blockId }, offset) =>
    issueId === undefined || blockId === undefined
      ? null
      : CommonListActions.issueRelatedBlockItemsRequest(offset, issueId, blockId),
};

/** The action that asks for a page of any list; null for lists that nothing can ask for. */
export const getItemsAction: Ask = (params, offset) =>
  requests[params.listType]?.(params, offset) ?? null;
