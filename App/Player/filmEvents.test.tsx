/*
 * Checks what `useFilmEvents` leaves behind when a film unmounts: the reports, and the second at
 * which the same film starts next time. `play` mounts the hook, starts the film and moves it to
 * second 12. Each case then acts on that player and unmounts it, before a second `play` with the
 * same ID reads the new `startAt`.
 */
import { renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { navigation } from '@/Navigation/feature';
import { createAppStore } from '@/Store/createAppStore';
import { useFilmEvents } from './useFilmEvents';

const { slices = [] } = navigation;
const store = createAppStore({ slices, workers: [] });
const wrapper = ({ children }: { children: ReactNode }) => (
  <Provider store={store}>{children}</Provider>
);

/** A player of a film that has played until a second, as its owner and the reports hear of it. */
async function play(videoId: string, isLive = false) {
  const told: string[] = [];
  const reported: string[] = [];
  const player = await renderHook(
    () =>
      useFilmEvents({
        videoId,
        isSaidLive: false,
        tell: (type) => told.push(type),
        report: (type, { time, live } = {}) => reported.push(`${type} ${live ? 'live' : time}`),
      }),
    { wrapper },
  );
  const { film, stop } = player.result.current;
  film.onPlayingChange(true, { time: film.startAt, isLive });
  film.onTime(12);
  return { ...player, film, stop, told, reported };
}
type Player = Awaited<ReturnType<typeof play>>;

test.each<[string, boolean, (player: Player) => void, string[], number]>([
  ['that plays', false, () => {}, ['Stop 12'], 12],
  [
    'that he had stopped',
    false,
    ({ film }) => film.onPlayingChange(false, { time: 13, isLive: false }),
    ['Stop 13'],
    13,
  ],
  ['that another one has stopped', false, ({ stop }) => stop(), [], 12],
  ['that was over', false, ({ film }) => film.onEnd({ time: 15, isLive: false }), [], 0],
  ['that is a stream', true, () => {}, ['Stop live'], 0],
])(
  'of a film %s, its reader leaves a report and his place',
  async (name, isLive, act, expected, startAt) => {
    // The case name doubles as the video ID, so the cases can share one store without sharing a
    // place.
    const player = await play(name, isLive);
    act(player);
    // Counted before the unmount, which may add a report but must tell the owner nothing more.
    const { length } = player.told;
    await player.unmount();
    expect(player.told).toHaveLength(length);
    expect(player.reported).toEqual(expected);
    // A stream starts at 0 again, although it also received `onTime(12)`.
    expect((await play(name)).film.startAt).toBe(startAt);
  },
);
