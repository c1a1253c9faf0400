import { isBackwardSwipe } from './isBackwardSwipe';

test.each([
  // Between four cards.
  [0, 1, 3, false],
  [1, 0, 3, true],
  [2, 1, 3, true],
  // Past the ends.
  [3, 0, 3, false],
  [0, 3, 3, true],
  // With two cards, the second is always the previous one.
  [0, 1, 1, true],
  [1, 0, 1, false],
])('a swipe from card %i to %i of 0-%i is backward: %s', (previous, next, last, isBack) => {
  expect(isBackwardSwipe(next, previous, last)).toBe(isBack);
});
