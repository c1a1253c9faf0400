/*
 * Loads the programmes, the pages of their videos and the live events, and reports the results
 * through the actions of the slice. A failed request for the programmes still ends in the success
 * action, with the built-in programmes as its data. A failed page is handled in two ways: a server
 * error marks just that programme, while another problem sets the shared error and also shows a
 * toast.
 */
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
  const parsed = parseResponse(yield* ottApi.getOttCategories(), requiredList(parseOttCategory));
  yield* put(getOttCategoriesSuccess(parsed.ok ? parsed.data : builtInCategories));
}

function* getOttVideoList(page: ActionOf<typeof getOttVideoListRequest>): SagaGenerator {
  const response = yield* ottApi.getOttVideoList(page.categoryId, page.page);
  const parsed = parseResponse(response, parseOttSections);
  // The request action itself serves as the page parameters, as it carries the category, the page
  // number and the refresh flag.
  if (parsed.ok) return yield* put(getOttVideoListSuccess(parsed.data, page));
  if (parsed.problem === 'SERVER_ERROR')
    return yield* put(getOttVideoListMaintenance(page.categoryId));
  yield* put(getOttVideoListFailure(getErrorCode(parsed)));
  yield* put(ToastrActions.addToast(getErrorCode(parsed), 'ERROR'));
}

/**
 * `events` must be present, but its items are stored as they come. An empty list is a success and
 * sets the event to null.
 */
const parseEvents = fields({ events: list(unchecked) });

function* getLiveEvents(): SagaGenerator {
  const parsed = parseResponse(yield* ottApi.getLiveEvents(), parseEvents);
  yield* put(
    parsed.ok
      ? getLiveEventsSuccess(parsed.data.events)
      : getLiveEventsFailure(getErrorCode(parsed)),
  );
}

/**
 * Page requests are told apart by category, so a new request for one programme doesn't replace a
 * running request for another.
 */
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
