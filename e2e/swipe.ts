import type { JSHandle, Locator, Page } from 'playwright-core';
import { until } from './app.ts';

/**
 * Swipes by this distance, and waits until the list or pager has stopped scrolling.
 *
 * The swipe starts beside one of the texts. A video, ad or carousel there would handle the touch itself.
 */
export async function swipe(texts: Locator, { x = 0, y = 0 }: { x?: number; y?: number }) {
  const page = texts.page();
  const from = { x: x < 0 ? 330 : 30, y: await until(() => findSwipeStart(texts, y), Boolean) };
  const to = { x: from.x + x, y: from.y + y };
  let scroll: JSHandle<{ hasEnded: boolean }> | undefined;
  await moveFingers(page, [[from, to]], async () => {
    scroll = await page.evaluateHandle((end) => {
      const state = { hasEnded: false };
      const onScrollEnd = ({ target }: Event) => {
        const touched = document.elementFromPoint(end.x, end.y);
        state.hasEnded ||= target instanceof Element && target.contains(touched);
      };
      document.addEventListener('scrollend', onScrollEnd, true);
      return state;
    }, to);
  });
  // While the list scrolls, a tap would only stop it.
  await page.waitForFunction((state) => state?.hasEnded, scroll);
}

type Point = { x: number; y: number };
type Path = readonly [from: Point, to: Point];

/** Touches the screen with one finger for each path. `beforeRelease` runs before the fingers are lifted. */
export async function moveFingers(
  page: Page,
  paths: readonly Path[],
  beforeRelease = async () => {},
) {
  const session = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', progress?: number) =>
    session.send('Input.dispatchTouchEvent', {
      type,
      touchPoints:
        progress === undefined
          ? []
          : paths.map(([from, to], id) => ({
              id,
              x: from.x + (to.x - from.x) * progress,
              y: from.y + (to.y - from.y) * progress,
            })),
    });
  await touch('touchStart', 0);
  for (let progress = 0.1; progress <= 1; progress += 0.1) {
    await touch('touchMove', progress);
    await page.evaluate(() => new Promise(requestAnimationFrame));
  }
  await beforeRelease();
  await touch('touchEnd');
  await session.detach();
}

/** Returns the y position of the first text where the swipe doesn't reach the header or the tab bar, or 0. */
const findSwipeStart = (texts: Locator, distance: number) =>
  texts.evaluateAll((elements, offset) => {
    const isBetweenBars = (y: number) => y > 130 && y < innerHeight - 70;
    const positions = elements.map((element) => {
      const { x, y, width, height } = element.getBoundingClientRect();
      const middle = y + height / 2;
      const isVisible = element.contains(document.elementFromPoint(x + width / 2, middle));
      return isVisible && isBetweenBars(middle) && isBetweenBars(middle + offset) ? middle : 0;
    });
    return positions.find(Boolean) ?? 0;
  }, distance);
