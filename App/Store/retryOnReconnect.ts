import { createRetryScheduler } from '@/Platform/Network/autoRetry';
import { call, type SagaGenerator } from './effects';

/**
 * Runs a saga. If the saga returns `true` (connection error), runs it again when the device is back online.
 * Use this function for requests that no screen retries:
 *
 *   takeLatest(getHotTagsRequest, () => retryOnReconnect(getHotTags))
 */
export function* retryOnReconnect(saga: () => SagaGenerator<boolean>): SagaGenerator {
  const waitForRetry = createRetryDelaySaga();
  while (yield* saga()) yield* waitForRetry();
}

/**
 * Returns a saga that waits until the device is back online or a delay has passed. The delay doubles with each call.
 */
export function createRetryDelaySaga(): () => SagaGenerator {
  const startRetrying = createRetryScheduler();
  return function* () {
    let stopRetrying = () => {};
    try {
      yield* call(
        () =>
          new Promise<void>((resolve) => {
            stopRetrying = startRetrying(resolve);
          }),
      );
    } finally {
      stopRetrying();
    }
  };
}
