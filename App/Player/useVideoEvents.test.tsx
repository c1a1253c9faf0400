import { renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { navigation } from '@/Navigation/feature';
import { createAppStore } from '@/Store/createAppStore';
import { useVideoEvents } from './useVideoEvents';

const { slices = [] } = navigation;
const store = createAppStore({ slices, sagas: [] });
const wrapper = ({ children }: { children: ReactNode }) => (
  <Provider store={store}>{children}</Provider>
);

/** A player of a film that has played until a second, as its owner and the reports hear of it from then on. */
async function play(videoId: string, isLive = false) {
  const player = await load(videoId);
  const { film } = player;
  film.onPlayingChange(true, { time: film.startAt, isLive });
  film.onTime(12);
  player.reported.length = 0;
  return player;
}

async function load(videoId: string) {
  const told: string[] = [];
  const reported: string[] = [];
  const player = await renderHook(
    () =>
      useVideoEvents({
        videoId,
        isSaidLive: false,
        report: (type, { time, live } = {}) => reported.push(`${type} ${live ? 'live' : time}`),
        inform: (type) => told.push(type),
      }),
    { wrapper },
  );
  return { ...player, ...player.result.current, told, reported };
}
type Player = Awaited<ReturnType<typeof play>>;

test.each<[string, boolean, (player: Player) => void, string[], number]>([
  ['that plays', false, () => {}, ['Stop 12'], 12],
  [
    'that he had stopped',
    false,
    ({ film }) => film.onPlayingChange(false, { time: 13, isLive: false }),
    ['Pause 13', 'Stop 13'],
    13,
  ],
  ['that another one has stopped', false, ({ stop }) => stop(), ['Stop 12'], 12],
  [
    'that was over',
    false,
    ({ film }) => film.onEnd({ time: 15, isLive: false }),
    ['VideoEnd 15', 'Stop 15'],
    0,
  ],
  ['that is a stream', true, () => {}, ['Stop live'], 0],
])(
  'of a film %s, its reader leaves a report and his place',
  async (name, isLive, act, expected, startAt) => {
    const player = await play(name, isLive);
    act(player);
    const { length } = player.told;
    await player.unmount();
    expect(player.told).toHaveLength(length);
    expect(player.reported).toEqual(expected);
    expect((await play(name)).film.startAt).toBe(startAt);
  },
);

test('a film that another one stops before it has begun goes without a report', async () => {
  const { stop, told, reported } = await load('behind its ad');
  stop();
  expect(told).toEqual(['Stop']);
  expect(reported).toEqual([]);
});
