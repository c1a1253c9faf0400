import { AppActions } from '@/Backend/AppRedux';
import type { Feature } from '@/Navigation/feature';
import { Startup, StartupActions } from '@/Store/StartupRedux';
import { every, latest } from '@/Store/worker';
import { followAppState } from './followAppState';
import { keepLaunchImage } from './keepLaunchImage';
import { keepPushId } from './keepPushId';
import { linkWorkers } from './linkRouter';
import { openAttributionLink, openLink, openPush } from './openLinks';
import { Run, RunActions } from './RunRedux';
import { considerSplashAd } from './splashAd';
import { startUp } from './startUp';

export const shell: Feature = {
  slices: [Startup, Run],
  workers: [
    latest(StartupActions.startup, startUp),
    latest(RunActions.linkArrived, openLink),
    ...linkWorkers,
    latest(RunActions.startLinkRead, considerSplashAd),
    every(RunActions.attributionLinkArrived, openAttributionLink),
    every(RunActions.pushOpened, openPush),
    latest(RunActions.pushIdArrived, keepPushId),
    every(RunActions.appStateChanged, followAppState),
    latest(AppActions.loadAppConfigSuccess, keepLaunchImage),
  ],
};
