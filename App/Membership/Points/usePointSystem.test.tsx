/*
 * Runs `usePointSystem` in a store that has only the `App` slice, and checks when it navigates to
 * the main screen. A middleware collects the navigation actions, and fake timers make the waiting
 * time pass at once. `open` returns small helpers that change the configuration, the clock or the
 * render, so that the tests read as a sequence of events.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { App, AppActions } from '@/Backend/AppRedux';
import { navigate } from '@/Navigation/actions';
import { useIsScreenFocused } from '@/Navigation/useIsScreenFocused';
import { createAppStore } from '@/Store/createAppStore';
import { usePointSystem } from './usePointSystem';

jest.mock('@/Navigation/useIsScreenFocused', () => ({ useIsScreenFocused: jest.fn() }));
const seen = (isSeen: boolean) => jest.mocked(useIsScreenFocused).mockReturnValue(isSeen);

beforeEach(() => {
  jest.useFakeTimers();
  seen(true);
});
afterEach(() => jest.useRealTimers());

async function open() {
  const moves: unknown[] = [];
  const store = createAppStore({
    slices: [App],
    sagas: [],
    middlewares: [
      () => (next) => (action) => {
        if ((action as { type: string }).type === navigate.type) moves.push(action);
        // The action is passed on after it is recorded, since the configuration actions go through
        // this middleware too and must reach the slice.
        return next(action);
      },
    ],
  });
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={store}>{children}</Provider>
  );
  const { result, rerender } = await renderHook(usePointSystem, { wrapper });
  return {
    moves,
    isOn: () => result.current,
    // A changed mock value doesn't cause a render, so a test has to ask for one.
    look: () => rerender(undefined),
    configure: (isPointSystemEnable: boolean) =>
      act(() => store.dispatch(AppActions.loadAppConfigSuccess({ isPointSystemEnable }))),
    pass: (time: number) => act(() => jest.advanceTimersByTime(time)),
  };
}

// The hook waits 10,000 ms for a configuration. The first case gets one after 9000 ms, which
// cancels the pending navigation. The second learns at once that points are off and needs no
// waiting, and the third never gets a configuration and leaves when the time is up.
test('a first start waits for the configuration, but not for ever', async () => {
  const late = await open();
  await late.pass(9000);
  await late.configure(true);
  expect([late.isOn(), late.moves]).toEqual([true, []]);

  const off = await open();
  await off.configure(false);
  // The navigation is scheduled with a delay of 0 ms, so the fake clock still has to run once.
  await off.pass(0);
  const never = await open();
  await never.pass(10_000);
  expect([off.moves, never.moves]).toEqual([[navigate('Main')], [navigate('Main')]]);
});

test('points that are switched off close when the member is back from paying', async () => {
  const { configure, pass, look, moves } = await open();
  await configure(true);
  seen(false);
  await configure(false);
  await pass(20_000);
  expect(moves).toEqual([]);
  seen(true);
  await look();
  await pass(0);
  expect(moves).toEqual([navigate('Main')]);
});
