import { HomeMenuActions } from '@/Home/HomeMenuRedux';
import { delay, race, type Steps, select, take } from '@/Store/effects';

const PATIENCE = 10_000;

/** Waits until this run has heard of the home menu, which names the channels that links lead to. */
export function* menuAnswered(): Steps {
  if (yield* select((state) => state.homeMenu.isHomeMenuFetched)) return;
  yield* race({
    answer: take(HomeMenuActions.homeMenuSuccess, HomeMenuActions.homeMenuFailure),
    enough: delay(PATIENCE),
  });
}
