/*
 * Loads the video categories for the bucket ID that is in the store. The request action starts the
 * saga, which parses the response and puts either the success or the failure action. Both of them
 * end the loading state.
 */
import { bucketIdSelector } from '@/Backend/AppSelectors';
import { parseResponse } from '@/Backend/client';
import { newsfeed } from '@/Backend/clients';
import { fields, list, optional, text } from '@/Backend/parsers';
import { put, type SagaGenerator, select } from '@/Store/effects';
import { takeLatest } from '@/Store/sagas';
import { CategorizedVideoListActions } from './CategorizedVideoListRedux';

const { getVideoCategoryListRequest, getVideoCategoryListSuccess, getVideoCategoryListFailure } =
  CategorizedVideoListActions;

/**
 * A response without `items` counts as an empty list, not as a failure, and the reducer then keeps
 * the stored categories.
 */
const parseCategories = fields({
  items: optional(list(fields({ id: text, publishName: text })), []),
});

function* getVideoCategoryList(): SagaGenerator {
  const bucketId = yield* select(bucketIdSelector);
  const response = parseResponse(yield* newsfeed.getVideoCategoryList(bucketId), parseCategories);
  yield* put(
    response.ok ? getVideoCategoryListSuccess(response.data.items) : getVideoCategoryListFailure(),
  );
}

export const categorizedVideoListSagas = [
  takeLatest(getVideoCategoryListRequest, getVideoCategoryList, () =>
    getVideoCategoryListFailure(),
  ),
];
