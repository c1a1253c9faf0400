import { readAnswer } from '@/Backend/client';
import { vxGuestApi } from '@/Backend/clients';
import { NOT_FOUND } from '@/Backend/http';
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
  yield* put(vxguestFailure(articleId, answer.problem ?? NOT_FOUND));
}

export const vxGuestWorkers = [
  latestBy(
    vxguestRequest,
    ({ articleId }) => articleId,
    getSingleVxGuest,
    (error, { articleId }) => vxguestFailure(articleId, String(error)),
  ),
];
