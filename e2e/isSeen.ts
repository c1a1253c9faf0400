import type { Locator } from 'playwright-core';

/** Rows are drawn, and may go again, long before the reader has them before his eyes. */
export const isSeen = (text: Locator) =>
  text.evaluateAll((found) =>
    found
      .map((one) => one.getBoundingClientRect())
      .some(({ top, bottom }) => top > 0 && bottom < innerHeight),
  );
