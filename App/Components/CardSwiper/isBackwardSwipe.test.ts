import { isBackwardSwipe } from './isBackwardSwipe';

test.each([
  // Swipes between four cards.
  [0, 1, 3, false],
  [1, 0, 3, true],
  [2, 1, 3, true],
  // Swipes past the first or last card.
  [3, 0, 3, false],
  [0, 3, 3, true],
  // With two cards, a swipe to the second one always counts as backward.
  [0, 1, 1, true],
  [1, 0, 1, false],
])('a swipe from card %i to %i of 0-%i is backward: %s', (previous, next, last, isBack) => {
  expect(isBackwardSwipe(next, previous, last)).toBe(isBack);
});
