import { createAutoRetry } from '@/Platform/Network/autoRetry';
import { call, type SagaGenerator } from './effects';

/**
 * For what no screen asks for again. The steps say whether they broke off with the network, and are taken
 * anew when that is back:
 *
 *   latest(getHotTagsRequest, () => retryOnReconnect(getHotTags))
 */
export function* retryOnReconnect(steps: () => SagaGenerator<boolean>): SagaGenerator {
  const untilBack = createRetryDelay();
  while (yield* steps()) yield* untilBack();
}

/** Gives the steps that wait once for the network, each time longer where it stays away. */
export function createRetryDelay(): () => SagaGenerator {
  const keepAsking = createAutoRetry();
  return function* () {
    let end = () => {};
    try {
      yield* call(
        () =>
          new Promise<void>((resolve) => {
            end = keepAsking(resolve);
          }),
      );
    } finally {
      end();
    }
  };
}
