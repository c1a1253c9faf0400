import { fields, list, text } from '@/Backend/parsers';
import { defineSlice } from '@/Store/slice';

const KEPT = 10;
/** In letters. Nobody searches for more again; a link may. */
const LONGEST = 200;

const INITIAL_STATE = {
  /** What the reader himself has searched for and got an answer to, newest first. */
  searchTerms: [] as readonly string[],
};

export const SearchHistory = defineSlice(
  {
    key: 'searchHistory',
    initial: INITIAL_STATE,
    stored: { read: fields({ searchTerms: list(text) }) },
    resetOn: 'nothing',
  },
  (on) => ({
    searchHistoryAdd: on(
      (searchTerm: string) => ({ searchTerm }),
      (state, { searchTerm }) =>
        state.searchTerms.includes(searchTerm) || searchTerm.length > LONGEST
          ? state
          : { searchTerms: [searchTerm, ...state.searchTerms].slice(0, KEPT) },
    ),
    searchHistoryClear: on(
      (searchTerm: string) => ({ searchTerm }),
      ({ searchTerms }, { searchTerm }) => ({
        searchTerms: searchTerms.filter((term) => term !== searchTerm),
      }),
    ),
    searchHistoryReset: on(undefined, () => INITIAL_STATE),
  }),
);

export const { Actions: SearchHistoryActions } = SearchHistory;

declare module '@/Store/state' {
  interface StoreState {
    searchHistory: typeof INITIAL_STATE;
  }
}
