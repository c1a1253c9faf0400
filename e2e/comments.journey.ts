import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { journey, until } from './app.ts';
import { isInViewport } from './isInViewport.ts';
import { completeSignIn, signInAction } from './signIn.ts';
import { swipe } from './swipe.ts';

const { open, sandbox } = journey();

const COMMENTS = 'COMMENT_API';
/** Forty-four comments and replies. */
const LONG = '1001';
const EMPTY = '7001';
/** Told in pictures. */
const STORY = '22002';

const article = (articleId: string) => ({
  type: 'Navigation/NAVIGATE',
  routeName: 'ArticleDetail',
  params: { articleId, isSingleArticle: true, isScrollToCommentSection: true },
});

/** He comes for the text: who comes for the comments is called back to the first one while they grow. */
const text = (articleId: string) => {
  const { params, ...move } = article(articleId);
  return { ...move, params: { ...params, isScrollToCommentSection: false } };
};

const commentPost = { service: COMMENTS, containing: 'insert_comment_info' };

/** What the service was asked to do. */
const asked = async (operation: string) =>
  (await sandbox.requests(COMMENTS)).flatMap(({ body }) => {
    const form = body as Record<string, string>;
    return form.do === operation ? [form] : [];
  });

// The screens below are still there: what the reader sees stands last.
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const comment = (page: Page) => page.getByTestId('articleDetail-actionBar-comment-button').last();
const field = (page: Page) => page.getByRole('textbox').last();
const send = (page: Page) => button(page, '发布').last();
const says = (page: Page, text: string) => page.getByText(text, { exact: true });
const count = (page: Page, number: number) => says(page, `评论 (${number})`).last();

/** A reader who comes for the comments. */
async function read(articleId: string, isMember = true, move = article(articleId)) {
  const app = await open();
  if (isMember) await app.dispatch(signInAction());
  // The start asks the service for these: faults that follow are for the reader's own requests. They come after
  // the settings, which would have the thread asked for anew.
  await until(() => app.state('report.reportCommentTypes.0'), Boolean);
  await app.dispatch(move);
  await comment(app.page).waitFor();
  return app;
}

/** Presses on the comment button, which also brings the thread into sight. */
async function write(page: Page, text: string) {
  await comment(page).tap();
  await field(page).fill(text);
}

test('a guest reads a thread to its end, and is known to nobody', async () => {
  const { page } = await read(LONG, false, text(LONG));
  const more = button(page, '查看更多评论');
  const down = async () => {
    await page.mouse.move(195, 400);
    await page.mouse.wheel(0, 500);
  };
  const older = button(page, '载入更多回复...');
  const first = says(page, '请问站台边的厕所修好了吗？我妈想坐，就担心这个。');
  const fifth = says(page, '九个人里居然能遇到本人，这条评论我截图了。');
  await until(async () => {
    await down();
    return older.isVisible();
  }, Boolean);
  assert.equal(await fifth.count(), 0);
  await older.tap();
  await fifth.waitFor();
  assert.equal(await first.count(), 0);
  await older.tap();
  await first.waitFor();

  await until(async () => {
    await down();
    // In one step: while the list moves, the button may be gone before a finger is on it.
    await more.evaluateAll(([shown]) => shown instanceof HTMLElement && shown.click());
    return says(page, '沙发。读完了，真好。').isVisible();
  }, Boolean);
  const pages = await asked('get_article_comment_info');
  assert.deepEqual(
    pages.map(({ sum }) => sum),
    ['3', '10', '10', '10'],
  );
  assert.ok(pages.every((form) => !('user_id' in form)));
});

test('a thread that was there before the settings moves to where these say, also for what is written', async () => {
  await sandbox.faults({ service: 'FIREBASE', status: 503 });
  const { page, dispatch } = await open();
  await dispatch(signInAction());
  await dispatch(article(LONG));
  await count(page, 44).waitFor();

  await sandbox.reset();
  await dispatch({ type: 'LOAD_ALL_REMOTE_CONFIG' });
  const address = 'https://www.vornix.localhost/article/1001';
  await until(
    async () => (await asked('get_article_comment_info')).map(({ key }) => key),
    (keys) => keys.includes(address),
  );
  await write(page, '下周就去坐');
  await send(page).tap();
  await count(page, 45).waitFor();
  const [sent] = await asked('insert_comment_info');
  assert.equal(sent?.comment_url, address);
});

test('who is far down in a thread stays there when the headline is corrected, and when a page breaks off in a tunnel', async () => {
  const { page, context, dispatch, state } = await read(LONG, false, text(LONG));
  const comments = (number: number) =>
    until(
      () => state(`comments.articleComments.${LONG}.commentIds`) as Promise<string[]>,
      (ids) => ids?.length === number,
    );
  const readOn = () =>
    until(async () => {
      await page.mouse.move(195, 400);
      await page.mouse.wheel(0, 500);
      return button(page, '查看更多评论').evaluateAll(([more]) => {
        if (more instanceof HTMLElement) more.click();
        return more !== undefined;
      });
    }, Boolean);
  for (const number of [3, 13]) {
    await comments(number);
    await readOn();
  }
  await comments(23);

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
  await context.route(service, (route) => route.abort());
  await readOn();
  await page
    .getByText(/^发生错误/)
    .last()
    .waitFor();
  await context.unroute(service);
  await comments(27);
  const pages = await asked('get_article_comment_info');
  assert.deepEqual(
    pages.map(({ sum }) => sum),
    ['3', '10', '10', '10'],
  );
});

test('who is signed out signs in, and goes on with what he wanted', async () => {
  const { page, dispatch } = await read(LONG, false);
  const isReady = (placeholder: string) =>
    page.waitForFunction(
      (wanted) => document.activeElement?.getAttribute('placeholder') === wanted,
      placeholder,
    );
  await comment(page).tap();
  await completeSignIn(page);
  await isReady('发表评论...');

  await dispatch({ type: 'AUTH_LOGOUT' });
  await button(page, '回复').first().tap();
  await completeSignIn(page);
  await isReady('发表回复...');
  await says(page, '正在回复青杠坪赶场人').waitFor();

  await dispatch({ type: 'AUTH_LOGOUT' });
  await button(page, '举报').first().tap();
  await completeSignIn(page);
  await page.getByText('人身攻击').tap();
  await isReady('举报原因... (可留空)');
});

test('a comment and a reply appear in their places, and each is sent once', async () => {
  const { page } = await read(EMPTY);
  await write(page, '摸过的人\n都说好');
  await send(page).tap();
  await count(page, 1).waitFor();
  assert.equal(await field(page).inputValue(), '');

  await button(page, '回复').click();
  await field(page).fill('我也想去');
  const release = await sandbox.hold({ service: COMMENTS });
  await send(page).click();
  await until(() => send(page).isDisabled(), Boolean);
  assert.equal(await says(page, '正在回复海风').isVisible(), true);
  await release();
  await count(page, 2).waitFor();
  await says(page, '我也想去').waitFor();
  // Users can't report their own comments.
  assert.equal(await button(page, '举报').count(), 0);
  const sent = await asked('insert_comment_info');
  assert.deepEqual(
    sent.map(({ content, parent_id }) => [content, parent_id === '0']),
    [
      ['摸过的人\n都说好', true],
      ['我也想去', false],
    ],
  );
});

test('a text that is not taken is never lost, and is not sent twice', async () => {
  const { page, device } = await read(EMPTY);
  const posts = async () => (await asked('insert_comment_info')).length;
  const back = async (text: string) => {
    await page.waitForFunction(() => document.activeElement instanceof HTMLTextAreaElement);
    await until(() => send(page).isEnabled(), Boolean);
    assert.equal(await field(page).inputValue(), text);
  };
  await write(page, '代开发票');
  await send(page).tap();
  await says(page, '评论中含有禁止发布的敏感词').last().waitFor();
  await back('代开发票');
  assert.equal(await posts(), 1);

  await field(page).fill('手比眼睛先发现');
  for (const [status, more] of [
    [500, 6],
    [504, 1],
  ] as const) {
    const before = await posts();
    await sandbox.faults({ service: COMMENTS, status, times: more });
    await send(page).tap();
    await until(posts, (all) => all === before + more);
    await back('手比眼睛先发现');
  }

  const before = await posts();
  await device('setNetwork', { isConnected: false });
  await send(page).tap();
  await until(() => send(page).isDisabled(), Boolean);
  await device('setNetwork', { isConnected: true });
  await count(page, 1).waitFor();
  assert.equal(await posts(), before + 1);
});

test('a comment that is rejected after the user has opened another article is restored in its own article', async () => {
  const { page, dispatch, device, waitForScreen } = await read(EMPTY);
  const release = await sandbox.hold({ ...commentPost, body: { applicationCode: 'P0004' } });
  await write(page, '先托底，再闭眼');
  await send(page).tap();
  await dispatch(article(LONG));
  await says(page, '停运十二年的川西小站重开，首趟列车只载了九名乘客').last().waitFor();
  await write(page, '在路上');
  await release();
  await page.getByText('发布过于频密，请稍后再试').last().waitFor();
  assert.equal(await field(page).inputValue(), '在路上');
  assert.equal(await send(page).isEnabled(), true);

  await device('back');
  const waitForDraft = async () => {
    await comment(page).tap();
    await page.waitForFunction(() => {
      const { activeElement: field } = document;
      return field instanceof HTMLTextAreaElement && field.value === '先托底，再闭眼';
    });
  };
  await waitForDraft();

  // The draft is still there when the user leaves the article and opens it again.
  await page.getByRole('button', { name: '返回' }).last().tap();
  await waitForScreen('Tabbar1');
  await dispatch(article(EMPTY));
  await waitForDraft();
});

test('a comment that is posted after the user has swiped to the next article appears only in its own article', async () => {
  const { page, dispatch, state } = await open();
  await dispatch(signInAction());
  await page.getByText('停运十二年的川西小站重开').first().tap();
  await count(page, 44).waitFor({ state: 'attached' });
  await write(page, '下周就去坐');
  // The tap on the comment button scrolls to the comments, where the swipe starts.
  await until(() => isInViewport(says(page, '青杠坪赶场人')), Boolean);
  const release = await sandbox.hold(commentPost);
  await send(page).tap();
  await swipe(says(page, '青杠坪赶场人'), { x: -290 });
  const nextArticle = page.getByText('十二公里，一座城市的海岸线');
  await until(() => isInViewport(nextArticle), Boolean);
  await release();
  await until(
    () => state('comments.articleComments.1001.count'),
    (all) => all === 45,
  );
  assert.equal(await isInViewport(nextArticle), true);
  assert.equal(await comment(page).isVisible(), true);
  assert.equal(await field(page).inputValue(), '');
  await swipe(nextArticle, { x: 290 });
  await says(page, '下周就去坐').waitFor();
});

test('a photo story has comments below it, also one that is posted after the user has swiped to another article', async () => {
  const { page, dispatch, device, waitForScreen, state } = await open();
  // Some photo stories have no text.
  await page.route(`**/articles/${STORY}?*`, async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, json: { ...(await response.json()), blocks: undefined } });
  });
  await page.getByText('停运十二年的川西小站重开').first().waitFor();
  await dispatch(signInAction());
  await dispatch({
    type: 'Navigation/NAVIGATE',
    routeName: 'ArticleDetail',
    params: { articleId: STORY, listParams: { listType: 'recommend', categoryId: 'homepage' } },
  });
  await waitForScreen('PhotoStoryV2');
  await device('back');
  await waitForScreen('ArticleDetail');
  const all = Number(await until(() => state(`comments.articleComments.${STORY}.count`), Boolean));
  await count(page, all).waitFor();
  await write(page, '十一月去过，一整天没见太阳');
  await until(() => isInViewport(count(page, all)), Boolean);
  const release = await sandbox.hold(commentPost);
  await send(page).tap();
  await swipe(count(page, all), { x: 290 });
  const otherArticle = page.getByText('马拉松最后一名').last();
  await until(() => isInViewport(otherArticle), Boolean);
  await release();
  await until(
    () => state(`comments.articleComments.${STORY}.count`),
    (now) => now === all + 1,
  );
  await swipe(otherArticle, { x: -290 });
  await until(() => isInViewport(says(page, '十一月去过，一整天没见太阳')), Boolean);
});

test('half a comment waits in the field of its own article, whichever way the reader steps aside, and when the phone ends the app', async () => {
  const { page, dispatch, device, waitForScreen } = await open();
  await dispatch(signInAction());
  const inList = page.getByText('停运十二年的川西小站重开').first();
  const findWords = async (words = '下周就去') => {
    await field(page).and(page.getByPlaceholder(words)).waitFor({ state: 'attached' });
    await comment(page).tap();
    await until(
      () => field(page).inputValue(),
      (text) => text === words,
    );
  };
  await inList.tap();
  await count(page, 44).waitFor({ state: 'attached' });
  await write(page, '下周');
  await says(page, '青杠坪赶场人').tap();
  await comment(page).tap();
  await page.keyboard.type('就去');

  await swipe(says(page, '青杠坪赶场人'), { x: -290 });
  await page.getByText('十二公里，一座城市的海岸线').last().waitFor();
  await comment(page).tap();
  assert.equal(await field(page).inputValue(), '');
  await swipe(page.getByText('周六从东头跑到西头').last(), { x: 290 });
  await findWords();

  await page.getByRole('button', { name: '返回' }).last().tap();
  await waitForScreen('Tabbar1');
  await inList.tap();
  await findWords();

  const stored = () => page.evaluate(() => localStorage.getItem('slice:drafts'));
  const before = await stored();
  await page.keyboard.type('坐');
  await device('setAppState', 'background');
  await until(stored, (now) => now !== before);
  await page.reload();
  await inList.tap();
  await findWords('下周就去坐');
});

test('what was being sent when the phone ended the app stands in its field again, and goes when he says so', async () => {
  const { page, dispatch, device, state } = await read(EMPTY);
  const posts = async () => (await asked('insert_comment_info')).length;
  const restart = async () => {
    const isStored = () => page.evaluate(() => 'slice:drafts' in localStorage);
    await until(isStored, Boolean);
    await page.reload();
    await dispatch(article(EMPTY));
    await field(page).and(page.getByPlaceholder('手比眼睛先发现')).waitFor({ state: 'attached' });
  };
  await device('setNetwork', { isConnected: false });
  await write(page, '手比眼睛先发现');
  await send(page).tap();
  await until(() => send(page).isDisabled(), Boolean);
  // Looking at it is no reason to lose it with the next end.
  for (const _ of ['sent', 'seen']) {
    await restart();
    await comment(page).tap();
    await until(
      () => field(page).inputValue(),
      (text) => text === '手比眼睛先发现',
    );
  }
  assert.equal(await posts(), 0);
  await send(page).tap();
  await count(page, 1).waitFor();
  assert.deepEqual(await state('drafts.entries'), []);
});

test('if the server rejects one of two likes, only that like is reverted', async () => {
  const { page } = await read(LONG);
  const like = (likes: number) => button(page, `赞 ${likes}`);
  await like(173).waitFor();
  const rejection = { service: COMMENTS, body: { applicationCode: 'P0009' }, times: 1 };
  const release = await sandbox.hold(rejection);
  await like(286).tap();
  await until(
    async () => (await asked('support_comment_info')).length,
    (one) => one === 1,
  );
  await like(173).tap();
  await like(174).waitFor();
  await release();
  await says(page, '用户被列入黑名单，无法操作').last().waitFor();
  await like(286).waitFor();
  await like(174).tap();
  await like(173).waitFor();
  await until(
    async () => (await asked('unsupport_comment_info')).length,
    (one) => one === 1,
  );
});

test('who signs out and in again finds his like, counted once', async () => {
  const { page, dispatch } = await read(LONG);
  const like = (likes: number, isOwn: boolean) =>
    page.getByRole('button', { name: `赞 ${likes}`, exact: true, pressed: isOwn });
  await like(173, false).tap();
  await until(
    async () => (await asked('support_comment_info')).length,
    (one) => one === 1,
  );
  await dispatch({ type: 'AUTH_LOGOUT' });
  await like(174, false).waitFor();
  await dispatch(signInAction());
  await like(174, true).tap();
  await like(173, false).waitFor();
});

const typesAsked = async () => (await asked('get_report_category')).length;

test('who finds no reasons for a report finds them with the next press', async () => {
  const { page, dispatch } = await read(LONG);
  const report = button(page, '举报').first();
  await report.waitFor();
  await dispatch({ type: 'GET_REPORT_COMMENT_TYPES_SUCCESS', reportCommentTypes: [] });
  await sandbox.faults({ service: COMMENTS, status: 500, times: 6 });
  await report.tap();
  await until(typesAsked, (all) => all === 7);
  await says(page, '发生错误，请重试').last().waitFor();
  await report.tap();
  await says(page, '垃圾广告').waitFor();
});

test('more reasons than the screen can hold begin with the first one', async () => {
  const { page, dispatch } = await read(LONG);
  const reportCommentTypes = Array.from({ length: 20 }, (_, at) => ({
    id: String(at),
    title: `理由${at + 1}`,
  }));
  await dispatch({ type: 'GET_REPORT_COMMENT_TYPES_SUCCESS', reportCommentTypes });
  await button(page, '举报').first().tap();
  await until(() => isInViewport(says(page, '理由1')), Boolean);
  await says(page, '理由20').tap();
  await page.getByText(/^正在举报/).waitFor();
});

test('comments of others are reported, with and without words, for reasons that are kept', async () => {
  const { page, dispatch } = await read(LONG);
  const report = async (reason: string, words: string) => {
    await button(page, '举报').first().tap();
    await says(page, reason).tap();
    await page
      .getByText('正在举报慢车爱好者的评论')
      .or(page.getByText('正在举报青杠坪赶场人的评论'))
      .waitFor();
    await field(page).fill(words);
    await button(page, '举报').last().tap();
  };
  await report('垃圾广告', '');
  await says(page, '您的举报已经发送').last().waitFor();

  await until(typesAsked, (all) => all === 1);
  await page.reload();
  await dispatch(article(LONG));
  await report('人身攻击', '骂人了');
  await says(page, '你已经作出举报，不能重复举报').last().waitFor();
  assert.equal(await field(page).inputValue(), '骂人了');
  const sent = await asked('report_comment_info');
  assert.deepEqual(
    sent.map((form) => form.report_content),
    ['垃圾广告', '骂人了'],
  );
  assert.equal(await typesAsked(), 1);
});

test('a sign-in that is refused with a new token, too, ends, and the comment waits for the next one', async () => {
  const { page, state } = await read(EMPTY);
  await sandbox.faults({ service: COMMENTS, body: { applicationCode: 'P0026' }, times: 2 });
  await write(page, '左撇子工匠');
  await send(page).tap();
  await says(page, '用户登录超时，请重新登录').last().waitFor();
  assert.equal(await state('auth.authorization'), null);
  await comment(page).tap();
  await completeSignIn(page);
  await until(
    () => field(page).inputValue(),
    (text) => text === '左撇子工匠',
  );
  await send(page).tap();
  await count(page, 1).waitFor();
});
