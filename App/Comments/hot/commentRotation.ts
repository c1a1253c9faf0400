import { Animated } from 'react-native';
import { nativeDriver } from '@/Platform/Display/nativeDriver';

/** From one turn to the next, in milliseconds; the move is a part of it. */
export const ROTATION_INTERVAL = 3000;
const ANIMATION_DURATION = 500;

/**
 * Turns the comments of all cards of a carousel at once. So the card that stands twice in the swiper
 * shows the same comment in both places.
 */
export function createCommentRotation() {
  /** Comes from one whole number to the next during a move. */
  const position = new Animated.Value(0);
  let step = 0;
  const listeners = new Set<() => void>();

  const showNext = () =>
    Animated.timing(position, {
      toValue: step + 1,
      duration: ANIMATION_DURATION,
      ...nativeDriver,
    }).start(({ finished }) => {
      if (!finished) return;
      step += 1;
      for (const listener of listeners) listener();
    });

  return {
    position,
    showNext,
    /** How many moves have ended. */
    getStep: () => step,
    subscribe(listener: () => void) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
  };
}

export type CommentRotation = ReturnType<typeof createCommentRotation>;

/** The entry that shows after so many turns. */
export const getEntryAtStep = <Entry>(step: number, entries: readonly Entry[]): Entry | undefined =>
  entries[step % entries.length];
