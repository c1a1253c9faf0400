import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { journey, until } from './app.ts';
import { slowDownClock } from './slowDownClock.ts';

const { open, sandbox } = journey();

const cards = (page: Page) =>
  page
    .getByTestId(/^articleList-articleTitle/)
    .first()
    .waitFor();

/** The first content requests in the order in which they left; one may overtake another on its way. */
const firstRequests = (page: Page) =>
  until(
    () =>
      page.evaluate(() =>
        performance
          .getEntriesByType('resource')
          .flatMap(({ name }) => /VX_NEWSFEED_API\/(tags|menus)\//.exec(name)?.[1] ?? []),
      ),
    ({ length }) => length === 2,
  );

/** In which languages they asked, the tags first. */
const languages = async () =>
  (await Promise.all(['tags/', 'menus/'].map((path) => sandbox.requests('VX_NEWSFEED_API', path))))
    .flat()
    .map(({ headers }) => headers.language);

test('a start asks for hot tags, then for the menu, once and in the language of the phone', async () => {
  const { page, dispatch, state } = await open({ language: 'zh-TW' });
  const menu = () =>
    until(
      async () => [await state('homeMenu.isHomeMenuFetched'), await state('homeMenu.fetching')],
      ([isFetched, isFetching]) => isFetched === true && isFetching === false,
    );
  await menu();
  assert.deepEqual(await firstRequests(page), ['tags', 'menus']);
  assert.deepEqual(await languages(), ['zh-Hant-TW', 'zh-Hant-TW']);
  const [tags] = await sandbox.requests('VX_NEWSFEED_API', 'tags/');
  assert.equal(tags?.headers.accept, 'application/json');
  assert.equal(tags?.query.platform, 'android');
  assert.match(tags?.query.appv ?? '', /^\d+$/);

  // A language that an earlier run has left behind.
  await dispatch({ type: 'UPDATE_CURRENT_LANGUAGE', current: 'zh-Hans' });
  const all = await until(languages, ({ length }) => length > 2);
  assert.deepEqual(all, ['zh-Hant-TW', 'zh-Hant-TW', 'zh-Hans']);
  await menu();
  await sandbox.reset();
  await page.reload();
  await menu();
  assert.deepEqual(await firstRequests(page), ['tags', 'menus']);
  assert.deepEqual(await languages(), ['zh-Hant-TW', 'zh-Hant-TW']);
});

test('who shares before the sheet is there gets it when it is', async () => {
  const { page } = await open();
  let bringRest = () => {};
  const rest = new Promise<void>((resolve) => {
    bringRest = resolve;
  });
  await page.route(/\/screens-[^/]*\.js/, async (route) => {
    await rest;
    await route.continue();
  });
  await page.reload();
  await page.getByRole('button', { name: '分享', exact: true }).first().tap();
  bringRest();
  await page.getByRole('dialog', { name: '分享' }).waitFor();
});

test('a second press of the back button within two seconds leaves the app', async () => {
  const { page, device, state } = await open();
  await cards(page);
  const toast = () => state('toastr.quitAppToastState');
  await device('back');
  await page.getByText('再按一次退出Vornix').waitFor();
  await until(toast, (shown) => shown === 'SHOW');
  const now = Date.now();
  await page.clock.setFixedTime(now + 2000);
  // Asked in the same moment: a little later it has slid in.
  const anew = page.evaluate(() => {
    window.app.device.back();
    return window.app.getState().toastr.quitAppToastState;
  });
  assert.equal(await anew, 'IN');
  await page.clock.setFixedTime(now + 3999);
  await device('back');
  await page.waitForURL('about:blank');
});

test('who begins with the phone on its side has the whole screen when he holds it upright', async () => {
  const { page } = await open({ width: 844, height: 390 });
  await cards(page);
  await page.setViewportSize({ width: 390, height: 844 });
  const tabs = page.getByRole('tablist').last();
  await until(
    async () => (await tabs.boundingBox())?.y ?? 0,
    (top) => top > 700,
  );
});

test('who begins in a low window can read the sign-in and answer alerts, there and in a higher one', async () => {
  const { page, dispatch } = await open({ width: 1000, height: 300 });
  await cards(page);
  await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'Login' });
  const email = page.getByTestId('LoginScreen-emailLogin-touch');
  await email.scrollIntoViewIfNeeded();
  const letters = await email.evaluate((text) =>
    Number.parseFloat(getComputedStyle(text).fontSize),
  );
  assert.ok(letters > 11, `letters of ${letters} px`);

  const message = '两个账户已合并。以后无论用哪种方式登录，都会看到相同的收藏。'.repeat(20);
  await dispatch({ type: 'OPEN_POP_UP_ALERT', props: { message, positiveText: '知道了' } });
  for (const height of [300, 900]) {
    await page.setViewportSize({ width: 1000, height });
    await until(
      async () => [
        await page.getByRole('button', { name: '知道了' }).boundingBox(),
        await page.getByText(message).locator('../..').boundingBox(),
      ],
      ([button, text]) => !!button && !!text && text.height >= 60 && button.y + 50 <= height,
    );
  }
});

test('a phone that stops at a bad moment starts again with what it has', async () => {
  const { page, state } = await open();
  await cards(page);
  const restarted = page.waitForEvent('load');
  await page.evaluate(() => {
    for (const slice of ['slice:app', 'slice:homeMenu']) {
      localStorage.setItem(slice, (localStorage.getItem(slice) ?? '').slice(0, 100));
    }
    const larger = { type: 'UPDATE_FONT_SCALE', fontScale: 3 };
    window.app.dispatch(larger);
    location.reload();
  });
  await restarted;
  await cards(page);
  assert.equal(await state('userSetting.fontScale'), 3);
});

test('a signed-in reader stays so, and no token stands readable in the storage', async () => {
  const { page, context, dispatch, state } = await open();
  await cards(page);
  // A server that cannot read the token signs its reader out.
  const claims = Buffer.from('{"uId":7}').toString('base64url');
  const authObj = { authorization: `h.${claims}.token-`, refreshToken: 'token-to-renew-it' };
  const stored = async () => JSON.stringify(await context.storageState({ indexedDB: true }));
  await dispatch({ type: 'UPDATE_AUTH_TOKEN', authObj });
  const dump = await until(stored, (text) => text.includes('slice:auth'));
  assert.ok(!/token-/.test(dump));
  await page.reload();
  await cards(page);
  assert.equal(await state('auth.authorization'), authObj.authorization);
  assert.equal(await state('auth.refreshToken'), authObj.refreshToken);
  assert.ok(!/token-/.test(await stored()));
});

test('readers of an old build are asked to update: now and then, or until they do', async () => {
  await sandbox.config({ appConfig: { softUpdate_version: 2 } });
  const { page, dispatch } = await open();
  const prompt = page.getByRole('alertdialog');
  await prompt.getByText('新版本来了').waitFor();
  await page.touchscreen.tap(10, 10);
  await prompt.waitFor({ state: 'detached' });

  await sandbox.config({ appConfig: { forceUpdate_version: 2 } });
  await dispatch({ type: 'LOAD_ALL_REMOTE_CONFIG' });
  await prompt.getByText('请更新到最新版本').waitFor();
  const store = page.waitForEvent('popup');
  await prompt.getByRole('button', { name: '更新' }).tap();
  assert.match((await store).url(), /\/app$/);
  await prompt.getByText('请更新到最新版本').waitFor();
});

test('a link that starts the app waits until the menu has loaded', async () => {
  const { page, state } = await open();
  await cards(page);
  const release = await sandbox.hold({ service: 'VX_NEWSFEED_API', path: 'menus/' });
  // The app waits two seconds at most. Make them long enough for a busy machine.
  await page.addInitScript(slowDownClock, 20);
  await page.goto(`${page.url()}&link=${encodeURIComponent('zabro://photostory?id=1001')}`);
  await cards(page);
  assert.equal(await state('navigation.currentRouteName'), 'Tabbar1');
  await release();
  const opened = await until(
    async () => [
      await state('navigation.currentRouteName'),
      await state('homeMenu.isHomeMenuFetched'),
    ],
    ([route]) => route !== 'Tabbar1',
  );
  assert.deepEqual(opened, ['PhotoStoryV2', true]);
});

test('the picture of a festival greets the reader from the start after its announcement', async () => {
  const greeting = { isEnable: true, start: '2000-01-01 00:00:00', end: '2999-12-31 23:59:59' };
  await sandbox.config({
    appConfig: Object.fromEntries(
      Object.entries(greeting).map(([name, value]) => [`launchImage_${name}`, value]),
    ),
  });
  const { page, device } = await open({ os: 'ios' });
  const picture = page.getByTestId('launchImage');
  await until(
    () => page.evaluate(() => localStorage.getItem('launchImage') ?? ''),
    (text) => text.includes('true'),
  );
  assert.equal(await picture.count(), 0);
  const start = async () => {
    await page.reload();
    await cards(page);
    await picture.waitFor({ state: 'detached' });
    // What is reported leaves with the reader.
    await device('setAppState', 'background');
    return decodeURIComponent(JSON.stringify(await sandbox.requests('PIWIK')));
  };
  // It greets for a moment only. A busy machine may need another start to have it loaded by then.
  await until(start, (reports) => /LaunchView.*launch\.webp/.test(reports));
});
