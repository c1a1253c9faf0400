/*
 * Registers the slices and sagas for startup, links, push notifications and app state. Each saga
 * is paired with the action that starts it, so one step can trigger the next by dispatching:
 * `initialLinkRead`, for instance, leads to the splash ad request.
 */
import { AppActions } from '@/Backend/AppRedux';
import type { Feature } from '@/Navigation/feature';
import { Startup, StartupActions } from '@/Store/StartupRedux';
import { takeEvery, takeLatest } from '@/Store/sagas';
import { linkSagas } from './linkRouter';
import { openAttributionLink, openPushLink, openReceivedLink } from './openLinks';
import { refreshDataOnForeground } from './refreshDataOnForeground';
import { SystemEventActions, SystemEvents } from './SystemEventsRedux';
import { saveLaunchImage } from './saveLaunchImage';
import { savePushId } from './savePushId';
import { requestSplashAdIfNeeded } from './splashAd';
import { startUp } from './startUp';

/**
 * `takeLatest` cancels a run in progress when its action comes again, so the newest link replaces
 * the previous one. `takeEvery` lets runs overlap, so no opened push is dropped.
 */
export const shell: Feature = {
  slices: [Startup, SystemEvents],
  sagas: [
    takeLatest(StartupActions.startup, startUp),
    takeLatest(SystemEventActions.linkReceived, openReceivedLink),
    ...linkSagas,
    takeLatest(SystemEventActions.initialLinkRead, requestSplashAdIfNeeded),
    takeEvery(SystemEventActions.attributionLinkReceived, openAttributionLink),
    takeEvery(SystemEventActions.pushOpened, openPushLink),
    takeLatest(SystemEventActions.pushIdReceived, savePushId),
    takeEvery(SystemEventActions.appStateChanged, refreshDataOnForeground),
    takeLatest(AppActions.loadAppConfigSuccess, saveLaunchImage),
  ],
};
