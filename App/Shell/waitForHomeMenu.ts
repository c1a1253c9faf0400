import { HomeMenuActions } from '@/Home/HomeMenuRedux';
import { delay, put, race, type SagaGenerator, select, take } from '@/Store/effects';

/** Waits until the home menu has loaded or has failed to load. `timeout` is in milliseconds. */
export function* waitForHomeMenu(timeout = 10_000): SagaGenerator {
  if (yield* select((state) => state.homeMenu.isHomeMenuFetched)) return;
  yield* waitForMenuResponse(timeout);
}

/** Reloads the home menu, because a link can open a channel that the publisher has just added. */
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
