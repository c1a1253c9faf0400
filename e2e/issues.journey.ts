/*
 * Drives the issue tab, the issue screen, its article lists and its image galleries in a browser.
 * The tests first publish articles and issue 7 to the sandbox, then open the app, move through it
 * with taps and swipes, and compare what is visible with what was published. The request log of
 * the sandbox tells whether a screen loaded something again or reused what it had. The tests share
 * one sandbox and mostly the same issue id, so each publishes its content before it navigates
 * there.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Locator, Page } from 'playwright-core';
import { setUpBrowserTests, until } from './app.ts';
import { swipe } from './swipe.ts';

const { open, sandbox } = setUpBrowserTests();

const NEWSFEED = 'VX_NEWSFEED_API';

const openIssue = (issueId: number) => ({
  type: 'Navigation/NAVIGATE',
  routeName: 'IssueDetail',
  params: { issueId },
});

const getArticleText = (title: string) => `${title}的正文`;

/** Publishes articles with a text. Their titles consist of `name` and a number from 1. Their ids start at `first`. */
async function publishArticles(name: string, first: number, count: number) {
  // `publishArticles('渡口', 101, 7)` creates the ids 101 to 107 with the titles 渡口之1 to 渡口之7.
  const articles = Array.from({ length: count }, (_, at) => {
    const data = { articleId: first + at, title: `${name}之${at + 1}`, mainCategory: name };
    return { id: data.articleId, data };
  });
  for (const { id, data } of articles) {
    // The text is derived from the title, so a test can tell from the visible text which article
    // is open.
    const blocks = [{ blockType: 'summary', summary: [getArticleText(data.title)] }];
    await sandbox.content({
      service: NEWSFEED,
      path: `articles/${id}`,
      body: { ...data, blocks },
    });
  }
  // The result has the form that a block expects in `articles`. It lacks the text, which is
  // published under the path of the article.
  return articles;
}

const publishIssue = (blocks: readonly object[]) =>
  sandbox.content({
    service: NEWSFEED,
    path: 'issues/7',
    body: { issueId: 7, title: '海', blocks },
  });

/**
 * A request without an offset appears as 'first', so three pages of five give 'first', '5' and
 * '10'.
 */
const getRequestedOffsets = async (path: string) =>
  (await sandbox.requests(NEWSFEED, path)).map(({ query }) => query.offset ?? 'first');

/** Finds a text on the current page of the focused screen, not on hidden pages or screens. */
const visibleText = (page: Page, text: string | RegExp) =>
  page.getByText(text).and(page.locator(':visible:not([aria-hidden=true] *)'));

/**
 * Without a box the result is NaN, for which `y < 0`, `y > 0` and `y === position` are all false.
 * A missing element therefore can't pass for one that is in position.
 */
const getTop = async (one: Locator) => (await one.boundingBox())?.y ?? Number.NaN;

test('the issue tab hides its header on scrolling, keeps its position while an issue is open, and reloads after a tab change', async () => {
  const { page, device } = await open({ width: 360 });
  // The test id contains `false`, unlike that of the home tab after the start, which contains
  // `true`. The helper thus finds a tab that isn't the current one.
  const openTab = (tab: string) => page.getByTestId(`bottomBar-${tab}-false-btn`).tap();
  await openTab('issue');
  const titles = visibleText(
    page,
    /^(山里来信|铁轨上的生活|厨房里有答案|看海的人|课堂之外的一课)$/,
  );
  await titles.first().waitFor();
  const pages = await until(
    () => getRequestedOffsets('feed/issue'),
    ({ length }) => length === 3,
  );
  assert.deepEqual(pages, ['first', '5', '10']);

  const search = page.getByTestId('home-searchBar-touchable').last();
  assert.ok((await getTop(search)) > 0);
  await swipe(titles, { y: -250 });
  await until(
    () => getTop(search),
    (y) => y < 0,
  );
  // After a swipe of 250 upwards, 50 downwards must be enough. The header returns with the change
  // of direction, not when the list is back at its top.
  await swipe(titles, { y: 50 });
  await until(
    () => getTop(search),
    (y) => y > 0,
  );

  const thirdIssue = visibleText(page, /^厨房里有答案$/);
  // Measured right before the tap, as the list has to be at exactly this position after the
  // return.
  const position = await getTop(thirdIssue);
  await thirdIssue.tap();
  await page.getByTestId('issuePage-headlineTitle-text').waitFor();
  await device('back');
  await until(
    () => getTop(thirdIssue),
    (y) => y === position,
  );
  // Still the three requests from the start: returning from an issue loads nothing.
  assert.equal((await getRequestedOffsets('feed/issue')).length, 3);

  await swipe(titles, { y: -250 });
  await until(
    () => getTop(search),
    (y) => y < 0,
  );
  await openTab('profile');
  await openTab('issue');
  await until(
    () => getTop(search),
    (y) => y > 0,
  );
  await until(
    () => getTop(titles.first()),
    (y) => y > 0 && y < 400,
  );
  // The first 'first' comes from opening the tab, the second from the reload after the tab change.
  await until(
    () => getRequestedOffsets('feed/issue'),
    (all) => all.filter((offset) => offset === 'first').length === 2,
  );
  const ads = (await sandbox.requests('ADS')).map(({ query }) => query.channelId || query.issueId);
  assert.ok(!ads.includes(''), 'there is an ad between the issues');
});

test('the user swipes through the articles of all blocks, and a long block opens as a separate list', async () => {
  const [long, short] = [
    await publishArticles('渡口', 101, 7),
    await publishArticles('灯塔', 201, 3),
  ];
  const blocks = [
    { blockType: 'related', title: '渡口', articles: long },
    { blockType: 'featured', articles: short },
  ];
  await publishIssue(blocks);
  // Disable ads: an ad that loads late would move the article away from the tap.
  await sandbox.faults({ service: 'ADS', status: 204 });
  const { page, dispatch, device } = await open({ height: 2400 });
  await dispatch(openIssue(7));
  // The start is the second article of the second block. Swiping to the right goes backwards,
  // first to 灯塔之1 and then across the border between the blocks to 渡口之7, the last of seven.
  await page.getByText('灯塔之2').tap();
  await visibleText(page, getArticleText('灯塔之2')).waitFor();
  for (const title of ['灯塔之1', '渡口之7']) {
    await swipe(visibleText(page, /的正文$/), { x: 300 });
    await visibleText(page, getArticleText(title)).waitFor();
  }
  await device('back');

  const last = visibleText(page, '渡口之7');
  // The issue itself doesn't show 渡口之7, so its appearance proves that the list is open, and its
  // disappearance that the list has closed.
  const openArticleList = async () => {
    await page.getByText('载入更多文章').tap();
    await last.waitFor();
    await device('back');
    await last.waitFor({ state: 'detached' });
  };
  await openArticleList();
  // The block has no `blockId` yet, so the list shows the articles that came with the issue and
  // requests nothing.
  assert.deepEqual(await getRequestedOffsets('issues/7/relatedBlock'), []);

  const items = long.map(({ data }) => ({ type: 1, data }));
  // Now the block has an id, and its list is loaded from a path of its own. The second block is
  // left out on purpose of the check below: once 灯塔之2 is gone, the new version of the issue is on
  // the screen.
  await publishIssue([{ ...blocks[0], blockId: 5 }]);
  const path = 'issues/7/relatedBlock/5';
  await sandbox.content({ service: NEWSFEED, path, body: { items } });
  await device('back');
  await dispatch(openIssue(7));
  await page.getByText('灯塔之2').waitFor({ state: 'detached' });
  await openArticleList();
  assert.deepEqual(await getRequestedOffsets(path), ['first']);
});

test("the list of a long block shows the issue's current articles, even if the user has opened it before", async () => {
  const { page, dispatch, device, waitForScreen } = await open({ height: 2400 });
  // Both rounds use issue 7 and the article ids 101 to 107, and only the titles differ. A list
  // kept from the first round would still show 渡口之7 in the second.
  for (const name of ['渡口', '灯塔']) {
    await publishIssue([
      { blockType: 'related', title: name, articles: await publishArticles(name, 101, 7) },
    ]);
    await dispatch(openIssue(7));
    await visibleText(page, `${name}之1`).waitFor();
    await page.getByText('载入更多文章').tap();
    await visibleText(page, `${name}之7`).waitFor();
    await device('back');
    await waitForScreen('IssueDetail');
    await device('back');
    await waitForScreen('Tabbar1');
  }
});

test("the last image of a mosaic opens the images that don't fit, and an image that fails to load has no thumbnail", async () => {
  // The ids start at 80 for eight images and at 50 for five, so they don't collide. In the gallery
  // of five, the third image gets a path with `lost`, which is the image that fails to load.
  const createImages = (count: number, sizes: object) =>
    Array.from({ length: count }, (_, at) => ({
      mediaId: count * 10 + at,
      caption: `${count}张中的第${at + 1}张`,
      cdnUrl: `{sandbox}/media/${count === 5 && at === 2 ? 'lost' : 'sea'}/${at}.webp`,
      ...sizes,
    }));
  await publishIssue([
    {
      blockType: 'gallery',
      images: createImages(8, { originalWidth: 1920, originalHeight: 1280 }),
    },
    { blockType: 'gallery', images: createImages(5, {}) },
  ]);
  const { page, dispatch } = await open({ height: 1600 });
  await dispatch(openIssue(7));
  // The mosaic shows five of the eight images, and the fifth carries the number of the remaining
  // three. Tapping it opens the viewer at 5/8.
  await page.getByText('+3').tap();
  await page.getByText('5/8').waitFor();
  for (const position of ['6/8', '7/8', '8/8']) {
    await swipe(page.getByRole('img', { name: /^8张/ }), { x: -300 });
    await page.getByText(position).waitFor();
  }
  await page.getByRole('button', { name: '关闭' }).tap();

  await page.getByRole('img', { name: '5张中的第1张' }).tap();
  await page.getByText('1/5').waitFor();
  await page.getByRole('button', { name: '缩略图' }).tap();
  const thumbnails = page.getByTestId(/^gallery-thumbnail/);
  await until(
    () => thumbnails.count(),
    (count) => count === 4,
  );
  // The thumbnails belong to the images 1, 2, 4 and 5. Index 2 is therefore image 4, and the
  // position must count the lost image too.
  await thumbnails.nth(2).tap();
  await page.getByText('4/5').waitFor();
});
