/*
 * Runs the backend feature in a store against a fake server that the sandbox backends answer for,
 * and checks which remote config reaches the `app` state. Each `start()` acts as one app launch:
 * it empties the request log and builds a new store, while storage and the sandbox's settings
 * carry over. A test that starts twice therefore checks what survives a restart. Tests change the
 * served values with `configure` or replace `server.respond` to alter whole responses, and
 * `beforeEach` puts both back and removes the stored slices.
 */
import { encryptText } from '@/Platform/Storage/encryption';
import { storage } from '@/Platform/Storage/storage';
import { startApp } from '@/Store/startApp';
import { createBackends } from '../../sandbox/backends';
import { App, AppActions } from './AppRedux';
import { createFakeServer } from './createFakeServer';
import { backend } from './feature';
import { NetworkStateActions } from './NetworkStateRedux';

/**
 * Both handlers come from one `createBackends()` call, so a config posted through the control
 * handler shows up in the answers that the app gets afterwards.
 */
const { handleRequest, handleControlRequest } = createBackends();
const server = createFakeServer();
const configure = (config: object) => handleControlRequest('POST', 'config', config);
/** The last segment of each request's path, which identifies the API call. */
const calls = () => server.requests.map(({ path }) => path.replace(/.*\//, ''));

beforeEach(async () => {
  handleControlRequest('POST', 'reset', {});
  // The server object is shared by the tests, and several of them replace its responder, so it has
  // to be set again each time.
  server.respond = (request) => handleRequest(request.service, request);
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  // Stored slices outlive a store. Without this, the config loaded by one test would be the
  // initial state of the next.
  for (const { key } of backend.slices ?? []) await storage.remove(`slice:${key}`);
});

/**
 * The log is emptied first, so `calls()` and `server.requests` cover only the latest launch. `app`
 * and `types` are functions because they must read the state and the actions at the time of the
 * assertion, not at launch.
 */
async function start() {
  server.requests = [];
  const { run, getState, actions } = await startApp(backend);
  return {
    run,
    load: () => run(AppActions.loadAllRemoteConfig()),
    app: () => getState().app,
    types: () => actions.map(({ type }) => type),
  };
}

test('the store contains the parsed remote values', async () => {
  configure({ bucketId: '00003', appConfig: { reportCommentUpdateTs: 1546300801 } });
  const { load, app, types } = await start();
  await load();
  expect(app()).toMatchObject({ adConfigState: 'SUCCESS', appConfigState: 'SUCCESS' });
  expect(app().bucketId).toBe('00003');
  expect(app().appConfig).toMatchObject({
    webHost: 'www.vornix.localhost',
    isPointSystemEnable: true,
    popUpReview: { enable: true, firstShowDuration: 5 },
    softUpdate: { version: 0, message: expect.stringContaining('\n') },
    domainInternalHandle: ['vornix.localhost'],
    notificationCenterTabs: [{ label: '通知', feed: 'userfeed' }, { feed: 'newsfeed' }],
  });
  expect(app().adConfig).toMatchObject({
    SPLASH: { adTag: '_splashad_1' },
    LIST_RECOMMEND: [{ positions: '4' }, { adTag: '_lrec_2', positions: '13...9' }],
    LIVE_EVENT: { adTag: '_liveevent_1', sizes: [[300, 250]] },
  });
  // The remote config has a newer `reportCommentUpdateTs`, so the app must refetch the reasons for reporting comments.
  expect(types()).toContain('REPORT_REASONS_CHANGED');
});

// Each row breaks one of the two configs. After the second load, both must still have the values
// of the first load, and only the state field of the broken one is checked for a failure text.
test.each([
  ['app', { appConfig: { domainExternalHandle: 'a.b' } }, 'appConfigState', 'FAILURE: getRemote'],
  ['ad', { adConfig: { OPENING_SPLASH_name: null } }, 'adConfigState', 'FAILURE'],
])('an invalid %s config does not replace the stored one', async (_, broken, state, failure) => {
  const { load, app } = await start();
  await load();
  const { appConfig, adConfig } = app();
  configure(broken);
  await load();
  expect(app()).toMatchObject({ appConfig, adConfig, [state]: expect.stringContaining(failure) });
});

test('after an offline restart, the app uses the stored config', async () => {
  const first = await start();
  await first.load();
  const second = await start();
  // Goes offline before loading. Otherwise the values compared below could come from the server
  // instead of from storage.
  await second.run(NetworkStateActions.updateIsConnected(false));
  await second.load();
  expect(second.app()).toEqual(first.app());
  expect(server.requests).toEqual([]);
});

test.each([
  ['without entries', undefined],
  ['with the status 304', 304],
])('after a response %s, the app does not parse the unchanged values again', async (_, status) => {
  await (await start()).load();
  // The row with `undefined` keeps the normal responder, which has nothing new to send to a client
  // that already has the current values.
  if (status) server.respond = () => ({ status, body: null });
  const { load, types } = await start();
  await load();
  // A single call also shows that the second launch reuses the stored installation and token:
  // neither `installations` nor `authTokens:generate` is requested.
  expect(calls()).toEqual(['firebase:fetch']);
  expect(server.requests[0]?.headers['if-none-match']).toBeTruthy();
  expect(types()).not.toContain(AppActions.loadAppConfigRequest.type);
});

test.each([200, 304])(
  'a lost config is restored from unchanged values: status %i',
  async (status) => {
    const first = await start();
    await first.load();
    // Removes only the parsed config. What the app stores elsewhere stays, so it can still tell
    // the server which values it has. With status 304 the body is null, so the restored values
    // can't come from the response.
    await storage.remove('slice:app');
    if (status !== 200) server.respond = () => ({ status, body: null });
    const second = await start();
    await second.load();
    expect(second.app()).toEqual(first.app());
  },
);

test('settings that an earlier version of the app has not stored get their default', async () => {
  const of = { appConfig: { webHost: 'a' } };
  const text = JSON.stringify({ '@': 'Record', name: 'AppStateRecord', of });
  // The version and the encrypted slice must be in storage before `start()`, which reads them. The
  // test doesn't load anything, so `webHost` can come only from the stored text and
  // `updateInterval` only from the defaults.
  await storage.set('reducerVersion', '20200');
  await storage.set('slice:app', await encryptText(text));
  const { appConfig } = (await start()).app();
  expect(appConfig).toMatchObject({ webHost: 'a', geolocation: { updateInterval: 20_000 } });
});

const web = 'www.vornix.localhost';

test.each([
  ['an invalid string', web, (all: object) => ({ ...all, adConfig_OPENING_SPLASH_name: null })],
  ['an invalid list', web, (all: object) => ({ ...all, appConfig_domainInternalHandle: {} })],
  ['no values', undefined, () => ({})],
  ['no entries', undefined, () => undefined],
])('an incomplete response, with %s, is used but requested again', async (_, host, damage) => {
  const respondNormally = server.respond;
  server.respond = async (request) => {
    const response = await respondNormally(request);
    // `Object()` turns a missing body into an empty object, so the destructuring doesn't throw.
    // Responses without entries, such as those to other API calls, pass through undamaged.
    const { entries, ...body } = Object(response.body);
    return entries ? { ...response, body: { ...body, entries: damage(entries) } } : response;
  };
  const first = await start();
  await first.load();
  // One damaged value doesn't discard the others: in the first two rows `webHost` still arrives.
  // It is undefined only where the response has no values at all.
  expect(first.app().appConfig.webHost).toBe(host);
  server.respond = respondNormally;
  const second = await start();
  await second.load();
  // `toMatchObject` compares array lengths, so `[{}, {}]` requires exactly two ads without
  // checking their content.
  expect(second.app()).toMatchObject({
    adConfig: { SPLASH: { adTag: '_splashad_1' }, LIST_HOT: [{}, {}] },
    appConfig: { webHost: web, domainInternalHandle: ['vornix.localhost'] },
  });
});

test('a bucket that a tester selected stays until they select "default"', async () => {
  configure({ bucketId: '00002' });
  const { run, load, app } = await start();
  await run(AppActions.setBucketId('00004', true));
  await load();
  expect(app().bucketId).toBe('00004');
  // "default" doesn't become the bucket ID itself. It clears the custom flag, and the next load
  // takes the server's bucket, here 00002.
  await run(AppActions.setBucketId('default'));
  await load();
  expect(app()).toMatchObject({ bucketId: '00002', isCustomBucketId: false });
});

test.each([
  ['renewed for the same installation', 200, ['authTokens:generate', 'firebase:fetch']],
  [
    'replaced if the server no longer knows the installation',
    404,
    ['installations', 'firebase:fetch'],
  ],
])('an expired token is %s', async (_, status, expected) => {
  await (await start()).load();
  // Computed before `Date.now` is mocked, so it is the real time plus 1,209,600,000 ms. The token
  // from the first launch has expired by then.
  const inTwoWeeks = Date.now() + 14 * 24 * 3600 * 1000;
  jest.spyOn(Date, 'now').mockReturnValue(inTwoWeeks);
  // Only the token renewal gets the 404. The other calls must still succeed, or the app couldn't
  // register a new installation.
  server.respond = (request) =>
    status !== 200 && request.path.endsWith('authTokens:generate')
      ? { status }
      : handleRequest(request.service, request);
  const { load } = await start();
  await load();
  // Compares the last two calls only, because in the 404 row the refused renewal comes before
  // them.
  expect(calls().slice(-2)).toEqual(expected);
  jest.mocked(Date.now).mockRestore();
});

test.each([401, 403])(
  'a token that looks valid but is rejected with %i is renewed at the next app start',
  async (status) => {
    // The token is issued while the clock is a year ahead. Once the clock is back, its expiry lies
    // far in the future, so the app has no reason of its own to renew it.
    const inAYear = Date.now() + 365 * 24 * 3600 * 1000;
    jest.spyOn(Date, 'now').mockReturnValue(inAYear);
    await (await start()).load();
    jest.mocked(Date.now).mockRestore();
    server.respond = () => ({ status });
    await (await start()).load();
    // The rejection doesn't cause a renewal within the same launch. The next launch renews the
    // token before it fetches.
    expect(calls()).not.toContain('authTokens:generate');
    server.respond = (request) => handleRequest(request.service, request);
    await (await start()).load();
    expect(calls()).toEqual(['authTokens:generate', 'firebase:fetch']);
  },
);

test('missing values in the config of an older app version get their defaults', async () => {
  const { run, app } = await start();
  const appConfig = { splashAdControl: { enableAdInColdStart: true } };
  await run(AppActions.loadAppConfigSuccess(appConfig));
  const expected = {
    memberReferral: { referUserPointAmount: 1000 },
    splashAdControl: { enableAdInColdStart: true, loadingSpinnerTime: 2000 },
  };
  expect(app().appConfig).toMatchObject(expected);
  // An incomplete config can arrive in two ways: through the success action, checked above, and
  // through reading a stored state, checked here. `set` puts the incomplete object back first, so
  // that `read` has to fill the gaps.
  expect(App.stored?.read?.(app().set('appConfig', appConfig as never)).appConfig).toMatchObject(
    expected,
  );
});

test('the feature intro comes from its page; an empty page changes nothing', async () => {
  const { run, app } = await start();
  const introduce = async (items: object[]) => {
    server.respond = () => ({ body: { data: { 'zabro:intro:banner': { items } } } });
    await run(AppActions.getFeatureIntro());
    return app().featureIntro;
  };
  expect(await introduce([])).toBeNull();
  const intro = { id: 5, title: '新功能', description: null, isPopUp: false, order: 0 };
  // The first item is used, and its absent fields become null, false and 0.
  expect(await introduce([{ id: 5, title: '新功能' }, { id: 6 }])).toMatchObject(intro);
  expect(await introduce([])).toMatchObject(intro);
});
