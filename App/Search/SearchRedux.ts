import type { Article, VxGuest } from '@/News';
import { defineSlice } from '@/Store/slice';

type Sort = 'relevance' | 'date';

/** The offset of the first page. */
const FIRST_OFFSET = '1';

type RequestOptions = {
  offset?: string;
  sort?: Sort;
  /** True if the user typed or tapped the term. Terms from links are not added to the search history. */
  isFromUser?: boolean;
};

/** The results of a search, page by page. */
export type Results<Item> = {
  searchTerm: string;
  results: readonly Item[];
  /** The offset of the next page, or null after the last one. */
  nextOffset: string | null;
  searching: boolean;
  /** The error of the last request. */
  error: string | null;
};

const NO_RESULTS = {
  searchTerm: '',
  results: [],
  nextOffset: FIRST_OFFSET,
  searching: false,
  error: null,
};

type State<Item> = Readonly<Record<Sort, Results<Item>>>;

const defineSearch = <Item>(key: string, prefix: string) => {
  const initial: State<Item> = { relevance: NO_RESULTS, date: NO_RESULTS };
  return defineSlice({ key, prefix, initial, resetOn: 'nothing' }, (on) => ({
    request: on(
      (
        searchTerm: string,
        { offset = FIRST_OFFSET, sort = 'relevance', isFromUser = false }: RequestOptions = {},
      ) => ({
        searchTerm,
        offset,
        sort,
        isFromUser,
      }),
      (state, { searchTerm, offset, sort }) => {
        const current = offset === FIRST_OFFSET ? { ...NO_RESULTS, searchTerm } : state[sort];
        return { ...state, [sort]: { ...current, searching: true } };
      },
    ),
    success: on(
      (sort: Sort, results: readonly Item[], nextOffset: string | null) => ({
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

export type SearchSlice<Item> = ReturnType<typeof defineSearch<Item>>;

export const Search = defineSearch<Article>('search', 'SEARCH_');
/** Searches the posts of the guest columns. No screen shows the search results yet. */
export const VxguestSearch = defineSearch<VxGuest>('vxguestSearch', 'SEARCH_VXGUEST_');

export const { Actions: SearchActions } = Search;

declare module '@/Store/state' {
  interface StoreState {
    search: State<Article>;
    vxguestSearch: State<VxGuest>;
  }
}
