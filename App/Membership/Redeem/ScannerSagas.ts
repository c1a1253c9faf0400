import { put, type Steps } from '@/Store/effects';
import { endedBy, latest } from '@/Store/worker';
import { currencyApi } from '../Points/CurrencyApi';
import { outcomeOf } from '../Points/CurrencyParsers';
import { noAnswer, readRefusal, readReward } from './redeemAnswers';
import { ScannerActions } from './ScannerRedux';

const { rewardsRedeemRequest, rewardsRedeemSuccess, rewardsRedeemFailure } = ScannerActions;

const unknown = () => rewardsRedeemFailure(noAnswer());

function* currencyRewardsRedeem({ code }: { code: string }): Steps {
  const response = yield* currencyApi.currencyRewardsRedeem({ code });
  const tell = {
    done: () => rewardsRedeemSuccess(readReward(response)),
    refused: () => rewardsRedeemFailure(readRefusal(response)),
    unknown,
  };
  yield* put(tell[outcomeOf(response)]());
}

export const scannerWorkers = endedBy(
  'memberEnd',
  latest(rewardsRedeemRequest, currencyRewardsRedeem, unknown),
);
