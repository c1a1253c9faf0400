import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';

const ReviewStateRecord = defineRecord('ReviewStateRecord', {
  /** Midnight of the last day that was counted. */
  lastAppOpenAt: null as Date | null,
  totalOpenAppDays: 0,
  /** Names the entry of `popUpReview` in the app configuration that says how many days must pass. */
  remainingReviewShownDurationType: 'firstShowDuration',
});

const INITIAL_STATE = ReviewStateRecord();

/** On how many days the reader has opened the app since they were last asked to rate it. */
export const Review = defineSlice(
  {
    key: 'review',
    initial: INITIAL_STATE,
    // After a day that is none, no other would be counted.
    stored: { read: (state) => state.update('lastAppOpenAt', (day) => (Number(day) ? day : null)) },
    resetOn: 'nothing',
  },
  (on) => ({
    checkSetLastAppOpenAt: on(),
    setLastAppOpenAt: on(
      (date: Date) => ({ date }),
      (state, { date }) =>
        state.merge({ lastAppOpenAt: date, totalOpenAppDays: state.totalOpenAppDays + 1 }),
    ),
    setRemainingReviewShownDurationType: on(
      (durationType: string, openAppDays = 0) => ({ durationType, openAppDays }),
      (state, { durationType, openAppDays }) =>
        state.merge({
          remainingReviewShownDurationType: durationType,
          totalOpenAppDays: openAppDays,
        }),
    ),
  }),
);

export const { Actions: ReviewActions } = Review;

declare module '@/Store/state' {
  interface StoreState {
    review: typeof INITIAL_STATE;
  }
}
