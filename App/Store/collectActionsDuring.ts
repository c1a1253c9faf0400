import type { Action } from './action';
import { race, type SagaGenerator, take } from './effects';

/**
 * Waits for a request. Returns the response, and the actions of these types that were dispatched meanwhile:
 *
 *   const [response, since] = yield* collectActionsDuring(
 *     api.getComments(article),
 *     likeCommentRequest,
 *     addCommentSuccess,
 *   );
 *   yield* put(commentListSuccess(article, response.data, since));
 *
 * - The server may have created the response before these changes, so the reducer must apply them again.
 * - The response may already contain some of the changes, so the reducer must not apply a change twice.
 */
export function* collectActionsDuring<Response>(
  request: SagaGenerator<Response>,
  ...types: readonly { readonly type: string }[]
): SagaGenerator<readonly [Response, readonly Action[]]> {
  const since: Action[] = [];
  function* collect(): SagaGenerator<never> {
    while (true) since.push(yield* take(...types));
  }
  const { response } = yield* race({ response: request, collecting: collect() });
  // The cast is safe: `collect` never finishes, so the race always ends with a response.
  return [response as Response, since];
}
