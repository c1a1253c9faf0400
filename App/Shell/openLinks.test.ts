import { Tracker } from '@/Analytics/Tracker';
import { TrackActions } from '@/Analytics/TrackRedux';
import { App } from '@/Backend/AppRedux';
import { parseLink } from '@/Links';
import { Navigation } from '@/Navigation/NavigationRedux';
import { getDeviceId, prepareDevice } from '@/Platform/device';
import { openURL } from '@/Platform/links';
import { createAppStore } from '@/Store/createAppStore';
import { call } from '@/Store/effects';
import { Startup } from '@/Store/StartupRedux';
import { every } from '@/Store/worker';
import { openAttributionLink, openLink, openPush } from './openLinks';
import { Run, RunActions } from './RunRedux';

jest.mock('@/Platform/links', () => ({ openURL: jest.fn() }));

test.each([
  [
    'an article, by its id',
    { launchURL: 'zabro://article/7', body: '台风登陆' },
    [
      'OpenArticle',
      { ga: '7/台风登陆', piwik: expect.objectContaining({ messageBody: '台风登陆' }) },
    ],
  ],
  [
    'any other screen, by the link',
    { launchURL: 'zabro://photostory?id=7', body: '台风登陆' },
    ['OpenUrl', { ga: 'zabro://photostory?id=7', piwik: 'zabro://photostory?id=7' }],
  ],
])('a push is reported that opens %s', (_, payload, event) => {
  const trackEvent = jest.spyOn(Tracker, 'trackEvent').mockReset();
  const { dispatch } = createAppStore({
    slices: [Startup, Run],
    workers: [every(RunActions.pushOpened, openPush)],
  });
  dispatch(RunActions.pushOpened({ notification: { isAppInFocus: false, payload } }));
  expect(trackEvent.mock.calls).toEqual([
    ['PushNotification', ...event],
    ['PushNotification', 'TapPushImagetitle'],
  ]);
});

test.each([
  ['the system, when the app is in front', true, { launchURL: 'a' }, ['system a']],
  ['the app, when it comes to the front', false, { launchURL: 'a' }, ['app a']],
  ['the app, when the sender put it in', true, { additionalData: { url: 'a' } }, ['app a']],
])("on an iPhone a push's link is opened by %s", (_, isAppInFocus, payload, expected) => {
  const opened: string[] = [];
  jest.mocked(openURL).mockImplementation(async (link) => void opened.push(`system ${link}`));
  const { dispatch } = createAppStore({
    slices: [Startup, Run],
    workers: [
      every(RunActions.pushOpened, openPush),
      every(RunActions.linkArrived, ({ link }) =>
        call(() => void opened.push(`app ${link.address}`)),
      ),
    ],
  });
  dispatch(RunActions.pushOpened({ notification: { isAppInFocus, payload } }));
  expect(opened).toEqual(expected);
});

test('a push that starts the app is told to its sender with the id of the device', async () => {
  const uid = await new Promise((resolve) => {
    const { dispatch } = createAppStore({
      slices: [Startup, Run],
      workers: [
        every(RunActions.pushOpened, openPush),
        every(TrackActions.trackPostRequest, ({ report }) => call(resolve, report.uid)),
      ],
      prepare: prepareDevice,
    });
    dispatch(RunActions.pushOpened({ notification: { isAppInFocus: false, payload: {} } }));
  });
  expect(uid).toMatch(/./);
  expect(uid).toBe(getDeviceId());
});

test('what is reported of a link leaves out its secret', async () => {
  const trackEvent = jest.spyOn(Tracker, 'trackEvent').mockReset();
  const sent: object[] = [];
  const { dispatch, getState } = createAppStore({
    slices: [Startup, Run, { ...App, stored: undefined }, Navigation],
    workers: [
      every(RunActions.linkArrived, openLink),
      every(RunActions.pushOpened, openPush),
      every(RunActions.attributionLinkArrived, openAttributionLink),
      every(TrackActions.trackPostRequest, ({ report }) => call(() => void sent.push(report))),
    ],
  });
  const settle = () => new Promise((resolve) => setImmediate(resolve));
  while (!getState().startup.get('persistHydrated')) await settle();

  const link = 'https://www.vornix.localhost/verify?emailtoken=abc&utm_source=mail';
  const campaign = { utm_medium: '', utm_source: 'mail', utm_campaign: '', utm_content: '' };
  dispatch(RunActions.linkArrived(parseLink(link)));
  dispatch(RunActions.attributionLinkArrived({ link, url: link, ...campaign }));
  dispatch(
    RunActions.pushOpened({ notification: { isAppInFocus: true, payload: { launchURL: link } } }),
  );
  await settle();
  const reports = [...trackEvent.mock.calls, ...sent].map((report) => JSON.stringify(report));
  expect(reports.filter((report) => report.includes('/verify'))).toHaveLength(4);
  expect(reports.filter((report) => report.includes('abc'))).toEqual([]);
});
