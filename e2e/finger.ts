import type { JSHandle, Locator, Page } from 'playwright-core';
import { until } from './app.ts';

/**
 * Draws a finger over the screen and waits until the pages or the list under it are at rest. While they
 * move, a tap only stops them, and a finger that turns the page starts from between two pages.
 *
 * The finger is put down beside one of the given texts, which are where the journey wants them: films,
 * ads and carousels have ideas of their own about fingers.
 */
export async function draw(texts: Locator, { x = 0, y = 0 }: { x?: number; y?: number }) {
  const page = texts.page();
  const from = { x: x < 0 ? 330 : 30, y: await until(() => placeWithRoom(texts, y), Boolean) };
  const to = { x: from.x + x, y: from.y + y };
  let motion: JSHandle<{ hasEnded: boolean }> | undefined;
  await move(page, [[from, to]], async () => {
    motion = await page.evaluateHandle((end) => {
      const state = { hasEnded: false };
      const atRest = ({ target }: Event) => {
        const touched = document.elementFromPoint(end.x, end.y);
        state.hasEnded ||= target instanceof Element && target.contains(touched);
      };
      document.addEventListener('scrollend', atRest, true);
      return state;
    }, to);
  });
  await page.waitForFunction((state) => state?.hasEnded, motion);
}

type Point = { x: number; y: number };
type Way = readonly [from: Point, to: Point];

/** Moves one finger or more over the screen, each on its way. */
export async function move(page: Page, ways: readonly Way[], beforeTheyLeave = async () => {}) {
  const session = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', done?: number) =>
    session.send('Input.dispatchTouchEvent', {
      type,
      touchPoints:
        done === undefined
          ? []
          : ways.map(([from, to], id) => ({
              id,
              x: from.x + (to.x - from.x) * done,
              y: from.y + (to.y - from.y) * done,
            })),
    });
  await touch('touchStart', 0);
  for (let done = 0.1; done <= 1; done += 0.1) {
    await touch('touchMove', done);
    await page.evaluate(() => new Promise(requestAnimationFrame));
  }
  await beforeTheyLeave();
  await touch('touchEnd');
  await session.detach();
}

/** The height of the first text in sight from which a finger can go so far down; 0 when there is none. */
const placeWithRoom = (texts: Locator, distance: number) =>
  texts.evaluateAll((found, down) => {
    const isBetweenBars = (y: number) => y > 130 && y < innerHeight - 70;
    const places = found.map((text) => {
      const { x, y, width, height } = text.getBoundingClientRect();
      const middle = y + height / 2;
      const isSeen = text.contains(document.elementFromPoint(x + width / 2, middle));
      return isSeen && isBetweenBars(middle) && isBetweenBars(middle + down) ? middle : 0;
    });
    return places.find(Boolean) ?? 0;
  }, distance);
