/**
 * The browser has one history for the app and all pages in its frames. The app adds entries of its own, so that
 * the browser's "back" leads from one to the next, and the reader stays in the app. Frames add theirs above them.
 *
 * Browsers pass over entries that were added without a touch of the reader. So each touch fills them up, for all
 * presses until the next one.
 */
const SPARE = 10;

/** Only the name tells. On iPhones Firefox has another one, and is a Safari. */
export const isFirefox = globalThis.navigator?.userAgent?.includes('Firefox/') ?? false;

/** How many entries of the app's own there are up to the current one. */
let known = 0;
/** Entries say it themselves, also after a reload. */
const depthIn = (state: unknown): number => (typeof state === 'number' ? state : 0);

/** Firefox and Safari pass over those from before the first touch for good: these are no spare ones. */
let lowest = 0;
/** What lies over pages with entries, the newest last, and the depth at which each of these pages stands. */
const covers: { ground: number }[] = [];
const ground = () => covers.at(-1)?.ground ?? lowest;

/** The way back to where the spare ones begin anew takes a moment. */
let isRenewing = false;

function fill() {
  if (isRenewing) return;
  while (known < ground() + SPARE) history.pushState(++known, '');
}

/** Each tells whether its page is in front and has entries: the app's own would cut them off. */
export const frames = new Set<() => boolean>();

/** Hears the browser's "back", and lets the reader leave the app when the press has closed nothing. */
export function onBrowserBack(close: () => boolean): void {
  known = depthIn(history.state);
  // Firefox lets entries count as touched when they are added after a way back to one that was. And before a reload
  // there may have been pages whose entries now lead nowhere.
  let areToRenew = isFirefox || known > SPARE;
  fill();
  lowest = SPARE;
  const refill = () => {
    if ([...frames].some((hasEntries) => hasEntries())) return;
    fill();
    if (!areToRenew) return;
    areToRenew = false;
    renewEntries();
  };
  addEventListener('click', refill, true);
  // Beside a page in a frame Safari still has the old `history.state`.
  addEventListener('popstate', ({ state }) => {
    const isBack = depthIn(state) < known;
    known = depthIn(state);
    if (isRenewing) {
      isRenewing = false;
      return fill();
    }
    if (!isBack) return;
    if (!close()) history.go(-known - 1);
    else if (known <= ground()) fill();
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

/** Adds the spare ones anew: what lay between or above them, nobody knows how much, is gone. */
export function renewEntries(): void {
  const spare = known - ground();
  if (spare <= 0) return;
  isRenewing = true;
  leaveEntries(spare);
  // What opens meanwhile stands above them.
  known = ground() + SPARE;
}

/** Something comes to lie over a frame: "back" is for that, until the returned function is called. */
export function coverFrame(): () => void {
  const cover = { ground: known };
  covers.push(cover);
  // What covers several frames at once does so with the same entries.
  queueMicrotask(fill);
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
