import {
  DOUBLE_TAP_DELAY,
  DRAG_SLOP,
  type Point,
  TAP_SLOP,
  type ZoomGestureListeners,
} from './zoomGestureTypes';

/** In milliseconds: a finger that stays longer does not tap. */
const LONGEST_TAP = 500;
/** In milliseconds: of so much of its way a finger has its speed when it leaves. */
const LAST_MOMENT = 100;

/** Follows up to two fingers, or the mouse, on a picture. The listeners are those of the moment. */
export function listenToZoomGestures(
  view: HTMLElement,
  listeners: () => ZoomGestureListeners,
): () => void {
  const listening = new AbortController();
  const fingers = new Map<number, Point>();
  /** Where they were when they began to do this. */
  let from: readonly Point[] = [];
  let doing: 'nothing yet' | 'pan' | 'pinch' | 'nothing more' = 'nothing yet';
  let way: { at: Point; time: number }[] = [];
  let canTap = false;
  let begun = 0;
  let firstTap: { at: Point; timer: number } | undefined;

  const now = () => [...fingers.values()];
  const placeOf = ({ clientX, clientY }: PointerEvent): Point => {
    const { left, top } = view.getBoundingClientRect();
    return { x: clientX - left, y: clientY - top };
  };
  const pinched = () => ({
    from: middle(from),
    to: middle(now()),
    scale: span(now()) / span(from),
  });
  const panned = (time: number) => {
    way = way.filter((step) => time - step.time < LAST_MOMENT);
    const [at = nowhere] = now();
    const [start = nowhere] = from;
    const [early = { at, time }] = way;
    const seconds = Math.max(1, time - early.time) / 1000;
    const covered = minus(at, early.at);
    return {
      translation: minus(at, start),
      velocity: { x: covered.x / seconds, y: covered.y / seconds },
    };
  };
  const begin = (what: typeof doing) => {
    doing = what;
    from = now();
  };
  const finish = (time: number) => {
    if (doing === 'pan') listeners().onPan.end(panned(time));
    if (doing === 'pinch') listeners().onPinch.end(pinched());
    doing = 'nothing more';
  };
  const tapOnce = () => {
    firstTap = undefined;
    listeners().onTap();
  };

  const come = (event: PointerEvent) => {
    if (event.button !== 0 || fingers.size === 2) return;
    // The mouse may leave the picture and still drag it.
    view.setPointerCapture(event.pointerId);
    // It moves an enlarged picture alone, and not the pages around.
    if (listeners().drag.isEnabled) event.stopPropagation();
    finish(event.timeStamp);
    canTap = fingers.size === 0;
    begun = event.timeStamp;
    way = [];
    clearTimeout(firstTap?.timer);
    fingers.set(event.pointerId, placeOf(event));
    begin('nothing yet');
  };

  const move = (event: PointerEvent) => {
    if (!fingers.has(event.pointerId)) return;
    const at = placeOf(event);
    const time = event.timeStamp;
    fingers.set(event.pointerId, at);
    const { drag, onPan, onPinch } = listeners();
    if (fingers.size === 2) {
      if (doing === 'nothing yet' && Math.abs(span(now()) - span(from)) > TAP_SLOP) {
        begin('pinch');
        onPinch.start();
      }
      if (doing === 'pinch') onPinch.move(pinched());
      return;
    }
    if (doing === 'nothing yet') {
      const by = minus(at, from[0]);
      if (Math.hypot(by.x, by.y) > TAP_SLOP) canTap = false;
      const meant = drag.isEnabled ? meaningOf(by, drag.pageSwipes) : 'nothing yet';
      if (meant !== doing) begin(meant);
      if (meant === 'pan') onPan.start();
    }
    way.push({ at, time });
    if (doing === 'pan') onPan.move(panned(time));
  };

  const leave = (event: PointerEvent) => {
    if (!fingers.has(event.pointerId)) return;
    finish(event.timeStamp);
    fingers.delete(event.pointerId);
    const at = placeOf(event);
    const hasTapped = canTap && event.type === 'pointerup' && event.timeStamp - begun < LONGEST_TAP;
    const before = firstTap;
    if (hasTapped && before && span([before.at, at]) <= 3 * TAP_SLOP) {
      firstTap = undefined;
      return listeners().onDoubleTap(at);
    }
    if (before) tapOnce();
    if (hasTapped) firstTap = { at, timer: window.setTimeout(tapOnce, DOUBLE_TAP_DELAY) };
  };

  const { signal } = listening;
  view.addEventListener('pointerdown', come, { signal });
  view.addEventListener('pointermove', move, { signal });
  view.addEventListener('pointerup', leave, { signal });
  // The browser has taken the finger to turn the page.
  view.addEventListener('pointercancel', leave, { signal });
  // The pages around have taken the mouse.
  view.addEventListener('lostpointercapture', leave, { signal });
  // The mouse would carry off a copy of the picture.
  view.addEventListener('dragstart', (event) => event.preventDefault(), { signal });
  return () => {
    listening.abort();
    clearTimeout(firstTap?.timer);
  };
}

/** One finger on an enlarged picture drags it, unless it turns the page. */
function meaningOf({ x, y }: Point, { back, forward }: ZoomGestureListeners['drag']['pageSwipes']) {
  const turnsPage = x > 0 ? back : forward;
  if (turnsPage && Math.abs(x) > (back && forward ? TAP_SLOP : DRAG_SLOP)) return 'nothing more';
  return Math.abs(y) > DRAG_SLOP || (!turnsPage && Math.abs(x) > DRAG_SLOP) ? 'pan' : 'nothing yet';
}

const nowhere: Point = { x: 0, y: 0 };

const minus = (to: Point, from = nowhere): Point => ({ x: to.x - from.x, y: to.y - from.y });

function span([one = nowhere, other = nowhere]: readonly Point[]) {
  return Math.hypot(one.x - other.x, one.y - other.y);
}

const middle = ([one = nowhere, other = nowhere]: readonly Point[]): Point => ({
  x: (one.x + other.x) / 2,
  y: (one.y + other.y) / 2,
});
