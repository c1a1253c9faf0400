import { isCutOff } from '@/Backend/http';
import { reading } from '@/Backend/unreadable';
import type { ActionOf } from '@/Store/action';
import { comesBack } from '@/Store/comesBack';
import { call, put, type Steps } from '@/Store/effects';
import { stateRestored } from '@/Store/stateRestored';
import { latest } from '@/Store/worker';
import { callAPIForRequest, GET_PAGE_BY_LABEL, queryParams } from '../siteApi';
import { readPage } from './HomePageEntranceItem';
import { HomePageEntranceActions } from './HomePageEntranceRedux';

const { getHomePageEntranceRequest, getHomePageEntranceSuccess, getHomePageEntranceFailure } =
  HomePageEntranceActions;

type Request = ActionOf<typeof getHomePageEntranceRequest>;

function* getHomePageService({ params }: Request): Steps<boolean> {
  const response = yield* call(callAPIForRequest, queryParams(GET_PAGE_BY_LABEL, params));
  // What is stored takes the place of what the store holds, and must not do so with a new answer.
  yield* stateRestored();
  if (!response.ok) {
    yield* put(getHomePageEntranceFailure());
    return isCutOff(response.problem);
  }
  const { data } = reading('the entrances', () => readPage(response.data));
  yield* put(getHomePageEntranceSuccess(data));
  return false;
}

export const homePageEntranceWorkers = [
  latest(
    getHomePageEntranceRequest,
    (request) => comesBack(() => getHomePageService(request)),
    () => getHomePageEntranceFailure(),
  ),
];
