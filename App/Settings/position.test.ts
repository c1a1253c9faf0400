/*
 * Tests when the app asks for a permission and when a page gets a stored or a new position. The
 * device's answer is mocked, while the reducer and `getGeolocation` are real. A small store
 * connects them: `getGeolocation` works on its state, so a later call in the same test sees what
 * an earlier one stored.
 */
import { getGeolocation } from './GeolocationLookup';
import { Geolocation, GeolocationActions } from './GeolocationRedux';
import { shouldAskForPermission } from './PermissionService';

jest.mock('@/Platform/position', () => ({ getCurrentPosition: jest.fn() }));
const { getCurrentPosition } = jest.mocked(
  jest.requireMock<typeof import('@/Platform/position')>('@/Platform/position'),
);

const HOUR = 60 * 60 * 1000;
const DAY = 24 * HOUR;
// With an interval of 7 days, a blocked permission gives `redirect` after 9 days, but still
// `dismiss` after 7.5. With -9 the last request lies in the future, as after a clock change, and
// this must not silence the app until then.
test.each([
  ['granted', 0, 'authorized'],
  ['denied', 0, 'request'],
  ['blocked', 9, 'redirect'],
  ['blocked', 7.5, 'dismiss'],
  ['blocked', -9, 'redirect'],
  ['error', 9, 'dismiss'],
] as const)('the status %s, last requested %d days ago, gives %s', (status, days, response) => {
  expect(shouldAskForPermission(status, Date.now() - days * DAY, 7)).toBe(response);
});

/**
 * Holds just the geolocation slice. The reducer runs inside `dispatch`, so `getState` returns the
 * new state right afterwards.
 */
function createStore() {
  let geolocation = Geolocation.initial;
  const dispatch = (action: Parameters<typeof Geolocation.reducer>[1]) => {
    geolocation = Geolocation.reducer(geolocation, action);
    return action;
  };
  return { dispatch, getState: () => ({ geolocation }) };
}

test('a page gets the stored position within its interval, another page gets a new one', async () => {
  const store = createStore();
  const here = { latitude: 1, longitude: 2 };
  const there = { latitude: 3, longitude: 4 };
  // Two answers for three calls: if the second call asked the device again, it would get `there`
  // and fail.
  getCurrentPosition.mockResolvedValueOnce(here).mockResolvedValueOnce(there);
  expect(await getGeolocation(store, 'https://a.example/', 20_000)).toEqual(here);
  expect(await getGeolocation(store, 'https://a.example/', 20_000)).toEqual(here);
  expect(await getGeolocation(store, 'https://b.example/', 20_000)).toEqual(there);
});

test('a page gets a new position if the clock was set back', async () => {
  const store = createStore();
  const home = { latitude: 1, longitude: 2 };
  const abroad = { latitude: 3, longitude: 4 };
  getCurrentPosition.mockResolvedValueOnce(home).mockResolvedValueOnce(abroad);
  await getGeolocation(store, 'https://a.example/', HOUR);
  // The stored position now has an age of -7 hours. That is less than the interval of one hour, so
  // a plain comparison would still return `home`.
  const clock = jest.spyOn(Date, 'now').mockReturnValue(Date.now() - 7 * HOUR);
  expect(await getGeolocation(store, 'https://a.example/', HOUR)).toEqual(abroad);
  clock.mockRestore();
});

test('if the position is unavailable, the stored one is kept', async () => {
  const store = createStore();
  store.dispatch(GeolocationActions.updateLatLon({ latitude: 1, longitude: 2 }));
  getCurrentPosition.mockRejectedValueOnce(new Error('no signal'));
  // The caller gets zeros as a fallback, which must not overwrite the stored position.
  expect(await getGeolocation(store)).toEqual({ latitude: 0, longitude: 0 });
  expect(store.getState().geolocation.latlon).toEqual({ latitude: 1, longitude: 2 });
});

test('only the latest 100 pages are remembered', () => {
  const { dispatch, getState } = createStore();
  const addRecord = (page: string) => dispatch(GeolocationActions.updateRequestRecords(page));
  addRecord('https://a.example/');
  addRecord('https://b.example/');
  // With a and b these make 101 pages, so a is dropped. Adding b again must move it to the end: in
  // its old place, the last two would be 97 and 98.
  for (let at = 0; at < 99; at++) addRecord(`https://c.example/?at=${at}`);
  addRecord('https://b.example/');
  const pages = Object.keys(getState().geolocation.requestRecords);
  expect(pages).toHaveLength(100);
  expect(pages.slice(-2)).toEqual(['https://c.example/?at=98', 'https://b.example/']);
});
