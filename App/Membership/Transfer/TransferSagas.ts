import { SessionActions } from '@/Account';
import type { ApiResponse } from '@/Backend/http';
import type { Action } from '@/Store/action';
import { call, put, type SagaGenerator } from '@/Store/effects';
import { cancelOn, takeEvery } from '@/Store/sagas';
import { currencyApi } from '../Points/CurrencyApi';
import { errorMessageOf, type Outcome, outcomeOf } from '../Points/CurrencyParsers';
import { PointHistoryStore } from './PointHistoryStore';
import { CollectPointActions, PayPointActions } from './TransferRedux';

const { collectPointRequest, collectPointSuccess, collectPointFailure, collectPointUnknown } =
  CollectPointActions;
const { payPointRequest, payPointSuccess, payPointFailure, payPointUnknown } = PayPointActions;

type Outcomes = Record<Outcome, (scan: string, errorMessage: string) => Action>;

/** Sends what moves points, once, and tells what came of it. */
function* transfer(
  scan: string,
  sending: SagaGenerator<ApiResponse>,
  outcomes: Outcomes,
): SagaGenerator {
  const response = yield* sending;
  yield* put(outcomes[outcomeOf(response)](scan, errorMessageOf(response)));
}

const collecting: Outcomes = {
  done: collectPointSuccess,
  refused: collectPointFailure,
  unknown: collectPointUnknown,
};
const paying: Outcomes = {
  done: payPointSuccess,
  refused: payPointFailure,
  unknown: payPointUnknown,
};

export const transferSagas = [
  ...cancelOn(
    'memberLogout',
    takeEvery(
      collectPointRequest,
      ({ scan, fromAccountToken, amount }) =>
        transfer(scan, currencyApi.currencyCollect({ fromAccountToken, amount }), collecting),
      (_, { scan }) => collectPointUnknown(scan),
    ),
    takeEvery(
      payPointRequest,
      ({ scan, toAccountToken, amount }) =>
        transfer(scan, currencyApi.currencyPay({ toAccountToken, amount }), paying),
      (_, { scan }) => payPointUnknown(scan),
    ),
  ),
  takeEvery(SessionActions.logoutSuccess, () => call(PointHistoryStore.clearAllPointHistory)),
];
