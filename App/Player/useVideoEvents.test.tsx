/*
 * Mounts `useVideoEvents` without a player and calls its callbacks the way a video would. Events
 * for tracking and for the parent are collected in separate lists, because stopping and unmounting
 * treat the two differently. Mounting the same video ID again shows which position was stored.
 */
import { renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { navigation } from '@/Navigation/feature';
import { createAppStore } from '@/Store/createAppStore';
import { useVideoEvents } from './useVideoEvents';

const { slices = [] } = navigation;
/**
 * Shared by all cases, so the route key stays the same and a second mount finds the position
 * stored by the first.
 */
const store = createAppStore({ slices, sagas: [] });
const wrapper = ({ children }: { children: ReactNode }) => (
  <Provider store={store}>{children}</Provider>
);

/** Plays a video up to second 12. `tracked` contains only the events after that. */
async function playVideo(videoId: string, isLive = false) {
  const player = await load(videoId);
  const { videoProps } = player;
  videoProps.onPlayingChange(true, { time: videoProps.startAt, isLive });
  videoProps.onTime(12);
  // Empties the array in place, as `track` keeps pushing to this one.
  player.tracked.length = 0;
  return player;
}

async function load(videoId: string) {
  const notified: string[] = [];
  const tracked: string[] = [];
  const player = await renderHook(
    () =>
      useVideoEvents({
        videoId,
        isKnownLive: false,
        track: (type, { time, live } = {}) => tracked.push(`${type} ${live ? 'live' : time}`),
        notifyParent: (type) => notified.push(type),
      }),
    { wrapper },
  );
  return { ...player, ...player.result.current, notified, tracked };
}
type Player = Awaited<ReturnType<typeof playVideo>>;

// `onEnd` already tracks `Stop 15` after `VideoEnd 15`, so unmounting adds no second `Stop`. Ended
// and live videos store 0.
test.each<[string, boolean, (player: Player) => void, string[], number]>([
  ['a playing video', false, () => {}, ['Stop 12'], 12],
  [
    'a paused video',
    false,
    ({ videoProps }) => videoProps.onPlayingChange(false, { time: 13, isLive: false }),
    ['Pause 13', 'Stop 13'],
    13,
  ],
  ['a video that another one has stopped', false, ({ stop }) => stop(), ['Stop 12'], 12],
  [
    'a video that has ended',
    false,
    ({ videoProps }) => videoProps.onEnd({ time: 15, isLive: false }),
    ['VideoEnd 15', 'Stop 15'],
    0,
  ],
  ['a live stream', true, () => {}, ['Stop live'], 0],
])(
  'unmounting %s sends a Stop event and stores the position',
  async (name, isLive, act, expected, startAt) => {
    const player = await playVideo(name, isLive);
    act(player);
    // Unmounting may track a `Stop` event, but must not notify the parent.
    const { length } = player.notified;
    await player.unmount();
    expect(player.notified).toHaveLength(length);
    expect(player.tracked).toEqual(expected);
    expect((await playVideo(name)).videoProps.startAt).toBe(startAt);
  },
);

// The parent still has to receive `Stop`, because it unmounts the player on that event.
test('a video that is stopped before it has started sends no event', async () => {
  const { stop, notified, tracked } = await load('waits for its ad');
  stop();
  expect(notified).toEqual(['Stop']);
  expect(tracked).toEqual([]);
});
