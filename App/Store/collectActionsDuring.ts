import type { Action } from './action';
import { race, type SagaGenerator, take } from './effects';

/**
 * Waits for a request. Returns its response and the actions of the given types that were dispatched during the request.
 * The server may have created the response before it received their changes, so the reducer must apply them again:
 *
 *   const [response, since] = yield* collectActionsDuring(
 *     api.getComments(article),
 *     likeCommentRequest,
 *     addCommentSuccess,
 *   );
 *   yield* put(commentListSuccess(article, response.data, since));
 *
 * The response may also contain some of the changes already. The reducer must not apply these changes twice.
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
