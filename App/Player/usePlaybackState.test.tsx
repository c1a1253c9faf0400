/*
 * Drives a rendered `VideoPlayer` through short scripts of user actions and outside changes, and
 * checks after each step what the user would see. The players, the visibility observer, the alert
 * and the audio check are mocked, while the Redux store and the playback logic are real. Each
 * table row holds its steps and the expected states in one string, so the run rebuilds that string
 * from what it observes and compares the two.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { backend } from '@/Backend/feature';
import { NetworkStateActions } from '@/Backend/NetworkStateRedux';
import { i18n } from '@/I18n/feature';
import { pickSlices, startApp } from '@/Store/startApp';
import { player } from './feature';
import type { PlayerProps, VideoPlayerProps } from './playerProps';
import { VideoPlayer } from './VideoPlayer';
import { VideoSettingActions } from './VideoSettingRedux';

type Listener = (isInside: boolean) => void;
/**
 * Holds a listener while something observes visibility, so its size shows whether the video waits
 * to become visible. The `mock` prefix lets the hoisted `jest.mock` factory refer to it.
 */
const mockListeners = new Set<Listener>();
jest.mock('@/Platform/Display/fullVisibility', () => ({
  observeFullVisibility(_: unknown, listener: Listener) {
    mockListeners.add(listener);
    return () => mockListeners.delete(listener);
  },
}));
// A string as a component renders a host element of type `Player`, which `getVisibleView` finds
// along with its props.
jest.mock('./LazyVideoPlayer', () => ({ LazyVideoPlayer: 'Player' }));
jest.mock('./YouTubePlayer', () => ({ YouTubePlayer: 'Player' }));
jest.mock('@/Platform/Dialogs/alert', () => ({ showAlert: jest.fn() }));

const inText = { isAutoPlayComponent: true };
const atTop = { isAutoPlayComponent: true, autoplayTrigger: 'pageOpen' } as const;
/**
 * With the trigger `none`, visibility isn't observed, so a video in the stage `waiting` still
 * reads as `thumbnail` here.
 */
const inLoadingArticle = { isAutoPlayComponent: true, autoplayTrigger: 'none' } as const;
const ofYouTube = { isAutoPlayComponent: true, type: 'youtube' };
const inIssue = {};

const mockIsVideoAudible = jest.fn(() => false);
// The arrow function reads `mockIsVideoAudible` only when it is called. The factory itself runs
// during the imports, before that constant has its value.
jest.mock('./audioFocus', () => ({ isAnyVideoAudible: () => mockIsVideoAudible() }));

beforeEach(() => AsyncStorage.clear());
afterEach(() => void jest.useRealTimers());

/** Returns the state of the video. In the state `waiting`, the video starts automatically when it becomes visible. */
function getVisibleView() {
  const [player] = screen.container.queryAll(({ type }) => type === 'Player');
  if (!player) return mockListeners.size > 0 ? 'waiting' : 'thumbnail';
  const { sound, isVisible }: Partial<PlayerProps> = player.props;
  // Autoplay sets the sound to `auto` or `off`, and both read as `muted`.
  return isVisible && sound === 'on' ? 'audible' : 'muted';
}

// Columns: name, props, autoplay setting (`null` if the user hasn't chosen yet) and script. In
// `open waiting, tap audible`, the steps are `open` and `tap`, and the other words are the states
// expected after them.
test.each<[string, VideoPlayerProps, boolean | null, string]>([
  [
    'in a text',
    inText,
    true,
    'open waiting, becomeVisible muted, leave thumbnail, return waiting, becomeVisible muted',
  ],
  [
    'at the top of a page',
    atTop,
    true,
    'open muted, leave thumbnail, return waiting, becomeVisible muted',
  ],
  ['at the top of a page that is not focused yet', atTop, true, 'mount thumbnail, return muted'],
  [
    'of an article that is still loading',
    inLoadingArticle,
    true,
    'open thumbnail, articleLoads muted',
  ],
  [
    'started by a tap before its article has loaded',
    inLoadingArticle,
    true,
    'open thumbnail, tap audible, articleLoads audible',
  ],
  [
    'partly outside the screen',
    inText,
    true,
    'open waiting, tap audible, leave thumbnail, return waiting',
  ],
  [
    'with autoplay turned off',
    inText,
    false,
    'open thumbnail, tap audible, leave thumbnail, return thumbnail',
  ],
  [
    'without Wi-Fi',
    inText,
    true,
    'open waiting, loseWifi waiting, becomeVisible thumbnail, findWifi thumbnail',
  ],
  [
    'in an issue',
    inIssue,
    true,
    'open thumbnail, tap audible, leave thumbnail, return waiting, becomeVisible audible',
  ],
  [
    'in an issue, while another video is audible',
    inIssue,
    true,
    'open thumbnail, tap audible, leave thumbnail, return waiting, playOther waiting, becomeVisible thumbnail',
  ],
  [
    'that the user scrolls past',
    inText,
    true,
    'open waiting, scrollPast waiting, becomeVisible muted',
  ],
  ['of YouTube', ofYouTube, true, 'open thumbnail, tap audible, leave thumbnail, return thumbnail'],
  [
    'before the user has chosen a setting',
    inText,
    null,
    'open waiting, becomeVisible thumbnail, choose muted',
  ],
  [
    'started by a tap before the user has chosen a setting',
    inText,
    null,
    'open waiting, tap audible, choose audible',
  ],
  [
    'that ends before the user has chosen a setting',
    inText,
    null,
    'open waiting, tap audible, end thumbnail, choose thumbnail',
  ],
])('a video %s', async (_, video, isAllowed, steps) => {
  const store = await startApp(pickSlices(backend, i18n, player));
  const { dispatch } = store;
  // Must come before rendering, or the visibility delay would run on the real clock.
  jest.useFakeTimers();
  // `playOther` changes this return value for the following cases too, so each case resets it.
  mockIsVideoAudible.mockReturnValue(false);
  const setInView = async (isInside: boolean, time: number) => {
    await act(() => {
      for (const listener of mockListeners) listener(isInside);
    });
    // Needs its own `act`, because the timer is set in an effect that has run only when the first
    // `act` ends. 1000 ms exceed the required 300 ms. The 200 ms of `scrollPast` don't, and
    // leaving the view then clears the timer.
    await act(() => jest.advanceTimersByTime(time));
  };
  const connect = (type: string) => dispatch(NetworkStateActions.updateConnectionType(type, ''));
  connect('wifi');
  if (isAllowed !== null) dispatch(VideoSettingActions.toggleAutoPlayAndCellular(isAllowed, false));
  let props = { videoId: 'tide', ...video };
  const renderWith = (changes: VideoPlayerProps) => {
    // Changes add up: after `open`, `articleLoads` changes only the trigger, and `canPlay` stays
    // true.
    props = { ...props, ...changes };
    return (
      <Provider store={store}>
        <VideoPlayer {...props} />
      </Provider>
    );
  };
  const runStep: Record<string, () => unknown> = {
    mount: () => render(renderWith({ canPlay: false })),
    open: () => render(renderWith({ canPlay: true })),
    leave: () => screen.rerender(renderWith({ canPlay: false })),
    return: () => screen.rerender(renderWith({ canPlay: true })),
    articleLoads: () => screen.rerender(renderWith({ autoplayTrigger: 'pageOpen' })),
    becomeVisible: () => setInView(true, 1000),
    scrollPast: async () => {
      await setInView(true, 200);
      await setInView(false, 1000);
    },
    // Causes no render, so the state stays `waiting`. The new answer counts once the video is due
    // to resume.
    playOther: () => mockIsVideoAudible.mockReturnValue(true),
    tap: () => fireEvent.press(screen.getByRole('button')),
    end: () =>
      act(() =>
        screen.container.queryAll(({ type }) => type === 'Player')[0]?.props.onVideoStopped(),
      ),
    choose: () => act(() => dispatch(VideoSettingActions.toggleAutoPlayAndCellular(true, false))),
    loseWifi: () => act(() => connect('cellular')),
    findWifi: () => act(() => connect('wifi')),
  };
  const states = [];
  for (const step of steps.split(', ').map((one) => one.split(' ')[0] ?? '')) {
    await runStep[step]?.();
    states.push(`${step} ${getVisibleView()}`);
  }
  expect(states.join(', ')).toBe(steps);
});
