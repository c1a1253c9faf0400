import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Locator, Page } from 'playwright-core';
import { journey, until } from './app.ts';
import { signInWhenAsked } from './signIn.ts';

const { open, sandbox } = journey();

const EMPTY = '7001';
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last();
const to = (routeName: string, params = {}) => ({ type: 'Navigation/NAVIGATE', routeName, params });

/** Waits for it as a reader does: where the app says that something went wrong, he tries again. */
async function see(wanted: Locator) {
  const again = wanted
    .page()
    .getByRole('button', { name: /^(网络连线问题，请稍后再试|发生错误，请重试)$/ })
    .or(wanted.page().getByText('影片無法播放，請稍後再試'));
  await until(async () => {
    if (await wanted.isVisible()) return true;
    await again.evaluateAll((found) => {
      for (const one of found) if (one instanceof HTMLElement) one.click();
    });
    return false;
  }, Boolean);
}

for (const every of [0, 3]) {
  test(`a reader's whole way, ${every ? 'while every third request fails' : 'over a good network'}`, async () => {
    if (every) await sandbox.faults({ status: 503, every });
    const { page, dispatch, state } = await open();
    await see(page.getByTestId(/^articleList-articleTitle/).first());
    await dispatch({ type: 'TOGGLE_AUTO_PLAY', enable: false });
    await dispatch(to('ArticleDetail', { articleId: EMPTY, isSingleArticle: true }));
    await see(page.getByTestId('articleDetail-actionBar-comment-button').last());

    await page.getByTestId('articleDetail-actionBar-comment-button').last().tap();
    await signInWhenAsked(page);
    await page.getByRole('textbox').last().fill('在车上读完了');
    await button(page, '发布').tap();
    await see(page.getByText('评论 (1)', { exact: true }).last());

    await button(page, '收藏').tap();
    await page.getByText('已加至我的收藏').last().waitFor();

    await dispatch(to('VideoDetail', { articleId: EMPTY }));
    const play = page.getByRole('button', { name: /^播放视频/ }).first();
    await see(play);
    await play.tap();
    await page.waitForFunction(() =>
      [...document.querySelectorAll('video')].some(({ currentTime }) => currentTime > 0.5),
    );

    await page.reload();
    await see(page.getByTestId(/^articleList-articleTitle/).first());
    assert.equal(await state('auth.accountId'), '7');
    await dispatch(to('Bookmark'));
    await see(page.getByTestId(/^bookmarkList-/).first());
    await dispatch(to('ArticleDetail', { articleId: EMPTY, isSingleArticle: true }));
    await see(page.getByText('评论 (1)', { exact: true }).last());
  });
}
