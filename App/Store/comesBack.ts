import { createComeback } from '@/Platform/comeback';
import { call, type Steps } from './effects';

/**
 * For what no screen asks for again. The steps say whether they broke off with the network, and are taken
 * anew when that is back:
 *
 *   latest(getHotTagsRequest, () => comesBack(getHotTags))
 */
export function* comesBack(steps: () => Steps<boolean>): Steps {
  const keepAsking = createComeback();
  while (yield* steps()) {
    yield* call(
      () =>
        new Promise<void>((resolve) => {
          const end = keepAsking(() => {
            end();
            resolve();
          });
        }),
    );
  }
}
