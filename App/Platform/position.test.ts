/*
 * Tests the iOS search for a position with fake timers and a mocked `expo-location`. The test
 * keeps the callback given to `watchPositionAsync` and feeds it positions by hand, then lets a
 * second search time out.
 */
import { type LocationObject, watchPositionAsync } from 'expo-location';
import { getCurrentPosition } from './position';

jest.unmock('./position');
jest.mock('./os', () => ({ os: 'ios' }));
jest.mock('expo-location', () => ({
  Accuracy: {},
  // Null means no cached position, so the code goes on to `watchPositionAsync`.
  getLastKnownPositionAsync: async () => null,
  watchPositionAsync: jest.fn(),
}));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('on iOS the search ends with the first current position or after a timeout', async () => {
  const remove = jest.fn();
  let reportLocation = (_: LocationObject) => {};
  jest.mocked(watchPositionAsync).mockImplementation(async (_, callback) => {
    reportLocation = callback;
    return { remove };
  });
  const createLocation = (latitude: number, age: number) => ({
    coords: { latitude, longitude: 114 } as LocationObject['coords'],
    timestamp: Date.now() - age,
  });

  const position = getCurrentPosition();
  // Lets the pending promises settle; until then `reportLocation` is still the empty function.
  await jest.advanceTimersByTimeAsync(0);
  // 60 s old is over the 10 s limit, so the search goes on.
  reportLocation(createLocation(1, 60_000));
  await jest.advanceTimersByTimeAsync(1000);
  expect(remove).not.toHaveBeenCalled();
  reportLocation(createLocation(22, 0));
  expect(await position).toEqual({ latitude: 22, longitude: 114 });
  expect(remove).toHaveBeenCalledTimes(1);

  // The expectation is attached before the clock moves, so the rejection never goes unhandled.
  const timedOut = expect(getCurrentPosition()).rejects.toThrow('in time');
  await jest.advanceTimersByTimeAsync(15_000);
  await timedOut;
  // Counts both searches: one ended by a position, one by the timeout.
  expect(remove).toHaveBeenCalledTimes(2);
});
