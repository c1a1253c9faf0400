import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { Ref } from 'react';
import { AppState } from 'react-native';
import { Video } from './video';

jest.mock('../os', () => ({ os: 'android' }));
const mockListeners = new Map<string, (event: object) => void>();
const mockPlayer = {
  status: 'readyToPlay',
  playing: false,
  currentTime: 3,
  duration: 60,
  isLive: false,
  play: jest.fn(),
  pause: jest.fn(),
  addListener(name: string, listener: (event: object) => void) {
    mockListeners.set(name, listener);
    return { remove: () => {} };
  },
};
const mockExitFullscreen = jest.fn(async () => {});
jest.mock('expo-video', () => ({
  useVideoPlayer: () => mockPlayer,
  VideoView({ ref, ...props }: { ref: Ref<object> }) {
    const { useImperativeHandle } = jest.requireActual('react');
    const { View } = jest.requireActual('react-native');
    useImperativeHandle(ref, () => ({ exitFullscreen: mockExitFullscreen }));
    return <View testID="film" {...props} />;
  },
}));

const onError = jest.fn();
const onPlayingChange = jest.fn();
const show = async (hasControls = true) => {
  const nothing = () => {};
  await render(
    <Video
      uri=""
      isMuted={false}
      hasControls={hasControls}
      onPlayingChange={onPlayingChange}
      onTime={nothing}
      onEnd={nothing}
      onError={onError}
    />,
  );
};
const tell = (name: string, event: object) => act(async () => mockListeners.get(name)?.(event));
const fail = () => tell('statusChange', { status: 'error' });
/** As phones tell of it: what the film is doing holds before they say so. */
const turn = async (status: string, playing: boolean) => {
  mockPlayer.playing = playing;
  await tell('statusChange', { status });
  await tell('playingChange', { isPlaying: playing });
};

/** The reader leaves the app, or is back. */
const turnApp = (state: 'active' | 'background') =>
  act(() => {
    AppState.currentState = state;
    for (const [, hear] of jest.mocked(AppState.addEventListener).mock.calls) hear(state);
  });

beforeEach(() => {
  AppState.currentState = 'active';
  jest.clearAllMocks();
  Object.assign(mockPlayer, {
    status: 'readyToPlay',
    playing: false,
    currentTime: 3,
    isLive: false,
  });
});

test.each([
  ['without controls goes on', false, 1],
  ['that the reader can let go on himself waits for him', true, 0],
])('back in the app, a film %s', async (_, hasControls, plays) => {
  await show(hasControls);
  await tell('playingChange', { isPlaying: true });
  await turnApp('background');
  await tell('playingChange', { isPlaying: false });
  mockPlayer.play.mockClear();
  await turnApp('active');
  expect(mockPlayer.play).toHaveBeenCalledTimes(plays);
});

test.each([
  ['still loads', 0],
  ['waits for more of it', 1],
])('a film that %s as the reader leaves the app is silent until he is back', async (_, starts) => {
  mockPlayer.status = 'loading';
  await show();
  for (let count = 0; count < starts; count++) await turn('readyToPlay', true);
  await turn('loading', false);
  mockPlayer.play.mockClear();
  await turnApp('background');
  expect(mockPlayer.pause).toHaveBeenCalled();
  await turn('readyToPlay', false);
  expect(mockPlayer.play).not.toHaveBeenCalled();
  await turnApp('active');
  expect(mockPlayer.play).toHaveBeenCalled();
  await turn('readyToPlay', true);
  expect(onPlayingChange.mock.calls).toEqual([[true, expect.anything()]]);
});

test('a film that he has stopped while it waited, which phones do not tell, is still stopped when he is back', async () => {
  await show();
  await turn('readyToPlay', true);
  await turn('loading', false);
  await fireEvent(screen.getByTestId('film'), 'touchEnd');
  await turnApp('background');
  await turn('readyToPlay', false);
  mockPlayer.play.mockClear();
  await turnApp('active');
  expect(mockPlayer.play).not.toHaveBeenCalled();
  expect(onPlayingChange).toHaveBeenLastCalledWith(false, expect.anything());
});

test('a film that he has started once more, and that still loads as he leaves, goes on when he is back', async () => {
  await show();
  await turn('readyToPlay', true);
  await tell('playToEnd', {});
  await turn('idle', false);
  await turn('loading', false);
  await turnApp('background');
  mockPlayer.play.mockClear();
  await turnApp('active');
  expect(mockPlayer.play).toHaveBeenCalled();
});

test('a film that begins while nobody sees it, as by a headset, is stopped', async () => {
  await show();
  await turn('readyToPlay', true);
  await turnApp('background');
  await turn('readyToPlay', false);
  onPlayingChange.mockClear();
  await turn('readyToPlay', true);
  expect(mockPlayer.pause).toHaveBeenCalled();
  expect(onPlayingChange).not.toHaveBeenCalled();
});

test("a film that fills an Android's screen loads on behind the app's back", async () => {
  mockPlayer.status = 'loading';
  await show();
  await fireEvent(screen.getByTestId('film'), 'fullscreenEnter');
  await turnApp('background');
  expect(mockPlayer.pause).not.toHaveBeenCalled();
  await fireEvent(screen.getByTestId('film'), 'fullscreenExit');
  expect(mockPlayer.pause).toHaveBeenCalled();
});

test('a film that waits for more of it is not said to stop', async () => {
  await show();
  await turn('readyToPlay', true);
  await turn('loading', false);
  await turn('readyToPlay', true);
  expect(onPlayingChange.mock.calls).toEqual([[true, expect.anything()]]);
});

test('a film that is seen a second time is said to play, also where Android calls it idle in between', async () => {
  await show();
  await turn('readyToPlay', true);
  await tell('playToEnd', {});
  await turn('idle', false);
  await turn('readyToPlay', true);
  expect(onPlayingChange.mock.calls.map(([isPlaying]) => isPlaying)).toEqual([true, true]);
});

test.each([
  ['goes on where it was', { isPlaying: true }, {}, 12, true],
  ['waits where the reader has stopped it', { isPlaying: false }, {}, 12, false],
  ['goes on with what a stream shows by now', { isPlaying: true }, { isLive: true }, 0, true],
])('a film that fails is loaded anew and %s', async (_, last, kind, time, isPlaying) => {
  Object.assign(mockPlayer, kind);
  await show();
  await tell('playingChange', { isPlaying: true });
  await tell('timeUpdate', { currentTime: 12 });
  await tell('playingChange', last);
  mockPlayer.currentTime = 0;
  mockPlayer.play.mockClear();
  await fail();
  expect(mockPlayer.currentTime).toBe(time);
  expect(mockPlayer.play.mock.calls.length > 0).toBe(isPlaying);
  expect(onError).not.toHaveBeenCalled();
  await fail();
  expect(onError).toHaveBeenCalledTimes(1);
});

test('a film that never comes has failed at once', async () => {
  mockPlayer.status = 'loading';
  await show();
  await fail();
  expect(onError).toHaveBeenCalledTimes(1);
});

test('a film that fails in full screen leaves that first', async () => {
  mockPlayer.status = 'loading';
  await show();
  await fireEvent(screen.getByTestId('film'), 'fullscreenEnter');
  await fail();
  expect(mockExitFullscreen).toHaveBeenCalledTimes(1);
  expect(onError).not.toHaveBeenCalled();
  await fireEvent(screen.getByTestId('film'), 'fullscreenExit');
  expect(onError).toHaveBeenCalledTimes(1);
});
