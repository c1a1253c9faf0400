/*
 * Checks the rankings that stand among the articles of the home feed: their place, their rows, the
 * swipes between them and their late arrival. Each test starts with thirty articles and without
 * ads. Most publish rankings before they open the app; the last one lets them fail first and
 * delivers them while the user reads. What the user sees is judged by positions on the screen,
 * because rankings outside its width are in the page, too.
 */
import assert from 'node:assert/strict';
import { beforeEach, test } from 'node:test';
import type { Locator, Page } from 'playwright-core';
import { setUpBrowserTests, until } from './app.ts';
import { swipe } from './swipe.ts';

const { open, sandbox } = setUpBrowserTests();

const service = 'VX_NEWSFEED_API';

/** Publishes rankings. Keys: names. Values: numbers of articles. */
const publish = (sizes: Readonly<Record<string, number>>) => {
  // Ids start at 100 for the first ranking and at 200 for the second, while titles count from 1.
  // The third row of the first ranking is thus 第3 with the id 102. Ids stay unique up to 100 rows
  // per ranking.
  const items = Object.entries(sizes).map(([name, size], at) => ({
    name,
    colorSchema: `rankNews-${at + 1}`,
    items: Array.from({ length: size }, (_, place) => ({
      id: 100 * (at + 1) + place,
      data: { title: `${name}第${place + 1}` },
    })),
  }));
  return sandbox.content({ service, path: 'ranking/list', body: { items } });
};

beforeEach(async () => {
  const items = Array.from({ length: 30 }, (_, at) => ({
    type: 1,
    data: {
      articleId: at + 1,
      title: `新闻之${at + 1}`,
      mainImage: { cdnUrl: `{sandbox}/media/sea/${at}.webp` },
    },
  }));
  await sandbox.content({ service, path: 'feed/home', body: { items } });
  // An empty answer keeps ads out of the list, where they would shift the rows.
  await sandbox.faults({ service: 'ADS', path: '', status: 204 });
  await sandbox.config({
    appConfig: { hotComment_isEnabled: false, promotionEntrance_isEnabled: false },
  });
});

/** Matching texts within the screen's width, from top to bottom. */
const getVisibleTexts = (page: Page, texts: RegExp) =>
  page.getByText(texts).evaluateAll((found) =>
    found
      .map((one) => ({ text: one.textContent, ...one.getBoundingClientRect().toJSON() }))
      .filter(({ left, right }) => left >= 0 && right <= innerWidth)
      .sort((one, other) => one.top - other.top)
      .map(({ text }) => text),
  );

/**
 * Builds the same titles as `publish`.
 */
const getRowTitles = (name: string, count: number) =>
  Array.from({ length: count }, (_, at) => `${name}第${at + 1}`);

test('rankings appear before the eleventh article, with five rows each until the user expands them', async () => {
  await publish({ 热读: 12 });
  // The height lets articles 10 and 11 and the twelve rows between them be rendered without
  // scrolling.
  const { page, state, dispatch } = await open({ height: 3200 });
  const getRankingTexts = () => getVisibleTexts(page, /^(热读第\d+|新闻之1[01]|新闻之10)$/);
  const collapsed = ['新闻之10', ...getRowTitles('热读', 5), '新闻之11'];
  const expanded = ['新闻之10', ...getRowTitles('热读', 12), '新闻之11'];
  // Arrays are compared as text, since two separate arrays are never equal by `===`.
  const waitForTexts = (expected: string[]) =>
    until(getRankingTexts, (texts) => String(texts) === String(expected));
  await waitForTexts(collapsed);
  const press = (name: string) => page.getByRole('button', { name }).click();
  await press('查看更多');
  await waitForTexts(expanded);
  await press('点击关闭');
  await waitForTexts(collapsed);

  await sandbox.faults({ service, path: 'ranking/', status: 500 });
  const countRequests = async () => (await sandbox.requests(service, 'ranking/')).length;
  const before = await countRequests();
  await dispatch({ type: 'GET_HOT_SPOT_REQUEST' });
  await until(() => state('hotSpot.hasError'), Boolean);
  // One request more means that the app doesn't retry, and the rankings it already has stay in the
  // list.
  assert.equal(await countRequests(), before + 1);
  await waitForTexts(collapsed);

  await page.getByRole('button', { name: '3 热读第3' }).click();
  await until(
    () => state('navigation.currentRouteParams'),
    (params) => JSON.stringify(params) === '{"articleId":"102"}',
  );
});

test('expanded rankings have rows of equal height, whether they are short or long', async () => {
  await publish({ 长榜: 12, 短榜: 6 });
  const { page } = await open();
  await page.getByRole('button', { name: '查看更多' }).first().click();
  // Rows of the ranking that is not in view may be hidden from the accessibility tree. They count
  // too: 12 + 6 = 18.
  const rows = page.getByRole('button', { name: /^\d+ .榜第\d+$/, includeHidden: true });
  const heights = await until(
    () => rows.evaluateAll((all) => all.map((one) => one.getBoundingClientRect().height)),
    ({ length }) => length >= 18,
  );
  assert.equal(new Set(heights).size, 1);
});

test('ten swipes in each direction cycle through the rankings, are reported once each, and never change the channel', async () => {
  await publish({ 甲榜: 5, 乙榜: 5, 丙榜: 5 });
  await sandbox.config({ appConfig: { hotSpot_position: 0 } });
  const { page, device } = await open({ width: 360 });
  const rows = page.getByText(/榜第2$/);
  await rows.first().waitFor();
  const names = ['甲榜', '乙榜', '丙榜'];
  // Gives -1 while no heading lies fully within the screen, for example in the middle of a swipe.
  const getCurrentIndex = async () =>
    names.indexOf(String((await getVisibleTexts(page, /^.榜$/))[0]));
  const start = await until(getCurrentIndex, (at) => at >= 0);

  const expected: string[] = [];
  // With three rankings, two steps forward equal one step back, which avoids negative remainders:
  // from 0, (0 + 2) % 3 = 2. The direction names the way through the rankings, so the finger moves
  // left for `right`.
  for (const [step, direction] of [
    ...Array(10).fill([1, 'right']),
    ...Array(10).fill([2, 'left']),
  ]) {
    const next = ((await getCurrentIndex()) + step) % names.length;
    await swipe(rows, { x: direction === 'right' ? -250 : 250 });
    // The next swipe must wait for this one to settle, or the next index would be computed from a
    // wrong start.
    await until(getCurrentIndex, (at) => at === next);
    expected.push(`hot_spot_swipe_${direction} ${next}`);
  }
  // Ten steps of 1 and ten of 2 make 30, a multiple of 3, so the swipes end where they began.
  assert.equal(await getCurrentIndex(), start);
  await page.getByRole('tab', { name: '首页', exact: true, selected: true }).waitFor();

  // A vertical swipe on a ranking scrolls the list.
  const getTop = async () => (await rows.first().boundingBox())?.y ?? 0;
  const before = await getTop();
  await swipe(rows, { y: -100 });
  assert.ok((await getTop()) < before - 50);

  type Hit = { e_c?: string; e_a: string; e_n: string };
  const getReports = async () =>
    (await sandbox.requests('PIWIK'))
      .flatMap(({ body }) => (body as { requests: Hit[] }).requests)
      .filter(({ e_c }) => e_c === 'hot_spot')
      .map(({ e_a, e_n }) => `${e_a} ${JSON.parse(e_n).itemPosition}`);
  await device('setAppState', 'background');
  // Waits for twenty reports. The comparison then also checks their order and finds duplicates.
  const sent = await until(getReports, ({ length }) => length >= expected.length);
  assert.deepEqual(sent, expected);
});

test('rankings that load late neither move nor remount the article that the user is reading', async () => {
  await sandbox.faults({ service, path: 'ranking/', status: 500 });
  const { page, dispatch, state } = await open();
  await page.getByText('新闻之3', { exact: true }).waitFor();
  // Lies below the place of the rankings, which are inserted before the eleventh article and would
  // push it down.
  const article = page.getByText('新闻之16', { exact: true });
  // Scroll with `scrollIntoView()`, which stops at once. After a mouse wheel event, the list would keep scrolling.
  const scrollToRow = (row: Locator) =>
    row.evaluate((one) => one.scrollIntoView({ block: 'center' }));
  // The list renders more rows as it scrolls, so this goes to the last rendered one until article
  // 16 exists.
  await until(async () => {
    await scrollToRow(page.getByText(/^新闻之\d+$/).last());
    return article.count();
  }, Boolean);
  await scrollToRow(article);
  // The handle stays with this very element, whereas a locator would find a remounted copy. If the
  // row is replaced, `y` returns false and the last assertion fails.
  const row = await article.elementHandle();
  const y = () => row?.evaluate((one) => one.isConnected && one.getBoundingClientRect().top);
  let before = await y();
  // Two equal readings in a row show that the list has come to rest.
  await until(async () => {
    const last = before;
    before = await y();
    return last === before;
  }, Boolean);

  // Removes the fault, without which the rankings would fail again. The articles are already
  // loaded in the app.
  await sandbox.reset();
  await publish({ 热读: 5 });
  await dispatch({ type: 'GET_HOT_SPOT_REQUEST' });
  // An empty list turns into an empty text, so this waits for the first ranking to arrive.
  await until(
    () => state('hotSpot.hotSpots'),
    (rankings) => String(rankings) !== '',
  );
  // Only waits for the row to be attached, because it lies above the visible part of the list.
  await page.getByText('热读第5').first().waitFor({ state: 'attached' });
  await page.evaluate(() => new Promise(requestAnimationFrame));
  // The first callback runs before its frame is painted, so the second one makes sure that a full
  // frame has passed.
  await page.evaluate(() => new Promise(requestAnimationFrame));
  assert.equal(await y(), before);
});
