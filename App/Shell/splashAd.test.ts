import { Tracker } from '@/Analytics/Tracker';
import { App, AppActions } from '@/Backend/AppRedux';
import { DefaultAppConfig } from '@/Backend/DefaultAppConfig';
import { createAppStore } from '@/Store/createAppStore';
import { Startup, StartupActions } from '@/Store/StartupRedux';
import { takeEvery } from '@/Store/sagas';
import { SystemEventActions, SystemEvents } from './SystemEventsRedux';
import { requestSplashAdIfNeeded } from './splashAd';

test('the ad of a start is asked for once, reported before the start is, and not for the next window', () => {
  const trackEvent = jest.spyOn(Tracker, 'trackEvent').mockReset();
  const { dispatch, getState } = createAppStore({
    slices: [App, Startup, SystemEvents],
    sagas: [takeEvery(SystemEventActions.initialLinkRead, requestSplashAdIfNeeded)],
  });
  const splashAdControl = { ...DefaultAppConfig.splashAdControl, enableAdInColdStart: true };
  dispatch(AppActions.loadAppConfigSuccess({ splashAdControl }));
  dispatch(StartupActions.startup());
  dispatch(SystemEventActions.initialLinkRead());
  dispatch(SystemEventActions.initialLinkRead());
  expect(trackEvent.mock.calls).toEqual([
    ['AD', 'SplashRequest'],
    ['AD', 'SplashStartApp'],
  ]);
  expect(getState().systemEvents.splashAd).toBe('wanted');
  dispatch(SystemEventActions.windowClosed());
  dispatch(SystemEventActions.initialLinkRead());
  expect(getState().systemEvents.splashAd).toBe('none');
});
