/*
 * Holds the home page's entrances in the `homePageEntrance` slice. A request stores its parameters
 * and marks the slice as fetching, and a success or a failure ends that. A failure leaves both
 * lists alone, so the widgets keep showing the entrances they had. The slice also describes how
 * its stored copy is read back at the next start.
 */
import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';
import {
  type EntrancePage,
  type HomePageEntranceItem,
  parseEntrances,
} from './HomePageEntranceItem';

type Params = { version: string; bucketId: string; label: string };

const INITIAL_STATE = defineRecord('HomePageEntranceRecord', {
  serviceEntrances: [] as readonly HomePageEntranceItem[],
  promotionEntrances: [] as readonly HomePageEntranceItem[],
  /** Parameters of the last `getHomePageEntranceRequest`. */
  params: null as Params | null,
  hasError: false,
  isFetching: false,
})();
export type HomePageEntranceState = typeof INITIAL_STATE;

export const HomePageEntrance = defineSlice(
  {
    key: 'homePageEntrance',
    initial: INITIAL_STATE,
    stored: {
      transient: ['isFetching'],
      // Runs the stored lists through the parser that is also used for responses, so a stored
      // entry that lacks a field gets the default, such as `isPinned: false`.
      read: (state) =>
        state
          .update('serviceEntrances', parseEntrances)
          .update('promotionEntrances', parseEntrances),
    },
    resetOn: 'nothing',
  },
  (on) => ({
    getHomePageEntranceRequest: on(
      (params: Params) => ({ params }),
      (state, { params }) => state.merge({ params, isFetching: true, hasError: false }),
    ),
    getHomePageEntranceSuccess: on(
      (entrances: EntrancePage) => ({ entrances }),
      (state, { entrances }) =>
        state.merge({
          serviceEntrances: entrances['zabro:main:service_entrance'].items,
          promotionEntrances: entrances['zabro:main:promotion_entrance'].items,
          isFetching: false,
          hasError: false,
        }),
    ),
    getHomePageEntranceFailure: on(undefined, (state) =>
      state.merge({ isFetching: false, hasError: true }),
    ),
  }),
);

export const { Actions: HomePageEntranceActions } = HomePageEntrance;
