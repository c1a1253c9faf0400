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

const { listRequest, categoryListSuccess, commonListFailure, clearList, setRefreshDeferred } =
  CommonListActions;

const getListPageFetcher = (params: ListParams) =>
  getListKind(params.listType).getPageFetcher?.(params);

/** Returns the action that requests a page, or null if the list can't be requested. */
export const createListRequestAction = (...[params, ...page]: Parameters<typeof listRequest>) =>
  getListPageFetcher(params) ? listRequest(params, ...page) : null;

function* loadListPage({ listParams, offset }: ActionOf<typeof listRequest>): SagaGenerator {
  const requestPage = getListPageFetcher(listParams);
  if (!requestPage) return;
  const { isPersonal, parsePage = parseFeed } = getListKind(listParams.listType);
  const list = yield* select(({ commonList }) => getList(commonList, listParams));
  // If the user has removed entries, load from the start, because removals shift the server's offsets.
  const startOffset = list.hasRemovedEntries ? null : offset;
  const knownEntries = startOffset === null ? [] : list.listItemInfos;
  const count = list.listItemInfos.length;
  // If a personal list loads from the start, load at least as many entries as before, to keep the scroll position.
  // A request for the next page must add at least one entry.
  const minCount = isPersonal && startOffset === null ? count + (offset === null ? 0 : 1) : 0;

  // Ignore the response if the list is cleared or replaced before the response arrives.
  const { response } = yield* race({
    response: loadNewEntries(
      (next) => fetchAndParsePage(requestPage(next), parsePage),
      startOffset,
      minCount,
      knownEntries,
    ),
    obsolete: waitUntilListReset(listParams),
  });
  if (!response) return;
  if (response.ok) {
    const { items, nextOffset } = response.data;
    yield* put(categoryListSuccess(listParams, items, nextOffset, startOffset));
  } else {
    yield* put(commonListFailure(listParams, response.problem));
  }
}

type PageResponse = ApiResponse<ListPage>;

function* fetchAndParsePage(
  request: SagaGenerator<ApiResponse>,
  parsePage: Parser<ListPage>,
): SagaGenerator<PageResponse> {
  return parseResponse(yield* request, parsePage);
}

/** If the server returns more empty pages than this in a row, the list counts as complete. */
const MAX_EMPTY_PAGES = 3;

/** Loads pages until they contain `minCount` new entries, but at least one. Entries in `knownEntries` aren't new. */
function* loadNewEntries(
  requestPage: (offset: Offset) => SagaGenerator<PageResponse>,
  offset: Offset,
  minCount: number,
  knownEntries: readonly ListEntry[],
  emptyPageCount = 0,
): SagaGenerator<PageResponse> {
  const page = yield* requestPage(offset);
  if (!page.ok) return page;
  const { items, nextOffset } = page.data;
  // A page can repeat entries, because new articles move older articles to the next page.
  const newEntries = items.filter((entry) => !includesEntry(knownEntries, entry));
  if (nextOffset === null || (newEntries.length > 0 && newEntries.length >= minCount)) {
    return { ...page, data: { items: newEntries, nextOffset } };
  }
  const isEmpty = items.length === 0;
  if (isEmpty && emptyPageCount === MAX_EMPTY_PAGES) {
    return { ...page, data: { items, nextOffset: null } };
  }
  const nextPages = yield* loadNewEntries(
    requestPage,
    nextOffset,
    minCount - newEntries.length,
    // If the server repeats this page, its entries count as new. Otherwise the app would request pages forever.
    knownEntries.filter((entry) => !includesEntry(items, entry)),
    isEmpty ? emptyPageCount + 1 : 0,
  );
  return nextPages.ok
    ? { ...nextPages, data: { ...nextPages.data, items: [...newEntries, ...nextPages.data.items] } }
    : nextPages;
}

const includesEntry = (entries: readonly ListEntry[], { type, id }: ListEntry) =>
  entries.some((one) => one.id === id && one.type === type);

/** Finishes when the app no longer needs the response, for example because the list was cleared. */
function* waitUntilListReset(listParams: ListParams): SagaGenerator {
  const isFetching = ({ commonList }: StoreState) => getList(commonList, listParams).fetching;
  while (yield* select(isFetching))
    yield* take(setRefreshDeferred, clearList, ...logoutActions.anyLogout);
}

export const commonListSagas = [
  takeLatestBy(
    listRequest,
    ({ listParams }) => getListKey(listParams),
    loadListPage,
    (error, { listParams }) => commonListFailure(listParams, String(error)),
  ),
];
