/*
 * Plays videos that have an ad in front of them and checks what the app asks of the ad service and
 * which video runs when. Before each test the sandbox publishes one article, both in the home feed
 * and as a page of its own. The tests then tap the play button and follow the ad through the
 * requests recorded for `ADS`. The last test puts its own lists in place of the home feed, so that
 * playback starts in a list instead of an article.
 */
import assert from 'node:assert/strict';
import { beforeEach, test } from 'node:test';
import type { Page } from 'playwright-core';
import { setUpBrowserTests, until } from './app.ts';
import { waitForPlayingVideos } from './waitForPlayingVideos.ts';

const { open, sandbox } = setUpBrowserTests();

const video = { type: 'self_host_video', videoId: 'tower', duration: 15 };
/**
 * The ids 1, 7 and 4 all differ, so an ad request that mixes up article and channels can't pass.
 */
const article = { articleId: 1, title: '灯塔', mainCategoryId: 7, videoChannelId: 4, video };

beforeEach(async () => {
  const serve = (path: string, body: object) =>
    sandbox.content({ service: 'VX_NEWSFEED_API', path, body });
  await serve('feed/home', { items: [{ type: 1, data: article }] });
  const blocks = [{ blockType: 'summary', summary: ['正文'] }];
  await serve('articles/1', { ...article, detailPageTopDisplay: 'video', blocks });
});

/** Opens the first article in the list and taps the video in the article. */
async function startVideo({ page }: Awaited<ReturnType<typeof open>>) {
  await page.getByTestId('articleList-articleTitle0-text').tap();
  await playButton(page).tap();
}

/**
 * The label ends with the title, so it finds the button in the article as well as in the lists of
 * the last test.
 */
const playButton = (page: Page) => page.getByRole('button', { name: '播放视频 灯塔' });

test('the ad request before a video names its article, channels and video; the user can open or skip the ad', async () => {
  const app = await open();
  const { page, device } = app;
  // While the ad loads, raise the app's timeout of 3 seconds, so that slow machines also show the ad.
  await page.addInitScript(() => {
    // Init scripts only run when a document loads, hence the reload below. The progress bar is
    // looked up when a timer is set, not when it fires: a timer of 3000 ms set without one keeps
    // its delay.
    const originalSetTimeout = window.setTimeout;
    const isLoading = () => document.querySelector('[role=progressbar]') !== null;
    Object.assign(window, {
      setTimeout: (run: () => void, time = 0, ...rest: unknown[]) =>
        originalSetTimeout(run, time === 3000 && isLoading() ? 60_000 : time, ...rest),
    });
  });
  await page.reload();
  await startVideo(app);
  await waitForPlayingVideos(page, 'ad');
  const [adRequest] = await sandbox.requests('ADS', 'gampad');
  assert.match(adRequest?.query.url ?? '', /\/article\/1$/);
  // `cust_params` is a query string inside a query parameter, so it is parsed a second time. Its
  // values are strings, such as '7' for the channel 7.
  const adParams = Object.fromEntries(new URLSearchParams(adRequest?.query.cust_params));
  const { article_id, channel_id, video_channel_id, video_id, bucketId, is_live } = adParams;
  assert.deepEqual(
    { article_id, channel_id, video_channel_id, video_id, is_live },
    { article_id: '1', channel_id: '7', video_channel_id: '4', video_id: 'tower', is_live: '0' },
  );
  assert.equal(bucketId, await app.state('app.bucketId'));

  await page.getByRole('link', { name: '广告' }).tap();
  await waitForPlayingVideos(page);
  await device('back');
  // The first ad was left through its link, so playback starts over with another ad, which is
  // skipped this time.
  await playButton(page).tap();
  await waitForPlayingVideos(page, 'ad');
  await page.getByRole('button', { name: '略过' }).tap();
  await waitForPlayingVideos(page, 'tower');
  // Dropping six characters turns `heard/skip` into `skip`. Events may arrive late, repeatedly and
  // in any order.
  await until(
    async () => (await sandbox.requests('ADS', 'heard')).map(({ path }) => path.slice(6)),
    (trackedEvents) =>
      ['wrapper', 'impression', 'start', 'click', 'skip'].every((event) =>
        trackedEvents.includes(event),
      ),
  );
});

test('a video starts without its ad if the ad takes too long to load', async () => {
  // The test never releases this request, so only the app's own timeout can start the video.
  await sandbox.hold({ service: 'ADS', path: 'gampad' });
  const app = await open();
  await startVideo(app);
  await waitForPlayingVideos(app.page, 'tower');
});

test('the ad request before a video in a list names both its channels, in large cards and in plain rows', async () => {
  const listed = { ...video, videoChannelId: 5 };
  const data = { articleId: 2, title: '灯塔', displayMode: 'big_image', video: listed };
  const body = { items: [{ type: 1, data }] };
  for (const path of ['feed/home', 'feed/zone/64']) {
    await sandbox.content({ service: 'VX_NEWSFEED_API', path, body });
  }
  const { page, dispatch } = await open();
  const channels = async () =>
    (await sandbox.requests('ADS', 'gampad')).map(({ query }) => {
      const adParams = new URLSearchParams(query.cust_params);
      return `${adParams.get('channel_id')} ${adParams.get('video_channel_id')}`;
    });
  await playButton(page).tap();
  // The joined text also proves the number of requests: a second one would add a comma and another
  // pair.
  await until(channels, (all) => all.join() === 'homepage 5');
  const params = { categoryId: '64', name: '旅行' };
  await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'ActivityScreen', params });
  await playButton(page).tap();
  // Requests add up during a test, so the pair from the home feed still comes first. In the zone,
  // the channel is the `categoryId` of the route.
  await until(channels, (all) => all.join() === 'homepage 5,64 5');
});
