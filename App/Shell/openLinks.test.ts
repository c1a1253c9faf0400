/*
 * Checks what happens to links from push notifications and from the system before the link router
 * follows them. Each test builds a small store with the saga under test and replaces the next step
 * with a saga that records what arrives: a received link, a followed link or a tracking report.
 * The tests cover the tracking events, the choice between the system and the app, and how long a
 * link waits at the start.
 */
import { Tracker } from '@/Analytics/Tracker';
import { TrackActions } from '@/Analytics/TrackRedux';
import { HomeMenu } from '@/Home/HomeMenuRedux';
import { addRouteToLink, parseLink } from '@/Links';
import { getDeviceId, loadDeviceId } from '@/Platform/device';
import { openURL } from '@/Platform/Linking/links';
import { createAppStore } from '@/Store/createAppStore';
import { call } from '@/Store/effects';
import { Startup, StartupActions } from '@/Store/StartupRedux';
import { takeEvery } from '@/Store/sagas';
import { openPushLink, openReceivedLink } from './openLinks';
import { SystemEventActions, SystemEvents } from './SystemEventsRedux';

jest.mock('@/Platform/Linking/links', () => ({ openURL: jest.fn() }));

test.each([
  [
    'an article with its ID',
    { launchURL: 'zabro://article/7', body: '台风登陆' },
    [
      'OpenArticle',
      { ga: '7/台风登陆', piwik: expect.objectContaining({ messageBody: '台风登陆' }) },
    ],
  ],
  [
    'any other screen with the link',
    { launchURL: 'zabro://photostory?id=7', body: '台风登陆' },
    ['OpenUrl', { ga: 'zabro://photostory?id=7', piwik: 'zabro://photostory?id=7' }],
  ],
])('a push notification that opens a screen is tracked: %s', (_, payload, event) => {
  // The spy survives from one row to the next, so the reset drops the calls that the previous row
  // recorded.
  const trackEvent = jest.spyOn(Tracker, 'trackEvent').mockReset();
  const { dispatch } = createAppStore({
    slices: [Startup, SystemEvents],
    sagas: [takeEvery(SystemEventActions.pushOpened, openPushLink)],
  });
  dispatch(SystemEventActions.pushOpened({ notification: { isAppInFocus: false, payload } }));
  // Compares all calls, so an additional or missing event fails too. The second event is the same
  // for both kinds of links.
  expect(trackEvent.mock.calls).toEqual([
    ['PushNotification', ...event],
    ['PushNotification', 'TapPushImagetitle'],
  ]);
});

test.each([
  ['the system if the app is active', true, { launchURL: 'a' }, ['system a']],
  ['the app if it was in the background', false, { launchURL: 'a' }, ['app a']],
  [
    'the app if the link is in the additional data',
    true,
    { additionalData: { url: 'a' } },
    ['app a'],
  ],
])("iOS: a push notification's link is opened by %s", (_, isAppInFocus, payload, expected) => {
  // Both ways of opening write to this one list, so a link that took both would show up as two
  // entries.
  const opened: string[] = [];
  jest.mocked(openURL).mockImplementation(async (link) => void opened.push(`system ${link}`));
  const { dispatch } = createAppStore({
    slices: [Startup, SystemEvents],
    sagas: [
      takeEvery(SystemEventActions.pushOpened, openPushLink),
      takeEvery(SystemEventActions.linkReceived, ({ link }) =>
        call(() => void opened.push(`app ${link.originalUrl}`)),
      ),
    ],
  });
  dispatch(SystemEventActions.pushOpened({ notification: { isAppInFocus, payload } }));
  expect(opened).toEqual(expected);
});

test('a push notification that launches the app is reported with the device ID, without secrets', async () => {
  // The report is created asynchronously, so the test waits for the tracking action, whose saga
  // resolves this promise.
  const { uid, url } = await new Promise<{ uid: string; url?: string }>((resolve) => {
    const { dispatch } = createAppStore({
      slices: [Startup, SystemEvents],
      sagas: [
        takeEvery(SystemEventActions.pushOpened, openPushLink),
        takeEvery(TrackActions.trackPostRequest, ({ report }) => call(resolve, report)),
      ],
      prepare: loadDeviceId,
    });
    const payload = { launchURL: 'https://www.vornix.localhost/verify?emailtoken=abc&a=b' };
    // Dispatched at once, without waiting here for `loadDeviceId`, as for a notification that
    // launches the app.
    dispatch(SystemEventActions.pushOpened({ notification: { isAppInFocus: false, payload } }));
  });
  // Checked first, because the comparison below would also pass if both IDs were empty.
  expect(uid).toMatch(/./);
  expect(uid).toBe(getDeviceId());
  // `emailtoken` is removed from the query, while the harmless `a=b` stays.
  expect(url).toBe('https://www.vornix.localhost/verify?a=b');
});

test.each([
  ['an article opens after 2 s', 'zabro://article?id=7', 2000],
  ['a channel is passed on at once, as it waits for the menu later', 'zabro://menu?name=早报', 0],
])('if the home menu does not load, an initial link to %s', async (_, address, wait) => {
  jest.useFakeTimers();
  const followed: string[] = [];
  const { dispatch } = createAppStore({
    slices: [Startup, SystemEvents, HomeMenu],
    sagas: [
      takeEvery(SystemEventActions.linkReceived, openReceivedLink),
      takeEvery(SystemEventActions.linkFollowed, ({ link }) =>
        call(() => void followed.push(link.originalUrl)),
      ),
    ],
  });
  // The link comes before the startup action, like a link that launches the app.
  dispatch(SystemEventActions.linkReceived(addRouteToLink(parseLink(address))));
  dispatch(StartupActions.startup());
  // Stops 1 ms before the expected time: at 1999 ms the article must not have opened, at 2000 ms
  // it must. For the channel, 0 ms pass, and the link has already been followed.
  await jest.advanceTimersByTimeAsync(Math.max(0, wait - 1));
  expect(followed).toEqual(wait ? [] : [address]);
  await jest.advanceTimersByTimeAsync(1);
  // For the channel, this also shows that the link isn't followed a second time.
  expect(followed).toEqual([address]);
  jest.useRealTimers();
});
