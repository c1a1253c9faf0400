import { readAnswer } from '@/Backend/client';
import { vxNewsfeed } from '@/Backend/clients';
import { isCutOff } from '@/Backend/http';
import { NetworkStateActions } from '@/Backend/NetworkStateRedux';
import { CommonListActions } from '@/Lists';
import { navigateToRoute } from '@/Navigation/actions';
import { BottomTabRoutes, type Route } from '@/Navigation/route';
import { UserSettingActions } from '@/Settings';
import { comesBack } from '@/Store/comesBack';
import { put, type Steps, select } from '@/Store/effects';
import { every, latest } from '@/Store/worker';
import { checkHasNewChannels, readHomeMenu } from './HomeMenuItem';
import { HomeMenuActions } from './HomeMenuRedux';
import { menuItemsSelector } from './HomeSelectors';

const { homeMenuRequest, homeMenuSuccess, homeMenuFailure, updatePreviousMenuItems } =
  HomeMenuActions;

function* getHomeMenu(): Steps<boolean> {
  const response = readAnswer(yield* vxNewsfeed.getHomeMenu(), readHomeMenu);
  if (!response.ok) {
    yield* put(homeMenuFailure());
    return isCutOff(response.problem);
  }
  const { items } = response.data;
  const { previousMenuItems } = yield* select((state) => state.homeMenu);
  if (!previousMenuItems) yield* put(updatePreviousMenuItems(items));
  yield* put(UserSettingActions.shouldShowRedDot(checkHasNewChannels(items, previousMenuItems)));
  yield* put(homeMenuSuccess(items));
  return false;
}

/** One bad minute at the first start must not leave Home with one channel. */
function* ensureHomeMenu(): Steps {
  const { fetching, isHomeMenuFetched } = yield* select((state) => state.homeMenu);
  const channels = yield* select(menuItemsSelector);
  if (isHomeMenuFetched && !fetching && channels.length === 0) yield* put(homeMenuRequest());
}

/** The tab's button says where to go also when the reader is there. */
function* followNavigation({ routeName }: Route): Steps {
  if (routeName === BottomTabRoutes.Home) yield* ensureHomeMenu();
}

export const homeMenuWorkers = [
  latest(
    homeMenuRequest,
    () => comesBack(getHomeMenu),
    () => homeMenuFailure(),
  ),
  every(HomeMenuActions.ensureHomeMenu, ensureHomeMenu),
  every(NetworkStateActions.updateIsConnected, ensureHomeMenu),
  every(CommonListActions.categoryListSuccess, ensureHomeMenu),
  every(navigateToRoute, followNavigation),
];
