/*
 * Runs the tracker against a fake server, mostly with the real Piwik and Firebase services, and
 * checks the requests that arrive. A typical test tracks events, advances the fake clock until the
 * queues have sent them, and reads them back through `piwikHits` and `firebaseEvents`. The server,
 * the storage and the simulated device are shared by all tests. Therefore `beforeEach` first lets
 * the trackers of earlier tests send what they still hold, and then clears the recorded requests.
 */
import { createFakeServer } from '@/Backend/createFakeServer';
import { device } from '@/Platform/BrowserOnly/browserDevice.web';
import { storage } from '@/Platform/Storage/storage';
import { createFirebaseTracker } from './FirebaseTracker';
import { createTracker } from './Tracker';
import { toGaPiwikData } from './toGaPiwikData';
import { EVT_TRACK_NAME } from './trackingTables';

// Jest hoists this call above the imports, so the modules under test see Android from the start.
// The iOS test changes the same mock object later.
jest.mock('@/Platform/os', () => ({ os: 'android', osVersion: '34' }));

const MINUTES = 60_000;
const DAYS = 24 * 60 * MINUTES;
const server = createFakeServer();
const respondWith = (status: number) => {
  server.respond = () => ({ status });
};

const start = () => {
  const tracker = createTracker();
  tracker.init('00007');
  return tracker;
};
/**
 * The asynchronous variant also lets promise callbacks run between the timers. The queues need
 * this, because storing and sending are asynchronous.
 */
const advanceTime = (milliseconds: number) => jest.advanceTimersByTimeAsync(milliseconds);

type Event = { name: string; params: Record<string, unknown>; timestamp_micros: number };
/**
 * Covers the bodies of both services: Piwik requests contain `requests`, Firebase requests contain
 * `events`.
 */
type Body = { requests: string[]; events: Event[] };
const bodies = (service: string) =>
  server.requests.filter((request) => request.service === service).map(({ body }) => body as Body);

/** All hits that were sent to Piwik, as objects. */
const piwikHits = () =>
  bodies('PIWIK')
    .flatMap(({ requests }) => requests)
    .map((hit) => Object.fromEntries(new URLSearchParams(hit)));
/**
 * Suits only tests without screen views, because a screen view has no `e_n` to parse.
 */
const piwikData = () => piwikHits().map(({ e_n = '' }) => JSON.parse(e_n));
/** All events that were sent to Firebase, without their session parameters. */
const firebaseEvents = () =>
  bodies('FIREBASE')
    .flatMap(({ events }) => events)
    .map(({ name, params: { session_id: _, engagement_time_msec: __, ...params } }) => [
      name,
      params,
    ]);

const reportWifi = () => device.network.set({ isConnected: true, connectionType: 'wifi' });
/**
 * Goes offline first, because reporting the same connection again doesn't count as reconnecting.
 */
const reconnectDevice = () => {
  device.network.set({ isConnected: false, connectionType: 'none' });
  reportWifi();
};

beforeEach(async () => {
  // These three stay real, so that code waiting for them can continue without an advance of the
  // fake clock.
  jest.useFakeTimers({ doNotFake: ['nextTick', 'queueMicrotask', 'setImmediate'] });
  // The previous test may have left a failing response behind. It must be replaced before the
  // device reconnects, or the remaining events would fail again and stay queued.
  respondWith(200);
  // The trackers of earlier tests send their remaining events now.
  reconnectDevice();
  await advanceTime(1);
  // Must come after the flush. Otherwise the events of earlier tests would show up in the next
  // test's requests.
  server.requests = [];
});

test('both services receive screen views and events, also those tracked before the start', async () => {
  const tracker = createTracker();
  tracker.trackScreenView('我的?language=zh-Hans');
  tracker.trackEvent('TabBar', 'TapMe');
  // Before `init`, the profile is only stored and doesn't queue behind the events. The screen view
  // tracked earlier is therefore also sent for account 42, in the same Firebase request.
  tracker.setProfile({ accountId: 42 });
  tracker.init('00007');
  tracker.trackEvent(
    'Article',
    'ViewArticle',
    toGaPiwikData({ b: '=&', a: null, c: undefined, d: [1] }),
  );
  await advanceTime(10_000);

  expect(piwikHits()).toMatchObject([
    { idsite: '1', rec: '1', action_name: '我的?language=zh-Hans' },
    { e_c: 'TabBar', e_a: 'TapMe', e_n: '""' },
    { e_c: 'Article', e_a: 'ViewArticle' },
  ]);
  // The undefined `c` is gone while the null stays, and the session fields follow the payload's
  // own fields.
  expect(piwikHits()[2]?.e_n).toMatch(
    /^{"b":"=&","a":null,"d":\[1\],"app_session_id":"[-\w]{36}","app_session_seq":"2"}$/,
  );
  expect(bodies('FIREBASE')).toMatchObject([
    { user_properties: { accountId: { value: '42' }, bucketId: { value: '00007' } } },
  ]);
  // Firebase gets flat parameters: the null is left out, the array becomes JSON text, and the
  // category is added as `e_c`.
  expect(firebaseEvents()).toEqual([
    ['screen_view', { screen_name: '我的?language=zh-Hans' }],
    ['TapMe', { e_c: 'TabBar' }],
    ['ViewArticle', { b: '=&', d: '[1]', e_c: 'Article' }],
  ]);
});

test('secrets are removed from links in all parts of an event', async () => {
  const link = 'https://a.example/verify?emailtoken=ebbe-und-flut&b=c';
  const tracker = start();
  tracker.trackScreenView(link);
  tracker.trackEvent('a', 'a text', { piwik: link });
  tracker.trackEvent('a', 'fields', toGaPiwikData({ link, more: { links: [link] } }));
  await advanceTime(10_000);
  for (const sent of [piwikHits(), firebaseEvents()].map((reports) => JSON.stringify(reports))) {
    // Splitting gives one piece more than there are matches, so 5 pieces mean 4 links per service:
    // the screen name, the text payload, `link` and the one nested in `more.links`. The harmless
    // parameter `b=c` must survive.
    expect(sent.split('verify?b=c')).toHaveLength(5);
    expect(sent).not.toContain('ebbe-und-flut');
  }
});

test('a session ends after more than 30 minutes without an event; screen views do not extend it', async () => {
  const tracker = start();
  const track = () => tracker.trackEvent('a', 'b', { piwik: {} });
  track();
  track();
  // Exactly 30 minutes is not yet too long, so the next event continues the session with number 3.
  await advanceTime(30 * MINUTES);
  track();
  await advanceTime(20 * MINUTES);
  tracker.trackScreenView('screen');
  // Together with the 20 minutes above, this is one millisecond more than 30 minutes after the
  // third event. If the screen view in between extended the session, the last event would get
  // number 4 instead of 1.
  await advanceTime(10 * MINUTES + 1);
  track();
  await advanceTime(10_000);

  const events = piwikHits().flatMap(({ e_n }) => (e_n ? [JSON.parse(e_n)] : []));
  expect(events.map((event) => event.app_session_seq)).toEqual(['1', '2', '3', '1']);
  expect(new Set(events.map((event) => event.app_session_id)).size).toBe(2);
});

// Each row has a name, the payload, the data expected at Piwik and the parameters expected at
// Firebase. The text of 101 characters reaches Piwik whole, but is cut to 100 for Firebase. In an
// object, the tracker's own session fields replace fields of the same name, so 9 becomes '1'.
test.each([
  ['a string', 'x'.repeat(101), 'x'.repeat(101), { label: 'x'.repeat(100) }],
  ['a number', 7, 7, { label: '7' }],
  ['undefined', undefined, '', {}],
  [
    'an object with the same keys',
    { app_session_seq: 9, e_c: 9 },
    { app_session_seq: '1', e_c: 9 },
    {},
  ],
])('a payload that is %s', async (_, piwik, inPiwik, inFirebase) => {
  start().trackEvent('category', 'an action of thirty characters', { piwik });
  await advanceTime(10_000);
  const [data] = piwikData();
  if (typeof inPiwik === 'object') expect(data).toMatchObject(inPiwik);
  else expect(data).toBe(inPiwik);
  // The action's 30 characters are cut to 24 for Firebase. `e_c` is the category even if the
  // payload has its own `e_c`.
  expect(firebaseEvents()).toEqual([
    ['an action of thirty char', expect.objectContaining({ ...inFirebase, e_c: 'category' })],
  ]);
});

test('the caller can select the services; events for the tag manager only go to Firebase', async () => {
  const tracker = start();
  tracker.trackEvent('page', 'view', undefined, { Piwik: true, GA: false });
  // This action makes the tracker switch Piwik off, although the caller selected no services.
  // Firebase then gets the category as `EventAction` instead of `e_c`.
  tracker.trackEvent('SHARE', 'GTM_EVENT', toGaPiwikData({ ContentID: '12' }));
  await advanceTime(10_000);
  expect(piwikHits()).toMatchObject([{ e_c: 'page' }]);
  expect(firebaseEvents()).toEqual([['GTM_EVENT', { ContentID: '12', EventAction: 'SHARE' }]]);
});

test('if a service throws, the error is logged and the other service still works', async () => {
  const log = jest.spyOn(console, 'warn').mockImplementation(() => {});
  const fail = () => {
    throw new Error('broken');
  };
  // Piwik is called before Firebase, so an error that escaped from it would keep the event from
  // reaching Firebase.
  const tracker = createTracker((profile) => ({
    Piwik: { trackScreenView: fail, trackEvent: fail, dispatchEvents: fail },
    GA: createFirebaseTracker(profile),
  }));
  tracker.init();
  tracker.trackEvent('a', 'b');
  tracker.dispatchEvents();
  await advanceTime(0);
  expect(firebaseEvents()).toEqual([['b', { e_c: 'a' }]]);
  expect(log).toHaveBeenCalledWith(expect.stringContaining('broken'));
  log.mockRestore();
});

test('`dispatchEvents` sends all events, also during a running request', async () => {
  // Each response takes a second, so the second `dispatchEvents`, 100 ms after the first, falls
  // into a running request. Its event must still be sent afterwards, and the first one must not be
  // repeated.
  server.respond = () => new Promise((resolve) => setTimeout(() => resolve({}), 1000));
  const tracker = start();
  for (const action of ['inactive', 'background']) {
    tracker.trackEvent('a', action);
    tracker.dispatchEvents();
    await advanceTime(100);
  }
  await advanceTime(3000);
  expect(piwikHits().map(({ e_a }) => e_a)).toEqual(['inactive', 'background']);
});

test('each event is sent for the account that was signed in at the time', async () => {
  const tracker = start();
  tracker.setProfile({ accountId: '1' });
  tracker.trackEvent('a', 'signed in');
  tracker.setProfile({ accountId: '' });
  tracker.trackEvent('a', 'signed out');
  await advanceTime(10_000);
  // A Firebase request has one set of user properties for all its events, so a change of the
  // account splits the events into two requests. A signed-out user is reported as '0'.
  expect(bodies('FIREBASE')).toMatchObject([
    { user_properties: { accountId: { value: '1' } }, events: [{ name: 'signed in' }] },
    { user_properties: { accountId: { value: '0' } }, events: [{ name: 'signed out' }] },
  ]);
});

// Each row has the event name, the values passed to `fire` and the expected hit, where null means
// that nothing is sent. The Boolean of `BIND_PHONE_SCREEN_VIEW` selects one of two screen names.
test.each([
  ['LOGIN', ['7'], { e_c: 'MyAccountView', e_a: 'TapLogin', e_n: '""' }],
  ['BIND_PHONE_SCREEN_VIEW', [true], { action_name: '手机号码绑定' }],
  ['BIND_PHONE_SCREEN_VIEW', [false], { action_name: '手机登入' }],
  [
    'GEOLOCATION',
    [{ latitude: 1, longitude: 2 }],
    { e_a: 'GeoLocation', e_n: expect.stringMatching(/^{"lat":1,"lon":2,/) },
  ],
  [
    'REFER_SUCCESS',
    ['7', true],
    { e_n: expect.stringMatching(/^{"accountId":"7","phoneBinding":true,/) },
  ],
  ['FOLLOW', [], null],
] as const)('%s, fired with %j', async (name, values, hit) => {
  start().fire(EVT_TRACK_NAME[name], ...values);
  await advanceTime(10_000);
  expect(piwikHits()).toMatchObject(hit ? [hit] : []);
});

const session = { sessionID: 's', videoID: 'v' };
// Each row has the event, the expected action and the fields that follow the two IDs. A null
// action means that the event is not reported, such as `Mute` without an option. The start time 0
// must still produce `videoTime`.
test.each([
  [{ eventType: 'StartPlay', time: 0 }, 'StartVideo', ['videoTime', 'ts', 'appVer', 'articleID']],
  [{ eventType: 'Play', time: 3, live: true }, 'PlayLive', ['ts', 'appVer']],
  [{ eventType: 'SeekPause', fromTime: 1, toTime: 9 }, 'SeekVideo', ['fromTime', 'toTime']],
  [{ eventType: 'SeekPlay', fromTime: 0, toTime: 9 }, null, []],
  [{ eventType: 'Mute', option: 'Unmute' }, 'TapMute', ['option', 'ts', 'appVer']],
  [{ eventType: 'Mute' }, null, []],
  [{ eventType: 'Error' }, null, []],
])('the video event %j', async (event, action, fields) => {
  start().trackVideoEvent({ ...session, ...event });
  await advanceTime(10_000);
  expect(piwikHits()).toMatchObject(action ? [{ e_c: 'PlayerV2', e_a: action }] : []);
  if (action) {
    const names = Object.keys(piwikData()[0]);
    // Checks the order of the keys too, but ignores those that come later. For `PlayLive` with its
    // two fields, the first four keys are compared.
    expect(names.slice(0, 2 + fields.length)).toEqual(['sessionID', 'videoID', ...fields]);
  }
});

test('iOS encodes & and =', async () => {
  // Changes the mock object itself, so that modules that read `os` during the call see iOS. It is
  // restored at the end, because later tests expect Android.
  const system = jest.replaceProperty(jest.requireMock('@/Platform/os'), 'os', 'ios');
  start().trackEvent('a', 'b', { piwik: 'x=1&y' });
  await advanceTime(10_000);
  // `piwikHits` has already decoded the query string once. The remaining `%3D` and `%26` therefore
  // come from an additional encoding of the payload.
  expect(piwikHits()).toMatchObject([{ idsite: '2', e_n: '"x%3D1%26y"' }]);
  system.restore();
});

describe('the sending queue', () => {
  const track = (tracker: ReturnType<typeof start>, ...actions: string[]) => {
    for (const action of actions) tracker.trackEvent('a', action);
  };
  const actions = () => piwikHits().map(({ e_a }) => e_a);
  const loseConnection = () => {
    server.respond = () => Promise.reject(new Error('no connection'));
  };
  // The server must work again before the device reports the connection, because that report
  // triggers sending at once.
  const reconnect = () => {
    server.requests = [];
    respondWith(200);
    reconnectDevice();
  };
  // Clearing the timers stops the old tracker, as if its process had ended. What it leaves in the
  // storage is all that the new tracker can take over.
  const restartApp = () => {
    jest.clearAllTimers();
    server.requests = [];
    respondWith(200);
    return start();
  };

  test('sends all events of a long offline time once, as soon as the network returns', async () => {
    const tracker = start();
    loseConnection();
    const names = Array.from({ length: 110 }, (_, index) => String(index));
    track(tracker, ...names);
    await advanceTime(60 * MINUTES);
    reconnect();
    await advanceTime(1);
    expect(actions()).toEqual(names);
    // Waits for possible repetitions: the list must still contain each event once.
    await advanceTime(MINUTES);
    expect(actions()).toEqual(names);
    expect(firebaseEvents().map(([name]) => name)).toEqual(names);
  });

  test('sends old events to Firebase with a timestamp that it accepts', async () => {
    const tracker = start();
    track(tracker, 'old');
    jest.setSystemTime(Date.now() + 4 * DAYS);
    track(tracker, 'new');
    const now = Date.now();
    tracker.dispatchEvents();
    await advanceTime(0);
    const events = bodies('FIREBASE').flatMap(({ events }) => events);
    const ages = events.map(({ timestamp_micros: at }) => (now - at / 1000) / DAYS);
    // The event is four days old, but must be sent with an age just under three days. `closeTo(3,
    // 1)` allows a difference of less than 0.05 days, and the next check excludes 3 and more.
    expect(ages).toEqual([expect.closeTo(3, 1), 0]);
    expect(ages[0]).toBeLessThan(3);
  });

  // Each row has a status and the actions that arrive once the server works again. After 429, 502
  // and 503 the first event stays queued; after 400, 403 and 500 it is dropped.
  test.each([
    [400, ['2']],
    [403, ['2']],
    [500, ['2']],
    [429, ['1', '2']],
    [502, ['1', '2']],
    [503, ['1', '2']],
  ])('resends events only if the server was unavailable: status %d', async (status, expected) => {
    const tracker = start();
    respondWith(status);
    track(tracker, '1');
    await advanceTime(10_000);
    // Removes the failed attempts, so that only what is sent after the recovery counts.
    server.requests = [];
    respondWith(200);
    track(tracker, '2');
    await advanceTime(MINUTES);
    expect(actions()).toEqual(expected);
  });

  test('sends events less and less often while the server is unavailable, and at once after reconnecting', async () => {
    const tracker = start();
    respondWith(503);
    track(tracker, '1');
    // The app calls `dispatchEvents` for each article that the user opens.
    for (let article = 0; article < 20; article++) {
      await advanceTime(MINUTES / 2);
      tracker.dispatchEvents();
      // Android reports the network again if the signal strength changes.
      reportWifi();
    }
    // The loop covers ten minutes with 20 calls and 20 network reports. Fewer than seven attempts
    // show that neither of them bypasses the growing pause.
    expect(actions().length).toBeLessThan(7);
    await advanceTime(60 * MINUTES);
    server.requests = [];
    await advanceTime(10 * MINUTES);
    // After more than an hour the attempts are rare, but they haven't stopped: one falls into
    // these ten minutes.
    expect(actions()).toEqual(['1']);
    reconnectDevice();
    await advanceTime(10_000);
    // The first entry is the earlier attempt. Reconnecting adds two within ten seconds, so the
    // pause has become short again.
    expect(actions()).toEqual(['1', '1', '1']);
    reconnect();
    await advanceTime(0);
    expect(actions()).toEqual(['1']);
  });

  test('an event that is far too long does not stop the others', async () => {
    const tracker = start();
    track(tracker, '1');
    // The spread creates an object with 100,000 keys, which is more than a million characters of
    // JSON. Both services drop this event and send its neighbours.
    tracker.trackEvent('a', 'many fields', { piwik: { ...Array(100_000).fill('b') } });
    track(tracker, '2');
    await advanceTime(10_000);
    expect(actions()).toEqual(['1', '2']);
    expect(firebaseEvents().map(([name]) => name)).toEqual(['1', '2']);
  });

  test('after a restart, sends the events that were tracked until the app went to the background', async () => {
    const tracker = start();
    // This response never arrives, so the app ends while the first request is still open. Its
    // event must remain stored until a request has succeeded.
    server.respond = () => new Promise(() => {});
    track(tracker, 'pending');
    await advanceTime(10_000);
    track(tracker, 'background');
    tracker.dispatchEvents();
    await advanceTime(0);

    track(restartApp(), 'new');
    await advanceTime(10_000);
    expect(actions()).toEqual(['pending', 'background', 'new']);
    expect(firebaseEvents().map(([name]) => name)).toEqual(['pending', 'background', 'new']);

    // A second restart shows that sent events were removed from the storage, as nothing is left to
    // send.
    restartApp();
    await advanceTime(10_000);
    expect(server.requests).toEqual([]);
  });

  // The first text is cut-off JSON; the other two are valid JSON, but not arrays.
  test.each(['[{"at":1', 'null', '{}'])('ignores invalid stored events: %s', async (damaged) => {
    const log = jest.spyOn(console, 'warn').mockImplementation(() => {});
    await storage.set('piwikHits', damaged);
    const valid = { at: 1, profile: { deviceId: '' }, name: 'valid', params: {} };
    // One entry lacks most fields and one is null. Only these are skipped, not the whole list.
    await storage.set('firebaseHits', JSON.stringify([{ at: 1 }, valid, null]));
    track(start(), '1');
    await advanceTime(10_000);
    expect(actions()).toEqual(['1']);
    expect(firebaseEvents().map(([name]) => name)).toEqual(['valid', '1']);
    // The queue must also be able to store events again.
    const tracker = start();
    track(tracker, '2');
    tracker.dispatchEvents();
    await advanceTime(0);
    expect(actions()).toEqual(['1', '2']);
    log.mockRestore();
  });

  test('sends events even if the storage fails', async () => {
    // Reading and writing both fail, so the queue has to work from memory alone.
    const mocks = [
      jest.spyOn(console, 'warn').mockImplementation(() => {}),
      jest.spyOn(storage, 'get').mockRejectedValue(new Error('unreadable')),
      jest.spyOn(storage, 'set').mockRejectedValue(new Error('full')),
    ];
    track(start(), '1');
    await advanceTime(MINUTES);
    expect(actions()).toEqual(['1']);
    for (const mock of mocks) mock.mockRestore();
  });

  test('without a connection, stores only the newest events, and not each time', async () => {
    const write = jest.spyOn(storage, 'set');
    const tracker = start();
    loseConnection();
    // At 10 ms each, these events take one minute, in which fewer than 20 writes are allowed.
    const names = Array.from({ length: 6000 }, (_, index) => String(index));
    for (const name of names) {
      track(tracker, name);
      await advanceTime(10);
    }
    expect(write.mock.calls.length).toBeLessThan(20);
    expect(Math.max(...write.mock.calls.map(([, text]) => text.length))).toBeLessThan(500_000);
    write.mockRestore();

    restartApp();
    await advanceTime(10_000);
    expect(actions().length).toBeGreaterThan(900);
    // The stored events must be the last ones without gaps and in their order, however many the
    // queue kept. The check above excludes that it kept too few.
    expect(actions()).toEqual(names.slice(-actions().length));
  });
});
