/**
 * Returns whether a swipe in a loop of cards went backward. With two cards, the indexes don't show the
 * direction, so a swipe to the second card always counts as backward.
 */
export function isBackwardSwipe(
  nextIndex: number,
  previousIndex: number,
  lastIndex: number,
): boolean {
  if (previousIndex === 0) return nextIndex === lastIndex;
  if (previousIndex === lastIndex) return nextIndex !== 0;
  return nextIndex < previousIndex;
}
