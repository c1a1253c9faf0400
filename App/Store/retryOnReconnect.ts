import { createAutoRetry } from '@/Platform/Network/autoRetry';
import { call, type SagaGenerator } from './effects';

/**
 * Runs a saga. If it returns `true` for "connection failed", runs it again as soon as the device is back online. Use
 * it for requests that no screen retries:
 *
 *   takeLatest(getHotTagsRequest, () => retryOnReconnect(getHotTags))
 */
export function* retryOnReconnect(saga: () => SagaGenerator<boolean>): SagaGenerator {
  const waitForRetry = createRetryDelay();
  while (yield* saga()) yield* waitForRetry();
}

/** Returns a saga that waits until the device is back online, but at most for a delay that doubles with every call. */
export function createRetryDelay(): () => SagaGenerator {
  const startRetrying = createAutoRetry();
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
