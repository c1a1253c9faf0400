/*
 * Drives the splash ad saga through a store with three slices, and checks both the tracked events
 * and the `splashAd` status.
 */
import { Tracker } from '@/Analytics/Tracker';
import { App, AppActions } from '@/Backend/AppRedux';
import { DefaultAppConfig } from '@/Backend/DefaultAppConfig';
import { createAppStore } from '@/Store/createAppStore';
import { Startup, StartupActions } from '@/Store/StartupRedux';
import { takeEvery } from '@/Store/sagas';
import { SystemEventActions, SystemEvents } from './SystemEventsRedux';
import { requestSplashAdIfNeeded } from './splashAd';

test('the splash ad is requested once per launch, also if a new window opens, and its request is tracked first', () => {
  const trackEvent = jest.spyOn(Tracker, 'trackEvent').mockReset();
  const { dispatch, getState } = createAppStore({
    slices: [App, Startup, SystemEvents],
    sagas: [takeEvery(SystemEventActions.initialLinkRead, requestSplashAdIfNeeded)],
  });
  // The saga gives up without this flag, so it is switched on in a copy of the default config.
  const splashAdControl = { ...DefaultAppConfig.splashAdControl, enableAdInColdStart: true };
  dispatch(AppActions.loadAppConfigSuccess({ splashAdControl }));
  dispatch(StartupActions.startup());
  dispatch(SystemEventActions.initialLinkRead());
  dispatch(SystemEventActions.initialLinkRead());
  // Two reads lead to one pair of events, because the first run changes the status from
  // 'undecided'.
  expect(trackEvent.mock.calls).toEqual([
    ['AD', 'SplashRequest'],
    ['AD', 'SplashStartApp'],
  ]);
  expect(getState().systemEvents.splashAd).toBe('wanted');
  dispatch(SystemEventActions.windowClosed());
  dispatch(SystemEventActions.initialLinkRead());
  // Once the window has closed, another read doesn't bring the status back to 'wanted'.
  expect(getState().systemEvents.splashAd).toBe('none');
});
