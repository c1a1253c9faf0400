import { MyProfileActions } from '@/Account/Profile/MyProfileRedux';
import { hasSsoSession } from '@/Account/Sso/AuthSelectors';
import { Tracker } from '@/Analytics/Tracker';
import { EVT_ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import { AppActions } from '@/Backend/AppRedux';
import { updateServiceTokensIfNeeded } from '@/Backend/TokenSagas';
import { HomeMenuActions } from '@/Home/HomeMenuRedux';
import { lockPortrait } from '@/Platform/Display/orientation';
import { dismissTopFullScreen } from '@/Platform/Media/fullScreen';
import { millisecondsSince } from '@/Platform/millisecondsSince';
import { os } from '@/Platform/os';
import { HotTagsActions } from '@/Search/HotTagsRedux';
import { ReviewActions } from '@/Settings/ReviewRedux';
import { UserSettingActions } from '@/Settings/UserSettingRedux';
import type { ActionOf } from '@/Store/action';
import { put, type SagaGenerator, select } from '@/Store/effects';
import type { SystemEventActions } from './SystemEventsRedux';
import { requestSplashAdIfNeeded } from './splashAd';

/** Stores the time at which the app goes to the background. Refreshes outdated data when the app is active again. */
export function* refreshDataOnForeground({
  appState,
}: ActionOf<typeof SystemEventActions.appStateChanged>): SagaGenerator {
  if (appState === 'active') {
    yield* updateServiceTokensIfNeeded();
    yield* requestSplashAdIfNeeded();
    yield* put(ReviewActions.checkSetLastAppOpenAt());
    yield* put(HomeMenuActions.refetchMissingHomeMenu());
    yield* reloadOutdatedData();
  } else {
    if (yield* select((state) => state.userSetting.startToReload)) {
      yield* put(UserSettingActions.setStartToReload(false));
    }
    yield* put(UserSettingActions.setBackgroundTime(Date.now()));
  }
  Tracker.trackEvent(
    EVT_CATEGORY.APP_STATE,
    appState === 'active' ? EVT_ACTION.FOREGROUND : EVT_ACTION.BACKGROUND,
  );
  Tracker.dispatchEvents();
}

/** Startup requests that are repeated to refresh outdated data, because iOS can keep the app running for days. */
const refreshActions = [
  AppActions.loadAllRemoteConfig,
  HomeMenuActions.homeMenuRequest,
  HotTagsActions.getHotTagsRequest,
];

/** Reloads the data if the app was in the background for at least `reloadAppTime` seconds. */
function* reloadOutdatedData(): SagaGenerator {
  const { backgroundTime, reloadAppTime } = yield* select(({ userSetting, app }) => ({
    backgroundTime: userSetting.backgroundTime,
    reloadAppTime: app.appConfig.reloadAppTime,
  }));
  if (backgroundTime === null || reloadAppTime === undefined) return;
  if (Math.floor(millisecondsSince(backgroundTime) / 1000) < reloadAppTime) return;
  if (os === 'ios') {
    dismissTopFullScreen();
    lockPortrait();
  }
  // The profile request also renews the member's service tokens.
  if (hasSsoSession(yield* select(({ auth }) => auth)))
    yield* put(MyProfileActions.getProfileRequest());
  for (const request of refreshActions) yield* put(request());
  // Makes the lists reload.
  yield* put(UserSettingActions.setStartToReload(true));
}
