import { SessionActions } from '@/Account/Member/SessionRedux';
import { memberIdSelector } from '@/Account/Member/SessionSelectors';
import { hasMemberSession } from '@/Account/Member/SessionUtils';
import { AuthActions } from '@/Account/Sso/AuthRedux';
import { getSsoAccountId } from '@/Account/Sso/AuthSelectors';
import { isGuest } from '@/Account/signInState';
import { Tracker } from '@/Analytics/Tracker';
import { toGaPiwikData } from '@/Analytics/toGaPiwikData';
import { EVT_ACTION, EVT_CATEGORY, EVT_TRACK_NAME } from '@/Analytics/trackingTables';
import { AppActions } from '@/Backend/AppRedux';
import { idfaRequestSelector } from '@/Backend/AppSelectors';
import { updateServiceTokensIfNeeded } from '@/Backend/TokenSagas';
import { HomeMenuActions } from '@/Home/HomeMenuRedux';
import { prefetchHomeNews } from '@/Home/prefetchHomeNews';
import { requestPromotions } from '@/Home/promotions';
import { LanguageActions } from '@/I18n/LanguageRedux';
import { shouldUpdateSystemLanguage } from '@/I18n/systemLanguage';
import { CommonListActions } from '@/Lists/CommonListRedux';
import { getCarouselRequestActions } from '@/Lists/carousels';
import { getOrientation } from '@/Platform/Display/orientation';
import { getAppBuildNumber, getAppVersion, getDeviceId } from '@/Platform/device';
import { setAttributionDeviceId } from '@/Platform/Linking/attribution';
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
import { waitUntilIdle } from '@/Platform/waitUntilIdle';
import { HotTagsActions } from '@/Search/HotTagsRedux';
import { GeolocationActions } from '@/Settings/GeolocationRedux';
import { ReviewActions } from '@/Settings/ReviewRedux';
import { call, fork, put, type SagaGenerator, select, take } from '@/Store/effects';
import type { StoreState } from '@/Store/state';
import { loadScreens } from './lazyScreens';
import { requestSplashAdIfNeeded } from './splashAd';

/** These steps run before the first screen renders. Keep their order, as it is also the order of their requests. */
const initialSteps: readonly Step[] = [
  startAnalytics,
  followSystemLanguage,
  registerDevice,
  () => put(AppActions.updateDeviceOrientation(getOrientation())),
  syncAccountPushTag,
  repeatSignOutForGuests,
  preloadScreens,
  prefetchHomeNews,
  passUserIdsToNativeCode,
  sendAppVersionEvent,
  requestSplashAdIfNeeded,
];

/** These steps run after the first screen has rendered, so that they don't delay it. */
const deferredSteps: readonly Step[] = [
  () => put(AppActions.getFeatureIntro()),
  () => put(AppActions.loadAllRemoteConfig()),
  () => put(HotTagsActions.getHotTagsRequest()),
  requestPromotions,
  requestCarouselContent,
  () => put(HomeMenuActions.homeMenuRequest()),
  () => put(ReviewActions.checkSetLastAppOpenAt()),
  sendDevicePositionEvent,
  updateServiceTokensIfNeeded,
  requestTrackingPermission,
];

type Step = () => SagaGenerator<unknown> | undefined;

export function* startUp(): SagaGenerator {
  for (const step of initialSteps) yield* fork(() => runStartupStep(step));
  yield* call(waitUntilIdle);
  for (const step of deferredSteps) yield* fork(() => runStartupStep(step));
}

function* runStartupStep(step: Step): SagaGenerator {
  try {
    const running = step();
    if (running) yield* running;
  } catch (error) {
    logError(`start-up step ${step.name}`, error);
  }
}

/** Returns the ID of the single sign-on account, or the member ID if the member signed in without single sign-on. */
const getAccountId = (state: StoreState) => getSsoAccountId(state.auth) ?? memberIdSelector(state);

function* startAnalytics(): SagaGenerator {
  const state = yield* select((all) => all);
  Tracker.setProfile({ accountId: getAccountId(state) });
  Tracker.init(state.app.bucketId);
  const advertisingId = yield* call(getAdvertisingId);
  if (advertisingId) Tracker.fire(EVT_TRACK_NAME.ADVERTISING_ID_EVENT, advertisingId);
}

function* followSystemLanguage(): SagaGenerator {
  const update = shouldUpdateSystemLanguage(yield* select((state) => state.language));
  if (update.isShouldUpdate) yield* put(LanguageActions.updateCurrentLanguage(update.language));
}

function* registerDevice(): SagaGenerator {
  setAttributionDeviceId(getDeviceId());
  yield* put(AppActions.firstLaunch());
}

/** Tags the device with the account ID, as push notifications for a member are sent to devices with this tag. */
function* syncAccountPushTag(): SagaGenerator {
  const { auth, session } = yield* select((state) => state);
  const accountId = getSsoAccountId(auth);
  const { accountId: taggedAccountId } = yield* call(getPushTags);
  if (accountId && taggedAccountId !== accountId) sendPushTags({ accountId });
  // Delete the tag only for guests. Members without single sign-on keep the tag that they got when they signed in.
  if (!accountId && taggedAccountId && !hasMemberSession(session)) deletePushTag('accountId');
}

/** Repeats both logouts for guests. The OS may have killed the app before the last sign-out had cleared all data. */
function* repeatSignOutForGuests(): SagaGenerator {
  if (!(yield* select(isGuest))) return;
  yield* put(AuthActions.authLogout());
  yield* put(SessionActions.logoutSuccess());
}

/** Loads the other screens after the first news list has loaded, so that the screens also open offline. */
function* preloadScreens(): SagaGenerator {
  yield* take(CommonListActions.categoryListSuccess, CommonListActions.commonListFailure);
  yield* call(loadScreens);
}

/** Stores the device's position and sends it to analytics, if the user has already granted the permission. */
function* sendDevicePositionEvent(): SagaGenerator {
  if ((yield* call(getPermissionStatus, 'location')) !== 'granted') return;
  const position = yield* call(getCurrentPosition);
  yield* put(GeolocationActions.updateLatLon(position));
  Tracker.fire(EVT_TRACK_NAME.GEOLOCATION, position);
}

function* requestCarouselContent(): SagaGenerator {
  for (const request of getCarouselRequestActions()) yield* put(request);
}

function* passUserIdsToNativeCode(): SagaGenerator {
  const state = yield* select((all) => all);
  yield* call(setAccountIdToNative, getAccountId(state));
  yield* call(setBucketIdToNative, state.app.bucketId);
}

function sendAppVersionEvent(): undefined {
  const version = { appVersion: getAppVersion(), buildNumber: getAppBuildNumber() };
  Tracker.trackEvent(EVT_CATEGORY.SESSION, EVT_ACTION.APP_VERSION, toGaPiwikData(version));
}

function* requestTrackingPermission(): SagaGenerator {
  if (!(yield* select(idfaRequestSelector))) return;
  const status = yield* call(trackingAuthorizationStatus, false);
  // If another prompt was open, iOS showed no prompt, and the status is `NotDetermined`. Ask again at the next launch.
  if (status !== Status.NotDetermined) yield* put(AppActions.setIdfa());
}
