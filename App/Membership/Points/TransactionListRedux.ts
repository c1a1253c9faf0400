import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';
import type { TransactionItem } from './CurrencyParsers';

const INITIAL_STATE = defineRecord('TransactionListRecord', {
  /** Newest first. */
  transactions: [] as readonly TransactionItem[],
  fetching: false,
  /** Why the last request failed. `errorMessage` is the text for the user. */
  problem: null as string | null,
  errorMessage: '',
  hasNext: false,
  /** The number of the next page to request. Stays the same if the request fails. */
  nextPage: 1,
})();

export const TransactionList = defineSlice(
  { key: 'transactionList', initial: INITIAL_STATE, resetOn: 'memberLogout' },
  (on) => ({
    /** A request for page 1 clears the list. */
    transactionListRequest: on(
      (page: number, limit: number) => ({ page, limit }),
      (state, { page }) =>
        (page === 1 ? INITIAL_STATE : state).merge({
          fetching: true,
          problem: null,
          errorMessage: '',
        }),
    ),
    transactionListSuccess: on(
      (transactions: readonly TransactionItem[], hasNext: boolean, nextPage: number) => ({
        transactions,
        hasNext,
        nextPage,
      }),
      (state, { transactions, hasNext, nextPage }) =>
        state.merge({
          transactions: appendPage(state.transactions, transactions),
          fetching: false,
          hasNext,
          nextPage,
        }),
    ),
    transactionListFailure: on(
      (problem: string, errorMessage: string) => ({ problem, errorMessage }),
      (state, { problem, errorMessage }) => state.merge({ fetching: false, problem, errorMessage }),
    ),
  }),
);

/** Adds a page without duplicates. A new transaction moves older transactions to the next page, so they load twice. */
function appendPage(transactions: readonly TransactionItem[], page: readonly TransactionItem[]) {
  const existingIds = new Set(transactions.map(({ id }) => id));
  return [...transactions, ...page.filter(({ id }) => !id || !existingIds.has(id))];
}

export const { Actions: TransactionListActions } = TransactionList;

declare module '@/Store/state' {
  interface StoreState {
    transactionList: typeof INITIAL_STATE;
  }
}
