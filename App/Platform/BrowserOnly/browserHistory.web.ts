/** The number of dummy history entries. They make the browser's back button close a screen, not leave the app. */
const DUMMY_ENTRY_COUNT = 10;

/** True for Firefox, except on iOS, where Firefox behaves like Safari. */
export const isFirefox = globalThis.navigator?.userAgent?.includes('Firefox/') ?? false;

/** The position of the current entry among the app's history entries. */
let depth = 0;
/** Returns the position of a history entry. The position is stored in the entry's state, so it survives a reload. */
const getHistoryDepth = (historyState: unknown): number =>
  typeof historyState === 'number' ? historyState : 0;

/** The number of dummy entries that are added at launch. Firefox and Safari skip them, as there was no click yet. */
let baseDepth = 0;
/** The screens and dialogs that cover an iframe, newest last. Their dummy entries start after `coveredDepth`. */
const covers: { coveredDepth: number }[] = [];
const getDepthBeforeDummyEntries = () => covers.at(-1)?.coveredDepth ?? baseDepth;

/** True while `recreateDummyHistoryEntries` waits for the browser to go back. No entries are added until then. */
let isRecreating = false;

function addDummyHistoryEntries() {
  if (isRecreating) return;
  while (depth < getDepthBeforeDummyEntries() + DUMMY_ENTRY_COUNT) history.pushState(++depth, '');
}

/** While one of these functions returns true, `pushState` would delete the forward history of an iframe. */
export const frameEntryChecks = new Set<() => boolean>();

/** Calls `closeTopScreen` when the browser goes back. Leaves the app if `closeTopScreen` returns false. */
export function onBrowserBack(closeTopScreen: () => boolean): void {
  depth = getHistoryDepth(history.state);
  // Recreate the dummy entries at the first click in two cases:
  // - In Firefox, "back" always skips entries that were added before the first click.
  // - After a reload, the history still contains entries of the previous iframes.
  let shouldRecreateEntries = isFirefox || depth > DUMMY_ENTRY_COUNT;
  addDummyHistoryEntries();
  baseDepth = DUMMY_ENTRY_COUNT;
  const onClick = () => {
    if ([...frameEntryChecks].some((hasEntries) => hasEntries())) return;
    // Add entries at each click, because browsers skip entries that were added without a user gesture.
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
/** Combines all calls in a task into one `history.go()`, as browsers don't reliably run several in a row. */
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

/** Goes back, then adds new dummy entries. `pushState` deletes all forward entries, including those of iframes. */
export function recreateDummyHistoryEntries(): void {
  const dummyEntries = depth - getDepthBeforeDummyEntries();
  if (dummyEntries <= 0) return;
  isRecreating = true;
  goBackBy(dummyEntries);
  // Update `depth` before the browser has gone back, because a screen or dialog that opens meanwhile reads `depth`.
  depth = getDepthBeforeDummyEntries() + DUMMY_ENTRY_COUNT;
}

/** Makes "back" close the covering screen instead of navigating in the iframe. Returns a function to undo this. */
export function preventIframeBackNavigation(): () => void {
  const cover = { coveredDepth: depth };
  covers.push(cover);
  // If a screen covers several iframes, all these calls must read the same `depth`, so add the entries later.
  queueMicrotask(addDummyHistoryEntries);
  return () => {
    // Remove the dummy entries of the closed screen.
    const at = covers.indexOf(cover);
    const ownEntries = Math.max(0, (covers[at + 1]?.coveredDepth ?? depth) - cover.coveredDepth);
    covers.splice(at, 1);
    // Screens that opened later now have fewer entries before their own.
    for (const above of covers.slice(at)) above.coveredDepth -= ownEntries;
    depth -= ownEntries;
    goBackBy(ownEntries);
  };
}
