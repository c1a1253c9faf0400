import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { journey, type Phone, until } from './app.ts';
import { isSeen } from './isSeen.ts';
import { pressAtEnd } from './pressAtEnd.ts';
import { signedOn, signInWhenAsked } from './signIn.ts';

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

test('a sheet that leaves is gone for good, whatever the finger does with it', async () => {
  const { page, show, device } = await openSheet();
  const isGone = () => title(page).waitFor({ state: 'detached' });
  await page.mouse.move(200, 60);
  await page.mouse.down();
  await device('back');
  await page.mouse.move(200, 40);
  await page.mouse.up();
  await isGone();

  await show();
  await page.clock.pauseAt(Date.now() + 1000);
  await device('back');
  await page.clock.runFor(100);
  await page.mouse.click(200, (await top(page)) ?? 0);
  await page.clock.resume();
  await isGone();
});

test('the sheet steps aside for the sign-in and comes back with the text; toasts show inside', async () => {
  const { page, dispatch, isAt } = await openSheet();
  const signInAndGoOn = async () => {
    await isAt('SSOLogin');
    await title(page).waitFor({ state: 'hidden' });
    await signInWhenAsked(page);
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
  await dispatch(signedOn());
  const reply = page.getByRole('button', { name: '回复', exact: true });
  await reply.last().click();
  await page.getByText('正在回复推婴儿车的爸爸').waitFor();
  await page.keyboard.type('多远');
  await pressAtEnd(reply.nth(-2));
  await page.getByText('正在回复退潮以后').waitFor();
  await page.keyboard.type('多近');
  assert.equal(await field(page).inputValue(), '多远多近');
});

test('who writes far down in the sheet sees his comment, and the article below stays where he read', async () => {
  const { page, dispatch, device, isAt, state } = await open({ isClockSteered: true });
  await dispatch(signedOn());
  const params = { articleId: '1001', isSingleArticle: true };
  await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'ArticleDetail', params });
  const line = page.getByText('车厢里有股芹菜味');
  await line.evaluate((one) => one.scrollIntoView());
  const place = async () => (await line.boundingBox())?.y;
  const before = await place();

  const photos = 'ArticleDetailPhotoStoryV2';
  await dispatch({ type: 'Navigation/NAVIGATE', routeName: photos, params });
  await isAt(photos);
  const write = page.getByRole('button', { name: '发表评论...' }).last();
  await write.tap();
  await page.getByRole('button', { name: '查看更多评论' }).last().tap();
  await page.mouse.move(195, 400);
  await until(async () => {
    await page.mouse.wheel(0, 300);
    return isSeen(page.getByText('川西小火车').last());
  }, Boolean);
  const send = async (text: string) => {
    await write.tap();
    await page.keyboard.type(text);
    await page.getByRole('button', { name: '发布' }).last().tap();
  };
  /** Shown, or left where it is: else the article would still go to its own comments for it. */
  const isTaken = async (count: number) => {
    const thread = 'comments.articleComments.1001';
    await until(
      async () => [await state(`${thread}.count`), await state(`${thread}.newCommentId`)],
      ([all, id]) => all === count && id === null,
    );
  };
  await send('下周就去坐');
  await until(() => isSeen(page.getByText('下周就去坐', { exact: true }).last()), Boolean);
  await isTaken(45);
  // What comes when he is back in the text calls him away no more than what he has seen.
  const holding = 'insert_comment_info';
  await sandbox.faults({ service: 'COMMENT_API', delay: 2000, times: 1, holding });
  await send('带上我妈');
  await device('back');
  await device('back');
  await isAt('ArticleDetail');
  await isTaken(46);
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
