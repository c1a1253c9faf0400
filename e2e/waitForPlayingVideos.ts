import type { Page } from 'playwright-core';
import { until } from './app.ts';

/** Waits until exactly these videos are playing. */
export const waitForPlayingVideos = (page: Page, ...videoIds: string[]) =>
  until(
    () =>
      page
        .locator('video')
        .evaluateAll((videos) =>
          (videos as HTMLVideoElement[])
            .filter(({ paused, currentTime }) => !paused && currentTime > 0)
            .map(({ src }) => src.replace(/.*\/|\..*/g, '')),
        ),
    (playing) => playing.join() === videoIds.join(),
  );
