import { Animated } from 'react-native';
import { nativeDriver } from '@/Platform/Display/nativeDriver';

/** The time between two comments in milliseconds, including the animation. */
export const SWITCH_INTERVAL = 3000;
const ANIMATION_DURATION = 500;

/** Switches all cards at the same time. Two copies of a card in a carousel must show the same comment. */
export function createCommentSlideshow() {
  /** How many times the cards have switched. Animated from one whole number to the next. */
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
    /** How many times the cards have switched. Pass this to `getEntryAtStep` for the visible comment. */
    getStep: () => step,
    subscribe(listener: () => void) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
  };
}

export type CommentSlideshow = ReturnType<typeof createCommentSlideshow>;

/** Returns the visible entry after a number of switches (`step`). The first entry follows the last one. */
export const getEntryAtStep = <Entry>(step: number, entries: readonly Entry[]): Entry | undefined =>
  entries[step % entries.length];
