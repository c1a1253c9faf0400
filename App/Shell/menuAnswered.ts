import { HomeMenuActions } from '@/Home/HomeMenuRedux';
import { delay, race, type Steps, select, take } from '@/Store/effects';

/**
 * Waits until this run has heard of the home menu, which names the channels that links lead to. `patience` is the
 * longest that it takes, in milliseconds.
 */
export function* menuAnswered(patience = 10_000): Steps {
  if (yield* select((state) => state.homeMenu.isHomeMenuFetched)) return;
  yield* race({
    answer: take(HomeMenuActions.homeMenuSuccess, HomeMenuActions.homeMenuFailure),
    enough: delay(patience),
  });
}
