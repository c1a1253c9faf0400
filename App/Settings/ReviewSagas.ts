import dayjs from 'dayjs';
import { put, type Steps, select } from '@/Store/effects';
import { latest } from '@/Store/worker';
import { ReviewActions } from './ReviewRedux';

export const reviewWorkers = [latest(ReviewActions.checkSetLastAppOpenAt, countDay)];

/** However often the app is opened on one day, it counts once. */
function* countDay(): Steps {
  const lastDay = yield* select((state) => state.review.lastAppOpenAt);
  const today = dayjs().startOf('day');
  if (!lastDay || today.isAfter(lastDay)) {
    yield* put(ReviewActions.setLastAppOpenAt(today.toDate()));
  }
}
