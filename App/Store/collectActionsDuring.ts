import type { Action } from './action';
import { race, type SagaGenerator, take } from './effects';

/**
 * Waits for a request, and collects the actions of the given types that are dispatched during the request. Returns the
 * response and these actions. The response may not include their changes yet, so the reducer applies them again:
 *
 *   const [response, since] = yield* collectActionsDuring(
 *     api.getComments(article),
 *     likeCommentRequest,
 *     addCommentSuccess,
 *   );
 *   yield* put(commentListSuccess(article, response.data, since));
 *
 * The reducer must ignore changes that the response already contains.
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
