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
        const { type, scan } = Object(action);
        if (type === 'SENT') sent.push(scan);
        const newest = results.at(-1) ?? '';
        // The result of a transfer opens over the tabs, in place of the one before; others lie over it.
        if (type === reset.type) see(newest, newest);
        if (type === replace.type) see(newest, ...results);
        return done;
      },
    ],
  });
  /** The screen in front, and the results that are open, which may lie below it. */
  const see = (currentRouteKey: string, ...open: string[]) =>
    dispatch(
      NavigationActions.navigationChanged({
        ...getState().navigation,
        routes: open.map((key) => ({ key, routeName: 'PayPointScanResultScreen' })),
        currentRouteKey,
      }),
    );
  const online = (isOn: boolean) => dispatch(NetworkStateActions.updateIsConnected(isOn));
  online(isConnected);
  return {
    sent,
    results,
    see,
    online,
    dispatch,
    waiting: () => getState().pointScan.waiting,
    scan: (show: (result: Route) => NavigationAction = (result) => reset([result])) =>
      dispatch(
        PointScanActions.codeScanned(
          (scan) => {
            results.push(scan);
            return show(navigate('PayPointScanResultScreen', { amount: 5, data: 'shop', scan }));
          },
          (scan) => ({ type: 'SENT', scan }),
        ),
      ),
  };
}

test('a scan sends once, however often its screen comes back; the same code scanned anew sends anew', () => {
  const { scan, see, online, sent, results } = start();
  scan();
  const [first = ''] = results;
  for (let visit = 0; visit < 10; visit++) {
    see('article', first);
    online(false);
    online(true);
    see(first, first);
  }
  expect(sent).toEqual([first]);
  scan();
  expect(sent).toEqual(results);
  expect(new Set(results).size).toBe(2);
});

test('offline it waits, also below another screen, until the member sees it again', () => {
  const { scan, see, online, sent, results } = start({ isConnected: false });
  scan();
  const [result = ''] = results;
  see('article', result);
  online(true);
  expect(sent).toEqual([]);
  see(result, result);
  expect(sent).toEqual([result]);
});

test('each of several scans waits for its own screen, and is withdrawn alone', () => {
  const { scan, see, online, sent, results, waiting } = start({ isConnected: false });
  for (let scans = 0; scans < 3; scans++) scan((result) => replace('scanner', result));
  const [lowest = '', middle = ''] = results;
  see(middle, lowest, middle);
  online(true);
  expect(sent).toEqual([middle]);
  expect(waiting()).toEqual([lowest]);
  see(lowest, lowest);
  expect(sent).toEqual([middle, lowest]);
});

test.each([
  ['closes its screen', ({ see }: ReturnType<typeof start>) => see('home')],
  [
    'signs out, and comes back',
    ({ dispatch }: ReturnType<typeof start>) => dispatch({ type: 'LOGOUT_SUCCESS' }),
  ],
])('who %s while it waits has withdrawn it', (_, leave) => {
  const app = start({ isConnected: false });
  app.scan();
  const [result = ''] = app.results;
  leave(app);
  app.see(result, result);
  app.online(true);
  expect(app.sent).toEqual([]);
});
