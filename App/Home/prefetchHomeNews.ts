import { getItemsAction } from '@/Lists';
import { put, type SagaGenerator, select } from '@/Store/effects';
import { listTypeOf, pagesOf } from './channelPages';
import { channelsOf } from './HomeSelectors';

/**
 * Asks for the news that Home opens with while Home is still to be drawn. When a push has opened the app
 * elsewhere, they are asked for when the reader comes to see them.
 */
export function* prefetchHomeNews(): SagaGenerator {
  if (yield* select(({ startup }) => startup.get('isOpenAppFromPush'))) return;
  const [first] = pagesOf(yield* select(channelsOf));
  const listType = first && listTypeOf(first);
  const params = listType && { listType, categoryId: first.actionLink };
  const request = params && getItemsAction(params, null, true);
  if (request) yield* put(request);
}
