import { SessionActions } from '@/Account';
import type { ApiResponse } from '@/Backend/http';
import type { Action } from '@/Store/action';
import { call, put, type SagaGenerator } from '@/Store/effects';
import { cancelOn, takeEvery } from '@/Store/sagas';
import { currencyApi } from '../Points/CurrencyApi';
import { getErrorMessage, getTransferOutcome, type Outcome } from '../Points/CurrencyParsers';
import { PointHistoryStore } from './PointHistoryStore';
import { CollectPointActions, PayPointActions } from './TransferRedux';

const { collectPointRequest, collectPointSuccess, collectPointFailure, collectPointUnknown } =
  CollectPointActions;
const { payPointRequest, payPointSuccess, payPointFailure, payPointUnknown } = PayPointActions;

type OutcomeActions = Record<Outcome, (scanId: string, errorMessage: string) => Action>;

/** Sends the request, then dispatches the action for its outcome. */
function* sendTransferRequest(
  scanId: string,
  request: SagaGenerator<ApiResponse>,
  actionsByOutcome: OutcomeActions,
): SagaGenerator {
  const response = yield* request;
  yield* put(actionsByOutcome[getTransferOutcome(response)](scanId, getErrorMessage(response)));
}

const collectActions: OutcomeActions = {
  done: collectPointSuccess,
  rejected: collectPointFailure,
  unknown: collectPointUnknown,
};
const payActions: OutcomeActions = {
  done: payPointSuccess,
  rejected: payPointFailure,
  unknown: payPointUnknown,
};

export const transferSagas = [
  ...cancelOn(
    'memberLogout',
    takeEvery(
      collectPointRequest,
      ({ scanId, fromAccountToken, amount }) =>
        sendTransferRequest(
          scanId,
          currencyApi.currencyCollect({ fromAccountToken, amount }),
          collectActions,
        ),
      (_, { scanId }) => collectPointUnknown(scanId),
    ),
    takeEvery(
      payPointRequest,
      ({ scanId, toAccountToken, amount }) =>
        sendTransferRequest(
          scanId,
          currencyApi.currencyPay({ toAccountToken, amount }),
          payActions,
        ),
      (_, { scanId }) => payPointUnknown(scanId),
    ),
  ),
  takeEvery(SessionActions.logoutSuccess, () => call(PointHistoryStore.clearAllPointHistory)),
];
