import { buildConfig } from '@/Backend/buildConfig';
import { readAnswer } from '@/Backend/client';
import { put, type Steps } from '@/Store/effects';
import { latest } from '@/Store/worker';
import { readEntrances } from './HotComment';
import { HotCommentApi } from './HotCommentApi';
import { HotCommentActions } from './HotCommentRedux';

const { getHotCommentRequest, getHotCommentSuccess, getHotCommentFailure } = HotCommentActions;

const newsfeed = HotCommentApi.create(buildConfig.VX_NEWSFEED_API_BASE_URL);

function* getHotComments(): Steps {
  const response = readAnswer(yield* newsfeed.getHotComments(), readEntrances);
  if (!response.ok) return yield* put(getHotCommentFailure());
  yield* put(getHotCommentSuccess(response.data.items.map(({ data }) => data)));
}

export const hotCommentWorkers = [
  latest(getHotCommentRequest, getHotComments, () => getHotCommentFailure()),
];
