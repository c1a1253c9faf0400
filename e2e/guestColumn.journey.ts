/*
 * Opens posts and account lists in a browser and checks them from two sides: what the page shows,
 * and which requests the sandbox recorded. Screens are mostly reached by dispatching navigation
 * actions, so a test can start at the screen it is about. Faults and holds are set before the
 * navigation that sends the affected request. Recorded query values are strings, so post 704 is
 * compared as '704'.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { setUpBrowserTests, until } from './app.ts';
import { completeSignIn, createSignInAction } from './signIn.ts';

const { open, sandbox } = setUpBrowserTests();

const VXK = 'VXK_API';
const navigateTo = (routeName: string, params = {}) => ({
  type: 'Navigation/NAVIGATE',
  routeName,
  params,
});
const openPost = (articleId: number) => navigateTo('VxGuestDetail', { articleId });

/** Finds a post's title on the focused screen, not on covered screens. */
const visibleTitle = (page: Page, hasText: string) =>
  page.getByTestId(/vxGuestDetail-title-text$/).filter({ hasText, visible: true });
/**
 * Covered screens can leave more than one matching button in the page, and Playwright refuses to
 * tap an ambiguous match. The last one is taken as the button of the top screen.
 */
const commentButton = (page: Page) =>
  page.getByTestId('vxGuestDetail-actionBar-comment-button').last();
const bookmarkButton = (page: Page) =>
  page.getByRole('button', { name: '收藏', exact: true }).last();
const getFetchedIds = async () =>
  (await sandbox.requests(VXK, 'getpostinfo')).map(({ query }) => query.articleId);

/** Ids of the blocks that the app has reported as reached. */
async function getReachedBlocks() {
  const hits = (await sandbox.requests('PIWIK')).flatMap(
    ({ body }) => (body as { requests: { e_a: string; e_n: string }[] }).requests,
  );
  // Other events are dropped before parsing, so their `e_n` need not be JSON. Repeated ids stay in
  // the list, which lets a double report show up.
  return hits
    .filter(({ e_a }) => e_a === 'ReachMirvakBlock')
    .map(({ e_n }) => JSON.parse(e_n).block_id);
}

test('an article links to a post with its own images, and the back-to-list button closes both, even while the user is replying', async () => {
  const { page, dispatch, device } = await open();
  await dispatch(createSignInAction());
  await dispatch(navigateTo('ArticleDetail', { articleId: 64001 }));
  await page.getByRole('link', { name: '热豆浆' }).tap();
  await visibleTitle(page, '我只记住了一碗豆浆').waitFor();
  await page.getByText('邱见微', { exact: true }).waitFor();
  assert.deepEqual(await getFetchedIds(), ['64001']);

  // There is also an article with this ID. The viewer must show the images of the post, not those of the article.
  await page.getByRole('img', { name: '售票亭旁边的豆浆摊' }).tap();
  await page.getByText('1/3').waitFor();
  await device('back');
  // Wheel events go to whatever lies under the pointer, so it must be over the post before
  // scrolling.
  await page.mouse.move(195, 400);
  const backToListButton = page.getByRole('button', { name: '返回文章列表' });
  await until(async () => {
    await page.mouse.wheel(0, 600);
    return backToListButton.isVisible();
  }, Boolean);
  await page.getByText('早起的浪').waitFor();
  await page.getByRole('button', { name: '回复', exact: true }).last().tap();
  await page.getByText(/^正在回复/).waitFor();
  await backToListButton.tap();
  // A trial tap only checks that the button could be tapped. It fails while another screen covers
  // the tab bar, so it proves that both the post and the article have closed.
  await page.getByTestId('bottomBar-home-true-btn').tap({ trial: true });
});

test('a post that fails to load shows the reason; a slow one loads while the user reads another post', async () => {
  const { page, dispatch, device } = await open();
  await sandbox.faults({ service: VXK, path: 'getpostinfo', status: 500, times: 6 });
  await dispatch(openPost(701));
  await page.getByRole('button', { name: '发生错误，请重试' }).tap();
  await visibleTitle(page, '盐永远写着').waitFor();
  // Six failures and one success make seven. The user caused only two loads, so the app repeated
  // failed requests by itself.
  assert.equal((await getFetchedIds()).length, 7);
  await dispatch(openPost(709));
  await page.getByText('找不到相关文章').waitFor();

  const release = await sandbox.hold({ service: VXK, path: 'getpostinfo', times: 1 });
  await dispatch(openPost(704));
  // Only one request is held. If 708 were opened before the request for 704 had gone out, the
  // wrong post could be delayed.
  await until(getFetchedIds, (all) => all.at(-1) === '704');
  await dispatch(openPost(708));
  await visibleTitle(page, '为什么零不能当除数').waitFor();
  // The answer for 704 is released while 708 still covers it. Going back must then show the post
  // without opening it again.
  await release();
  await device('back');
  await visibleTitle(page, '给女儿讲复利').waitFor();
});

test('a guest who signs in by the comment button can write at once; bookmarking needs a second tap', async () => {
  const { page, dispatch, state } = await open();
  await dispatch(openPost(710));
  await bookmarkButton(page).tap();
  await completeSignIn(page);
  // The tap that led to the sign-in is not carried out afterwards.
  assert.deepEqual(await state('bookmark.articles'), []);
  await bookmarkButton(page).tap();
  await page.getByText('已加至我的收藏').last().waitFor();

  await dispatch({ type: 'AUTH_LOGOUT' });
  await commentButton(page).tap();
  await completeSignIn(page);
  await page.getByRole('textbox').last().fill('我家的钟也慢');
  await page.getByRole('button', { name: '发布', exact: true }).last().tap();
  await page.getByText('评论 (2)').waitFor();
  await until(() => page.getByText('我家的钟也慢', { exact: true }).isVisible(), Boolean);
  const sent = (await sandbox.requests('COMMENT_API')).map(
    ({ body }) => (body as Record<string, string>).comment_article_id,
  );
  assert.deepEqual(sent.filter(Boolean), ['710']);
});

test('each block of a post is reported once, even if the user scrolls past it again or another block has the same text', async () => {
  const { page, dispatch, device } = await open();
  await dispatch(openPost(703));
  await visibleTitle(page, '望远镜也会打哆嗦').waitFor();
  await page.mouse.move(195, 400);
  const backToListButton = page.getByRole('button', { name: '返回文章列表' });
  // Down to the end, up until the button is out of view, and down again. The check below reads as
  // `isAtEnd === (distance > 0)`, so -2000 waits for false.
  for (const distance of [400, -2000, 400]) {
    await until(
      async () => {
        await page.mouse.wheel(0, distance);
        return backToListButton.isVisible();
      },
      (isAtEnd) => isAtEnd === distance > 0,
    );
  }
  await device('setAppState', 'background');
  // At least 12, so that an extra report reaches the comparison below and fails there with the
  // full list.
  const blocks = await until(getReachedBlocks, ({ length }) => length >= 12);
  assert.deepEqual(
    blocks,
    Array.from({ length: 12 }, (_, at) => at + 1),
  );
});

test('members see the accounts that they follow, but never those of the previous member', async () => {
  const { page, dispatch, device } = await open();
  await dispatch(createSignInAction(7));
  await dispatch(navigateTo('Follow'));
  await page.getByText('共关注 23 人').waitFor();
  await page.getByText('0条 新文章').first().waitFor();
  await page.mouse.move(195, 400);
  await until(async () => {
    await page.mouse.wheel(0, 600);
    return page.getByText('慢递邮局').isVisible();
  }, Boolean);
  const listRequests = await sandbox.requests(VXK, 'attention_list');
  // The first request has no page and the second has '20'. A repeated or third request would fail
  // the comparison too.
  assert.deepEqual(
    listRequests.map(({ query }) => query.page),
    [undefined, '20'],
  );
  await device('back');
  await dispatch(navigateTo('Fan'));
  await page.getByText('未有粉丝').waitFor();
  await device('back');

  await dispatch({ type: 'AUTH_LOGOUT' });
  await dispatch(createSignInAction(8));
  // With the service failing, member 8 gets no list, so any account on the screen could only be
  // left over from member 7.
  await sandbox.faults({ service: VXK, status: 500 });
  await dispatch(navigateTo('Follow'));
  await page.getByRole('button', { name: '网络连线问题，请稍后再试' }).waitFor();
  // `count()` does not wait, so these checks mean something only after the error button has
  // appeared.
  assert.equal(await page.getByText('共关注').count(), 0);
  assert.equal(await page.getByText('慢递邮局').count(), 0);
});
