import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { menu } from '../sandbox/news/menu.ts';
import { journey, until } from './app.ts';
import { isInViewport } from './isInViewport.ts';

const { open, sandbox } = journey();

const NEWSFEED = 'VX_NEWSFEED_API';
const card = /^articleList-articleTitle/;

const channel = (page: Page, name: string) => page.getByRole('tab', { name, exact: true });

const serve = (path: string, body: object) => sandbox.content({ service: NEWSFEED, path, body });
const articlesOf = (titles: readonly string[]) =>
  titles.map((title, at) => ({ type: 1, data: { articleId: at + 1, title } }));
/** From now on a feed has this news alone, one page of it. */
const publish = (feed: string, titles: readonly string[]) =>
  serve(`feed/${feed}`, { items: articlesOf(titles) });
const numbered = (title: string, count = 30) =>
  Array.from({ length: count }, (_, at) => `${title}之${at + 1}`);

const askedFor = async (path: string) =>
  (await sandbox.requests(NEWSFEED, path)).map((request) => request.query.offset ?? 'first');
/** The feeds that were asked for from their beginning. */
const feeds = async () =>
  (await sandbox.requests(NEWSFEED, 'feed/'))
    .filter(({ query }) => !query.offset)
    .map(({ path }) => path.slice(5));

/** The list that the reader sees. */
const shownList = (page: Page) =>
  page.evaluateHandle(() => {
    let found = document.elementFromPoint(innerWidth / 2, innerHeight / 2);
    while (found && !/auto|scroll/.test(getComputedStyle(found).overflowY))
      found = found.parentElement;
    return found;
  });

/** Scrolls the list that the reader sees, and waits until he has rows before his eyes again. */
async function scroll(page: Page, distance: number) {
  const list = await shownList(page);
  await list.evaluate((found, by) => found?.scrollBy(0, by), distance);
  await page.waitForFunction((scrolled) => {
    const rows = [...(scrolled?.lastElementChild?.children ?? [])];
    // An empty element holds the place of those that are still to be drawn.
    return rows.every((row) => {
      const { top, bottom } = row.getBoundingClientRect();
      return row.childElementCount > 0 || top === bottom || bottom < 0 || top > innerHeight;
    });
  }, list);
}

async function readOn(page: Page, isThere: () => Promise<boolean>) {
  for (let screens = 0; !(await isThere()); screens++) {
    assert.ok(screens < 300, 'the reader came nowhere');
    await scroll(page, 700);
  }
}

/** How many articles the list that the reader sees keeps a place for while they are to come. */
const places = (page: Page) =>
  page
    .getByTestId('articleSkeleton')
    .evaluateAll((rows) => rows.filter((row) => !row.closest('[aria-hidden=true]')).length);

const tryAgain = (page: Page) => page.getByRole('button', { name: '网络连线问题，请稍后再试' });

test('a first start in a bad minute: a tap asks again for the news, and the channels follow', async () => {
  await sandbox.faults({ service: NEWSFEED, path: 'menus/', status: 500, times: 6 });
  await sandbox.faults({ service: NEWSFEED, path: 'feed/', status: 500, times: 6 });
  const { page, state } = await open();
  await channel(page, '首页').waitFor();
  await until(
    () => state('homeMenu.error'),
    (hasFailed) => hasFailed === true,
  );
  await tryAgain(page).tap();
  await page.getByTestId(card).first().waitFor();
  assert.equal(await places(page), 0);
  await channel(page, '热点').waitFor();
});

test('the news of last time, when no newer came, ends in a way to ask again', async () => {
  await publish('home', numbered('昨天'));
  const { page } = await open();
  await page.getByText('昨天之1', { exact: true }).waitFor();
  const feed = { service: NEWSFEED, path: 'feed/home' };
  await sandbox.faults({ ...feed, status: 500 });
  await publish('home', numbered('今天'));
  await page.reload();
  await readOn(page, () => isInViewport(tryAgain(page)));
  // The newest holds: none. A reset would leave the usual news for a moment, and the list may ask just then.
  await sandbox.faults(feed);
  const today = page.getByText(/^今天之/).first();
  // At its end the list may have asked by itself, and what was on its way then may fail under his tap.
  await until(async () => {
    if (await isInViewport(tryAgain(page)))
      await Promise.any([tryAgain(page).tap(), today.waitFor()]);
    return today.count();
  }, Boolean);
});

test('the channels, and the news page by page to the end', async () => {
  const { page, state } = await open();
  await channel(page, '热点').waitFor();
  const channels = await page.getByTestId(/^channelBar-/).allInnerTexts();
  const listed = ['APP_CHANNEL_FIXED', 'APP_CHANNEL_DEFAULT'].flatMap((kind) =>
    menu.filter(({ desc }) => desc === kind).map(({ publishName }) => publishName),
  );
  assert.deepEqual(channels, listed);

  // There is more, and nothing turns for it while he is far from the end.
  await until(
    () => page.getByRole('progressbar').count(),
    (count) => count === 0,
  );
  await readOn(page, async () => (await state('commonList.recommend.isEndOfList')) === true);
  const pages = await askedFor('feed/home');
  assert.deepEqual(pages, ['first', ...pages.slice(1).map((_, at) => String((at + 1) * 30))]);
  assert.ok(pages.length > 3);

  // Short pages are followed by the next before the reader scrolls.
  await channel(page, '中国').tap();
  const short = await until(
    () => askedFor('feed/zone/1'),
    ({ length }) => length > 1,
  );
  assert.deepEqual(short, ['first', '8']);

  // A long way along the bar.
  await publish('zone/39', ['灯塔']);
  await channel(page, '博客').tap();
  await until(
    async () => (await page.getByText('灯塔').boundingBox())?.x ?? -1,
    (x) => x >= 0 && x < 390,
  );
});

test('the reader gets the newest when he asks for it, and when he comes back', async () => {
  // There is more, which nobody asks for: the reader never comes near the end.
  const publishMore = (title: string) =>
    serve('feed/home', { items: articlesOf(numbered(title, 50)), nextOffset: 50 });
  await publishMore('早晨');
  const { page } = await open();
  const goTo = async (tab: string) => {
    await page.getByTestId(`bottomBar-${tab}-false-btn`).tap();
    await page.getByTestId(`bottomBar-${tab}-true-btn`).waitFor();
  };
  await page.getByText('早晨之1', { exact: true }).waitFor();

  // This one changes nothing.
  await page.getByTestId('bottomBar-home-true-btn').tap();
  const ways = {
    // The start had asked for the first news by itself.
    看两个频道: async () => {
      for (const [name, feed] of Object.entries({ 中国: 'zone/1', 科技: 'zone/19' })) {
        await channel(page, name).tap();
        await until(
          () => askedFor(`feed/${feed}`),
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
      await readOn(page, () => isInViewport(page.getByText('拉下之12')));
      await channel(page, '首页').tap();
    },
    换频道: async () => {
      await readOn(page, () => isInViewport(page.getByText('点频道之12')));
      await channel(page, '热点').tap();
      await until(
        () => askedFor('feed/hot'),
        ({ length }) => length > 0,
      );
      await channel(page, '首页').tap();
    },
    换栏目: async () => {
      await readOn(page, () => isInViewport(page.getByText('换频道之12')));
      await goTo('issue');
      await goTo('home');
    },
  };
  for (const [title, way] of Object.entries(ways)) {
    await publishMore(title);
    await way();
    // Where the list begins.
    const first = page.getByText(`${title}之1`, { exact: true });
    await until(
      async () => (await first.boundingBox())?.y ?? 0,
      (y) => y > 100 && y < 300,
    );
  }
  assert.deepEqual(await askedFor('feed/home'), Array(6).fill('first'));
});

test('a next page that fails is asked for again when the reader comes to the end again', async () => {
  await serve('feed/home', { items: articlesOf(numbered('新闻')), nextOffset: 30 });
  const { page, state } = await open();
  await page.getByTestId(card).first().waitFor();
  await sandbox.faults({ service: NEWSFEED, path: 'feed/home', status: 500 });
  await readOn(page, async () =>
    JSON.stringify(await state('commonList.recommend')).includes('SERVER_ERROR'),
  );
  await sandbox.reset();
  await scroll(page, -2000);
  assert.deepEqual(await askedFor('feed/home'), []);
  await readOn(page, async () => (await askedFor('feed/home')).length > 0);
  assert.deepEqual(await askedFor('feed/home'), ['30']);
});

test('after an hour in the background the channel in view is new, the others when they are seen; a new start is no return', async () => {
  const { page, device } = await open();
  for (const [at, name] of ['热点', '中国'].entries()) {
    await channel(page, name).tap();
    await until(feeds, ({ length }) => length === at + 2);
  }
  await device('setAppState', 'background');
  await page.clock.setSystemTime(Date.now() + 3_600_000);
  await sandbox.reset();
  await publish('zone/1', ['灯塔']);
  await publish('hot', ['码头']);
  await device('setAppState', 'active');
  await page.getByText('灯塔').waitFor();
  assert.deepEqual(await feeds(), ['zone/1']);
  await channel(page, '热点').tap();
  // A reload that cuts an answer off lets the app ask for it once more.
  await page.getByText('码头').waitFor();
  assert.deepEqual(await feeds(), ['zone/1', 'hot']);

  await sandbox.reset();
  await publish('home', ['渡口']);
  await page.reload();
  await page.getByText('渡口').waitFor();
  await channel(page, '热点').tap();
  assert.deepEqual(await until(feeds, (all) => all.includes('hot')), ['home', 'hot']);
});

test('offline the app starts with the news of last time', async () => {
  await publish('home', numbered('昨天'));
  const { page, context, device } = await open();
  const shown = page.getByText('昨天之1', { exact: true });
  await shown.waitFor();
  await context.addInitScript(() =>
    Object.defineProperty(Navigator.prototype, 'onLine', { get: () => false }),
  );
  await sandbox.reset();
  await page.reload();
  await shown.waitFor();
  assert.deepEqual(await feeds(), []);
  await device('setNetwork', { isConnected: true });
  await shown.waitFor({ state: 'detached' });
  await page.getByTestId(card).first().waitFor();
});

test('who has read the news of last time to the end stays there when the new ones come', async () => {
  const { page, device } = await open();
  await page.getByTestId(card).first().waitFor();
  await page.route('**/feed/home*', (route) => route.abort());
  await page.reload();
  await readOn(page, () => isInViewport(tryAgain(page)));
  const list = await shownList(page);
  const place = () =>
    list.evaluate((found) => ({ top: found?.scrollTop ?? 0, height: found?.scrollHeight ?? 0 }));
  const before = await place();
  await page.unroute('**/feed/home*');
  await device('setNetwork', { isConnected: true });
  // The new cards may be higher or lower than the old ones, and the list finds its place once they are drawn.
  await until(
    place,
    ({ top, height }) => height > before.height * 1.2 && Math.abs(top - before.top) < 800,
  );
});

test('ads stand before the entries 5, 14 and 23; where none comes there is no gap', async () => {
  await publish('home', numbered('新闻'));
  await sandbox.faults({ service: 'ADS', path: '123/news_app_lrec_1', status: 204 });
  await sandbox.config({ appConfig: { hotComment_isEnabled: false, hotSpot_isEnabled: false } });
  const { page } = await open();
  const entry = (number: number) => page.getByText(`新闻之${number}`, { exact: true });
  /** How far an entry stands below the one before it. */
  const distance = async (number: number) => {
    const [one, other] = await Promise.all(
      [number - 1, number].map((at) => entry(at).boundingBox()),
    );
    return one && other ? other.y - one.y : 0;
  };
  await entry(4).waitFor();
  const usual = await distance(4);
  for (const number of [14, 23]) {
    await readOn(page, () => isInViewport(entry(number)));
    await until(
      () => distance(number),
      (found) => found > usual + 250,
    );
  }
  await channel(page, '首页').tap();
  await until(
    () => distance(5),
    (found) => found === usual,
  );
});

test('one video plays in its place, until another one starts or it is out of sight', async () => {
  await sandbox.faults({ service: 'ADS', status: 204 });
  const film = (duration: number) => ({
    articleId: duration,
    videoId: duration,
    type: 'self_host_video',
    title: '潮汐',
    duration,
  });
  const article = { articleId: 63, title: '潮汐', displayMode: 'big_image', video: film(63) };
  const films = [
    { type: 3, data: film(61) },
    { type: 3, data: film(62) },
    { type: 1, data: article },
  ];
  await serve('feed/zone/4', { items: [...films, ...articlesOf(numbered('新闻'))] });
  const { page, dispatch, state } = await open({ height: 1100 });
  await channel(page, '视频').tap();
  const video = page.locator('video');
  for (const [length, file] of Object.entries({ '01:01': '/61.mp4', '01:02': '/62.mp4' })) {
    await page.getByText(length).tap();
    // The one before may still be there for a frame.
    const tapped = page.locator(`video[src$="${file}"]`);
    await until(
      () => tapped.evaluate(({ currentTime }: HTMLVideoElement) => currentTime),
      (time) => time > 0,
    );
    const { width = 0, height = 0 } = (await tapped.boundingBox()) ?? {};
    assert.equal(width, 390);
    assert.ok(height >= (width * 9) / 16, 'no black line beside the film');
    await tapped.click();
    assert.equal(await video.count(), 1);
  }
  assert.equal(await state('navigation.currentRouteName'), 'Tabbar1');
  await scroll(page, 1100);
  await video.waitFor({ state: 'detached' });

  // In a plain list, where only articles bring one, it is out of sight as soon as a part of it is.
  const params = { categoryId: '4', name: '潮汐' };
  await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'ActivityScreen', params });
  await page.getByTestId('bottomBar-home-true-btn').waitFor({ state: 'hidden' });
  await page.getByText('01:03').filter({ visible: true }).tap();
  await until(
    () => video.evaluate(({ currentTime }: HTMLVideoElement) => currentTime),
    (time) => time > 0.5,
  );
  await scroll(page, 500);
  await video.waitFor({ state: 'detached' });
});

test('the article that is tapped opens, whatever stands above it', async () => {
  const articles = articlesOf(['灯塔', '渡口', '码头']);
  const issue = { type: 2, data: { issueId: 7, title: '海岸' } };
  const film = { type: 3, data: { articleId: 8, videoId: 'a', type: 'youtube', title: '潮汐' } };
  await serve('feed/home', { items: [issue, film, ...articles] });
  await serve('articles/2', { articleId: 2, title: '渡口，全文', blocks: [] });
  const { page } = await open();
  await page.getByText('渡口').tap();
  const title = page.getByText('渡口，全文');
  await until(
    async () => (await title.boundingBox())?.x ?? -1,
    (x) => x >= 0 && x < 390,
  );
});

test('news of the app itself wait for an answer, also while a link leads the reader elsewhere', async () => {
  const items = [{ id: 5, description: '朗读新闻' }];
  await serve('pages/key/zabro:intro:banner', { data: { 'zabro:intro:banner': { items } } });
  const { page, dispatch, device } = await open();
  const intro = page.getByText('朗读新闻');
  await intro.waitFor();
  await dispatch({ type: 'NAVIGATE_TO_DEEPLINK_SCREEN', url: 'zabro://article?id=1001' });
  await intro.waitFor({ state: 'detached' });
  await device('back');
  await intro.waitFor();
  await page.getByText('确定').tap();
  await intro.waitFor({ state: 'detached' });
});

test('the Tab key leads through search, channels and news, a card a stop, and turns no page', async () => {
  await publish('home', ['灯塔', '渡口']);
  await publish('hot', ['码头']);
  const { page, waitForScreen } = await open();
  await page.getByText('渡口').waitFor();
  await channel(page, '热点').waitFor();
  const next = async () => {
    await page.keyboard.press('Tab');
    return page.evaluate(() => {
      const { ariaLabel, textContent } = document.activeElement ?? document.body;
      return ariaLabel ?? textContent;
    });
  };
  const stops = [await next()];
  while (stops.at(-1) !== '主页' && stops.length < 40) stops.push(await next());
  const channels = await page.getByTestId(/^channelBar-/).allInnerTexts();
  assert.deepEqual(stops.slice(1), [...channels, '灯塔', '分享', '渡口', '分享', '主页']);
  await channel(page, '首页')
    .and(page.getByRole('tab', { selected: true }))
    .waitFor();

  await page.keyboard.press('Shift+Tab');
  await page.keyboard.press('Shift+Tab');
  await page.keyboard.press('Enter');
  await waitForScreen('ArticleDetail');
  await page.getByRole('button', { name: '返回' }).click();
  await waitForScreen('Tabbar1');
});
