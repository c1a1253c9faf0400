/*
 * Checks how screens behave when content is empty, incomplete or fails to load. The tests replace
 * answers in the sandbox or intercept requests in the browser. An HTTP status stands for a server
 * error and an aborted request for a connection error, and the app treats the two differently.
 * Counted requests show whether the app tried again by itself or waited for a tap, so a test has
 * to see the failure before it removes its cause.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { setUpBrowserTests, until } from './app.ts';

const { open, sandbox } = setUpBrowserTests();

const NEWSFEED = 'VX_NEWSFEED_API';
const navigateTo = (routeName: string, params = {}) => ({
  type: 'Navigation/NAVIGATE',
  routeName,
  params,
});

/** Opens the app, and signs in as a member. */
async function openMember(phone = {}) {
  const app = await open(phone);
  await app.dispatch({ type: 'LOGIN_REQUEST', method: 'phone', authId: '+85291110001' });
  // The action returns before the sign-in is complete. Screens that need a member are opened after
  // the ticketing token has arrived.
  await until(() => app.state('tokens.tokens.ticketing'), Boolean);
  return app;
}

test('screens without content say so, and offer no retry', async () => {
  const { page, dispatch, device, waitForScreen } = await open();
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  const emptyMessage = page.getByText('找不到相关文章').and(page.locator(':visible'));
  for (const path of ['feed/zone/64', 'feed/issue', 'issues/7/relatedBlock/more']) {
    await sandbox.content({ service: NEWSFEED, path, body: { items: [] } });
  }
  for (const [route, params] of [
    ['ActivityScreen', { categoryId: '64', name: '旅行' }],
    ['Issue', {}],
    ['IssueMore', { issueId: 7, blockIndex: 0, blockId: 'more' }],
    ['IssueMore', { issueId: 7, blockIndex: 0 }],
    ['IssueDetail', { issueId: 99 }],
    ['ArticleDetail', { articleId: 99, isSingleArticle: true }],
    ['VideoDetail', { articleId: 99 }],
    ['PhotoStoryV2', { articleId: 99 }],
  ] as const) {
    await dispatch(navigateTo(route, params));
    await emptyMessage.waitFor();
    // The route is the message of the assertion, so a failure names the screen of the loop that
    // caused it.
    assert.equal(await page.getByRole('button', { name: /请重试|请稍后再试/ }).count(), 0, route);
    await device('back');
    await waitForScreen('Tabbar1');
  }
  // One visit to issue 99 makes one series of six attempts. More requests would mean that the
  // screen had started another series by itself.
  assert.equal((await sandbox.requests(NEWSFEED, 'issues/99')).length, 6);
});

test('an article or a post that was delivered without its text is fetched again when the user reopens it', async () => {
  const { page, dispatch, device, waitForScreen } = await open();
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  for (const [route, articleId, service, path, body, text] of [
    [
      'ArticleDetail',
      7001,
      NEWSFEED,
      'articles/7001',
      { articleId: 7001 },
      /^这个主意来自一位视障观众/,
    ],
    [
      'VxGuestDetail',
      701,
      'VXK_API',
      'getpostinfo',
      { result: { list: [{ id: 701 }] } },
      /^本子是蓝布面的/,
    ],
  ] as const) {
    // Runs twice per route, first with the incomplete answer and then with the full one. Both
    // visits must cause exactly one request, which relies on `sandbox.reset()` emptying the
    // request log along with the content.
    const visit = async (shown: string | RegExp) => {
      await dispatch(navigateTo(route, { articleId, isSingleArticle: true }));
      await page.getByText(shown).waitFor();
      await device('back');
      await waitForScreen('Tabbar1');
      const requests = await sandbox.requests(service, path);
      // Counts this exact path, so that a longer one such as `articles/7001/related` doesn't
      // distort the number.
      assert.equal(requests.filter((request) => request.path === path).length, 1);
    };
    await sandbox.content({ service, path, body });
    await visit('找不到相关文章');
    await sandbox.reset();
    await visit(text);
  }
});

test('after a server error notifications wait for a tap; after a connection error they reload automatically', async () => {
  const { page, context, dispatch } = await openMember({ hasFakeClock: true });
  const emptyMessage = page.getByText('未有通知');
  const retryButton = page.getByRole('button', { name: '发生错误，请重试' });
  await sandbox.faults({ service: 'STREAM', status: 503 });
  await dispatch(navigateTo('NotificationCenter'));
  await retryButton.waitFor();
  assert.equal(await emptyMessage.count(), 0);
  // Lets a minute pass on the fake clock, in which an automatic reload would have had time to
  // start.
  await page.clock.runFor(60_000);
  await retryButton.tap();
  const requestCount = async () => (await sandbox.requests('STREAM', 'v1.0/feed/userfeed')).length;
  // `until` returns the value that met the condition. The two requests are the first load and the
  // one after the tap.
  assert.equal(await until(requestCount, (count) => count > 1), 2);

  let aborted = 0;
  await context.route('**/api/STREAM/**', (route) => {
    aborted++;
    return route.abort();
  });
  await retryButton.tap();
  // The connection error must really have happened before the route is removed. Otherwise the
  // reload below could be the tap's own request succeeding.
  await until(async () => aborted, Boolean);
  await retryButton.waitFor();
  // The order matters: the sandbox has to work again before the connection does. If the route were
  // removed first, the automatic reload could meet the 503, after which the app waits for a tap.
  await sandbox.reset();
  await context.unroute('**/api/STREAM/**');
  await page.getByRole('button', { name: /^邱见微回复了你的评论/ }).waitFor();
});

test('after a connection error the points, the transactions and the QR code reload automatically', async () => {
  const { page, context, dispatch } = await openMember();
  for (const [route, content] of [
    ['MyMembershipPoint', '2180 积分'],
    // The title is a number instead of "本月" if the sandbox and the browser are in different months (time zones).
    ['TransactionListScreen', /^(本|\d+)月$/],
    ['UserTimeBasedQrCode', /^有效时间 \d+秒$/],
  ] as const) {
    // No step of this loop taps the retry button, so the content can appear only through an
    // automatic reload.
    await context.route('**/api/CURRENCY_API/**', (route) => route.abort());
    await dispatch(navigateTo(route));
    // The screens open above each other without going back, and an earlier one may hold the same
    // text. `last()` takes the newest.
    await page.getByText('发生错误，请重试').last().waitFor();
    await context.unroute('**/api/CURRENCY_API/**');
    await page.getByText(content).last().waitFor();
  }
});

test('after a connection error the preview image of a game and the related articles reload automatically', async () => {
  const { page, context, dispatch } = await open();
  // Collects the addresses, as image and related articles fail independently and each needs its
  // own check before the route is removed.
  const aborted: string[] = [];
  const failingUrls = /walk-quiz|64001\/related/;
  await context.route(failingUrls, (route) => {
    aborted.push(route.request().url());
    return route.abort();
  });
  await dispatch(navigateTo('ArticleDetail', { articleId: 64001, isSingleArticle: true }));
  const scrollDown = async () => {
    // The wheel acts at the position of the mouse, so the mouse has to be above the list first.
    await page.mouse.move(195, 400);
    await page.mouse.wheel(0, 300);
  };
  // Scroll to the game and stop there, as the list unmounts rows that are far from the screen.
  const game = page.getByRole('button', { name: /^互动问答/ });
  await until(async () => {
    await scrollDown();
    return game.evaluateAll(([found]) => {
      found?.scrollIntoView();
      return found !== undefined;
    });
  }, Boolean);
  await until(async () => aborted.some((url) => url.includes('walk-quiz')), Boolean);
  await until(
    async () => aborted.filter((url) => url.includes('related')),
    // The app sends a failing request six times. The seventh request shows that it has started a new attempt.
    ({ length }) => length > 6,
  );
  await context.unroute(failingUrls);
  // An image that hasn't loaded has a `naturalWidth` of 0, so its element alone doesn't satisfy
  // the condition.
  await page.waitForFunction(() =>
    [...document.images].some(({ src, naturalWidth }) => src.includes('walk-quiz') && naturalWidth),
  );
  const related = page.getByText('相关阅读', { exact: true });
  await until(async () => {
    await scrollDown();
    return related.isVisible();
  }, Boolean);
});

test('if past tickets fail to load, an error appears below the upcoming ones, and only a tap retries', async () => {
  const { page, dispatch } = await openMember();
  // More tickets than fit on the screen, so the list can scroll.
  const upcoming = ['a', 'b', 'c', 'd', 'e', 'f'].map((sessionId) => ({
    sessionId,
    eventName: '渡轮上的弦乐四重奏',
    ticketCount: 1,
  }));
  await sandbox.content({
    service: 'TICKET_API',
    path: 'tickets',
    body: { data: upcoming, pageInfo: { hasNext: false } },
  });
  let requestCount = 0;
  let release = () => {};
  const released = new Promise<void>((resolve) => {
    release = resolve;
  });
  await page.route('**/tickets?*onOrBeforeDate*', async (route) => {
    requestCount += 1;
    // The first request fails at once, and later ones wait for `release`. This keeps the button
    // away long enough for the test to notice that it is gone. An immediate second failure could
    // bring it back between two checks.
    if (requestCount > 1) await released;
    await route.fulfill({ status: 500 });
  });
  await dispatch(navigateTo('MyTicketOrdersScreen'));
  await page.getByText('渡轮上的弦乐四重奏').first().waitFor();
  const retryButton = page.getByRole('button', { name: '发生错误，请重试' });
  await retryButton.waitFor();
  // The first tap may only stop the scrolling list, so tap until the button has disappeared.
  const tapUntilGone = () =>
    until(
      async () => {
        const [button] = await retryButton.elementHandles();
        // The button can disappear during the tap.
        await button?.tap().catch(() => {});
        return retryButton.count();
      },
      (count) => count === 0,
    );
  await tapUntilGone();
  release();
  await retryButton.waitFor();
  // Two requests, the first load and the tapped retry, so the list hasn't tried again by itself
  // although it was scrollable the whole time.
  assert.equal(requestCount, 2);
  await page.unroute('**/tickets?*onOrBeforeDate*');
  // The route is gone, so this retry reaches the sandbox and the button stays away.
  await tapUntilGone();
});
