import {
  DOUBLE_TAP_DELAY,
  DRAG_SLOP,
  type Point,
  TAP_SLOP,
  type ZoomGestureListeners,
} from './zoomGestureTypes';

/** In milliseconds. A longer touch is not a tap. */
const MAX_TAP_DURATION = 500;
/** In milliseconds. The velocity at the end of a drag is measured over this time. */
const VELOCITY_WINDOW = 100;

/** Calls `getListeners` for each event, so the listeners may change. Returns a function that stops the detection. */
export function listenToZoomGestures(
  view: HTMLElement,
  getListeners: () => ZoomGestureListeners,
): () => void {
  const abortController = new AbortController();
  const fingers = new Map<number, Point>();
  /** The positions of the fingers at the start of the current gesture. */
  let startPoints: readonly Point[] = [];
  let gesture: 'undecided' | 'pan' | 'pinch' | 'ended' = 'undecided';
  let recentMoves: { at: Point; time: number }[] = [];
  let canTap = false;
  let startTime = 0;
  let firstTap: { at: Point; timer: number } | undefined;

  const getPoints = () => [...fingers.values()];
  const getPoint = ({ clientX, clientY }: PointerEvent): Point => {
    const { left, top } = view.getBoundingClientRect();
    return { x: clientX - left, y: clientY - top };
  };
  const getPinch = () => ({
    from: getCenter(startPoints),
    to: getCenter(getPoints()),
    scale: getDistance(getPoints()) / getDistance(startPoints),
  });
  const getPan = (time: number) => {
    recentMoves = recentMoves.filter((step) => time - step.time < VELOCITY_WINDOW);
    const [at = ORIGIN] = getPoints();
    const [start = ORIGIN] = startPoints;
    const [earliest = { at, time }] = recentMoves;
    const seconds = Math.max(1, time - earliest.time) / 1000;
    const distance = subtract(at, earliest.at);
    return {
      translation: subtract(at, start),
      velocity: { x: distance.x / seconds, y: distance.y / seconds },
    };
  };
  const startGesture = (nextGesture: typeof gesture) => {
    gesture = nextGesture;
    startPoints = getPoints();
  };
  const endGesture = (time: number) => {
    if (gesture === 'pan') getListeners().onPan.end(getPan(time));
    if (gesture === 'pinch') getListeners().onPinch.end(getPinch());
    gesture = 'ended';
  };
  const reportTap = () => {
    firstTap = undefined;
    getListeners().onTap();
  };

  const onPointerDown = (event: PointerEvent) => {
    if (event.button !== 0 || fingers.size === 2) return;
    // Keep receiving mouse events when the mouse leaves the view.
    view.setPointerCapture(event.pointerId);
    // Dragging an enlarged image must not move the pager.
    if (getListeners().drag.isEnabled) event.stopPropagation();
    endGesture(event.timeStamp);
    canTap = fingers.size === 0;
    startTime = event.timeStamp;
    recentMoves = [];
    clearTimeout(firstTap?.timer);
    fingers.set(event.pointerId, getPoint(event));
    startGesture('undecided');
  };

  const onPointerMove = (event: PointerEvent) => {
    if (!fingers.has(event.pointerId)) return;
    const at = getPoint(event);
    const time = event.timeStamp;
    fingers.set(event.pointerId, at);
    const { drag, onPan, onPinch } = getListeners();
    if (fingers.size === 2) {
      if (
        gesture === 'undecided' &&
        Math.abs(getDistance(getPoints()) - getDistance(startPoints)) > TAP_SLOP
      ) {
        startGesture('pinch');
        onPinch.start();
      }
      if (gesture === 'pinch') onPinch.move(getPinch());
      return;
    }
    if (gesture === 'undecided') {
      const distance = subtract(at, startPoints[0]);
      if (Math.hypot(distance.x, distance.y) > TAP_SLOP) canTap = false;
      const recognized = drag.isEnabled
        ? getGestureForDrag(distance, drag.pageSwipes)
        : 'undecided';
      if (recognized !== gesture) startGesture(recognized);
      if (recognized === 'pan') onPan.start();
    }
    recentMoves.push({ at, time });
    if (gesture === 'pan') onPan.move(getPan(time));
  };

  const onPointerUp = (event: PointerEvent) => {
    if (!fingers.has(event.pointerId)) return;
    endGesture(event.timeStamp);
    fingers.delete(event.pointerId);
    const at = getPoint(event);
    const hasTapped =
      canTap && event.type === 'pointerup' && event.timeStamp - startTime < MAX_TAP_DURATION;
    const previousTap = firstTap;
    if (hasTapped && previousTap && getDistance([previousTap.at, at]) <= 3 * TAP_SLOP) {
      firstTap = undefined;
      return getListeners().onDoubleTap(at);
    }
    if (previousTap) reportTap();
    if (hasTapped) firstTap = { at, timer: window.setTimeout(reportTap, DOUBLE_TAP_DELAY) };
  };

  const { signal } = abortController;
  view.addEventListener('pointerdown', onPointerDown, { signal });
  view.addEventListener('pointermove', onPointerMove, { signal });
  view.addEventListener('pointerup', onPointerUp, { signal });
  // Sent instead of `pointerup` if the browser takes over the touch to turn the page.
  view.addEventListener('pointercancel', onPointerUp, { signal });
  // Sent instead of `pointerup` if the pager captures the mouse to turn the page.
  view.addEventListener('lostpointercapture', onPointerUp, { signal });
  // Prevents the browser from dragging a copy of the image.
  view.addEventListener('dragstart', (event) => event.preventDefault(), { signal });
  return () => {
    abortController.abort();
    clearTimeout(firstTap?.timer);
  };
}

/** Decides what a one-finger move does: drag the enlarged image ("pan") or turn the page ("ended"). */
function getGestureForDrag(
  { x, y }: Point,
  { back, forward }: ZoomGestureListeners['drag']['pageSwipes'],
) {
  const turnsPage = x > 0 ? back : forward;
  if (turnsPage && Math.abs(x) > (back && forward ? TAP_SLOP : DRAG_SLOP)) return 'ended';
  return Math.abs(y) > DRAG_SLOP || (!turnsPage && Math.abs(x) > DRAG_SLOP) ? 'pan' : 'undecided';
}

const ORIGIN: Point = { x: 0, y: 0 };

const subtract = (to: Point, from = ORIGIN): Point => ({ x: to.x - from.x, y: to.y - from.y });

function getDistance([one = ORIGIN, other = ORIGIN]: readonly Point[]) {
  return Math.hypot(one.x - other.x, one.y - other.y);
}

const getCenter = ([one = ORIGIN, other = ORIGIN]: readonly Point[]): Point => ({
  x: (one.x + other.x) / 2,
  y: (one.y + other.y) / 2,
});
