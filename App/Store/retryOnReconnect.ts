import { createAutoRetry } from '@/Platform/Network/autoRetry';
import { call, type SagaGenerator } from './effects';

/**
 * Runs a saga, and retries it while it returns `true` for "connection failed". Each retry waits until the device is
 * back online. Use this function for requests that no screen retries:
 *
 *   takeLatest(getHotTagsRequest, () => retryOnReconnect(getHotTags))
 */
export function* retryOnReconnect(saga: () => SagaGenerator<boolean>): SagaGenerator {
  const waitForRetry = createRetryDelay();
  while (yield* saga()) yield* waitForRetry();
}

/** Returns a saga that waits until the device is back online. The maximum wait doubles with every call. */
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
