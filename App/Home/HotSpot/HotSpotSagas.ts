/*
 * Loads the rankings on each `getHotSpotRequest` and stores the result or the failure.
 * `getHotSpots` returns whether the problem was the connection, for `retryOnReconnect`.
 */
import { isConnectionError } from '@/Backend/http';
import { put, type SagaGenerator } from '@/Store/effects';
import { retryOnReconnect } from '@/Store/retryOnReconnect';
import { takeLatest } from '@/Store/sagas';
import { HotSpotApi } from './HotSpotApi';
import { HotSpotActions } from './HotSpotRedux';

const { getHotSpotRequest, getHotSpotSuccess, getHotSpotFailure } = HotSpotActions;

const hotSpotApi = HotSpotApi.create();

function* getHotSpots(): SagaGenerator<boolean> {
  const response = yield* hotSpotApi.getHotSpots();
  yield* put(response.ok ? getHotSpotSuccess(response.data.items) : getHotSpotFailure());
  return isConnectionError(response.problem);
}

/**
 * `takeLatest` cancels a request that is still running when a new one starts, so an older response
 * cannot overwrite a newer one.
 */
export const hotSpotSagas = [
  takeLatest(
    getHotSpotRequest,
    () => retryOnReconnect(getHotSpots),
    () => getHotSpotFailure(),
  ),
];
