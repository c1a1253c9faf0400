import { reading } from '@/Backend/unreadable';
import type { ActionOf } from '@/Store/action';
import { call, put, type Steps } from '@/Store/effects';
import { latest } from '@/Store/worker';
import { callAPIForRequest, GET_CARD_BY_KEY, queryParams } from '../siteApi';
import { readCards, readReason } from './CardSet';
import { GetCardActions } from './GetCardsRedux';

const { getCardsRequest, getCardsSuccess, getCardsFailure } = GetCardActions;

function* getCards({ params }: ActionOf<typeof getCardsRequest>): Steps {
  const response = yield* call(callAPIForRequest, queryParams(GET_CARD_BY_KEY, params));
  const read = <Value>(reader: (body: unknown) => Value) =>
    reading('the cards', () => reader(response.data ?? {}));
  yield* put(
    response.ok ? getCardsSuccess(read(readCards).data) : getCardsFailure(read(readReason).error),
  );
}

export const getCardsWorkers = [
  latest(getCardsRequest, getCards, (error) => getCardsFailure(String(error))),
];
