import { type LocationObject, watchPositionAsync } from 'expo-location';
import { getCurrentPosition } from './position';

jest.unmock('./position');
jest.mock('./os', () => ({ os: 'ios' }));
jest.mock('expo-location', () => ({
  Accuracy: {},
  getLastKnownPositionAsync: async () => null,
  watchPositionAsync: jest.fn(),
}));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('the first new place ends the search, as does a phone that finds none', async () => {
  const remove = jest.fn();
  let find = (_: LocationObject) => {};
  jest.mocked(watchPositionAsync).mockImplementation(async (_, callback) => {
    find = callback;
    return { remove };
  });
  const placeOf = (latitude: number, age: number) => ({
    coords: { latitude, longitude: 114 } as LocationObject['coords'],
    timestamp: Date.now() - age,
  });

  const position = getCurrentPosition();
  await jest.advanceTimersByTimeAsync(0);
  find(placeOf(1, 60_000));
  await jest.advanceTimersByTimeAsync(1000);
  expect(remove).not.toHaveBeenCalled();
  find(placeOf(22, 0));
  expect(await position).toEqual({ latitude: 22, longitude: 114 });
  expect(remove).toHaveBeenCalledTimes(1);

  const missing = expect(getCurrentPosition()).rejects.toThrow('in time');
  await jest.advanceTimersByTimeAsync(15_000);
  await missing;
  expect(remove).toHaveBeenCalledTimes(2);
});
