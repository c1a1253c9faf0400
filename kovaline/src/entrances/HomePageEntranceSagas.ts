/*
 * Loads the home page for a request action and turns the outcome into a success or a failure
 * action. The worker also returns whether it failed on a connection error, and `retryOnReconnect`
 * gets that result.
 */
import { isConnectionError } from '@/Backend/http';
import { logParseErrors } from '@/Backend/parseErrors';
import type { ActionOf } from '@/Store/action';
import { call, put, type SagaGenerator } from '@/Store/effects';
import { retryOnReconnect } from '@/Store/retryOnReconnect';
import { takeLatest } from '@/Store/sagas';
import { waitForRestoredState } from '@/Store/waitForRestoredState';
import { callAPIForRequest, GET_PAGE_BY_LABEL, queryParams } from '../siteApi';
import { parsePage } from './HomePageEntranceItem';
import { HomePageEntranceActions } from './HomePageEntranceRedux';

const { getHomePageEntranceRequest, getHomePageEntranceSuccess, getHomePageEntranceFailure } =
  HomePageEntranceActions;

type Request = ActionOf<typeof getHomePageEntranceRequest>;

function* getHomePageService({ params }: Request): SagaGenerator<boolean> {
  const response = yield* call(callAPIForRequest, queryParams(GET_PAGE_BY_LABEL, params));
  // Wait until the app has restored its stored state. Otherwise the older, stored data would replace the response.
  yield* waitForRestoredState();
  if (!response.ok) {
    yield* put(getHomePageEntranceFailure());
    return isConnectionError(response.problem);
  }
  // A body without a `data` object never reaches the success action, so the current entrances
  // stay. A body with `data: {}` does reach it and empties both lists, because a missing section
  // counts as empty.
  const { data } = logParseErrors('the home page entrances', () => parsePage(response.data));
  yield* put(getHomePageEntranceSuccess(data));
  return false;
}

export const homePageEntranceSagas = [
  takeLatest(
    getHomePageEntranceRequest,
    (request) => retryOnReconnect(() => getHomePageService(request)),
    () => getHomePageEntranceFailure(),
  ),
];
