import { HomeMenuActions } from '@/Home/HomeMenuRedux';
import { delay, put, race, type SagaGenerator, select, take } from '@/Store/effects';

/**
 * Waits until this run has heard of the home menu, which names the channels that links lead to. `patience` is the
 * longest that it takes, in milliseconds.
 */
export function* menuAnswered(patience = 10_000): SagaGenerator {
  if (yield* select((state) => state.homeMenu.isHomeMenuFetched)) return;
  yield* answerComes(patience);
}

/**
 * Asks for it once more: a run can go on for days, and the publisher adds channels. Who has waited longer may have
 * opened something else.
 */
export function* menuRenewed(patience = 3000): SagaGenerator {
  const isOnItsWay = yield* select((state) => state.homeMenu.fetching);
  if (!isOnItsWay) yield* put(HomeMenuActions.homeMenuRequest());
  yield* answerComes(patience);
}

function* answerComes(patience: number): SagaGenerator {
  yield* race({
    answer: take(HomeMenuActions.homeMenuSuccess, HomeMenuActions.homeMenuFailure),
    enough: delay(patience),
  });
}
