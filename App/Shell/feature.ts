import { AppActions } from '@/Backend/AppRedux';
import type { Feature } from '@/Navigation/feature';
import { Startup, StartupActions } from '@/Store/StartupRedux';
import { takeEvery, takeLatest } from '@/Store/sagas';
import { followAppState } from './followAppState';
import { keepLaunchImage } from './keepLaunchImage';
import { keepPushId } from './keepPushId';
import { linkSagas } from './linkRouter';
import { openAttributionLink, openLink, openPush } from './openLinks';
import { Run, RunActions } from './RunRedux';
import { considerSplashAd } from './splashAd';
import { startUp } from './startUp';

export const shell: Feature = {
  slices: [Startup, Run],
  sagas: [
    takeLatest(StartupActions.startup, startUp),
    takeLatest(RunActions.linkArrived, openLink),
    ...linkSagas,
    takeLatest(RunActions.startLinkRead, considerSplashAd),
    takeEvery(RunActions.attributionLinkArrived, openAttributionLink),
    takeEvery(RunActions.pushOpened, openPush),
    takeLatest(RunActions.pushIdArrived, keepPushId),
    takeEvery(RunActions.appStateChanged, followAppState),
    takeLatest(AppActions.loadAppConfigSuccess, keepLaunchImage),
  ],
};
