/*
 * Decides whether to ask for a splash ad, and records the decision in the store before it tracks
 * anything. A call that comes too early leaves the state unchanged, so a later call can still
 * succeed.
 */
import { Tracker } from '@/Analytics/Tracker';
import { EVT_ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import { splashAdConfigSelector } from '@/Backend/AppConfigSelectors';
import { put, type SagaGenerator, select } from '@/Store/effects';
import { SystemEventActions } from './SystemEventsRedux';

const trackAdEvent = (action: string) => Tracker.trackEvent(EVT_CATEGORY.ADVERTISEMENT, action);

/** Requests the splash ad once per launch, unless a link or a push notification has opened the app. */
export function* requestSplashAdIfNeeded(): SagaGenerator {
  const state = yield* select((whole) => whole);
  const { systemEvents, startup, app } = state;
  const isStarted = startup.get('persistHydrated') && systemEvents.isInitialLinkRead;
  if (!isStarted || !splashAdConfigSelector(state).enableAdInColdStart) return;
  // After the first request the status is no longer 'undecided', so further calls, such as those
  // on each return to the foreground, stop here.
  if (systemEvents.splashAd !== 'undecided' || !app.adConfig.SPLASH) return;
  yield* put(SystemEventActions.splashAdWanted());
  if (app.adConfig.SPLASH.adTag) trackAdEvent(EVT_ACTION.SPLASH_REQUEST);
  trackAdEvent(EVT_ACTION.SPLASH_START_APP);
}
