/**
 * The number of dummy history entries. The app adds them so that the browser's back button closes a screen or dialog
 * instead of leaving the app. Browsers skip entries that were added without a user gesture, so the app adds missing
 * entries at each click. Iframes add their own entries to the same history, after the app's entries.
 */
const DUMMY_ENTRY_COUNT = 10;

/** True for Firefox, except on iOS, where Firefox behaves like Safari. */
export const isFirefox = globalThis.navigator?.userAgent?.includes('Firefox/') ?? false;

/** The position of the current entry among the app's history entries. */
let depth = 0;
/** Reads the depth from the state of a history entry. The app stores the depth there, so it survives a reload. */
const getHistoryDepth = (historyState: unknown): number =>
  typeof historyState === 'number' ? historyState : 0;

/**
 * The dummy entries start after this depth. When the user goes back, Firefox and Safari skip the entries up to this
 * depth, as the app added them before the first user gesture.
 */
let baseDepth = 0;
/**
 * The screens and dialogs that cover an iframe, newest last. Each has its own dummy entries, which start after
 * `coveredDepth`: the value of `depth` when the screen or dialog opened.
 */
const covers: { coveredDepth: number }[] = [];
const getDepthBeforeDummyEntries = () => covers.at(-1)?.coveredDepth ?? baseDepth;

/** True while `replaceDummyHistoryEntries` waits for the browser to go back. No entries are added until then. */
let isReplacing = false;

function addDummyHistoryEntries() {
  if (isReplacing) return;
  while (depth < getDepthBeforeDummyEntries() + DUMMY_ENTRY_COUNT) history.pushState(++depth, '');
}

/**
 * Functions that check whether an iframe is uncovered and has history entries, one function per iframe. While one of
 * them returns true, the app must not add entries: the browser would delete the iframe's forward entries.
 */
export const frameEntryChecks = new Set<() => boolean>();

/** Calls `close` for the top screen or dialog when the browser goes back. Leaves the app if `close` returns false. */
export function onBrowserBack(closeTopScreen: () => boolean): void {
  depth = getHistoryDepth(history.state);
  // Replace all dummy entries at the first click in two cases:
  // - Firefox always skips entries that were added before the first click.
  // - After a reload, the history still contains entries of iframes that no longer work.
  let shouldReplaceEntries = isFirefox || depth > DUMMY_ENTRY_COUNT;
  addDummyHistoryEntries();
  baseDepth = DUMMY_ENTRY_COUNT;
  const onClick = () => {
    if ([...frameEntryChecks].some((hasEntries) => hasEntries())) return;
    addDummyHistoryEntries();
    if (!shouldReplaceEntries) return;
    shouldReplaceEntries = false;
    replaceDummyHistoryEntries();
  };
  addEventListener('click', onClick, true);
  // Use the event's `state`: if an iframe has entries, Safari updates `history.state` too late.
  addEventListener('popstate', ({ state }) => {
    const isBack = getHistoryDepth(state) < depth;
    depth = getHistoryDepth(state);
    if (isReplacing) {
      isReplacing = false;
      return addDummyHistoryEntries();
    }
    if (!isBack) return;
    if (!closeTopScreen()) history.go(-depth - 1);
    else if (depth <= getDepthBeforeDummyEntries()) addDummyHistoryEntries();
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
 * Replaces the dummy entries: goes back to the entry before them and adds new ones. This also removes the entries of
 * iframes, so the app doesn't need to know how many there are.
 */
export function replaceDummyHistoryEntries(): void {
  const dummyEntries = depth - getDepthBeforeDummyEntries();
  if (dummyEntries <= 0) return;
  isReplacing = true;
  goBackBy(dummyEntries);
  // Set the new depth before the browser has gone back: meanwhile a screen or dialog may open and read the depth.
  depth = getDepthBeforeDummyEntries() + DUMMY_ENTRY_COUNT;
}

/**
 * Adds dummy entries after the iframe's entries when a screen or dialog covers the iframe. "Back" then closes the
 * screen or dialog instead of navigating in the iframe. Call the returned function when the iframe is uncovered.
 */
export function addEntriesAfterIframeHistory(): () => void {
  const cover = { coveredDepth: depth };
  covers.push(cover);
  // Wait for a microtask: if a screen covers several iframes, it adds its dummy entries only once.
  queueMicrotask(addDummyHistoryEntries);
  return () => {
    // Screens and dialogs can close in any order. This one's entries are removed, so the entries of newer screens and
    // dialogs move down in the history.
    const at = covers.indexOf(cover);
    const ownEntries = Math.max(0, (covers[at + 1]?.coveredDepth ?? depth) - cover.coveredDepth);
    covers.splice(at, 1);
    for (const above of covers.slice(at)) above.coveredDepth -= ownEntries;
    depth -= ownEntries;
    goBackBy(ownEntries);
  };
}
