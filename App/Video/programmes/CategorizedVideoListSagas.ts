import { bucketIdSelector } from '@/Backend/AppSelectors';
import { readAnswer } from '@/Backend/client';
import { newsfeed } from '@/Backend/clients';
import { fields, list, optional, text } from '@/Backend/read';
import { put, type Steps, select } from '@/Store/effects';
import { latest } from '@/Store/worker';
import { CategorizedVideoListActions } from './CategorizedVideoListRedux';

const { getVideoCategoryListRequest, getVideoCategoryListSuccess, getVideoCategoryListFailure } =
  CategorizedVideoListActions;

const readCategories = fields({
  items: optional(list(fields({ id: text, publishName: text })), []),
});

function* getVideoCategoryList(): Steps {
  const bucketId = yield* select(bucketIdSelector);
  const answer = readAnswer(yield* newsfeed.getVideoCategoryList(bucketId), readCategories);
  yield* put(
    answer.ok ? getVideoCategoryListSuccess(answer.data.items) : getVideoCategoryListFailure(),
  );
}

export const categorizedVideoListWorkers = [
  latest(getVideoCategoryListRequest, getVideoCategoryList, () => getVideoCategoryListFailure()),
];
