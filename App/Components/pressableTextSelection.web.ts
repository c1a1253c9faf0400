/**
 * A mouse often moves a little during a click. The browser would then select text and ignore the press. So
 * pressable text can't be selected, unless it is `selectable` or the caption of an image.
 */
const onSelectStart = (event: Event) => {
  const { target } = event;
  const element = target instanceof Text ? target.parentElement : target;
  if (!(element instanceof Element)) return;
  const { cursor, webkitUserSelect } = getComputedStyle(element);
  const isSelectable = webkitUserSelect === 'text' || element.closest('[role="img"]') !== null;
  if (cursor === 'pointer' && !isSelectable) event.preventDefault();
};

addEventListener('selectstart', onSelectStart);
