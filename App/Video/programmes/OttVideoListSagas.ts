import { parseResponse } from '@/Backend/client';
import { fields, list, requiredList, unchecked } from '@/Backend/parsers';
import { ToastrActions } from '@/Components/Toasts/ToastrRedux';
import type { ActionOf } from '@/Store/action';
import { put, type SagaGenerator } from '@/Store/effects';
import { takeLatest, takeLatestBy } from '@/Store/sagas';
import { getErrorCode, ottApi } from '../OttApi';
import { builtInCategories } from './builtInCategories';
import { OttVideoListActions, parseOttCategory, parseOttSections } from './OttVideoListRedux';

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

function* getOttCategories(): SagaGenerator {
  const answer = parseResponse(yield* ottApi.getOttCategories(), requiredList(parseOttCategory));
  yield* put(getOttCategoriesSuccess(answer.ok ? answer.data : builtInCategories));
}

function* getOttVideoList(page: ActionOf<typeof getOttVideoListRequest>): SagaGenerator {
  const response = yield* ottApi.getOttVideoList(page.categoryId, page.page);
  const answer = parseResponse(response, parseOttSections);
  if (answer.ok) return yield* put(getOttVideoListSuccess(answer.data, page));
  if (answer.problem === 'SERVER_ERROR')
    return yield* put(getOttVideoListMaintenance(page.categoryId));
  yield* put(getOttVideoListFailure(getErrorCode(answer)));
  yield* put(ToastrActions.addToast(getErrorCode(answer), 'ERROR'));
}

const parseEvents = fields({ events: list(unchecked) });

function* getLiveEvents(): SagaGenerator {
  const answer = parseResponse(yield* ottApi.getLiveEvents(), parseEvents);
  yield* put(
    answer.ok
      ? getLiveEventsSuccess(answer.data.events)
      : getLiveEventsFailure(getErrorCode(answer)),
  );
}

export const ottVideoListSagas = [
  takeLatest(getOttCategoriesRequest, getOttCategories),
  takeLatestBy(
    getOttVideoListRequest,
    ({ categoryId }) => categoryId,
    getOttVideoList,
    (error) => getOttVideoListFailure(String(error)),
  ),
  takeLatest(getLiveEventsRequest, getLiveEvents, (error) => getLiveEventsFailure(String(error))),
];
