/**
 * Prevents the selection of pressable text, unless it is `selectable` or the caption of an image. A mouse
 * often moves a little during a click, and the browser would select text instead of firing a click event.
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
