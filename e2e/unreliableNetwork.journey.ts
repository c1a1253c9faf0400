/*
 * Checks that the app stays usable on a bad connection, by running the same user journey under
 * each of the `conditions`. `openScreen` performs an action and waits for an element: normally
 * with `waitWithRetries`, which taps retry messages, but without taps when the screen opens
 * offline. Later steps rely on earlier ones, since the account, bookmark and comment have to
 * survive the reload. The last test is separate and checks that a screen first opened offline
 * still shows its images.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Locator, Page } from 'playwright-core';
import { setUpBrowserTests, until } from './app.ts';
import { completeSignIn } from './signIn.ts';

const { open, sandbox } = setUpBrowserTests();

const ARTICLE_ID = '7001';
const OFFLINE_TIME = 10_000;
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last();
const navigateTo = (routeName: string, params = {}) => ({
  type: 'Navigation/NAVIGATE',
  routeName,
  params,
});

/** Waits for an element. Taps all retry buttons meanwhile, as a user would. */
async function waitWithRetries(expected: Locator) {
  const retryButtons = expected
    .page()
    .getByRole('button', { name: /^(网络连线问题，请稍后再试|发生错误，请重试)$/ })
    .or(expected.page().getByText('影片無法播放，請稍後再試'));
  // Visibility is checked before tapping, so nothing is tapped once the element is there. The taps
  // come from inside the page and return no result, so a tap that fails to help is repeated at the
  // next poll.
  await until(async () => {
    if (await expected.isVisible()) return true;
    await retryButtons.evaluateAll((found) => {
      for (const one of found) if (one instanceof HTMLElement) one.click();
    });
    return false;
  }, Boolean);
}

/** URLs of the visible images that have not loaded. */
const getMissingImages = (page: Page) =>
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

const conditions = [
  'over a good network',
  'while every third request fails',
  'while the connection drops',
] as const;

for (const condition of conditions) {
  test(`a user reads, comments, bookmarks and watches a video ${condition}`, async () => {
    // Has to be set before `open`, so that the first load of the app already meets the failures.
    if (condition === 'while every third request fails')
      await sandbox.faults({ status: 503, every: 3 });
    const { page, context, device, dispatch, state } = await open();
    let screens = 0;
    /** While the connection drops, every third screen opens offline. */
    const openScreen = async (action: () => Promise<unknown>, expected: Locator) => {
      // `screens` counts up in the offline condition alone. Of the six screens below, number 3
      // (the video) and number 6 (the second visit to the article) open offline, while the reload,
      // number 4, has a connection.
      const isOffline = condition === 'while the connection drops' && ++screens % 3 === 0;
      if (isOffline) {
        // The app gets no offline event, so it has to retry automatically.
        await device('setNetwork', { isConnected: true });
        await context.setOffline(true);
        // Runs beside the action instead of delaying it: the action happens offline, and the
        // element has to appear after the connection returns, without a tap from the test.
        setTimeout(() => void context.setOffline(false), OFFLINE_TIME);
      }
      await action();
      await (isOffline ? expected.waitFor() : waitWithRetries(expected));
    };
    const firstNews = page.getByTestId(/^articleList-articleTitle/).first();
    const article = () =>
      dispatch(navigateTo('ArticleDetail', { articleId: ARTICLE_ID, isSingleArticle: true }));

    // `open` has already started the app, so there is nothing to do but wait. It still counts as
    // the first screen.
    await openScreen(async () => {}, firstNews);
    await openScreen(article, page.getByTestId('articleDetail-actionBar-comment-button').last());

    await page.getByTestId('articleDetail-actionBar-comment-button').last().tap();
    await completeSignIn(page);
    await page.getByRole('textbox').last().fill('在车上读完了');
    await button(page, '发布').tap();
    await waitWithRetries(page.getByText('评论 (1)', { exact: true }).last());

    await button(page, '收藏').tap();
    await page.getByText('已加至我的收藏').last().waitFor();

    const play = page.getByRole('button', { name: /^播放视频/ }).first();
    await openScreen(() => dispatch(navigateTo('VideoDetail', { articleId: ARTICLE_ID })), play);
    await play.tap();
    // A position above half a second proves that the film is really moving, not just that a player
    // is present.
    await page.waitForFunction(() =>
      [...document.querySelectorAll('video')].some(({ currentTime }) => currentTime > 0.5),
    );

    await openScreen(() => page.reload(), firstNews);
    // The sign-in has to outlast the reload, as the bookmarks below depend on it.
    assert.equal(await state('auth.accountId'), '7');
    await openScreen(
      () => dispatch(navigateTo('Bookmark')),
      page.getByTestId(/^bookmarkList-/).first(),
    );
    await openScreen(article, page.getByText('评论 (1)', { exact: true }).last());
    await until(
      () => getMissingImages(page),
      (missing) => missing.length === 0,
    );
  });
}

test('without a connection, screens opened for the first time have their icons, even if an ad blocker rejects an image', async () => {
  const { page, context, dispatch, waitForScreen } = await open({
    initScript: () => {
      // Keeps the original function for all other requests. Calling `window.fetch` inside the
      // replacement would call the replacement itself without end.
      const originalFetch = window.fetch;
      window.fetch = (...args) =>
        String(args[0]).includes('albumTutorial')
          ? Promise.reject(new TypeError('refused'))
          : originalFetch(...args);
    },
  });
  const isIconLoaded = () =>
    page.evaluate(() =>
      performance
        .getEntriesByType('resource')
        .some(({ name }) => /icoBackAndroid\b.*@2x/.test(name)),
    );
  // Going offline before the back icon has been fetched would make the result a matter of timing.
  await until(isIconLoaded, Boolean);
  await context.setOffline(true);
  await dispatch(navigateTo('Setting'));
  await waitForScreen('Setting');
  await button(page, '返回').waitFor();
  await until(
    () => getMissingImages(page),
    ({ length }) => length === 0,
  );
});
