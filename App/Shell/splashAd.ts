import { Tracker } from '@/Analytics/Tracker';
import { EVT_ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import { splashAdConfigSelector } from '@/Backend/AppConfigSelectors';
import { put, type SagaGenerator, select } from '@/Store/effects';
import { RunActions } from './RunRedux';

const track = (action: string) => Tracker.trackEvent(EVT_CATEGORY.ADVERTISEMENT, action);

/** Asks for the splash ad once a run, when nothing else has brought the reader here. */
export function* considerSplashAd(): SagaGenerator {
  const state = yield* select((whole) => whole);
  const { run, startup, app } = state;
  const isStarted = startup.get('persistHydrated') && run.isStartLinkRead;
  if (!isStarted || !splashAdConfigSelector(state).enableAdInColdStart) return;
  if (run.splashAd !== 'undecided' || !app.adConfig.SPLASH) return;
  yield* put(RunActions.splashAdWanted());
  if (app.adConfig.SPLASH.adTag) track(EVT_ACTION.SPLASH_REQUEST);
  track(EVT_ACTION.SPLASH_START_APP);
}
