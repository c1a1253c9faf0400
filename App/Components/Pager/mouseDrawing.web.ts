import { swallowClick } from '../suppressDragClicks.web';

/** In pixels: from here on a mouse draws; before, it clicks. */
const STILL = 8;
/** So much of a page turns it. */
const ENOUGH = 0.1;
/** In milliseconds: so long pages that were let go are on their way to their place. */
const RUN_OUT = 300;
/** In pixels: no browser's bar at the foot of a film is higher. */
const FILM_BAR = 80;

/**
 * Follows a mouse that draws pages aside, one at a time. Browsers lose a smooth scrolling that begins just after
 * another was stopped: here the pages take each step by themselves.
 */
export function onDraw(pages: HTMLElement, hold: (isHeld: boolean, x: number) => void): () => void {
  const listening = new AbortController();
  let held: { x: number; y: number; left: number; width: number } | undefined;
  /** What the mouse does with them. Once it has gone up or down, they stay. */
  let doing: 'nothing yet' | 'drawing' | 'passing over' = 'nothing yet';
  let way = 0;
  let nextStep = 0;

  const put = (left: number) => {
    // Else the browser puts the pages back in their places at every step.
    pages.style.scrollSnapType = 'none';
    pages.scrollLeft = left;
  };

  const take = (event: PointerEvent) => {
    const { pointerType, button, clientX: x, clientY: y } = event;
    if (pointerType !== 'mouse' || button !== 0 || isOnFilmBar(event)) return;
    cancelAnimationFrame(nextStep);
    const areRunning = isBetween(pages);
    // They stop, as under a finger. Those that are in their place have nothing left to run.
    if (areRunning) put(pages.scrollLeft);
    else pages.style.scrollSnapType = '';
    // It would mark texts, and Firefox scrolls after those.
    pages.style.userSelect = 'none';
    hold(true, pages.scrollLeft);
    held = { x, y, left: pages.scrollLeft, width: pages.offsetWidth };
    doing = areRunning ? 'drawing' : 'nothing yet';
    way = 0;
  };

  const move = ({ buttons, pointerId, clientX, clientY }: PointerEvent) => {
    if (!held) return;
    // It was let go over a frame before it drew.
    if (buttons === 0) return letGo();
    const aside = held.x - clientX;
    if (doing === 'nothing yet') {
      if (Math.max(Math.abs(aside), Math.abs(clientY - held.y)) < STILL) return;
      doing = Math.abs(aside) < STILL ? 'passing over' : 'drawing';
    }
    if (doing === 'passing over') return;
    // An ad's frame would keep the mouse to itself, and the pages would never hear that it was let go.
    pages.setPointerCapture(pointerId);
    way = aside || way;
    const { left, width } = held;
    const place = Math.round(left / width) * width;
    // No other page arrives before it is let go.
    const most = width - 1;
    put(Math.max(place - most, Math.min(left + aside, place + most)));
  };

  const letGo = () => {
    if (!held) return;
    const { width } = held;
    held = undefined;
    pages.style.userSelect = '';
    hold(false, pages.scrollLeft);
    if (doing !== 'nothing yet') swallowClick();
    if (doing !== 'drawing') return;
    const ahead = Math.sign(way) * (0.5 - ENOUGH);
    runOut(Math.round(pages.scrollLeft / width + ahead) * width);
  };

  const runOut = (goal: number) => {
    const distance = pages.scrollLeft - goal;
    let begin: number | undefined;
    const step = (time: number) => {
      begin ??= time;
      const left = distance * Math.max(0, 1 - (time - begin) / RUN_OUT) ** 3;
      const isThere = Math.abs(left) < 2;
      put(isThere ? goal : goal + left);
      if (isThere) pages.style.scrollSnapType = '';
      else nextStep = requestAnimationFrame(step);
    };
    nextStep = requestAnimationFrame(step);
  };

  const { signal } = listening;
  pages.addEventListener('pointerdown', take, { signal });
  window.addEventListener('pointermove', move, { signal });
  window.addEventListener('pointerup', letGo, { signal });
  window.addEventListener('pointercancel', letGo, { signal });
  return () => {
    listening.abort();
    cancelAnimationFrame(nextStep);
    Object.assign(pages.style, { scrollSnapType: '', userSelect: '' });
  };
}

const isBetween = ({ scrollLeft, offsetWidth }: HTMLElement) =>
  Math.abs(scrollLeft - Math.round(scrollLeft / offsetWidth) * offsetWidth) >= 1;

/** Firefox hands on no press at all on a film that has a bar. */
const isOnFilmBar = ({ target, clientY }: PointerEvent) =>
  target instanceof HTMLVideoElement &&
  target.controls &&
  target.getBoundingClientRect().bottom - clientY < FILM_BAR;
