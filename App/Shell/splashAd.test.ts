import { Tracker } from '@/Analytics/Tracker';
import { App, AppActions } from '@/Backend/AppRedux';
import { DefaultAppConfig } from '@/Backend/DefaultAppConfig';
import { createAppStore } from '@/Store/createAppStore';
import { Startup, StartupActions } from '@/Store/StartupRedux';
import { takeEvery } from '@/Store/sagas';
import { Run, RunActions } from './RunRedux';
import { considerSplashAd } from './splashAd';

test('the ad of a start is asked for once, reported before the start is, and not for the next window', () => {
  const trackEvent = jest.spyOn(Tracker, 'trackEvent').mockReset();
  const { dispatch, getState } = createAppStore({
    slices: [App, Startup, Run],
    sagas: [takeEvery(RunActions.startLinkRead, considerSplashAd)],
  });
  const splashAdControl = { ...DefaultAppConfig.splashAdControl, enableAdInColdStart: true };
  dispatch(AppActions.loadAppConfigSuccess({ splashAdControl }));
  dispatch(StartupActions.startup());
  dispatch(RunActions.startLinkRead());
  dispatch(RunActions.startLinkRead());
  expect(trackEvent.mock.calls).toEqual([
    ['AD', 'SplashRequest'],
    ['AD', 'SplashStartApp'],
  ]);
  expect(getState().run.splashAd).toBe('wanted');
  dispatch(RunActions.windowClosed());
  dispatch(RunActions.startLinkRead());
  expect(getState().run.splashAd).toBe('none');
});
