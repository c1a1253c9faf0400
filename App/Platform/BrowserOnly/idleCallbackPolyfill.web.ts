// Lists draw their next rows when the browser is idle. Some browsers are not idle for seconds after a
// scroll, and the reader would look at empty rows: after this long they are drawn all the same.
const PATIENCE = 30;

const whenIdle = globalThis.requestIdleCallback?.bind(globalThis);
if (whenIdle) {
  globalThis.requestIdleCallback = (run, options) =>
    whenIdle(run, { timeout: PATIENCE, ...options });
} else {
  // Safari never says that it is idle.
  globalThis.requestIdleCallback = (run) =>
    window.setTimeout(run, PATIENCE, { didTimeout: true, timeRemaining: () => 0 });
  globalThis.cancelIdleCallback = (id) => clearTimeout(id);
}
