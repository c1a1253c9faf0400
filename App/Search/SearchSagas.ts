import { readAnswer } from '@/Backend/client';
import { vxGuestApi, vxNewsfeed } from '@/Backend/clients';
import type { ApiResponse } from '@/Backend/http';
import { fields, id, list, optional, type Read } from '@/Backend/read';
import { readArticle, readVxGuest } from '@/News';
import { put, type Steps } from '@/Store/effects';
import { latest } from '@/Store/worker';
import { SearchHistoryActions } from './SearchHistoryRedux';
import { Search, type SearchSlice, VxguestSearch } from './SearchRedux';

/** A search that finds nothing may come without the list. */
const readPage = <Found>(readFound: Read<Found>) =>
  fields({
    items: optional(list(fields({ data: readFound })), []),
    nextOffset: optional(id, null),
  });

function searching<Found>(
  { Actions: { request, success, failure } }: SearchSlice<Found>,
  ask: (searchTerm: string, sort: string, offset: string) => Steps<ApiResponse>,
  readFound: Read<Found>,
) {
  const read = readPage(readFound);
  return latest(
    request,
    function* ({ searchTerm, sort, offset, isOwn }) {
      const answer = readAnswer(yield* ask(searchTerm, sort, offset), read);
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

export const searchWorkers = [
  searching(Search, vxNewsfeed.getSearchResult, readArticle),
  searching(VxguestSearch, vxGuestApi.getvxkSearchResult, readVxGuest),
];
