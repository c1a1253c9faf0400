/*
 * Checks that time in the background doesn't count towards the timeout of a preroll ad. The ad
 * loads from a mock but never starts, so only the timeout can call `onDone`.
 */
import { act, render, screen } from '@testing-library/react-native';
import { AppState } from 'react-native';
import { Provider } from 'react-redux';
import { loadPrerollAd } from '@/Ads/loadPrerollAd';
import { backend } from '@/Backend/feature';
import { i18n } from '@/I18n/feature';
import { pickSlices, startApp } from '@/Store/startApp';
import { Preroll } from './Preroll';

// A plain host element that never reports playback, which keeps the timeout running.
jest.mock('@/Platform/Media/video', () => ({ Video: 'Video' }));
jest.mock('@/Ads/loadPrerollAd');

const setAppState = (state: 'active' | 'background') =>
  act(() => {
    AppState.currentState = state;
    // Calls the listeners that the components registered with the mocked `AppState`.
    for (const [, listener] of jest.mocked(AppState.addEventListener).mock.calls) listener(state);
  });
const wait = (time: number) => act(() => jest.advanceTimersByTime(time));

test('the timeout of a loading ad restarts when the app returns from the background', async () => {
  jest
    .mocked(loadPrerollAd)
    .mockResolvedValue({ adId: '', url: '', duration: 15, trackingUrls: [] });
  const store = await startApp(pickSlices(backend, i18n));
  const onDone = jest.fn();
  jest.useFakeTimers();
  await render(
    <Provider store={store}>
      <Preroll
        vastUrl=""
        params={{}}
        isMuted={false}
        shouldPause={false}
        onStart={() => {}}
        onDone={onDone}
      />
    </Provider>,
  );
  // The ad has loaded, so the timeout that is running now is the one for its start.
  expect(screen.container.queryAll(({ type }) => type === 'Video')).toHaveLength(1);
  await setAppState('background');
  await wait(60_000);
  await setAppState('active');
  // 2 seconds are below the limit of 3. The second wait makes it 4.
  await wait(2000);
  expect(onDone).not.toHaveBeenCalled();
  await wait(2000);
  expect(onDone).toHaveBeenCalledTimes(1);
  jest.useRealTimers();
});
