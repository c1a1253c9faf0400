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

/** Stored under this name with its entries: a new name drops entries that lack what is read now. */
const CommonListRecord = defineRecord('CommonListRecord', {
  fetching: false,
  /** The start has asked for its first page before there was a list to show it. */
  isAhead: false,
  error: null as string | null,
  /** The offset asked for last, null for a first page: what broke off is asked for again. */
  asked: null as Offset,
  /** "CACHE" for a first page of an earlier run, which is shown until a new one is there. */
  source: 'API' as 'API' | 'CACHE',
  /** Asks for the next page; null when there is none, or when only a new first page can tell. */
  nextOffset: null as Offset,
  isEndOfList: false,
  /** The reader is below the top or under an article: a new first page would take his place. */
  isHeld: false,
  /** The one that has come meanwhile. It waits until he sees the top. */
  newest: null as ListPage | null,
  /** A first page failed, and the next page was asked for since. */
  isDue: false,
  /** Entries have been taken out: where the next page begins now is found from the start alone. */
  hasShifted: false,
  listItemInfos: [] as readonly ListEntry[],
});
type CommonListRecord = ReturnType<typeof CommonListRecord>;

/** So many entries greet a reader who comes back. */
const KEPT = 30;

const INITIAL_STATE = Map<string, CommonListRecord>();
type Lists = typeof INITIAL_STATE;

const EMPTY = CommonListRecord();
export const getList = (lists: Lists, params: ListParams): CommonListRecord =>
  lists.get(getListKey(params)) ?? EMPTY;

const change = (lists: Lists, params: ListParams, changes: Partial<ListFields>) =>
  lists.set(getListKey(params), getList(lists, params).merge(changes));
type ListFields = ReturnType<CommonListRecord['toObject']>;

type Answer = ListPage & { listParams: ListParams; offset: Offset };

/** A first page takes the place of all that the list holds. */
const begin = (lists: Lists, listParams: ListParams, { items, nextOffset }: ListPage) =>
  change(lists, listParams, {
    source: 'API',
    nextOffset,
    isEndOfList: nextOffset === null,
    hasShifted: false,
    newest: null,
    listItemInfos: items,
  });

function addPage(lists: Lists, { listParams, items, nextOffset, offset }: Answer) {
  const answered = change(lists, listParams, { fetching: false });
  const { isHeld, listItemInfos, nextOffset: next } = getList(lists, listParams);
  const isEmpty = listItemInfos.length === 0;
  if (offset === null && (isEmpty || !isHeld)) {
    return begin(answered, listParams, { items, nextOffset });
  }
  if (offset === null) {
    // What stands there goes on where it did, also after a refresh that failed.
    const isEndOfList = next === null;
    return change(answered, listParams, { newest: { items, nextOffset }, isEndOfList });
  }
  return change(answered, listParams, {
    nextOffset,
    isEndOfList: nextOffset === null,
    // The same when none have come.
    listItemInfos: items.length > 0 ? [...listItemInfos, ...items] : listItemInfos,
  });
}

type Held = { listParams: ListParams; isHeld: boolean };

function hold(lists: Lists, { listParams, isHeld }: Held) {
  const { newest, asked } = getList(lists, listParams);
  const held = change(lists, listParams, { isHeld });
  if (isHeld || !newest) return held;
  const shown = begin(held, listParams, newest);
  // A next page that is on its way would go on where the old ones did.
  return asked === null ? shown : change(shown, listParams, { fetching: false, error: null });
}

type Gone = { listParams: ListParams; ids: readonly string[] };

function takeOut(lists: Lists, { listParams, ids }: Gone) {
  const { listItemInfos } = getList(lists, listParams);
  if (listItemInfos.length === 0) return lists;
  const left = listItemInfos.filter(({ id }) => !ids.includes(id));
  return change(lists, listParams, { listItemInfos: left, hasShifted: true });
}

/** All that he has of his own list comes anew with each refresh. Who has left it has only its start. */
function leave(lists: Lists, { listParams }: { listParams: ListParams }) {
  const { isAhead, listItemInfos } = getList(lists, listParams);
  const isLong = getListKind(listParams.listType).isPersonal && listItemInfos.length > KEPT;
  const start = {
    listItemInfos: listItemInfos.slice(0, KEPT),
    nextOffset: null,
    isEndOfList: false,
  };
  return isAhead || isLong
    ? change(lists, listParams, { isAhead: false, ...(isLong && start) })
    : lists;
}

/** What stands there stays. After a refresh that failed, it may no longer be all, nor go on where it did. */
function fail(lists: Lists, { listParams, error }: { listParams: ListParams; error: string }) {
  const { asked, nextOffset } = getList(lists, listParams);
  const isUncertain = asked === null && getListKind(listParams.listType).isPersonal;
  return change(lists, listParams, {
    fetching: false,
    error,
    nextOffset: isUncertain ? null : nextOffset,
    isEndOfList: false,
  });
}

export const CommonList = defineSlice(
  {
    key: 'commonList',
    initial: INITIAL_STATE,
    stored: { write: firstPages, read: readablePages },
    resetOn: 'anyLogout',
    afterLogout: (lists) => lists.deleteAll(keysOf('isPersonal')),
  },
  (on) => ({
    /** Ask by `getItemsAction`: not every list can be asked for. */
    listRequest: on(
      (listParams: ListParams, offset: Offset, isAhead = false) => ({
        listParams,
        offset,
        isAhead,
      }),
      (lists, { listParams, offset, isAhead }) => {
        const { asked, error, isDue } = getList(lists, listParams);
        const isLeft = isDue || (asked === null && error !== null);
        return change(lists, listParams, {
          fetching: true,
          error: null,
          asked: offset,
          isAhead,
          isDue: offset !== null && isLeft,
        });
      },
    ),
    categoryListSuccess: on(
      (
        listParams: ListParams,
        items: readonly ListEntry[],
        nextOffset: Offset,
        offset: Offset,
      ): Answer => ({ listParams, items, nextOffset, offset }),
      addPage,
    ),
    commonListFailure: on((listParams: ListParams, error: string) => ({ listParams, error }), fail),
    holdList: on((listParams: ListParams, isHeld: boolean): Held => ({ listParams, isHeld }), hold),
    /** The reader has put them away, and the server knows. */
    takeOut: on(
      (listParams: ListParams, ids: readonly string[]): Gone => ({ listParams, ids }),
      takeOut,
    ),
    /** Whoever comes back asks anew, also where the start had asked for the first list. */
    leaveList: on((listParams: ListParams) => ({ listParams }), leave),
    clearList: on(
      (listParams: ListParams) => ({ listParams }),
      (lists, { listParams }) => lists.delete(getListKey(listParams)),
    ),
  }),
);

export const { Actions: CommonListActions } = CommonList;

/** The lists of the kinds that say so of themselves. */
const keysOf = (trait: 'isPersisted' | 'isPersonal') =>
  listKinds
    .names()
    .filter((listType) => getListKind(listType)[trait])
    .map((listType) => getListKey({ listType }));

/** What greets the reader at the next start, offline too. */
function firstPages(lists: Lists): Lists {
  const keys = keysOf('isPersisted');
  return lists
    .filter((list, key) => keys.includes(key) && list.listItemInfos.length)
    .map(({ newest, listItemInfos }) =>
      CommonListRecord({
        source: 'CACHE',
        listItemInfos: (newest?.items ?? listItemInfos).slice(0, KEPT),
      }),
    );
}

const parseFields = fields({ type: text, id: text, data: unchecked });

function parseStoredEntry(entry: unknown): ListEntry {
  const { type, id, data } = parseFields(entry);
  const read = rowKinds.get(type)?.parse;
  if (!read) throw new Error(`entries of type ${type} are not kept`);
  // The type and the data that its own reader gives belong together.
  return { type, id, data: read(data) } as ListEntry;
}

/** An entry that was damaged on the device is left out. */
function readablePages(lists: Lists): Lists {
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
