/**
 * A mouse slips while it clicks, and would mark a letter: then the press is none. So it marks no text that can be
 * pressed, unless that is `selectable` or stands below a picture, where it is read.
 */
const judge = (marking: Event) => {
  const { target } = marking;
  const element = target instanceof Text ? target.parentElement : target;
  if (!(element instanceof Element)) return;
  const { cursor, webkitUserSelect } = getComputedStyle(element);
  const isRead = webkitUserSelect === 'text' || element.closest('[role="img"]') !== null;
  if (cursor === 'pointer' && !isRead) marking.preventDefault();
};

addEventListener('selectstart', judge);
