/** In milliseconds. Scrolling has ended if there was no scroll event for this long. */
const SCROLL_END_DELAY = 120;

// Older Safari versions have no `scrollend` event.
if (!('onscrollend' in window)) {
  /** The timer of each scrolling element's `scrollend` event. Undefined while a finger touches the element. */
  const scrolling = new Map<Node, number | undefined>();
  let touchedTargets: readonly EventTarget[] = [];

  const end = (scroller: Node) => {
    scrolling.delete(scroller);
    scroller.dispatchEvent(new Event('scrollend'));
  };
  const scheduleEnd = (scroller: Node) => {
    clearTimeout(scrolling.get(scroller));
    const isDragged = touchedTargets.some((one) => one instanceof Node && scroller.contains(one));
    scrolling.set(
      scroller,
      isDragged ? undefined : window.setTimeout(end, SCROLL_END_DELAY, scroller),
    );
  };
  const updateTouches = ({ touches }: TouchEvent) => {
    touchedTargets = Array.from(touches, ({ target }) => target);
    for (const [scroller, timer] of scrolling) if (timer === undefined) scheduleEnd(scroller);
  };

  const listenerOptions = { capture: true, passive: true };
  addEventListener(
    'scroll',
    ({ target }) => target instanceof Node && scheduleEnd(target),
    listenerOptions,
  );
  addEventListener('touchstart', updateTouches, listenerOptions);
  addEventListener('touchend', updateTouches, listenerOptions);
  addEventListener('touchcancel', updateTouches, listenerOptions);
}
