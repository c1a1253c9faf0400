/*
 * Checks when the skip button of an ad becomes usable because the ad has stopped. A fake `Video`
 * lets the test report playing and stopping itself, while rerenders cover the ad and `AppState`
 * events send the app to the background. The steps build on each other, so their order matters.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { AppState } from 'react-native';
import { Provider } from 'react-redux';
import { i18n } from '@/I18n/feature';
import { pickSlices, startApp } from '@/Store/startApp';
import { VideoAdPlayer } from './VideoAdPlayer';

jest.mock('@/Platform/Media/video', () => ({ Video: 'Video' }));

// With 5, the button is there from the start but disabled. With `undefined`, it appears only once
// the ad counts as paused.
test.each([[5], [undefined]])(
  'an ad that the OS pauses can be skipped (skipAfter: %s), but not one that is covered or in the background',
  async (skipAfter) => {
    const store = await startApp(pickSlices(i18n));
    const onDone = jest.fn();
    const ad = { adId: '', url: '', duration: 15, skipAfter, trackingUrls: [] };
    const renderWith = (isHeld: boolean) => (
      <Provider store={store}>
        <VideoAdPlayer
          ad={ad}
          isMuted={false}
          shouldPause={isHeld}
          onStart={() => {}}
          onDone={onDone}
        />
      </Provider>
    );
    const { rerender } = await render(renderWith(false));
    const [video] = screen.container.queryAll(({ type }) => type === 'Video');
    const steps = {
      play: () => video?.props.onPlayingChange(true),
      stop: () => video?.props.onPlayingChange(false),
      cover: () => rerender(renderWith(true)),
      uncover: () => rerender(renderWith(false)),
      leave: () => setAppState('background'),
      return: () => setAppState('active'),
      wait: () => jest.advanceTimersByTime(1000),
    };
    const setAppState = (state: 'active' | 'background') => {
      AppState.currentState = state;
      for (const [, listener] of jest.mocked(AppState.addEventListener).mock.calls) listener(state);
    };
    const canSkip = async (...actions: (keyof typeof steps)[]) => {
      // Each step gets its own `act`, so that its effects start or clear the pause timer before
      // the next step.
      for (const step of actions) await act(steps[step]);
      return screen.queryByRole('button', { name: '略过', disabled: false }) !== null;
    };
    jest.useFakeTimers();
    // The wait passes while the ad is covered. Uncovering starts the 500 ms anew, and no time
    // follows.
    expect(await canSkip('play', 'cover', 'stop', 'wait', 'uncover')).toBe(false);
    // Leaving clears the timer that `stop` has started, and returning starts a new one.
    expect(await canSkip('play', 'stop', 'leave', 'wait', 'return')).toBe(false);
    expect(await canSkip('play', 'wait')).toBe(false);
    // One second in the foreground exceeds the 500 ms, so the countdown no longer matters.
    expect(await canSkip('stop', 'wait')).toBe(true);
    // Finds only the skip button, because the area that opens the ad has the role `link`.
    await fireEvent.press(screen.getByRole('button'));
    expect(onDone).toHaveBeenCalledTimes(1);
    jest.useRealTimers();
  },
);
