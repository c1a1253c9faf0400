/*
 * Tests when the request of a scan is sent, using a real store with the network, navigation and
 * scan slices and the sagas. No screen is rendered: a middleware answers each navigation action by
 * reporting the matching result screen as focused. The tests then change focus and connection by
 * hand and compare the IDs in `sent` with those in `results`.
 */
import { NetworkState, NetworkStateActions } from '@/Backend/NetworkStateRedux';
import { type NavigationAction, navigate, replace, reset } from '@/Navigation/actions';
import { Navigation, NavigationActions } from '@/Navigation/NavigationRedux';
import type { Route } from '@/Navigation/route';
import { createAppStore } from '@/Store/createAppStore';
import { PointScan, PointScanActions } from './PointScanRedux';
import { pointScanSagas } from './pointScanSagas';

/**
 * Creates a separate store and separate ID lists for each call, so tests don't affect each other.
 */
function start({ isConnected = true } = {}) {
  /** The IDs of the scans whose requests have been sent. */
  const sent: string[] = [];
  /** The IDs of all scans. They are also the route keys of the result screens. */
  const results: string[] = [];
  const { dispatch, getState } = createAppStore({
    slices: [NetworkState, Navigation, PointScan],
    sagas: pointScanSagas,
    middlewares: [
      () => (next) => (action) => {
        // Pass the action on first, so that the simulated navigation follows the action that
        // caused it.
        const done = next(action);
        // `Object()` turns null or undefined into an empty object, so destructuring can't throw.
        const { type, scanId } = Object(action);
        if (type === 'SENT') sent.push(scanId);
        const newest = results.at(-1) ?? '';
        // Open the newest result screen. `reset` closes earlier result screens, `replace` keeps them open.
        if (type === reset.type) focusScreen(newest, newest);
        if (type === replace.type) focusScreen(newest, ...results);
        return done;
      },
    ],
  });
  /** Simulates a navigation to a screen. `open` contains the keys of all result screens that are open afterwards. */
  const focusScreen = (currentRouteKey: string, ...open: string[]) =>
    dispatch(
      NavigationActions.navigationChanged({
        ...getState().navigation,
        routes: open.map((key) => ({ key, routeName: 'PayPointScanResultScreen' })),
        currentRouteKey,
      }),
    );
  const setIsConnected = (isConnected: boolean) =>
    dispatch(NetworkStateActions.updateIsConnected(isConnected));
  // Set the connection before the first scan, because the saga checks it as soon as the result
  // screen is open.
  setIsConnected(isConnected);
  return {
    sent,
    results,
    focusScreen,
    setIsConnected,
    dispatch,
    getPendingScans: () => getState().pointScan.pendingScans,
    scanCode: (
      createNavigation: (result: Route) => NavigationAction = (result) => reset([result]),
    ) =>
      dispatch(
        PointScanActions.codeScanned(
          (scanId) => {
            // Runs while the action is being created, before it is dispatched. The middleware
            // therefore finds the new ID at the end of `results` when the navigation action
            // arrives.
            results.push(scanId);
            return createNavigation(
              navigate('PayPointScanResultScreen', { amount: 5, data: 'shop', scanId }),
            );
          },
          (scanId) => ({ type: 'SENT', scanId }),
        ),
      ),
  };
}

// After the first request, each of the ten visits leaves the screen, reconnects and returns. A
// saga that was still waiting would send again here.
test('each scan sends one request, even if its result screen is focused again or the code is the same', () => {
  const { scanCode, focusScreen, setIsConnected, sent, results } = start();
  scanCode();
  const [first = ''] = results;
  for (let visit = 0; visit < 10; visit++) {
    focusScreen('article', first);
    setIsConnected(false);
    setIsConnected(true);
    focusScreen(first, first);
  }
  expect(sent).toEqual([first]);
  scanCode();
  expect(sent).toEqual(results);
  expect(new Set(results).size).toBe(2);
});

// Both conditions are needed. Going online while 'article' is focused sends nothing, but the
// result screen is still open, so the scan stays pending.
test('an offline scan is sent once the device is online and its result screen is focused', () => {
  const { scanCode, focusScreen, setIsConnected, sent, results } = start({ isConnected: false });
  scanCode();
  const [result = ''] = results;
  focusScreen('article', result);
  setIsConnected(true);
  expect(sent).toEqual([]);
  focusScreen(result, result);
  expect(sent).toEqual([result]);
});

test('several pending scans are sent independently, each when its own screen is focused', () => {
  const { scanCode, focusScreen, setIsConnected, sent, results, getPendingScans } = start({
    isConnected: false,
  });
  // `replace` keeps the earlier result screens open. With the default `reset`, each new scan would
  // close the previous screen and so cancel its scan.
  for (let scans = 0; scans < 3; scans++) scanCode((result) => replace('scanner', result));
  const [lowest = '', middle = ''] = results;
  // The third screen is missing from the open ones, so its scan is canceled. After the middle scan
  // is sent, only the lowest is pending.
  focusScreen(middle, lowest, middle);
  setIsConnected(true);
  expect(sent).toEqual([middle]);
  expect(getPendingScans()).toEqual([lowest]);
  focusScreen(lowest, lowest);
  expect(sent).toEqual([middle, lowest]);
});

// Each case gets the running app and performs one way of leaving.
test.each([
  ['the result screen closes', ({ focusScreen }: ReturnType<typeof start>) => focusScreen('home')],
  [
    'the member signs out',
    ({ dispatch }: ReturnType<typeof start>) => dispatch({ type: 'LOGOUT_SUCCESS' }),
  ],
])('if %s, a pending scan is cancelled', (_, leave) => {
  const app = start({ isConnected: false });
  app.scanCode();
  const [result = ''] = app.results;
  leave(app);
  // Restore everything that sending needs, the same focused key and a connection, to prove that
  // the saga has really stopped waiting.
  app.focusScreen(result, result);
  app.setIsConnected(true);
  expect(app.sent).toEqual([]);
});
