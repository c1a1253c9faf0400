import { parseResponse } from '@/Backend/client';
import { vxGuestApi, vxNewsfeed } from '@/Backend/clients';
import type { ApiResponse } from '@/Backend/http';
import { fields, id, list, optional, type Parser } from '@/Backend/parsers';
import { parseArticle, parseVxGuest } from '@/News';
import { put, type SagaGenerator } from '@/Store/effects';
import { takeLatest } from '@/Store/sagas';
import { SearchHistoryActions } from './SearchHistoryRedux';
import { Search, type SearchSlice, VxguestSearch } from './SearchRedux';

/** A search that finds nothing may come without the list. */
const readPage = <Found>(readFound: Parser<Found>) =>
  fields({
    items: optional(list(fields({ data: readFound })), []),
    nextOffset: optional(id, null),
  });

function searching<Found>(
  { Actions: { request, success, failure } }: SearchSlice<Found>,
  ask: (searchTerm: string, sort: string, offset: string) => SagaGenerator<ApiResponse>,
  readFound: Parser<Found>,
) {
  const read = readPage(readFound);
  return takeLatest(
    request,
    function* ({ searchTerm, sort, offset, isOwn }) {
      const answer = parseResponse(yield* ask(searchTerm, sort, offset), read);
      if (!answer.ok) return yield* put(failure(answer.problem, sort));
      const { items, nextOffset } = answer.data;
      yield* put(
        success(
          sort,
          items.map(({ data }) => data),
          nextOffset,
        ),
      );
      if (isOwn) yield* put(SearchHistoryActions.searchHistoryAdd(searchTerm));
    },
    (error, { sort }) => failure(String(error), sort),
  );
}

export const searchSagas = [
  searching(Search, vxNewsfeed.getSearchResult, parseArticle),
  searching(VxguestSearch, vxGuestApi.getvxkSearchResult, parseVxGuest),
];
