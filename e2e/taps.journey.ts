/*
 * Checks that an open alert takes the keyboard focus and both of two quick taps, so that the app
 * is still on its first tab afterwards.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { journey } from './app.ts';

const { open } = journey();

test("an open alert has taps and keyboard to itself; a tap too many doesn't reach the news behind it", async () => {
  const { page, dispatch, state } = await open();
  await page.getByText('停运十二年的川西小站重开').first().waitFor();
  await dispatch({
    type: 'OPEN_POP_UP_ALERT',
    props: { message: '新版首页上线了。', positiveText: '知道了' },
  });
  const button = page.getByRole('button', { name: '知道了' });
  await button.waitFor();
  await page.keyboard.press('Tab');
  assert.ok(await button.evaluate((element) => element === document.activeElement));

  // The position is read while the button is at rest. Tapping by coordinates lets the second tap
  // go to the same spot whether or not the button still accepts it.
  const { x, y } = (await button.boundingBox()) ?? { x: 0, y: 0 };
  // While it fades the clock stands still.
  await page.clock.pauseAt(Date.now() + 1000);
  for (const _ of [1, 2]) await page.touchscreen.tap(x + 50, y + 20);
  await page.clock.runFor(1000);
  await button.waitFor({ state: 'detached' });
  assert.equal(await state('navigation.currentRouteName'), 'Tabbar1');
});
