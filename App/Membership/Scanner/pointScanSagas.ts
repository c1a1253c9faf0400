/*
 * Controls when the request of a scanned code is sent. Each `codeScanned` action starts its own
 * saga, which opens the result screen and then waits for the first of three events: the request
 * can be sent, the screen closes, or the app moves to the background. The scan's ID stays in
 * `pendingScans` during the wait.
 */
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

/** Opens the result screen of a scan. Then sends the request, unless the user closes the screen or leaves the app. */
function* sendScanRequest({
  scanId,
  openResult,
  request,
}: ActionOf<typeof codeScanned>): SagaGenerator {
  yield* put(openResult);
  // Read the key only after the navigation, when the result screen is the current one. It
  // identifies this screen in all later checks.
  const screenKey = (yield* select(({ navigation }) => navigation.currentRouteKey)) ?? '';
  const canSend = ({ navigation, networkState }: StoreState) =>
    networkState.isConnected && navigation.currentRouteKey === screenKey;
  const isScreenClosed = ({ navigation }: StoreState) => !isScreenOpen(navigation, screenKey);
  // The first branch to finish wins and the others are canceled. If the device is online and the
  // screen focused, the request is sent without waiting.
  const { shouldSend, isInBackground } = yield* race({
    shouldSend: waitUntil(canSend),
    isClosed: waitUntil(isScreenClosed),
    isInBackground: waitUntilInBackground(),
  });
  if (shouldSend) yield* put(request);
  if (isInBackground) {
    yield* put(NavigationActions.closeWhenFocused(screenKey));
    // Keep the scan pending until its screen has closed. Otherwise the screen would report an unknown result.
    yield* waitUntil(isScreenClosed);
  }
  // Comes after the request. If the scan stopped being pending earlier, `useScanResult` could
  // report "unknown" for a moment.
  yield* put(removePendingScan(scanId));
}

/**
 * Checks the condition before waiting, so one that already holds returns at once. Only these two
 * actions cause a new check, so a condition may depend only on navigation and connection.
 */
function* waitUntil(condition: (state: StoreState) => boolean): SagaGenerator<true> {
  while (!(yield* select(condition))) {
    yield* take(NavigationActions.navigationChanged, NetworkStateActions.updateIsConnected);
  }
  return true;
}

function* waitUntilInBackground(): SagaGenerator<true> {
  let unsubscribe = () => {};
  const movedToBackground = new Promise<void>((resolve) => {
    unsubscribe = onAppStateChange((state) => state === 'background' && resolve());
  });
  try {
    yield* call(() => movedToBackground);
    return true;
  } finally {
    // Also runs when another branch wins the race or the member signs out, so no listener is left
    // behind.
    unsubscribe();
  }
}

export const pointScanSagas = cancelOn('memberLogout', takeEvery(codeScanned, sendScanRequest));
