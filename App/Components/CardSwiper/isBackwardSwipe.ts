/** For cards in a loop. With two cards, the second always counts as the previous one. */
export function isBackwardSwipe(next: number, previous: number, last: number): boolean {
  if (previous === 0) return next === last;
  if (previous === last) return next !== 0;
  return next < previous;
}
