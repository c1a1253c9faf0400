import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { journey } from './app.ts';

const { open, sandbox } = journey();

const claims = Buffer.from(JSON.stringify({ uId: 7 })).toString('base64url');
const signIn = { type: 'AUTH_LOG_IN', authResp: { authorization: `h.${claims}.s` } };
const to = (routeName: string, params = {}) => ({ type: 'Navigation/NAVIGATE', routeName, params });

const bookmark = (page: Page) => page.getByRole('button', { name: '收藏', exact: true }).last();
const row = (page: Page) => page.getByTestId(/^bookmarkList-/).first();

test('a member keeps an article, finds it in the list and deletes it', async () => {
  const { page, dispatch } = await open();
  await dispatch(signIn);
  await dispatch(to('ArticleDetail', { articleId: '64001' }));
  await bookmark(page).tap();
  await page.getByText('已加至我的收藏').last().waitFor();

  await dispatch(to('Bookmark'));
  await row(page).waitFor();
  await page.getByRole('button', { name: '编辑' }).tap();
  await page.getByRole('checkbox').tap();
  await page.getByRole('button', { name: '删除', exact: true }).tap();
  await page.getByText('确定删除所选文章').waitFor();
  await page.getByText('确定', { exact: true }).tap();
  await page.getByText('未收藏文章').waitFor();
  const [deletion] = await sandbox.requests('VXK_API', 'del_collect');
  assert.match(deletion?.query.del_info_collection ?? '', /^\[{"articleId":"64001","articleUrl":/);
});

test('what the server refuses is undone, and a list that failed can be asked for again', async () => {
  const { page, dispatch, state } = await open();
  await dispatch(signIn);
  await dispatch(to('ArticleDetail', { articleId: '64001' }));
  await sandbox.faults({ service: 'VXK_API', status: 500 });
  await bookmark(page).tap();
  await page.getByText('发生错误，请重试').last().waitFor();
  assert.deepEqual(await state('bookmark.articles'), []);

  await dispatch(to('Bookmark'));
  const failed = page.getByRole('button', { name: '网络连线问题，请稍后再试' });
  await failed.waitFor();
  await sandbox.reset();
  await failed.tap();
  await page.getByText('未收藏文章').waitFor();
});
