import { suppressNextClick } from '../suppressDragClicks.web';

/** In pixels. Smaller movements are clicks. */
const DRAG_THRESHOLD = 8;
/** A drag by more than this fraction of the page width moves to the next page. */
const TURN_THRESHOLD = 0.1;
/** In milliseconds. */
const SNAP_DURATION = 300;
/** In pixels. The maximum height of a video's controls in all browsers. */
const VIDEO_CONTROLS_HEIGHT = 80;

/** Lets the user drag pages with the mouse, one at a time. */
export function enableMouseDrag(
  pages: HTMLElement,
  onGrabChange: (isGrabbed: boolean, scrollLeft: number) => void,
): () => void {
  const controller = new AbortController();
  let start: { x: number; y: number; left: number; width: number } | undefined;
  /** A gesture that starts vertically is ignored until the mouse is released. */
  let gesture: 'pending' | 'dragging' | 'ignored' = 'pending';
  let direction = 0;
  let nextStep = 0;

  const scrollPages = (left: number) => {
    // Disable snapping, otherwise the browser would snap back to a page at each step.
    pages.style.scrollSnapType = 'none';
    pages.scrollLeft = left;
  };

  const press = (event: PointerEvent) => {
    const { pointerType, button, clientX: x, clientY: y } = event;
    if (pointerType !== 'mouse' || button !== 0 || isOnVideoControls(event)) return;
    cancelAnimationFrame(nextStep);
    const isMoving = isBetweenPages(pages);
    // A mouse press stops pages that are still moving, as a touch does.
    if (isMoving) scrollPages(pages.scrollLeft);
    else pages.style.scrollSnapType = '';
    // Prevent the drag from selecting text. Firefox would scroll along with the selection.
    pages.style.userSelect = 'none';
    onGrabChange(true, pages.scrollLeft);
    start = { x, y, left: pages.scrollLeft, width: pages.offsetWidth };
    gesture = isMoving ? 'dragging' : 'pending';
    direction = 0;
  };

  const move = ({ buttons, pointerId, clientX, clientY }: PointerEvent) => {
    if (!start) return;
    // No button is pressed: the user has released the mouse over an iframe, so the app missed the `pointerup` event.
    if (buttons === 0) return release();
    const distance = start.x - clientX;
    if (gesture === 'pending') {
      if (Math.max(Math.abs(distance), Math.abs(clientY - start.y)) < DRAG_THRESHOLD) return;
      gesture = Math.abs(distance) < DRAG_THRESHOLD ? 'ignored' : 'dragging';
    }
    if (gesture === 'ignored') return;
    // Keep receiving events while the mouse is over the iframe of an ad.
    pages.setPointerCapture(pointerId);
    direction = distance || direction;
    const { left, width } = start;
    const pageLeft = Math.round(left / width) * width;
    // Stop one pixel before the next page, because the pager would select that page before the mouse is released.
    const maxDistance = width - 1;
    scrollPages(
      Math.max(pageLeft - maxDistance, Math.min(left + distance, pageLeft + maxDistance)),
    );
  };

  const release = () => {
    if (!start) return;
    const { width } = start;
    start = undefined;
    pages.style.userSelect = '';
    onGrabChange(false, pages.scrollLeft);
    if (gesture !== 'pending') suppressNextClick();
    if (gesture !== 'dragging') return;
    const ahead = Math.sign(direction) * (0.5 - TURN_THRESHOLD);
    snapTo(Math.round(pages.scrollLeft / width + ahead) * width);
  };

  /** Scrolls step by step, because browsers ignore a smooth scroll right after they have stopped another scroll. */
  const snapTo = (target: number) => {
    const distance = pages.scrollLeft - target;
    let startTime: number | undefined;
    const step = (time: number) => {
      startTime ??= time;
      const left = distance * Math.max(0, 1 - (time - startTime) / SNAP_DURATION) ** 3;
      const hasArrived = Math.abs(left) < 2;
      scrollPages(hasArrived ? target : target + left);
      if (hasArrived) pages.style.scrollSnapType = '';
      else nextStep = requestAnimationFrame(step);
    };
    nextStep = requestAnimationFrame(step);
  };

  const { signal } = controller;
  pages.addEventListener('pointerdown', press, { signal });
  window.addEventListener('pointermove', move, { signal });
  window.addEventListener('pointerup', release, { signal });
  window.addEventListener('pointercancel', release, { signal });
  return () => {
    controller.abort();
    cancelAnimationFrame(nextStep);
    Object.assign(pages.style, { scrollSnapType: '', userSelect: '' });
  };
}

const isBetweenPages = ({ scrollLeft, offsetWidth }: HTMLElement) =>
  Math.abs(scrollLeft - Math.round(scrollLeft / offsetWidth) * offsetWidth) >= 1;

/** Returns whether the user pressed the controls of a video. */
const isOnVideoControls = ({ target, clientY }: PointerEvent) =>
  target instanceof HTMLVideoElement &&
  target.controls &&
  target.getBoundingClientRect().bottom - clientY < VIDEO_CONTROLS_HEIGHT;
