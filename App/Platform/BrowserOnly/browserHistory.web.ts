/**
 * The app and the pages in its iframes share the browser's history. The app adds spare entries, so
 * that the browser's back button stays within the app and can close one thing after another. Iframes
 * add their entries on top. Browsers skip entries that were added without a user gesture, so each
 * click refills the spare entries.
 */
const SPARE = 10;

/** Only the user agent identifies Firefox. On iOS, Firefox has another one and behaves like Safari. */
export const isFirefox = globalThis.navigator?.userAgent?.includes('Firefox/') ?? false;

/** The number of the app's entries up to the current one. */
let depth = 0;
/** The depth is stored in the entry's state, so it survives a reload. */
const getDepth = (state: unknown): number => (typeof state === 'number' ? state : 0);

/**
 * Firefox and Safari always skip entries that were added before the first user gesture,
 * so those don't count as spare.
 */
let baseDepth = 0;
/** What covers pages with entries, newest last, each with the depth of the covered page. */
const covers: { coveredDepth: number }[] = [];
const getCoveredDepth = () => covers.at(-1)?.coveredDepth ?? baseDepth;

/** True while the browser navigates back to where the new spare entries start. */
let isRenewing = false;

function addSpareEntries() {
  if (isRenewing) return;
  while (depth < getCoveredDepth() + SPARE) history.pushState(++depth, '');
}

/**
 * Each function tells whether its iframe is uncovered and has entries. Adding app entries would then
 * delete the iframe's forward entries.
 */
export const frameEntryChecks = new Set<() => boolean>();

/** Calls `close` when the browser goes back. Leaves the app if `close` returns false. */
export function onBrowserBack(close: () => boolean): void {
  depth = getDepth(history.state);
  // Firefox treats entries as user-activated if they are added after going back to a user-activated entry.
  // And the entries of iframes are useless after a reload.
  let shouldRenewEntries = isFirefox || depth > SPARE;
  addSpareEntries();
  baseDepth = SPARE;
  const onClick = () => {
    if ([...frameEntryChecks].some((hasEntries) => hasEntries())) return;
    addSpareEntries();
    if (!shouldRenewEntries) return;
    shouldRenewEntries = false;
    renewSpareEntries();
  };
  addEventListener('click', onClick, true);
  // Next to an iframe's entries Safari still has the old `history.state`, so use the event's.
  addEventListener('popstate', ({ state }) => {
    const isBack = getDepth(state) < depth;
    depth = getDepth(state);
    if (isRenewing) {
      isRenewing = false;
      return addSpareEntries();
    }
    if (!isBack) return;
    if (!close()) history.go(-depth - 1);
    else if (depth <= getCoveredDepth()) addSpareEntries();
  });
}

let pendingSteps = 0;
/**
 * Goes back by `count` entries. Calls within the same task are combined, as browsers don't reliably run
 * several `history.go()` in a row.
 */
export function goBackBy(count: number): void {
  if (count <= 0) return;
  if (pendingSteps === 0) {
    queueMicrotask(() => {
      history.go(-pendingSteps);
      pendingSteps = 0;
    });
  }
  pendingSteps += count;
}

/**
 * Goes back and adds the spare entries again. This removes all iframe entries between or above
 * them, whose number is unknown.
 */
export function renewSpareEntries(): void {
  const spareEntries = depth - getCoveredDepth();
  if (spareEntries <= 0) return;
  isRenewing = true;
  goBackBy(spareEntries);
  // Anything that opens meanwhile starts above the new entries.
  depth = getCoveredDepth() + SPARE;
}

/**
 * Call it when something covers an iframe, so that "back" closes that instead of navigating in the iframe.
 * Call the returned function when the iframe is uncovered.
 */
export function coverFrame(): () => void {
  const cover = { coveredDepth: depth };
  covers.push(cover);
  // If several iframes are covered at once, they share the same entries.
  queueMicrotask(addSpareEntries);
  return () => {
    // If several close at once, the lowest may be first. The ones above move down with it.
    const at = covers.indexOf(cover);
    const ownEntries = Math.max(0, (covers[at + 1]?.coveredDepth ?? depth) - cover.coveredDepth);
    covers.splice(at, 1);
    for (const above of covers.slice(at)) above.coveredDepth -= ownEntries;
    depth -= ownEntries;
    goBackBy(ownEntries);
  };
}
