/*
 * Plays sequences of page loads and network changes against usePageLoads and counts how often the
 * page begins anew. The network state lives in a real store, so each change reaches the hook
 * through its selector. Fake timers let a minute pass at once.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { combineReducers, createStore } from 'redux';
import { NetworkState, NetworkStateActions } from '@/Backend/NetworkStateRedux';
import { usePageLoads } from './usePageLoads';

beforeEach(() => void jest.useFakeTimers());
afterEach(() => void jest.useRealTimers());

const chart = '<iframe src="https://charts.example/tide"></iframe>';
/**
 * Nothing here counts as external: the namespace and the link target are no src attributes, and
 * the image's src holds its own data.
 */
const table =
  '<svg xmlns="http://www.w3.org/2000/svg"/><img src="data:image/png;base64,"><a href="/b">';

type Step = 'loads' | 'offline' | 'online' | 'a minute';

// In the second row the network goes right after onLoad, within the 2000 ms limit, so the load
// doesn't count as whole. In the third a minute lies between, and the chart stays.
test.each<[string, number, string, Step[]]>([
  ['a chart on its way', 1, chart, ['offline', 'online']],
  ['a chart whose failure came first', 1, chart, ['loads', 'offline', 'online']],
  ['a chart that has come', 0, chart, ['loads', 'a minute', 'offline', 'loads', 'online']],
  ['a chart opened without a network', 1, chart, ['offline', 'loads', 'a minute', 'online']],
  ['a chart in two tunnels', 2, chart, ['offline', 'online', 'a minute', 'offline', 'online']],
  ['a post', 1, '<script async src=//posts.example/a.js></script>', ['offline', 'online']],
  ['a page that brings all along', 0, table, ['offline', 'online']],
])('%s begins anew with the network: %i', async (_, loads, html, steps) => {
  const store = createStore(combineReducers({ networkState: NetworkState.reducer }));
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={store}>{children}</Provider>
  );
  const { result } = await renderHook(() => usePageLoads(html), { wrapper });
  const connect = (isConnected: boolean) =>
    store.dispatch(NetworkStateActions.updateIsConnected(isConnected));
  // The result is read at each step, because onLoad is created anew with every render and holds
  // that render's network state.
  const take: Record<Step, () => unknown> = {
    loads: () => result.current.onLoad(),
    offline: () => connect(false),
    online: () => connect(true),
    'a minute': () => jest.advanceTimersByTime(60_000),
  };
  for (const step of steps) {
    const before = result.current.loads;
    await act(async () => void take[step]());
    // Nothing is tried while there is no network.
    if (step !== 'online' && step !== 'a minute') expect(result.current.loads).toBe(before);
  }
  // Leaves time for a retry that waits on a timer before the final count.
  await act(async () => void take['a minute']());
  expect(result.current.loads).toBe(loads);
});
