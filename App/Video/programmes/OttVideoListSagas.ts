import { readAnswer } from '@/Backend/client';
import { anything, askedList, fields, list } from '@/Backend/read';
import { ToastrActions } from '@/Components/Toasts/ToastrRedux';
import type { ActionOf } from '@/Store/action';
import { put, type Steps } from '@/Store/effects';
import { latest, latestBy } from '@/Store/worker';
import { ottApi, problemOf } from '../OttApi';
import { builtInCategories } from './builtInCategories';
import { OttVideoListActions, readOttCategory, readOttSections } from './OttVideoListRedux';

const {
  getOttCategoriesRequest,
  getOttCategoriesSuccess,
  getOttVideoListRequest,
  getOttVideoListSuccess,
  getOttVideoListFailure,
  getOttVideoListMaintenance,
  getLiveEventsRequest,
  getLiveEventsSuccess,
  getLiveEventsFailure,
} = OttVideoListActions;

function* getOttCategories(): Steps {
  const answer = readAnswer(yield* ottApi.getOttCategories(), askedList(readOttCategory));
  yield* put(getOttCategoriesSuccess(answer.ok ? answer.data : builtInCategories));
}

function* getOttVideoList(page: ActionOf<typeof getOttVideoListRequest>): Steps {
  const response = yield* ottApi.getOttVideoList(page.categoryId, page.page);
  const answer = readAnswer(response, readOttSections);
  if (answer.ok) return yield* put(getOttVideoListSuccess(answer.data, page));
  if (answer.problem === 'SERVER_ERROR')
    return yield* put(getOttVideoListMaintenance(page.categoryId));
  yield* put(getOttVideoListFailure(problemOf(answer)));
  yield* put(ToastrActions.addToast(problemOf(answer), 'ERROR'));
}

const readEvents = fields({ events: list(anything) });

function* getLiveEvents(): Steps {
  const answer = readAnswer(yield* ottApi.getLiveEvents(), readEvents);
  yield* put(
    answer.ok ? getLiveEventsSuccess(answer.data.events) : getLiveEventsFailure(problemOf(answer)),
  );
}

export const ottVideoListWorkers = [
  latest(getOttCategoriesRequest, getOttCategories),
  latestBy(
    getOttVideoListRequest,
    ({ categoryId }) => categoryId,
    getOttVideoList,
    (error) => getOttVideoListFailure(String(error)),
  ),
  latest(getLiveEventsRequest, getLiveEvents, (error) => getLiveEventsFailure(String(error))),
];
