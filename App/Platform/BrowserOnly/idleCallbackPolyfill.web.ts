// In milliseconds. Lists render rows in idle callbacks, so a longer delay would leave rows blank after scrolling.
const MAX_WAIT = 30;

const nativeRequestIdleCallback = globalThis.requestIdleCallback?.bind(globalThis);
if (nativeRequestIdleCallback) {
  globalThis.requestIdleCallback = (run, options) =>
    nativeRequestIdleCallback(run, { timeout: MAX_WAIT, ...options });
} else {
  // Safari has no `requestIdleCallback`.
  globalThis.requestIdleCallback = (run) =>
    window.setTimeout(run, MAX_WAIT, { didTimeout: true, timeRemaining: () => 0 });
  globalThis.cancelIdleCallback = (id) => clearTimeout(id);
}
