import { readAnswer } from '@/Backend/client';
import { ToastrActions } from '@/Components/Toasts/ToastrRedux';
import type { ActionOf } from '@/Store/action';
import { put, type Steps } from '@/Store/effects';
import { latestBy } from '@/Store/worker';
import { ottApi } from '../OttApi';
import { readEpisode } from './Episode';
import { OttVideoDetailActions } from './OttVideoDetailRedux';

const {
  getOttVideoDetailRequest,
  getOttVideoDetailSuccess,
  getOttVideoDetailFailure,
  getOttVideoDetailServerError,
} = OttVideoDetailActions;

function* getOttVideoDetail({ articleId }: ActionOf<typeof getOttVideoDetailRequest>): Steps {
  const response = yield* ottApi.getOttVideoDetail(articleId);
  const answer = readAnswer(response, readEpisode);
  if (answer.ok) return yield* put(getOttVideoDetailSuccess(articleId, answer.data));
  if (answer.problem === 'SERVER_ERROR') return yield* put(getOttVideoDetailServerError(articleId));
  const problem = response.ok ? 'INVALID_DATA_OR_META' : answer.problem;
  yield* put(getOttVideoDetailFailure(articleId, problem));
  yield* put(ToastrActions.addToast(problem, 'ERROR'));
}

export const ottVideoDetailWorkers = [
  latestBy(
    getOttVideoDetailRequest,
    ({ articleId }) => articleId,
    getOttVideoDetail,
    (error, { articleId }) => getOttVideoDetailFailure(articleId, String(error)),
  ),
];
