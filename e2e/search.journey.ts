/*
 * Tests search from the home screen's search bar and from links, checking both what the user sees
 * and which requests reach the sandbox. `openSearch` brings the app to a focused search field, and
 * `search` submits a term there. Tests then change the sandbox's content, faults or delays between
 * steps, so a request usually has to be awaited before the next change. Several search screens can
 * be open at once, and `getVisibleTexts` tells the one on top from those beneath it.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Locator, Page } from 'playwright-core';
import { setUpBrowserTests, until } from './app.ts';

const { open, sandbox } = setUpBrowserTests();

/**
 * Each page of results is a request of its own, so one search can add several entries, in the
 * order they were made.
 */
const getSearchQueries = async () =>
  (await sandbox.requests('VX_NEWSFEED_API', 'search')).map(({ query }) => query);
/** Makes the search return a single article with this title. */
const publishResult = (title: string) =>
  sandbox.content({
    service: 'VX_NEWSFEED_API',
    path: 'search',
    body: { items: [{ id: 1, data: { articleId: 1, title } }] },
  });

const field = (page: Page) => page.getByTestId('searchResult-searchBar-input');
/**
 * Matches the rows of all open search screens, including covered ones.
 */
const results = (page: Page) => page.getByTestId(/^searchResult-articleTitle\d+-text$/);
const hotTerms = (page: Page) => page.getByTestId(/^search-label-/);

async function openSearch(phone = {}) {
  const app = await open(phone);
  const { page } = app;
  await page.getByTestId('home-searchBar-touchable').tap();
  // Waits for the field to have the focus, so that typing does not start while the screen is still
  // opening.
  await field(page).and(page.locator(':focus')).waitFor();
  const search = async (term: string) => {
    await field(page).fill(term);
    await field(page).press('Enter');
  };
  return { ...app, search };
}

test('a hot term tapped offline is searched once online; results load to the last page, and keep their position after an article', async () => {
  const { page, device, state, search } = await openSearch();
  // Indexes start at 0, so this waits for the tenth term. The count then rules out an eleventh.
  await hotTerms(page).nth(9).waitFor();
  assert.equal(await hotTerms(page).count(), 10);
  await device('setNetwork', { isConnected: false });
  await hotTerms(page).first().tap();
  const skeletons = page.getByTestId('articleSkeleton').filter({ visible: true });
  await until(
    () => skeletons.count(),
    (count) => count === 8,
  );
  assert.deepEqual(await getSearchQueries(), []);
  await device('setNetwork', { isConnected: true });
  await results(page).first().waitFor();
  // Only count the requests for the first page, because the app may already have requested the second one.
  assert.equal((await getSearchQueries()).filter(({ offset }) => Number(offset) === 1).length, 1);

  // The offsets checked below must start with the first page of the new search, without the
  // requests of the hot term.
  await sandbox.reset();
  await search('小时');
  await results(page).nth(1).waitFor();
  await until(
    async () => {
      // Scrolling to the last row makes the list ask for its next page. A `nextOffset` of null
      // means that there are no more pages.
      await results(page).last().scrollIntoViewIfNeeded();
      return state('search.relevance.nextOffset');
    },
    (next) => next === null,
  );
  // Pages hold 10 results and offsets start at 1, so the expected sequence is 1, 11, 21, 31 and so
  // on. A page requested twice or skipped would break it.
  const offsets = (await getSearchQueries()).map(({ offset }) => Number(offset));
  assert.deepEqual(
    offsets,
    offsets.map((_, at) => 1 + at * 10),
  );
  // With a single page the check above would prove little, so at least four are required.
  assert.ok(offsets.length > 3);

  // The list may still be rendering, so the last rendered row may not be the last result.
  const { length } = (await state('search.relevance.results')) as unknown[];
  const last = page.getByTestId(`searchResult-articleTitle${length - 1}-text`);
  await until(
    async () => {
      await results(page).last().scrollIntoViewIfNeeded();
      return last.count();
    },
    (count) => count === 1,
  );
  await last.scrollIntoViewIfNeeded();
  // Measured after scrolling, since the box is relative to the viewport. Coming back from the
  // article must give the same position.
  const place = await last.boundingBox();
  await last.tap();
  await page.getByRole('button', { name: '返回' }).last().tap();
  await until(
    () => last.boundingBox(),
    (now) => now?.x === place?.x && now?.y === place?.y,
  );
  // Coming back must not load any page again.
  assert.equal((await getSearchQueries()).length, offsets.length);
});

test('a slow response never replaces the results of a later search or of another screen', async () => {
  const { page, dispatch, device, state, search } = await openSearch();
  const openLink = (url: string) => dispatch({ type: 'NAVIGATE_TO_DEEPLINK_SCREEN', url });
  await publishResult('慢');
  const release = await sandbox.hold({ path: 'search', isDone: true, times: 1 });
  // Starts listening before the search, so the response cannot be missed.
  const slow = page.waitForResponse((response) => response.url().includes('query=slow'));
  await search('slow');
  // The slow request must have arrived before the content changes for the quick one.
  await until(getSearchQueries, ({ length }) => length === 1);
  await publishResult('快');
  await search('quick');
  await page.getByText('快', { exact: true }).waitFor();
  await release();
  // Without waiting for the whole slow response, the check could pass before the response had a
  // chance to replace anything.
  await (await slow).finished();
  assert.deepEqual(await results(page).allInnerTexts(), ['快']);

  await publishResult('涨了一倍');
  // The percent sign is sent as `100%25` and must be decoded exactly once, which the list of
  // queries below confirms.
  await openLink(`zabro://search?keyword=${encodeURIComponent('100%')}`);
  await page.getByText('涨了一倍').last().waitFor();
  await openLink(`zabro://search?keyword=${encodeURIComponent('台风')}`);
  await until(getSearchQueries, ({ length }) => length === 4);
  assert.deepEqual(
    (await getSearchQueries()).map(({ query }) => query),
    ['slow', 'quick', '100%', '台风'],
  );
  await publishResult('快');
  // Two steps back, one for each search opened by a link, lead to the screen of the quick search.
  await device('back');
  await device('back');
  await until(
    () => getVisibleTexts(results(page)),
    (titles) => titles.join() === '快',
  );
  // Neither the overtaken search nor the keywords of the links are kept in the history.
  assert.deepEqual(await state('searchHistory.searchTerms'), ['quick']);
});

test('if a link opens the same search again, its results are reported as viewed again', async () => {
  const { page, dispatch, device, state, search } = await openSearch();
  await search('小时');
  await until(
    () => getVisibleTexts(results(page)),
    ({ length }) => length > 0,
  );
  const url = `zabro://search?keyword=${encodeURIComponent('小时')}`;
  await dispatch({ type: 'NAVIGATE_TO_DEEPLINK_SCREEN', url });
  // Counts first pages only, because either search may also have requested a second page.
  await until(
    async () => (await getSearchQueries()).filter(({ offset }) => Number(offset) === 1),
    ({ length }) => length === 2,
  );
  await until(
    () => state('search.relevance.searching'),
    (isSearching) => isSearching === false,
  );
  await until(
    () => getVisibleTexts(results(page)),
    ({ length }) => length > 0,
  );
  await device('setAppState', 'background');
  // A request can carry several reports, so they are flattened before filtering. The wait ends at
  // two or more, and the assertion then excludes a third.
  const views = await until(
    async () =>
      (await sandbox.requests('PIWIK'))
        .flatMap(({ body }) => (body as { requests: { action_name?: string }[] }).requests)
        .filter(({ action_name }) => action_name === '搜索/相关排序/小时'),
    ({ length }) => length > 1,
  );
  assert.equal(views.length, 2);
});

test('the search history shows two rows, expands, can be edited, and survives a restart', async () => {
  const { page, dispatch, state } = await openSearch({ width: 360 });
  // One more than the history keeps: of 11 terms, the first one is dropped and 10 remain.
  const terms = Array.from({ length: 11 }, (_, at) => `第${at + 1}次的搜索`);
  for (const searchTerm of terms) await dispatch({ type: 'SEARCH_HISTORY_ADD', searchTerm });
  const history = page.getByTestId(/次的搜索$/);
  // Collapsed terms can stay in the document, so only those that are not cut off are counted.
  const countVisible = async () => (await getVisibleTexts(history)).length;
  await until(countVisible, (count) => count === 4);
  await page.getByRole('button', { name: '展开' }).tap();
  await until(countVisible, (count) => count === 10);
  await page.getByRole('button', { name: '收起' }).tap();
  await until(countVisible, (count) => count === 4);

  await page.getByText('编辑').tap();
  await until(countVisible, (count) => count === 10);
  // While editing, a tap removes the term instead of searching for it, which the empty list of
  // queries confirms.
  await page.getByText('第3次的搜索').tap();
  await page.getByText('完成').tap();
  await until(countVisible, (count) => count === 9);
  assert.deepEqual(await getSearchQueries(), []);

  await page.reload();
  await page.getByTestId('home-searchBar-touchable').tap();
  await history.first().waitFor();
  // Newest first: the 11th down to the 2nd, and the filter below then takes out the 3rd.
  const kept = terms.slice(1).toReversed();
  assert.deepEqual(
    await state('searchHistory.searchTerms'),
    kept.filter((term) => term !== '第3次的搜索'),
  );
});

test('a failed search shows an error, and a tap retries it', async () => {
  const { page, search, state } = await openSearch();
  await sandbox.faults({ path: 'search', status: 500 });
  await search('台风');
  const retryButton = page.getByRole('button', { name: '网络连线问题，请稍后再试' });
  await retryButton.waitFor();
  // The error appears only after six requests for this one search.
  assert.equal((await getSearchQueries()).length, 6);
  // The fault has to be lifted before the retry, and the new result is published after the reset
  // so that it stays in place.
  await sandbox.reset();
  await publishResult('台风过后');
  await retryButton.tap();
  await page.getByText('台风过后').waitFor();
  assert.deepEqual(await state('searchHistory.searchTerms'), ['台风']);
});

test('a search without a connection retries automatically, keeps the keyboard open, and is reported once', async () => {
  const { page, context, device, search } = await openSearch();
  let abortedCount = 0;
  const service = '**/api/VX_NEWSFEED_API/search*';
  // Fails the requests in the browser itself, while the simulated device still counts as
  // connected.
  await context.route(service, (route) => {
    abortedCount++;
    return route.abort();
  });
  await search('小时');
  await page.getByRole('button', { name: '网络连线问题，请稍后再试' }).waitFor();
  await field(page).tap();
  // Read after the tap on the field, so the next request is an automatic retry that happens while
  // the keyboard is open.
  const before = abortedCount;
  await until(
    async () => abortedCount,
    (requests) => requests > before,
  );
  await field(page).and(page.locator(':focus')).waitFor();
  // Nothing is tapped from here on, so the results can only come from a further automatic retry.
  await context.unroute(service);
  await results(page).first().waitFor();

  await device('setAppState', 'background');
  const reports = await until(
    async () =>
      (await sandbox.requests('FIREBASE', 'analytics'))
        .flatMap(({ body }) => (body as { events: { params: Record<string, string> }[] }).events)
        .map(({ params }) => params),
    (events) => events.some(({ screen_name }) => screen_name === '搜索/相关排序/小时'),
  );
  // The many failed attempts and the successful one count as a single search.
  assert.equal(reports.filter(({ SearchKeyword }) => SearchKeyword === '小时').length, 1);
});

/** Texts that are neither covered nor cut off. */
const getVisibleTexts = (texts: Locator) =>
  texts.evaluateAll((all) =>
    all
      .filter((one) => {
        // Tests the centre of the text: a box at x 20, y 40 that is 100 wide and 20 high is tested
        // at (70, 50). If another element lies on top there, or the point is outside the viewport
        // and nothing is found, the text is left out.
        const { x, y, width, height } = one.getBoundingClientRect();
        return one.contains(document.elementFromPoint(x + width / 2, y + height / 2));
      })
      .map(({ textContent }) => textContent),
  );
