import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Locator, Page } from 'playwright-core';
import { journey, until } from './app.ts';
import { swipe } from './swipe.ts';

const { open, sandbox } = journey();

const NEWSFEED = 'VX_NEWSFEED_API';

const issue = (issueId: number) => ({
  type: 'Navigation/NAVIGATE',
  routeName: 'IssueDetail',
  params: { issueId },
});

const textOf = (title: string) => `${title}的正文`;

/** Articles that share a name, numbered from 1; each has its text. */
async function write(name: string, first: number, count: number) {
  const articles = Array.from({ length: count }, (_, at) => {
    const data = { articleId: first + at, title: `${name}之${at + 1}`, mainCategory: name };
    return { id: data.articleId, data };
  });
  for (const { id, data } of articles) {
    const blocks = [{ blockType: 'summary', summary: [textOf(data.title)] }];
    await sandbox.content({
      service: NEWSFEED,
      path: `articles/${id}`,
      body: { ...data, blocks },
    });
  }
  return articles;
}

const publish = (blocks: readonly object[]) =>
  sandbox.content({
    service: NEWSFEED,
    path: 'issues/7',
    body: { issueId: 7, title: '海', blocks },
  });

const asked = async (path: string) =>
  (await sandbox.requests(NEWSFEED, path)).map(({ query }) => query.offset ?? 'first');

/** What the reader sees, not what lies on pages beside it or on screens below. */
const seen = (page: Page, text: string | RegExp) =>
  page.getByText(text).and(page.locator(':visible:not([aria-hidden=true] *)'));

const top = async (one: Locator) => (await one.boundingBox())?.y ?? Number.NaN;

test('the tab with all issues: its header hides, and the reader finds his place again', async () => {
  const { page, device } = await open({ width: 360 });
  const goTo = (tab: string) => page.getByTestId(`bottomBar-${tab}-false-btn`).tap();
  await goTo('issue');
  const titles = seen(page, /^(山里来信|铁轨上的生活|厨房里有答案|看海的人|课堂之外的一课)$/);
  await titles.first().waitFor();
  const pages = await until(
    () => asked('feed/issue'),
    ({ length }) => length === 3,
  );
  assert.deepEqual(pages, ['first', '5', '10']);

  const search = page.getByTestId('home-searchBar-touchable').last();
  assert.ok((await top(search)) > 0);
  await swipe(titles, { y: -250 });
  await until(
    () => top(search),
    (y) => y < 0,
  );
  await swipe(titles, { y: 50 });
  await until(
    () => top(search),
    (y) => y > 0,
  );

  const third = seen(page, /^厨房里有答案$/);
  const place = await top(third);
  await third.tap();
  await page.getByTestId('issuePage-headlineTitle-text').waitFor();
  await device('back');
  await until(
    () => top(third),
    (y) => y === place,
  );
  assert.equal((await asked('feed/issue')).length, 3);

  await swipe(titles, { y: -250 });
  await until(
    () => top(search),
    (y) => y < 0,
  );
  await goTo('profile');
  await goTo('issue');
  await until(
    () => top(search),
    (y) => y > 0,
  );
  await until(
    () => top(titles.first()),
    (y) => y > 0 && y < 400,
  );
  await until(
    () => asked('feed/issue'),
    (all) => all.filter((offset) => offset === 'first').length === 2,
  );
  const ads = (await sandbox.requests('ADS')).map(({ query }) => query.channelId || query.issueId);
  assert.ok(!ads.includes(''), 'an ad stands between the issues');
});

test('the reader turns through the articles of all blocks; a long one has a list of its own', async () => {
  const [long, short] = [await write('渡口', 101, 7), await write('灯塔', 201, 3)];
  const blocks = [
    { blockType: 'related', title: '渡口', articles: long },
    { blockType: 'featured', articles: short },
  ];
  await publish(blocks);
  // One that arrives would move what is tapped.
  await sandbox.faults({ service: 'ADS', status: 204 });
  const { page, dispatch, device } = await open({ height: 2400 });
  await dispatch(issue(7));
  await page.getByText('灯塔之2').tap();
  await seen(page, textOf('灯塔之2')).waitFor();
  for (const title of ['灯塔之1', '渡口之7']) {
    await swipe(seen(page, /的正文$/), { x: 300 });
    await seen(page, textOf(title)).waitFor();
  }
  await device('back');

  const last = seen(page, '渡口之7');
  const openAll = async () => {
    await page.getByText('载入更多文章').tap();
    await last.waitFor();
    await device('back');
    await last.waitFor({ state: 'detached' });
  };
  await openAll();
  assert.deepEqual(await asked('issues/7/relatedBlock'), []);

  const items = long.map(({ data }) => ({ type: 1, data }));
  await publish([{ ...blocks[0], blockId: 5 }]);
  const path = 'issues/7/relatedBlock/5';
  await sandbox.content({ service: NEWSFEED, path, body: { items } });
  await device('back');
  await dispatch(issue(7));
  await page.getByText('灯塔之2').waitFor({ state: 'detached' });
  await openAll();
  assert.deepEqual(await asked(path), ['first']);
});

test('the list of a long block has what the issue has now, also for who has seen it before', async () => {
  const { page, dispatch, device, waitForScreen } = await open({ height: 2400 });
  for (const name of ['渡口', '灯塔']) {
    await publish([{ blockType: 'related', title: name, articles: await write(name, 101, 7) }]);
    await dispatch(issue(7));
    await seen(page, `${name}之1`).waitFor();
    await page.getByText('载入更多文章').tap();
    await seen(page, `${name}之7`).waitFor();
    await device('back');
    await waitForScreen('IssueDetail');
    await device('back');
    await waitForScreen('Tabbar1');
  }
});

test('the last picture of a mosaic opens those that have no room; one that is lost has no thumbnail', async () => {
  const pictures = (count: number, sizes: object) =>
    Array.from({ length: count }, (_, at) => ({
      mediaId: count * 10 + at,
      caption: `${count}张中的第${at + 1}张`,
      cdnUrl: `{sandbox}/media/${count === 5 && at === 2 ? 'lost' : 'sea'}/${at}.webp`,
      ...sizes,
    }));
  await publish([
    { blockType: 'gallery', images: pictures(8, { originalWidth: 1920, originalHeight: 1280 }) },
    { blockType: 'gallery', images: pictures(5, {}) },
  ]);
  const { page, dispatch } = await open({ height: 1600 });
  await dispatch(issue(7));
  await page.getByText('+3').tap();
  await page.getByText('5/8').waitFor();
  for (const place of ['6/8', '7/8', '8/8']) {
    await swipe(page.getByRole('img', { name: /^8张/ }), { x: -300 });
    await page.getByText(place).waitFor();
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
  await thumbnails.nth(2).tap();
  await page.getByText('4/5').waitFor();
});
