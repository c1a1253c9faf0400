import type { Locator } from 'playwright-core';

/**
 * Presses a button when its list is at the end, as long as readers do. There a bar that becomes lower lets the
 * list come down, and the mouse leaves the button before it is released.
 */
export async function pressAtEnd(button: Locator) {
  await button.evaluate((one) => {
    for (let list = one.parentElement; list; list = list.parentElement)
      list.scrollTop = list.scrollHeight;
  });
  await button.hover();
  const { mouse } = button.page();
  await mouse.down();
  await button.evaluate(async () => {
    for (let frame = 0; frame < 3; frame++) await new Promise(requestAnimationFrame);
  });
  await mouse.up();
}
