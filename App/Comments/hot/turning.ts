import { Animated } from 'react-native';
import { nativeDriver } from '@/Platform/Display/nativeDriver';

/** From one turn to the next, in milliseconds; the move is a part of it. */
export const PERIOD = 3000;
const MOVE = 500;

/**
 * Turns the comments of all cards of a carousel at once. So the card that stands twice in the swiper
 * shows the same comment in both places.
 */
export function createTurning() {
  /** Comes from one whole number to the next during a move. */
  const position = new Animated.Value(0);
  let turns = 0;
  const listeners = new Set<() => void>();

  const turn = () =>
    Animated.timing(position, { toValue: turns + 1, duration: MOVE, ...nativeDriver }).start(
      ({ finished }) => {
        if (!finished) return;
        turns += 1;
        for (const listener of listeners) listener();
      },
    );

  return {
    position,
    turn,
    /** How many moves have ended. */
    getTurns: () => turns,
    subscribe(listener: () => void) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
  };
}

export type Turning = ReturnType<typeof createTurning>;

/** The entry that shows after so many turns. */
export const entryAfter = <Entry>(turns: number, entries: readonly Entry[]): Entry | undefined =>
  entries[turns % entries.length];
