import type { Article, VxGuest } from '@/News';
import { defineSlice } from '@/Store/slice';

type Sort = 'relevance' | 'date';

/** Where the first page of a search begins. */
const FIRST = '1';

type Asked = {
  offset?: string;
  sort?: Sort;
  /** The reader typed or tapped the term, and may want it again. Links and pages bring theirs as well. */
  isOwn?: boolean;
};

/** What was found, page by page. */
export type Results<Found> = {
  searchTerm: string;
  results: readonly Found[];
  /** Where the next page begins; null after the last. */
  nextOffset: string | null;
  searching: boolean;
  /** Why the last request failed. */
  error: string | null;
};

const NO_RESULTS = {
  searchTerm: '',
  results: [],
  nextOffset: FIRST,
  searching: false,
  error: null,
};

type State<Found> = Readonly<Record<Sort, Results<Found>>>;

const defineSearch = <Found>(key: string, prefix: string) => {
  const initial: State<Found> = { relevance: NO_RESULTS, date: NO_RESULTS };
  return defineSlice({ key, prefix, initial, resetOn: 'nothing' }, (on) => ({
    request: on(
      (searchTerm: string, { offset = FIRST, sort = 'relevance', isOwn = false }: Asked = {}) => ({
        searchTerm,
        offset,
        sort,
        isOwn,
      }),
      (state, { searchTerm, offset, sort }) => {
        const before = offset === FIRST ? { ...NO_RESULTS, searchTerm } : state[sort];
        return { ...state, [sort]: { ...before, searching: true } };
      },
    ),
    success: on(
      (sort: Sort, results: readonly Found[], nextOffset: string | null) => ({
        sort,
        results,
        nextOffset,
      }),
      (state, { sort, results, nextOffset }) => ({
        ...state,
        [sort]: {
          ...state[sort],
          results: [...state[sort].results, ...results],
          nextOffset,
          searching: false,
          error: null,
        },
      }),
    ),
    failure: on(
      (error: string, sort: Sort) => ({ error, sort }),
      (state, { error, sort }) => ({
        ...state,
        [sort]: { ...state[sort], searching: false, error },
      }),
    ),
  }));
};

export type SearchSlice<Found> = ReturnType<typeof defineSearch<Found>>;

export const Search = defineSearch<Article>('search', 'SEARCH_');
/** Posts of the guest columns; no screen shows them yet. */
export const VxguestSearch = defineSearch<VxGuest>('vxguestSearch', 'SEARCH_VXGUEST_');

export const { Actions: SearchActions } = Search;

declare module '@/Store/state' {
  interface StoreState {
    search: State<Article>;
    vxguestSearch: State<VxGuest>;
  }
}
