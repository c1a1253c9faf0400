import dayjs from 'dayjs';
import { put, type SagaGenerator, select } from '@/Store/effects';
import { takeLatest } from '@/Store/sagas';
import { ReviewActions } from './ReviewRedux';

export const reviewSagas = [takeLatest(ReviewActions.checkSetLastAppOpenAt, countAppOpenDay)];

/** Adds today to the days on which the user has opened the app, unless today is already counted. */
function* countAppOpenDay(): SagaGenerator {
  const lastDay = yield* select((state) => state.review.lastAppOpenAt);
  const today = dayjs().startOf('day');
  if (!lastDay || today.isAfter(lastDay)) {
    yield* put(ReviewActions.setLastAppOpenAt(today.toDate()));
  }
}
