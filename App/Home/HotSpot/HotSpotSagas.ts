import { put, type Steps } from '@/Store/effects';
import { latest } from '@/Store/worker';
import { HotSpotApi } from './HotSpotApi';
import { HotSpotActions } from './HotSpotRedux';

const { getHotSpotRequest, getHotSpotSuccess, getHotSpotFailure } = HotSpotActions;

const hotSpotApi = HotSpotApi.create();

function* getHotSpots(): Steps {
  const response = yield* hotSpotApi.getHotSpots();
  yield* put(response.ok ? getHotSpotSuccess(response.data.items) : getHotSpotFailure());
}

export const hotSpotWorkers = [latest(getHotSpotRequest, getHotSpots, () => getHotSpotFailure())];
