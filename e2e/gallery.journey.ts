/*
 * Opens single pages of the component gallery and operates the components with a mouse or a
 * simulated finger. Most tests poll the page until it shows the expected state, since scrolling,
 * snapping and rendering take several frames. Where a component must react at once or must not
 * react, the state is compared directly instead. Some components write what they reported into an
 * element with a test id, and the tests read that text.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { setUpBrowserTests, until } from './app.ts';

const { open } = setUpBrowserTests();

/**
 * Replaces the query of the current address, so the app must have been opened first. An empty name
 * opens the gallery without choosing a part.
 */
const openGallery = async (page: Page, name = '') =>
  page.goto(new URL(`?gallery=${name}`, page.url()).href);
/**
 * Returns a function, not the text, so that `until` can read it again and again.
 */
const createTextReader = (page: Page, testID: string) => () => page.getByTestId(testID).innerText();

/**
 * Resolves when the browser begins its next frame.
 */
const frame = (page: Page) => page.evaluate(() => new Promise(requestAnimationFrame));

/**
 * Sends raw touch events over a Chromium debugging session. Down, move and up are separate, so a
 * test can do something else while the finger is on the screen. A move waits for a frame, which
 * keeps successive moves from being handled as one; lifting sends an empty list of points.
 */
async function createFinger(page: Page) {
  const session = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: Point[]) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints });
  return {
    down: (at: Point) => touch('touchStart', at),
    move: async (at: Point) => {
      await touch('touchMove', at);
      await frame(page);
    },
    up: () => touch('touchEnd'),
  };
}
type Point = { x: number; y: number };

test('every component renders with all its images', async () => {
  const { page } = await open({ dark: true, language: 'zh-TW' });
  const errors: string[] = [];
  // Listens before the gallery is opened, to catch errors thrown during the first render as well.
  page.on('pageerror', ({ message }) => errors.push(message));
  await openGallery(page);
  await page.getByText('skeletons').waitFor();
  // A failed image also counts as complete, but its natural width is 0, so both conditions are
  // needed.
  await until(
    () =>
      page.evaluate(() =>
        [...document.images]
          .filter(({ complete, naturalWidth }) => !complete || naturalWidth === 0)
          .map(({ src }) => src),
      ),
    // The gallery contains one image that fails to load.
    (missing) => missing.length === 1 && /none\.webp$/.test(String(missing)),
  );
  assert.deepEqual(errors, []);
});

test("the app and the browser's theme color follow the system's color scheme at once", async () => {
  const { page } = await open();
  await openGallery(page, 'controls');
  const row = page.getByText('关于我们');
  const getColors = () =>
    row.evaluate((text) => [
      getComputedStyle(text).color,
      document.querySelector<HTMLMetaElement>('meta[name="theme-color"]')?.content,
    ]);
  const [light, dark] = [
    ['rgb(26, 30, 40)', '#FBFCFD'],
    ['rgb(245, 246, 250)', '#222222'],
  ];
  // The two later checks poll because the change of scheme takes a moment; no reload happens in
  // between.
  assert.deepEqual(await getColors(), light);
  await page.emulateMedia({ colorScheme: 'dark' });
  await until(getColors, (now) => String(now) === String(dark));
  await page.emulateMedia({ colorScheme: 'light' });
  await until(getColors, (now) => String(now) === String(light));
});

test('all loading indicators have the same color', async () => {
  const { page } = await open({ dark: true });
  await openGallery(page, 'controls');
  const circles = page.getByRole('progressbar').locator('circle');
  await circles.first().waitFor();
  const getColors = await circles.evaluateAll((all) =>
    all.map((one) => getComputedStyle(one).stroke),
  );
  // Makes sure that there are enough indicators to compare. The set then reduces equal colors to
  // one.
  assert.ok(getColors.length > 4);
  assert.deepEqual([...new Set(getColors)], ['rgb(247, 150, 20)']);
});

test('a list reports its visible rows, also after a header has pushed them down', async () => {
  const { page } = await open();
  await openGallery(page, 'lists');
  const getVisibleRows = createTextReader(page, 'visible-rows');
  await until(getVisibleRows, (rows) => rows === '1 2 3 4 5 6 7 8');
  // The header moves the rows without any scrolling, and half of them leave the visible part.
  await page.getByRole('button', { name: 'Header' }).click();
  await until(getVisibleRows, (rows) => rows === '1 2 3 4');
});

test('a list is refreshed by pulling it far enough, with the mouse or a finger', async () => {
  const { page } = await open();
  await openGallery(page, 'lists');
  const getRefreshCount = createTextReader(page, 'refreshes');
  const box = await page.getByText('3', { exact: true }).boundingBox();
  assert.ok(box);
  const { x, y } = { x: box.x + 50, y: box.y };

  const pull = async (distance: number) => {
    await page.mouse.move(x, y);
    await page.mouse.down();
    await page.mouse.move(x, y + distance, { steps: 4 });
    await page.mouse.up();
  };
  // 80 pixels are too short to refresh, while the 150 pixels used below are enough.
  await pull(80);
  assert.equal(await getRefreshCount(), '0');
  // Drag the mouse over an iframe, as ads are rendered in iframes.
  await page.getByText('8', { exact: true }).evaluate((row, top) => {
    const frame = document.createElement('iframe');
    const { y } = row.getBoundingClientRect();
    // `top` is a height on the screen, so the row's own top is subtracted. The frame covers 60 to
    // 260 pixels below the starting point, and a pull of 150 ends over it.
    frame.style.cssText = `position: absolute; left: 0; top: ${top - y}px; height: 200px`;
    row.append(frame);
  }, y + 60);
  await pull(150);
  await until(getRefreshCount, (count) => count === '1');

  const finger = await createFinger(page);
  await finger.down({ x, y });
  // Goes down in steps, as a finger would. The count of 2 shows that this pull refreshed exactly
  // once more.
  for (const distance of [30, 60, 100, 150]) await finger.move({ x, y: y + distance });
  await finger.up();
  await until(getRefreshCount, (count) => count === '2');
});

test('cards follow the mouse, also over an ad, and snap into place when it is released', async () => {
  const { page } = await open();
  await openGallery(page, 'cardSwiper');
  const cards = page.getByTestId('cards').last();
  const box = await cards.boundingBox();
  assert.ok(box);
  const y = box.y + 100;
  // The point is 50 pixels below the cards. The frame starts at their lower edge and is 100 pixels
  // high, so the mouse ends up in its middle.
  const below = box.y + box.height + 50;
  await page.evaluate((top) => {
    const frame = document.createElement('iframe');
    frame.style.cssText = `position: fixed; left: 0; top: ${top}px; height: 100px`;
    document.body.append(frame);
  }, below - 50);
  const getPosition = () => cards.evaluate(({ scrollLeft }) => scrollLeft);
  // The swiper starts one card in, so its scroll position equals the width of one card.
  const first = box.width;
  assert.equal(await getPosition(), first);

  await page.mouse.move(250, y);
  await page.mouse.down();
  // The position must follow without delay, so it is compared right after each move. Starting from
  // x 250, x 100 gives `first + 150`, and going back to 150 gives `first + 100`, even though the
  // mouse is then over the frame.
  for (const [x, height] of [
    [200, y],
    [100, y],
    [150, below],
  ] as const) {
    await page.mouse.move(x, height);
    assert.equal(await getPosition(), first + 250 - x);
  }
  await page.mouse.up();
  // After the mouse button is released, the cards must not follow the mouse.
  await page.mouse.move(250, y);
  // Following the mouse back to 250 would have returned the cards to `first`. They have to settle
  // on the next card instead.
  await until(getPosition, (now) => now === 2 * first);
  assert.equal(await page.getByTestId('swipes').last().innerText(), 'mountain');

  // Dragging the mouse across a card doesn't click it.
  const presses = await cards.evaluateHandle((element) => {
    const clicks: string[] = [];
    element.addEventListener('click', ({ type }) => clicks.push(type));
    return clicks;
  });
  // The mouse is still at x 250 from the last move, so this presses on a card.
  await page.mouse.down();
  await page.mouse.move(250, y + 20);
  await page.mouse.up();
  assert.deepEqual(await presses.jsonValue(), []);
  await page.mouse.click(250, y);
  assert.deepEqual(await presses.jsonValue(), ['click']);
});

test('cards that are dragged and clicked in quick succession snap into place, and scroll snapping is restored', async () => {
  const { page } = await open();
  await openGallery(page, 'cardSwiper');
  const cards = page.getByTestId('cards').last();
  const box = await cards.boundingBox();
  assert.ok(box);
  // A distance of 0 presses and releases without moving, which is a plain click.
  const drag = async (distance: number) => {
    await page.mouse.move(200, box.y + 100);
    await page.mouse.down();
    if (distance) await page.mouse.move(200 + distance, box.y + 100, { steps: 2 });
    await page.mouse.up();
  };
  for (const distances of [
    [150, 150, 150],
    [-150, -150, 0],
    [150, 150, 0],
  ]) {
    // The next drag begins without waiting for the cards to settle, so it interrupts the snapping
    // of the one before.
    for (const distance of distances) await drag(distance);
    // Both must hold in the same reading: the position is a multiple of the width, and no inline
    // snap setting is left on the element.
    await until(
      () =>
        cards.evaluate(({ scrollLeft, clientWidth, style }) => ({
          between: scrollLeft % clientWidth,
          snap: style.getPropertyValue('scroll-snap-type'),
        })),
      ({ between, snap }) => between === 0 && snap === '',
    );
  }
});

test('the article pager reports a page once the swipe has ended, ignores swipes while locked, and keeps its page when its list reloads', async () => {
  const { page } = await open({ width: 360 });
  await openGallery(page, 'pager');
  const press = async (name: string) => {
    await page.getByRole('button', { name, exact: true }).click();
    // The "Lock" button takes effect after the next render, so wait for two frames.
    await frame(page);
    await frame(page);
  };
  const getTurns = createTextReader(page, 'turns');
  const article = (name: string) => page.getByText(name, { exact: true });
  // Measured while article 2 is in view, 50 pixels below the top of its text. All later swipes use
  // this height.
  const y = ((await article('2').boundingBox())?.y ?? 0) + 50;
  const finger = await createFinger(page);
  /** Puts the finger down at the first x position, and moves it to the others. */
  const drag = async (...[from = 0, ...places]: number[]) => {
    await finger.down({ x: from, y });
    for (const x of places) await finger.move({ x, y });
  };
  // A page is in place when the left edge of its text is at x 0.
  const waitForPage = (name: string) =>
    until(
      async () => (await article(name).boundingBox())?.x,
      (x) => x === 0,
    );
  // Only three pages are rendered: the current one and its neighbors.
  const rendered = await page.getByText(/^\d$/).allInnerTexts();
  assert.deepEqual(rendered, ['1', '2', '3']);

  // Drag to the next page and almost back. Stop before lifting the finger: a fling would select the previous page.
  await drag(355, 300, 200, 100, 5, 100, 200, 300, 325, 325, 325, 325);
  await finger.up();
  await waitForPage('2');
  await drag(350, 250, 150);
  // Load more articles while the finger is dragging the page. The pager must still turn to the next page.
  await press('More');
  await finger.move({ x: 130, y });
  await finger.up();
  await until(getTurns, (text) => text === '2→3');

  // Empties the list and fills it again while page 3 is shown. The pager has to be on page 3
  // afterwards too.
  await press('Emptied');
  await press('Loaded anew');
  await press('Lock');
  // The same movement as the swipe that turned the page above, but it must have no effect while
  // the pager is locked.
  await drag(350, 250, 130);
  await finger.up();
  await press('Lock');
  // If the pager is locked during a swipe, it scrolls back.
  await drag(350, 250, 130);
  await press('Lock');
  // Waits with the finger still down, so the lock itself has to bring the page back, not the
  // lifting.
  await waitForPage('3');
  await finger.up();
  await press('Lock');
  await drag(10, 80, 150, 220);
  await finger.up();
  // The whole text is compared, so neither the locked swipe nor the interrupted one may have added
  // a turn between these two.
  await until(getTurns, (text) => text === '2→3 3→2');
});
