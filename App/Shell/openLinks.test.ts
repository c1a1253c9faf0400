import { Tracker } from '@/Analytics/Tracker';
import { TrackActions } from '@/Analytics/TrackRedux';
import { getDeviceId, prepareDevice } from '@/Platform/device';
import { createAppStore } from '@/Store/createAppStore';
import { call } from '@/Store/effects';
import { Startup } from '@/Store/StartupRedux';
import { every } from '@/Store/worker';
import { openPush } from './openLinks';
import { Run, RunActions } from './RunRedux';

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
