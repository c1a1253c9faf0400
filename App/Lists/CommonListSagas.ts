import { parseResponse } from '@/Backend/client';
import type { ApiResponse } from '@/Backend/http';
import type { Parser } from '@/Backend/parsers';
import { type ListEntry, parseFeed } from '@/News';
import type { ActionOf } from '@/Store/action';
import { put, race, type SagaGenerator, select, take } from '@/Store/effects';
import { logoutActions } from '@/Store/logoutActions';
import { takeLatestBy } from '@/Store/sagas';
import type { StoreState } from '@/Store/state';
import { CommonListActions, getList } from './CommonListRedux';
import { getListKey, getListKind, type ListPage, type ListParams, type Offset } from './listKinds';

const { listRequest, categoryListSuccess, commonListFailure, clearList, holdList } =
  CommonListActions;

const askerOf = (params: ListParams) => getListKind(params.listType).getPageRequest?.(params);

/** The action that asks for a page of any list; null for lists that nothing can ask for. */
export const getItemsAction = (...[params, ...page]: Parameters<typeof listRequest>) =>
  askerOf(params) ? listRequest(params, ...page) : null;

function* fillList({ listParams, offset }: ActionOf<typeof listRequest>): SagaGenerator {
  const ask = askerOf(listParams);
  if (!ask) return;
  const { isPersonal: isOwn, parsePage: read = parseFeed } = getListKind(listParams.listType);
  const held = yield* select(({ commonList }) => getList(commonList, listParams));
  const from = held.hasShifted ? null : offset;
  const before = from === null ? [] : held.listItemInfos;
  const count = held.listItemInfos.length;
  // What he has chosen comes anew as far as he has it: he stays in his place. A next page brings more.
  const wanted = isOwn && from === null ? count + (offset === null ? 0 : 1) : 0;

  // What was asked for a list that has gone since is not for the one that follows.
  const { answer } = yield* race({
    answer: askPages((next) => readPage(ask(next), read), from, wanted, before),
    gone: gone(listParams),
  });
  if (!answer) return;
  if (answer.ok) {
    const { items, nextOffset } = answer.data;
    yield* put(categoryListSuccess(listParams, items, nextOffset, from));
  } else {
    yield* put(commonListFailure(listParams, answer.problem));
  }
}

type AnsweredPage = ApiResponse<ListPage>;

function* readPage(
  asking: SagaGenerator<ApiResponse>,
  read: Parser<ListPage>,
): SagaGenerator<AnsweredPage> {
  return parseResponse(yield* asking, read);
}

/** So many pages without entries are passed over in a row. */
const MOST_EMPTY = 3;

/**
 * A page with entries that are not there `before`, and those after it until there are so many. After too many empty
 * ones the list ends.
 */
function* askPages(
  ask: (offset: Offset) => SagaGenerator<AnsweredPage>,
  offset: Offset,
  wanted: number,
  before: readonly ListEntry[],
  passedOver = 0,
): SagaGenerator<AnsweredPage> {
  const page = yield* ask(offset);
  if (!page.ok) return page;
  const { items, nextOffset } = page.data;
  // Newer news push others on to the next page: they come a second time.
  const fresh = items.filter((entry) => !isAmong(before, entry));
  if (nextOffset === null || (fresh.length > 0 && fresh.length >= wanted)) {
    return { ...page, data: { items: fresh, nextOffset } };
  }
  const isEmpty = items.length === 0;
  if (isEmpty && passedOver === MOST_EMPTY) {
    return { ...page, data: { items, nextOffset: null } };
  }
  const rest = yield* askPages(
    ask,
    nextOffset,
    wanted - fresh.length,
    // Each is left out once: a server that repeats itself is not asked for ever.
    before.filter((entry) => !isAmong(items, entry)),
    isEmpty ? passedOver + 1 : 0,
  );
  return rest.ok
    ? { ...rest, data: { ...rest.data, items: [...fresh, ...rest.data.items] } }
    : rest;
}

const isAmong = (entries: readonly ListEntry[], { type, id }: ListEntry) =>
  entries.some((one) => one.id === id && one.type === type);

/** Ends when the newest have taken its place, somebody cleared it, or it was that of a reader who has signed out. */
function* gone(listParams: ListParams): SagaGenerator {
  const isAwaited = ({ commonList }: StoreState) => getList(commonList, listParams).fetching;
  while (yield* select(isAwaited)) yield* take(holdList, clearList, ...logoutActions.anyLogout);
}

export const commonListSagas = [
  takeLatestBy(
    listRequest,
    ({ listParams }) => getListKey(listParams),
    fillList,
    (error, { listParams }) => commonListFailure(listParams, String(error)),
  ),
];
