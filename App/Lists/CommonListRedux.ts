import { Map } from 'immutable';
import { fields, list, optional, text, unchecked } from '@/Backend/parsers';
import type { ListEntry } from '@/News';
import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';
import {
  getListKey,
  getListKind,
  type ListPage,
  type ListParams,
  listKinds,
  type Offset,
} from './listKinds';
import { rowKinds } from './rowKinds';

/**
 * The state of a list.
 * Rename the record when entries get a new required field. The app then drops the entries that lack the field.
 */
const CommonListRecord = defineRecord('CommonListRecord', {
  fetching: false,
  /** Whether the app has requested the first page at launch, before the list was mounted. */
  isPrefetched: false,
  error: null as string | null,
  /** Offset of the last request. A retry requests the same offset again. Null for the first page. */
  requestedOffset: null as Offset,
  /** `CACHE`: the entries are from an earlier session. They are shown until a new first page has loaded. */
  source: 'API' as 'API' | 'CACHE',
  /** Offset of the next page. Null if there is no next page or its offset is unknown. */
  nextOffset: null as Offset,
  isEndOfList: false,
  /** If true, a refresh only updates `pendingFirstPage`, because the user is reading the current entries. */
  isRefreshDeferred: false,
  /** A new first page. It replaces the entries when the list is at the top again. */
  pendingFirstPage: null as ListPage | null,
  /** Whether a refresh has failed. The app retries the refresh when the list is at the top again. */
  isRefreshDue: false,
  /** Whether the user has removed entries, which shifts the server's offsets. `nextOffset` is then wrong. */
  hasRemovedEntries: false,
  listItemInfos: [] as readonly ListEntry[],
});
type CommonListRecord = ReturnType<typeof CommonListRecord>;

/** Lists are truncated to this length when the app stores them, and personal lists also when they unmount. */
const MAX_KEPT_ENTRIES = 30;

const INITIAL_STATE = Map<string, CommonListRecord>();
type Lists = typeof INITIAL_STATE;

const EMPTY_LIST = CommonListRecord();
export const getList = (lists: Lists, params: ListParams): CommonListRecord =>
  lists.get(getListKey(params)) ?? EMPTY_LIST;

const updateList = (lists: Lists, params: ListParams, changes: Partial<ListFields>) =>
  lists.set(getListKey(params), getList(lists, params).merge(changes));
type ListFields = ReturnType<CommonListRecord['toObject']>;

type LoadedPage = ListPage & { listParams: ListParams; offset: Offset };

/** Replaces all entries with a new first page. */
const replaceEntries = (lists: Lists, listParams: ListParams, { items, nextOffset }: ListPage) =>
  updateList(lists, listParams, {
    source: 'API',
    nextOffset,
    isEndOfList: nextOffset === null,
    hasRemovedEntries: false,
    pendingFirstPage: null,
    listItemInfos: items,
  });

function addPage(lists: Lists, { listParams, items, nextOffset, offset }: LoadedPage) {
  const loaded = updateList(lists, listParams, { fetching: false });
  const {
    isRefreshDeferred,
    listItemInfos,
    nextOffset: currentOffset,
  } = getList(lists, listParams);
  const isEmpty = listItemInfos.length === 0;
  if (offset === null && (isEmpty || !isRefreshDeferred)) {
    return replaceEntries(loaded, listParams, { items, nextOffset });
  }
  if (offset === null) {
    // Restore `isEndOfList`, because `storeListError` sets it to false if an earlier request has failed.
    const isEndOfList = currentOffset === null;
    // Keep the current entries. The new first page replaces them when the list is at the top again.
    return updateList(loaded, listParams, { pendingFirstPage: { items, nextOffset }, isEndOfList });
  }
  return updateList(loaded, listParams, {
    nextOffset,
    isEndOfList: nextOffset === null,
    // Keep the same array if the page is empty, so that the list doesn't re-render.
    listItemInfos: items.length > 0 ? [...listItemInfos, ...items] : listItemInfos,
  });
}

type RefreshDeferral = { listParams: ListParams; isRefreshDeferred: boolean };

function setRefreshDeferred(lists: Lists, { listParams, isRefreshDeferred }: RefreshDeferral) {
  const { pendingFirstPage, requestedOffset } = getList(lists, listParams);
  const updated = updateList(lists, listParams, { isRefreshDeferred });
  if (isRefreshDeferred || !pendingFirstPage) return updated;
  const shown = replaceEntries(updated, listParams, pendingFirstPage);
  // Cancel a running request for the next page, because that page belongs to the old entries.
  return requestedOffset === null
    ? shown
    : updateList(shown, listParams, { fetching: false, error: null });
}

type RemovedEntries = { listParams: ListParams; ids: readonly string[] };

function removeEntries(lists: Lists, { listParams, ids }: RemovedEntries) {
  const { listItemInfos } = getList(lists, listParams);
  if (listItemInfos.length === 0) return lists;
  const remaining = listItemInfos.filter(({ id }) => !ids.includes(id));
  return updateList(lists, listParams, { listItemInfos: remaining, hasRemovedEntries: true });
}

/** Truncates a long personal list after it unmounts, because a refresh would reload all of its entries. */
function truncateUnmountedList(lists: Lists, { listParams }: { listParams: ListParams }) {
  const { isPrefetched, listItemInfos } = getList(lists, listParams);
  const isLong =
    getListKind(listParams.listType).isPersonal && listItemInfos.length > MAX_KEPT_ENTRIES;
  const truncated = {
    listItemInfos: listItemInfos.slice(0, MAX_KEPT_ENTRIES),
    nextOffset: null,
    isEndOfList: false,
  };
  return isPrefetched || isLong
    ? updateList(lists, listParams, { isPrefetched: false, ...(isLong && truncated) })
    : lists;
}

function storeListError(
  lists: Lists,
  { listParams, error }: { listParams: ListParams; error: string },
) {
  const { requestedOffset, nextOffset } = getList(lists, listParams);
  // Personal lists can change on the server, so `nextOffset` may be outdated after a failed refresh.
  const isOffsetInvalid = requestedOffset === null && getListKind(listParams.listType).isPersonal;
  return updateList(lists, listParams, {
    fetching: false,
    error,
    nextOffset: isOffsetInvalid ? null : nextOffset,
    isEndOfList: false,
  });
}

export const CommonList = defineSlice(
  {
    key: 'commonList',
    initial: INITIAL_STATE,
    stored: { write: getListsToPersist, read: parsePersistedLists },
    resetOn: 'anyLogout',
    afterLogout: (lists) => lists.deleteAll(getListKeysByTrait('isPersonal')),
  },
  (on) => ({
    /** Use `createListRequestAction` to create this action. It returns null if the list can't be requested. */
    listRequest: on(
      (listParams: ListParams, offset: Offset, isPrefetched = false) => ({
        listParams,
        offset,
        isPrefetched,
      }),
      (lists, { listParams, offset, isPrefetched }) => {
        const { requestedOffset, error, isRefreshDue } = getList(lists, listParams);
        const hasFailedRefresh = isRefreshDue || (requestedOffset === null && error !== null);
        return updateList(lists, listParams, {
          fetching: true,
          error: null,
          requestedOffset: offset,
          isPrefetched,
          isRefreshDue: offset !== null && hasFailedRefresh,
        });
      },
    ),
    categoryListSuccess: on(
      (
        listParams: ListParams,
        items: readonly ListEntry[],
        nextOffset: Offset,
        offset: Offset,
      ): LoadedPage => ({ listParams, items, nextOffset, offset }),
      addPage,
    ),
    commonListFailure: on(
      (listParams: ListParams, error: string) => ({ listParams, error }),
      storeListError,
    ),
    setRefreshDeferred: on(
      (listParams: ListParams, isRefreshDeferred: boolean): RefreshDeferral => ({
        listParams,
        isRefreshDeferred,
      }),
      setRefreshDeferred,
    ),
    /** Removes entries from the list. Dispatch it when the server has confirmed the removal. */
    removeEntries: on(
      (listParams: ListParams, ids: readonly string[]): RemovedEntries => ({ listParams, ids }),
      removeEntries,
    ),
    /** Dispatched when a list unmounts. The next mount requests a new first page. */
    listUnmounted: on((listParams: ListParams) => ({ listParams }), truncateUnmountedList),
    clearList: on(
      (listParams: ListParams) => ({ listParams }),
      (lists, { listParams }) => lists.delete(getListKey(listParams)),
    ),
  }),
);

export const { Actions: CommonListActions } = CommonList;

/** Returns the keys of all persisted or all personal lists. */
const getListKeysByTrait = (trait: 'isPersisted' | 'isPersonal') =>
  listKinds
    .names()
    .filter((listType) => getListKind(listType)[trait])
    .map((listType) => getListKey({ listType }));

/**
 * Returns the first entries of each persisted list. The app shows them at the next launch until a new page has loaded.
 */
function getListsToPersist(lists: Lists): Lists {
  const keys = getListKeysByTrait('isPersisted');
  return lists
    .filter((list, key) => keys.includes(key) && list.listItemInfos.length)
    .map(({ pendingFirstPage, listItemInfos }) =>
      CommonListRecord({
        source: 'CACHE',
        listItemInfos: (pendingFirstPage?.items ?? listItemInfos).slice(0, MAX_KEPT_ENTRIES),
      }),
    );
}

const parseFields = fields({ type: text, id: text, data: unchecked });

function parseStoredEntry(entry: unknown): ListEntry {
  const { type, id, data } = parseFields(entry);
  const parse = rowKinds.get(type)?.parse;
  if (!parse) throw new Error(`entries of type ${type} can't be restored`);
  // The cast is needed because TypeScript can't infer that `parse` returns the data of an entry of this `type`.
  return { type, id, data: parse(data) } as ListEntry;
}

/** Parses the lists that are stored on the device. Skips corrupt entries. */
function parsePersistedLists(lists: Lists): Lists {
  return lists
    .map(({ listItemInfos }) =>
      CommonListRecord({
        source: 'CACHE',
        listItemInfos: optional(list(parseStoredEntry), [])(listItemInfos),
      }),
    )
    .filter(({ listItemInfos }) => listItemInfos.length);
}

declare module '@/Store/state' {
  interface StoreState {
    commonList: Lists;
  }
}
