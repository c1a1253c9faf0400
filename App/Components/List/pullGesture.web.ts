import { suppressNextClick } from '../suppressDragClicks.web';

/** In pixels. The list refreshes if the user pulls it down by at least this distance. */
const REFRESH_DISTANCE = 120;
/** In pixels. Smaller movements are not a drag, because the mouse moves a little during a click. */
const DRAG_THRESHOLD = 8;

type PointerInput = MouseEvent | TouchEvent;

const getPointerPosition = (event: PointerInput) => ('touches' in event ? event.touches[0] : event);

/** Reports how far the user pulls down a list from its top. Returns a function that removes the listeners. */
export function observePullGesture(
  list: HTMLElement,
  { onPull, onRefresh }: { onPull: (distance: number) => void; onRefresh: () => void },
): () => void {
  const controller = new AbortController();
  let gesture = new AbortController();

  const onStart = (start: PointerInput) => {
    const from = getPointerPosition(start);
    if (!from || list.scrollTop > 0) return;
    const isTouch = 'touches' in start;
    let distance = 0;

    const move = (event: PointerInput) => {
      const to = getPointerPosition(event);
      if (!to) return;
      const vertical = to.clientY - from.clientY;
      const horizontal = Math.abs(to.clientX - from.clientX);
      if (distance === 0) {
        if (Math.max(horizontal, Math.abs(vertical)) < DRAG_THRESHOLD) return;
        // This is not a pull: the user scrolls the list, or swipes to another page.
        if (vertical <= horizontal) return gesture.abort();
      }
      distance = Math.max(1, vertical);
      // Prevent iframes from receiving the mouse events, and Firefox from scrolling along with a text selection.
      if (!isTouch) Object.assign(list.style, { pointerEvents: 'none', userSelect: 'none' });
      window.getSelection()?.removeAllRanges();
      onPull(distance);
    };
    const release = () => {
      gesture.abort();
      Object.assign(list.style, { pointerEvents: '', userSelect: '' });
      if (distance === 0) return;
      onPull(0);
      if (!isTouch) suppressNextClick();
      if (distance >= REFRESH_DISTANCE) onRefresh();
    };

    gesture.abort();
    gesture = new AbortController();
    const { signal } = gesture;
    // Passive listeners don't delay scrolling.
    window.addEventListener(isTouch ? 'touchmove' : 'mousemove', move, { passive: true, signal });
    window.addEventListener(isTouch ? 'touchend' : 'mouseup', release, { signal });
    window.addEventListener('touchcancel', release, { signal });
  };

  const { signal } = controller;
  list.addEventListener('touchstart', onStart, { passive: true, signal });
  list.addEventListener('mousedown', onStart, { signal });
  // Prevents the mouse from dragging an image instead of the list.
  list.addEventListener('dragstart', (event) => event.preventDefault(), { signal });
  return () => {
    controller.abort();
    gesture.abort();
  };
}
