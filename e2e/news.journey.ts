/*
 * Checks the news lists of the home tab: loading, paging, caching, reloading, ads, videos and
 * keyboard use. A test first decides what the server returns, by publishing content or setting
 * faults in the sandbox, and then opens, reloads or operates the app. What the app did is read
 * from the page and from the requests that the sandbox recorded. `sandbox.reset()` clears content,
 * faults and recorded requests together, so content must be published again after it, and later
 * request checks start from zero. Rows render only near the screen, so tests reach distant ones
 * with `scroll` and `scrollUntil`.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { menu } from '../sandbox/news/menu.ts';
import { setUpBrowserTests, until } from './app.ts';
import { isInViewport } from './isInViewport.ts';

const { open, sandbox } = setUpBrowserTests();

const NEWSFEED = 'VX_NEWSFEED_API';
const card = /^articleList-articleTitle/;

const channel = (page: Page, name: string) => page.getByRole('tab', { name, exact: true });

const publishContent = (path: string, body: object) =>
  sandbox.content({ service: NEWSFEED, path, body });
/**
 * The ids are counted from 1 in every call, so articles of different feeds share ids and differ
 * only by title. For example, `['灯塔', '渡口']` gives 渡口 the id 2.
 */
const createArticles = (titles: readonly string[]) =>
  titles.map((title, at) => ({ type: 1, data: { articleId: at + 1, title } }));
/** Publishes a feed with these articles only, on a single page. */
const publish = (feed: string, titles: readonly string[]) =>
  publishContent(`feed/${feed}`, { items: createArticles(titles) });
/**
 * `createTitles('新闻', 2)` returns `新闻之1` and `新闻之2`. With more than nine titles, the first is also
 * the start of the tenth, so look it up with `exact`.
 */
const createTitles = (title: string, count = 30) =>
  Array.from({ length: count }, (_, at) => `${title}之${at + 1}`);

/**
 * A request without an offset is for the first page. Offsets come from the query as text, so a
 * list that loaded two pages can give `['first', '30']`.
 */
const getRequestedOffsets = async (path: string) =>
  (await sandbox.requests(NEWSFEED, path)).map((request) => request.query.offset ?? 'first');
/** The feeds whose first page was requested, in order. */
const getRequestedFeeds = async () =>
  (await sandbox.requests(NEWSFEED, 'feed/'))
    .filter(({ query }) => !query.offset)
    .map(({ path }) => path.slice(5));

/** Returns the visible list. */
const getVisibleList = (page: Page) =>
  page.evaluateHandle(() => {
    // The lists of other channels can stay in the page, so a selector could match several. Start
    // at the middle of the screen instead, and climb to the nearest ancestor that scrolls. The
    // result is null if there is none.
    let found = document.elementFromPoint(innerWidth / 2, innerHeight / 2);
    while (found && !/auto|scroll/.test(getComputedStyle(found).overflowY))
      found = found.parentElement;
    return found;
  });

/** Scrolls the visible list, and waits until the rows on the screen have rendered. */
async function scroll(page: Page, distance: number) {
  const list = await getVisibleList(page);
  await list.evaluate((found, by) => found?.scrollBy(0, by), distance);
  await page.waitForFunction((scrolled) => {
    // The rows are the children of the list's last child. Without a list there are no rows, and
    // the wait ends at once.
    const rows = [...(scrolled?.lastElementChild?.children ?? [])];
    // A row that has not rendered yet is an empty placeholder, so wait until no row on the screen is empty.
    return rows.every((row) => {
      // A row is fine if it has content, has no height, or lies entirely above or below the
      // screen.
      const { top, bottom } = row.getBoundingClientRect();
      return row.childElementCount > 0 || top === bottom || bottom < 0 || top > innerHeight;
    });
  }, list);
}

async function scrollUntil(page: Page, isFound: () => Promise<boolean>) {
  // The check comes before the first scroll, so a list that already shows the target doesn't move.
  // The limit turns an endless list into a clear failure.
  for (let screens = 0; !(await isFound()); screens++) {
    assert.ok(screens < 300, 'not found after 300 screens');
    await scroll(page, 700);
  }
}

/** The number of skeletons in the visible list. */
const countSkeletons = (page: Page) =>
  page
    .getByTestId('articleSkeleton')
    .evaluateAll((rows) => rows.filter((row) => !row.closest('[aria-hidden=true]')).length);

const retryButton = (page: Page) => page.getByRole('button', { name: '网络连线问题，请稍后再试' });

test('if the server fails at the first launch, a tap reloads the news, and the channels load too', async () => {
  // The faults must be in place before the app opens, because it requests the news at its start.
  // They end after six failures, so the later tap can succeed.
  await sandbox.faults({ service: NEWSFEED, path: 'menus/', status: 500, times: 6 });
  await sandbox.faults({ service: NEWSFEED, path: 'feed/', status: 500, times: 6 });
  const { page, state } = await open();
  await channel(page, '首页').waitFor();
  await until(
    () => state('homeMenu.error'),
    (hasFailed) => hasFailed === true,
  );
  await retryButton(page).tap();
  await page.getByTestId(card).first().waitFor();
  assert.equal(await countSkeletons(page), 0);
  // This channel comes from the menu, so its tab shows that the tap on the news list's button
  // loaded the menu again too.
  await channel(page, '热点').waitFor();
});

test('if newer articles fail to load, the cached ones end with a retry button', async () => {
  await publish('home', createTitles('昨天'));
  const { page } = await open();
  await page.getByText('昨天之1', { exact: true }).waitFor();
  const feed = { service: NEWSFEED, path: 'feed/home' };
  await sandbox.faults({ ...feed, status: 500 });
  // These articles are published while the fault is active, so the app can't get them until the
  // fault ends. Until then it has only the cached ones from the first visit.
  await publish('home', createTitles('今天'));
  await page.reload();
  await scrollUntil(page, () => isInViewport(retryButton(page)));
  // A fault without a status ends the previous fault. `sandbox.reset()` would also remove the published articles.
  await sandbox.faults(feed);
  const today = page.getByText(/^今天之/).first();
  // The list may also retry automatically, so the button can disappear during the tap.
  await until(async () => {
    if (await isInViewport(retryButton(page)))
      await Promise.any([retryButton(page).tap(), today.waitFor()]);
    return today.count();
  }, Boolean);
});

test('the channel bar shows all channels, and the news load page by page to the end', async () => {
  const { page, state } = await open();
  await channel(page, '热点').waitFor();
  const channels = await page.getByTestId(/^channelBar-/).allInnerTexts();
  // The fixed channels come first, then the default ones, both in the order of the menu.
  const listed = ['APP_CHANNEL_FIXED', 'APP_CHANNEL_DEFAULT'].flatMap((kind) =>
    menu.filter(({ desc }) => desc === kind).map(({ publishName }) => publishName),
  );
  assert.deepEqual(channels, listed);

  // The list has more pages, but shows no spinner while the user is far from its end.
  await until(
    () => page.getByRole('progressbar').count(),
    (count) => count === 0,
  );
  await scrollUntil(page, async () => (await state('commonList.recommend.isEndOfList')) === true);
  const pages = await getRequestedOffsets('feed/home');
  // Builds the offsets expected for as many pages as were loaded. Four pages give `['first', '30',
  // '60', '90']`, so a skipped or repeated page fails.
  assert.deepEqual(pages, ['first', ...pages.slice(1).map((_, at) => String((at + 1) * 30))]);
  assert.ok(pages.length > 3);

  // The second page loads without scrolling, as the first page is short.
  await channel(page, '中国').tap();
  const short = await until(
    () => getRequestedOffsets('feed/zone/1'),
    ({ length }) => length > 1,
  );
  assert.deepEqual(short, ['first', '8']);

  // This channel is only visible after the channel bar has scrolled.
  await publish('zone/39', ['灯塔']);
  await channel(page, '博客').tap();
  // The article can be in the page while its channel is still beside the screen. Its left edge
  // must lie within the width of 390 pixels; -1 stands for an article that has not rendered.
  await until(
    async () => (await page.getByText('灯塔').boundingBox())?.x ?? -1,
    (x) => x >= 0 && x < 390,
  );
});

test('the news reload when the user pulls the list, taps the channel, or returns from another channel or tab', async () => {
  // The feed has more pages. The app doesn't request them, as the user never gets near the end.
  const publishMore = (title: string) =>
    publishContent('feed/home', { items: createArticles(createTitles(title, 50)), nextOffset: 50 });
  await publishMore('早晨');
  const { page } = await open();
  const openTab = async (tab: string) => {
    await page.getByTestId(`bottomBar-${tab}-false-btn`).tap();
    await page.getByTestId(`bottomBar-${tab}-true-btn`).waitFor();
  };
  await page.getByText('早晨之1', { exact: true }).waitFor();

  // The list is already at its top, so a tap on the selected Home tab must not refresh the list.
  await page.getByTestId('bottomBar-home-true-btn').tap();
  // Each key is also the title of the articles published just before its action runs. The order
  // matters: `点频道`, for example, scrolls to the twelfth article that `拉下` has loaded.
  const refreshActions = {
    // Select two other channels, then the home channel again. The app must refresh the home channel when the user
    // returns.
    看两个频道: async () => {
      for (const [name, feed] of Object.entries({ 中国: 'zone/1', 科技: 'zone/19' })) {
        await channel(page, name).tap();
        await until(
          () => getRequestedOffsets(`feed/${feed}`),
          ({ length }) => length > 0,
        );
      }
      await channel(page, '首页').tap();
    },
    拉下: async () => {
      await page.mouse.move(200, 300);
      await page.mouse.down();
      await page.mouse.move(200, 550, { steps: 5 });
      await page.mouse.up();
    },
    点频道: async () => {
      // Scroll down first, so that the tap has to bring the list back to its top as well as reload
      // it.
      await scrollUntil(page, () => isInViewport(page.getByText('拉下之12')));
      await channel(page, '首页').tap();
    },
    换频道: async () => {
      await scrollUntil(page, () => isInViewport(page.getByText('点频道之12')));
      await channel(page, '热点').tap();
      await until(
        () => getRequestedOffsets('feed/hot'),
        ({ length }) => length > 0,
      );
      await channel(page, '首页').tap();
    },
    换栏目: async () => {
      await scrollUntil(page, () => isInViewport(page.getByText('换频道之12')));
      await openTab('issue');
      await openTab('home');
    },
  };
  for (const [title, refresh] of Object.entries(refreshActions)) {
    await publishMore(title);
    await refresh();
    // Wait until the first article is at the top of the list.
    const first = page.getByText(`${title}之1`, { exact: true });
    await until(
      async () => (await first.boundingBox())?.y ?? 0,
      (y) => y > 100 && y < 300,
    );
  }
  // One request is from the start and five are from the actions above. The tap on the selected
  // Home tab, and the scrolling, must not have added any.
  assert.deepEqual(await getRequestedOffsets('feed/home'), Array(6).fill('first'));
});

test('a next page that failed to load is requested again when the user returns to the end of the list', async () => {
  await publishContent('feed/home', {
    items: createArticles(createTitles('新闻')),
    nextOffset: 30,
  });
  const { page, state } = await open();
  await page.getByTestId(card).first().waitFor();
  // The first page has already loaded, so the fault only hits the next one.
  await sandbox.faults({ service: NEWSFEED, path: 'feed/home', status: 500 });
  await scrollUntil(page, async () =>
    JSON.stringify(await state('commonList.recommend')).includes('SERVER_ERROR'),
  );
  // Ends the fault and clears the recorded requests. The list is then moved away from its end,
  // where it must request nothing.
  await sandbox.reset();
  await scroll(page, -2000);
  assert.deepEqual(await getRequestedOffsets('feed/home'), []);
  await scrollUntil(page, async () => (await getRequestedOffsets('feed/home')).length > 0);
  // The repeated request has the offset that failed, not `first`, so the list continues where it
  // stopped.
  assert.deepEqual(await getRequestedOffsets('feed/home'), ['30']);
});

test('after an hour in the background the visible channel reloads at once, others when they are selected; a restart loads each channel once', async () => {
  const { page, device } = await open();
  for (const [at, name] of ['热点', '中国'].entries()) {
    await channel(page, name).tap();
    // The home feed was requested at the start, so there are two feeds after the first tap and
    // three after the second.
    await until(getRequestedFeeds, ({ length }) => length === at + 2);
  }
  await device('setAppState', 'background');
  await page.clock.setSystemTime(Date.now() + 3_600_000);
  // Forget the requests made so far, so the checks below see only those made after the return from
  // the background.
  await sandbox.reset();
  await publish('zone/1', ['灯塔']);
  await publish('hot', ['码头']);
  await device('setAppState', 'active');
  await page.getByText('灯塔').waitFor();
  assert.deepEqual(await getRequestedFeeds(), ['zone/1']);
  await channel(page, '热点').tap();
  // Wait for the response: if the reload below interrupted the request, the app would retry it.
  await page.getByText('码头').waitFor();
  assert.deepEqual(await getRequestedFeeds(), ['zone/1', 'hot']);

  await sandbox.reset();
  await publish('home', ['渡口']);
  await page.reload();
  await page.getByText('渡口').waitFor();
  await channel(page, '热点').tap();
  assert.deepEqual(await until(getRequestedFeeds, (all) => all.includes('hot')), ['home', 'hot']);
});

test('offline the app starts with the cached news', async () => {
  await publish('home', createTitles('昨天'));
  const { page, context, device } = await open();
  const shown = page.getByText('昨天之1', { exact: true });
  await shown.waitFor();
  // The script runs before the app's own code at the next load, so the app finds itself offline
  // from its start. The server can still be reached, so any request would be recorded.
  await context.addInitScript(() =>
    Object.defineProperty(Navigator.prototype, 'onLine', { get: () => false }),
  );
  // Removes the published articles from the server, so that after the reload they can only come
  // from the cache.
  await sandbox.reset();
  await page.reload();
  await shown.waitFor();
  assert.deepEqual(await getRequestedFeeds(), []);
  await device('setNetwork', { isConnected: true });
  await shown.waitFor({ state: 'detached' });
  await page.getByTestId(card).first().waitFor();
});

test('a user at the end of the cached news keeps the scroll position when new articles load', async () => {
  const { page, device } = await open();
  await page.getByTestId(card).first().waitFor();
  await page.route('**/feed/home*', (route) => route.abort());
  await page.reload();
  await scrollUntil(page, () => isInViewport(retryButton(page)));
  const list = await getVisibleList(page);
  const getScrollPosition = () =>
    list.evaluate((found) => ({ top: found?.scrollTop ?? 0, height: found?.scrollHeight ?? 0 }));
  // The new height must exceed 1.2 times this one, which shows that articles were added. The
  // position may differ by less than 800 pixels; a jump to the top of a long list would exceed
  // that.
  const before = await getScrollPosition();
  await page.unroute('**/feed/home*');
  await device('setNetwork', { isConnected: true });
  // The new cards may have other heights, and the list corrects its position once they have rendered.
  await until(
    getScrollPosition,
    ({ top, height }) => height > before.height * 1.2 && Math.abs(top - before.top) < 800,
  );
});

test('ads appear before the entries 5, 14 and 23, and without an ad there is no gap', async () => {
  await publish('home', createTitles('新闻'));
  await sandbox.faults({ service: 'ADS', path: '123/news_app_lrec_1', status: 204 });
  // Switch off these two features, so that they can't add anything between the entries that are
  // measured.
  await sandbox.config({ appConfig: { hotComment_isEnabled: false, hotSpot_isEnabled: false } });
  const { page } = await open();
  const entry = (number: number) => page.getByText(`新闻之${number}`, { exact: true });
  /** Returns the distance between the titles of this article and the previous one, in pixels. */
  const getDistance = async (number: number) => {
    const [one, other] = await Promise.all(
      [number - 1, number].map((at) => entry(at).boundingBox()),
    );
    // If one of the two titles has not rendered, the distance is 0. That meets neither condition
    // below, so the polling goes on.
    return one && other ? other.y - one.y : 0;
  };
  await entry(4).waitFor();
  // No ad belongs between the entries 3 and 4, so their distance is the measure for the others. An
  // ad must add more than 250 pixels, and an empty ad slot must add none.
  const usualDistance = await getDistance(4);
  for (const number of [14, 23]) {
    await scrollUntil(page, () => isInViewport(entry(number)));
    await until(
      () => getDistance(number),
      (found) => found > usualDistance + 250,
    );
  }
  await channel(page, '首页').tap();
  await until(
    () => getDistance(5),
    (found) => found === usualDistance,
  );
});

test('a list plays one video at a time, until another one starts or the video is scrolled away', async () => {
  await sandbox.faults({ service: 'ADS', status: 204 });
  // The duration also serves as the id, which links the label to the file: 61 seconds are shown as
  // `01:01` and play `/61.mp4`.
  const createVideo = (duration: number) => ({
    articleId: duration,
    videoId: duration,
    type: 'self_host_video',
    title: '潮汐',
    duration,
  });
  const article = {
    articleId: 63,
    title: '潮汐',
    displayMode: 'big_image',
    video: createVideo(63),
  };
  const videos = [
    { type: 3, data: createVideo(61) },
    { type: 3, data: createVideo(62) },
    { type: 1, data: article },
  ];
  await publishContent('feed/zone/4', {
    items: [...videos, ...createArticles(createTitles('新闻'))],
  });
  const { page, dispatch, state } = await open({ height: 1100 });
  await channel(page, '视频').tap();
  const video = page.locator('video');
  for (const [length, file] of Object.entries({ '01:01': '/61.mp4', '01:02': '/62.mp4' })) {
    await page.getByText(length).tap();
    // Find the tapped video by its file, because the previously tapped video may still be mounted for a frame.
    const tapped = page.locator(`video[src$="${file}"]`);
    await until(
      () => tapped.evaluate(({ currentTime }: HTMLVideoElement) => currentTime),
      (time) => time > 0,
    );
    const { width = 0, height = 0 } = (await tapped.boundingBox()) ?? {};
    assert.equal(width, 390);
    // At a width of 390 pixels, a video in the format 16:9 is 219.375 pixels high, so it must be
    // at least that high.
    assert.ok(height >= (width * 9) / 16, 'there are no black bars beside the video');
    // A click on the playing video must not open its article. The route is checked after the loop.
    await tapped.click();
    await until(
      () => video.count(),
      (count) => count === 1,
    );
  }
  assert.equal(await state('navigation.currentRouteName'), 'Tabbar1');
  await scroll(page, 1100);
  await video.waitFor({ state: 'detached' });

  // The list on this screen has the `plain` layout: a video stops as soon as it is partly scrolled off the screen.
  const params = { categoryId: '4', name: '潮汐' };
  await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'ActivityScreen', params });
  // The home list has the same `01:03` label. Wait until its screen is hidden, so that the filter
  // for visible elements finds only the new one.
  await page.getByTestId('bottomBar-home-true-btn').waitFor({ state: 'hidden' });
  await page.getByText('01:03').filter({ visible: true }).tap();
  await until(
    () => video.evaluate(({ currentTime }: HTMLVideoElement) => currentTime),
    (time) => time > 0.5,
  );
  await scroll(page, 500);
  await video.waitFor({ state: 'detached' });
});

test('a tap opens the tapped article, whatever kinds of rows are above it', async () => {
  const articles = createArticles(['灯塔', '渡口', '码头']);
  const issue = { type: 2, data: { issueId: 7, title: '海岸' } };
  const videoRow = {
    type: 3,
    data: { articleId: 8, videoId: 'a', type: 'youtube', title: '潮汐' },
  };
  // Two rows of other kinds stand above the articles, so 渡口 is the fourth row but the second
  // article. Taking one position for the other would open the wrong article.
  await publishContent('feed/home', { items: [issue, videoRow, ...articles] });
  await publishContent('articles/2', { articleId: 2, title: '渡口，全文', blocks: [] });
  const { page } = await open();
  await page.getByText('渡口').tap();
  const title = page.getByText('渡口，全文');
  await until(
    async () => (await title.boundingBox())?.x ?? -1,
    (x) => x >= 0 && x < 390,
  );
});

test('an announcement about the app stays until the user confirms it, also after a link has opened another screen', async () => {
  const items = [{ id: 5, description: '朗读新闻' }];
  await publishContent('pages/key/zabro:intro:banner', {
    data: { 'zabro:intro:banner': { items } },
  });
  const { page, dispatch, device } = await open();
  const announcement = page.getByText('朗读新闻');
  await announcement.waitFor();
  // Opens another screen without confirming the announcement. It disappears with Home, and must be
  // there again after the return.
  await dispatch({ type: 'NAVIGATE_TO_DEEPLINK_SCREEN', url: 'zabro://article?id=1001' });
  await announcement.waitFor({ state: 'detached' });
  await device('back');
  await announcement.waitFor();
  await page.getByText('确定').tap();
  await announcement.waitFor({ state: 'detached' });
});

test('the Tab key moves through search, channels and news, with one stop per card, and changes no channel', async () => {
  await publish('home', ['灯塔', '渡口']);
  await publish('hot', ['码头']);
  const { page, waitForScreen } = await open();
  await page.getByText('渡口').waitFor();
  await channel(page, '热点').waitFor();
  const focusNext = async () => {
    await page.keyboard.press('Tab');
    return page.evaluate(() => {
      const { ariaLabel, textContent } = document.activeElement ?? document.body;
      return ariaLabel ?? textContent;
    });
  };
  const stops = [await focusNext()];
  // The Home tab comes after the last card, so the walk ends there. The limit of 40 stops it if
  // the focus never gets that far, and the comparison below then fails.
  while (stops.at(-1) !== '主页' && stops.length < 40) stops.push(await focusNext());
  const channels = await page.getByTestId(/^channelBar-/).allInnerTexts();
  // The first stop is the search, whose label is not compared. A card is one stop, followed by its
  // share button.
  assert.deepEqual(stops.slice(1), [...channels, '灯塔', '分享', '渡口', '分享', '主页']);
  await channel(page, '首页')
    .and(page.getByRole('tab', { selected: true }))
    .waitFor();

  // Go back from the Home tab over the last share button to the card 渡口, which Enter must open
  // like a tap.
  await page.keyboard.press('Shift+Tab');
  await page.keyboard.press('Shift+Tab');
  await page.keyboard.press('Enter');
  await waitForScreen('ArticleDetail');
  await page.getByRole('button', { name: '返回' }).click();
  await waitForScreen('Tabbar1');
});
