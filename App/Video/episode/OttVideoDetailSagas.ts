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

function* getOttVideoDetail({
  articleId,
}: ActionOf<typeof getOttVideoDetailRequest>): SagaGenerator {
  const answer = parseResponse(yield* ottApi.getOttVideoDetail(articleId), parseEpisode);
  if (answer.ok) return yield* put(getOttVideoDetailSuccess(articleId, answer.data));
  if (answer.problem === 'SERVER_ERROR') return yield* put(getOttVideoDetailServerError(articleId));
  yield* put(getOttVideoDetailFailure(articleId, getErrorCode(answer)));
  // Where there is no episode yet, its place says so.
  const isHeld = yield* select(({ ott }) => ott.videoDetail.get(articleId)?.episode !== undefined);
  if (isHeld) yield* put(ToastrActions.addToast(getErrorCode(answer), 'ERROR'));
}

export const ottVideoDetailSagas = [
  takeLatestBy(
    getOttVideoDetailRequest,
    ({ articleId }) => articleId,
    getOttVideoDetail,
    (error, { articleId }) => getOttVideoDetailFailure(articleId, String(error)),
  ),
];
