/*
 * Tests how the app loads, caches, shows and tracks articles, from the home feed to embedded pages
 * and related articles. A test first publishes content in the sandbox, then opens the app and acts
 * as the user, and finally compares element positions, app state or the requests that the sandbox
 * received. Many tests hold a response behind a promise or a sandbox fault, check the screen in
 * that state, and then release it. Content must be served before the app asks for it, and replaced
 * only after the earlier version has arrived.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page, Route } from 'playwright-core';
import { setUpBrowserTests, until } from './app.ts';
import { createSignInAction } from './signIn.ts';
import { moveFingers, swipe } from './swipe.ts';
import { waitForValue } from './waitForValue.ts';

const { open, sandbox } = setUpBrowserTests();

const NEWSFEED = 'VX_NEWSFEED_API';
/**
 * Tests call this again with the same path to change what the app gets at its next request.
 */
const serve = (path: string, body: object) => sandbox.content({ service: NEWSFEED, path, body });

/**
 * The list item and the article share this summary, so the app can show the title and image before
 * the article itself has loaded.
 */
const createSummary = (title: string, articleId: number) => ({
  articleId,
  title,
  mainCategory: '海岸',
  publishTime: 1_700_000_000,
  mainImage: { mediaId: 7, cdnUrl: '{sandbox}/media/sea/7.webp' },
});
const getText = (title: string) => `${title}的正文`;

/** Publishes articles with these titles and lists them in the home feed. Their ids start at 1. */
async function publish(...titles: string[]) {
  for (const [at, title] of titles.entries()) {
    await serve(`articles/${at + 1}`, {
      ...createSummary(title, at + 1),
      detailPageTopDisplay: 'image',
      // The app counts audio blocks, but doesn't render them: a test below expects the summary as block 2.
      blocks: [{ blockType: 'audio' }, { blockType: 'summary', summary: [getText(title)] }],
    });
  }
  const items = titles.map((title, at) => ({ type: 1, data: createSummary(title, at + 1) }));
  await serve('feed/home', { items });
  // Tests reuse these items in feeds and related lists of their own.
  return items;
}

const listItem = (page: Page, title: string) =>
  page.getByTestId(/^articleList-.*-text$/).filter({ hasText: title });
/**
 * It has a shape but no size of its own, so at a width of 100% it becomes as high as it is wide.
 */
const SQUARE_IMAGE = '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 1 1"/>';

/** Finds an element on the current page of the focused screen, not on hidden pages or screens. */
const visibleElement = (page: Page, testId: string, hasText: string) =>
  page.locator(`[data-testid*="${testId}"]:visible:not([aria-hidden=true] *)`, { hasText });
const articleTitle = (page: Page, title: string) =>
  visibleElement(page, 'articleDetail-title-text', title);
const relatedArticle = (page: Page, title: string) =>
  visibleElement(page, 'articleDetail-related-', title);
/**
 * The match is exact and the text differs from the title, so neither a title nor a list item is
 * mistaken for the loaded text.
 */
const articleText = (page: Page, title: string) => page.getByText(getText(title), { exact: true });

/** The ids of all articles that were fetched, in order. */
const getFetchedIds = async () =>
  (await sandbox.requests(NEWSFEED, 'articles/')).flatMap(({ path }) =>
    /^articles\/\d+$/.test(path) ? Number(path.split('/')[1]) : [],
  );

/**
 * Opens an article without a tap, so a test can choose the parameters or open an article that no
 * list shows.
 */
const openArticle = (params: object) => ({
  type: 'Navigation/NAVIGATE',
  routeName: 'ArticleDetail',
  params,
});

test('an article shows its title and image at once, and nothing moves when the text and the ad load', async () => {
  await publish('灯塔', '渡口');
  // Replaces the second article with one that has an author and an update time, which its list
  // item lacks. The header therefore learns something new when the article loads, and must not
  // change its size.
  await serve('articles/2', {
    ...createSummary('渡口', 2),
    authors: [{ publishName: '季南舟' }],
    lastModifyTime: 1_750_000_000,
    detailPageTopDisplay: 'image',
    blocks: [{ blockType: 'summary', summary: [getText('渡口')] }],
  });
  const { page, device } = await open();
  const { promise: released, resolve: release } = Promise.withResolvers<void>();
  await page.route('**/*_articlead_*', async (route) => {
    await released;
    await route.continue();
  });
  await listItem(page, '灯塔').tap();
  const getTextPosition = () => articleText(page, '灯塔').boundingBox();
  // The screen may still be sliding in. The text has come to rest when its left edge is at 19, and
  // a position measured earlier would differ even without an ad.
  const positionWithoutAd = await until(getTextPosition, (at) => at?.x === 19);
  release();
  await page.getByText('广告', { exact: true }).last().waitFor();
  assert.deepEqual(await getTextPosition(), positionWithoutAd);
  await device('back');

  // Offline, the first article still has its text from the visit before, while the second has just
  // what the list supplied.
  await device('setNetwork', { isConnected: false });
  await listItem(page, '灯塔').tap();
  await articleText(page, '灯塔').waitFor();
  await device('back');
  await listItem(page, '渡口').tap();
  const title = articleTitle(page, '渡口');
  await title.waitFor();
  const picture = page.locator('img[src*="sea/7"]').last();
  const header = title.locator('..');
  const getPositions = () => Promise.all([header.boundingBox(), picture.boundingBox()]);
  const before = await until(getPositions, ([at]) => at?.x === 15);
  // Make sure that the positions were measured before the article loaded, or the comparison below
  // would prove nothing.
  assert.equal(await articleText(page, '渡口').count(), 0);
  assert.equal(await header.getByText('更新').count(), 0);

  await device('setNetwork', { isConnected: true });
  await articleText(page, '渡口').waitFor();
  // The timestamp falls at 15:06:40 UTC, so the day is the 16th in time zones from UTC+9 on and
  // the 15th elsewhere. The pattern accepts both, as the result depends on the machine's time
  // zone.
  await header.getByText(/更新 : 2025-06-1[56]/).waitFor();
  assert.deepEqual(await getPositions(), before);
});

test('the user swipes through the articles of a list, whose next page loads in time, and bookmarks the visible one', async () => {
  const [first, second, third] = await publish('灯塔', '渡口', '码头');
  const issues = Array.from({ length: 30 }, (_, at) => ({
    type: 2,
    data: { issueId: at + 1, title: `第${at + 1}期` },
  }));
  const [one, ...others] = issues;
  // The two articles stand between issues, which the pager must skip. The third article is missing
  // here, so the swipe to it works only if the app has fetched the next page from offset 30.
  await serve('feed/home', { items: [one, first, second, ...others], nextOffset: 30 });
  const { page, dispatch, state } = await open();
  await listItem(page, '灯塔').waitFor();
  // The first page has already arrived, so this body answers the request for the next one. The
  // offset `null` ends the feed.
  await serve('feed/home', { items: [third], nextOffset: null });
  await listItem(page, '灯塔').tap();
  await articleText(page, '灯塔').waitFor();
  for (const [before, title] of [
    ['灯塔', '渡口'],
    ['渡口', '码头'],
  ] as const) {
    await swipe(articleTitle(page, before), { x: -300 });
    await articleTitle(page, title).waitFor();
    await articleText(page, title).waitFor();
  }
  const feeds = await sandbox.requests(NEWSFEED, 'feed/home');
  // Exactly two requests: the first page without an offset and the next page, which isn't fetched
  // twice.
  assert.deepEqual(
    feeds.map(({ query }) => query.offset),
    [undefined, '30'],
  );
  assert.deepEqual(await getFetchedIds(), [1, 2, 3]);

  await dispatch(createSignInAction());
  // The user taps the bookmark button while the pager is still scrolling.
  await moveFingers(page, [
    [
      { x: 30, y: 500 },
      { x: 330, y: 500 },
    ],
  ]);
  await page.getByRole('button', { name: '收藏', exact: true }).tap();
  const [bookmarked] = await until(
    async () => (await state('bookmark.articles')) as { id: string }[],
    ({ length }) => length > 0,
  );
  // The drag to the right leads from the third article back to the second. The bookmark must
  // belong to the article that is coming into view, not to the one that the pager is leaving.
  assert.equal(bookmarked?.id, '2');
});

test('a text that loads while the user swipes is rendered before the finger lifts', async () => {
  await publish('灯塔', '渡口');
  const { page } = await open();
  const { promise: released, resolve: release } = Promise.withResolvers<void>();
  await page.route('**/articles/1?*', async (route) => {
    await released;
    await route.continue();
  });
  await listItem(page, '灯塔').tap();
  await articleTitle(page, '灯塔').waitFor();
  const swipePath = [
    { x: 330, y: 600 },
    { x: 230, y: 600 },
  ] as const;
  // The callback checks the text in the middle of the gesture. If rendering waited for the end of
  // the swipe, the text wouldn't appear and the wait inside the callback would time out.
  await moveFingers(page, [swipePath], async () => {
    assert.equal(await articleText(page, '灯塔').count(), 0);
    release();
    await articleText(page, '灯塔').waitFor();
  });
});

test('an article that fails to load shows the reason, and a tap retries', async () => {
  await publish('灯塔');
  // This article has no blocks, so the app has nothing to show although the request succeeds.
  await serve('articles/2', createSummary('空白', 2));
  const { page, dispatch } = await open();
  await listItem(page, '灯塔').waitFor();

  await sandbox.faults({ service: NEWSFEED, path: 'articles/1', status: 500, times: 6 });
  const failed = page.getByRole('button', { name: '发生错误，请重试' });
  await dispatch(openArticle({ articleId: 1, isSingleArticle: true }));
  await failed.tap();
  await articleText(page, '灯塔').waitFor();
  // Six failures and one success. The user tapped just once, so the app must have repeated failed
  // requests by itself.
  assert.equal((await getFetchedIds()).length, 7);

  // Article 2 is empty and article 3 isn't published here. The first screen stays in the page
  // below the second, so the message for article 3 is the second match: `nth(3 - 2)`.
  for (const articleId of [2, 3]) {
    await dispatch(openArticle({ articleId }));
    await page
      .getByText('找不到相关文章')
      .nth(articleId - 2)
      .waitFor();
  }
});

test('an article can be bookmarked before it has loaded, and gets its back-to-list button even if it loads while a sheet covers it', async () => {
  await serve('articles/9', {
    ...createSummary('灯塔', 9),
    blocks: [{ blockType: 'summary', summary: [getText('灯塔')] }],
  });
  await sandbox.faults({ service: 'ADS', path: '', status: 204 });
  const { page, dispatch, device, waitForScreen } = await open({ height: 1200 });
  await dispatch(createSignInAction());
  const { promise: released, resolve: release } = Promise.withResolvers<void>();
  await page.route('**/articles/9*', async (route) => {
    await released;
    await route.continue();
  });
  await dispatch(openArticle({ articleId: 9 }));
  await page.getByRole('button', { name: '收藏', exact: true }).tap();
  const [bookmarked] = await until(
    () => sandbox.requests('VXK_API', 'collection'),
    ({ length }) => length > 0,
  );
  // The article hasn't loaded yet, so the app must build this URL without its response.
  assert.match(bookmarked?.query.articleUrl ?? '', /\/article\/9$/);

  await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'ChangeFontScale' });
  await waitForScreen('ChangeFontScale');
  release();
  // The screen lies below the sheet and may count as hidden, so wait for the text to exist, not to
  // be visible.
  await articleText(page, '灯塔').waitFor({ state: 'attached' });
  await device('back');
  await page.getByRole('button', { name: '返回文章列表' }).waitFor();
});

test('the last fifteen articles stay cached: of sixteen only the first one is fetched again', async () => {
  // The characters around the number keep titles distinct in a text search: 第1段 isn't part of
  // 第11段.
  const titles = Array.from({ length: 16 }, (_, at) => `第${at + 1}段`);
  await publish(...titles);
  const { page, dispatch, device } = await open();
  await listItem(page, '第1段').waitFor();
  const openAndClose = async (articleId: number, more = {}) => {
    const params = { articleId, isSingleArticle: true, ...more };
    await dispatch(openArticle(params));
    await articleText(page, `第${articleId}段`).waitFor();
    await device('back');
  };
  const ids = titles.map((_, at) => at + 1);
  for (const id of ids) await openAndClose(id);
  // The order matters. After the first round the cache holds articles 2 to 16, so going backwards
  // finds 16 to 2 and misses only 1. Going forwards, fetching 1 would push out 2, fetching 2 would
  // push out 3, and so on, so all sixteen would be fetched again.
  for (const id of ids.toReversed()) await openAndClose(id);
  assert.deepEqual(await getFetchedIds(), [...ids, 1]);

  // An article that a link opens is always fetched again, as the link may be about an update.
  await openAndClose(16, { openViaDeeplink: 16 });
  // The cached text can appear before the new request is sent, so wait for the request. The count
  // is 16 first fetches, the repeated article 1 and this one.
  await until(getFetchedIds, (all) => all.at(-1) === 16 && all.length === 18);
});

test('an article that is opened again shows its corrections at once, and an unchanged text keeps its scroll position and frames', async () => {
  // Each paragraph starts with its name, by which the test finds it, and is long enough that the
  // article must be scrolled.
  const paragraphs = (...names: string[]) =>
    names.map((name) => ({
      blockType: 'text',
      htmlTokens: [
        [{ type: 'text', content: `${name}。${'潮水退去，礁石露了出来。'.repeat(10)}` }],
      ],
    }));
  const code = { blockType: 'code', appDisplayMode: 'native', htmlString: '<p>潮汐表</p>' };
  // Publishes the same title for the three kinds of articles that the test opens. Added paragraphs
  // come first, so they push the unchanged ones down.
  const publishVersion = (title: string, ...added: string[]) =>
    Promise.all([
      serve('articles/1', {
        ...createSummary(title, 1),
        blocks: [...paragraphs(...added, '一', '二', '三', '四'), code, ...paragraphs('五', '六')],
      }),
      serve('articles/2', { ...createSummary(title, 2), contentType: 'photostory', blocks: [] }),
      sandbox.content({
        service: 'VXK_API',
        path: 'getpostinfo',
        body: { result: { list: [{ title, blocks: [] }] } },
      }),
    ]);
  await publishVersion('灯塔');
  await sandbox.faults({ service: 'ADS', path: '', status: 204 });
  const { page, dispatch, device } = await open({ hasFakeClock: true });
  // Opens the article and waits for its title. The callers go back themselves, because the last
  // step needs the article to stay open.
  const openAndClose = async (routeName: string, articleId: number, title: string) => {
    await dispatch({ type: 'Navigation/NAVIGATE', routeName, params: { articleId } });
    await page.getByText(title, { exact: true }).filter({ visible: true }).first().waitFor();
  };
  const others = [
    ['PhotoStoryV2', 2],
    ['VxGuestDetail', 3],
  ] as const;
  for (const [routeName, articleId] of [['ArticleDetail', 1] as const, ...others]) {
    await openAndClose(routeName, articleId, '灯塔');
    await device('back');
  }

  // This means six minutes, not six hours. The fake clock lets the cached articles age without a
  // real wait.
  await page.clock.fastForward('06:00');
  await publishVersion('渡口', '更正');
  for (const [routeName, articleId] of others) {
    await openAndClose(routeName, articleId, '渡口');
    await device('back');
  }
  await openAndClose('ArticleDetail', 1, '渡口');
  await page.getByText(/^更正。/).waitFor();
  await device('back');

  await page.clock.fastForward('06:00');
  await publishVersion('码头', '更正');
  // While the response is held, the app can show only its cached version, which still has the
  // title 渡口.
  const release = await sandbox.hold({ service: NEWSFEED, path: 'articles/1' });
  await openAndClose('ArticleDetail', 1, '渡口');
  const line = page.getByText(/^四。/);
  await line.evaluate((one) => one.scrollIntoView());
  const getLinePosition = () => line.boundingBox();
  // A handle stays bound to this one element. A locator would also find a new iframe that replaced
  // it, and so would miss a reload of the embedded page.
  const frame = await page.locator('iframe').elementHandle();
  const before = await getLinePosition();
  await release();
  // The title is the sign that the new version has been rendered. It may be scrolled out of view,
  // so it only needs to exist.
  await page.getByText('码头', { exact: true }).first().waitFor({ state: 'attached' });
  assert.deepEqual(await getLinePosition(), before);
  assert.equal(await frame?.evaluate(({ isConnected }) => isConnected), true);
});

test('the keyboard focus stays in an open sheet, and returns to the button that opened it', async () => {
  await publish('灯塔');
  const { page, state } = await open();
  await listItem(page, '灯塔').tap();
  const openButton = page.getByRole('button', { name: '字体大小' }).filter({ visible: true });
  await openButton.press('Enter');
  const slider = page.getByRole('slider');
  await slider.waitFor();
  const getFocusedLabel = () =>
    page.evaluate(() => document.activeElement?.getAttribute('aria-label'));
  const focusedLabels = new Set<unknown>();
  // Six presses are more than the sheet has controls, so the focus passes its end. If it could
  // reach a button of the article behind the sheet, that label would be in the set too.
  for (let presses = 0; presses < 6; presses++) {
    await page.keyboard.press('Tab');
    focusedLabels.add(await getFocusedLabel());
  }
  // After the last control, Tab moves the focus out of the page, so no element is focused.
  assert.deepEqual(focusedLabels, new Set(['关闭', '内文字体大小', null]));

  const getFontScale = async () => Number(await state('userSetting.fontScale'));
  const before = await getFontScale();
  await slider.press('ArrowRight');
  await until(getFontScale, (now) => now === before + 1);
  await page.getByRole('button', { name: '关闭' }).press('Enter');
  // The focus may return after the sheet has closed, so read it repeatedly.
  await until(getFocusedLabel, (name) => name === '字体大小');
});

test('the mouse drags the text size up and down', async () => {
  const { page, dispatch, state } = await open();
  await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'ChangeFontScale' });
  const slider = page.getByRole('slider');
  // Wait until the sheet has opened.
  await slider.click({ trial: true });
  // `assert.fail()` throws, so the four values are numbers from here on.
  const { x, y, width, height } = (await slider.boundingBox()) ?? assert.fail();
  // Presses the button where the pointer is and drags to a size from 0 to 4, spread evenly over
  // the slider's width. Size 3, for example, is at three quarters of the width.
  const dragTo = async (size: number) => {
    await page.mouse.down();
    await page.mouse.move(x + (width * size) / 4, y + height / 2, { steps: 5 });
    await page.mouse.up();
    await until(
      () => state('userSetting.fontScale'),
      (now) => now === size,
    );
  };
  // Start in the middle. Each later drag begins where the last one ended, so the sizes 4, 0 and 3
  // move the pointer right, left and right again.
  await page.mouse.move(x + width / 2, y + height / 2);
  for (const size of [4, 0, 3]) await dragTo(size);
});

test('the comment field is one Tab stop, and Enter opens it', async () => {
  const { page, dispatch } = await open();
  await dispatch(createSignInAction());
  await dispatch(openArticle({ articleId: '7001', isSingleArticle: true }));
  const next = page.getByTestId('articleDetail-actionBar-comment-button').last();
  const isFieldFocused = () => page.evaluate(() => document.activeElement?.tagName === 'TEXTAREA');
  // Go backwards from the button that follows the field. The first step reaches the field and the
  // second must leave it. If the text area were a stop of its own, it would have the focus now.
  await next.press('Shift+Tab');
  await page.keyboard.press('Shift+Tab');
  assert.equal(await isFieldFocused(), false);

  // `press()` focuses the button first, so this starts from the same place as before and stops at
  // the field.
  await next.press('Shift+Tab');
  await page.keyboard.press('Enter');
  await until(isFieldFocused, Boolean);
  await page.keyboard.type('写得真好');
  await waitForValue(page.getByRole('textbox').last(), '写得真好');
});

test('after switching between simplified and traditional Chinese an article is fetched again, together with its related articles', async () => {
  const { page, dispatch, device } = await open();
  await page
    .getByTestId(/^articleList-/)
    .first()
    .waitFor();
  await dispatch(openArticle({ articleId: 64001, isSingleArticle: true }));
  await articleTitle(page, '一座城市的海岸线').waitFor();
  await device('back');
  await dispatch({ type: 'UPDATE_CURRENT_LANGUAGE', current: 'zh-Hant-TW' });
  await dispatch(openArticle({ articleId: 64001, isSingleArticle: true }));
  // The last character differs from the simplified title above, so the cached simplified version
  // can't pass here.
  await articleTitle(page, '一座城市的海岸線').waitFor();
  // Wheel events go to the element below the pointer, so move it to the middle of the article
  // first.
  await page.mouse.move(195, 400);
  // Scroll again in each round, as one step of 500 pixels may not reach the related articles, and
  // the article may grow while it loads.
  await until(async () => {
    await page.mouse.wheel(0, 500);
    return page.getByText('相關閱讀').isVisible();
  }, Boolean);
});

test('a page embedded in an article can only open links after a user gesture, and has a maximum height', async () => {
  await publish('灯塔', '渡口', '码头');
  // Every 20 ms the page asks the app to open article 3 and reports an enormous height, both
  // without a gesture. A press stops this first, so that a tap on a link can't also let the
  // request for article 3 through.
  const htmlString = `<a href="/news/5">潮汐</a> <a href="https://www.vornix.localhost/article/2">渡口</a><p></p><script>
    let count = 0;
    const own = setInterval(() => {
      parent.postMessage({ webPage: { wanted: 'https://www.vornix.localhost/article/3' } }, '*');
      window.ReactNativeWebView.postMessage('30000000');
      document.querySelector('p').textContent = ++count;
    }, 20);
    onpointerdown = () => clearInterval(own);
  </script>`;
  await serve('articles/1', {
    ...createSummary('灯塔', 1),
    blocks: [{ blockType: 'code', appDisplayMode: 'native', htmlString }],
  });
  await sandbox.faults({ service: 'ADS', path: '', status: 204 });
  const { page } = await open();
  await listItem(page, '灯塔').tap();
  const embeddedPage = page.frameLocator('iframe');
  // After more than 20 rounds the app has had time to react, so the single fetched article below
  // shows that it ignored the requests.
  await until(
    async () => Number(await embeddedPage.locator('p').textContent()),
    (count) => count > 20,
  );
  assert.deepEqual(await getFetchedIds(), [1]);
  const size = await page.locator('iframe').boundingBox();
  assert.ok(size && size.height <= 10_000, 'the height is limited');
  // The app doesn't open the first link, because its URL is relative.
  await embeddedPage.getByText('潮汐').tap();
  // The same kind of tap on an absolute URL opens the article, so the block above doesn't simply
  // affect all links.
  await embeddedPage.getByText('渡口').tap();
  await articleText(page, '渡口').waitFor();
});

test("a chart that failed to load reloads when the network is back, in the article and on its own screen, and the text doesn't move", async () => {
  const chartUrl = 'https://charts.example/tide';
  // The image takes the full width and gets its height when it loads, so the height of the
  // embedded page changes during a reload.
  const chart = {
    blockType: 'code',
    htmlString: `<img src="https://charts.example/sea.svg" width="100%"><iframe src="${chartUrl}"></iframe>`,
    image: { ...createSummary('', 1).mainImage, width: 16, height: 9 },
  };
  await publish('灯塔');
  const blocks = [
    { ...chart, appDisplayMode: 'native' },
    { blockType: 'summary', summary: [getText('灯塔')] },
    chart,
  ];
  await serve('articles/1', { ...createSummary('灯塔', 1), blocks });
  const { page, context } = await open({ height: 1600 });
  // The handler below reads this variable when a request arrives. It starts out resolved, so the
  // first load gets its picture at once, and the test can delay later ones by assigning a pending
  // promise.
  let picture = Promise.resolve();
  await context.route('**/sea.svg', async (route) => {
    await picture;
    await route.fulfill({ contentType: 'image/svg+xml', body: SQUARE_IMAGE });
  });
  const heldRoutes: Route[] = [];
  let isHeld = true;
  // Requests for the chart are collected instead of answered, so that the test decides when they
  // fail.
  await context.route(chartUrl, async (route) => {
    if (isHeld) heldRoutes.push(route);
    else await route.fulfill({ contentType: 'text/html; charset=utf-8', body: '涨潮' });
  });
  const failAndReconnect = async () => {
    // Without a pending request there would be nothing to fail. `splice(0)` below also empties the
    // list, so the second call waits for requests of the chart's own screen.
    await until(async () => heldRoutes.length, Boolean);
    await context.setOffline(true);
    for (const route of heldRoutes.splice(0)) await route.abort('internetdisconnected');
    // Must come before the network returns, or the reloaded chart would be held as well.
    isHeld = false;
    await context.setOffline(false);
    // The outer frame is the embedded page, and the inner one is the chart inside it.
    await page.frameLocator('iframe').last().frameLocator('iframe').getByText('涨潮').waitFor();
  };

  await listItem(page, '灯塔').tap();
  const getTextPosition = async () => (await articleText(page, '灯塔').boundingBox())?.y ?? 0;
  // Despite its name this is a number: the top of the text once the chart above has pushed it
  // below 1000 pixels.
  const getLinePosition = await until(getTextPosition, (y) => y > 1000);
  const { promise, resolve } = Promise.withResolvers<void>();
  // From now on the picture is missing after a reload. The text must keep its place even while the
  // embedded page is shorter than before.
  picture = promise;
  await failAndReconnect();
  assert.equal(await getTextPosition(), getLinePosition);
  // Lets the delayed picture requests finish.
  resolve();

  isHeld = true;
  await page.getByRole('button', { name: '点击查看' }).tap();
  await failAndReconnect();
});

/** Returns the article events that the app has tracked, in order, each joined with its values by slashes. */
async function getReports() {
  // These are Matomo's event fields: `e_c` is the category, `e_a` the action and `e_n` the name,
  // which holds JSON here.
  type Hit = { uid: string; e_c?: string; e_a: string; e_n: string };
  const hits = (await sandbox.requests('PIWIK')).flatMap(
    ({ body }) => (body as { requests: Hit[] }).requests,
  );
  // Apps of earlier tests may still send events, so only return this user's events.
  const userId = hits.find(({ e_a }) => e_a === 'BackToArticleList')?.uid;
  // Until the event `BackToArticleList` has arrived, `userId` is undefined and the result is
  // empty. A caller that waits for a non-empty result therefore waits for the end of the visit.
  return hits
    .filter(({ uid, e_c = '' }) => uid === userId && /^(Article|RelatedArticleList)$/.test(e_c))
    .map(({ e_a, e_n }) => {
      // The session values are left out, as the expected events can't contain them. An empty value
      // leaves two slashes in a row, as in `TapBack/3//00000`.
      const { app_session_id, app_session_seq, ...values } = JSON.parse(e_n);
      return [e_a, ...Object.values(values)].join('/');
    });
}

test('the user opens articles from articles, returns step by step or at once, and each step is reported once', async () => {
  const items = await publish('灯塔', '渡口', '码头');
  // Article 2 leads to article 1, and article 1 to article 3. The test follows this path: it
  // swipes from 1 to 2, then taps 1 and 3.
  await serve('articles/2/related', { items: [{ ...items[0], source: 'media' }] });
  await serve('articles/1/related', { items: [{ ...items[2], source: 'pick' }] });
  // Without an ad the whole article fits on the screen.
  await sandbox.faults({ service: 'ADS', path: '', status: 204 });
  const { page, device } = await open({ height: 1200 });
  await listItem(page, '灯塔').tap();
  // Wait for the related article before swiping away, as the expected events include that it was
  // reached.
  await relatedArticle(page, '码头').waitFor();
  await swipe(articleText(page, '灯塔'), { x: -300 });
  await articleTitle(page, '渡口').waitFor();
  await relatedArticle(page, '灯塔').tap();
  await relatedArticle(page, '码头').tap();
  await articleTitle(page, '码头').waitFor();
  // The wait for this title after going back must not be met by the screen that is still leaving.
  await articleTitle(page, '灯塔').waitFor({ state: 'hidden' });
  const backToListButton = page.getByRole('button', { name: '返回文章列表' });
  await backToListButton.waitFor();
  await device('back');
  await articleTitle(page, '灯塔').waitFor();
  await backToListButton.tap();
  // A trial tap checks that the list is back and not covered, without opening the article again.
  await listItem(page, '灯塔').tap({ trial: true });
  await device('setAppState', 'background');
  const sent = await until(getReports, ({ length }) => length > 0);
  // The number after `00000` in `ViewArticle` counts opened screens, not articles. Articles 1 and
  // 2 both have 1, as a swipe stays on the same screen, and the two taps give 2 and 3. Going back
  // to article 1 adds no second `ViewArticle`, and the last event has 2 again, the number of the
  // screen that the user returned to.
  assert.deepEqual(sent, [
    'ViewArticle/1/海岸//00000/1/false/false/zh-Hans',
    'ReachArticleBlock/1/海岸//00000/2/2/1/zh-Hans',
    'ReachBackToArticleList/1//00000/海岸/1/zh-Hans',
    'Reach/3/海岸/1//00000/blue_link/1/1/1',
    'SwipeRight/1/2//00000/1/zh-Hans',
    'ViewArticle/2/海岸//00000/1/false/false/zh-Hans',
    'ReachArticleBlock/2/海岸//00000/2/2/1/zh-Hans',
    'Reach/1/海岸/2//00000/media_team_api/1/1/1',
    'TapArticleLeftImage_Text/1/海岸/2//00000/media_team_api/1/1/1',
    'ViewArticle/1/海岸//00000/2/false/false/zh-Hans',
    'ReachArticleBlock/1/海岸//00000/2/2/2/zh-Hans',
    'ReachBackToArticleList/1//00000/海岸/2/zh-Hans',
    'Reach/3/海岸/1//00000/blue_link/1/1/2',
    'TapArticleLeftImage_Text/3/海岸/1//00000/blue_link/1/1/2',
    'ViewArticle/3/海岸//00000/3/false/false/zh-Hans',
    'ReachArticleBlock/3/海岸//00000/2/2/3/zh-Hans',
    'ReachBackToArticleList/3//00000/海岸/3/zh-Hans',
    'TapBack/3//00000/海岸/3/zh-Hans',
    'BackToArticleList/1/海岸//00000/2/zh-Hans',
  ]);
});
