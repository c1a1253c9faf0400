/*
 * Turns search requests into server calls and stores the outcome. `createSearchSaga` is used for
 * both slices, each with its own request function and item parser: it waits for a slice's
 * `request` action, sends it, parses the page, and puts `success` or `failure` back into that
 * slice under the same `sort`.
 */
import { parseResponse } from '@/Backend/client';
import { vxGuestApi, vxNewsfeed } from '@/Backend/clients';
import type { ApiResponse } from '@/Backend/http';
import { fields, id, list, optional, type Parser } from '@/Backend/parsers';
import { parseArticle, parseVxGuest } from '@/News';
import { put, type SagaGenerator } from '@/Store/effects';
import { takeLatest } from '@/Store/sagas';
import { SearchHistoryActions } from './SearchHistoryRedux';
import { Search, type SearchSlice, VxguestSearch } from './SearchRedux';

/** Creates a parser for a page of results. If nothing was found, the response may have no `items`. */
const createPageParser = <Item>(parseItem: Parser<Item>) =>
  fields({
    items: optional(list(fields({ data: parseItem })), []),
    nextOffset: optional(id, null),
  });

function createSearchSaga<Item>(
  { Actions: { request, success, failure } }: SearchSlice<Item>,
  sendRequest: (searchTerm: string, sort: string, offset: string) => SagaGenerator<ApiResponse>,
  parseItem: Parser<Item>,
) {
  const parse = createPageParser(parseItem);
  return takeLatest(
    request,
    function* ({ searchTerm, sort, offset, isFromUser }) {
      const response = parseResponse(yield* sendRequest(searchTerm, sort, offset), parse);
      // Leaving here also skips the history step below, so a term whose search failed isn't saved.
      if (!response.ok) return yield* put(failure(response.problem, sort));
      const { items, nextOffset } = response.data;
      yield* put(
        success(
          sort,
          items.map(({ data }) => data),
          nextOffset,
        ),
      );
      // Comes after `success`, and a page without items counts as a success, so a term that finds
      // nothing is still saved. Searches that a link started aren't.
      if (isFromUser) yield* put(SearchHistoryActions.searchHistoryAdd(searchTerm));
    },
    (error, { sort }) => failure(String(error), sort),
  );
}

export const searchSagas = [
  createSearchSaga(Search, vxNewsfeed.getSearchResult, parseArticle),
  createSearchSaga(VxguestSearch, vxGuestApi.getvxkSearchResult, parseVxGuest),
];
