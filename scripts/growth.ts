import type { Page } from 'playwright-core';

/** Sends a request that changes the sandbox's behavior, such as its responses. */
type ControlSandbox = (call: string, body: object) => Promise<unknown>;

/** Measures how a cost, such as memory, grows with a quantity, such as the number of articles read. */
type GrowthCase = {
  quantity: string;
  /**
   * A small and a large quantity, such as 20 and 60 articles. `measure` runs with both, and the results are
   * compared.
   */
  sizes: readonly [number, number];
  /** Uses the app until `size` is reached, such as 60 articles. Returns costs by name, such as the heap size. */
  measure(
    page: Page,
    size: number,
    controlSandbox: ControlSandbox,
  ): Promise<Readonly<Record<string, number>>>;
};

/** Time until the app has stored its state, in milliseconds. */
const STORE_DELAY = 5000;

const growthCases: readonly GrowthCase[] = [
  {
    quantity: 'channels visited',
    sizes: [3, 18],
    async measure(page, size) {
      // The excluded channels open a link or a web page.
      const channels = page.getByTestId(/^channelBar-(?!直播|早报)/);
      for (let at = 0; at < size; at++) {
        await channels.nth(at).click();
        await page.waitForTimeout(STORE_DELAY / 2);
      }
      return {
        'mounted ads': await page.locator('iframe').count(),
        'heap (MB)': await getHeapSize(page),
      };
    },
  },
  {
    quantity: 'entries in the article list',
    sizes: [30, 5000],
    async measure(page, size, controlSandbox) {
      const items = Array.from({ length: size }, (_, at) => ({
        type: 1,
        data: { articleId: 1001 + at, title: `新闻${at + 1}` },
      }));
      await controlSandbox('content', {
        service: 'VX_NEWSFEED_API',
        path: 'feed/home',
        body: { items },
      });
      await page.reload();
      await page.getByText('新闻1', { exact: true }).waitFor();
      await page.evaluate(openArticle, 1);
      const title = page.locator('[data-testid*="articleDetail-title"]').first();
      return { 'views in the article pager': await title.evaluate(countPagerPages) };
    },
  },
  {
    quantity: 'articles read',
    sizes: [20, 60],
    async measure(page, size) {
      await page.route('**/VX_NEWSFEED_API/articles/*', (route) => {
        const articleId = new URL(route.request().url()).pathname.split('/').at(-1);
        const blocks = [{ blockType: 'summary', summary: ['正文'] }];
        return route.fulfill({ json: { articleId, title: '灯塔', blocks } });
      });
      let id = 0;
      await page.route(/COMMENT_API/, (route) => {
        const commentList = Array.from({ length: 50 }, () => ({
          id: ++id,
          commentUserId: 'zabro_9',
          commentContent: '火车站台上的凉粉，值得专程去一趟。',
        }));
        return route.fulfill({ json: { applicationCode: 'P0000', count: 50, commentList } });
      });
      await page.evaluate(openAndCloseArticles, size);
      await page.waitForTimeout(STORE_DELAY);
      const countComments = () => window.app.getState().comments.commentMap.size;
      return { 'comments in the store': await page.evaluate(countComments) };
    },
  },
  {
    quantity: 'unsent tracking events, as with an ad blocker',
    // Both sizes are above the limit of the stored events.
    sizes: [2000, 6000],
    async measure(page, size) {
      await page.route(/PIWIK|FIREBASE\/analytics/, (route) => route.abort());
      await page.evaluate(trackSampleEvents, size);
      await page.evaluate(() => window.app.device.setAppState('background'));
      await page.waitForTimeout(STORE_DELAY);
      const countStoredCharacters = () => Object.values(localStorage).join('').length;
      return { 'kB stored': (await page.evaluate(countStoredCharacters)) / 1000 };
    },
  },
  {
    quantity: 'reactions added',
    sizes: [10, 3650],
    async measure(page, size) {
      await page.evaluate(addSampleReactions, size);
      await page.waitForTimeout(STORE_DELAY);
      const written = await page.evaluateHandle(countStoredBytes);
      await page.evaluate(openArticle, 1);
      await page.locator('[data-testid*="articleDetail-title"]').first().waitFor();
      await page.waitForTimeout(STORE_DELAY);
      return { 'kB written for an article': await written.evaluate(({ bytes }) => bytes / 1000) };
    },
  },
];

/** Measures each case with its small and its large size. If a cost doesn't grow, the ratio is near 1. */
export async function measureMemoryAndStorageGrowth(
  open: (path: string) => Promise<Page>,
  controlSandbox: ControlSandbox,
) {
  const rows: Record<string, object> = {};
  for (const { quantity, sizes, measure } of growthCases) {
    const counted: Awaited<ReturnType<typeof measure>>[] = [];
    for (const size of sizes) {
      const page = await open('/');
      counted.push(await measure(page, size, controlSandbox));
      await page.context().close();
      await controlSandbox('reset', {});
    }
    const [few = {}, many = {}] = counted;
    for (const [cost, atFew] of Object.entries(few)) {
      const atMany = many[cost] ?? Number.NaN;
      const [ofFew, ofMany, ratio] = [atFew, atMany, atMany / atFew].map(roundToTenth);
      rows[`${quantity}: ${cost}`] = {
        sizes: sizes.join(' and '),
        few: ofFew,
        many: ofMany,
        ratio,
      };
    }
  }
  return rows;
}

const roundToTenth = (value: number) => Math.round(value * 10) / 10;

async function getHeapSize(page: Page) {
  const session = await page.context().newCDPSession(page);
  await session.send('HeapProfiler.collectGarbage');
  const { usedSize } = await session.send('Runtime.getHeapUsage');
  return usedSize / 1_000_000;
}

/** Runs in the browser. Starts counting the bytes that the app writes to `localStorage`. */
function countStoredBytes() {
  const written = { bytes: 0 };
  const { setItem } = Storage.prototype;
  Storage.prototype.setItem = function (key, value) {
    written.bytes += new Blob([key, value]).size;
    setItem.call(this, key, value);
  };
  return written;
}

function trackSampleEvents(count: number) {
  for (let at = 0; at < count; at++) {
    const payload = { category: 'ArticleList_V2', action: 'Reach', value: { itemPosition: at } };
    window.app.dispatch({ type: 'T_TRACKING_TRACK_EVENT', payload } as never);
  }
}

/** Runs in the browser. Adds a reaction to each of `count` articles. */
function addSampleReactions(count: number) {
  const offered = ['like', 'love', 'wow'];
  const reactions = Object.fromEntries(
    Array.from({ length: count }, (_, at) => [
      `article/${100_000 + at}`,
      offered.map((reactionId, choice) => ({ reactionId, count: choice === at % 3 ? 1 : 0 })),
    ]),
  );
  window.app.dispatch({ type: 'LOAD_MY_REACTIONS_SUCCESS', reactions } as never);
}

/** Runs in the browser. Opens an article of the home page. */
function openArticle(itemIndex: number) {
  const params = { listParams: { listType: 'recommend', categoryId: 'homepage' }, itemIndex };
  const to = { type: 'Navigation/NAVIGATE', routeName: 'ArticleDetail', params };
  window.app.dispatch(to as never);
}

/** Runs in the browser. Counts the views in the pager around this element. */
function countPagerPages(element: Element) {
  let pager: Element | null = element;
  while (pager && pager.scrollWidth <= pager.clientWidth) pager = pager.parentElement;
  return pager?.firstElementChild?.childElementCount ?? Number.NaN;
}

/** Runs in the browser. Opens articles one after another, waits for the comments and goes back. */
async function openAndCloseArticles(count: number) {
  const { dispatch, getState, device } = window.app;
  const until = async (holds: () => unknown) => {
    while (!holds()) await new Promise(requestAnimationFrame);
  };
  for (let read = 1; read <= count; read++) {
    const params = { articleId: String(read), isSingleArticle: true };
    dispatch({ type: 'Navigation/NAVIGATE', routeName: 'ArticleDetail', params } as never);
    await until(() => getState().comments.articleComments.get(params.articleId)?.count);
    device.back();
    await until(() => getState().navigation.currentRouteName !== 'ArticleDetail');
  }
}
