/** In milliseconds: what has not moved for so long is at rest. */
const PAUSE = 120;

// Older Safaris don't tell when pages, cards and lists have come to rest.
if (!('onscrollend' in window)) {
  /** What moves, each with the timer that ends it; there is none while a finger draws it. */
  const moving = new Map<Node, number | undefined>();
  let touched: readonly EventTarget[] = [];

  const end = (scroller: Node) => {
    moving.delete(scroller);
    scroller.dispatchEvent(new Event('scrollend'));
  };
  const wait = (scroller: Node) => {
    clearTimeout(moving.get(scroller));
    const isDrawn = touched.some((one) => one instanceof Node && scroller.contains(one));
    moving.set(scroller, isDrawn ? undefined : window.setTimeout(end, PAUSE, scroller));
  };
  const feel = ({ touches }: TouchEvent) => {
    touched = Array.from(touches, ({ target }) => target);
    for (const [scroller, timer] of moving) if (timer === undefined) wait(scroller);
  };

  const settings = { capture: true, passive: true };
  addEventListener('scroll', ({ target }) => target instanceof Node && wait(target), settings);
  addEventListener('touchstart', feel, settings);
  addEventListener('touchend', feel, settings);
  addEventListener('touchcancel', feel, settings);
}
