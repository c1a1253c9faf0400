/*
 * Checks whether a stopped film plays again once the app is active. The fake player keeps its
 * listeners by event name, so the test can send events itself.
 */
import { act, render } from '@testing-library/react-native';
import { AppState } from 'react-native';
import { Video } from './video';

const mockListeners = new Map<string, (event: object) => void>();
const mockPlayer = {
  status: 'readyToPlay',
  currentTime: 3,
  duration: 60,
  isLive: false,
  play: jest.fn(),
  pause: () => {},
  addListener(name: string, listener: (event: object) => void) {
    mockListeners.set(name, listener);
    return { remove: () => {} };
  },
};
jest.mock('expo-video', () => ({ useVideoPlayer: () => mockPlayer, VideoView: () => null }));

test.each([
  ['without controls goes on', false, 1],
  ['that the reader can let go on himself waits for him', true, 0],
])('back in the app, a film %s', async (_, hasControls, plays) => {
  const listen = jest.spyOn(AppState, 'addEventListener');
  const nothing = () => {};
  await render(
    <Video
      uri=""
      isMuted={false}
      hasControls={hasControls}
      onPlayingChange={nothing}
      onTime={nothing}
      onEnd={nothing}
      onError={nothing}
    />,
  );
  const play = (isPlaying: boolean) => mockListeners.get('playingChange')?.({ isPlaying });
  play(true);
  // With controls, this stop clears `isWanted` in `Video`, so the return brings 0 plays. Without
  // them it stays true, which brings 1.
  play(false);
  // Forgets the plays from mounting, so that only those after the return count.
  mockPlayer.play.mockClear();
  await act(async () => listen.mock.lastCall?.[1]('active'));
  expect(mockPlayer.play).toHaveBeenCalledTimes(plays);
});
