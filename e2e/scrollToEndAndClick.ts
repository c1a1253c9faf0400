import type { Locator } from 'playwright-core';

/** Clicks as slowly as a user, so the click misses the button if the list moves before the mouse is released. */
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
