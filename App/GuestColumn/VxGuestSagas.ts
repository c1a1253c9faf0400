import { parseResponse } from '@/Backend/client';
import { vxGuestApi } from '@/Backend/clients';
import { NOT_FOUND } from '@/Backend/http';
import type { ActionOf } from '@/Store/action';
import { put, type SagaGenerator } from '@/Store/effects';
import { takeLatestBy } from '@/Store/sagas';
import { parseVxGuestDetail } from './VxGuestDetail';
import { VxGuestActions } from './VxGuestRedux';

const { vxguestRequest, vxguestSuccess, vxguestFailure } = VxGuestActions;

function* getSingleVxGuest({ articleId }: ActionOf<typeof vxguestRequest>): SagaGenerator {
  const response = yield* vxGuestApi.getSingleVxGuest(articleId);
  const answer = parseResponse(response, parseVxGuestDetail(articleId));
  if (answer.ok && answer.data) return yield* put(vxguestSuccess(articleId, answer.data));
  yield* put(vxguestFailure(articleId, answer.problem ?? NOT_FOUND));
}

export const vxGuestSagas = [
  takeLatestBy(
    vxguestRequest,
    ({ articleId }) => articleId,
    getSingleVxGuest,
    (error, { articleId }) => vxguestFailure(articleId, String(error)),
  ),
];
