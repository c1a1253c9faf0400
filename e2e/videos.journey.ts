/*
 * Tests when videos in articles and channels start, stop, have sound, request ads and report
 * events. Before each test the sandbox gets a fresh home feed with three articles, and tests that
 * need another article replace it or add one. Most tests read the state of the `video` elements
 * through `waitForPlaying`, while ads and player events are read from the requests that the
 * sandbox has recorded. The final tests cover the silent videos, which sit in a frame of their own
 * and have separate helpers.
 */
import assert from 'node:assert/strict';
import { beforeEach, test } from 'node:test';
import type { Page } from 'playwright-core';
import { setUpBrowserTests, until } from './app.ts';
import { swipe } from './swipe.ts';

const { open, sandbox } = setUpBrowserTests();

const createVideo = (videoId: string, type = 'self_host_video') => ({
  type,
  videoId,
  duration: 15,
});

/**
 * The articles in the home feed. Each article has a video at the top. The first article has more videos in its
 * text.
 */
const articles = [
  {
    title: '灯塔',
    videos: [createVideo('tower'), createVideo('stairs'), createVideo('lamp', 'youtube')],
  },
  { title: '渡口', videos: [createVideo('ferry')] },
  { title: '码头', videos: [createVideo('pier')] },
];

const serve = (path: string, body: object) =>
  sandbox.content({ service: 'VX_NEWSFEED_API', path, body });

beforeEach(async () => {
  const items = [];
  for (const [at, { title, videos }] of articles.entries()) {
    // The first video goes to the top of the article and into the feed item, the others become
    // blocks in the text. For '灯塔' that makes `tower` the top video, with `stairs` and `lamp` as
    // blocks that carry their own type as `blockType`.
    const [video, ...others] = videos;
    const data = { articleId: at + 1, title, mainCategoryId: 7, video };
    items.push({ type: 1, data });
    const blocks = [
      { blockType: 'summary', summary: [`${title}的正文`] },
      ...others.map((other) => ({ ...other, blockType: other.type })),
    ];
    await serve(`articles/${at + 1}`, { ...data, detailPageTopDisplay: 'video', blocks });
  }
  await serve('feed/home', { items });
  // Ad requests get an empty answer, but they are still recorded, so tests can count them and read
  // their parameters.
  await sandbox.faults({ service: 'ADS', status: 204 });
});

/** The videos that are playing, and whether they have sound. */
const getPlayingVideos = (page: Page) =>
  page.locator('video').evaluateAll((videos) =>
    (videos as HTMLVideoElement[])
      // A resumed video already reports its old position before it has loaded, so also check `readyState`.
      .filter(
        ({ paused, readyState, currentTime }) => !paused && readyState > 2 && currentTime > 0.5,
      )
      .map(({ src, muted }) => `${src.replace(/.*\/|\.mp4/g, '')} ${muted ? 'silent' : 'heard'}`),
  );
/**
 * Compares the complete list in page order, so one more playing video fails it as well. An entry
 * looks like 'tower silent' or 'tower heard'. Without names it waits until nothing plays.
 */
const waitForPlaying = (page: Page, ...videos: string[]) =>
  until(
    () => getPlayingVideos(page),
    (now) => now.join() === videos.join(),
  );

const articleInList = (page: Page, title: string) =>
  page.getByTestId(/^articleList-.*-text$/).filter({ hasText: title });
const articleText = (page: Page, title: string) =>
  page.getByText(`${title}的正文`, { exact: true });

test('videos play automatically where the user allows it, muted until the user turns the sound on', async () => {
  const { page, device } = await open({ hasAutoplayQuestion: true });
  // The answer given below allows Wi-Fi only. On a cellular connection no `video` element may
  // appear, even with the article open.
  await device('setNetwork', { isConnected: true, connectionType: 'cellular' });
  await articleInList(page, '灯塔').tap();
  await page.getByRole('button', { name: '只限于使用 Wi-Fi 时开启' }).tap();
  await articleText(page, '灯塔').waitFor();
  assert.equal(await page.locator('video').count(), 0);

  await device('setNetwork', { isConnected: true, connectionType: 'wifi' });
  // The answer has to be remembered: after the reload the article plays on Wi-Fi without being
  // asked again.
  await page.reload();
  await articleInList(page, '灯塔').tap();
  await waitForPlaying(page, 'tower silent', 'stairs silent');
  // Turning the sound on affects the first video alone; `stairs` stays silent beside it.
  await page.getByRole('button', { name: '开启声音' }).first().tap();
  await waitForPlaying(page, 'tower heard', 'stairs silent');

  // Moves on to the next article, whose video starts with sound, so the choice made in the
  // previous article carries over.
  await swipe(articleText(page, '灯塔'), { x: -300 });
  await waitForPlaying(page, 'ferry heard');
  await device('back');
  await waitForPlaying(page);
});

test('one answer to the autoplay question starts all videos on the page', async () => {
  const { page, device } = await open({ hasAutoplayQuestion: true });
  await device('setNetwork', { isConnected: true, connectionType: 'wifi' });
  await articleInList(page, '灯塔').tap();
  await page.getByRole('button', { name: '只限于使用 Wi-Fi 时开启' }).tap();
  // `lamp` has another type than these two and isn't expected among the playing videos.
  await waitForPlaying(page, 'tower silent', 'stairs silent');
});

/** Custom parameters of the ad requests. */
const getAdParams = async () =>
  (await sandbox.requests('ADS', 'gampad')).map(({ query }) =>
    Object.fromEntries(new URLSearchParams(query.cust_params)),
  );

const allowAutoplay = {
  type: 'TOGGLE_AUTO_PLAY_AND_CELLULAR',
  enableAutoPlay: true,
  enableCellular: true,
};

test('the video at the top of an article shows its poster until the article has loaded', async () => {
  const { page, dispatch } = await open();
  await dispatch(allowAutoplay);
  const data = { articleId: 1, title: '灯塔', video: createVideo('tower') };
  // Replaces article 1 with a version that has a channel ID. The feed item from `beforeEach` lacks
  // it, so the ID can reach the app only with the article.
  await serve('articles/1', {
    ...data,
    videoChannelId: '9',
    detailPageTopDisplay: 'video',
    blocks: [],
  });
  const arrival = Promise.withResolvers<void>();
  // Holds the article back until `arrival` resolves, which gives the test time to find the poster
  // with its play button.
  await page.route('**/articles/1?*', (route) => arrival.promise.then(() => route.continue()));
  await articleInList(page, '灯塔').tap();
  await page.getByRole('button', { name: '播放视频 灯塔' }).waitFor();
  arrival.resolve();
  await waitForPlaying(page, 'tower silent');
  // One request with channel '9' is expected. A video that started from the feed item's data would
  // have requested its ad without the channel.
  assert.deepEqual(
    (await getAdParams()).map((adParams) => adParams.video_channel_id),
    ['9'],
  );
});

test('videos start and request their ads only while they are visible, also when the user returns from another screen', async () => {
  // Forty lines of text between the videos keep them far apart, and the numbered lines give
  // `scrollToLine` exact places to stop.
  const createTextBlock = (name: string) => ({
    blockType: 'summary',
    summary: Array.from({ length: 40 }, (_, at) => `${name}${at + 1}`),
  });
  const createVideoBlock = (videoId: string) => ({
    ...createVideo(videoId),
    blockType: 'self_host_video',
  });
  await serve('articles/4', {
    articleId: 4,
    detailPageTopDisplay: 'video',
    video: createVideo('tower'),
    blocks: [
      createTextBlock('上山'),
      createVideoBlock('stairs'),
      createTextBlock('山顶'),
      createVideoBlock('ferry'),
      createTextBlock('下山'),
    ],
  });
  const { page, dispatch, device, waitForScreen } = await open();
  const scrollToLine = (line: string) =>
    page
      .getByText(line, { exact: true })
      .evaluate((one) => one.scrollIntoView({ block: 'center' }));
  const openAndCloseSettings = async () => {
    await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'Setting' });
    await waitForScreen('Setting');
    await device('back');
    await waitForScreen('ArticleDetail');
  };
  await dispatch(allowAutoplay);
  await dispatch({
    type: 'Navigation/NAVIGATE',
    routeName: 'ArticleDetail',
    params: { articleId: 4, isSingleArticle: true },
  });
  await waitForPlaying(page, 'tower silent');
  // Halfway through the first text. Returning from the settings here must not start a video or
  // request an ad, which the count of two below confirms: one for `tower`, one for `stairs`.
  await scrollToLine('上山20');
  await openAndCloseSettings();
  await scrollToLine('上山40');
  await waitForPlaying(page, 'stairs silent');
  assert.equal((await getAdParams()).length, 2);

  // Only the upper edge of the next video is visible, at the bottom of the screen.
  await scrollToLine('山顶33');
  // The videos in the text have no title in their button's name, so the exact match leaves out
  // named buttons, and the last one belongs to `ferry`.
  const next = page.getByRole('button', { name: '播放视频', exact: true }).last();
  // Waits until the scrolled position has settled in the lower part of the screen. A missing box
  // counts as 0, which lies outside the range, so the polling goes on.
  const topEdge = await until(
    async () => (await next.boundingBox())?.y ?? 0,
    (y) => y > 600 && y < 750,
  );
  // Taps 20 pixels below the upper edge, inside the strip that is visible.
  await page.touchscreen.tap(195, topEdge + 20);
  await until(
    () => getPlayingVideos(page),
    (now) => now.includes('ferry heard'),
  );
  // The tapped video had sound, but after the return it starts by itself and silent. That is its
  // second start, so its two ad requests bring the total from two to four.
  await openAndCloseSettings();
  await scrollToLine('下山1');
  await waitForPlaying(page, 'ferry silent');
  assert.equal((await getAdParams()).length, 4);
});

type Hits = { requests: { e_c?: string; e_a?: string; e_n?: string }[] };

/** Events that the video players have reported, in order, with the position of the video. */
const getPlayerEvents = async () =>
  (await sandbox.requests('PIWIK'))
    .flatMap(({ body }) => (body as Hits).requests)
    .filter(({ e_c }) => e_c === 'PlayerV2')
    .map(({ e_a = '', e_n = '{}' }) => {
      // The position travels as JSON inside the event's name. An event without a name is read as
      // an empty object and has no position.
      const { videoTime }: { videoTime?: number } = JSON.parse(e_n);
      return { action: e_a, videoTime };
    });

test('a tapped video has sound, reports each event once, keeps playing in full screen while its screen is covered, and resumes where it stopped', async () => {
  const { page, device, dispatch } = await open();
  await device('setNetwork', { isConnected: true, connectionType: 'cellular' });
  // Autoplay is on but not for cellular, so on this connection the videos wait for a tap.
  await dispatch({
    type: 'TOGGLE_AUTO_PLAY_AND_CELLULAR',
    enableAutoPlay: true,
    enableCellular: false,
  });
  await articleInList(page, '灯塔').tap();
  await articleText(page, '灯塔').waitFor();
  await page.getByRole('button', { name: '播放视频', exact: true }).first().tap();
  await waitForPlaying(page, 'stairs heard');
  const tower = page.getByRole('button', { name: '播放视频 灯塔' });
  // Starting `tower` stops `stairs`. In the expected events, `StopVideo` therefore comes between
  // the second `TapPlayer` and the next `StartVideo`.
  await tower.tap();
  await waitForPlaying(page, 'tower heard');
  await page.getByRole('button', { name: '静音' }).tap();

  const video = page.locator('video');
  await video.evaluate((one: HTMLVideoElement) => one.pause());
  await video.evaluate((one: HTMLVideoElement) => {
    // Jumps close to the end of the 15 seconds, so the video soon finishes and its element is
    // removed.
    one.currentTime = 12;
    return one.play();
  });
  await video.waitFor({ state: 'detached' });

  await tower.tap();
  await waitForPlaying(page, 'tower heard');
  await video.evaluate((one) => {
    // The listener is added before the request, so the change can't be missed. The empty `then`
    // drops the event object, which is of no use outside the page.
    const isFull = new Promise((resolve) => one.addEventListener('fullscreenchange', resolve));
    one.requestFullscreen();
    return isFull.then(() => {});
  });
  // The settings now cover the article, but a video in full screen has to go on playing. Once it
  // leaves full screen, the covered video is removed.
  await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'Setting' });
  await page.getByRole('heading', { name: '系统设定' }).waitFor();
  await waitForPlaying(page, 'tower heard');
  await video.evaluate((one: HTMLVideoElement) => one.pause());
  await page.evaluate(() => document.exitFullscreen());
  await video.waitFor({ state: 'detached' });

  await device('back');
  await tower.tap();
  await waitForPlaying(page, 'tower heard');
  await device('back');
  await video.waitFor({ state: 'detached' });

  await device('setAppState', 'background');
  const started = ['TapPlayer', 'StartVideo', 'PlayVideo'];
  // Follows the steps above: `stairs` is tapped, then `tower` takes over, is muted, paused, moved
  // and played to its end. The next group is the full-screen part, and the last one resumes the
  // video and leaves the article.
  const expected = [
    ...started,
    'TapPlayer',
    'StopVideo',
    'StartVideo',
    'PlayVideo',
    ...['TapMute', 'PauseVideo', 'PlayVideo', 'SeekVideo', 'EndVideo', 'StopVideo'],
    ...started,
    ...['TapFullScreen', 'PauseVideo', 'TapInlineScreen', 'StopVideo'],
    ...started,
    'StopVideo',
  ];
  // `>=` also lets surplus events through to the exact comparison, where an event reported twice
  // makes the test fail.
  const sent = await until(getPlayerEvents, ({ length }) => length >= expected.length);
  assert.deepEqual(
    sent.map(({ action }) => action),
    expected,
  );
  const getVideoTimes = (wanted: string) =>
    sent.filter(({ action }) => action === wanted).map(({ videoTime }) => videoTime);
  // Takes the first and third of the four stops: `stairs` giving way to `tower`, and `tower` after
  // full screen. The last start must be within 0.1 seconds of that third position. If the position
  // were missing, the default 0 would fail the check above 0.5.
  const [stopped, , lastPosition = 0] = getVideoTimes('StopVideo');
  assert.equal(typeof stopped, 'number');
  assert.ok(lastPosition > 0.5);
  assert.ok(Math.abs((getVideoTimes('StartVideo').at(-1) ?? 0) - lastPosition) < 0.1);
});

test('a video in a channel reports that it stops when the user selects another channel', async () => {
  // The length of 20 seconds appears in the channel as '00:20', which the test uses to find and
  // tap the video.
  const items = [{ type: 3, data: { ...createVideo('tide'), duration: 20, articleId: 4 } }];
  const feed = { service: 'VX_NEWSFEED_API', path: 'feed/zone/4', body: { items } };
  await sandbox.content(feed);
  const { page, device } = await open();
  await page.getByRole('tab', { name: '视频', exact: true }).tap();
  await page.getByText('00:20').tap();
  await waitForPlaying(page, 'tide heard');
  await page.getByRole('tab', { name: '首页', exact: true }).tap();
  await page.locator('video').waitFor({ state: 'detached' });
  await device('setAppState', 'background');
  const sent = await until(getPlayerEvents, ({ length }) => length > 0);
  // Changing the channel must end the playback with a pause and a stop, each reported once.
  assert.deepEqual(
    sent.map(({ action }) => action),
    ['TapPlayer', 'StartVideo', 'PlayVideo', 'PauseVideo', 'StopVideo'],
  );
});

test("a video that can't be played shows an error, and a tap reloads it", async () => {
  const { page, dispatch } = await open();
  await dispatch({
    type: 'TOGGLE_AUTO_PLAY_AND_CELLULAR',
    enableAutoPlay: true,
    enableCellular: true,
  });
  // Fails the first load alone, so the reload after the tap gets the real file.
  await page.route('**/pier.mp4', (route) => route.abort(), { times: 1 });
  await articleInList(page, '码头').tap();
  await page.getByText('影片無法播放，請稍後再試').tap();
  await waitForPlaying(page, 'pier silent');
});

/** Opens an article with a silent video. */
async function openSilentVideo({ page, dispatch }: Awaited<ReturnType<typeof open>>) {
  const image = { cdnUrl: '{sandbox}/media/video/walk.mp4', caption: '四段路' };
  const body = { articleId: 4, title: '海岸', blocks: [{ blockType: 'motiongraphic', image }] };
  await sandbox.content({ service: 'VX_NEWSFEED_API', path: 'articles/4', body });
  await dispatch({
    type: 'Navigation/NAVIGATE',
    routeName: 'ArticleDetail',
    params: { articleId: 4, isSingleArticle: true },
  });
  // The player sits in a frame that takes its title from the image's caption, so its elements have
  // to be looked up through that frame.
  const clip = page.frameLocator('iframe[title="四段路"]');
  return { video: clip.locator('video'), button: clip.getByRole('button', { name: '播放视频' }) };
}

test('the keyboard plays and pauses the silent video in an article', async () => {
  const app = await open();
  const { video, button } = await openSilentVideo(app);
  const isPaused = () => video.evaluate((one: HTMLVideoElement) => one.paused);
  await button.press('Enter');
  await until(isPaused, (paused) => !paused);
  // Goes to whatever has the focus, not to a particular element. It pauses the video only if the
  // focus stayed in the player after the first key press.
  await app.page.keyboard.press('Enter');
  await until(isPaused, Boolean);
});

test('a silent video that failed to load plays at once when the user starts it', async () => {
  const app = await open({ hasFakeClock: true });
  const { page } = app;
  const videoUrl = '**/walk.mp4';
  // Blocks each attempt to load the file until `unroute` below, not just the first.
  await page.route(videoUrl, (route) => route.abort());
  const { button, video } = await openSilentVideo(app);
  await button.waitFor();
  // Stop the clock, so that the app doesn't reload the video automatically.
  await app.pauseClock();
  // The browser reports this state once it has found no usable source, so the load has failed for
  // certain before the file becomes available again.
  await until(
    () => video.evaluate((one: HTMLVideoElement) => one.networkState === one.NETWORK_NO_SOURCE),
    Boolean,
  );
  await page.unroute(videoUrl);
  // The file can be loaded again and the clock still stands, so it is this key press that has to
  // make the video load and play.
  await button.press('Enter');
  await until(
    () => video.evaluate((one: HTMLVideoElement) => one.currentTime),
    (time) => time > 0,
  );
});
