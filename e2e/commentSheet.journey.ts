/*
 * Checks the comment sheet that slides over a photo story: dragging, closing, signing in from it,
 * replying, scrolling and retrying after an error. `openSheet` loads the comments, opens the photo
 * story and then the sheet, and it returns `openComments` so that a test can open the sheet again
 * after closing it. The position from `getTop` is the common measure: 44 means fully open, and
 * larger values mean that the sheet has been pulled down. Mouse events and frames are sent one by
 * one where the result depends on timing.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { type Phone, setUpBrowserTests, until } from './app.ts';
import { isInViewport } from './isInViewport.ts';
import { scrollToEndAndClick } from './scrollToEndAndClick.ts';
import { completeSignIn, createSignInAction } from './signIn.ts';
import { waitForValue } from './waitForValue.ts';

const { open, sandbox } = setUpBrowserTests();

const article = {
  articleId: '64001',
  title: '环岛步道',
  mainCategory: '海岸',
};

const title = (page: Page) => page.getByText('评论', { exact: true });
/** The sheet's comment field. The covered photo story also has a comment field, which comes first. */
const field = (page: Page) => page.getByRole('textbox').last();
const isFocused = (page: Page) =>
  field(page).evaluate((element) => element === document.activeElement);

/** Opens the photo story of an article whose comments have loaded, and the comment sheet above it. */
async function openSheet(phone?: Phone) {
  const app = await open(phone);
  const { page, dispatch, state } = app;
  await dispatch({ type: 'COMMENT_LIST_REQUEST', article, reload: true });
  // The wait ends when loading has finished, whether it succeeded or failed. The last test relies
  // on this, as it opens the sheet while the comment server returns errors.
  await until(
    () => state('comments.articleComments.64001.isFetchingComments'),
    (is) => is === false,
  );
  await dispatch({
    type: 'Navigation/NAVIGATE',
    routeName: 'ArticleDetailPhotoStoryV2',
    params: { articleId: article.articleId },
  });
  // Read this key after the navigation, because the sheet is opened for the photo story's screen
  // and not for the one before it.
  const screenKey = await state('navigation.currentRouteKey');
  const openComments = async () => {
    await dispatch({ type: 'OPEN_COMMENT', article, screenKey });
    await until(
      () => getTop(page),
      (y) => y === 44,
    );
  };
  await openComments();
  return { ...app, openComments };
}

/** Returns the y position of the sheet's top edge. */
const getTop = async (page: Page) => {
  // The title's parent is the header, whose top is the sheet's top. Without a box the result is
  // null, which never equals 44, so callers that wait for 44 keep waiting.
  const header = await title(page).locator('..').boundingBox();
  return header && Math.round(header.y);
};

/** Drags the sheet down. Slows down before the release, otherwise the drag would count as a fling. */
async function drag(page: Page, distance: number) {
  const from = { x: 200, y: 60 };
  await page.mouse.move(from.x, from.y);
  await page.mouse.down();
  // For a distance of 299 the offsets are 100, 200, 295, 296, 297, 298 and 299. The last steps are
  // one pixel per frame, which keeps the speed at the release low.
  for (const far of [100, 200, ...Array.from({ length: 5 }, (_, at) => distance - 4 + at)]) {
    await page.mouse.move(from.x, from.y + far);
    await page.evaluate(() => new Promise(requestAnimationFrame));
  }
  // Check this before the release, while the sheet must be exactly under the finger: a drag of 299
  // puts its top at 343. Afterwards it moves on its own.
  assert.equal(await getTop(page), 44 + distance);
  await page.mouse.up();
}

for (const os of ['android', 'ios'] as const) {
  test(`${os}: the sheet follows the finger, and closes if it was dragged far enough`, async () => {
    const { page, openComments, state } = await openSheet({ os, dark: os === 'ios' });
    // The two distances enclose the limit: after 299 pixels the sheet returns to 44, and after 301
    // it closes.
    await drag(page, 299);
    await until(
      () => getTop(page),
      (y) => y === 44,
    );
    await drag(page, 301);
    await title(page).waitFor({ state: 'detached' });
    await openComments();
    await title(page).locator('..').getByRole('button', { name: '关闭' }).tap();
    await title(page).waitFor({ state: 'detached' });
    assert.equal(await state('navigation.currentRouteName'), 'ArticleDetailPhotoStoryV2');
  });
}

test("Android's back button closes only the sheet", async () => {
  const { page, device, state } = await openSheet();
  await device('back');
  await title(page).waitFor({ state: 'detached' });
  assert.equal(await state('navigation.currentRouteName'), 'ArticleDetailPhotoStoryV2');
  await device('back');
  assert.equal(await state('navigation.currentRouteName'), 'Tabbar1');
});

test('a sheet that is closing still closes if the user drags or clicks it', async () => {
  const { page, openComments, device, pauseClock } = await openSheet();
  const waitForClose = () => title(page).waitFor({ state: 'detached' });
  await page.mouse.move(200, 60);
  await page.mouse.down();
  // The back button starts the closing while the mouse is still down, so the upward drag that
  // follows competes with it.
  await device('back');
  await page.mouse.move(200, 40);
  await page.mouse.up();
  await waitForClose();

  await openComments();
  // With the clock paused, the closing runs for just 100 ms and then stands still, so the click
  // reliably hits the top edge of a sheet that is halfway closed.
  await pauseClock();
  await device('back');
  await page.clock.runFor(100);
  await page.mouse.click(200, (await getTop(page)) ?? 0);
  await page.clock.resume();
  await waitForClose();
});

test('the sheet hides during the sign-in and returns with the text, and toasts appear inside it', async () => {
  const { page, dispatch, waitForScreen } = await openSheet();
  const signInAndContinue = async () => {
    await waitForScreen('SSOLogin');
    await title(page).waitFor({ state: 'hidden' });
    await completeSignIn(page);
    await until(
      () => getTop(page),
      (y) => y === 44,
    );
    await until(() => isFocused(page), Boolean);
  };
  const send = page.getByRole('button', { name: '发布' });
  const writeButton = page.getByRole('button', { name: '发表评论...' }).last();

  await writeButton.tap();
  await signInAndContinue();
  await page.keyboard.type('代开发票');
  await send.tap();
  // A trial click does Playwright's checks without clicking. It fails if another element covers
  // the toast, so it proves that the toast is above the sheet and not merely in the DOM.
  await page.getByText('评论中含有禁止发布的敏感词').last().click({ trial: true });
  await waitForValue(field(page), '代开发票');

  await field(page).fill('步道很平，推车也好走。');
  await dispatch({ type: 'AUTH_LOGOUT' });
  await writeButton.tap();
  await signInAndContinue();
  await waitForValue(field(page), '步道很平，推车也好走。');
  await send.tap();
  await page.getByText('步道很平，推车也好走。').first().waitFor();
  await waitForValue(field(page), '');
});

test('a user who is writing a reply switches to another comment with one tap, and keeps the text', async () => {
  const { page, dispatch } = await openSheet({ height: 560 });
  await dispatch(createSignInAction());
  const reply = page.getByRole('button', { name: '回复', exact: true });
  await reply.last().click();
  await page.getByText('正在回复推婴儿车的爸爸').waitFor();
  await page.keyboard.type('多远');
  await scrollToEndAndClick(reply.nth(-2));
  await page.getByText('正在回复退潮以后').waitFor();
  // The test types without touching the field again. The second text arrives after the first only
  // if the tap on the other comment left the focus and the text in place.
  await page.keyboard.type('多近');
  await waitForValue(field(page), '多远多近');
});

test('a comment written far down in the sheet scrolls the sheet to it, and never the article below', async () => {
  const { page, dispatch, device, waitForScreen, state } = await open({ hasFakeClock: true });
  await dispatch(createSignInAction());
  const params = { articleId: '1001', isSingleArticle: true };
  await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'ArticleDetail', params });
  const line = page.getByText('车厢里有股芹菜味');
  await line.evaluate((one) => one.scrollIntoView());
  const getLinePosition = async () => (await line.boundingBox())?.y;
  const before = await getLinePosition();

  const photos = 'ArticleDetailPhotoStoryV2';
  await dispatch({ type: 'Navigation/NAVIGATE', routeName: photos, params });
  await waitForScreen(photos);
  const writeButton = page.getByRole('button', { name: '发表评论...' }).last();
  await writeButton.tap();
  await page.getByRole('button', { name: '查看更多评论' }).last().tap();
  // The wheel scrolls whatever is under the mouse, so move it over the sheet first.
  await page.mouse.move(195, 400);
  await until(async () => {
    await page.mouse.wheel(0, 300);
    return isInViewport(page.getByText('川西小火车').last());
  }, Boolean);
  const send = async (text: string) => {
    await writeButton.tap();
    await page.keyboard.type(text);
    await page.getByRole('button', { name: '发布' }).last().tap();
  };
  /** Waits until the comment is posted and the app no longer has to scroll to it. */
  const waitUntilPosted = async (count: number) => {
    const thread = 'comments.articleComments.1001';
    // The article starts with 44 comments, so the two posts bring the count to 45 and then 46.
    await until(
      async () => [await state(`${thread}.count`), await state(`${thread}.newCommentId`)],
      ([all, id]) => all === count && id === null,
    );
  };
  await send('下周就去坐');
  await until(() => isInViewport(page.getByText('下周就去坐', { exact: true }).last()), Boolean);
  await waitUntilPosted(45);
  // The article also keeps its scroll position if the comment is posted after the user has returned to the article.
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
  // Gives a late scroll two seconds of the fake clock to happen. Comparing the position at once
  // could pass before the article had moved.
  await page.clock.runFor(2000);
  assert.equal(await getLinePosition(), before);
});

test('if the comments fail to load, the sheet shows an error, and a tap retries', async () => {
  await sandbox.faults({ service: 'COMMENT_API', status: 503 });
  const { page } = await openSheet();
  const retryButton = page.getByRole('button', { name: '发生错误，请重试' });
  await retryButton.waitFor();
  await sandbox.reset();
  await retryButton.tap();
  await page.getByText('周六从东头跑到西头').last().waitFor();
});
