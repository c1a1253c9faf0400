import type { Locator } from 'playwright-core';

/**
 * Scrolls the list to its end and clicks the button there, as slowly as a user does. If a bar below the list shrinks
 * during the click, the list moves down, and the mouse is no longer over the button when it is released.
 */
export async function clickAtListEnd(button: Locator) {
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
