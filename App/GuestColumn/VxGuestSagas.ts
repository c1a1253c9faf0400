/*
 * Loads a single post for each request action and reports the outcome to the slice as a success or
 * a failure.
 */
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
  const parsed = parseResponse(response, parseVxGuestDetail(articleId));
  // Parsing can succeed and still give null, when the response contains no post. There is no
  // `problem` in that case, so the failure below falls back to `NOT_FOUND`.
  if (parsed.ok && parsed.data) return yield* put(vxguestSuccess(articleId, parsed.data));
  yield* put(vxguestFailure(articleId, parsed.problem ?? NOT_FOUND));
}

/**
 * The article ID is the key, so a new request replaces only a running one for the same post.
 * Thrown errors also end in a failure action.
 */
export const vxGuestSagas = [
  takeLatestBy(
    vxguestRequest,
    ({ articleId }) => articleId,
    getSingleVxGuest,
    (error, { articleId }) => vxguestFailure(articleId, String(error)),
  ),
];
