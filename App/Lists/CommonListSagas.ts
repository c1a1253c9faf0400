import { readAnswer } from '@/Backend/client';
import { readFeed } from '@/News';
import type { ActionOf } from '@/Store/action';
import { put, race, type Steps, select, take } from '@/Store/effects';
import { leavings } from '@/Store/leaving';
import type { StoreState } from '@/Store/state';
import { latestBy } from '@/Store/worker';
import { CommonListActions, getList } from './CommonListRedux';
import { getListKey, kindOf, type ListParams } from './listKinds';

const { listRequest, categoryListSuccess, commonListFailure, clearList } = CommonListActions;

const askerOf = (params: ListParams) => kindOf(params.listType).ask?.(params);

/** The action that asks for a page of any list; null for lists that nothing can ask for. */
export const getItemsAction = (...[params, ...page]: Parameters<typeof listRequest>) =>
  askerOf(params) ? listRequest(params, ...page) : null;

function* fillList({ listParams, offset }: ActionOf<typeof listRequest>): Steps {
  const ask = askerOf(listParams);
  if (!ask) return;
  // What was asked for a list that has been cleared since is not for the one that follows.
  const { response } = yield* race({ response: ask(offset), cleared: cleared(listParams) });
  if (!response) return;
  const answer = readAnswer(response, kindOf(listParams.listType).read ?? readFeed);
  if (answer.ok) {
    const { items, nextOffset } = answer.data;
    yield* put(categoryListSuccess(listParams, items, nextOffset, offset));
  } else {
    yield* put(commonListFailure(listParams, answer.problem));
  }
}

/** Ends when the list has gone: somebody cleared it, or it was that of a reader who has signed out. */
function* cleared(listParams: ListParams): Steps {
  const isAwaited = ({ commonList }: StoreState) => getList(commonList, listParams).fetching;
  while (yield* select(isAwaited)) yield* take(clearList, ...leavings.anyEnd);
}

export const commonListWorkers = [
  latestBy(
    listRequest,
    ({ listParams }) => getListKey(listParams),
    fillList,
    (error, { listParams }) => commonListFailure(listParams, String(error)),
  ),
];
