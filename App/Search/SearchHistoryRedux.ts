import { fields, list, text } from '@/Backend/parsers';
import { defineSlice } from '@/Store/slice';

const MAX_TERMS = 10;
/** In characters. Longer terms are not saved, because users hardly ever search for them again. */
const MAX_TERM_LENGTH = 200;

const INITIAL_STATE = {
  /** Terms that the user has searched for successfully, newest first. */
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
        state.searchTerms.includes(searchTerm) || searchTerm.length > MAX_TERM_LENGTH
          ? state
          : { searchTerms: [searchTerm, ...state.searchTerms].slice(0, MAX_TERMS) },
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
