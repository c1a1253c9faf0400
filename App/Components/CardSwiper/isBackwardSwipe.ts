/**
 * Returns whether the user swiped backward in a loop of cards. If there are only two cards, both directions lead to the
 * same card. A swipe to the second card then counts as backward, and a swipe to the first card as forward.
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
