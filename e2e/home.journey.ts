import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Locator, Page } from 'playwright-core';
import { journey, until } from './app.ts';
import { signInAction } from './signIn.ts';
import { moveFingers, swipe } from './swipe.ts';

const { open, sandbox } = journey();

const titles = (page: Page) => page.getByTestId(/^articleList-articleTitle/);
const channel = (page: Page, name: string) => page.getByRole('tab', { name, exact: true });
const shown = (page: Page, name: string) =>
  page.getByRole('tab', { name, exact: true, selected: true }).waitFor();

test('a finger turns to the next channel, past one that only opens a link, and the bar follows', async () => {
  const { page, waitForScreen } = await open({ width: 360 });
  await channel(page, '财经').tap();
  await shown(page, '财经');
  for (const name of ['科技', '社会', '体育', '影像', '视频']) {
    await swipe(titles(page), { x: -300 });
    await shown(page, name);
  }
  const isInView = async () => {
    const box = await channel(page, '视频').boundingBox();
    return box !== null && box.x >= 0 && box.x + box.width <= 360;
  };
  await until(isInView, Boolean);
  await swipe(titles(page), { x: 300 });
  await shown(page, '影像');

  await channel(page, '直播').tap();
  await waitForScreen('LiveEvent');
});

test('a browser that says neither when it is idle nor when pages are at rest starts the whole app, and turns its pages', async () => {
  const { page } = await open({
    // As older Safaris are.
    initScript: () => {
      for (const name of ['requestIdleCallback', 'cancelIdleCallback', 'onscrollend']) {
        Reflect.deleteProperty(window, name);
      }
      const swallow = (event: Event) => event.isTrusted && event.stopImmediatePropagation();
      addEventListener('scrollend', swallow, true);
    },
  });
  await channel(page, '博客').waitFor();
  await until(
    () => sandbox.requests('PIWIK'),
    ({ length }) => length > 0,
  );
  await swipe(titles(page), { x: -300 });
  await shown(page, '热点');
  await swipe(titles(page), { x: 300 });
  await shown(page, '首页');
});

test('a channel that is tapped while the pages still turn is reached, and a swipe goes on from there', async () => {
  const { page } = await open();
  await titles(page).first().waitFor();
  for (const [name, next] of [
    ['财经', '科技'],
    ['首页', '热点'],
    ['财经', '科技'],
    ['首页', '热点'],
    // The one that he is turning away.
    ['热点', '中国'],
  ] as const) {
    await moveFingers(page, [
      [
        { x: 330, y: 500 },
        { x: 30, y: 500 },
      ],
    ]);
    // By mouse: a finger's tap may only stop the pages.
    await channel(page, name).click();
    await swipe(titles(page), { x: -300 });
    await shown(page, next);
  }

  // Pages that rested are his at once, and no tap holds them.
  await channel(page, '首页').click();
  await page.mouse.move(200, 500);
  await page.mouse.wheel(300, 0);
  await shown(page, '热点');
});

test('a mouse that is drawn over a picture opens nothing; a click does, and switches can still be slid', async () => {
  const { page, device, dispatch, waitForScreen, state } = await open({ hasFakeClock: true });
  const swipe = async (over: Locator, from: number, [x, y]: readonly [number, number]) => {
    const box = await over.boundingBox();
    assert.ok(box);
    const start = { x: box.x + from, y: box.y + box.height / 2 };
    await page.mouse.move(start.x, start.y);
    await page.mouse.down();
    await page.mouse.move(start.x + x, start.y + y, { steps: 5 });
    await page.mouse.up();
  };
  const picture = page.locator('img[src*="/media/"]').first();
  for (const way of [
    [0, -80],
    [-80, 0],
  ] as const) {
    await swipe(picture, 200, way);
    // Moves wait a little.
    await page.clock.runFor(1000);
    assert.equal(await state('navigation.currentRouteName'), 'Tabbar1');
  }
  await picture.click();
  await waitForScreen('ArticleDetail');

  await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'NotificationSetting' });
  await swipe(page.getByRole('switch'), 3, [34, 0]);
  await until(
    () => device('getPushSubscription'),
    (isOn) => isOn === false,
  );
});

test('the header leaves while the reader reads on, and comes back with him', async () => {
  await sandbox.faults({ service: 'ADS', path: '', status: 204 });
  const { page } = await open({ width: 360 });
  const search = page.getByTestId('home-searchBar-touchable');
  // News alone: wherever the list stops, a finger finds one of them.
  await channel(page, '财经').tap();
  await shown(page, '财经');
  const top = async () => (await search.boundingBox())?.y ?? Number.NaN;
  assert.ok((await top()) > 0);
  await swipe(titles(page), { y: -250 });
  await until(top, (y) => y < 0);
  await swipe(titles(page), { y: 50 });
  await until(top, (y) => y > 0);
  await swipe(titles(page), { y: -250 });
  await until(top, (y) => y < 0);
  // By mouse: a finger's tap would only stop the list that still rolls.
  await channel(page, '热点').click();
  await until(top, (y) => y > 0);
});

test('an ad comes after a tap on a channel and after a visit to another tab, not after a swipe', async () => {
  await sandbox.config({ appConfig: { splashAdControl_enableInSwitchChannel: true } });
  const { page, state } = await open({ width: 360 });
  const asked = async () =>
    (await sandbox.requests('ADS'))
      .filter(({ path }) => path.includes('_splashad_'))
      .map(({ query }) => query.channelId);
  await until(() => state('app.appConfig.splashAdControl.enableInSwitchChannel'), Boolean);
  const close = page.getByRole('button', { name: '关闭' });

  await swipe(titles(page), { x: -300 });
  await shown(page, '热点');
  await channel(page, '中国').tap();
  await close.tap();
  await close.waitFor({ state: 'detached' });
  assert.deepEqual(await asked(), ['1']);

  await page.getByTestId('bottomBar-issue-false-btn').tap();
  await page.getByTestId('bottomBar-home-false-btn').tap();
  await close.tap();
  assert.deepEqual(await asked(), ['1', '1']);
});

const openArticle = {
  type: 'Navigation/NAVIGATE',
  routeName: 'ArticleDetail',
  params: { articleId: '64001' },
};

test('a list that still rolls when an article opens has kept its place on the way back', async () => {
  const { page, device } = await open();
  await titles(page).first().waitFor();
  const header = page.getByTestId('home-searchBar-touchable');
  const isHeaderAway = async () => ((await header.boundingBox())?.y ?? 0) < 0;
  const list = await page.evaluateHandle(() => {
    let element = document.querySelector('[data-testid^=articleList-articleTitle]');
    while (element && getComputedStyle(element).overflowY !== 'auto')
      element = element.parentElement;
    return element;
  });
  await until(async () => {
    await list.evaluate((element) => element?.scrollBy(0, 300));
    return isHeaderAway();
  }, Boolean);
  await list.evaluate((element, action) => {
    const roll = () => {
      if (!element?.clientHeight) return;
      element.scrollBy(0, 1);
      requestAnimationFrame(roll);
    };
    roll();
    window.app.dispatch(action);
  }, openArticle);
  await page.getByText('撰文').first().waitFor();
  await device('back');
  await header.waitFor({ state: 'attached' });
  // At its beginning the list would have it back.
  assert.ok(await isHeaderAway());
});

test('who signs in above a channel comes back to the first one', async () => {
  const { page, dispatch, device } = await open();
  await channel(page, '财经').tap();
  await shown(page, '财经');
  await dispatch(openArticle);
  await page.getByTestId('header-back-btn').waitFor();
  await dispatch(signInAction());
  await page
    .getByRole('tab', { name: '首页', selected: true, includeHidden: true })
    .waitFor({ state: 'attached' });
  await device('back');
  await until(
    () => page.getByText('停运十二年的川西小站重开').first().boundingBox(),
    (box) => box?.x !== undefined && box.x >= 0 && box.x < 390,
  );
});
