import { createComeback } from '@/Platform/comeback';
import { call, type Steps } from './effects';

/**
 * For what no screen asks for again. The steps say whether they broke off with the network, and are taken
 * anew when that is back:
 *
 *   latest(getHotTagsRequest, () => comesBack(getHotTags))
 */
export function* comesBack(steps: () => Steps<boolean>): Steps {
  const untilBack = waitForNetwork();
  while (yield* steps()) yield* untilBack();
}

/** Gives the steps that wait once for the network, each time longer where it stays away. */
export function waitForNetwork(): () => Steps {
  const keepAsking = createComeback();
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
