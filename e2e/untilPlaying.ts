import type { Page } from 'playwright-core';
import { until } from './app.ts';

/** Waits until these films play, and no others. */
export const untilPlaying = (page: Page, ...films: string[]) =>
  until(
    () =>
      page
        .locator('video')
        .evaluateAll((videos) =>
          (videos as HTMLVideoElement[])
            .filter(({ paused, currentTime }) => !paused && currentTime > 0)
            .map(({ src }) => src.replace(/.*\/|\..*/g, '')),
        ),
    (now) => now.join() === films.join(),
  );
