/*
 * Dispatches the list request for the first channel that has a page, unless a push has opened the
 * app.
 */
import { createListRequestAction } from '@/Lists';
import { put, type SagaGenerator, select } from '@/Store/effects';
import { getChannelListType, getChannelsWithPage } from './channelPages';
import { getChannels } from './HomeSelectors';

/** Requests the news of the first channel before Home has rendered. */
export function* prefetchHomeNews(): SagaGenerator {
  if (yield* select(({ startup }) => startup.get('isOpenAppFromPush'))) return;
  const [first] = getChannelsWithPage(yield* select(getChannels));
  // With an empty menu `first` is undefined, and a channel that shows a web page has no list type.
  // In both cases `request` ends up undefined and nothing is dispatched.
  const listType = first && getChannelListType(first);
  const params = listType && { listType, categoryId: first.actionLink };
  const request = params && createListRequestAction(params, null, true);
  if (request) yield* put(request);
}
