import { isCutOff } from '@/Backend/http';
import { comesBack } from '@/Store/comesBack';
import { put, type Steps } from '@/Store/effects';
import { latest } from '@/Store/worker';
import { HotSpotApi } from './HotSpotApi';
import { HotSpotActions } from './HotSpotRedux';

const { getHotSpotRequest, getHotSpotSuccess, getHotSpotFailure } = HotSpotActions;

const hotSpotApi = HotSpotApi.create();

function* getHotSpots(): Steps<boolean> {
  const response = yield* hotSpotApi.getHotSpots();
  yield* put(response.ok ? getHotSpotSuccess(response.data.items) : getHotSpotFailure());
  return isCutOff(response.problem);
}

export const hotSpotWorkers = [
  latest(
    getHotSpotRequest,
    () => comesBack(getHotSpots),
    () => getHotSpotFailure(),
  ),
];
