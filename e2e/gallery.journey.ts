import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { journey, until } from './app.ts';

const { open } = journey();

const show = async (page: Page, name = '') =>
  page.goto(new URL(`?gallery=${name}`, page.url()).href);
const textOf = (page: Page, testID: string) => () => page.getByTestId(testID).innerText();

test('every component draws, with all its pictures', async () => {
  const { page } = await open({ dark: true, language: 'zh-TW' });
  const errors: string[] = [];
  page.on('pageerror', ({ message }) => errors.push(message));
  await show(page);
  await page.getByText('skeletons').waitFor();
  const missing = await until(
    () =>
      page.evaluate(() =>
        [...document.images]
          .filter(({ complete, naturalWidth }) => !complete || naturalWidth === 0)
          .map(({ src }) => src),
      ),
    // One of them is there to fail.
    ({ length }) => length <= 1,
  );
  assert.match(String(missing), /none\.webp$/);
  assert.deepEqual(errors, []);
});

test("the app and the browser's own bars follow the system at once", async () => {
  const { page } = await open();
  await show(page, 'controls');
  const row = page.getByText('关于我们');
  const colours = () =>
    row.evaluate((text) => [
      getComputedStyle(text).color,
      document.querySelector<HTMLMetaElement>('meta[name="theme-color"]')?.content,
    ]);
  const [light, dark] = [
    ['rgb(26, 30, 40)', '#FBFCFD'],
    ['rgb(245, 246, 250)', '#222222'],
  ];
  assert.deepEqual(await colours(), light);
  await page.emulateMedia({ colorScheme: 'dark' });
  await until(colours, (now) => String(now) === String(dark));
  await page.emulateMedia({ colorScheme: 'light' });
  await until(colours, (now) => String(now) === String(light));
});

test('a list names the rows in sight, also after others pushed them down', async () => {
  const { page } = await open();
  await show(page, 'lists');
  const visible = textOf(page, 'visible-rows');
  await until(visible, (rows) => rows === '1 2 3 4 5 6 7 8');
  await page.getByRole('button', { name: 'Header' }).click();
  await until(visible, (rows) => rows === '1 2 3 4');
});

test('a list is refreshed by pulling it far enough, by mouse or finger', async () => {
  const { page, context } = await open();
  await show(page, 'lists');
  const refreshes = textOf(page, 'refreshes');
  const box = await page.getByText('3', { exact: true }).boundingBox();
  assert.ok(box);
  const { x, y } = { x: box.x + 50, y: box.y };

  const pull = async (distance: number) => {
    await page.mouse.move(x, y);
    await page.mouse.down();
    await page.mouse.move(x, y + distance, { steps: 4 });
    await page.mouse.up();
  };
  await pull(80);
  assert.equal(await refreshes(), '0');
  await pull(150);
  await until(refreshes, (count) => count === '1');

  const finger = await context.newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...down: number[]) =>
    finger.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: down.map((far) => ({ x, y: y + far })),
    });
  await touch('touchStart', 0);
  for (const far of [30, 60, 100, 150]) await touch('touchMove', far);
  await touch('touchEnd');
  await until(refreshes, (count) => count === '2');
});
