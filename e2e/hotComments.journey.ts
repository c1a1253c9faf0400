/*
 * Tests the carousel of hot comments on Home and the ranking that it opens: timing, swipes,
 * replies, paging and tracked events. The helpers fill the sandbox with comments whose ids follow
 * from their place, and find or tap only what the user can really see. The tests then compare the
 * page with the app's state and with the requests that the sandbox recorded. Comments for the
 * first load are published before `open()`; those that change later need a new fetch or a newly
 * opened ranking.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { setUpBrowserTests, until } from './app.ts';
import { scrollToEndAndClick } from './scrollToEndAndClick.ts';
import { completeSignIn, createSignInAction } from './signIn.ts';
import { swipe } from './swipe.ts';
import { waitForValue } from './waitForValue.ts';

const { open, sandbox } = setUpBrowserTests();

const NEWSFEED = 'VX_NEWSFEED_API';

/** Publishes hot comments. Keys: article titles. Values: comments. */
async function publishHotComments(entrances: Readonly<Record<string, readonly string[]>>) {
  // The ids are calculated from the positions, and the tests rely on them. The first comment of
  // the third article has `at` = 2 and `place` = 0, which gives article 73, comment 730 and
  // `main_id` 7300. Comment ids stay unique for up to ten comments per article.
  const items = Object.entries(entrances).map(([title, comments], at) => ({
    data: {
      articleId: 71 + at,
      title,
      comment: comments.map((text, place) => ({
        comment_id: 710 + 10 * at + place,
        comment_content: text,
        username: `${text}的人`,
        main_id: 7100 + 100 * at + place,
      })),
    },
  }));
  // Enough articles to make the list scroll, so that a test can move the carousel out of view.
  const news = Array.from({ length: 30 }, (_, at) => ({
    type: 1,
    data: { articleId: at + 1, title: `新闻之${at + 1}` },
  }));
  await sandbox.content({ service: NEWSFEED, path: 'articles/hot/comment', body: { items } });
  await sandbox.content({ service: NEWSFEED, path: 'feed/home', body: { items: news } });
  await configureCarousel();
}

/** Shows the hot comments above the first article, without ads, rankings and promotions. */
async function configureCarousel() {
  await sandbox.faults({ service: 'ADS', path: '', status: 204 });
  await sandbox.config({
    appConfig: {
      hotComment_position: 0,
      hotSpot_isEnabled: false,
      promotionEntrance_isEnabled: false,
    },
  });
}

/** Returns the center of the visible text or button with this name, or null. Ignores invisible copies of cards. */
const getPosition = (page: Page, name: string) =>
  page.evaluate((wanted) => {
    // Text counts only on elements without children. Otherwise each wrapper around the same text
    // would match as well.
    const isNamed = (one: Element) =>
      one.ariaLabel === wanted || (!one.childElementCount && one.textContent === wanted);
    for (const one of document.querySelectorAll('div, button')) {
      if (!isNamed(one) || one.closest('[inert]')) continue;
      const box = one.getBoundingClientRect();
      const [x, y] = [box.x + box.width / 2, box.y + box.height / 2];
      // The element at the center must be this one or lie inside it. This rules out cards that are
      // covered, and those outside the window, for which `elementFromPoint` returns null.
      if (one.contains(document.elementFromPoint(x, y))) return { x, y };
    }
    return null;
  }, name);

const waitForVisible = (page: Page, name: string) => until(() => getPosition(page, name), Boolean);

/** Waits until a button has stopped moving, and taps it. Buttons move while their page slides in. */
async function tap(page: Page, name: string) {
  let before: Awaited<ReturnType<typeof getPosition>> = null;
  // Accepts a position only if two successive looks agree. With x = 500, 420, 390 and 390, the tap
  // goes to 390. If the button is missing twice, the values agree as well, but the result is null
  // and the wait continues.
  const place = await until(async () => {
    const last = before;
    before = await getPosition(page, name);
    return before?.x === last?.x && before?.y === last?.y ? before : null;
  }, Boolean);
  if (place) await page.touchscreen.tap(place.x, place.y);
}

test("the carousel shows the next comment every three seconds, and pauses while the user can't see it or writes a reply", async () => {
  // All three comments belong to one article, so the carousel runs from 甲说 to 乙说 to 丙说 and back to
  // 甲说.
  const comments = ['甲说', '乙说', '丙说'];
  await publishHotComments({ 甲文: comments });
  const { page, dispatch, state, device, pauseClock } = await open({ hasFakeClock: true });
  await waitForVisible(page, '甲说');
  // Sign in first, because a sign-in scrolls the news to the top.
  await dispatch(createSignInAction());
  // From here on the test moves the time itself, so the measurements don't depend on the speed of
  // the machine.
  await pauseClock();

  /** Returns the time until the carousel shows this comment, in milliseconds. */
  const measureTimeUntil = async (text: string) => {
    let passed = 0;
    // Advances in steps of 250 ms and looks before each one, so a comment that already shows gives
    // 0. The steps are also the precision of the result, which is why the limits below lie 250 ms
    // around 3000.
    for (; !(await getPosition(page, text)); passed += 250) {
      assert.ok(passed < 10_000, `${text} never shows`);
      // Refetching the comments must not restart the carousel's timer.
      await dispatch({ type: 'GET_HOT_COMMENT_REQUEST' });
      await page.clock.runFor(250);
    }
    return passed;
  };
  // The carousel may be anywhere in its interval. This wait only brings it to the start of one, so
  // its result is not used.
  await measureTimeUntil('乙说');
  for (const next of ['丙说', '甲说']) {
    const passed = await measureTimeUntil(next);
    assert.ok(passed >= 2750 && passed <= 3250, `${next} appeared after ${passed} ms`);
  }

  // Scrolls the nearest scrollable ancestor of the headline. A positive distance moves the
  // carousel up and out of view.
  const scroll = (distance: number) =>
    page.getByText('新闻之1', { exact: true }).evaluate((one, by) => {
      let list: Element | null = one;
      while (list && !/auto|scroll/.test(getComputedStyle(list).overflowY))
        list = list.parentElement;
      list?.scrollBy(0, by);
    }, distance);
  // Each pair begins and ends one reason to pause: the carousel is scrolled away, another screen
  // covers it, or a reply is being written. The last one ends by a reset of the action, without
  // sending anything.
  const pauses: [begin: () => Promise<unknown>, end: () => Promise<unknown>][] = [
    [() => scroll(400), () => scroll(-400)],
    [() => dispatch({ type: 'Navigation/NAVIGATE', routeName: 'Setting' }), () => device('back')],
    [
      () => tap(page, '回复'),
      () => dispatch({ type: 'SET_HOT_COMMENT_ACTION', hotCommentAction: { type: 'idle' } }),
    ],
  ];
  for (const [at, [begin, end]] of pauses.entries()) {
    await begin();
    // Advance the clock in steps, so that the app renders in between.
    for (let passed = 0; passed < 4000; passed += 250) await page.clock.runFor(250);
    await end();
    // 甲说 is showing before the first pause, so the pauses are followed by 乙说, 丙说 and 甲说. Had the
    // carousel moved on during the 4000 ms, the next comment would show at once and give 0. At
    // least 2750 ms means that a full interval starts after the pause.
    const passed = await measureTimeUntil(comments[(at + 1) % comments.length] ?? '');
    assert.ok(passed >= 2750, `after pause ${at} ${passed} ms`);
  }
  assert.equal(await state('navigation.currentRouteName'), 'Tabbar1');
});

/** Returns the tracked events of the carousel or of the ranking, in order. */
async function getReports(category: string) {
  type Hit = { e_c?: string; e_a: string; e_n: string };
  const hits = (await sandbox.requests('PIWIK')).flatMap(
    ({ body }) => (body as { requests: Hit[] }).requests,
  );
  return hits
    .filter(({ e_c, e_a }) => e_c === category && e_a !== 'reach')
    .map(({ e_a, e_n }) => {
      // The session values differ between runs and are left out. The others are joined in the
      // order in which they were sent, and an empty one leaves two slashes in a row, as in
      // `swipe_right//72`.
      const { app_session_id, app_session_seq, ...values } = JSON.parse(e_n);
      return [e_a, ...Object.values(values)].join('/');
    });
}

test('the carousel wraps around in both directions; a card opens the ranking, and can be replied to after a sign-in', async () => {
  await publishHotComments({ 甲文: ['甲说'], 乙文: ['乙说'], 丙文: ['丙说'] });
  const { page, device, state, waitForScreen } = await open();
  await waitForVisible(page, '甲说');
  // Keys are the articles to swipe on, values the comments that must follow. The third pair goes
  // past the end, and the swipe after the loop goes back past the beginning.
  for (const [title, next] of Object.entries({ 甲文: '乙说', 乙文: '丙说', 丙文: '甲说' })) {
    await swipe(page.getByText(title, { exact: true }), { x: -280 });
    await waitForVisible(page, next);
  }
  await swipe(page.getByText('甲文', { exact: true }), { x: 280 });
  await waitForVisible(page, '丙说');

  await tap(page, '丙文');
  await waitForScreen('HotCommentListScreen');
  // 7300 is the `main_id` of the comment, not the id of its article, which is 73.
  assert.deepEqual(await state('navigation.currentRouteParams'), {
    listType: 'vxHotComment',
    articleId: '7300',
  });
  await device('back');
  // Wait until the ranking has closed, because it also contains buttons with the name "回复".
  await page.getByText('热评榜').waitFor({ state: 'detached' });

  await tap(page, '回复');
  await completeSignIn(page);
  const { type, comment } = (await state('hotComment.hotCommentAction')) as {
    type: string;
    comment: object;
  };
  // The tap on the reply button came before the sign-in, so the comment it was meant for must have
  // been remembered.
  assert.deepEqual(
    [type, Reflect.get(comment, 'comment_id'), Reflect.get(comment, 'articleId')],
    ['reply', '730', '73'],
  );

  await device('setAppState', 'background');
  // Four swipes, one opened card and one reply make six events.
  const sent = await until(
    () => getReports('hot_comment'),
    ({ length }) => length >= 6,
  );
  // The swipes name the card that they lead to: the first one leaves article 71 and reports 72 at
  // index 1. Moving the finger to the left is reported as `swipe_right`.
  assert.deepEqual(sent, [
    'swipe_right//72/首页/1/00000',
    'swipe_right//73/首页/2/00000',
    'swipe_right//71/首页/0/00000',
    'swipe_left//73/首页/2/00000',
    'click_news//73/0/首页/2/00000',
    'click_reply//73/首页/00000',
  ]);
});

/** The article in the sandbox whose hot comment is shown first. */
const FIRST_ARTICLE = '六楼的冰箱，一楼的汤：一栋老楼的共享晚饭';

/** Creates the action that opens the ranking with this article at the top. */
const openRanking = (articleId: string) => ({
  type: 'Navigation/NAVIGATE',
  routeName: 'HotCommentListScreen',
  params: { listType: 'vxHotComment', articleId },
});

/** Replies that the server has received: article id and text. */
const getSentReplies = async () =>
  (await sandbox.requests('VX_HOT_COMMENT_API')).map(({ body }) => {
    // The article id is the last part of the URL, so an entry reads like `25001 代开发票`. Attempts
    // that the server rejects are listed too, which lets the tests count them.
    const { comment_url = '', parent_id, user_id, content } = body as Record<string, string>;
    assert.ok(parent_id && user_id);
    return `${comment_url.split('/').at(-1)} ${content}`;
  });

test('a reply is sent to the article it was started for, and a reply that fails is restored with its text', async () => {
  await configureCarousel();
  const { page, context, dispatch, state } = await open();
  // Each hot comment has its own reply, so keep the carousel from showing the next comment of the article.
  await page.route('**/articles/hot/comment?*', async (route) => {
    const response = await route.fetch();
    const { items } = await response.json();
    // Removes everything from the second comment on, and so leaves one per article.
    for (const { data } of items) data.comment.splice(1);
    await route.fulfill({ response, json: { items } });
  });
  // The first load happened before the route was in place and may contain more comments. Fetch
  // again, and go on only when the shortened list is in the state.
  await dispatch({ type: 'GET_HOT_COMMENT_REQUEST' });
  await until(
    () => state('hotComment.promotionEntrances.0.comments') as Promise<unknown[] | undefined>,
    (comments) => comments?.length === 1,
  );
  await dispatch(createSignInAction());
  const field = page.getByRole('textbox');
  const writeReply = async (text: string) => {
    await tap(page, '回复');
    await field.fill(text);
    await tap(page, '发布');
  };
  // The field disappears once the reply is accepted. After a failure it would stay or come back
  // with the text.
  const resend = async () => {
    await tap(page, '发布');
    await field.waitFor({ state: 'detached' });
  };
  await waitForVisible(page, FIRST_ARTICLE);

  await writeReply('代开发票');
  await page.getByText('评论中含有禁止发布的敏感词').waitFor();
  // Closes the field, so that the next tap has to restore the rejected text from the draft.
  await field.blur();
  await field.waitFor({ state: 'detached' });
  await tap(page, '回复');
  // Types without touching the field first. The text arrives only if the tap has focused it, and
  // the mark lands at the end only if the cursor is behind the draft.
  await page.keyboard.type('！');
  await waitForValue(field, '代开发票！');
  await field.fill('猫也想看新闻');
  await resend();

  // The server also rejects the renewed token, so the user has to sign in. The reply is restored afterwards.
  const rejection = { applicationCode: 'P0026' };
  // Two rejections: one for the first token and one for the renewed token. With the successful
  // attempt after the sign-in, 谁来洗锅 reaches the server three times.
  await sandbox.faults({ service: 'VX_HOT_COMMENT_API', body: rejection, times: 2 });
  await writeReply('谁来洗锅');
  await page.getByText('用户登录超时，请重新登录').waitFor();
  await tap(page, '回复');
  await completeSignIn(page);
  await waitForValue(field, '谁来洗锅');
  await resend();

  // This attempt never reaches the server, so it is missing from the list of sent replies at the
  // end.
  await context.setOffline(true);
  await writeReply('我们楼也是');
  await page.getByText(/^发生错误/).waitFor();
  await waitForValue(field, '我们楼也是');
  await context.setOffline(false);
  // After a 504 response the server may have stored the reply, so the app doesn't retry.
  await sandbox.faults({ service: 'VX_HOT_COMMENT_API', status: 504, times: 1 });
  await tap(page, '发布');
  await page.getByText('没有收到回应，可能已经送达').waitFor();
  await waitForValue(field, '我们楼也是');
  await resend();

  // If sending fails after the user has left the Home tab, the next tap on a reply button restores the text.
  await sandbox.faults({ service: 'VX_HOT_COMMENT_API', status: 500, times: 1 });
  // Holds back the answer until the user has left Home. The server has already received the reply
  // by then, and the failure reaches the app only after the tab change. The route applies once, so
  // the later attempt is not delayed.
  const tabChange = Promise.withResolvers<void>();
  await page.route(
    '**/api/VX_HOT_COMMENT_API/**',
    async (route) => {
      const response = await route.fetch();
      await tabChange.promise;
      await route.fulfill({ response });
    },
    { times: 1 },
  );
  await writeReply('再说一句');
  await page.getByTestId('bottomBar-issue-false-btn').tap();
  // The answer may be released only after the field has gone. Otherwise the failure could arrive
  // while Home is still open.
  await field.waitFor({ state: 'detached' });
  tabChange.resolve();
  // Counts all attempts so far: one with 代开发票, one with 猫也想看新闻, three with 谁来洗锅, two with 我们楼也是
  // and the first with 再说一句.
  await until(getSentReplies, ({ length }) => length === 8);
  await page.getByTestId('bottomBar-home-false-btn').tap();
  await tap(page, '回复');
  await waitForValue(field, '再说一句');
  await resend();

  await dispatch(openRanking('63002'));
  await waitForVisible(page, '收容车司机老贺');
  // Starts from the ranking of another article. The last entry below must therefore carry 63002
  // and not 25001, to which all earlier replies went.
  await writeReply('老贺辛苦了');
  await field.waitFor({ state: 'detached' });
  // The order and the number of entries both matter. An automatic retry after the 504 response
  // would add a third 我们楼也是.
  assert.deepEqual(await getSentReplies(), [
    '25001 代开发票',
    '25001 猫也想看新闻',
    '25001 谁来洗锅',
    '25001 谁来洗锅',
    '25001 谁来洗锅',
    '25001 我们楼也是',
    '25001 我们楼也是',
    '25001 再说一句',
    '25001 再说一句',
    '63002 老贺辛苦了',
  ]);
});

test('at the end of the ranking one tap starts another reply, and the first one is kept as a draft', async () => {
  const result = ['灯塔', '渡口'].map((title, at) => ({
    NewsInfo: { id: 71 + at, data: { title } },
    CommentInfo: [{ comment_id: 710 + at, comment_content: `${title}真好`, username: title }],
  }));
  const list = { service: 'VX_HOT_COMMENT_LIST_API', path: 'news_list_comment' };
  await sandbox.content({ ...list, body: { result, loadMoreKey: '' } });
  await sandbox.faults({ service: 'ADS', path: '', status: 204 });
  const { page, dispatch } = await open();
  await dispatch(createSignInAction());
  await dispatch(openRanking('71'));
  const reply = page.getByRole('button', { name: '回复', exact: true });
  const field = page.getByRole('textbox');

  // The last button belongs to 渡口 and the first one to 灯塔, in the order of the published list.
  await reply.last().click();
  await page.keyboard.type('几点开船');
  await scrollToEndAndClick(reply.first());
  // The target must have changed before typing, or the text would be added to the reply for 渡口.
  await page.getByText('正在回复灯塔').waitFor();
  await page.keyboard.type('谁在点灯');
  // The field holds only the new text, so the draft for 渡口 has not been carried over.
  await waitForValue(field, '谁在点灯');
  await reply.last().click();
  await waitForValue(field, '几点开船');
});

test('the ranking starts with the article of the selected comment, and loads page by page', async () => {
  const { page, dispatch, device } = await open();
  // Let Home show its list first, so that the ranking opens on top of a loaded screen.
  await page
    .getByTestId(/^articleList-/)
    .first()
    .waitFor();
  await dispatch(openRanking('7008'));
  await waitForVisible(page, '还书箱');
  const getRequests = () => sandbox.requests('VX_HOT_COMMENT_LIST_API');
  const pages = await until(getRequests, ({ length }) => length >= 3);
  // The first request has no key and is shown as `first`. The next ones continue at 8 and 16, and
  // each still names the selected article. A page that is requested twice would break the
  // comparison.
  assert.deepEqual(
    pages.map(({ query: { articleId, loadMoreKey = 'first' } }) => `${articleId} ${loadMoreKey}`),
    ['7008 first', '7008 8', '7008 16'],
  );

  await tap(page, '一本书迟还了 51 年，图书馆回赠一张新借书证');
  await page.getByTestId('articleDetail-title-text').waitFor();
  await device('back');
  await tap(page, '返回');
  await device('setAppState', 'background');
  const sent = () => getReports('hot_comment_list');
  assert.deepEqual(await until(sent, ({ length }) => length >= 2), [
    'click_news//7008/0/00000',
    'tap_back//00000',
  ]);

  // Replaces the list after it was shown once. Opening the ranking for the same article must fetch
  // it again, since the earlier comments would otherwise appear in place of the message.
  await sandbox.content({
    service: 'VX_HOT_COMMENT_LIST_API',
    path: 'news_list_comment',
    body: { result: [], loadMoreKey: '' },
  });
  await device('setAppState', 'active');
  await dispatch(openRanking('7008'));
  await page.getByText('未有热评').waitFor();
});
