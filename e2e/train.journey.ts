/*
 * Walks a reader through one session in a real browser, once for each network condition in `ways`:
 * news list, article, sign-in, comment, bookmark, video, reload, bookmarks, article again. `reach`
 * opens a screen and then waits for something on it, through `see` where errors may need a tap, or
 * with a plain wait where the app must recover by itself. The steps build on each other, as the
 * comment, the bookmark and the account are looked for again after the reload. A second test goes
 * offline before it opens a new screen.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Locator, Page } from 'playwright-core';
import { journey, until } from './app.ts';
import { completeSignIn } from './signIn.ts';

const { open, sandbox } = journey();

const EMPTY = '7001';
const TUNNEL = 10_000;
/**
 * Several buttons can share a name, and Playwright refuses to tap a locator with more than one
 * match, hence `last()`.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last();
const to = (routeName: string, params = {}) => ({ type: 'Navigation/NAVIGATE', routeName, params });

/** Waits for it as a reader does: where the app says that something went wrong, he tries again. */
async function see(wanted: Locator) {
  const again = wanted
    .page()
    .getByRole('button', { name: /^(网络连线问题，请稍后再试|发生错误，请重试)$/ })
    .or(wanted.page().getByText('影片無法播放，請稍後再試'));
  // After tapping, the callback still returns false, so the next poll looks for the wanted element
  // again. With no error message on the page nothing is tapped and the polling simply goes on.
  await until(async () => {
    if (await wanted.isVisible()) return true;
    await again.evaluateAll((found) => {
      for (const one of found) if (one instanceof HTMLElement) one.click();
    });
    return false;
  }, Boolean);
}

/** The pictures before him that have not come. */
const greyPictures = (page: Page) =>
  page
    .locator('img')
    .evaluateAll((all) =>
      all.flatMap((one) =>
        one instanceof HTMLImageElement &&
        one.parentElement?.checkVisibility() &&
        (one.hidden || !one.naturalWidth)
          ? one.src
          : [],
      ),
    );

const ways = ['over a good network', 'while every third request fails', 'through tunnels'] as const;

for (const way of ways) {
  test(`a reader's whole way, ${way}`, async () => {
    if (way === 'while every third request fails') await sandbox.faults({ status: 503, every: 3 });
    const { page, context, device, dispatch, state } = await open();
    let screens = 0;
    /** Every third screen opens in a tunnel. The phone does not notice, and nobody has to try again. */
    const reach = async (opening: () => Promise<unknown>, wanted: Locator) => {
      // The counter moves in the tunnel run alone, because `&&` stops before `++screens`
      // otherwise. With six calls below, the third (the video) and the sixth (the article again)
      // open offline.
      const isInTunnel = way === 'through tunnels' && ++screens % 3 === 0;
      if (isInTunnel) {
        await device('setNetwork', { isConnected: true });
        await context.setOffline(true);
        // Not awaited, so the screen opens while the connection is down. It has to start before
        // `opening`, since nothing later in `reach` restores the connection.
        setTimeout(() => void context.setOffline(false), TUNNEL);
      }
      await opening();
      await (isInTunnel ? wanted.waitFor() : see(wanted));
    };
    const firstNews = page.getByTestId(/^articleList-articleTitle/).first();
    const article = () =>
      dispatch(to('ArticleDetail', { articleId: EMPTY, isSingleArticle: true }));

    await reach(async () => {}, firstNews);
    await reach(article, page.getByTestId('articleDetail-actionBar-comment-button').last());

    await page.getByTestId('articleDetail-actionBar-comment-button').last().tap();
    await completeSignIn(page);
    await page.getByRole('textbox').last().fill('在车上读完了');
    await button(page, '发布').tap();
    await see(page.getByText('评论 (1)', { exact: true }).last());

    await button(page, '收藏').tap();
    await page.getByText('已加至我的收藏').last().waitFor();

    const play = page.getByRole('button', { name: /^播放视频/ }).first();
    await reach(() => dispatch(to('VideoDetail', { articleId: EMPTY })), play);
    await play.tap();
    await page.waitForFunction(() =>
      [...document.querySelectorAll('video')].some(({ currentTime }) => currentTime > 0.5),
    );

    await reach(() => page.reload(), firstNews);
    assert.equal(await state('auth.accountId'), '7');
    await reach(() => dispatch(to('Bookmark')), page.getByTestId(/^bookmarkList-/).first());
    await reach(article, page.getByText('评论 (1)', { exact: true }).last());
    await until(
      () => greyPictures(page),
      (grey) => grey.length === 0,
    );
  });
}

test('in a tunnel, screens that he has never opened have their buttons, also behind an ad blocker', async () => {
  const { page, context, dispatch, waitForScreen } = await open({
    initScript: () => {
      const ask = window.fetch;
      window.fetch = (...call) =>
        String(call[0]).includes('albumTutorial')
          ? Promise.reject(new TypeError('refused'))
          : ask(...call);
    },
  });
  const isThere = () =>
    page.evaluate(() =>
      performance
        .getEntriesByType('resource')
        .some(({ name }) => /icoBackAndroid\b.*@2x/.test(name)),
    );
  // The back icon must have been requested before the connection goes, otherwise the check of the
  // button's pictures below would depend on timing.
  await until(isThere, Boolean);
  await context.setOffline(true);
  await dispatch(to('Setting'));
  await waitForScreen('Setting');
  await button(page, '返回').waitFor();
  await until(
    () => greyPictures(page),
    ({ length }) => length === 0,
  );
});
