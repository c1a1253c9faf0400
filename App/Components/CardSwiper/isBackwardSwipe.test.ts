import { isBackwardSwipe } from './isBackwardSwipe';

test.each([
  // Each row: previous index, next index, last index, whether the swipe is backward.
  [0, 1, 3, false],
  [1, 0, 3, true],
  [2, 1, 3, true],
  // Swipes from the last card on to the first one, and from the first card back to the last one.
  [3, 0, 3, false],
  [0, 3, 3, true],
  // With two cards, a swipe from the first to the second card always counts as backward.
  [0, 1, 1, true],
  [1, 0, 1, false],
])('a swipe from card %i to %i of 0-%i is backward: %s', (previous, next, last, isBack) => {
  expect(isBackwardSwipe(next, previous, last)).toBe(isBack);
});
