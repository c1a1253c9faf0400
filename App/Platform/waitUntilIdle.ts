/** In milliseconds. `waitUntilIdle` resolves after this time at the latest. */
const MAX_WAIT = 1000;

/** Resolves when the JavaScript thread is idle. Use it to delay work that the user isn't waiting for. */
export const waitUntilIdle = () =>
  new Promise<void>((resolve) => {
    requestIdleCallback(() => resolve(), { timeout: MAX_WAIT });
  });
