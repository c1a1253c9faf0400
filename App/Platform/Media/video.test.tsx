import { act, render } from '@testing-library/react-native';
import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { createSeededRandom } from '@/Store/createSeededRandom';
import { emitAppTouch } from '../Input/appTouch';
import { Video } from './video';

type Platform = 'android' | 'ios' | 'web';
type ViewProps = { onFullscreenEnter: () => void; onFullscreenExit: () => void };

/** Creates the state of the mocked phone and player for one sequence of user actions and player events. */
const createWorld = (platform: Platform, isAd: boolean, isLive: boolean) => ({
  platform,
  isAd,
  isLive,
  appState: 'active',
  /** False after the user has left the app. */
  isVisible: true,
  isHeld: false,
  isFullScreen: false,
  /** Native events that have not been delivered to JavaScript yet. */
  events: [] as (() => void)[],
  problems: [] as string[],
  player: undefined as MockPlayer | undefined,
  view: undefined as ViewProps | undefined,
});
let mockWorld = createWorld('android', false, false);
/** On Android, a full-screen video has a separate window. The app isn't notified when the user leaves it. */
const hasOwnWindow = () => mockWorld.platform === 'android' && mockWorld.isFullScreen;

const mockAppStateListeners = new Set<(state: string) => void>();
jest.mock('../appState', () => ({
  isInBackground: () => mockWorld.appState === 'background',
  isAppVisible: () => mockWorld.isVisible,
  onAppStateChange(listener: (state: string) => void) {
    mockAppStateListeners.add(listener);
    return () => mockAppStateListeners.delete(listener);
  },
}));
const changeAppState = (state: string) => {
  mockWorld.events.push(() => {
    mockWorld.appState = state;
    for (const listener of [...mockAppStateListeners]) listener(state);
  });
};

// Use "android" for the browser build, too, as it simulates an Android phone.
jest.mock('../os', () => ({
  get os() {
    return mockWorld.platform === 'ios' ? 'ios' : 'android';
  },
}));

/** Mocks the player of `expo-video`. Emits events in the same order as the library's native code. */
class MockPlayer {
  status = mockWorld.platform === 'web' ? 'idle' : 'loading';
  playing = false;
  currentTime = 0;
  duration = 60;
  isLive = mockWorld.isLive;
  muted = false;
  /** Whether playback was requested. The video plays as soon as it is ready. */
  isPlayRequested = false;
  isReady = false;
  hasLoaded = false;
  hasStarted = false;
  hasEnded = false;
  isStartedByHeadset = false;
  listeners = new Map<string, (event: object) => void>();

  addListener(name: string, listener: (event: object) => void) {
    this.listeners.set(name, listener);
    return { remove: () => this.listeners.delete(name) };
  }
  /** Changes properties of the player and emits the event. In browsers, the event comes first. */
  emit(name: string, event: object, change: Partial<MockPlayer> = {}) {
    const isWeb = mockWorld.platform === 'web';
    if (!isWeb) Object.assign(this, change);
    mockWorld.events.push(() => {
      this.listeners.get(name)?.(event);
      if (isWeb) Object.assign(this, change);
    });
  }
  isAudible = () => this.isReady && this.isPlayRequested;
  private reported = { status: this.status, isPlaying: false };
  update(status = this.reported.status) {
    const isPlaying = mockWorld.platform === 'web' ? this.isPlayRequested : this.isAudible();
    if (status !== this.reported.status) this.emit('statusChange', { status }, { status });
    if (isPlaying !== this.reported.isPlaying)
      this.emit('playingChange', { isPlaying }, { playing: isPlaying });
    this.reported = { status, isPlaying };
    this.hasStarted ||= this.isAudible();
    // The app can't prevent a headset from starting the video. It pauses the video afterwards.
    const canStart = mockWorld.isVisible || this.isStartedByHeadset;
    if (this.isAudible() && !canStart) mockWorld.problems.push('starts in the background');
  }

  play() {
    this.isPlayRequested = true;
    this.update();
  }
  pause() {
    this.isPlayRequested = false;
    this.isStartedByHeadset = false;
    this.update();
  }
  setReady(isReady: boolean) {
    this.isReady = isReady;
    // Some phones ignore `play()` if it was called before the video had loaded.
    if (isReady && !this.hasLoaded && mockWorld.platform === 'ios') this.isPlayRequested = false;
    this.hasLoaded ||= isReady;
    this.update(isReady ? 'readyToPlay' : 'loading');
  }
  end() {
    const { platform } = mockWorld;
    this.hasEnded = true;
    this.currentTime = this.duration;
    this.isPlayRequested = false;
    if (platform === 'android') {
      this.isReady = false;
      this.emit('playToEnd', {});
      this.update('idle');
    } else {
      this.update();
      this.emit('playToEnd', {});
    }
  }
  fail() {
    this.isReady = false;
    if (mockWorld.platform === 'android') Object.assign(this, { isLive: false, duration: 0 });
    this.update('error');
    this.emit('timeUpdate', { currentTime: 0 });
  }
}

const mockExpoVideo = {
  useVideoPlayer(_: string, setUp: (player: MockPlayer) => void) {
    const [player] = useState(() => {
      const created = new MockPlayer();
      setUp(created);
      return created;
    });
    mockWorld.player = player;
    return player;
  },
  VideoView({ ref, ...props }: ViewProps & { ref: Ref<object> }) {
    useImperativeHandle(ref, () => ({ exitFullscreen: async () => closeFullScreen() }));
    const first = useRef(props);
    useEffect(
      () => () => {
        if (mockWorld.isFullScreen) mockWorld.problems.push('leaves a black screen');
      },
      [],
    );
    useEffect(() => {
      // In browsers `expo-video` keeps the handlers of the first render.
      mockWorld.view = mockWorld.platform === 'web' ? first.current : props;
    });
    return null;
  },
};
jest.mock('expo-video', () => ({
  // A getter, as `Video` is imported before `mockExpoVideo` is defined.
  get useVideoPlayer() {
    return mockExpoVideo.useVideoPlayer;
  },
  get VideoView() {
    return mockExpoVideo.VideoView;
  },
}));

const openFullScreen = () => {
  mockWorld.isFullScreen = true;
  mockWorld.events.push(() => mockWorld.view?.onFullscreenEnter());
};
const closeFullScreen = () => {
  if (hasOwnWindow() && mockWorld.isVisible) changeAppState('active');
  mockWorld.events.push(() => {
    mockWorld.isFullScreen = false;
    mockWorld.view?.onFullscreenExit();
  });
};

const START_AT = 7;

/** What can happen to a video. Frequent steps are listed more than once. `cover`: another screen covers the video. */
const stepNames = [
  ...(['load', 'load', 'load', 'load', 'load', 'buffer', 'buffer', 'buffer', 'buffer'] as const),
  ...(['time', 'time', 'tapPlay', 'tapPlay', 'tapPlay', 'tapPause', 'tapPause', 'call'] as const),
  ...(['leave', 'leave', 'leave', 'leave', 'return', 'return', 'return', 'return'] as const),
  ...(['headset', 'headset', 'headset', 'controlCenter', 'controlCenter'] as const),
  ...(['cover', 'uncover', 'uncover', 'uncover'] as const),
  ...(['enlarge', 'enlarge', 'shrink', 'shrink', 'cancelPinch', 'end', 'fail'] as const),
];
type StepName = (typeof stepNames)[number];

/** Returns the first problem, if any. Skips impossible steps, so that any step can be removed from a sequence. */
async function findProblem(world: typeof mockWorld, sequence: readonly StepName[]) {
  mockWorld = world;
  const { platform, isAd, isLive, problems } = world;
  const reported: string[] = [];
  const expected: string[] = [];
  /** True if the video should play unless something prevents it, e.g. loading or an ad that covers the video. */
  let shouldPlay = true;
  let wasPlaying = false;
  let resumeAt = isLive ? 0 : START_AT;
  let hasFailed = false;
  /** True if the user has tapped play or pause while buffering. The player reports the tap once the video is ready. */
  let hasUnreportedTap = false;
  /** True if a phone call has paused an ad. The ad continues when the user returns to the app or uncovers the video. */
  let isInterrupted = false;
  let isReportedFullScreen = false;

  const createVideo = () => (
    <Video
      uri=""
      isMuted={false}
      startAt={START_AT}
      shouldPause={world.isHeld}
      hasControls={!isAd}
      isOnTop={isAd}
      onPlayingChange={(isPlaying) => reported.push(isPlaying ? 'play' : 'pause')}
      onTime={(time) => reported.push(`time ${time}`)}
      onFullScreen={(isFullScreen) => {
        if (isFullScreen === isReportedFullScreen) problems.push('reports full screen twice');
        isReportedFullScreen = isFullScreen;
      }}
      onEnd={() => reported.push('end')}
      onError={() => reported.push('error')}
    />
  );
  const { rerender, unmount } = await render(createVideo());
  const hold = (isHeld: boolean) => {
    world.isHeld = isHeld;
    isInterrupted = false;
    return rerender(createVideo());
  };
  const pauseForUser = (player: MockPlayer) => {
    shouldPlay = false;
    hasUnreportedTap = player.hasStarted && !player.isReady && !player.hasEnded;
  };

  const createSteps = (player: MockPlayer): Record<StepName, () => unknown> => {
    const hasVisibleControls = world.isVisible && !isAd && !world.isHeld;
    const canTap = hasVisibleControls && player.hasStarted;
    const emitTime = () => player.emit('timeUpdate', { currentTime: player.currentTime });
    return {
      load() {
        if (player.isReady || player.hasEnded) return;
        player.setReady(true);
        hasUnreportedTap = false;
      },
      buffer: () => player.isAudible() && player.setReady(false),
      time() {
        const isPlaying = player.isAudible() && player.currentTime < 50;
        if (isPlaying) {
          player.currentTime += 5;
          if (!isLive) resumeAt = player.currentTime;
          expected.push(`time ${player.currentTime}`);
        }
        if (isPlaying || !player.hasLoaded) emitTime();
      },
      tapPause() {
        if (!canTap || !player.isPlayRequested) return;
        pauseForUser(player);
        player.pause();
      },
      tapPlay() {
        if (!canTap || player.isPlayRequested) return;
        shouldPlay = true;
        hasUnreportedTap = !player.isReady && !player.hasEnded;
        if (player.hasEnded) {
          player.hasEnded = false;
          player.currentTime = 0;
          if (platform === 'android') {
            player.setReady(false);
            player.hasStarted = false;
          }
        }
        player.play();
      },
      call() {
        if (!world.isVisible || !player.isAudible()) return;
        shouldPlay = isAd;
        isInterrupted = isAd;
        player.pause();
        if (platform === 'ios') changeAppState('inactive');
      },
      leave() {
        if (!world.isVisible || platform === 'web') return;
        world.isVisible = false;
        if (player.hasStarted && !isAd && !world.isHeld) pauseForUser(player);
        if (platform === 'android' && !world.isFullScreen) changeAppState('background');
        if (platform === 'ios' || player.isAudible()) player.pause();
        if (platform === 'ios') changeAppState('background');
        // Android also emits the time while the video is buffering.
        if (hasOwnWindow()) emitTime();
      },
      return() {
        if (world.appState === 'active' || (hasOwnWindow() && world.isVisible)) return;
        world.isVisible = true;
        if (hasOwnWindow()) return closeFullScreen();
        if (hasUnreportedTap && wasPlaying) {
          expected.push('pause');
          wasPlaying = false;
        }
        // A headset may have started the video in the background. The player hasn't reported this yet.
        hasUnreportedTap = player.isPlayRequested && !isAd && !world.isHeld;
        shouldPlay ||= hasUnreportedTap;
        isInterrupted = false;
        changeAppState('active');
      },
      controlCenter() {
        if (platform !== 'ios' || !world.isVisible) return;
        isInterrupted = false;
        changeAppState('inactive');
        changeAppState('active');
      },
      headset() {
        if (world.isVisible || !player.hasLoaded || player.hasEnded) return;
        player.isStartedByHeadset = true;
        player.play();
        if (hasOwnWindow()) emitTime();
      },
      cover() {
        if (world.isHeld || hasUnreportedTap) return;
        if (!world.isFullScreen) world.events.push(emitAppTouch);
        return hold(true);
      },
      uncover() {
        // In the background, no other screen closes, but the ad before a video can end.
        if (world.isHeld && (world.isVisible || !player.hasStarted)) return hold(false);
      },
      enlarge() {
        if (!hasVisibleControls || world.isFullScreen || hasUnreportedTap) return;
        // On Android, a full-screen video puts the app in the background. Test both orders of the two events.
        const isBackgroundFirst = platform === 'android' && player.currentTime % 2 === 1;
        if (isBackgroundFirst) changeAppState('background');
        openFullScreen();
        if (platform === 'android' && !isBackgroundFirst) changeAppState('background');
      },
      shrink: () => world.isFullScreen && closeFullScreen(),
      cancelPinch() {
        if (platform !== 'ios' || !canTap || world.isFullScreen) return;
        world.events.push(() => world.view?.onFullscreenEnter(), emitAppTouch);
      },
      end() {
        if (!player.isAudible() || isLive) return;
        shouldPlay = false;
        wasPlaying = false;
        expected.push('end');
        player.end();
      },
      fail() {
        if (player.hasEnded || hasUnreportedTap) return;
        if (!player.hasLoaded || isAd || hasFailed) expected.push('error');
        hasFailed = true;
        wasPlaying = false;
        player.fail();
      },
    };
  };

  const check = (before: MockPlayer, player: MockPlayer) => {
    if (player !== before && player.currentTime !== resumeAt) return 'resumes elsewhere';
    if (isReportedFullScreen !== world.isFullScreen) return 'reports the wrong full screen';
    if (expected.at(-1) !== 'error' && !player.isReady && !player.hasEnded) return;
    const isPlaying = player.isAudible();
    const mayPlay = !world.isHeld && world.isVisible && !isInterrupted;
    if (isPlaying !== (player.isReady && shouldPlay && mayPlay))
      return isPlaying ? 'plays' : "doesn't play";
    if (isPlaying !== wasPlaying) expected.push(isPlaying ? 'play' : 'pause');
    wasPlaying = isPlaying;
    if (reported.join() !== expected.join()) return `reports ${reported}, not ${expected}`;
  };

  for (const step of sequence) {
    const { player } = world;
    if (!player || expected.at(-1) === 'error') break;
    await createSteps(player)[step]();
    for (let count = 0; world.events.length > 0 && problems.length === 0; count++) {
      const emit = world.events.shift();
      await act(async () => emit?.());
      if (count > 50) problems.push('never stops emitting events');
    }
    const problem = check(player, world.player ?? player);
    if (problem) problems.push(problem);
    if (problems.length > 0) break;
  }
  const [problem] = problems;
  await unmount();
  return problem;
}

test.each<[string, Platform, StepName[]]>([
  [
    'a headset cannot start a video in the background that was buffering when the user left',
    'android',
    ['load', 'buffer', 'leave', 'headset', 'load'],
  ],
  [
    'a replay continues after another screen has covered the video while it was loading',
    'android',
    ['load', 'end', 'tapPlay', 'cover', 'uncover', 'load'],
  ],
  [
    'a video that was paused while it was buffering stays paused after Control Center was open',
    'ios',
    ['load', 'buffer', 'tapPause', 'controlCenter', 'load'],
  ],
  [
    'a video that was paused while it was buffering stays paused when the user exits full screen',
    'android',
    ['load', 'enlarge', 'buffer', 'tapPause', 'shrink', 'load'],
  ],
  [
    'a video that is buffering in full screen does not start after the user has left the app',
    'android',
    ['load', 'enlarge', 'buffer', 'leave', 'load'],
  ],
])('%s', async (_, platform, sequence) => {
  expect(await findProblem(createWorld(platform, false, false), sequence)).toBeUndefined();
});

test.each<[Platform, string, boolean, boolean]>([
  ['android', 'a video', false, false],
  ['android', 'a live stream', false, true],
  ['android', 'an ad', true, false],
  ['ios', 'a video', false, false],
  ['ios', 'a live stream', false, true],
  ['ios', 'an ad', true, false],
  ['web', 'a video', false, false],
])('%s: %s does what the user expects in random sequences', async (platform, _, isAd, isLive) => {
  const find = (sequence: readonly StepName[]) =>
    findProblem(createWorld(platform, isAd, isLive), sequence);
  const random = createSeededRandom(42);
  const pick = () => stepNames[random(stepNames.length)] ?? 'load';
  const failing: StepName[][] = [];
  for (let count = 0; count < 100 && failing.length < 10; count++) {
    const sequence = Array.from({ length: 40 }, pick);
    if (await find(sequence)) failing.push(sequence);
  }
  for (const sequence of failing)
    for (let at = sequence.length - 1; at >= 0; at--)
      if (await find(sequence.toSpliced(at, 1))) sequence.splice(at, 1);
  const [shortest] = failing.sort((one, other) => one.length - other.length);
  if (shortest) throw new Error(`${shortest.join(', ')}: ${await find(shortest)}`);
});
