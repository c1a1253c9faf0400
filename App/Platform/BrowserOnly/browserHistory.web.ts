/**
 * The number of dummy history entries. The app adds them so that the browser's back button closes a screen or dialog
 * instead of leaving the app. Browsers skip entries that were added without a user gesture, so the app adds missing
 * entries at each click. Iframes add their entries to the same history, so "back" can also navigate in an iframe.
 */
const DUMMY_ENTRY_COUNT = 10;

/** True for Firefox, except on iOS, where Firefox behaves like Safari. */
export const isFirefox = globalThis.navigator?.userAgent?.includes('Firefox/') ?? false;

/** The position of the current entry among the app's history entries. */
let depth = 0;
/**
 * Returns the position of a history entry among the app's entries. The app stores the position in the entry's state, so
 * the position survives a reload.
 */
const getHistoryDepth = (historyState: unknown): number =>
  typeof historyState === 'number' ? historyState : 0;

/**
 * The number of dummy history entries that the app adds at launch, before the first click. Firefox and Safari skip
 * these entries when the user goes back, so the entries that close a screen or dialog start after them.
 */
let baseDepth = 0;
/**
 * The screens and dialogs that cover an iframe, newest last. Each has its own dummy history entries for the back
 * button. They start after `coveredDepth`, the value of `depth` when the screen or dialog opened.
 */
const covers: { coveredDepth: number }[] = [];
const getDepthBeforeDummyEntries = () => covers.at(-1)?.coveredDepth ?? baseDepth;

/** True while `recreateDummyHistoryEntries` waits for the browser to go back. No entries are added until then. */
let isRecreating = false;

function addDummyHistoryEntries() {
  if (isRecreating) return;
  while (depth < getDepthBeforeDummyEntries() + DUMMY_ENTRY_COUNT) history.pushState(++depth, '');
}

/**
 * Each function belongs to one iframe. It returns true while no screen or dialog covers the iframe and the iframe has
 * its own browser history entries. The app must not call `pushState` then: the browser would delete the entries to
 * which the user can go forward in the iframe.
 */
export const frameEntryChecks = new Set<() => boolean>();

/** Calls `closeTopScreen` when the browser goes back. Leaves the app if `closeTopScreen` returns false. */
export function onBrowserBack(closeTopScreen: () => boolean): void {
  depth = getHistoryDepth(history.state);
  // At the first click, remove the dummy history entries and add new ones in two cases:
  // - In Firefox, "back" always skips entries that were added before the first click.
  // - After a reload, the history still contains entries of the previous iframes, which no longer exist.
  let shouldRecreateEntries = isFirefox || depth > DUMMY_ENTRY_COUNT;
  addDummyHistoryEntries();
  baseDepth = DUMMY_ENTRY_COUNT;
  const onClick = () => {
    if ([...frameEntryChecks].some((hasEntries) => hasEntries())) return;
    addDummyHistoryEntries();
    if (!shouldRecreateEntries) return;
    shouldRecreateEntries = false;
    recreateDummyHistoryEntries();
  };
  addEventListener('click', onClick, true);
  // Use the event's `state`: if an iframe has entries, Safari updates `history.state` too late.
  addEventListener('popstate', ({ state }) => {
    const isBack = getHistoryDepth(state) < depth;
    depth = getHistoryDepth(state);
    if (isRecreating) {
      isRecreating = false;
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
 * Goes back in the browser history by the number of dummy entries, then adds new dummy entries. When the app adds an
 * entry, the browser deletes all entries after the current one, so this also removes the entries of iframes.
 */
export function recreateDummyHistoryEntries(): void {
  const dummyEntries = depth - getDepthBeforeDummyEntries();
  if (dummyEntries <= 0) return;
  isRecreating = true;
  goBackBy(dummyEntries);
  // Update `depth` before the browser has gone back, because a screen or dialog that opens meanwhile reads `depth`.
  depth = getDepthBeforeDummyEntries() + DUMMY_ENTRY_COUNT;
}

/**
 * Adds dummy entries to the browser history when a screen or dialog covers an iframe. "Back" then closes the screen or
 * dialog instead of navigating in the iframe. Call the returned function when the iframe is uncovered.
 */
export function preventIframeBackNavigation(): () => void {
  const cover = { coveredDepth: depth };
  covers.push(cover);
  // If a screen covers several iframes, this function runs for each iframe. Wait for a microtask, so that all calls
  // read the same `depth` and the dummy history entries are added only once.
  queueMicrotask(addDummyHistoryEntries);
  return () => {
    // Remove the dummy history entries of the closed screen or dialog. Screens and dialogs that opened later now have
    // fewer entries before their own, so reduce their `coveredDepth`.
    const at = covers.indexOf(cover);
    const ownEntries = Math.max(0, (covers[at + 1]?.coveredDepth ?? depth) - cover.coveredDepth);
    covers.splice(at, 1);
    for (const above of covers.slice(at)) above.coveredDepth -= ownEntries;
    depth -= ownEntries;
    goBackBy(ownEntries);
  };
}
