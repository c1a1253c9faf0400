import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { AppState } from 'react-native';
import { Provider } from 'react-redux';
import { i18n } from '@/I18n/feature';
import { startApp, withSlicesOnly } from '@/Store/startApp';
import { VideoAdPlayer } from './VideoAdPlayer';

jest.mock('@/Platform/Media/video', () => ({ Video: 'Video' }));

test.each([[5], [undefined]])(
  'an ad that the phone stops can be skipped, be it in its time (%s) or never, and none that only waits',
  async (skipAfter) => {
    const store = await startApp(withSlicesOnly(i18n));
    const onDone = jest.fn();
    const ad = { adId: '', url: '', duration: 15, skipAfter, trackingUrls: [] };
    const draw = (isHeld: boolean) => (
      <Provider store={store}>
        <VideoAdPlayer ad={ad} isMuted={false} isHeld={isHeld} onStart={() => {}} onDone={onDone} />
      </Provider>
    );
    const { rerender } = await render(draw(false));
    const [film] = screen.container.queryAll(({ type }) => type === 'Video');
    const steps = {
      play: () => film?.props.onPlayingChange(true),
      stop: () => film?.props.onPlayingChange(false),
      cover: () => rerender(draw(true)),
      uncover: () => rerender(draw(false)),
      leave: () => turnApp('background'),
      return: () => turnApp('active'),
      wait: () => jest.advanceTimersByTime(1000),
    };
    const turnApp = (state: 'active' | 'background') => {
      AppState.currentState = state;
      for (const [, hear] of jest.mocked(AppState.addEventListener).mock.calls) hear(state);
    };
    const canSkip = async (...story: (keyof typeof steps)[]) => {
      for (const step of story) await act(steps[step]);
      return screen.queryByRole('button', { name: '略过', disabled: false }) !== null;
    };
    jest.useFakeTimers();
    expect(await canSkip('play', 'cover', 'stop', 'wait', 'uncover')).toBe(false);
    expect(await canSkip('play', 'stop', 'leave', 'wait', 'return')).toBe(false);
    expect(await canSkip('play', 'wait')).toBe(false);
    expect(await canSkip('stop', 'wait')).toBe(true);
    await fireEvent.press(screen.getByRole('button'));
    expect(onDone).toHaveBeenCalledTimes(1);
    jest.useRealTimers();
  },
);
