import { NetworkStateActions } from '@/Backend/NetworkStateRedux';
import { isScreenOpen } from '@/Navigation/NavigationHelpers';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import { onAppStateChange } from '@/Platform/appState';
import type { ActionOf } from '@/Store/action';
import { call, put, race, type SagaGenerator, select, take } from '@/Store/effects';
import { cancelOn, takeEvery } from '@/Store/sagas';
import type { StoreState } from '@/Store/state';
import { PointScanActions } from './PointScanRedux';

const { codeScanned, removePendingScan } = PointScanActions;

/**
 * Shows what will come of the scan, and sends its request once: as soon as the device is online and the member looks
 * at that screen. Who leaves the screen or the app before has withdrawn it; below another screen it goes on waiting.
 */
function* handleScan({ scanId, openResult, request }: ActionOf<typeof codeScanned>): SagaGenerator {
  yield* put(openResult);
  const screen = (yield* select(({ navigation }) => navigation.currentRouteKey)) ?? '';
  const canSend = ({ navigation, networkState }: StoreState) =>
    networkState.isConnected && navigation.currentRouteKey === screen;
  const isScreenClosed = ({ navigation }: StoreState) => !isScreenOpen(navigation, screen);
  const { shouldSend, isInBackground } = yield* race({
    shouldSend: waitUntil(canSend),
    isClosed: waitUntil(isScreenClosed),
    isInBackground: waitForBackground(),
  });
  if (shouldSend) yield* put(request);
  if (isInBackground) {
    yield* put(NavigationActions.closeWhenFocused(screen));
    // Below what he has opened since, it goes on looking as he left it.
    yield* waitUntil(isScreenClosed);
  }
  yield* put(removePendingScan(scanId));
}

function* waitUntil(condition: (state: StoreState) => boolean): SagaGenerator<true> {
  while (!(yield* select(condition))) {
    yield* take(NavigationActions.navigationChanged, NetworkStateActions.updateIsConnected);
  }
  return true;
}

function* waitForBackground(): SagaGenerator<true> {
  let stop = () => {};
  const left = new Promise<void>((resolve) => {
    stop = onAppStateChange((state) => state === 'background' && resolve());
  });
  try {
    yield* call(() => left);
    return true;
  } finally {
    stop();
  }
}

export const pointScanSagas = cancelOn('memberLogout', takeEvery(codeScanned, handleScan));
