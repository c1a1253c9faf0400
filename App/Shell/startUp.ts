import { memberIdSelector } from '@/Account/Member/SessionSelectors';
import { hasMemberSession } from '@/Account/Member/SessionUtils';
import { AuthActions } from '@/Account/SignOn/AuthRedux';
import { getSignOnId } from '@/Account/SignOn/AuthSelectors';
import { isGuest } from '@/Account/standing';
import { Tracker } from '@/Analytics/Tracker';
import { toGaPiwikData } from '@/Analytics/toGaPiwikData';
import { EVT_ACTION, EVT_CATEGORY, EVT_TRACK_NAME } from '@/Analytics/trackingTables';
import { AppActions } from '@/Backend/AppRedux';
import { idfaRequestSelector } from '@/Backend/AppSelectors';
import { updateServiceTokensIfNeeded } from '@/Backend/TokenSagas';
import { askForEntrances } from '@/Home/entrances';
import { askForFirstNews } from '@/Home/firstNews';
import { HomeMenuActions } from '@/Home/HomeMenuRedux';
import { LanguageActions } from '@/I18n/LanguageRedux';
import { shouldUpdateSystemLanguage } from '@/I18n/systemLanguage';
import { CommonListActions } from '@/Lists/CommonListRedux';
import { carouselRequests } from '@/Lists/carousels';
import { setAttributionIdentity } from '@/Platform/attribution';
import { getAppBuildNumber, getAppVersion, getDeviceId } from '@/Platform/device';
import { logError } from '@/Platform/log';
import { setAccountIdToNative, setBucketIdToNative } from '@/Platform/nativeIds';
import { initialOrientation } from '@/Platform/orientation';
import { permissionStatus } from '@/Platform/permissions';
import { readPosition } from '@/Platform/position';
import { deletePushTag, getPushTags, sendPushTags } from '@/Platform/push';
import {
  getAdvertisingId,
  ATTrackingManagerAuthorizationStatusValues as Status,
  trackingAuthorizationStatus,
} from '@/Platform/tracking';
import { whenIdle } from '@/Platform/whenIdle';
import { HotTagsActions } from '@/Search/HotTagsRedux';
import { GeolocationActions } from '@/Settings/GeolocationRedux';
import { ReviewActions } from '@/Settings/ReviewRedux';
import { call, fork, put, type Steps, select, take } from '@/Store/effects';
import type { StoreState } from '@/Store/state';
import { loadScreens } from './laterScreens';
import { considerSplashAd } from './splashAd';

/**
 * What happens once, when the stored state is back and before the first screen is drawn. The order is
 * part of what servers see. No step waits for the answer of another.
 */
const steps: readonly Step[] = [
  startTracker,
  setLanguage,
  introduceDevice,
  () => put(AppActions.updateDeviceOrientation(initialOrientation())),
  tagPushesWithAccount,
  signOutGuest,
  prepareScreens,
  askForFirstNews,
  handIdsToNativePart,
  trackSession,
  considerSplashAd,
];

/** As those above, but behind the first screen: the reader would wait for them. */
const laterSteps: readonly Step[] = [
  () => put(AppActions.getFeatureIntro()),
  () => put(AppActions.loadAllRemoteConfig()),
  () => put(HotTagsActions.getHotTagsRequest()),
  askForEntrances,
  fillCarousels,
  () => put(HomeMenuActions.homeMenuRequest()),
  () => put(ReviewActions.checkSetLastAppOpenAt()),
  trackPosition,
  updateServiceTokensIfNeeded,
  askForTracking,
];

type Step = () => Steps<unknown> | undefined;

export function* startUp(): Steps {
  for (const step of steps) yield* fork(() => harmless(step));
  yield* call(whenIdle);
  for (const step of laterSteps) yield* fork(() => harmless(step));
}

function* harmless(step: Step): Steps {
  try {
    const running = step();
    if (running) yield* running;
  } catch (error) {
    logError(`start-up step ${step.name}`, error);
  }
}

/** A member without a single sign-on has an account too. */
const accountIdOf = (state: StoreState) => getSignOnId(state.auth) ?? memberIdSelector(state);

function* startTracker(): Steps {
  const state = yield* select((all) => all);
  Tracker.setProfile({ accountId: accountIdOf(state) });
  Tracker.init(state.app.bucketId);
  const advertisingId = yield* call(getAdvertisingId);
  if (advertisingId) Tracker.fire(EVT_TRACK_NAME.ADVERTISING_ID_EVENT, advertisingId);
}

function* setLanguage(): Steps {
  const update = shouldUpdateSystemLanguage(yield* select((state) => state.language));
  if (update.isShouldUpdate) yield* put(LanguageActions.updateCurrentLanguage(update.language));
}

function* introduceDevice(): Steps {
  setAttributionIdentity(getDeviceId());
  yield* put(AppActions.firstLaunch());
}

/** Pushes for a member reach the devices that carry the account's id. */
function* tagPushesWithAccount(): Steps {
  const { auth, session } = yield* select((state) => state);
  const accountId = getSignOnId(auth);
  const { accountId: tagged } = yield* call(getPushTags);
  if (accountId && tagged !== accountId) sendPushTags({ accountId });
  // The tag of a member without a single sign-on came with his own sign-in.
  if (!accountId && tagged && !hasMemberSession(session)) deletePushTag('accountId');
}

/** Takes away what a sign-out may have left that the app did not survive. */
function* signOutGuest(): Steps {
  if (yield* select(isGuest)) yield* put(AuthActions.authLogout());
}

/** Once the reader has something to read: he may lose the network before he opens the next screen. */
function* prepareScreens(): Steps {
  yield* take(CommonListActions.categoryListSuccess, CommonListActions.commonListFailure);
  yield* call(loadScreens);
}

/** Only where the reader has allowed it before: nothing is asked here. */
function* trackPosition(): Steps {
  if ((yield* call(permissionStatus, 'location')) !== 'granted') return;
  const position = yield* call(readPosition);
  yield* put(GeolocationActions.updateLatLon(position));
  Tracker.fire(EVT_TRACK_NAME.GEOLOCATION, position);
}

function* fillCarousels(): Steps {
  for (const request of carouselRequests()) yield* put(request);
}

function* handIdsToNativePart(): Steps {
  const state = yield* select((all) => all);
  yield* call(setAccountIdToNative, accountIdOf(state));
  yield* call(setBucketIdToNative, state.app.bucketId);
}

function trackSession(): undefined {
  const version = { appVersion: getAppVersion(), buildNumber: getAppBuildNumber() };
  Tracker.trackEvent(EVT_CATEGORY.SESSION, EVT_ACTION.APP_VERSION, toGaPiwikData(version));
}

function* askForTracking(): Steps {
  if (!(yield* select(idfaRequestSelector))) return;
  const status = yield* call(trackingAuthorizationStatus, false);
  // An iPhone asks nothing while another of its questions is up; then the next start does.
  if (status !== Status.NotDetermined) yield* put(AppActions.setIdfa());
}
