import type { Locator } from 'playwright-core';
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
  const finger = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: (typeof from)[]) =>
    finger.send('Input.dispatchTouchEvent', { type, touchPoints });
  await touch('touchStart', from);
  for (let way = 0.1; way <= 1; way += 0.1) {
    await touch('touchMove', { x: from.x + x * way, y: from.y + y * way });
    await page.evaluate(() => new Promise(requestAnimationFrame));
  }
  const motion = await page.evaluateHandle((end) => {
    const state = { hasEnded: false };
    const atRest = ({ target }: Event) => {
      const touched = document.elementFromPoint(end.x, end.y);
      state.hasEnded ||= target instanceof Element && target.contains(touched);
    };
    document.addEventListener('scrollend', atRest, true);
    return state;
  }, to);
  await touch('touchEnd');
  await page.waitForFunction(({ hasEnded }) => hasEnded, motion);
  await finger.detach();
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
