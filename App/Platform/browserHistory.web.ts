/**
 * The browser has one history for the app and all pages in its frames. The app adds entries of its own, so that
 * the browser's "back" leads from one to the next, and the reader stays in the app. Frames add theirs above them.
 *
 * Browsers pass over entries that were added without a touch of the reader. So each touch fills them up, for all
 * presses until the next one.
 */
const SPARE = 10;

/** How many entries of the app's own there are up to the current one. */
const depth = (): number => (typeof history.state === 'number' ? history.state : 0);

let known = 0;
/** What lies over pages with entries, the newest last, and the depth at which each of these pages stands. */
const covers: { ground: number }[] = [];
const ground = () => covers.at(-1)?.ground ?? 0;

function fill() {
  for (let next = depth() + 1; next <= ground() + SPARE; next++) history.pushState(next, '');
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
    else if (known === ground()) fill();
  });
}

let left = 0;
/** Leaves so many entries behind. What closes at once does so in one step, or the browser would lose count. */
export function leaveEntries(count: number): void {
  if (count <= 0) return;
  if (left === 0) {
    queueMicrotask(() => {
      history.go(-left);
      left = 0;
    });
  }
  left += count;
}

/** Something comes to lie over a frame: "back" is for that, until the returned function is called. */
export function coverFrame(): () => void {
  const cover = { ground: depth() };
  covers.push(cover);
  fill();
  return () => {
    // When several close at once, the lowest may go first: those above come down with it.
    const at = covers.indexOf(cover);
    const own = Math.max(0, (covers[at + 1]?.ground ?? known) - cover.ground);
    covers.splice(at, 1);
    for (const above of covers.slice(at)) above.ground -= own;
    known -= own;
    leaveEntries(own);
  };
}
