import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';
import { type CardSet, parseOptionalCardSet } from './CardSet';

type Params = { key: string; type: string };

const INITIAL_STATE = defineRecord('GetCardStateRecord', {
  /** Null during a request, after a failure and after `clearCards`. */
  cards: { serviceName: '', destinations: [] } as CardSet | null,
  getCardsState: 'INIT' as 'INIT' | 'REQUESTING' | 'SUCCESS' | 'FAILURE',
  /** Parameters of the last `getCardsRequest`. */
  params: null as Params | null,
  error: null as string | null,
})();
export type GetCardState = typeof INITIAL_STATE;

/** The cards of the `Kovaline` widget. If several `Kovaline` widgets are mounted, all show the latest response. */
export const GetCards = defineSlice(
  {
    key: 'widgets',
    initial: INITIAL_STATE,
    stored: { read: (state) => state.update('cards', parseOptionalCardSet) },
    resetOn: 'nothing',
  },
  (on) => ({
    getCardsRequest: on(
      (params: Params) => ({ params }),
      (state, { params }) =>
        state.merge({ getCardsState: 'REQUESTING', cards: null, error: null, params }),
    ),
    getCardsSuccess: on(
      (cards: CardSet | null) => ({ cards }),
      (state, { cards }) => state.merge({ getCardsState: 'SUCCESS', cards, error: null }),
    ),
    getCardsFailure: on(
      (error: string | null) => ({ error }),
      (state, { error }) => state.merge({ getCardsState: 'FAILURE', error }),
    ),
    clearCards: on(undefined, (state) => state.set('cards', null)),
  }),
);

export const { Actions: GetCardActions } = GetCards;
