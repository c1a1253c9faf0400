import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Locator, Page } from 'playwright-core';
import { journey, type Phone, until } from './app.ts';
import { createFakeCamera } from './camera.ts';
import { findScreenProblems } from './findScreenProblems.ts';
import { getScreenExamples } from './screens.ts';
import { signInAction } from './signIn.ts';

const { open } = journey(...createFakeCamera().browser);

test('the tabs; back leads to the first one', async () => {
  const { page, device } = await open({ width: 360, height: 780 });
  const button = (name: string, isFocused: boolean) =>
    page.getByTestId(`bottomBar-${name}-${isFocused}-btn`);
  await button('home', true).waitFor();
  assert.deepEqual(await page.getByTestId(/^bottomBar-/).allInnerTexts(), [
    '主页',
    '专题',
    '未登录',
  ]);
  await button('issue', false).tap();
  await button('issue', true).waitFor();
  await button('profile', false).tap();
  await button('profile', true).waitFor();
  await device('back');
  await button('home', true).waitFor();
});

test('every screen opens with its content, in both scripts and appearances, and closes again', async () => {
  const small = { width: 360, height: 640 };
  const found = await Promise.all([
    visitAll(small, 'phone'),
    visitAll({ ...small, language: 'zh-TW', dark: true }, 'browser'),
  ]);
  assert.deepEqual(found, [[], []]);
});

/** Opens each screen on one phone, leaves it by that "back", and gives what broke meanwhile. */
async function visitAll(phone: Phone, wayBack: 'phone' | 'browser'): Promise<string[]> {
  const { page, dispatch, device, state } = await open(phone);
  const errors: string[] = [];
  page.on('pageerror', ({ message }) => {
    // The player says so in the browser when its screen closes before the film has begun.
    if (!message.startsWith('The play() request was interrupted')) errors.push(message);
  });
  await until(() => seesTabs(page), Boolean);
  await dispatch(signInAction(8));
  await dispatch({ type: 'LOGIN_REQUEST', method: 'phone', authId: '+85291110001' });
  await until(() => state('session.profile'), Boolean);
  const bookmarkParams = [{ articleId: '64001', articleUrl: '' }];
  await dispatch({ type: 'ADD_BOOKMARK_ARTICLES', bookmarkParams });

  for (const [routeName, [text, params]] of Object.entries(
    getScreenExamples(new URL(page.url()).port),
  )) {
    await dispatch({ type: 'Navigation/NAVIGATE', routeName, params });
    const isTab = routeName.startsWith('Tabbar');
    await until(
      async () => {
        const isInFront = (await seesTabs(page)) === isTab;
        return [routeName, ...(isInFront ? await findScreenProblems(page, text) : ['is not open'])];
      },
      ({ length }) => length === 1,
    );
    if (isTab) continue;
    // The question for the position waits for its answer.
    if (routeName === 'LocationPermission') await dispatch({ type: 'Navigation/BACK' });
    else if (wayBack === 'phone') await device('back');
    else await page.evaluate(() => history.back());
    await until(
      async () => (await seesTabs(page)) || `${routeName} is closed`,
      (sees) => sees === true,
    );
  }
  return errors;
}

/** Whether the bar with the tabs is there and nothing lies over it. */
const seesTabs = (page: Page) =>
  page.evaluate(() => {
    const lowest = document.elementFromPoint(innerWidth / 2, innerHeight - 1);
    return lowest?.closest('[role=tablist]') != null;
  });

test("Android's back button does not reach through what covers the app while it is busy", async () => {
  const { page, dispatch, device, state } = await open();
  await until(() => seesTabs(page), Boolean);
  await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'Setting' });
  // The screens' code brings the cover, and has a sign of its own until it is there.
  await page.getByText('视频播放设定').waitFor();
  const cover = (isActivityIndicatorShown: boolean) =>
    dispatch({ type: 'SET_IS_ACTIVITY_INDICATOR_SHOWN', isActivityIndicatorShown });
  await cover(true);
  const sign = page.getByRole('progressbar');
  await sign.waitFor();
  await device('back');
  assert.equal(await state('navigation.currentRouteName'), 'Setting');
  await cover(false);
  await sign.waitFor({ state: 'detached' });
  await device('back');
  assert.equal(await state('navigation.currentRouteName'), 'Tabbar1');
});

test("Android's back button closes the alert that lies over everything, not what a link has opened below", async () => {
  const { page, dispatch, device, waitForScreen } = await open();
  await until(() => seesTabs(page), Boolean);
  const props = { message: '两个账户已合并', positiveText: '知道了', cancelable: true };
  await dispatch({ type: 'OPEN_POP_UP_ALERT', props });
  const alert = page.getByText('两个账户已合并');
  await alert.waitFor();
  await device('openLink', 'zabro://article?id=64001');
  await waitForScreen('ArticleDetail');
  await page.getByTestId('header-back-btn').waitFor({ state: 'attached' });
  await device('back');
  await alert.waitFor({ state: 'detached' });
  await waitForScreen('ArticleDetail');
  await device('back');
  await waitForScreen('Tabbar1');
});

test('a link starts the app with its screen over Home; one that comes twice opens once', async () => {
  const { page, device, state } = await open();
  await page.goto(`${page.url()}&link=${encodeURIComponent('zabro://issue?id=7')}`);
  await until(
    () => state('navigation.currentRouteParams.issueId'),
    (id) => id === 7,
  );
  await device('back');
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  await until(() => seesTabs(page), Boolean);

  const now = Date.now();
  for (const [after, opened] of [
    [0, 1],
    [1000, 1],
    [2500, 1],
    [5000, 2],
  ] as const) {
    await page.clock.setFixedTime(now + after);
    await device('openLink', 'https://www.vornix.localhost/world/1001');
    await until(
      () => state('navigation.navigateStep'),
      (steps) => steps === opened,
    );
  }
});

test("the browser's own back and the Escape key close what lies on top; only the former leaves the app", async () => {
  const { page, context, dispatch, waitForScreen } = await open();
  const keyboard = await context.newCDPSession(page);
  await until(() => seesTabs(page), Boolean);
  const back = () => page.evaluate(() => history.back());
  const escape = () => page.keyboard.press('Escape');
  for (const press of [back, escape]) {
    await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'Search' });
    await dispatch({
      type: 'Navigation/NAVIGATE',
      routeName: 'ArticleDetail',
      params: { articleId: 64001 },
    });
    const share = page.getByTestId('articleDetail-actionBar-share-button');
    await share.tap();
    const sheet = page.getByRole('dialog', { name: '分享' });
    // It takes no answer before it rests.
    await sheet.getByText('取消').hover();
    await press();
    await until(() => share.evaluate((button) => button.closest('[inert]') === null), Boolean);
    await waitForScreen('ArticleDetail');
    await press();
    await waitForScreen('Search');
    if (press === escape) {
      // He takes back a syllable, then leaves the field.
      const field = page.getByRole('textbox');
      await field.focus();
      const write = (text: string) =>
        keyboard.send('Input.imeSetComposition', { text, selectionStart: 0, selectionEnd: 0 });
      const isFocused = () => field.evaluate((one) => one === document.activeElement);
      await write('chao');
      await escape();
      assert.equal(await isFocused(), true);
      await write('');
      await escape();
      assert.equal(await isFocused(), false);
      await waitForScreen('Search');
    }
    await press();
    await waitForScreen('Tabbar1');
  }
  await escape();
  await page.reload();
  await until(() => seesTabs(page), Boolean);
  // Browsers pass over entries that come without a touch.
  await page.evaluate(() => {
    history.pushState = () => {};
  });
  for (const routeName of ['Setting', 'About']) {
    await dispatch({ type: 'Navigation/NAVIGATE', routeName });
  }
  for (const routeName of ['Setting', 'Tabbar1']) {
    await back();
    await waitForScreen(routeName);
  }
  await back();
  await page.waitForURL('about:blank');
});

test('whoever listens hears what has opened and what is kept, and is back at the card after an article', async () => {
  const { page, dispatch, device, waitForScreen } = await open();
  await dispatch(signInAction());
  const card = page.getByTestId(/^articleList-articleTitle/).first();
  const isFocused = (element: Locator) =>
    until(() => element.evaluate((one) => one === document.activeElement), Boolean);
  await card.click();
  await waitForScreen('ArticleDetail');
  await page.getByRole('button', { name: '收藏', pressed: false }).tap();
  await page.getByRole('button', { name: '收藏', pressed: true }).waitFor();
  await device('back');
  await isFocused(card);

  const props = { message: '两个账户已合并', positiveText: '知道了', cancelable: true };
  await dispatch({ type: 'OPEN_POP_UP_ALERT', props });
  await isFocused(page.getByRole('dialog', { name: '两个账户已合并' }));
  await page.keyboard.press('Escape');
  await isFocused(card);
});
