/*
 * Checks which video plays while live events, ads, articles and other screens cover each other.
 * Each test opens a live event through a link or an action, puts something above it, goes back and
 * waits until the expected video plays again. The ad server is either silenced, so that the event
 * starts at once, or held back, so that its answer arrives at a chosen moment.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { setUpBrowserTests, until } from './app.ts';
import { completeSignIn, createSignInAction } from './signIn.ts';
import { waitForPlayingVideos } from './waitForPlayingVideos.ts';

const { open, sandbox } = setUpBrowserTests();

test('a live event plays after the sign-in, stops while another screen covers it, and resumes after a second live event', async () => {
  const { page, device, dispatch, waitForScreen } = await open();
  // The ad server returns no ad, so the live event plays without a preroll.
  await sandbox.faults({ service: 'ADS', path: 'gampad', status: 204 });
  await device('openLink', 'zabro://liveevent?code=harbour');
  await page.getByText('登录后即可观看本场直播').waitFor();
  // Before the sign-in there must be no video element at all, not just a paused one.
  assert.equal(await page.locator('video').count(), 0);
  await page.getByRole('button', { name: '立即登入' }).tap();
  await completeSignIn(page);
  await waitForPlayingVideos(page, 'live-harbour');

  // Six failures use up one series of attempts, so the error button appears. The request after the
  // tap is then answered normally.
  await sandbox.faults({ path: 'video/live/final', status: 503, times: 6 });
  await dispatch({
    type: 'Navigation/NAVIGATE',
    routeName: 'LiveEvent',
    params: { code: 'final' },
  });
  // The second event covers the first and has failed to load, so no video name is expected here.
  await waitForPlayingVideos(page);
  await page.getByRole('button', { name: '发生错误，请重试' }).tap();
  await page.getByText('预计直播将于 1 小时后开始').waitFor();
  await device('back');
  await waitForPlayingVideos(page, 'live-harbour');
  await page.getByText('从日落到亮灯').waitFor();

  await page.getByRole('link', { name: '这一篇' }).tap();
  await waitForScreen('ArticleDetail');
  await device('back');
  await waitForScreen('LiveEvent');
  await page.getByRole('link', { name: '报名页' }).tap();
  await until(
    () => sandbox.requests('WEB', 'pages/advertise'),
    ({ length }) => length === 1,
  );
});

test('an ad that loads while another screen covers the live event plays when the user returns', async () => {
  const { page, device, dispatch } = await open({ hasFakeClock: true });
  await dispatch(createSignInAction());
  // The executor of a promise runs immediately, so `release` is replaced before anything can call
  // it. The empty function only gives the variable a value until then.
  let release = () => {};
  const released = new Promise<void>((resolve) => {
    release = resolve;
  });
  await page.route('**/gampad/**', async (route) => {
    await released;
    await route.continue();
  });
  // The wait starts before the link opens. Started afterwards, it could miss a request that had
  // already been sent.
  const adRequest = page.waitForRequest('**/gampad/**');
  await device('openLink', 'zabro://liveevent?code=harbour');
  await adRequest;
  await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'Setting' });
  await page.getByRole('heading', { name: '系统设定' }).waitFor();
  // Ten seconds pass on the fake clock while the ad request is still held and the settings cover
  // the event. The late answer must still lead to the ad after the return.
  await page.clock.fastForward(10_000);
  release();
  // Waits for `attached` rather than visible, as the settings still cover the video.
  await page.locator('video[src$="ad.mp4"]').waitFor({ state: 'attached' });
  await device('back');
  await waitForPlayingVideos(page, 'ad');
});

test('a live event resumes after a video was played above it, and both never play at once', async () => {
  await sandbox.faults({ service: 'ADS', path: 'gampad', status: 204 });
  const video = { type: 'self_host_video', videoId: 'ferry', duration: 15 };
  const blocks = [{ blockType: 'summary', summary: ['正文'] }];
  const body = { articleId: 4, title: '渡口', video, detailPageTopDisplay: 'video', blocks };
  await sandbox.content({ service: 'VX_NEWSFEED_API', path: 'articles/4', body });
  const { page, device, dispatch } = await open();
  await dispatch(createSignInAction());
  await device('openLink', 'zabro://liveevent?code=harbour');
  await waitForPlayingVideos(page, 'live-harbour');
  // The article opens above the running event. Its video starts with a tap, from which point
  // `ferry` must play instead of the event.
  await dispatch({
    type: 'Navigation/NAVIGATE',
    routeName: 'ArticleDetail',
    params: { articleId: 4, isSingleArticle: true },
  });
  await page.getByRole('button', { name: '播放视频 渡口' }).tap();
  await waitForPlayingVideos(page, 'ferry');
  await device('back');
  await waitForPlayingVideos(page, 'live-harbour');
});
