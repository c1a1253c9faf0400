/**
 * The browser has one history for the app and all pages in its frames. The app adds entries of its own, so that the
 * browser's "back" leads from one to the next, and the reader stays in the app. Frames add theirs above them.
 *
 * Browsers pass over entries that were added without a touch of the reader. So each touch fills them up, for all
 * presses until the next one.
 */
const SPARE = 10;

/** How many entries of the app's own there are up to the current one. */
const depth = (): number => (typeof history.state === 'number' ? history.state : 0);

let known = 0;
/** The depth at which the page stands that the app's newest entries lie over. */
let ground = 0;

function fill() {
  for (let next = depth() + 1; next <= ground + SPARE; next++) history.pushState(next, '');
  known = depth();
}

/** Each tells whether its page is in front and has entries: the app's own would cut them off. */
export const frames = new Set<() => boolean>();

/** Hears the browser's "back", and lets the reader leave the app when the press has closed nothing. */
export function onBrowserBack(close: () => boolean): void {
  fill();
  const refill = () => {
    if (![...frames].some((hasEntries) => hasEntries())) fill();
  };
  addEventListener('click', refill, true);
  addEventListener('popstate', () => {
    const isBack = depth() < known;
    known = depth();
    if (!isBack) return;
    if (!close()) history.go(-known - 1);
    else if (known === ground) fill();
  });
}

/** Something comes to lie over a frame: "back" is for that, until the returned function is called. */
export function coverFrame(): () => void {
  const before = ground;
  ground = depth();
  fill();
  return () => {
    known = ground;
    if (depth() > ground) history.go(ground - depth());
    ground = before;
  };
}
