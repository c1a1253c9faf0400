/*
 * Checks the bookmark feature in the browser: adding from an article, listing, opening and
 * deleting, and what is shown when the server fails, answers late or doesn't confirm. Each test
 * signs a member in through `openMember`, then moves between screens by dispatching navigation
 * actions and taps the real buttons. The members differ in their data: member 7 starts without
 * bookmarks, while member 8 has eight, both posts and articles. Deletions are checked on the
 * screen and, in two tests, also in the query that the sandbox received.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { setUpBrowserTests, until } from './app.ts';

const { open, sandbox } = setUpBrowserTests();

/**
 * The token has three parts separated by dots, like a JWT. The middle part carries data, here the
 * JSON `{"uId":7}` for member 7 in base64url; the first and last parts are placeholders.
 */
const createSignInAction = (uId: number) => {
  const claims = Buffer.from(JSON.stringify({ uId })).toString('base64url');
  return { type: 'AUTH_LOG_IN', authResp: { authorization: `h.${claims}.s` } };
};
const navigateTo = (routeName: string, params = {}) => ({
  type: 'Navigation/NAVIGATE',
  routeName,
  params,
});

async function openMember(uId: number) {
  const app = await open();
  await app.dispatch(createSignInAction(uId));
  return app;
}

/**
 * The match must be exact, as other texts also contain 收藏, for example the message 已加至我的收藏.
 */
const bookmarkButton = (page: Page) =>
  page.getByRole('button', { name: '收藏', exact: true }).last();
const firstRow = (page: Page) => page.getByTestId(/^bookmarkList-/).first();

test('a member bookmarks an article, finds it in the list and deletes it', async () => {
  const { page, dispatch } = await openMember(7);
  await dispatch(navigateTo('ArticleDetail', { articleId: '64001' }));
  await bookmarkButton(page).tap();
  await page.getByText('已加至我的收藏').last().waitFor();

  await dispatch(navigateTo('Bookmark'));
  await firstRow(page).waitFor();
  await page.getByRole('button', { name: '编辑' }).tap();
  await page.getByRole('checkbox').tap();
  await page.getByRole('button', { name: '删除', exact: true }).tap();
  await page.getByText('确定删除所选文章').waitFor();
  await page.getByText('确定', { exact: true }).tap();
  await page.getByText('未收藏文章').waitFor();
  const [deletion] = await sandbox.requests('VXK_API', 'del_collect');
  assert.match(deletion?.query.del_info_collection ?? '', /^\[{"articleId":"64001","articleUrl":/);
});

test('a bookmark that the server rejects is removed again, and a list that failed to load can be retried', async () => {
  const { page, dispatch, state } = await openMember(7);
  await dispatch(navigateTo('ArticleDetail', { articleId: '64001' }));
  // The fault covers the whole service, so it rejects the new bookmark and also makes the list
  // fail to load further down. It stays active until the reset before the retry.
  await sandbox.faults({ service: 'VXK_API', status: 500 });
  await bookmarkButton(page).tap();
  await page.getByText('发生错误，请重试').last().waitFor();
  assert.deepEqual(await state('bookmark.articles'), []);

  await dispatch(navigateTo('Bookmark'));
  const retryButton = page.getByRole('button', { name: '网络连线问题，请稍后再试' });
  await retryButton.waitFor();
  await sandbox.reset();
  await retryButton.tap();
  await page.getByText('未收藏文章').waitFor();
});

test('the bookmark list contains posts and articles: each opens its own screen, and is deleted separately', async () => {
  const { page, dispatch, device, waitForScreen } = await openMember(8);
  await dispatch(navigateTo('Bookmark'));
  const [post, article] = ['零下三十八度的夜里', '里斯本 48 小时'];
  const title = (text: string) => page.getByTestId(/List-articleTitle\d+-text$/).getByText(text);

  await title(post).tap();
  await waitForScreen('VxGuestDetail');
  await device('back');

  await title(article).tap();
  // The title on the visible page, not on the neighbouring pages.
  await page
    .locator('[data-testid*="articleDetail-title-text"]:visible:not([aria-hidden=true] *)')
    .filter({ hasText: article })
    .waitFor();
  await device('back');

  await page.getByRole('button', { name: '编辑' }).tap();
  await title(post).tap();
  await page.getByRole('button', { name: '删除', exact: true }).tap();
  await page.getByText('确定', { exact: true }).tap();
  await title(post).waitFor({ state: 'detached' });
  const [deletion] = await sandbox.requests('VXK_API', 'del_collect');
  // After the opening of the first object the pattern allows no further `{`, so the match proves
  // that the request names the post alone and not the article as well.
  assert.match(deletion?.query.del_info_collection ?? '', /^\[{"articleId":"703"[^{]*$/);
  await until(
    () => page.getByRole('checkbox').count(),
    (count) => count === 7,
  );
});

test('"delete all" is disabled until the remaining bookmarks are known; those that could not be deleted are selected again', async () => {
  const { page, dispatch, state } = await openMember(8);
  await dispatch(navigateTo('Bookmark'));
  await firstRow(page).waitFor();
  await page.getByRole('button', { name: '编辑' }).tap();
  const selectedRows = page.getByRole('checkbox', { checked: true });
  const deleteAll = page.getByRole('button', { name: '全部删除' });
  const confirm = async () => {
    await page.getByRole('button', { name: '删除', exact: true }).tap();
    await page.getByText('确定', { exact: true }).tap();
  };
  // The handler below waits for this promise, so the deletion stays unanswered until the test
  // calls `release`. That gives it time to look at the buttons while the outcome is still open.
  let release = () => {};
  const released = new Promise<void>((resolve) => {
    release = resolve;
  });
  await page.route('**/del_collect*', async (route) => {
    await released;
    await route.fulfill({ status: 400 });
  });

  for (const at of [0, 1]) await page.getByRole('checkbox').nth(at).tap();
  await confirm();
  await deleteAll.waitFor();
  // The two rows may yet come back, so the app doesn't know at this moment what "all" would
  // include.
  assert.equal(await deleteAll.isDisabled(), true);
  release();
  await page.getByText('发生错误，请重试').last().waitFor();
  await until(
    () => selectedRows.count(),
    (count) => count === 2,
  );

  await page.unroute('**/del_collect*');
  // The deletion takes effect although the answer is a 504. The app can't know this, so it shows a
  // message that the request may have arrived, and the list still goes from eight rows to six.
  await sandbox.faults({ service: 'VXK_API', path: 'del_collect', status: 504, isDone: true });
  await confirm();
  await page.getByText('没有收到回应，可能已经送达').last().waitFor();
  await until(
    () => page.getByRole('checkbox').count(),
    (count) => count === 6,
  );
  // The "Delete" button has become "Delete all". It stays disabled, so a double tap can't delete everything.
  await until(
    () => state('bookmark.isSync'),
    (isSync) => isSync === true,
  );
  assert.equal(await deleteAll.isDisabled(), true);
  // Leaving the edit mode and entering it again is what enables the button.
  for (const name of ['取消', '编辑']) await page.getByRole('button', { name }).tap();
  await until(() => deleteAll.isEnabled(), Boolean);
});
