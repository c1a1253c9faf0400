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
 * The dummy history entries that close a screen or dialog start after this depth. When the user goes back, Firefox and
 * Safari skip the earlier entries, because the app added them before the first click.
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
 * Functions that return true while their iframe is uncovered and has its own history entries. The app must not call
 * `pushState` then, because the browser would delete the entries to which the iframe can go forward.
 */
export const frameEntryChecks = new Set<() => boolean>();

/** Calls `closeTopScreen` when the browser goes back. Leaves the app if `closeTopScreen` returns false. */
export function onBrowserBack(closeTopScreen: () => boolean): void {
  depth = getHistoryDepth(history.state);
  // At the first click, remove the dummy history entries and add new ones in two cases:
  // - In Firefox, "back" always skips entries that were added before the first click.
  // - After a reload, the history still contains entries of iframes that no longer work.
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
 * Removes the dummy history entries for the back button and adds new ones. To remove them, the browser goes back to the
 * entry before the first dummy entry. This also removes the entries of iframes, so the app doesn't need to count them.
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
 * Adds dummy entries after the iframe's entries when a screen or dialog covers the iframe. "Back" then closes the
 * screen or dialog instead of navigating in the iframe. Call the returned function when the iframe is uncovered.
 */
export function preventIframeBackNavigation(): () => void {
  const cover = { coveredDepth: depth };
  covers.push(cover);
  // If a screen covers several iframes, this function runs for each iframe. Wait for a microtask, so that all calls
  // read the same `depth` and the dummy history entries are added only once.
  queueMicrotask(addDummyHistoryEntries);
  return () => {
    // Remove the history entries of the closed screen or dialog. If newer ones are still open, their entries now start
    // earlier in the history, so reduce their `coveredDepth`.
    const at = covers.indexOf(cover);
    const ownEntries = Math.max(0, (covers[at + 1]?.coveredDepth ?? depth) - cover.coveredDepth);
    covers.splice(at, 1);
    for (const above of covers.slice(at)) above.coveredDepth -= ownEntries;
    depth -= ownEntries;
    goBackBy(ownEntries);
  };
}
