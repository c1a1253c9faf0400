/*
 * These tests open episodes through links to the app and check what the screen shows and how many
 * requests reached the sandbox. `start` opens the app and waits for its remote config, because the
 * config decides whether an episode loads at all. Sandbox changes made later only reach the app
 * when it requests something again, so the tests dispatch a config load or pull the screen down.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { setUpBrowserTests, until } from './app.ts';
import { completeSignIn } from './signIn.ts';

const { open, sandbox } = setUpBrowserTests();

/**
 * A covered episode stays in the page, so the title is found by its text and has to be visible.
 */
const title = (page: Page, text: string) =>
  page.getByTestId('videoDetail-title-text').filter({ hasText: text, visible: true });
const countEpisodeRequests = async (episode: number) =>
  (await sandbox.requests('OTT_API', `articles/${episode}`)).length;
/** How many comment requests the app has sent for an episode. */
const countCommentRequests = async (episode: number) =>
  (await sandbox.requests('COMMENT_API')).filter(({ body }) =>
    JSON.stringify(body).includes(`/programme/vantrels/${episode}`),
  ).length;

async function start() {
  const app = await open();
  await until(
    () => app.state('app.appConfigState'),
    (state) => state === 'SUCCESS',
  );
  return {
    ...app,
    /** Opens an episode by a link to the app. */
    async openEpisode(episode: number) {
      await app.device('openLink', `zabro://videodetail?id=${episode}`);
      // The route holds the id as a string. Waiting for it ensures that later steps deal with the
      // new screen and not the one before.
      await until(
        () => app.state('navigation.currentRouteParams.articleId'),
        (id) => id === String(episode),
      );
    },
  };
}

test('an episode loads once the remote config enables episodes, and links to other episodes and to articles', async () => {
  await sandbox.config({ appConfig: { video_ott_isTabEnabled: false } });
  const { page, openEpisode, device, dispatch } = await start();
  await openEpisode(7001);
  // With episodes disabled the screen opens, but requests nothing.
  assert.equal(await countEpisodeRequests(7001), 0);
  await sandbox.config({ appConfig: { video_ott_isTabEnabled: true } });
  // The open screen has to react to the new config by itself, since the link isn't opened again.
  await dispatch({ type: 'LOAD_ALL_REMOTE_CONFIG' });
  await title(page, '请触摸展品').waitFor();

  // Open a second episode. Its screen covers the screen of the first episode, which stays loaded.
  const otherEpisode = page.getByText('报名条件只有一个：唱歌要跑调');
  // Each poll scrolls 600 further until the link comes into view. The pointer has to be over the
  // content for the wheel to scroll it.
  await until(async () => {
    await page.mouse.move(195, 400);
    await page.mouse.wheel(0, 600);
    return otherEpisode.isVisible();
  }, Boolean);
  await otherEpisode.tap();
  await title(page, '报名条件只有一个').waitFor();
  await device('back');
  await title(page, '报名条件只有一个').waitFor({ state: 'detached' });
  await otherEpisode.waitFor();
  // Still one request of each kind, so going back showed the first episode without loading it
  // again.
  assert.deepEqual([await countEpisodeRequests(7001), await countCommentRequests(7001)], [1, 1]);

  await openEpisode(1001);
  await page.getByRole('button', { name: '閱讀有關文章' }).tap();
  await page.getByTestId('articleDetail-title-text').waitFor();
});

test('while the episode server is down the app shows a maintenance message, and pulling down loads the episode later', async () => {
  const { page, openEpisode, state, dispatch } = await start();
  // The app tries six times before it gives up, so these faults are used up when the message
  // shows, and the next request succeeds.
  await sandbox.faults({ service: 'OTT_API', status: 503, times: 6 });
  await openEpisode(7001);
  const maintenanceMessage = page.getByText('节目正在维护，\n请稍后再回来。');
  await maintenanceMessage.waitFor();
  assert.equal(await countEpisodeRequests(7001), 6);
  assert.equal(await state('toastr.currentMessage.displayState'), 'HIDE');
  await page.mouse.move(195, 200);
  await page.mouse.down();
  // A drag of 200 downwards in four moves of 50, because a single jump is less like a pull.
  await page.mouse.move(195, 400, { steps: 4 });
  await page.mouse.up();
  await title(page, '请触摸展品').waitFor();

  await sandbox.config({ appConfig: { video_maintenance_isActive: true } });
  await dispatch({ type: 'LOAD_ALL_REMOTE_CONFIG' });
  await maintenanceMessage.waitFor();
  // The maintenance flag replaces even an episode that has already loaded.
  assert.equal(await title(page, '请触摸展品').count(), 0);
});

test('a guest who signs in to like a comment has liked it afterwards, and the comment button scrolls to the comments', async () => {
  const { page, openEpisode } = await start();
  await openEpisode(7001);
  await title(page, '请触摸展品').waitFor();
  const firstComment = page.getByText('片尾那段没有配乐，只有现场的声音，反而最好听。');
  // Matches any count that starts with 6. The exact count of 65 is checked after signing in.
  const likeButton = page.getByRole('button', { name: /^赞 6/ });
  await until(async () => {
    await page.mouse.move(195, 400);
    await page.mouse.wheel(0, 400);
    return likeButton.isVisible();
  }, Boolean);
  await likeButton.tap();
  await completeSignIn(page);
  await page.getByRole('button', { name: '赞 65' }).waitFor();

  // Moves away from the comments first, so that the button has to do the scrolling.
  await page.getByText('请触摸展品').last().scrollIntoViewIfNeeded();
  await page.getByTestId('videoDetail-actionBar-comment-button').tap();
  await until(
    () => firstComment.boundingBox(),
    (box) => (box?.y ?? 1000) < 300,
  );
});
