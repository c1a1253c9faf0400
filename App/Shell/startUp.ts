import { memberIdSelector } from '@/Account/Member/SessionSelectors';
import { hasMemberSession } from '@/Account/Member/SessionUtils';
import { AuthActions } from '@/Account/SignOn/AuthRedux';
import { getSignOnId } from '@/Account/SignOn/AuthSelectors';
import { isGuest } from '@/Account/signInState';
import { Tracker } from '@/Analytics/Tracker';
import { toGaPiwikData } from '@/Analytics/toGaPiwikData';
import { EVT_ACTION, EVT_CATEGORY, EVT_TRACK_NAME } from '@/Analytics/trackingTables';
import { AppActions } from '@/Backend/AppRedux';
import { idfaRequestSelector } from '@/Backend/AppSelectors';
import { updateServiceTokensIfNeeded } from '@/Backend/TokenSagas';
import { requestEntrances } from '@/Home/entrances';
import { HomeMenuActions } from '@/Home/HomeMenuRedux';
import { prefetchHomeNews } from '@/Home/prefetchHomeNews';
import { LanguageActions } from '@/I18n/LanguageRedux';
import { shouldUpdateSystemLanguage } from '@/I18n/systemLanguage';
import { CommonListActions } from '@/Lists/CommonListRedux';
import { getCarouselRequests } from '@/Lists/carousels';
import { getOrientation } from '@/Platform/Display/orientation';
import { getAppBuildNumber, getAppVersion, getDeviceId } from '@/Platform/device';
import { setAttributionIdentity } from '@/Platform/Linking/attribution';
import { logError } from '@/Platform/log';
import { getPermissionStatus } from '@/Platform/Permissions/permissions';
import {
  getAdvertisingId,
  ATTrackingManagerAuthorizationStatusValues as Status,
  trackingAuthorizationStatus,
} from '@/Platform/Permissions/tracking';
import { deletePushTag, getPushTags, sendPushTags } from '@/Platform/Push/push';
import { getCurrentPosition } from '@/Platform/position';
import { setAccountIdToNative, setBucketIdToNative } from '@/Platform/Storage/nativeIds';
import { whenIdle } from '@/Platform/whenIdle';
import { HotTagsActions } from '@/Search/HotTagsRedux';
import { GeolocationActions } from '@/Settings/GeolocationRedux';
import { ReviewActions } from '@/Settings/ReviewRedux';
import { call, fork, put, type SagaGenerator, select, take } from '@/Store/effects';
import type { StoreState } from '@/Store/state';
import { loadScreens } from './lazyScreens';
import { requestSplashAdIfNeeded } from './splashAd';

/**
 * What happens once, when the stored state is back and before the first screen is drawn. The order is
 * part of what servers see. No step waits for the answer of another.
 */
const initialSteps: readonly Step[] = [
  startTracker,
  setLanguage,
  registerDevice,
  () => put(AppActions.updateDeviceOrientation(getOrientation())),
  syncPushTag,
  clearGuestSession,
  preloadScreens,
  prefetchHomeNews,
  passIdsToNativeCode,
  trackSession,
  requestSplashAdIfNeeded,
];

/** As those above, but behind the first screen: the reader would wait for them. */
const deferredSteps: readonly Step[] = [
  () => put(AppActions.getFeatureIntro()),
  () => put(AppActions.loadAllRemoteConfig()),
  () => put(HotTagsActions.getHotTagsRequest()),
  requestEntrances,
  requestCarousels,
  () => put(HomeMenuActions.homeMenuRequest()),
  () => put(ReviewActions.checkSetLastAppOpenAt()),
  trackPosition,
  updateServiceTokensIfNeeded,
  requestTrackingPermission,
];

type Step = () => SagaGenerator<unknown> | undefined;

export function* startUp(): SagaGenerator {
  for (const step of initialSteps) yield* fork(() => runStep(step));
  yield* call(whenIdle);
  for (const step of deferredSteps) yield* fork(() => runStep(step));
}

function* runStep(step: Step): SagaGenerator {
  try {
    const running = step();
    if (running) yield* running;
  } catch (error) {
    logError(`start-up step ${step.name}`, error);
  }
}

/** A member without a single sign-on has an account too. */
const getAccountId = (state: StoreState) => getSignOnId(state.auth) ?? memberIdSelector(state);

function* startTracker(): SagaGenerator {
  const state = yield* select((all) => all);
  Tracker.setProfile({ accountId: getAccountId(state) });
  Tracker.init(state.app.bucketId);
  const advertisingId = yield* call(getAdvertisingId);
  if (advertisingId) Tracker.fire(EVT_TRACK_NAME.ADVERTISING_ID_EVENT, advertisingId);
}

function* setLanguage(): SagaGenerator {
  const update = shouldUpdateSystemLanguage(yield* select((state) => state.language));
  if (update.isShouldUpdate) yield* put(LanguageActions.updateCurrentLanguage(update.language));
}

function* registerDevice(): SagaGenerator {
  setAttributionIdentity(getDeviceId());
  yield* put(AppActions.firstLaunch());
}

/** Pushes for a member reach the devices that carry the account's id. */
function* syncPushTag(): SagaGenerator {
  const { auth, session } = yield* select((state) => state);
  const accountId = getSignOnId(auth);
  const { accountId: taggedAccountId } = yield* call(getPushTags);
  if (accountId && taggedAccountId !== accountId) sendPushTags({ accountId });
  // The tag of a member without a single sign-on came with his own sign-in.
  if (!accountId && taggedAccountId && !hasMemberSession(session)) deletePushTag('accountId');
}

/** Takes away what a sign-out may have left that the app did not survive. */
function* clearGuestSession(): SagaGenerator {
  if (yield* select(isGuest)) yield* put(AuthActions.authLogout());
}

/** Once the reader has something to read: he may lose the network before he opens the next screen. */
function* preloadScreens(): SagaGenerator {
  yield* take(CommonListActions.categoryListSuccess, CommonListActions.commonListFailure);
  yield* call(loadScreens);
}

/** Only where the reader has allowed it before: nothing is asked here. */
function* trackPosition(): SagaGenerator {
  if ((yield* call(getPermissionStatus, 'location')) !== 'granted') return;
  const position = yield* call(getCurrentPosition);
  yield* put(GeolocationActions.updateLatLon(position));
  Tracker.fire(EVT_TRACK_NAME.GEOLOCATION, position);
}

function* requestCarousels(): SagaGenerator {
  for (const request of getCarouselRequests()) yield* put(request);
}

function* passIdsToNativeCode(): SagaGenerator {
  const state = yield* select((all) => all);
  yield* call(setAccountIdToNative, getAccountId(state));
  yield* call(setBucketIdToNative, state.app.bucketId);
}

function trackSession(): undefined {
  const version = { appVersion: getAppVersion(), buildNumber: getAppBuildNumber() };
  Tracker.trackEvent(EVT_CATEGORY.SESSION, EVT_ACTION.APP_VERSION, toGaPiwikData(version));
}

function* requestTrackingPermission(): SagaGenerator {
  if (!(yield* select(idfaRequestSelector))) return;
  const status = yield* call(trackingAuthorizationStatus, false);
  // An iPhone asks nothing while another of its questions is up; then the next start does.
  if (status !== Status.NotDetermined) yield* put(AppActions.setIdfa());
}
