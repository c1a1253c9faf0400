import { HomeMenuActions } from '@/Home/HomeMenuRedux';
import { delay, put, race, type SagaGenerator, select, take } from '@/Store/effects';

/**
 * Waits until this run has heard of the home menu, which names the channels that links lead to. `patience` is the
 * longest that it takes, in milliseconds.
 */
export function* waitForHomeMenu(timeout = 10_000): SagaGenerator {
  if (yield* select((state) => state.homeMenu.isHomeMenuFetched)) return;
  yield* waitForMenuResponse(timeout);
}

/**
 * Asks for it once more: a run can go on for days, and the publisher adds channels. Who has waited longer may have
 * opened something else.
 */
export function* refreshHomeMenu(timeout = 3000): SagaGenerator {
  const isFetching = yield* select((state) => state.homeMenu.fetching);
  if (!isFetching) yield* put(HomeMenuActions.homeMenuRequest());
  yield* waitForMenuResponse(timeout);
}

function* waitForMenuResponse(timeout: number): SagaGenerator {
  yield* race({
    answer: take(HomeMenuActions.homeMenuSuccess, HomeMenuActions.homeMenuFailure),
    enough: delay(timeout),
  });
}
