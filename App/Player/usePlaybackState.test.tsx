import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { backend } from '@/Backend/feature';
import { NetworkStateActions } from '@/Backend/NetworkStateRedux';
import { i18n } from '@/I18n/feature';
import { startApp, withSlicesOnly } from '@/Store/startApp';
import { player } from './feature';
import type { PlayerProps, VideoPlayerProps } from './playerProps';
import { VideoPlayer } from './VideoPlayer';
import { VideoSettingActions } from './VideoSettingRedux';

type Tell = (isInside: boolean) => void;
const mockWatching = new Set<Tell>();
jest.mock('@/Platform/Display/fullVisibility', () => ({
  observeFullVisibility(_: unknown, tell: Tell) {
    mockWatching.add(tell);
    return () => mockWatching.delete(tell);
  },
}));
jest.mock('./LazyVideoPlayer', () => ({ LazyVideoPlayer: 'Player' }));
jest.mock('./YouTubePlayer', () => ({ YouTubePlayer: 'Player' }));
jest.mock('@/Platform/Dialogs/alert', () => ({ showAlert: jest.fn() }));

const inText = { isAutoPlayComponent: true };
const onTop = { isAutoPlayComponent: true, starts: 'pageOpen' } as const;
const onItsWay = { isAutoPlayComponent: true, starts: 'none' } as const;
const ofYouTube = { isAutoPlayComponent: true, type: 'youtube' };
const inIssue = {};

const mockIsVideoAudible = jest.fn(() => false);
jest.mock('./audioFocus', () => ({ isVideoAudible: () => mockIsVideoAudible() }));

beforeEach(() => AsyncStorage.clear());
afterEach(() => void jest.useRealTimers());

/** What the reader sees of a film. One that `waits` looks whether he is at it. */
function shown() {
  const [film] = screen.container.queryAll(({ type }) => type === 'Player');
  if (!film) return mockWatching.size > 0 ? 'waits' : 'still';
  const { sound, isSeen }: Partial<PlayerProps> = film.props;
  return isSeen && sound === 'on' ? 'heard' : 'silent';
}

test.each<[string, VideoPlayerProps, boolean | null, string]>([
  ['in a text', inText, true, 'open waits, reach silent, leave still, return waits, reach silent'],
  ['on top', onTop, true, 'open silent, leave still, return waits, reach silent'],
  ['on top of the next page', onTop, true, 'draw still, return silent'],
  ['of an article on its way', onItsWay, true, 'open still, arrive silent'],
  ['started before its article', onItsWay, true, 'open still, tap heard, arrive heard'],
  ['cut off by the edge', inText, true, 'open waits, tap heard, leave still, return waits'],
  ['where none may start', inText, false, 'open still, tap heard, leave still, return still'],
  ['reached on the road', inText, true, 'open waits, loseWifi waits, reach still, findWifi still'],
  ['in an issue', inIssue, true, 'open still, tap heard, leave still, return waits, reach heard'],
  [
    'in an issue, above another that is heard by now',
    inIssue,
    true,
    'open still, tap heard, leave still, return waits, hear waits, reach still',
  ],
  ['flicked past', inText, true, 'open waits, pass waits, reach silent'],
  ['of YouTube', ofYouTube, true, 'open still, tap heard, leave still, return still'],
  ['before the answer', inText, null, 'open waits, reach still, answer silent'],
  ['started before the answer', inText, null, 'open waits, tap heard, answer heard'],
  ['over before the answer', inText, null, 'open waits, tap heard, end still, answer still'],
])('a film %s', async (_, film, isAllowed, story) => {
  const store = await startApp(withSlicesOnly(backend, i18n, player));
  const { dispatch } = store;
  jest.useFakeTimers();
  mockIsVideoAudible.mockReturnValue(false);
  const look = async (isInside: boolean, time: number) => {
    await act(() => {
      for (const tell of mockWatching) tell(isInside);
    });
    await act(() => jest.advanceTimersByTime(time));
  };
  const connect = (type: string) => dispatch(NetworkStateActions.updateConnectionType(type, ''));
  connect('wifi');
  if (isAllowed !== null) dispatch(VideoSettingActions.toggleAutoPlayAndCellular(isAllowed, false));
  let props = { videoId: 'tide', ...film };
  const draw = (changes: VideoPlayerProps) => {
    props = { ...props, ...changes };
    return (
      <Provider store={store}>
        <VideoPlayer {...props} />
      </Provider>
    );
  };
  const steps: Record<string, () => unknown> = {
    draw: () => render(draw({ canPlay: false })),
    open: () => render(draw({ canPlay: true })),
    leave: () => screen.rerender(draw({ canPlay: false })),
    return: () => screen.rerender(draw({ canPlay: true })),
    arrive: () => screen.rerender(draw({ autoplayTrigger: 'pageOpen' })),
    reach: () => look(true, 1000),
    pass: async () => {
      await look(true, 200);
      await look(false, 1000);
    },
    hear: () => mockIsVideoAudible.mockReturnValue(true),
    tap: () => fireEvent.press(screen.getByRole('button')),
    end: () =>
      act(() =>
        screen.container.queryAll(({ type }) => type === 'Player')[0]?.props.onVideoStopped(),
      ),
    answer: () => act(() => dispatch(VideoSettingActions.toggleAutoPlayAndCellular(true, false))),
    loseWifi: () => act(() => connect('cellular')),
    findWifi: () => act(() => connect('wifi')),
  };
  const seen = [];
  for (const step of story.split(', ').map((one) => one.split(' ')[0] ?? '')) {
    await steps[step]?.();
    seen.push(`${step} ${shown()}`);
  }
  expect(seen.join(', ')).toBe(story);
});
