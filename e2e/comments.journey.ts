/*
 * Checks the comments of articles and photo stories: reading page by page, posting, replying,
 * liking, reporting and keeping drafts. It covers bad connections, rejected requests, sign-ins in
 * the middle of an action, swipes to other articles and restarts of the app. The tests tap the
 * page or dispatch app actions, then compare what the screen shows, what the app's state holds
 * and, through `getRequests`, what the comment server received. Where the order of events matters,
 * `sandbox.hold` keeps a response back while the user does something else, and the function that
 * it returns lets the response through.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { setUpBrowserTests, until } from './app.ts';
import { isInViewport } from './isInViewport.ts';
import { completeSignIn, createSignInAction } from './signIn.ts';
import { swipe } from './swipe.ts';
import { waitForValue } from './waitForValue.ts';

const { open, sandbox } = setUpBrowserTests();

const COMMENTS = 'COMMENT_API';
/** An article with 44 comments and replies. */
const LONG = '1001';
/**
 * An article without comments, so the first one that a test posts brings the count to 1.
 */
const EMPTY = '7001';
/** A photo story. */
const STORY = '22002';

const openAtComments = (articleId: string) => ({
  type: 'Navigation/NAVIGATE',
  routeName: 'ArticleDetail',
  params: { articleId, isSingleArticle: true, isScrollToCommentSection: true },
});

/** For tests that scroll. `openAtComments` may scroll back to the comments until they have loaded. */
const openAtTop = (articleId: string) => {
  // Takes the action apart and rebuilds it, so both variants differ in the scroll flag and in
  // nothing else.
  const { params, ...action } = openAtComments(articleId);
  return { ...action, params: { ...params, isScrollToCommentSection: false } };
};

const commentPost = { service: COMMENTS, containing: 'insert_comment_info' };

/** Requests for this operation that the comment server has received. */
const getRequests = async (operation: string) =>
  (await sandbox.requests(COMMENTS)).flatMap(({ body }) => {
    // The operation is named in the form's `do` field. `flatMap` drops the empty array that other
    // operations return, so the result contains the matching forms in the order of the requests.
    const form = body as Record<string, string>;
    return form.do === operation ? [form] : [];
  });

// Covered screens stay mounted, so the elements of the focused screen are the last ones.
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const commentButton = (page: Page) =>
  page.getByTestId('articleDetail-actionBar-comment-button').last();
const commentField = (page: Page) => page.getByRole('textbox').last();
const sendButton = (page: Page) => button(page, '发布').last();
const exactText = (page: Page, text: string) => page.getByText(text, { exact: true });
/**
 * The number is part of the matched text, so waiting for this element also waits until the count
 * has exactly this value.
 */
const commentCount = (page: Page, number: number) => exactText(page, `评论 (${number})`).last();

/** Opens an article, at its comments unless another action is given. */
async function openArticle(articleId: string, isMember = true, action = openAtComments(articleId)) {
  const app = await open();
  // Sign in before navigating, so that the article's comments are loaded for the member from the
  // start.
  if (isMember) await app.dispatch(createSignInAction());
  // Wait until the app has loaded the report reasons. Otherwise a fault that the test sets could affect this request.
  await until(() => app.state('report.reportCommentTypes.0'), Boolean);
  await app.dispatch(action);
  await commentButton(app.page).waitFor();
  return app;
}

/** Taps the comment button, which also scrolls to the comments, and enters a text. */
async function writeComment(page: Page, text: string) {
  await commentButton(page).tap();
  await commentField(page).fill(text);
}

test('a guest reads all comments of an article, and the requests contain no user id', async () => {
  const { page } = await openArticle(LONG, false, openAtTop(LONG));
  const more = button(page, '查看更多评论');
  const scrollDown = async () => {
    await page.mouse.move(195, 400);
    await page.mouse.wheel(0, 500);
  };
  const olderRepliesButton = button(page, '载入更多回复...');
  const firstReply = exactText(page, '请问站台边的厕所修好了吗？我妈想坐，就担心这个。');
  const fifthReply = exactText(page, '九个人里居然能遇到本人，这条评论我截图了。');
  // The list renders more while it scrolls, so the button may not exist yet. Scroll in small steps
  // and look again after each one.
  await until(async () => {
    await scrollDown();
    return olderRepliesButton.isVisible();
  }, Boolean);
  // Older replies are added from the newest to the oldest. The first tap brings the fifth reply
  // but not yet the first one, which needs a second tap.
  assert.equal(await fifthReply.count(), 0);
  await olderRepliesButton.tap();
  await fifthReply.waitFor();
  assert.equal(await firstReply.count(), 0);
  await olderRepliesButton.tap();
  await firstReply.waitFor();

  await until(async () => {
    await scrollDown();
    // Find and click the button in one step: the scrolling list could remove it before a tap.
    await more.evaluateAll(([shown]) => shown instanceof HTMLElement && shown.click());
    return exactText(page, '沙发。读完了，真好。').isVisible();
  }, Boolean);
  // `sum` is the page size that the app asks for: 3 for the first page, then 10 for each further
  // one. A page that was loaded twice would show up as an additional entry.
  const pages = await getRequests('get_article_comment_info');
  assert.deepEqual(
    pages.map(({ sum }) => sum),
    ['3', '10', '10', '10'],
  );
  // Checks that the field is absent. An empty `user_id` would fail here too.
  assert.ok(pages.every((form) => !('user_id' in form)));
});

test('comments that load before the app config move to the URL that the config sets, and so do new comments', async () => {
  // The fault must be set before the app opens, so that the comments load without the config that
  // determines their URL.
  await sandbox.faults({ service: 'FIREBASE', status: 503 });
  const { page, dispatch } = await open();
  await dispatch(createSignInAction());
  await dispatch(openAtComments(LONG));
  await commentCount(page, 44).waitFor();

  await sandbox.reset();
  await dispatch({ type: 'LOAD_ALL_REMOTE_CONFIG' });
  const address = 'https://www.vornix.localhost/article/1001';
  // The list also contains the request that was sent before the config arrived, with its earlier
  // key. So look for the new address among the keys instead of expecting it to be the only one.
  await until(
    async () => (await getRequests('get_article_comment_info')).map(({ key }) => key),
    (keys) => keys.includes(address),
  );
  await writeComment(page, '下周就去坐');
  await sendButton(page).tap();
  await commentCount(page, 45).waitFor();
  const [sent] = await getRequests('insert_comment_info');
  assert.equal(sent?.comment_url, address);
});

test('a long list of comments keeps its pages when the headline is corrected, and when the connection fails while a page loads', async () => {
  const { page, context, dispatch, state } = await openArticle(LONG, false, openAtTop(LONG));
  // The list of ids doesn't exist until the first page has arrived, hence the `?.`: an undefined
  // list simply means that the wait goes on.
  const waitForComments = (number: number) =>
    until(
      () => state(`comments.articleComments.${LONG}.commentIds`) as Promise<string[]>,
      (ids) => ids?.length === number,
    );
  const loadNextPage = () =>
    until(async () => {
      await page.mouse.move(195, 400);
      await page.mouse.wheel(0, 500);
      // `evaluateAll` also runs if there is no such button. `more` is then undefined, the result
      // is false, and the loop scrolls on. If the button exists, it is found and clicked in one
      // step, before the list can remove it.
      return button(page, '查看更多评论').evaluateAll(([more]) => {
        if (more instanceof HTMLElement) more.click();
        return more !== undefined;
      });
    }, Boolean);
  // Wait for each page before asking for the next: 3 comments, then 13, then 23.
  for (const number of [3, 13]) {
    await waitForComments(number);
    await loadNextPage();
  }
  await waitForComments(23);

  // Passes the request on to the server and changes just the title in its response, so the article
  // that arrives again differs from the loaded one in its headline alone.
  await page.route('**/articles/1001?*', async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, json: { ...(await response.json()), title: '更正' } });
  });
  await dispatch({ type: 'ARTICLE_REQUEST', articleId: LONG });
  await until(
    () => state(`article.${LONG}.detail.title`),
    (title) => title === '更正',
  );

  const service = new RegExp(COMMENTS);
  // Aborting makes the connection itself fail, unlike a fault in the sandbox, which answers with
  // an error status. The aborted requests don't reach the sandbox, so they don't appear in the
  // page sizes below.
  await context.route(service, (route) => route.abort());
  await loadNextPage();
  await page
    .getByText(/^发生错误/)
    .last()
    .waitFor();
  await context.unroute(service);
  // The test neither taps nor scrolls after the connection is back, so the app has to load the
  // page by itself. The last page has four comments: 3 + 10 + 10 + 4 = 27.
  await waitForComments(27);
  const pages = await getRequests('get_article_comment_info');
  assert.deepEqual(
    pages.map(({ sum }) => sum),
    ['3', '10', '10', '10'],
  );
});

test('a signed-out user signs in, and continues with the comment, the reply or the report', async () => {
  const { page, dispatch } = await openArticle(LONG, false);
  // The placeholder of the focused element tells which task the user has returned to: a comment, a
  // reply or a report. It also proves that the field has the focus and is ready for typing.
  const waitForPlaceholder = (placeholder: string) =>
    page.waitForFunction(
      (wanted) => document.activeElement?.getAttribute('placeholder') === wanted,
      placeholder,
    );
  await commentButton(page).tap();
  await completeSignIn(page);
  await waitForPlaceholder('发表评论...');

  await dispatch({ type: 'AUTH_LOGOUT' });
  await button(page, '回复').first().tap();
  await completeSignIn(page);
  await waitForPlaceholder('发表回复...');
  await exactText(page, '正在回复青杠坪赶场人').waitFor();

  // Sign out again before each part, as the sign-in of the previous part would otherwise still be
  // valid and no sign-in screen would appear.
  await dispatch({ type: 'AUTH_LOGOUT' });
  await button(page, '举报').first().tap();
  await completeSignIn(page);
  await page.getByText('人身攻击').tap();
  await waitForPlaceholder('举报原因... (可留空)');
});

test('a comment and a reply appear in their places, and each is sent once', async () => {
  const { page } = await openArticle(EMPTY);
  await writeComment(page, '摸过的人\n都说好');
  await sendButton(page).tap();
  await commentCount(page, 1).waitFor();
  await waitForValue(commentField(page), '');

  await button(page, '回复').click();
  await commentField(page).fill('我也想去');
  // Holds the response, so that the state in between can be checked: the button is disabled
  // against a second tap, and the line that names the recipient is still there.
  const release = await sandbox.hold({ service: COMMENTS });
  await sendButton(page).click();
  await until(() => sendButton(page).isDisabled(), Boolean);
  await exactText(page, '正在回复海风').waitFor();
  await release();
  await commentCount(page, 2).waitFor();
  await exactText(page, '我也想去').waitFor();
  // Users can't report their own comments.
  assert.equal(await button(page, '举报').count(), 0);
  const sent = await getRequests('insert_comment_info');
  // A `parent_id` of 0 marks a comment on the article itself, and another value marks a reply. The
  // line break in the first text must arrive unchanged.
  assert.deepEqual(
    sent.map(({ content, parent_id }) => [content, parent_id === '0']),
    [
      ['摸过的人\n都说好', true],
      ['我也想去', false],
    ],
  );
});

test('a comment that is rejected or fails stays in the field, and is not sent twice', async () => {
  const { page, device } = await openArticle(EMPTY);
  const countPosts = async () => (await getRequests('insert_comment_info')).length;
  const waitForText = async (text: string) => {
    // The user can try again at once only if all three hold: the field has the focus, the button
    // is enabled and the text is still there. The enabled button also shows that the previous
    // attempt is over, so the next one can't overlap with it.
    await page.waitForFunction(() => document.activeElement instanceof HTMLTextAreaElement);
    await until(() => sendButton(page).isEnabled(), Boolean);
    await waitForValue(commentField(page), text);
  };
  await writeComment(page, '代开发票');
  await sendButton(page).tap();
  await exactText(page, '评论中含有禁止发布的敏感词').last().waitFor();
  await waitForText('代开发票');
  assert.equal(await countPosts(), 1);

  await commentField(page).fill('手比眼睛先发现');
  // A 500 is tried six times. A 504 is tried once, because the server may have accepted the
  // comment and a repetition could post it twice. `times` equals the number of attempts, so each
  // fault is used up by its own round. One post was sent before, so the totals are 1 + 6 = 7 and 7
  // + 1 = 8.
  for (const [status, more] of [
    [500, 6],
    [504, 1],
  ] as const) {
    const before = await countPosts();
    await sandbox.faults({ service: COMMENTS, status, times: more });
    await sendButton(page).tap();
    await until(countPosts, (all) => all === before + more);
    await waitForText('手比眼睛先发现');
  }

  const before = await countPosts();
  await device('setNetwork', { isConnected: false });
  // Offline, the comment waits and the button stays disabled. When the network returns, the
  // waiting comment goes out without another tap, and exactly one request is added.
  await sendButton(page).tap();
  await until(() => sendButton(page).isDisabled(), Boolean);
  await device('setNetwork', { isConnected: true });
  await commentCount(page, 1).waitFor();
  assert.equal(await countPosts(), before + 1);
});

test('a comment that is rejected after the user has opened another article is restored in its own article', async () => {
  const { page, dispatch, device, waitForScreen } = await openArticle(EMPTY);
  // The server's rejection is prepared now but delivered on `release`, when the other article is
  // open and has a draft of its own.
  const release = await sandbox.hold({ ...commentPost, body: { applicationCode: 'P0004' } });
  await writeComment(page, '先托底，再闭眼');
  await sendButton(page).tap();
  await dispatch(openAtComments(LONG));
  await exactText(page, '停运十二年的川西小站重开，首趟列车只载了九名乘客').last().waitFor();
  await writeComment(page, '在路上');
  await release();
  await page.getByText('发布过于频密，请稍后再试').last().waitFor();
  // The late rejection shows its message here, but it must neither replace this article's text nor
  // lock its button.
  await waitForValue(commentField(page), '在路上');
  assert.equal(await sendButton(page).isEnabled(), true);

  await device('back');
  const waitForDraft = async () => {
    await commentButton(page).tap();
    // Reads the focused field, so one check proves both that the tap went to this article's field
    // and that the field contains the draft.
    await page.waitForFunction(() => {
      const { activeElement: commentField } = document;
      return commentField instanceof HTMLTextAreaElement && commentField.value === '先托底，再闭眼';
    });
  };
  await waitForDraft();

  // The draft is still there when the user leaves the article and opens it again.
  await page.getByRole('button', { name: '返回' }).last().tap();
  await waitForScreen('Tabbar1');
  await dispatch(openAtComments(EMPTY));
  await waitForDraft();
});

test('a comment that is posted after the user has swiped to the next article appears only in its own article', async () => {
  const { page, dispatch, state } = await open();
  await dispatch(createSignInAction());
  await page.getByText('停运十二年的川西小站重开').first().tap();
  await commentCount(page, 44).waitFor({ state: 'attached' });
  await writeComment(page, '下周就去坐');
  // The test swipes on this comment to open the next article, so wait until the app has scrolled to the comment.
  await until(() => isInViewport(exactText(page, '青杠坪赶场人')), Boolean);
  const release = await sandbox.hold(commentPost);
  await sendButton(page).tap();
  await swipe(exactText(page, '青杠坪赶场人'), { x: -290 });
  const nextArticle = page.getByText('十二公里，一座城市的海岸线');
  await until(() => isInViewport(nextArticle), Boolean);
  await release();
  // The count in the state shows that the post has been processed. Only then is it meaningful to
  // check that the next article is still in view and that its field is empty.
  await until(
    () => state('comments.articleComments.1001.count'),
    (all) => all === 45,
  );
  assert.equal(await isInViewport(nextArticle), true);
  await commentButton(page).waitFor();
  await waitForValue(commentField(page), '');
  await swipe(nextArticle, { x: 290 });
  await exactText(page, '下周就去坐').waitFor();
});

test('a photo story has comments below it, also one that is posted after the user has swiped to another article', async () => {
  const { page, dispatch, device, waitForScreen, state } = await open();
  // Remove the text from the photo story, as some photo stories have none.
  await page.route(`**/articles/${STORY}?*`, async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, json: { ...(await response.json()), blocks: undefined } });
  });
  await page.getByText('停运十二年的川西小站重开').first().waitFor();
  await dispatch(createSignInAction());
  // `listParams` opens the story as part of the homepage's list, which gives it neighbours to
  // swipe to.
  await dispatch({
    type: 'Navigation/NAVIGATE',
    routeName: 'ArticleDetail',
    params: { articleId: STORY, listParams: { listType: 'recommend', categoryId: 'homepage' } },
  });
  // The story opens in its photo viewer first. Going back from there leads to the article screen,
  // which has the comments below the photos.
  await waitForScreen('PhotoStoryV2');
  await device('back');
  await waitForScreen('ArticleDetail');
  // `until` returns the value that passed the check, so the story's own count is the starting
  // point, and the test expects one more than that after the post.
  const all = Number(await until(() => state(`comments.articleComments.${STORY}.count`), Boolean));
  await commentCount(page, all).waitFor();
  await writeComment(page, '十一月去过，一整天没见太阳');
  await until(() => isInViewport(commentCount(page, all)), Boolean);
  const release = await sandbox.hold(commentPost);
  await sendButton(page).tap();
  await swipe(commentCount(page, all), { x: 290 });
  const otherArticle = page.getByText('马拉松最后一名').last();
  await until(() => isInViewport(otherArticle), Boolean);
  await release();
  await until(
    () => state(`comments.articleComments.${STORY}.count`),
    (now) => now === all + 1,
  );
  await swipe(otherArticle, { x: -290 });
  await until(() => isInViewport(exactText(page, '十一月去过，一整天没见太阳')), Boolean);
});

test('a draft is restored in its own article after each kind of navigation, and after the OS has killed the app', async () => {
  const { page, dispatch, waitForScreen } = await open();
  await dispatch(createSignInAction());
  const listItem = page.getByText('停运十二年的川西小站重开').first();
  // Checks the text twice, before and after the tap, because opening the field must not replace or
  // clear the draft.
  const expectDraft = async (draft = '下周就去') => {
    await waitForValue(commentField(page), draft);
    await commentButton(page).tap();
    await waitForValue(commentField(page), draft);
  };
  await listItem.tap();
  await commentCount(page, 44).waitFor({ state: 'attached' });
  await writeComment(page, '下周');
  // Tapping elsewhere leaves the field. Opening it again must put the cursor behind the existing
  // text, so that 下周 and 就去 join to 下周就去.
  await exactText(page, '青杠坪赶场人').tap();
  await commentButton(page).tap();
  await page.keyboard.type('就去');

  await swipe(exactText(page, '青杠坪赶场人'), { x: -290 });
  await page.getByText('十二公里，一座城市的海岸线').last().waitFor();
  // The draft belongs to the first article, so the field of the neighbouring one must be empty
  // even when it is opened.
  await commentButton(page).tap();
  await page.waitForFunction(() => document.activeElement instanceof HTMLTextAreaElement);
  await waitForValue(commentField(page), '');
  await swipe(page.getByText('周六从东头跑到西头').last(), { x: 290 });
  await expectDraft();

  await page.getByRole('button', { name: '返回' }).last().tap();
  await waitForScreen('Tabbar1');
  await listItem.tap();
  await expectDraft();

  const getStoredDrafts = () => page.evaluate(() => localStorage.getItem('slice:drafts'));
  const before = await getStoredDrafts();
  await page.keyboard.type('坐');
  // Wait until the stored drafts have changed. A reload before that would lose the last character,
  // and the test would fail for a reason that has nothing to do with restoring.
  await until(getStoredDrafts, (now) => now !== before);
  await page.reload();
  await listItem.tap();
  await expectDraft('下周就去坐');
});

test('a comment that was being sent when the OS killed the app is restored as a draft, and only sent when the user taps Send', async () => {
  const { page, dispatch, device, state } = await openArticle(EMPTY);
  const countPosts = async () => (await getRequests('insert_comment_info')).length;
  const restart = async () => {
    // Reloading stands in for the OS killing the app, so the draft must already be in the storage
    // at that moment.
    const isStored = () => page.evaluate(() => 'slice:drafts' in localStorage);
    await until(isStored, Boolean);
    await page.reload();
    await dispatch(openAtComments(EMPTY));
    await waitForValue(commentField(page), '手比眼睛先发现');
  };
  await device('setNetwork', { isConnected: false });
  await writeComment(page, '手比眼睛先发现');
  await sendButton(page).tap();
  await until(() => sendButton(page).isDisabled(), Boolean);
  // Restart twice: a restored draft must also survive the next restart, even if the user doesn't edit it.
  for (const _ of ['sent', 'seen']) {
    await restart();
    await commentButton(page).tap();
    await waitForValue(commentField(page), '手比眼睛先发现');
  }
  // The device is online again after the reload, as the tap below gets through without another
  // `setNetwork`. Zero posts therefore means that the app didn't send the waiting comment on its
  // own.
  assert.equal(await countPosts(), 0);
  await sendButton(page).tap();
  await commentCount(page, 1).waitFor();
  // Once the comment is posted, its draft must be gone, or it would return as an unsent text at
  // the next start.
  assert.deepEqual(await state('drafts'), {});
});

test('if the server rejects one of two likes, only that like is reverted', async () => {
  const { page } = await openArticle(LONG);
  const like = (likes: number) => button(page, `赞 ${likes}`);
  await like(173).waitFor();
  // The rejection applies once. It has to hit the first like, so the test waits until that request
  // has arrived before it taps the second one.
  const rejection = { service: COMMENTS, body: { applicationCode: 'P0009' }, times: 1 };
  const release = await sandbox.hold(rejection);
  await like(286).tap();
  await until(
    async () => (await getRequests('support_comment_info')).length,
    (one) => one === 1,
  );
  await like(173).tap();
  await like(174).waitFor();
  await release();
  await exactText(page, '用户被列入黑名单，无法操作').last().waitFor();
  // The rejected like goes back to 286, while the other one keeps its 174. Tapping that one again
  // takes it back to 173 and sends the opposite request.
  await like(286).waitFor();
  await like(174).tap();
  await like(173).waitFor();
  await until(
    async () => (await getRequests('unsupport_comment_info')).length,
    (one) => one === 1,
  );
});

test('after signing out and in again the user still has the like, and it is counted once', async () => {
  const { page, dispatch } = await openArticle(LONG);
  // `pressed` distinguishes the user's own like from the likes of others, which the number alone
  // can't show.
  const like = (likes: number, isOwn: boolean) =>
    page.getByRole('button', { name: `赞 ${likes}`, exact: true, pressed: isOwn });
  await like(173, false).tap();
  await until(
    async () => (await getRequests('support_comment_info')).length,
    (one) => one === 1,
  );
  await dispatch({ type: 'AUTH_LOGOUT' });
  // Signed out, the number stays at 174 because the server has counted the like, but the button is
  // no longer pressed. After the sign-in it is pressed again at 174, and not at 175.
  await like(174, false).waitFor();
  await dispatch(createSignInAction());
  await like(174, true).tap();
  await like(173, false).waitFor();
});

const countReasonRequests = async () => (await getRequests('get_report_category')).length;

test('if the reasons for a report fail to load, the next tap loads them', async () => {
  const { page, dispatch } = await openArticle(LONG);
  const report = button(page, '举报').first();
  await report.waitFor();
  // Empties the list that was loaded at launch, so that the next tap has to request the reasons
  // again.
  await dispatch({ type: 'GET_REPORT_COMMENT_TYPES_SUCCESS', reportCommentTypes: [] });
  await sandbox.faults({ service: COMMENTS, status: 500, times: 6 });
  await report.tap();
  // One request from the launch plus six failed attempts make seven. The fault is then used up, so
  // the second tap succeeds.
  await until(countReasonRequests, (all) => all === 7);
  await exactText(page, '发生错误，请重试').last().waitFor();
  await report.tap();
  await exactText(page, '垃圾广告').waitFor();
});

test('a list of report reasons that is longer than the screen starts with the first one', async () => {
  const { page, dispatch } = await openArticle(LONG);
  const reportCommentTypes = Array.from({ length: 20 }, (_, at) => ({
    id: String(at),
    title: `理由${at + 1}`,
  }));
  await dispatch({ type: 'GET_REPORT_COMMENT_TYPES_SUCCESS', reportCommentTypes });
  await button(page, '举报').first().tap();
  // Finding the first reason in the DOM isn't enough: a list that opened scrolled to its middle or
  // end would contain it too.
  await until(() => isInViewport(exactText(page, '理由1')), Boolean);
  await exactText(page, '理由20').tap();
  await page.getByText(/^正在举报/).waitFor();
});

test('users report comments of others with and without a description, and the reasons are cached', async () => {
  const { page, dispatch } = await openArticle(LONG);
  const report = async (reason: string, details: string) => {
    await button(page, '举报').first().tap();
    await exactText(page, reason).tap();
    // The helper reports whichever comment comes first in the list, so it accepts either of the
    // two authors.
    await page
      .getByText('正在举报慢车爱好者的评论')
      .or(page.getByText('正在举报青杠坪赶场人的评论'))
      .waitFor();
    await commentField(page).fill(details);
    // The same label is on the buttons in the list and on the one that sends the report. The last
    // match is the one that sends.
    await button(page, '举报').last().tap();
  };
  await report('垃圾广告', '');
  await exactText(page, '您的举报已经发送').last().waitFor();

  await until(countReasonRequests, (all) => all === 1);
  await page.reload();
  await dispatch(openAtComments(LONG));
  await report('人身攻击', '骂人了');
  await exactText(page, '你已经作出举报，不能重复举报').last().waitFor();
  // The server refuses the second report, so the description has to stay in the field.
  await waitForValue(commentField(page), '骂人了');
  const sent = await getRequests('report_comment_info');
  // Without a description the app sends the title of the reason as the content. With one it sends
  // the description instead.
  assert.deepEqual(
    sent.map((form) => form.report_content),
    ['垃圾广告', '骂人了'],
  );
  // Still the single request from before the reload, so the second report took its reasons from
  // the cache.
  assert.equal(await countReasonRequests(), 1);
});

test('if the server also rejects a renewed token, the user is signed out, and the reply is restored after the next sign-in', async () => {
  const { page, state } = await openArticle(LONG);
  // The first rejection makes the app renew its token, and the second one hits the renewed token.
  // After these two the fault is used up, so the reply goes through at the end.
  await sandbox.faults({ service: COMMENTS, body: { applicationCode: 'P0026' }, times: 2 });
  await button(page, '回复').first().tap();
  await commentField(page).fill('左撇子工匠');
  await sendButton(page).tap();
  await exactText(page, '用户登录超时，请重新登录').last().waitFor();
  assert.equal(await state('auth.authorization'), null);
  await commentButton(page).tap();
  await completeSignIn(page);
  await waitForValue(commentField(page), '左撇子工匠');
  // The restored draft includes its target. Without this check the text could come back as an
  // ordinary comment on the article.
  await exactText(page, '正在回复青杠坪赶场人').waitFor();
  await sendButton(page).tap();
  await commentCount(page, 45).waitFor();
});
