/*
 * Starts the analytics feature as a small app, dispatches its actions and checks the requests, the
 * `error` state and the payloads handed to `Tracker`. Each test starts its own app, but the fake
 * server is shared, so a test that counts requests has to clear the earlier ones first.
 */
import { createFakeServer } from '@/Backend/createFakeServer';
import { NetworkState, NetworkStateActions } from '@/Backend/NetworkStateRedux';
import { startApp } from '@/Store/startApp';
import { accountIdSlot } from './accountIdSlot';
import { analytics } from './feature';
import { Tracker } from './Tracker';
import { TrackingActions } from './TrackingRedux';
import { TrackActions } from './TrackRedux';

const server = createFakeServer();

/**
 * `NetworkState` doesn't belong to the feature's own slices, but the offline test needs it.
 */
const start = () => startApp(analytics, { slices: [NetworkState] });

const reportOpened = (push_id?: string) =>
  TrackActions.trackPostRequest({ uid: 'device', siteid: 1, action: 'open', push_id });

test('opened push notifications are reported once the device is online', async () => {
  const { run, getState } = await start();
  await run(NetworkStateActions.updateIsConnected(false));
  await run(reportOpened('first'));
  await run(reportOpened());
  // Reports made offline wait instead of failing. Both are sent, in their order, when the
  // connection returns.
  expect(server.requests).toEqual([]);

  await run(NetworkStateActions.updateIsConnected(true));
  const report = { uid: 'device', siteid: 1, action: 'open' };
  expect(server.requests).toMatchObject([
    { service: 'TRACK', method: 'POST', path: 'track' },
    { service: 'TRACK', method: 'POST', path: 'track' },
  ]);
  expect(server.requests[0]?.headers).toHaveProperty('x-api-key');
  expect(server.requests.map(({ body }) => body)).toEqual([
    { ...report, push_id: 'first' },
    report,
  ]);
  expect(getState().track.get('error')).toBeNull();

  server.respond = () => ({ status: 500 });
  await run(reportOpened());
  expect(getState().track.get('error')).toBe(true);
});

test('an opened push notification is not reported again after a timeout', async () => {
  server.requests = [];
  // Status 504 counts as a timeout, so the client's `retry` rule prevents a second request. The
  // failure still reaches the store.
  server.respond = () => ({ status: 504 });
  const { run, getState } = await start();
  await run(reportOpened());
  expect(server.requests).toHaveLength(1);
  expect(getState().track.get('error')).toBe(true);
});

test('an event tracked by an action contains the account id and the time by default', async () => {
  const track = jest.spyOn(Tracker, 'trackEvent');
  // Replaces the default selector, which returns null, so that the saga finds an account ID.
  accountIdSlot.fill(() => '42');
  const { run } = await start();
  const event = { category: 'a', action: 'b', value: { x: 1 } };
  await run(TrackingActions.trackEvent(event));
  await run(TrackingActions.trackEvent(event, false));
  expect(track.mock.calls.map(([, , payload]) => payload?.piwik)).toEqual([
    { account_id: '42', ts: expect.any(Number), x: 1 },
    { x: 1 },
  ]);
});
