/*
 * Loads an episode when it is requested and reports the outcome to the store. Each path through
 * the saga puts one action that ends the fetching state.
 */
import { parseResponse } from '@/Backend/client';
import { ToastrActions } from '@/Components/Toasts/ToastrRedux';
import type { ActionOf } from '@/Store/action';
import { put, type SagaGenerator, select } from '@/Store/effects';
import { takeLatestBy } from '@/Store/sagas';
import { getErrorCode, ottApi } from '../OttApi';
import { parseEpisode } from './Episode';
import { OttVideoDetailActions } from './OttVideoDetailRedux';

const {
  getOttVideoDetailRequest,
  getOttVideoDetailSuccess,
  getOttVideoDetailFailure,
  getOttVideoDetailServerError,
} = OttVideoDetailActions;

/**
 * A server error has its own action and returns before the toast.
 */
function* getOttVideoDetail({
  articleId,
}: ActionOf<typeof getOttVideoDetailRequest>): SagaGenerator {
  const response = parseResponse(yield* ottApi.getOttVideoDetail(articleId), parseEpisode);
  if (response.ok) return yield* put(getOttVideoDetailSuccess(articleId, response.data));
  if (response.problem === 'SERVER_ERROR')
    return yield* put(getOttVideoDetailServerError(articleId));
  // The failure action leaves a stored episode in place, so the check after it still finds one
  // loaded earlier.
  yield* put(getOttVideoDetailFailure(articleId, getErrorCode(response)));
  // Show a toast only if an episode is stored. Otherwise, the screen itself shows the error.
  const isStored = yield* select(
    ({ ott }) => ott.videoDetail.get(articleId)?.episode !== undefined,
  );
  if (isStored) yield* put(ToastrActions.addToast(getErrorCode(response), 'ERROR'));
}

/**
 * The article ID is the key, so requests for different episodes don't replace each other. The last
 * callback turns a thrown error into a failure, or the entry would stay fetching.
 */
export const ottVideoDetailSagas = [
  takeLatestBy(
    getOttVideoDetailRequest,
    ({ articleId }) => articleId,
    getOttVideoDetail,
    (error, { articleId }) => getOttVideoDetailFailure(articleId, String(error)),
  ),
];
