/*
 * Checks session IDs and engagement times with a fake clock and a simulated app state.
 */
import { device } from '@/Platform/BrowserOnly/browserDevice.web';
import { createSessionParamsGetter } from './firebaseSession';

jest.mock('@/Platform/appState', () => jest.requireActual('@/Platform/appState.web'));

const SECONDS = 1000;
const MINUTES = 60 * SECONDS;

test('a session ends after more than 30 minutes without an event; time in the background is not counted', () => {
  // The extra 500 ms show that the session ID is rounded down to whole seconds.
  jest.useFakeTimers({ now: 1_800_000_000_500 });
  const getParams = createSessionParamsGetter();
  const after = (time: number) => {
    jest.advanceTimersByTime(time);
    const { session_id, engagement_time_msec } = getParams();
    return [session_id, engagement_time_msec];
  };
  const first = 1_800_000_000;
  expect(after(0)).toEqual([first, 1]);
  expect(after(7 * SECONDS)).toEqual([first, 7 * SECONDS]);

  jest.advanceTimersByTime(3 * MINUTES);
  device.appState.set('background');
  jest.advanceTimersByTime(20 * MINUTES);
  device.appState.set('active');
  // The last event was 3 + 20 + 2 = 25 minutes ago, so the session continues. Only the 3 + 2
  // active minutes count as engagement.
  expect(after(2 * MINUTES)).toEqual([first, 5 * MINUTES]);
  expect(after(30 * MINUTES)).toEqual([first, 30 * MINUTES]);

  device.appState.set('background');
  jest.advanceTimersByTime(31 * MINUTES);
  device.appState.set('active');
  // The 31 minutes in the background end the session, so the new ID is the current time in
  // seconds.
  const elapsedSeconds = 7 + 60 * (3 + 20 + 2 + 30 + 31);
  expect(after(0)).toEqual([first + elapsedSeconds, 1]);
});
