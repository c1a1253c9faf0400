import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';
import type { TransactionItem } from './CurrencyParsers';

const INITIAL_STATE = defineRecord('TransactionListRecord', {
  /** In the order of the service: the newest first. */
  transactions: [] as readonly TransactionItem[],
  fetching: false,
  /** Why the last request failed, and what the member reads of it. */
  problem: null as string | null,
  errorMessage: '',
  hasNext: false,
  /** Stays the same when it fails. */
  nextPage: 1,
})();

export const TransactionList = defineSlice(
  { key: 'transactionList', initial: INITIAL_STATE, resetOn: 'memberLogout' },
  (on) => ({
    /** The first page begins anew. */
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

/** What was booked meanwhile pushes others on to the next page; they come a second time. */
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
