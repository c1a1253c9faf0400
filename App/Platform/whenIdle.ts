/** In milliseconds. Nothing waits longer, however busy the phone is. */
const PATIENCE = 1000;

/** Leaves the phone to what the reader is waiting for. */
export const whenIdle = () =>
  new Promise<void>((resolve) => {
    requestIdleCallback(() => resolve(), { timeout: PATIENCE });
  });
