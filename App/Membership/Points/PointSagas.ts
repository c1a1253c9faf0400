/*
 * Loads the balance and the pages of the transaction list when their request actions are
 * dispatched, and reports each result to its slice as a success or failure action. The slices set
 * `fetching` on the request, so every load that isn't cancelled must end with one of the two.
 */
import type { ActionOf } from '@/Store/action';
import { put, type SagaGenerator } from '@/Store/effects';
import { cancelOn, takeLatest } from '@/Store/sagas';
import { currencyApi } from './CurrencyApi';
import { errorMessageFromCode, getErrorMessage } from './CurrencyParsers';
import { MyMembershipPointActions } from './MyMembershipPointRedux';
import { TransactionListActions } from './TransactionListRedux';

const { myMembershipPointRequest, myMembershipPointSuccess, myMembershipPointFailure } =
  MyMembershipPointActions;
const { transactionListRequest, transactionListSuccess, transactionListFailure } =
  TransactionListActions;

function* getMyMembershipPoint(): SagaGenerator {
  const response = yield* currencyApi.getMyMembershipPoint();
  if (!response.ok)
    return yield* put(myMembershipPointFailure(response.problem, getErrorMessage(response)));
  const { data } = response;
  // Translates the server's field names to those of the slice. Transactions with an empty ID are
  // dropped, but those without an ID stay.
  yield* put(
    myMembershipPointSuccess({
      balance: data.balance_amount,
      isPhoneBinded: data.has_binding_phone,
      isWhitelisted: data.isWhitelisted,
      transactions: data.transactions.filter(({ id }) => id !== ''),
      expiredPoint: data.recently_expire_amount,
      expiredDate: data.recently_expire_at,
    }),
  );
}

function* getTransactionList({
  page,
  limit,
}: ActionOf<typeof transactionListRequest>): SagaGenerator {
  const response = yield* currencyApi.getTransactionList({ page, limit });
  if (!response.ok)
    return yield* put(transactionListFailure(response.problem, getErrorMessage(response)));
  const { pagination, data } = response.data;
  const hasNext = pagination.current_page < pagination.last_page;
  // Page 2 of 3 gives 3. Page 3 of 3 gives -1, as does missing pagination, which is parsed as 0 of
  // 0.
  const nextPage = hasNext ? pagination.current_page + 1 : -1;
  yield* put(transactionListSuccess(data, hasNext, nextPage));
}

/**
 * A logout stops running loads, so a late response can't put the old member's points into the
 * cleared slices. A newer request replaces an older one of the same kind. Thrown errors become
 * failure actions with the general error text.
 */
export const pointSagas = cancelOn(
  'memberLogout',
  takeLatest(myMembershipPointRequest, getMyMembershipPoint, (error) =>
    myMembershipPointFailure(String(error), errorMessageFromCode()),
  ),
  takeLatest(transactionListRequest, getTransactionList, (error) =>
    transactionListFailure(String(error), errorMessageFromCode()),
  ),
);
