/*
 * Tests the hook with a real network reducer, because it reads `isConnected` from the store. One
 * page runs through a first load, a new beginning and a mount without a network, and the heights
 * stored by one step are the starting point of the next.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { combineReducers, createStore } from 'redux';
import { NetworkState, NetworkStateActions } from '@/Backend/NetworkStateRedux';
import { usePageHeight } from './usePageHeight';

test('a page that comes again, or without a network, leaves the text below where it is', async () => {
  const store = createStore(combineReducers({ networkState: NetworkState.reducer }));
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={store}>{children}</Provider>
  );
  const open = (loads: number) =>
    renderHook((props: { loads: number }) => usePageHeight('<img>', 0, props.loads), {
      initialProps: { loads },
      wrapper,
    });
  // Reassigned after the second mount. `hear` reads `result` when it is called, so it follows the
  // new hook.
  let { result, rerender, unmount } = await open(0);
  const hear = async (...told: (number | 'loaded')[]) => {
    const heights: number[] = [];
    for (const one of told) {
      await act(() => {
        if (one === 'loaded') result.current.tellLoaded();
        else result.current.tellHeight(one);
      });
      heights.push(result.current.height);
    }
    return heights;
  };
  expect(await hear(20, 300, 'loaded', 200)).toEqual([20, 300, 300, 200]);
  await rerender({ loads: 1 });
  // After a new beginning, even "loaded" doesn't let the height drop from 200 to 20. Only 250
  // changes it.
  expect(await hear(20, 'loaded', 250)).toEqual([200, 200, 250]);

  await unmount();
  store.dispatch(NetworkStateActions.updateIsConnected(false));
  ({ result, rerender, unmount } = await open(0));
  // "loaded" doesn't count while disconnected, so 20 can't replace the stored 250. Growing still
  // works, up to the cap.
  expect(await hear(20, 'loaded', 30_000_000)).toEqual([250, 250, 10_000]);
});
