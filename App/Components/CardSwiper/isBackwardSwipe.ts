/**
 * Returns whether a swipe in a loop of cards went backward. With two cards, every swipe to the second one
 * counts as backward.
 */
export function isBackwardSwipe(next: number, previous: number, last: number): boolean {
  if (previous === 0) return next === last;
  if (previous === last) return next !== 0;
  return next < previous;
}
