import { readAnswer } from '@/Backend/client';
import { vxNewsfeed } from '@/Backend/clients';
import { askedList, fields, text } from '@/Backend/read';
import { put, type Steps } from '@/Store/effects';
import { latest } from '@/Store/worker';
import { HotTagsActions } from './HotTagsRedux';

const { getHotTagsRequest, getHotTagsSuccess, getHotTagsFailure } = HotTagsActions;

const readHotTags = fields({ items: askedList(fields({ tagName: text })) });

function* getHotTags(): Steps {
  const response = readAnswer(yield* vxNewsfeed.getHotTags(), readHotTags);
  if (!response.ok) return yield* put(getHotTagsFailure());
  const names = response.data.items.map(({ tagName }) => tagName);
  yield* put(getHotTagsSuccess(names.filter(Boolean)));
}

export const hotTagsWorkers = [latest(getHotTagsRequest, getHotTags, () => getHotTagsFailure())];
