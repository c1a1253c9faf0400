/*
 * Runs `useEpisode` in a real store with fake timers, to check how the app config and the timeout
 * together start the request. The config enables programmes only after the timeout has already
 * caused a load, and this must not cause a second one.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { AppActions } from '@/Backend/AppRedux';
import { createFakeServer } from '@/Backend/createFakeServer';
import { backend } from '@/Backend/feature';
import { pickSlices, startApp } from '@/Store/startApp';
import { video } from '../feature';
import { useEpisode } from './useEpisode';

beforeEach(() => void jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('if programmes stay disabled, an episode opened from a link loads after 10 seconds, and only once', async () => {
  const server = createFakeServer(() => ({ body: { title: '灯塔' } }));
  const app = await startApp(pickSlices(backend), video);
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={app}>{children}</Provider>
  );
  const { result } = await renderHook(() => useEpisode('7001'), { wrapper });
  const advance = (time: number) => act(() => jest.advanceTimersByTimeAsync(time));
  // Stops one millisecond before the timeout of 10,000, so the next step of 1 shows the exact
  // limit.
  await advance(9999);
  expect(server.requests).toHaveLength(0);
  await advance(1);
  expect(result.current.episode?.title).toBe('灯塔');

  const isOn = { video: { ott: { isTabEnabled: true } } };
  await act(() => app.dispatch(AppActions.loadAppConfigSuccess(isOn)));
  // Waits a full timeout again, so a timer that was started anew would show up as a second
  // request.
  await advance(10_000);
  expect(server.requests).toHaveLength(1);
});
