/*
 * Sends a scanned code to the currency API and turns the response into one success or failure
 * action. The `scanId` of the request is passed on unchanged, so a result can be matched with its
 * scan.
 */
import type { ActionOf } from '@/Store/action';
import { put, type SagaGenerator } from '@/Store/effects';
import { cancelOn, takeEvery } from '@/Store/sagas';
import { currencyApi } from '../Points/CurrencyApi';
import { getTransferOutcome } from '../Points/CurrencyParsers';
import { createUnknownOutcomeResult, parseRejection, parseReward } from './redeemResults';
import { ScannerActions } from './ScannerRedux';

const { rewardsRedeemRequest, rewardsRedeemSuccess, rewardsRedeemFailure } = ScannerActions;

type RedeemAction = ActionOf<typeof rewardsRedeemRequest>;

/** Redeems a printed code for points. */
function* currencyRewardsRedeem({ code, scanId }: RedeemAction): SagaGenerator {
  const response = yield* currencyApi.currencyRewardsRedeem({ code });
  // These are functions so that only the parser for the actual outcome runs. An unknown outcome
  // reads nothing from the response.
  const actionCreators = {
    done: () => rewardsRedeemSuccess(scanId, parseReward(response)),
    rejected: () => rewardsRedeemFailure(scanId, parseRejection(response)),
    unknown: () => rewardsRedeemFailure(scanId, createUnknownOutcomeResult()),
  };
  yield* put(actionCreators[getTransferOutcome(response)]());
}

/**
 * The last argument builds a failure from the request action, which keeps its `scanId`.
 */
export const scannerSagas = cancelOn(
  'memberLogout',
  takeEvery(rewardsRedeemRequest, currencyRewardsRedeem, (_, { scanId }) =>
    rewardsRedeemFailure(scanId, createUnknownOutcomeResult()),
  ),
);
