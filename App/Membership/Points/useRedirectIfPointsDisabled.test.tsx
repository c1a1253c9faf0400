/*
 * Tests when `useRedirectIfPointsDisabled` leaves the screen, using a store with only the `App`
 * slice, fake timers and a mocked focus. A middleware records the navigation actions in
 * `navigations`, which the tests compare with the expected redirects. `start` creates a new store
 * and hook for each case, but all cases in a test share the same fake clock and the same focus
 * value.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { App, AppActions } from '@/Backend/AppRedux';
import { navigate } from '@/Navigation/actions';
import { useIsScreenFocused } from '@/Navigation/useIsScreenFocused';
import { createAppStore } from '@/Store/createAppStore';
import { useRedirectIfPointsDisabled } from './useRedirectIfPointsDisabled';

// The focus is mocked because the hook is rendered without any navigation around it.
jest.mock('@/Navigation/useIsScreenFocused', () => ({ useIsScreenFocused: jest.fn() }));
const setIsFocused = (isFocused: boolean) =>
  jest.mocked(useIsScreenFocused).mockReturnValue(isFocused);

beforeEach(() => {
  jest.useFakeTimers();
  setIsFocused(true);
});
afterEach(() => jest.useRealTimers());

async function start() {
  const navigations: unknown[] = [];
  const store = createAppStore({
    slices: [App],
    sagas: [],
    middlewares: [
      () => (next) => (action) => {
        if ((action as { type: string }).type === navigate.type) navigations.push(action);
        return next(action);
      },
    ],
  });
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={store}>{children}</Provider>
  );
  const { result, rerender } = await renderHook(useRedirectIfPointsDisabled, { wrapper });
  return {
    navigations,
    isEnabled: () => result.current,
    // Needed after `setIsFocused`: the mock returns the new value only when the hook renders
    // again.
    rerender: () => rerender(undefined),
    loadConfig: (isPointSystemEnable: boolean) =>
      act(() => store.dispatch(AppActions.loadAppConfigSuccess({ isPointSystemEnable }))),
    advanceTime: (time: number) => act(() => jest.advanceTimersByTime(time)),
  };
}

// The config timeout is 10,000 ms. A config that enables points after 9000 ms cancels the
// redirect, one that disables them redirects without a wait, and without any config the redirect
// comes when the timeout ends.
test('waits for the app config, then goes home if points are disabled or the config never loads', async () => {
  const late = await start();
  await late.advanceTime(9000);
  await late.loadConfig(true);
  expect([late.isEnabled(), late.navigations]).toEqual([true, []]);

  const off = await start();
  await off.loadConfig(false);
  await off.advanceTime(0);
  const never = await start();
  await never.advanceTime(10_000);
  expect([off.navigations, never.navigations]).toEqual([[navigate('Main')], [navigate('Main')]]);
});

test('if points are disabled while another screen covers this one, goes home when the user returns', async () => {
  const { loadConfig, advanceTime, rerender, navigations } = await start();
  await loadConfig(true);
  // The focus has to change before the config does. Otherwise the render caused by the config
  // would still see a focused screen and schedule the redirect.
  setIsFocused(false);
  await loadConfig(false);
  // Twice the config timeout, which shows that no timer is running while the screen is covered.
  await advanceTime(20_000);
  expect(navigations).toEqual([]);
  setIsFocused(true);
  await rerender();
  await advanceTime(0);
  expect(navigations).toEqual([navigate('Main')]);
});
