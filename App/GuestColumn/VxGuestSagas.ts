import { NOT_FOUND } from '@/Article';
import { readAnswer } from '@/Backend/client';
import { vxGuestApi } from '@/Backend/clients';
import type { ActionOf } from '@/Store/action';
import { put, type Steps } from '@/Store/effects';
import { latestBy } from '@/Store/worker';
import { readVxGuestDetail } from './VxGuestDetail';
import { VxGuestActions } from './VxGuestRedux';

const { vxguestRequest, vxguestSuccess, vxguestFailure } = VxGuestActions;

function* getSingleVxGuest({ articleId }: ActionOf<typeof vxguestRequest>): Steps {
  const response = yield* vxGuestApi.getSingleVxGuest(articleId);
  const answer = readAnswer(response, readVxGuestDetail(articleId));
  if (answer.ok && answer.data) return yield* put(vxguestSuccess(articleId, answer.data));
  const isUnknown = answer.ok || answer.status === 404;
  yield* put(vxguestFailure(articleId, isUnknown ? NOT_FOUND : answer.problem));
}

export const vxGuestWorkers = [
  latestBy(
    vxguestRequest,
    ({ articleId }) => articleId,
    getSingleVxGuest,
    (error, { articleId }) => vxguestFailure(articleId, String(error)),
  ),
];
