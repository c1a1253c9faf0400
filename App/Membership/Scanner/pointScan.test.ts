import { NetworkState, NetworkStateActions } from '@/Backend/NetworkStateRedux';
import { type NavigationAction, navigate, replace, reset } from '@/Navigation/actions';
import { Navigation, NavigationActions } from '@/Navigation/NavigationRedux';
import type { Route } from '@/Navigation/route';
import { createAppStore } from '@/Store/createAppStore';
import { PointScan, PointScanActions } from './PointScanRedux';
import { pointScanSagas } from './pointScanSagas';

/** A member scans a code. What went out is told by its scan. */
function start({ isConnected = true } = {}) {
  const sent: string[] = [];
  const results: string[] = [];
  const { dispatch, getState } = createAppStore({
    slices: [NetworkState, Navigation, PointScan],
    sagas: pointScanSagas,
    middlewares: [
      () => (next) => (action) => {
        const done = next(action);
        const { type, scanId } = Object(action);
        if (type === 'SENT') sent.push(scanId);
        const newest = results.at(-1) ?? '';
        // The result of a transfer opens over the tabs, in place of the one before; others lie over it.
        if (type === reset.type) focusScreen(newest, newest);
        if (type === replace.type) focusScreen(newest, ...results);
        return done;
      },
    ],
  });
  /** The screen in front, and the results that are open, which may lie below it. */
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

test('a scan sends once, however often its screen comes back; the same code scanned anew sends anew', () => {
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

test('offline it waits, also below another screen, until the member sees it again', () => {
  const { scanCode, focusScreen, setIsConnected, sent, results } = start({ isConnected: false });
  scanCode();
  const [result = ''] = results;
  focusScreen('article', result);
  setIsConnected(true);
  expect(sent).toEqual([]);
  focusScreen(result, result);
  expect(sent).toEqual([result]);
});

test('each of several scans waits for its own screen, and is withdrawn alone', () => {
  const { scanCode, focusScreen, setIsConnected, sent, results, getPendingScans } = start({
    isConnected: false,
  });
  for (let scans = 0; scans < 3; scans++) scanCode((result) => replace('scanner', result));
  const [lowest = '', middle = ''] = results;
  focusScreen(middle, lowest, middle);
  setIsConnected(true);
  expect(sent).toEqual([middle]);
  expect(getPendingScans()).toEqual([lowest]);
  focusScreen(lowest, lowest);
  expect(sent).toEqual([middle, lowest]);
});

test.each([
  ['closes its screen', ({ focusScreen }: ReturnType<typeof start>) => focusScreen('home')],
  [
    'signs out, and comes back',
    ({ dispatch }: ReturnType<typeof start>) => dispatch({ type: 'LOGOUT_SUCCESS' }),
  ],
])('who %s while it waits has withdrawn it', (_, leave) => {
  const app = start({ isConnected: false });
  app.scanCode();
  const [result = ''] = app.results;
  leave(app);
  app.focusScreen(result, result);
  app.setIsConnected(true);
  expect(app.sent).toEqual([]);
});
