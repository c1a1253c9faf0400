/*
 * Checks when useReloadOnReconnect changes its reload key, by playing loads, network changes and
 * waiting time in a given order. Network changes are dispatched to a real store, and time moves
 * only when a step or the end of the test advances the fake timers. The final key must equal the
 * number of reloads in the table.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { combineReducers, createStore } from 'redux';
import { NetworkState, NetworkStateActions } from '@/Backend/NetworkStateRedux';
import { useReloadOnReconnect } from './useReloadOnReconnect';

beforeEach(() => void jest.useFakeTimers());
afterEach(() => void jest.useRealTimers());

const chart = '<iframe src="https://charts.example/tide"></iframe>';
/**
 * Has URLs of three kinds that must not cause a reload: a namespace, inline image data and a link
 * target.
 */
const table =
  '<svg xmlns="http://www.w3.org/2000/svg"/><img src="data:image/png;base64,"><a href="/b">';

type Step = 'loads' | 'offline' | 'online' | 'a minute';

// Timing separates two similar rows: going offline right after onLoad expects one reload, going
// offline a minute after it expects none. The row with two offline periods never calls onLoad, so
// each reconnection adds a reload.
test.each<[string, number, string, Step[]]>([
  ['a loading chart', 1, chart, ['offline', 'online']],
  ['a chart that failed just before the app was offline', 1, chart, ['loads', 'offline', 'online']],
  ['a loaded chart', 0, chart, ['loads', 'a minute', 'offline', 'loads', 'online']],
  ['a chart opened offline', 1, chart, ['offline', 'loads', 'a minute', 'online']],
  [
    'a chart that is offline twice',
    2,
    chart,
    ['offline', 'online', 'a minute', 'offline', 'online'],
  ],
  [
    'an embedded post',
    1,
    '<script async src=//posts.example/a.js></script>',
    ['offline', 'online'],
  ],
  ['a page without external resources', 0, table, ['offline', 'online']],
])('%s is reloaded %i times', async (_, loads, html, steps) => {
  const store = createStore(combineReducers({ networkState: NetworkState.reducer }));
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={store}>{children}</Provider>
  );
  const { result } = await renderHook(() => useReloadOnReconnect(html), { wrapper });
  const connect = (isConnected: boolean) =>
    store.dispatch(NetworkStateActions.updateIsConnected(isConnected));
  const perform: Record<Step, () => unknown> = {
    // Looked up when the step runs, so that the callback of the latest render is called.
    loads: () => result.current.onLoad(),
    offline: () => connect(false),
    online: () => connect(true),
    'a minute': () => jest.advanceTimersByTime(60_000),
  };
  for (const step of steps) {
    // Taken before each step, so a reload is blamed on the step that caused it.
    const before = result.current.reloadKey;
    await act(async () => void perform[step]());
    // The page must not reload while the device is offline.
    if (step !== 'online' && step !== 'a minute') expect(result.current.reloadKey).toBe(before);
  }
  // Gives a delayed reload time to happen, and would also reveal one too many.
  await act(async () => void perform['a minute']());
  expect(result.current.reloadKey).toBe(loads);
});
