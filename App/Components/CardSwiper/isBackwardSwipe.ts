/**
 * Returns whether the user swiped backward in a loop of cards.
 * If there are only two cards, a swipe to the second card always counts as backward.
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
