/*
 * Loads the popular search terms on `getHotTagsRequest` and stores either the terms or a failure.
 */
import { parseResponse } from '@/Backend/client';
import { vxNewsfeed } from '@/Backend/clients';
import { isConnectionError } from '@/Backend/http';
import { fields, requiredList, text } from '@/Backend/parsers';
import { put, type SagaGenerator } from '@/Store/effects';
import { retryOnReconnect } from '@/Store/retryOnReconnect';
import { takeLatest } from '@/Store/sagas';
import { HotTagsActions } from './HotTagsRedux';

const { getHotTagsRequest, getHotTagsSuccess, getHotTagsFailure } = HotTagsActions;

const parseHotTags = fields({ items: requiredList(fields({ tagName: text })) });

function* getHotTags(): SagaGenerator<boolean> {
  const response = parseResponse(yield* vxNewsfeed.getHotTags(), parseHotTags);
  // `flatMap` flattens the empty array away, so items with an empty or missing name are dropped:
  // 'a', '', 'b' becomes 'a', 'b'.
  yield* put(
    response.ok
      ? getHotTagsSuccess(response.data.items.flatMap(({ tagName }) => tagName || []))
      : getHotTagsFailure(),
  );
  // Tells `retryOnReconnect` whether a connection error ended this attempt. The failure is already
  // in the store by then.
  return isConnectionError(response.problem);
}

export const hotTagsSagas = [
  takeLatest(
    getHotTagsRequest,
    () => retryOnReconnect(getHotTags),
    () => getHotTagsFailure(),
  ),
];
