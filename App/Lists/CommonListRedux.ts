import { Map } from 'immutable';
import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';
import type { ListEntry } from './entries';
import { getListKey, type ListParams } from './listParams';
import { ListType } from './vocabulary';

/** Stored under this name with its entries: a new name drops entries that lack what is read now. */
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
export const getList = (lists: Lists, params: ListParams): CommonListRecord =>
  lists.get(getListKey(params)) ?? EMPTY;

const change = (lists: Lists, params: ListParams, changes: Partial<ListFields>) =>
  lists.set(getListKey(params), getList(lists, params).merge(changes));
type ListFields = ReturnType<CommonListRecord['toObject']>;

const request = (lists: Lists, { listParams }: { listParams: ListParams }) =>
  change(lists, listParams, { fetching: true, error: null });

/** Null asks for the first page, which then takes the place of all that the list holds. */
type Offset = string | null;

type Page = {
  listParams: ListParams;
  listItemInfos: readonly ListEntry[];
  nextOffset: Offset;
  offset: Offset;
};

const addPage = (lists: Lists, { listParams, listItemInfos, nextOffset, offset }: Page) =>
  change(lists, listParams, {
    fetching: false,
    source: 'API',
    nextOffset,
    isEndOfList: nextOffset === null,
    listItemInfos:
      offset === null
        ? listItemInfos
        : [...getList(lists, listParams).listItemInfos, ...listItemInfos],
  });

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
      ): Page => ({ listParams, listItemInfos, nextOffset, offset }),
      addPage,
    ),
    /** For lists whose pages are numbered from 1: the offset of a page is its number. */
    commonListSuccess: on(
      (
        listParams: ListParams,
        listItemInfos: readonly ListEntry[],
        currentPage: number,
        totalPages: number,
      ): Page => ({
        listParams,
        listItemInfos,
        nextOffset: currentPage < totalPages ? String(currentPage + 1) : null,
        offset: currentPage === 1 ? null : String(currentPage),
      }),
      addPage,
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

const KEPT = 30;
const keptLists = [ListType.RECOMMEND, ListType.HOT_ARTICLE].map((listType) =>
  getListKey({ listType }),
);

/** The two lists that greet the reader at the next start, offline too. */
function firstPages(lists: Lists): Lists {
  return lists
    .filter((list, key) => keptLists.includes(key) && list.listItemInfos.length)
    .map(({ listItemInfos }) =>
      CommonListRecord({ source: 'CACHE', listItemInfos: listItemInfos.slice(0, KEPT) }),
    );
}

declare module '@/Store/state' {
  interface StoreState {
    commonList: Lists;
  }
}
