import type { Page } from 'playwright-core';

type Place = { x: number; y: number };

/**
 * Draws a finger over the screen and waits until the pages or the list under it are at rest. While they
 * move, a tap only stops them, and a finger that turns the page starts from between two pages.
 */
export async function draw(page: Page, from: Place, to: Place) {
  const finger = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: Place[]) =>
    finger.send('Input.dispatchTouchEvent', { type, touchPoints });
  await touch('touchStart', from);
  for (let way = 0.1; way <= 1; way += 0.1) {
    await touch('touchMove', {
      x: from.x + (to.x - from.x) * way,
      y: from.y + (to.y - from.y) * way,
    });
    await page.evaluate(() => new Promise(requestAnimationFrame));
  }
  const motion = await page.evaluateHandle(({ x, y }) => {
    const state = { hasEnded: false };
    const end = ({ target }: Event) => {
      const touched = document.elementFromPoint(x, y);
      state.hasEnded ||= target instanceof Element && target.contains(touched);
    };
    document.addEventListener('scrollend', end, true);
    return state;
  }, to);
  await touch('touchEnd');
  await page.waitForFunction(({ hasEnded }) => hasEnded, motion);
  await finger.detach();
}
