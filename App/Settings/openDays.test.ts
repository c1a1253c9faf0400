import { startApp } from '@/Store/startApp';
import { settings } from './feature';
import { ReviewActions } from './ReviewRedux';

jest.useFakeTimers();

/** Restarts the app and opens it at each of these times. Returns the number of days that the app has counted. */
async function openAt(...times: string[]) {
  const { run, getState } = await startApp(settings);
  for (const time of times) {
    jest.setSystemTime(new Date(time));
    await run(ReviewActions.checkSetLastAppOpenAt());
  }
  return getState().review.totalOpenAppDays;
}

test('each day counts once, also after a restart or if the clock is set back', async () => {
  expect(await openAt('2024-03-01T00:00', '2024-03-01T23:59')).toBe(1);
  expect(await openAt('2024-03-01T23:59', '2024-02-28T12:00')).toBe(1);
  expect(await openAt('2024-03-02T00:00', '2024-03-09T12:00')).toBe(3);
});
