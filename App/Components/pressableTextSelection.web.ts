/**
 * Prevents the user from selecting pressable text, except image captions and `selectable` text. Otherwise a
 * click would select text if the mouse moves a little.
 */
const preventTextSelection = (event: Event) => {
  const { target } = event;
  const element = target instanceof Text ? target.parentElement : target;
  if (!(element instanceof Element)) return;
  const { cursor, webkitUserSelect } = getComputedStyle(element);
  const isSelectable = webkitUserSelect === 'text' || element.closest('[role="img"]') !== null;
  if (cursor === 'pointer' && !isSelectable) event.preventDefault();
};

addEventListener('selectstart', preventTextSelection);
