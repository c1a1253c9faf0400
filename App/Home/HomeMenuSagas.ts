/*
 * Loads the channel menu of the Home tab into the store and asks for it again when it is missing.
 * A `homeMenuRequest` runs `getHomeMenu` through `retryOnReconnect`, and the outcome is stored
 * with `homeMenuSuccess` or `homeMenuFailure`. The other triggers, such as a connection change or
 * a tap on the Home tab, do not load anything themselves: they dispatch a new `homeMenuRequest`
 * and so share that one path.
 */
import { parseResponse } from '@/Backend/client';
import { vxNewsfeed } from '@/Backend/clients';
import { isConnectionError } from '@/Backend/http';
import { NetworkStateActions } from '@/Backend/NetworkStateRedux';
import { CommonListActions } from '@/Lists';
import { navigateToRoute } from '@/Navigation/actions';
import { BottomTabRoutes, type Route } from '@/Navigation/route';
import { UserSettingActions } from '@/Settings';
import { put, type SagaGenerator, select } from '@/Store/effects';
import { retryOnReconnect } from '@/Store/retryOnReconnect';
import { takeEvery, takeLatest } from '@/Store/sagas';
import { checkHasNewChannels, parseHomeMenu } from './HomeMenuItem';
import { HomeMenuActions } from './HomeMenuRedux';
import { menuItemsSelector } from './HomeSelectors';

const { homeMenuRequest, homeMenuSuccess, homeMenuFailure, updatePreviousMenuItems } =
  HomeMenuActions;

function* getHomeMenu(): SagaGenerator<boolean> {
  const response = parseResponse(yield* vxNewsfeed.getHomeMenu(), parseHomeMenu);
  if (!response.ok) {
    yield* put(homeMenuFailure());
    // The failure is stored first in either case. The result is true only for connection problems,
    // so other failures, such as a server error, report false like a success does.
    return isConnectionError(response.problem);
  }
  const { items } = response.data;
  const { previousMenuItems } = yield* select((state) => state.homeMenu);
  if (!previousMenuItems) yield* put(updatePreviousMenuItems(items));
  // `previousMenuItems` was read before the `put` above, so on the first load the comparison still
  // gets the empty value and not the items just stored.
  yield* put(UserSettingActions.setShowRedDot(checkHasNewChannels(items, previousMenuItems)));
  yield* put(homeMenuSuccess(items));
  return false;
}

/** Retries the menu request if it has failed. Without a menu, Home shows only one channel. */
function* refetchMissingHomeMenu(): SagaGenerator {
  const { fetching, isHomeMenuFetched } = yield* select((state) => state.homeMenu);
  const channels = yield* select(menuItemsSelector);
  // `menuItemsSelector` keeps only fixed and default channels, so a menu with neither kind counts
  // as missing too. The `fetching` check prevents a second request while one is running.
  if (isHomeMenuFetched && !fetching && channels.length === 0) yield* put(homeMenuRequest());
}

/** Calls `refetchMissingHomeMenu` on every tap on the Home tab, even if Home is already open. */
function* refetchMenuOnHomeTap({ routeName }: Route): SagaGenerator {
  if (routeName === BottomTabRoutes.Home) yield* refetchMissingHomeMenu();
}

export const homeMenuSagas = [
  takeLatest(
    homeMenuRequest,
    () => retryOnReconnect(getHomeMenu),
    () => homeMenuFailure(),
  ),
  takeEvery(HomeMenuActions.refetchMissingHomeMenu, refetchMissingHomeMenu),
  takeEvery(NetworkStateActions.updateIsConnected, refetchMissingHomeMenu),
  takeEvery(CommonListActions.categoryListSuccess, refetchMissingHomeMenu),
  takeEvery(navigateToRoute, refetchMenuOnHomeTap),
];
