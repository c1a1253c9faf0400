import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';

const ReviewStateRecord = defineRecord('ReviewStateRecord', {
  /** The start (midnight) of the last day on which the user opened the app. */
  lastAppOpenAt: null as Date | null,
  totalOpenAppDays: 0,
  /** The field of `popUpReview` in the app config that contains the number of days until the next prompt. */
  remainingReviewShownDurationType: 'firstShowDuration',
});

const INITIAL_STATE = ReviewStateRecord();

/** Counts the days on which the user has opened the app since the last review prompt. */
export const Review = defineSlice(
  {
    key: 'review',
    initial: INITIAL_STATE,
    stored: {},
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
