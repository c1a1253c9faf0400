/*
 * Covers content that is empty, refused, cut off or late, and whether the app then asks again by
 * itself or waits for a tap. `sandbox` makes a service answer with prepared content or an error,
 * while a route that aborts requests acts like a lost network. Each test lifts the disturbance and
 * looks for the real content or counts the requests. Because the counts are exact, the disturbance
 * has to be set up before the screen is opened.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { journey, until } from './app.ts';

const { open, sandbox } = journey();

const NEWSFEED = 'VX_NEWSFEED_API';
const to = (routeName: string, params = {}) => ({ type: 'Navigation/NAVIGATE', routeName, params });

/** A member who is known to the services. */
async function openMember(phone = {}) {
  const app = await open(phone);
  await app.dispatch({ type: 'LOGIN_REQUEST', method: 'phone', authId: '+85291110001' });
  // The sign-in is complete for these tests only when the ticketing token is there, since some of
  // them open screens that ask for tickets.
  await until(() => app.state('tokens.tokens.ticketing'), Boolean);
  return app;
}

test('where there is nothing the reader is told so, and does not wait', async () => {
  const { page, dispatch, device, waitForScreen } = await open();
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  // Only visible texts count, so one in a hidden screen can't end the wait.
  const nothing = page.getByText('找不到相关文章').and(page.locator(':visible'));
  for (const path of ['feed/zone/64', 'feed/issue', 'issues/7/relatedBlock/more']) {
    // These screens get an answer with an empty list. The ones with the id 99 ask for something
    // that has no prepared content here.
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
    await dispatch(to(route, params));
    await nothing.waitFor();
    // A button to try again would be wrong, because asking again can't bring what doesn't exist.
    // The route is the message, so a failure names the screen.
    assert.equal(await page.getByRole('button', { name: /请重试|请稍后再试/ }).count(), 0, route);
    await device('back');
    await waitForScreen('Tabbar1');
  }
  // One request makes six attempts, so six in all means that the app didn't start a second request
  // for the missing issue.
  assert.equal((await sandbox.requests(NEWSFEED, 'issues/99')).length, 6);
});

test('an article or a post that came without its text is asked for again when he comes back to it', async () => {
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
    // Opens the item, waits for the text and returns, then expects exactly one request. Going back
    // matters, because the second visit must open the screen anew.
    const visit = async (shown: string | RegExp) => {
      await dispatch(to(route, { articleId, isSingleArticle: true }));
      await page.getByText(shown).waitFor();
      await device('back');
      await waitForScreen('Tabbar1');
      const asked = await sandbox.requests(service, path);
      // Compares the whole path, so that requests for something below it, such as related
      // articles, aren't counted.
      assert.equal(asked.filter((request) => request.path === path).length, 1);
    };
    await sandbox.content({ service, path, body });
    await visit('找不到相关文章');
    // Brings back the full content and clears the recorded requests. The second visit therefore
    // counts from zero, and its single request proves that the incomplete item wasn't simply shown
    // again.
    await sandbox.reset();
    await visit(text);
  }
});

test('notifications that were refused wait for a tap, those that broke off come with the network', async () => {
  const { page, context, dispatch } = await openMember({ hasFakeClock: true });
  const none = page.getByText('未有通知');
  const again = page.getByRole('button', { name: '发生错误，请重试' });
  await sandbox.faults({ service: 'STREAM', status: 503 });
  await dispatch(to('NotificationCenter'));
  await again.waitFor();
  assert.equal(await none.count(), 0);
  // Gives the app a whole minute in which it must not ask again by itself after the refusal.
  await page.clock.runFor(60_000);
  await again.tap();
  const asked = async () => (await sandbox.requests('STREAM', 'v1.0/feed/userfeed')).length;
  // One request from opening the screen and one from the tap make 2. Any automatic request during
  // the minute would make it more.
  assert.equal(await until(asked, (count) => count > 1), 2);

  let cutOff = 0;
  // Aborting in the browser means that no answer comes at all, unlike the status 503 before, which
  // is an answer.
  await context.route('**/api/STREAM/**', (route) => {
    cutOff++;
    return route.abort();
  });
  await again.tap();
  await until(async () => cutOff, Boolean);
  await again.waitFor();
  // The fault goes first and the route second, so that the first request to get through no longer
  // meets the 503. No tap follows: the notifications have to come by themselves.
  await sandbox.reset();
  await context.unroute('**/api/STREAM/**');
  await page.getByRole('button', { name: /^邱见微回复了你的评论/ }).waitFor();
});

test('points, what came and went, and the own code come with the network', async () => {
  const { page, context, dispatch } = await openMember();
  for (const [route, content] of [
    ['MyMembershipPoint', '2180 积分'],
    // The newest month of the service may be the next one here, or the last.
    ['TransactionListScreen', /^(本|\d+)月$/],
    ['UserTimeBasedQrCode', /^有效时间 \d+秒$/],
  ] as const) {
    // Set before the screen opens, so that its first request already fails. After `unroute`
    // nothing is tapped, and the content must still appear.
    await context.route('**/api/CURRENCY_API/**', (asked) => asked.abort());
    await dispatch(to(route));
    await page.getByText('发生错误，请重试').last().waitFor();
    await context.unroute('**/api/CURRENCY_API/**');
    await page.getByText(content).last().waitFor();
  }
});

test('what stands around a text comes with the network: the preview of a game, and related articles', async () => {
  const { page, context, dispatch } = await open();
  const cutOff: string[] = [];
  const missing = /walk-quiz|64001\/related/;
  await context.route(missing, (route) => {
    cutOff.push(route.request().url());
    return route.abort();
  });
  await dispatch(to('ArticleDetail', { articleId: 64001, isSingleArticle: true }));
  // The wheel scrolls what lies under the pointer, so the pointer is first moved over the article.
  const readOn = async () => {
    await page.mouse.move(195, 400);
    await page.mouse.wheel(0, 300);
  };
  // Whoever reads on past it takes it away with its row.
  const game = page.getByRole('button', { name: /^互动问答/ });
  await until(async () => {
    await readOn();
    // `evaluateAll` doesn't wait: as long as the row isn't rendered, `found` is undefined and the
    // loop scrolls on. Finding and scrolling happen in one step, before the list can remove the
    // row.
    return game.evaluateAll(([found]) => {
      found?.scrollIntoView();
      return found !== undefined;
    });
  }, Boolean);
  await until(async () => cutOff.some((url) => url.includes('walk-quiz')), Boolean);
  // The first six belong to a single request, so the seventh shows that the app has started
  // another one while the network was still cut off.
  await until(
    async () => cutOff.filter((url) => url.includes('related')),
    // One request tries six times.
    ({ length }) => length > 6,
  );
  await context.unroute(missing);
  // `naturalWidth` is 0 until the picture has really loaded, so an image element alone isn't
  // enough.
  await page.waitForFunction(() =>
    [...document.images].some(({ src, naturalWidth }) => src.includes('walk-quiz') && naturalWidth),
  );
  const related = page.getByText('相关阅读', { exact: true });
  await until(async () => {
    await readOn();
    return related.isVisible();
  }, Boolean);
});

test('tickets of the past that do not come are missed below the others, and only a tap asks again', async () => {
  const { page, dispatch } = await openMember();
  // More than the screen holds: what stands below them moves the end of the list.
  const coming = ['a', 'b', 'c', 'd', 'e', 'f'].map((sessionId) => ({
    sessionId,
    eventName: '渡轮上的弦乐四重奏',
    ticketCount: 1,
  }));
  await sandbox.content({
    service: 'TICKET_API',
    path: 'tickets',
    body: { data: coming, pageInfo: { hasNext: false } },
  });
  let asked = 0;
  let answer = () => {};
  const isHeard = new Promise<void>((resolve) => {
    answer = resolve;
  });
  await page.route('**/tickets?*onOrBeforeDate*', async (route) => {
    asked += 1;
    // The first request fails at once. The second is held until `answer` is called, so the button
    // stays away long enough for `tapUntilGone` to see it gone.
    if (asked > 1) await isHeard;
    await route.fulfill({ status: 500 });
  });
  await dispatch(to('MyTicketOrdersScreen'));
  await page.getByText('渡轮上的弦乐四重奏').first().waitFor();
  const again = page.getByRole('button', { name: '发生错误，请重试' });
  await again.waitFor();
  // The first tap may only stop the list, which has just scrolled. One that follows too soon finds no button.
  const tapUntilGone = () =>
    until(
      async () => {
        // `elementHandles` returns at once, also with nothing. A tap may fail because the button
        // disappears meanwhile, which is the aim, so the error is ignored and the count decides.
        const [button] = await again.elementHandles();
        await button?.tap().catch(() => {});
        return again.count();
      },
      (count) => count === 0,
    );
  await tapUntilGone();
  answer();
  await again.waitFor();
  // One request from opening the screen and one from the tap. The second failure must not lead to
  // a third by itself.
  assert.equal(asked, 2);
  await page.unroute('**/tickets?*onOrBeforeDate*');
  // The requests now reach the service, so this tap makes the button go away without another
  // failure being forced.
  await tapUntilGone();
});
