import assert from 'node:assert/strict';
import { beforeEach, test } from 'node:test';
import type { Page } from 'playwright-core';
import { journey, until } from './app.ts';

const { open, sandbox } = journey();
beforeEach(() => sandbox.reset());

const cards = (page: Page) =>
  page
    .getByTestId(/^articleList-articleTitle/)
    .first()
    .waitFor();

/** Which of the two first content requests came, and in which language. */
const firstRequests = async () =>
  (await sandbox.requests('VX_NEWSFEED_API'))
    .filter(({ path }) => /^(tags|menus)\//.test(path))
    .map(({ path, headers }) => `${path.split('/')[0]} ${headers.language}`);

test('a start asks for hot tags, then for the menu, once and in the language of the phone', async () => {
  const { page, dispatch, state } = await open({ language: 'zh-TW' });
  const menu = () =>
    until(
      async () => [await state('homeMenu.isHomeMenuFetched'), await state('homeMenu.fetching')],
      ([isFetched, isFetching]) => isFetched === true && isFetching === false,
    );
  await menu();
  assert.deepEqual(await firstRequests(), ['tags zh-Hant-TW', 'menus zh-Hant-TW']);
  const [tags] = await sandbox.requests('VX_NEWSFEED_API', 'tags/');
  assert.equal(tags?.headers.accept, 'application/json');
  assert.equal(tags?.query.platform, 'android');
  assert.match(tags?.query.appv ?? '', /^\d+$/);

  // A language that an earlier run has left behind.
  await dispatch({ type: 'UPDATE_CURRENT_LANGUAGE', current: 'zh-Hans' });
  const all = await until(firstRequests, ({ length }) => length > 2);
  assert.deepEqual(all.slice(2), ['menus zh-Hans']);
  await menu();
  await sandbox.reset();
  await page.reload();
  await menu();
  assert.deepEqual(await firstRequests(), ['tags zh-Hant-TW', 'menus zh-Hant-TW']);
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
  await device('back');
  assert.equal(await toast(), 'IN');
  await page.clock.setFixedTime(now + 3999);
  await device('back');
  await page.waitForURL('about:blank');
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
  const authObj = { authorization: 'token-of-the-reader', refreshToken: 'token-to-renew-it' };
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

test('a link that starts the app waits for the menu', async () => {
  const { page, state } = await open();
  await cards(page);
  await sandbox.reset();
  await sandbox.faults({ service: 'VX_NEWSFEED_API', path: 'menus/', delay: 1000 });
  await page.goto(`${page.url()}&link=${encodeURIComponent('zabro://photostory?id=1001')}`);
  const opened = await until(
    async () => [await state('navigation.currentRouteName'), await state('homeMenu.fetching')],
    ([route]) => route !== 'Tabbar1',
  );
  assert.deepEqual(opened, ['PhotoStoryV2', false]);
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
  await sandbox.reset();
  await Promise.all([picture.waitFor(), page.reload()]);
  await picture.waitFor({ state: 'detached' });
  await cards(page);
  // What is reported leaves with the reader.
  await device('setAppState', 'background');
  const reports = await until(
    () => sandbox.requests('PIWIK'),
    (all) => JSON.stringify(all).includes('LaunchView'),
  );
  assert.match(decodeURIComponent(JSON.stringify(reports)), /LaunchView.*launch\.webp/);
});
