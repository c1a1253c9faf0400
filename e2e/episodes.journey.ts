import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { journey, until } from './app.ts';
import { completeSignIn } from './signIn.ts';

const { open, sandbox } = journey();

const title = (page: Page, text: string) =>
  page.getByTestId('videoDetail-title-text').filter({ hasText: text, visible: true });
const asked = async (episode: number) =>
  (await sandbox.requests('OTT_API', `articles/${episode}`)).length;
/** How often the first comments of an episode were asked for. */
const threadsAsked = async (episode: number) =>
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
    /** The reader follows a link of the app. */
    async follow(episode: number) {
      await app.device('openLink', `zabro://videodetail?id=${episode}`);
      await until(
        () => app.state('navigation.currentRouteParams.articleId'),
        (id) => id === String(episode),
      );
    },
  };
}

test('episodes wait for the publisher to switch them on, and lead to others and to articles', async () => {
  await sandbox.config({ appConfig: { video_ott_isTabEnabled: false } });
  const { page, follow, device, dispatch } = await start();
  await follow(7001);
  assert.equal(await asked(7001), 0);
  await sandbox.config({ appConfig: { video_ott_isTabEnabled: true } });
  await dispatch({ type: 'LOAD_ALL_REMOTE_CONFIG' });
  await title(page, '请触摸展品').waitFor();

  // Over the first one opens a second one; both are there.
  const other = page.getByText('报名条件只有一个：唱歌要跑调');
  await until(async () => {
    await page.mouse.move(195, 400);
    await page.mouse.wheel(0, 600);
    return other.isVisible();
  }, Boolean);
  await other.tap();
  await title(page, '报名条件只有一个').waitFor();
  await device('back');
  await title(page, '报名条件只有一个').waitFor({ state: 'detached' });
  assert.equal(await other.isVisible(), true);
  assert.deepEqual([await asked(7001), await threadsAsked(7001)], [1, 1]);

  await follow(1001);
  await page.getByRole('button', { name: '閱讀有關文章' }).tap();
  await page.getByTestId('articleDetail-title-text').waitFor();
});

test('while the programmes are down the reader is told so, and a pull brings the episode once they are back', async () => {
  const { page, follow, state, dispatch } = await start();
  await sandbox.faults({ service: 'OTT_API', status: 503, times: 6 });
  await follow(7001);
  const notice = page.getByText('节目正在维护，\n请稍后再回来。');
  await notice.waitFor();
  assert.equal(await asked(7001), 6);
  assert.equal(await state('toastr.currentMessage.displayState'), 'HIDE');
  await page.mouse.move(195, 200);
  await page.mouse.down();
  await page.mouse.move(195, 400, { steps: 4 });
  await page.mouse.up();
  await title(page, '请触摸展品').waitFor();

  await sandbox.config({ appConfig: { video_maintenance_isActive: true } });
  await dispatch({ type: 'LOAD_ALL_REMOTE_CONFIG' });
  await notice.waitFor();
  assert.equal(await title(page, '请触摸展品').count(), 0);
});

test('a guest who signs in for it has liked a comment, and sees the thread when he writes', async () => {
  const { page, follow } = await start();
  await follow(7001);
  await title(page, '请触摸展品').waitFor();
  const first = page.getByText('片尾那段没有配乐，只有现场的声音，反而最好听。');
  const like = page.getByRole('button', { name: /^赞 6/ });
  await until(async () => {
    await page.mouse.move(195, 400);
    await page.mouse.wheel(0, 400);
    return like.isVisible();
  }, Boolean);
  await like.tap();
  await completeSignIn(page);
  await page.getByRole('button', { name: '赞 65' }).waitFor();

  await page.getByText('请触摸展品').last().scrollIntoViewIfNeeded();
  await page.getByTestId('videoDetail-actionBar-comment-button').tap();
  await until(
    () => first.boundingBox(),
    (box) => (box?.y ?? 1000) < 300,
  );
});
