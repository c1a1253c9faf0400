import type { Locator } from 'playwright-core';

/** Returns whether one of these elements is in the viewport. Lists also render rows outside of the viewport. */
export const isInViewport = (elements: Locator) =>
  elements.evaluateAll((all) =>
    all
      .map((element) => element.getBoundingClientRect())
      .some(
        ({ top, bottom, left, right }) =>
          top > 0 && bottom < innerHeight && left < innerWidth && right > 0,
      ),
  );
