import { Map } from 'immutable';
import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';
import type { ListEntry } from './entries';
import { getListKey, type ListParams } from './listParams';
import { ListType } from './vocabulary';

export const CommonListRecord = defineRecord('CommonListRecord', {
  fetching: false,
  error: null as string | null,
  /** "CACHE" for a first page of an earlier run, which is shown until a new one is there. */
  source: 'API' as 'API' | 'CACHE',
  /** Asks for the next page; null when there is none. */
  nextOffset: null as string | null,
  isEndOfList: false,
  listItemInfos: [] as readonly ListEntry[],
});
export type CommonListRecord = ReturnType<typeof CommonListRecord>;

const INITIAL_STATE = Map<string, CommonListRecord>();
type Lists = typeof INITIAL_STATE;

const EMPTY = CommonListRecord();
const change = (lists: Lists, params: ListParams, changes: Partial<ListFields>) =>
  lists.update(getListKey(params), EMPTY, (list) => list.merge(changes));
type ListFields = ReturnType<CommonListRecord['toObject']>;

const request = (lists: Lists, { listParams }: { listParams: ListParams }) =>
  change(lists, listParams, { fetching: true, error: null });

/** Null asks for the first page, which then takes the place of all that the list holds. */
type Offset = string | null;

export const CommonList = defineSlice(
  { key: 'commonList', initial: INITIAL_STATE, stored: { write: firstPages } },
  (on) => ({
    categoryArticleListRequest: on(
      (listType: FeedType, offset: Offset, categoryId?: string) => ({
        listParams: { listType, categoryId } satisfies ListParams,
        offset,
      }),
      request,
    ),
    issuesArticleListRequest: on(
      (offset: Offset, categoryId?: string) => ({
        listParams: { listType: ListType.ISSUE, categoryId } satisfies ListParams,
        offset,
      }),
      request,
    ),
    issueRelatedBlockItemsRequest: on(
      (offset: Offset, issueId: string | number, blockId: string | number) => ({
        listParams: { listType: ListType.ISSUE_MORE, issueId, blockId } satisfies ListParams,
        offset,
      }),
      request,
    ),
    categoryListSuccess: on(
      (
        listParams: ListParams,
        listItemInfos: readonly ListEntry[],
        nextOffset: Offset,
        offset: Offset,
      ) => ({ listParams, listItemInfos, nextOffset, offset }),
      (lists, { listParams, listItemInfos, nextOffset, offset }) =>
        change(lists, listParams, {
          fetching: false,
          source: 'API',
          nextOffset,
          isEndOfList: nextOffset === null,
          listItemInfos:
            offset === null
              ? listItemInfos
              : [...getList(lists, listParams).listItemInfos, ...listItemInfos],
        }),
    ),
    commonListFailure: on(
      (listParams: ListParams, error: string) => ({ listParams, error }),
      (lists, { listParams, error }) => change(lists, listParams, { fetching: false, error }),
    ),
    clearList: on(
      (listParams: ListParams) => ({ listParams }),
      (lists, { listParams }) => lists.delete(getListKey(listParams)),
    ),
  }),
);

export const { Types: CommonListTypes, Actions: CommonListActions } = CommonList;

type FeedType = (typeof ListType)[
  | 'CATEGORY_ARTICLE'
  | 'HOT_ARTICLE'
  | 'RECOMMEND'
  | 'CATEGORIZED_VIDEO'];

export const getList = (lists: Lists, params: ListParams): CommonListRecord =>
  lists.get(getListKey(params), EMPTY);

const KEPT = 30;

/** The two lists that greet the reader at the next start, offline too. */
function firstPages(lists: Lists): Lists {
  return lists
    .filter((list, key) => ['recommend', 'hotArticles'].includes(key) && list.listItemInfos.length)
    .map(({ listItemInfos }) =>
      CommonListRecord({ source: 'CACHE', listItemInfos: listItemInfos.slice(0, KEPT) }),
    );
}

declare module '@/Store/state' {
  interface StoreState {
    commonList: Lists;
  }
}
