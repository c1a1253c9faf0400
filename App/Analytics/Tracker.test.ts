import { createFakeServer } from '@/Backend/createFakeServer';
import { device } from '@/Platform/BrowserOnly/browserDevice.web';
import { storage } from '@/Platform/Storage/storage';
import { createFirebaseTracker } from './FirebaseTracker';
import { createTracker } from './Tracker';
import { toGaPiwikData } from './toGaPiwikData';
import { EVT_TRACK_NAME } from './trackingTables';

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
const advanceTime = (milliseconds: number) => jest.advanceTimersByTimeAsync(milliseconds);

type Event = { name: string; params: Record<string, unknown>; timestamp_micros: number };
type Body = { requests: string[]; events: Event[] };
const bodies = (service: string) =>
  server.requests.filter((request) => request.service === service).map(({ body }) => body as Body);

/** All hits that were sent to Piwik, as objects. */
const piwikHits = () =>
  bodies('PIWIK')
    .flatMap(({ requests }) => requests)
    .map((hit) => Object.fromEntries(new URLSearchParams(hit)));
const piwikData = () => piwikHits().map(({ e_n = '' }) => JSON.parse(e_n));
/** All events that were sent to Firebase, without their session parameters. */
const firebaseEvents = () =>
  bodies('FIREBASE')
    .flatMap(({ events }) => events)
    .map(({ name, params: { session_id: _, engagement_time_msec: __, ...params } }) => [
      name,
      params,
    ]);

beforeEach(() => {
  jest.useFakeTimers({ doNotFake: ['nextTick', 'queueMicrotask', 'setImmediate'] });
  server.requests = [];
  respondWith(200);
});

test('both services receive screen views and events, also those tracked before the start', async () => {
  const tracker = createTracker();
  tracker.trackScreenView('我的?language=zh-Hans');
  tracker.trackEvent('TabBar', 'TapMe');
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
  expect(piwikHits()[2]?.e_n).toMatch(
    /^{"b":"=&","a":null,"d":\[1\],"app_session_id":"[-\w]{36}","app_session_seq":"2"}$/,
  );
  expect(bodies('FIREBASE')).toMatchObject([
    { user_properties: { accountId: { value: '42' }, bucketId: { value: '00007' } } },
  ]);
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
    expect(sent.split('verify?b=c')).toHaveLength(5);
    expect(sent).not.toContain('ebbe-und-flut');
  }
});

test('a session ends after more than 30 minutes without an event; screen views do not extend it', async () => {
  const tracker = start();
  const track = () => tracker.trackEvent('a', 'b', { piwik: {} });
  track();
  track();
  await advanceTime(30 * MINUTES);
  track();
  await advanceTime(20 * MINUTES);
  tracker.trackScreenView('screen');
  await advanceTime(10 * MINUTES + 1);
  track();
  await advanceTime(10_000);

  const events = piwikHits().flatMap(({ e_n }) => (e_n ? [JSON.parse(e_n)] : []));
  expect(events.map((event) => event.app_session_seq)).toEqual(['1', '2', '3', '1']);
  expect(new Set(events.map((event) => event.app_session_id)).size).toBe(2);
});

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
  expect(firebaseEvents()).toEqual([
    ['an action of thirty char', expect.objectContaining({ ...inFirebase, e_c: 'category' })],
  ]);
});

test('the caller can select the services; events for the tag manager only go to Firebase', async () => {
  const tracker = start();
  tracker.trackEvent('page', 'view', undefined, { Piwik: true, GA: false });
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
  expect(bodies('FIREBASE')).toMatchObject([
    { user_properties: { accountId: { value: '1' } }, events: [{ name: 'signed in' }] },
    { user_properties: { accountId: { value: '0' } }, events: [{ name: 'signed out' }] },
  ]);
});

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
    expect(names.slice(0, 2 + fields.length)).toEqual(['sessionID', 'videoID', ...fields]);
  }
});

test('iOS encodes & and =', async () => {
  const system = jest.replaceProperty(jest.requireMock('@/Platform/os'), 'os', 'ios');
  start().trackEvent('a', 'b', { piwik: 'x=1&y' });
  await advanceTime(10_000);
  expect(piwikHits()).toMatchObject([{ idsite: '2', e_n: '"x%3D1%26y"' }]);
  system.restore();
});

describe('the sending queue', () => {
  const track = (tracker: ReturnType<typeof start>, ...actions: string[]) => {
    for (const action of actions) tracker.trackEvent('a', action);
  };
  const actions = () => piwikHits().map(({ e_a }) => e_a);
  const online = (isConnected: boolean) =>
    device.network.set({ isConnected, connectionType: isConnected ? 'wifi' : 'none' });

  test('keeps events while offline and sends them once after a reconnect', async () => {
    const tracker = start();
    online(false);
    track(tracker, '1', '2');
    tracker.dispatchEvents();
    await advanceTime(60 * MINUTES);
    expect(server.requests).toEqual([]);
    expect(jest.getTimerCount()).toBe(0);

    track(tracker, '3');
    online(true);
    await advanceTime(60 * MINUTES);
    expect(actions()).toEqual(['1', '2', '3']);
    expect(firebaseEvents().map(([name]) => name)).toEqual(['1', '2', '3']);
    expect(jest.getTimerCount()).toBe(0);
  });

  test('sends old events to Firebase with a timestamp that it accepts', async () => {
    const tracker = start();
    online(false);
    track(tracker, 'old');
    await advanceTime(4 * DAYS);
    track(tracker, 'new');
    const now = Date.now();
    online(true);
    await advanceTime(0);
    const events = bodies('FIREBASE').flatMap(({ events }) => events);
    const ages = events.map(({ timestamp_micros: at }) => (now - at / 1000) / DAYS);
    expect(ages).toEqual([expect.closeTo(3, 1), 0]);
    expect(ages[0]).toBeLessThan(3);
  });

  test.each([
    ['failed', 500, ['1', '1', '2']],
    ['was overloaded', 429, ['1', '1', '2']],
    ['rejected some events', 400, ['1', '2']],
    ['rejected a long request', 413, ['1', '2']],
  ])(
    'retries after a server %s (%d), unless the error is permanent',
    async (_, status, expected) => {
      const tracker = start();
      respondWith(status);
      track(tracker, '1');
      await advanceTime(10_000);
      respondWith(200);
      track(tracker, '2');
      await advanceTime(60 * MINUTES);
      expect(actions()).toEqual(expected);
    },
  );

  const attacks = Array(3).fill('attack');
  const oneByOne = [['1'], ['2'], ['3', '4']];
  test.each([
    ['blocked by a firewall', 403, [...oneByOne, ...attacks.map((one) => [one])]],
    ['causing a server error', 500, [...oneByOne, ...attacks.map((one) => [one])]],
    ['too long', 413, oneByOne],
    ['sent to an unavailable server', 503, [['1', ...attacks, '2', '3', '4']]],
    ['sent too soon', 429, [['1', ...attacks, '2', '3', '4']]],
  ])(
    'events that are %s (%d) block others only while the server is unavailable',
    async (_, status, expected) => {
      const accepted: string[][] = [];
      let isFixed = false;
      server.respond = ({ service, body }) => {
        if (service !== 'PIWIK') return {};
        const sent = (body as Body).requests.map((hit) => /e_a=(\w+)/.exec(hit)?.[1] ?? '');
        if (sent.includes('attack') && !isFixed) return { status };
        accepted.push(sent);
        return {};
      };
      const tracker = start();
      track(tracker, '1', ...attacks, '2');
      await advanceTime(20 * MINUTES);
      track(tracker, '3', '4');
      await advanceTime(20 * MINUTES);
      isFixed = true;
      await advanceTime(20 * MINUTES);
      expect(accepted).toEqual(expected);
    },
  );

  test.each([
    ['timeouts', () => new Promise<never>((_, reject) => setTimeout(reject, 10_001)), [25, 1]],
    ['server errors', () => ({ status: 500 }), [25, 1, 25]],
  ])('sends few requests during %s, then batches of 1, 2, 4 …', async (_, respond, expected) => {
    server.respond = respond;
    track(start(), ...Array(100).fill('a'));
    await advanceTime(MINUTES);
    const sizes = () => bodies('PIWIK').map(({ requests }) => requests.length);
    expect(sizes()).toEqual(expected);
    server.requests = [];
    respondWith(200);
    await advanceTime(20 * MINUTES);
    expect(sizes().slice(0, 4)).toEqual([1, 2, 4, 8]);
    expect(sizes().length).toBeLessThan(10);
  });

  /** Makes the servers reject requests that contain "attack". Returns a function that counts the accepted events. */
  const rejectAttacks = () => {
    let acceptedCount = 0;
    server.respond = ({ service, body }) => {
      if (JSON.stringify(body).includes('attack')) return { status: 403 };
      if (service === 'PIWIK') acceptedCount += (body as Body).requests.length;
      return {};
    };
    return () => acceptedCount;
  };

  test('an event that is always rejected delays its batch by one pause', async () => {
    const getAcceptedCount = rejectAttacks();
    track(start(), ...Array(20).fill('a'), 'attack', ...Array(20).fill('a'));
    await advanceTime(31_000);
    expect(getAcceptedCount()).toBe(40);
    respondWith(200);
    await advanceTime(20 * MINUTES);
  });

  test('many events that are always rejected do not delay others for long', async () => {
    const getAcceptedCount = rejectAttacks();
    const tracker = start();
    track(tracker, ...Array(30).fill('attack'));
    for (let steps = 0; steps < 20; steps++) {
      track(tracker, 'a');
      await advanceTime(15_000);
    }
    expect(getAcceptedCount()).toBe(20);
    respondWith(200);
    await advanceTime(20 * MINUTES);
  });

  test('an event that is always rejected does not delay later ones', async () => {
    server.respond = ({ body }) => ({
      status: JSON.stringify(body).includes('attack') ? 403 : 200,
    });
    const tracker = start();
    track(tracker, 'attack');
    await advanceTime(15 * MINUTES);
    server.requests = [];
    track(tracker, '1');
    await advanceTime(MINUTES);
    expect(actions()).toEqual(['1']);
    respondWith(200);
    await advanceTime(20 * MINUTES);
    expect(actions()).toEqual(['1', 'attack']);
  });

  test('limits its storage, whatever web pages and links contain', async () => {
    const log = jest.spyOn(console, 'warn').mockImplementation(() => {});
    const long = '长'.repeat(400_000);
    // Earlier app versions stored hits of any length, so stored hits may exceed the limit.
    await storage.set('piwikHits:1', JSON.stringify(Array(5).fill({ at: 1, fields: { long } })));
    const tracker = start();
    online(false);
    for (let count = 0; count < 150; count++) {
      tracker.trackScreenView(long);
      tracker.trackEvent(long, long, { piwik: { long } });
    }
    tracker.trackEvent('a', 'many fields', { piwik: { ...Array(100_000).fill('b') } });
    track(tracker, 'new');
    await advanceTime(0);
    expect(JSON.stringify(await storage.getAll('')).length).toBeLessThan(1_500_000);
    online(true);
    await advanceTime(60 * MINUTES);
    expect(actions().slice(-2)).toEqual([expect.stringMatching(/^长+$/), 'new']);
    log.mockRestore();
  });

  test('does not resend events that the server may have received: after a timeout, sleep or app kill', async () => {
    const tracker = start();
    server.respond = () => new Promise((_, reject) => setTimeout(reject, 10_001));
    track(tracker, 'slow');
    await advanceTime(25_000);
    server.respond = async () => {
      jest.setSystemTime(Date.now() + 60 * MINUTES);
      throw new Error('connection lost');
    };
    track(tracker, 'asleep');
    await advanceTime(60_000);
    server.respond = () => new Promise(() => {});
    track(tracker, 'ended');
    await advanceTime(60_000);
    jest.clearAllTimers();
    respondWith(200);

    track(start(), 'new');
    await advanceTime(10_000);
    const once = ['slow', 'asleep', 'ended', 'new'];
    expect(actions()).toEqual(once);
    expect(firebaseEvents().map(([name]) => name)).toEqual(once);
  });

  test('ignores invalid stored events', async () => {
    const log = jest.spyOn(console, 'warn').mockImplementation(() => {});
    await storage.set('piwikHits', '[{"at":1');
    const valid = { at: 1, profile: { deviceId: '' }, name: 'valid', params: {} };
    await storage.set('firebaseHits', JSON.stringify([{ at: 1 }, valid, null]));
    track(start(), '1');
    await advanceTime(10_000);
    expect(actions()).toEqual(['1']);
    expect(firebaseEvents().map(([name]) => name)).toEqual(['valid', '1']);
    log.mockRestore();
  });

  test('writes only one chunk for a new event, however long the queue is', async () => {
    const tracker = start();
    online(false);
    const set = jest.spyOn(storage, 'setAll');
    const costs = async (count: number) => {
      track(tracker, ...Array.from({ length: count }, () => 'a'));
      await advanceTime(0);
      set.mockClear();
      track(tracker, 'a');
      await advanceTime(0);
      return JSON.stringify(set.mock.calls).length;
    };
    const costOfOne = await costs(0);
    expect(await costs(24)).toBeLessThan(10 * costOfOne);
    expect(await costs(970)).toBeLessThan(10 * costOfOne);
    set.mockRestore();
    online(true);
    await advanceTime(60 * MINUTES);
  });

  test.each([0, 1, 2, 3])(
    'migrates the storage of earlier versions, also if the app is killed after %d writes',
    async (writes) => {
      const names = Array.from({ length: 30 }, (_, index) => String(index));
      const hits = names.map((e_a) => ({ at: 1, fields: { e_c: 'a', e_a } }));
      await storage.set('piwikHits', JSON.stringify(hits));
      let remainingWrites = writes;
      const { setAll, remove } = storage;
      const whileAlive =
        <Args extends unknown[]>(write: (...args: Args) => Promise<void>) =>
        (...args: Args) =>
          remainingWrites-- > 0 ? write(...args) : new Promise<void>(() => {});
      const mocks = [
        jest.spyOn(storage, 'setAll').mockImplementation(whileAlive(setAll)),
        jest.spyOn(storage, 'remove').mockImplementation(whileAlive(remove)),
      ];
      start();
      await advanceTime(0);
      for (const mock of mocks) mock.mockRestore();
      jest.clearAllTimers();

      track(start(), 'new');
      await advanceTime(60_000);
      expect(actions()).toEqual([...names, 'new']);
    },
  );

  test('keeps the newest 1000 events across a restart', async () => {
    respondWith(500);
    track(start(), ...Array.from({ length: 1001 }, (_, index) => String(index)));
    await advanceTime(10_000);
    // Simulate that the OS kills the app, which stops its timers.
    jest.clearAllTimers();
    server.requests = [];
    respondWith(200);

    track(start(), 'new');
    await advanceTime(10_000);
    expect(actions()).toEqual([
      ...Array.from({ length: 999 }, (_, index) => String(index + 2)),
      'new',
    ]);
  });
});
