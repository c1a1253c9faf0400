import { SessionActions } from '@/Account';
import type { ApiResponse } from '@/Backend/http';
import type { Action } from '@/Store/action';
import { call, put, type Steps } from '@/Store/effects';
import { endedBy, every, latest } from '@/Store/worker';
import { currencyApi } from '../Points/CurrencyApi';
import { errorMessageOf, outcomeOf } from '../Points/CurrencyParsers';
import { PointHistoryStore } from './PointHistoryStore';
import { CollectPointActions, PayPointActions } from './TransferRedux';

const { collectPointRequest, collectPointSuccess, collectPointFailure, collectPointUnknown } =
  CollectPointActions;
const { payPointRequest, payPointSuccess, payPointFailure, payPointUnknown } = PayPointActions;

/** Sends what moves points, once, and tells what came of it. */
function* transfer(
  sending: Steps<ApiResponse>,
  success: () => Action,
  failure: (errorMessage: string) => Action,
  unknown: () => Action,
): Steps {
  const response = yield* sending;
  const tell = { done: success, refused: () => failure(errorMessageOf(response)), unknown };
  yield* put(tell[outcomeOf(response)]());
}

export const transferWorkers = [
  ...endedBy(
    'memberEnd',
    latest(
      collectPointRequest,
      ({ fromAccountToken, amount }) =>
        transfer(
          currencyApi.currencyCollect({ fromAccountToken, amount }),
          collectPointSuccess,
          collectPointFailure,
          collectPointUnknown,
        ),
      () => collectPointUnknown(),
    ),
    latest(
      payPointRequest,
      ({ toAccountToken, amount }) =>
        transfer(
          currencyApi.currencyPay({ toAccountToken, amount }),
          payPointSuccess,
          payPointFailure,
          payPointUnknown,
        ),
      () => payPointUnknown(),
    ),
  ),
  every(SessionActions.logoutSuccess, () => call(PointHistoryStore.clearAllPointHistory)),
];
