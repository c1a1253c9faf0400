import type { Locator } from 'playwright-core';
import { until } from './app.ts';

/** Waits until the input field contains exactly this text. */
export const waitForValue = (field: Locator, value: string) =>
  until(
    () => field.inputValue(),
    (current) => current === value,
  );
