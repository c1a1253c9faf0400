import type { Action } from './action';
import { race, type SagaGenerator, take } from './effects';

/**
 * An answer is as old as its question. What the reader does while it is on its way is not in it, and is done
 * again on what it brings:
 *
 *   const [answer, since] = yield* meanwhile(api.getComments(article), likeCommentRequest, addCommentSuccess);
 *   yield* put(commentListSuccess(article, answer.data, since));
 *
 * The slice lets its own reducer run over `since`, so each of these deeds changes nothing that is so already.
 */
export function* collectActionsDuring<Answer>(
  asking: SagaGenerator<Answer>,
  ...deeds: readonly { readonly type: string }[]
): SagaGenerator<readonly [Answer, readonly Action[]]> {
  const since: Action[] = [];
  function* watch(): SagaGenerator<never> {
    while (true) since.push(yield* take(...deeds));
  }
  const { answer } = yield* race({ answer: asking, deeds: watch() });
  // The other one never ends.
  return [answer as Answer, since];
}
