import { isBackwardSwipe } from './isBackwardSwipe';

test.each([
  // Of four cards, from one to another.
  [0, 1, 3, false],
  [1, 0, 3, true],
  [2, 1, 3, true],
  // Round the ends.
  [3, 0, 3, false],
  [0, 3, 3, true],
  // Of two, the second is always the one before.
  [0, 1, 1, true],
  [1, 0, 1, false],
])(
  'a swipe from card %i to %i, the last being %i, goes back: %s',
  (previous, next, last, isBack) => {
    expect(isBackwardSwipe(next, previous, last)).toBe(isBack);
  },
);
