import type { ActionOf } from '@/Store/action';
import { put, type Steps } from '@/Store/effects';
import { endedBy, every } from '@/Store/worker';
import { currencyApi } from '../Points/CurrencyApi';
import { outcomeOf } from '../Points/CurrencyParsers';
import { noAnswer, readRefusal, readReward } from './redeemAnswers';
import { ScannerActions } from './ScannerRedux';

const { rewardsRedeemRequest, rewardsRedeemSuccess, rewardsRedeemFailure } = ScannerActions;

type Redeeming = ActionOf<typeof rewardsRedeemRequest>;

function* currencyRewardsRedeem({ code, scan }: Redeeming): Steps {
  const response = yield* currencyApi.currencyRewardsRedeem({ code });
  const tell = {
    done: () => rewardsRedeemSuccess(scan, readReward(response)),
    refused: () => rewardsRedeemFailure(scan, readRefusal(response)),
    unknown: () => rewardsRedeemFailure(scan, noAnswer()),
  };
  yield* put(tell[outcomeOf(response)]());
}

export const scannerWorkers = endedBy(
  'memberEnd',
  every(rewardsRedeemRequest, currencyRewardsRedeem, (_, { scan }) =>
    rewardsRedeemFailure(scan, noAnswer()),
  ),
);
