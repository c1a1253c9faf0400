/** Prevents a click on pressable text from selecting the text if the mouse moves a little. */
const preventTextSelection = (event: Event) => {
  const { target } = event;
  const element = target instanceof Text ? target.parentElement : target;
  if (!(element instanceof Element)) return;
  const { cursor, webkitUserSelect } = getComputedStyle(element);
  // The user can still select `selectable` text and image captions.
  const isSelectable = webkitUserSelect === 'text' || element.closest('[role="img"]') !== null;
  if (cursor === 'pointer' && !isSelectable) event.preventDefault();
};

addEventListener('selectstart', preventTextSelection);
