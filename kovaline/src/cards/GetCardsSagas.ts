/*
 * Answers `getCardsRequest` with a backend call and puts the outcome into the `widgets` state. A
 * newer request replaces a running one, so a slow earlier response can't overwrite later cards.
 */
import { logParseErrors } from '@/Backend/parseErrors';
import type { ActionOf } from '@/Store/action';
import { call, put, type SagaGenerator } from '@/Store/effects';
import { takeLatest } from '@/Store/sagas';
import { callAPIForRequest, GET_CARD_BY_KEY, queryParams } from '../siteApi';
import { parseCardsResponse, parseErrorResponse } from './CardSet';
import { GetCardActions } from './GetCardsRedux';

const { getCardsRequest, getCardsSuccess, getCardsFailure } = GetCardActions;

function* getCards({ params }: ActionOf<typeof getCardsRequest>): SagaGenerator {
  const response = yield* call(callAPIForRequest, queryParams(GET_CARD_BY_KEY, params));
  // Without a body, `{}` lets the optional `data` or `error` field fall back to null.
  const parse = <Value>(parser: (body: unknown) => Value) =>
    logParseErrors('the cards', () => parser(response.data ?? {}));
  yield* put(
    response.ok
      ? getCardsSuccess(parse(parseCardsResponse).data)
      : getCardsFailure(parse(parseErrorResponse).error),
  );
}

/**
 * Handles thrown errors, while `getCards` itself reports responses that aren't `ok`.
 */
export const getCardsSagas = [
  takeLatest(getCardsRequest, getCards, (error) => getCardsFailure(String(error))),
];
