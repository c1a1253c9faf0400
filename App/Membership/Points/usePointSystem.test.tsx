import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { App, AppActions } from '@/Backend/AppRedux';
import { navigate } from '@/Navigation/actions';
import { createAppStore } from '@/Store/createAppStore';
import { usePointSystem } from './usePointSystem';

beforeEach(() => void jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

async function open() {
  const moves: unknown[] = [];
  const store = createAppStore({
    slices: [App],
    workers: [],
    middlewares: [
      () => (next) => (action) => {
        if ((action as { type: string }).type === navigate.type) moves.push(action);
        return next(action);
      },
    ],
  });
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={store}>{children}</Provider>
  );
  const { result } = await renderHook(usePointSystem, { wrapper });
  return {
    moves,
    isOn: () => result.current,
    configure: (isPointSystemEnable: boolean) =>
      act(() => store.dispatch(AppActions.loadAppConfigSuccess({ isPointSystemEnable }))),
    pass: (time: number) => act(() => jest.advanceTimersByTime(time)),
  };
}

test('a first start waits for the configuration, but not for ever', async () => {
  const late = await open();
  await late.pass(9000);
  await late.configure(true);
  expect(late.isOn()).toBe(true);
  // Whoever is paying is not thrown out.
  await late.configure(false);
  await late.pass(20_000);
  expect([late.isOn(), late.moves]).toEqual([true, []]);

  const off = await open();
  await off.configure(false);
  await off.pass(0);
  const never = await open();
  await never.pass(10_000);
  expect([off.moves, never.moves]).toEqual([[navigate('Main')], [navigate('Main')]]);
});
