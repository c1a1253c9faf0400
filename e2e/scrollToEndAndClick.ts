import type { Locator } from 'playwright-core';

/**
 * Scrolls the list to its end and clicks the button there, as slowly as a user does. The click misses the button if
 * the list moves before the mouse button is released, for example because a bar below the list shrinks.
 */
export async function scrollToEndAndClick(button: Locator) {
  await button.evaluate((element) => {
    for (let parent = element.parentElement; parent; parent = parent.parentElement)
      parent.scrollTop = parent.scrollHeight;
  });
  await button.hover();
  const { mouse } = button.page();
  await mouse.down();
  await button.evaluate(async () => {
    for (let frame = 0; frame < 3; frame++) await new Promise(requestAnimationFrame);
  });
  await mouse.up();
}
