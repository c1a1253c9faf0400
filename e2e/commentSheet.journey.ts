import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { journey, type Phone, until } from './app.ts';
import { clickAtListEnd } from './clickAtListEnd.ts';
import { isInViewport } from './isInViewport.ts';
import { completeSignIn, signInAction } from './signIn.ts';

const { open, sandbox } = journey();

const article = {
  articleId: '64001',
  title: '环岛步道',
  mainCategory: '海岸',
};

const title = (page: Page) => page.getByText('评论', { exact: true });
/** The sheet lies over the photos, which have a bar of their own. */
const field = (page: Page) => page.getByRole('textbox').last();
const isFocused = (page: Page) =>
  field(page).evaluate((element) => element === document.activeElement);

/** The photos of an article whose comments are known, and over them the sheet. */
async function openSheet(phone?: Phone) {
  const app = await open(phone);
  const { page, dispatch, state } = app;
  await dispatch({ type: 'COMMENT_LIST_REQUEST', article, reload: true });
  await until(
    () => state('comments.articleComments.64001.isFetchingComments'),
    (is) => is === false,
  );
  await dispatch({
    type: 'Navigation/NAVIGATE',
    routeName: 'ArticleDetailPhotoStoryV2',
    params: { articleId: article.articleId },
  });
  const screenKey = await state('navigation.currentRouteKey');
  const show = async () => {
    await dispatch({ type: 'OPEN_COMMENT', article, screenKey });
    await until(
      () => top(page),
      (y) => y === 44,
    );
  };
  await show();
  return { ...app, show };
}

/** Where the sheet begins. */
const top = async (page: Page) => {
  const strip = await title(page).locator('..').boundingBox();
  return strip && Math.round(strip.y);
};

/** Drags the sheet down and lets go without a swing. */
async function drag(page: Page, distance: number) {
  const from = { x: 200, y: 60 };
  await page.mouse.move(from.x, from.y);
  await page.mouse.down();
  for (const far of [100, 200, ...Array.from({ length: 5 }, (_, at) => distance - 4 + at)]) {
    await page.mouse.move(from.x, from.y + far);
    await page.evaluate(() => new Promise(requestAnimationFrame));
  }
  assert.equal(await top(page), 44 + distance);
  await page.mouse.up();
}

for (const os of ['android', 'ios'] as const) {
  test(`${os}: the sheet follows the finger, and closes when it was drawn far enough`, async () => {
    const { page, show, state } = await openSheet({ os, dark: os === 'ios' });
    await drag(page, 299);
    await until(
      () => top(page),
      (y) => y === 44,
    );
    await drag(page, 301);
    await title(page).waitFor({ state: 'detached' });
    await show();
    await title(page).locator('..').getByRole('button', { name: '关闭' }).tap();
    await title(page).waitFor({ state: 'detached' });
    assert.equal(await state('navigation.currentRouteName'), 'ArticleDetailPhotoStoryV2');
  });
}

test("Android's back button closes the sheet alone", async () => {
  const { page, device, state } = await openSheet();
  await device('back');
  await title(page).waitFor({ state: 'detached' });
  assert.equal(await state('navigation.currentRouteName'), 'ArticleDetailPhotoStoryV2');
  await device('back');
  assert.equal(await state('navigation.currentRouteName'), 'Tabbar1');
});

test('a closing sheet closes, whatever the user does with it meanwhile', async () => {
  const { page, show, device, pauseClock } = await openSheet();
  const isGone = () => title(page).waitFor({ state: 'detached' });
  await page.mouse.move(200, 60);
  await page.mouse.down();
  await device('back');
  await page.mouse.move(200, 40);
  await page.mouse.up();
  await isGone();

  await show();
  await pauseClock();
  await device('back');
  await page.clock.runFor(100);
  await page.mouse.click(200, (await top(page)) ?? 0);
  await page.clock.resume();
  await isGone();
});

test('the sheet steps aside for the sign-in and comes back with the text; toasts show inside', async () => {
  const { page, dispatch, waitForScreen } = await openSheet();
  const signInAndGoOn = async () => {
    await waitForScreen('SSOLogin');
    await title(page).waitFor({ state: 'hidden' });
    await completeSignIn(page);
    await until(
      () => top(page),
      (y) => y === 44,
    );
    await until(() => isFocused(page), Boolean);
  };
  const send = page.getByRole('button', { name: '发布' });
  const write = page.getByRole('button', { name: '发表评论...' }).last();

  await write.tap();
  await signInAndGoOn();
  await page.keyboard.type('代开发票');
  await send.tap();
  await page.getByText('评论中含有禁止发布的敏感词').last().click({ trial: true });
  assert.equal(await field(page).inputValue(), '代开发票');

  await field(page).fill('步道很平，推车也好走。');
  await dispatch({ type: 'AUTH_LOGOUT' });
  await write.tap();
  await signInAndGoOn();
  assert.equal(await field(page).inputValue(), '步道很平，推车也好走。');
  await send.tap();
  await page.getByText('步道很平，推车也好走。').first().waitFor();
  await until(
    () => field(page).inputValue(),
    (text) => text === '',
  );
});

test('who answers somebody turns to another comment with one press, and goes on writing', async () => {
  const { page, dispatch } = await openSheet({ height: 560 });
  await dispatch(signInAction());
  const reply = page.getByRole('button', { name: '回复', exact: true });
  await reply.last().click();
  await page.getByText('正在回复推婴儿车的爸爸').waitFor();
  await page.keyboard.type('多远');
  await clickAtListEnd(reply.nth(-2));
  await page.getByText('正在回复退潮以后').waitFor();
  await page.keyboard.type('多近');
  assert.equal(await field(page).inputValue(), '多远多近');
});

test('a comment written far down in the sheet scrolls the sheet to it, and never the article below', async () => {
  const { page, dispatch, device, waitForScreen, state } = await open({ hasFakeClock: true });
  await dispatch(signInAction());
  const params = { articleId: '1001', isSingleArticle: true };
  await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'ArticleDetail', params });
  const line = page.getByText('车厢里有股芹菜味');
  await line.evaluate((one) => one.scrollIntoView());
  const place = async () => (await line.boundingBox())?.y;
  const before = await place();

  const photos = 'ArticleDetailPhotoStoryV2';
  await dispatch({ type: 'Navigation/NAVIGATE', routeName: photos, params });
  await waitForScreen(photos);
  const write = page.getByRole('button', { name: '发表评论...' }).last();
  await write.tap();
  await page.getByRole('button', { name: '查看更多评论' }).last().tap();
  await page.mouse.move(195, 400);
  await until(async () => {
    await page.mouse.wheel(0, 300);
    return isInViewport(page.getByText('川西小火车').last());
  }, Boolean);
  const send = async (text: string) => {
    await write.tap();
    await page.keyboard.type(text);
    await page.getByRole('button', { name: '发布' }).last().tap();
  };
  /** Waits until the comment is posted, and until no scroll to it is pending. */
  const waitUntilPosted = async (count: number) => {
    const thread = 'comments.articleComments.1001';
    await until(
      async () => [await state(`${thread}.count`), await state(`${thread}.newCommentId`)],
      ([all, id]) => all === count && id === null,
    );
  };
  await send('下周就去坐');
  await until(() => isInViewport(page.getByText('下周就去坐', { exact: true }).last()), Boolean);
  await waitUntilPosted(45);
  // A comment that is posted after the user has returned to the article doesn't scroll it either.
  const release = await sandbox.hold({
    service: 'COMMENT_API',
    containing: 'insert_comment_info',
  });
  await send('带上我妈');
  await device('back');
  await device('back');
  await waitForScreen('ArticleDetail');
  await release();
  await waitUntilPosted(46);
  await page.clock.runFor(2000);
  assert.equal(await place(), before);
});

test('comments that did not come are missed in the sheet, and asked for again there', async () => {
  await sandbox.faults({ service: 'COMMENT_API', status: 503 });
  const { page } = await openSheet();
  const again = page.getByRole('button', { name: '发生错误，请重试' });
  await again.waitFor();
  await sandbox.reset();
  await again.tap();
  await page.getByText('周六从东头跑到西头').last().waitFor();
});
