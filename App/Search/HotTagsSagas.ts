import { readAnswer } from '@/Backend/client';
import { vxNewsfeed } from '@/Backend/clients';
import { isCutOff } from '@/Backend/http';
import { askedList, fields, text } from '@/Backend/read';
import { comesBack } from '@/Store/comesBack';
import { put, type Steps } from '@/Store/effects';
import { latest } from '@/Store/worker';
import { HotTagsActions } from './HotTagsRedux';

const { getHotTagsRequest, getHotTagsSuccess, getHotTagsFailure } = HotTagsActions;

const readHotTags = fields({ items: askedList(fields({ tagName: text })) });

function* getHotTags(): Steps<boolean> {
  const response = readAnswer(yield* vxNewsfeed.getHotTags(), readHotTags);
  yield* put(
    response.ok
      ? getHotTagsSuccess(response.data.items.flatMap(({ tagName }) => tagName || []))
      : getHotTagsFailure(),
  );
  return isCutOff(response.problem);
}

export const hotTagsWorkers = [
  latest(
    getHotTagsRequest,
    () => comesBack(getHotTags),
    () => getHotTagsFailure(),
  ),
];
