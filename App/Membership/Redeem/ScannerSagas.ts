import type { ActionOf } from '@/Store/action';
import { put, type SagaGenerator } from '@/Store/effects';
import { cancelOn, takeEvery } from '@/Store/sagas';
import { currencyApi } from '../Points/CurrencyApi';
import { outcomeOf } from '../Points/CurrencyParsers';
import { noAnswer, parseRefusal, parseReward } from './redeemAnswers';
import { ScannerActions } from './ScannerRedux';

const { rewardsRedeemRequest, rewardsRedeemSuccess, rewardsRedeemFailure } = ScannerActions;

type Redeeming = ActionOf<typeof rewardsRedeemRequest>;

function* currencyRewardsRedeem({ code, scan }: Redeeming): SagaGenerator {
  const response = yield* currencyApi.currencyRewardsRedeem({ code });
  const tell = {
    done: () => rewardsRedeemSuccess(scan, parseReward(response)),
    refused: () => rewardsRedeemFailure(scan, parseRefusal(response)),
    unknown: () => rewardsRedeemFailure(scan, noAnswer()),
  };
  yield* put(tell[outcomeOf(response)]());
}

export const scannerSagas = cancelOn(
  'memberLogout',
  takeEvery(rewardsRedeemRequest, currencyRewardsRedeem, (_, { scan }) =>
    rewardsRedeemFailure(scan, noAnswer()),
  ),
);
