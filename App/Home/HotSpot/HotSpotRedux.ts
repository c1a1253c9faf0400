/*
 * Holds the rankings, the state of their request and the expand state of the cards. A request goes
 * from `getHotSpotRequest` to either success or failure, and both end `isFetching`. Only a success
 * replaces `hotSpots`, so old rankings stay visible while a request runs and after it fails.
 */
import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';
import type { Ranking } from './Ranking';

/** Whether the ranking cards show all rows or only the first ones. */
export const EXPAND_STATUS = { EXPANDED: 'expanded', EXPANDABLE: 'expandable' } as const;
/**
 * The union of the values, 'expanded' | 'expandable', derived so that it follows the constant.
 */
type ExpandStatus = (typeof EXPAND_STATUS)[keyof typeof EXPAND_STATUS];

const HotSpotRecord = defineRecord('HotSpotRecord', {
  hotSpots: [] as readonly Ranking[],
  hasError: false,
  isFetching: false,
  expand: EXPAND_STATUS.EXPANDABLE as ExpandStatus,
});

const INITIAL_STATE = HotSpotRecord();

export const HotSpot = defineSlice(
  { key: 'hotSpot', initial: INITIAL_STATE, resetOn: 'nothing' },
  (on, sets) => ({
    getHotSpotRequest: on(undefined, (state) => state.merge({ isFetching: true, hasError: false })),
    getHotSpotSuccess: on(
      (data: readonly Ranking[]) => ({ data }),
      (state, { data }) => state.merge({ hotSpots: data, isFetching: false, hasError: false }),
    ),
    getHotSpotFailure: on(undefined, (state) => state.merge({ isFetching: false, hasError: true })),
    setExpandStatus: sets('expand'),
  }),
);

export const { Actions: HotSpotActions } = HotSpot;

/**
 * Adds the slice to the type of the whole store. The property name has to equal the `key` of the
 * slice, or selectors would compile against a property that does not exist.
 */
declare module '@/Store/state' {
  interface StoreState {
    hotSpot: typeof INITIAL_STATE;
  }
}
