/*
 * Plays films in articles and in a channel of the app, with content served by a sandbox, and
 * checks which ones run, whether they are heard and what is reported about them. The setup before
 * each test serves three articles and the feed that lists them; a test adds or replaces content
 * before the app asks for it. Then it opens the app, sets the network or the autoplay choice, and
 * acts as a reader would. The state is read from the `video` elements by polling, because a film
 * needs time to load. Ad requests and player reports are read back from the sandbox afterwards.
 */
import assert from 'node:assert/strict';
import { beforeEach, test } from 'node:test';
import type { Page } from 'playwright-core';
import { journey, until } from './app.ts';
import { swipe } from './swipe.ts';

const { open, sandbox } = journey();

/**
 * Without a second argument the film is a self-hosted one, which ends up in a `video` element. The
 * one `youtube` film, `lamp`, is in no expected list below.
 */
const film = (videoId: string, type = 'self_host_video') => ({ type, videoId, duration: 15 });

/** The front page lists the first articles: each has a film on top, the first one also others in its text. */
const articles = [
  { title: '灯塔', films: [film('tower'), film('stairs'), film('lamp', 'youtube')] },
  { title: '渡口', films: [film('ferry')] },
  { title: '码头', films: [film('pier')] },
];

const serve = (path: string, body: object) =>
  sandbox.content({ service: 'VX_NEWSFEED_API', path, body });

// Article ids count from 1, so the three articles take 1 to 3. Tests that need one of their own
// use id 4 and leave these alone.
beforeEach(async () => {
  const items = [];
  for (const [at, { title, films }] of articles.entries()) {
    // For 灯塔, `tower` becomes the film on top, while `stairs` and `lamp` go into the text. The
    // other two articles have no further films, so `others` is empty and their text is a single
    // summary block.
    const [video, ...others] = films;
    const data = { articleId: at + 1, title, mainCategoryId: 7, video };
    items.push({ type: 1, data });
    const blocks = [
      { blockType: 'summary', summary: [`${title}的正文`] },
      ...others.map((other) => ({ ...other, blockType: other.type })),
    ];
    await serve(`articles/${at + 1}`, { ...data, detailPageTopDisplay: 'video', blocks });
  }
  await serve('feed/home', { items });
  // The ad server answers without content, so no ad delays a film, while the requests can still be
  // counted.
  await sandbox.faults({ service: 'ADS', status: 204 });
});

/** What plays, and whether it is heard. */
const playing = (page: Page) =>
  page.locator('video').evaluateAll((videos) =>
    (videos as HTMLVideoElement[])
      // One that goes on where it was left has its time before it has loaded.
      .filter(
        ({ paused, readyState, currentTime }) => !paused && readyState > 2 && currentTime > 0.5,
      )
      .map(({ src, muted }) => `${src.replace(/.*\/|\.mp4/g, '')} ${muted ? 'silent' : 'heard'}`),
  );
/**
 * Compares the complete list in document order, so a film that plays unexpectedly keeps the wait
 * going just as a missing one does. A source ending in `/tower.mp4` that is muted reads `tower
 * silent`. Without film names it waits until nothing plays.
 */
const untilPlaying = (page: Page, ...films: string[]) =>
  until(
    () => playing(page),
    (now) => now.join() === films.join(),
  );

const read = (page: Page, title: string) =>
  page.getByTestId(/^articleList-.*-text$/).filter({ hasText: title });
/**
 * Must match exactly what the setup puts into the summary block; once it is visible, the article
 * has arrived and not just its title from the feed.
 */
const text = (page: Page, title: string) => page.getByText(`${title}的正文`, { exact: true });

test('films start by themselves where the reader lets them, silent until he wants to hear them', async () => {
  const { page, device } = await open({ hasAutoplayQuestion: true });
  // The network is set before the question is answered: the answer allows films on Wi-Fi only, so
  // on cellular no `video` element may appear.
  await device('setNetwork', { isConnected: true, connectionType: 'cellular' });
  await read(page, '灯塔').tap();
  await page.getByRole('button', { name: '只限于使用 Wi-Fi 时开启' }).tap();
  await text(page, '灯塔').waitFor();
  assert.equal(await page.locator('video').count(), 0);

  await device('setNetwork', { isConnected: true, connectionType: 'wifi' });
  // The question is not answered a second time, so the choice has to outlast the reload.
  await page.reload();
  await read(page, '灯塔').tap();
  await untilPlaying(page, 'tower silent', 'stairs silent');
  // The first such button belongs to the upper film. The second film has to stay silent.
  await page.getByRole('button', { name: '开启声音' }).first().tap();
  await untilPlaying(page, 'tower heard', 'stairs silent');

  // The next article is reached by a swipe to the left. Its film starts with sound because sound
  // was turned on before, and both films of the article left behind must have stopped.
  await swipe(text(page, '灯塔'), { x: -300 });
  await untilPlaying(page, 'ferry heard');
  await device('back');
  await untilPlaying(page);
});

test('one answer starts all films of the page', async () => {
  const { page, device } = await open({ hasAutoplayQuestion: true });
  await device('setNetwork', { isConnected: true, connectionType: 'wifi' });
  await read(page, '灯塔').tap();
  await page.getByRole('button', { name: '只限于使用 Wi-Fi 时开启' }).tap();
  await untilPlaying(page, 'tower silent', 'stairs silent');
});

/** What was told to the ad server for each film. */
const ads = async () =>
  (await sandbox.requests('ADS', 'gampad')).map(({ query }) =>
    Object.fromEntries(new URLSearchParams(query.cust_params)),
  );

const allow = {
  type: 'TOGGLE_AUTO_PLAY_AND_CELLULAR',
  enableAutoPlay: true,
  enableCellular: true,
};

test('the film on top of an article shows its still until the article is there', async () => {
  const { page, dispatch } = await open();
  await dispatch(allow);
  const data = { articleId: 1, title: '灯塔', video: film('tower') };
  // Replaces article 1 from the setup. The channel id is in the article but not in the feed entry,
  // which makes it possible to tell which of the two an ad request was built from.
  await serve('articles/1', {
    ...data,
    videoChannelId: '9',
    detailPageTopDisplay: 'video',
    blocks: [],
  });
  // Holds back the article's response until the test has seen the still. The route has to be in
  // place before the tap, or the request would slip through.
  const arrival = Promise.withResolvers<void>();
  await page.route('**/articles/1?*', (route) => arrival.promise.then(() => route.continue()));
  await read(page, '灯塔').tap();
  await page.getByRole('button', { name: '播放视频 灯塔' }).waitFor();
  arrival.resolve();
  await untilPlaying(page, 'tower silent');
  // One entry means one ad request, and its `9` shows that it was made with the data of the
  // arrived article.
  assert.deepEqual(
    (await ads()).map((told) => told.video_channel_id),
    ['9'],
  );
});

test('no film starts, and none costs an ad, before the reader is at it, nor when he comes back', async () => {
  // Forty numbered lines separate the films, so that one can be scrolled to without another being
  // in view.
  const part = (name: string) => ({
    blockType: 'summary',
    summary: Array.from({ length: 40 }, (_, at) => `${name}${at + 1}`),
  });
  const inText = (videoId: string) => ({ ...film(videoId), blockType: 'self_host_video' });
  await serve('articles/4', {
    articleId: 4,
    detailPageTopDisplay: 'video',
    video: film('tower'),
    blocks: [part('上山'), inText('stairs'), part('山顶'), inText('ferry'), part('下山')],
  });
  const { page, dispatch, device, waitForScreen } = await open();
  // The match is exact because `上山2` is also contained in `上山20`.
  const readTo = (line: string) =>
    page
      .getByText(line, { exact: true })
      .evaluate((one) => one.scrollIntoView({ block: 'center' }));
  // Covers the article with another screen and comes back. Waiting for both screens makes sure
  // that the article really lost the focus in between.
  const lookElsewhere = async () => {
    await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'Setting' });
    await waitForScreen('Setting');
    await device('back');
    await waitForScreen('ArticleDetail');
  };
  await dispatch(allow);
  await dispatch({
    type: 'Navigation/NAVIGATE',
    routeName: 'ArticleDetail',
    params: { articleId: 4, isSingleArticle: true },
  });
  await untilPlaying(page, 'tower silent');
  await readTo('上山20');
  await lookElsewhere();
  await readTo('上山40');
  await untilPlaying(page, 'stairs silent');
  // One request for `tower` and one for `stairs`; `ferry` further down has not cost any.
  assert.equal((await ads()).length, 2);

  // Its upper edge looks in from below.
  await readTo('山顶33');
  // The last play button belongs to `ferry`, the last film in the text. A missing box counts as
  // height 0, which is outside the accepted range, so the wait goes on until the edge is between
  // 600 and 750.
  const next = page.getByRole('button', { name: '播放视频', exact: true }).last();
  const edge = await until(
    async () => (await next.boundingBox())?.y ?? 0,
    (y) => y > 600 && y < 750,
  );
  await page.touchscreen.tap(195, edge + 20);
  // Checks for `ferry` alone instead of the whole list, as `stairs` may or may not still be
  // playing.
  await until(
    () => playing(page),
    (now) => now.includes('ferry heard'),
  );
  await lookElsewhere();
  // The line right after `ferry` brings it into view. It had been heard after the tap, but a start
  // by itself is silent again.
  await readTo('下山1');
  await untilPlaying(page, 'ferry silent');
  // Two requests more than at the count above.
  assert.equal((await ads()).length, 4);
});

type Hits = { requests: { e_c?: string; e_a?: string; e_n?: string }[] };

/** What players reported, in order, and how far the film was. */
const reports = async () =>
  (await sandbox.requests('PIWIK'))
    .flatMap(({ body }) => (body as Hits).requests)
    .filter(({ e_c }) => e_c === 'PlayerV2')
    .map(({ e_a = '', e_n = '{}' }) => {
      // The report's name field holds JSON. A report without one is read as `{}` and has no time.
      const { videoTime }: { videoTime?: number } = JSON.parse(e_n);
      return { action: e_a, videoTime };
    });

test('a tapped film is heard, reports each thing once, fills the screen while its page is away, and goes on where it was left', async () => {
  const { page, device, dispatch } = await open();
  // Autoplay is on but cellular is not allowed, so on this network films start by a tap and the
  // order of reports depends on the test alone.
  await device('setNetwork', { isConnected: true, connectionType: 'cellular' });
  await dispatch({
    type: 'TOGGLE_AUTO_PLAY_AND_CELLULAR',
    enableAutoPlay: true,
    enableCellular: false,
  });
  await read(page, '灯塔').tap();
  await text(page, '灯塔').waitFor();
  // The exact name leaves out the film on top, whose button also carries the title, so this is
  // `stairs`.
  await page.getByRole('button', { name: '播放视频', exact: true }).first().tap();
  await untilPlaying(page, 'stairs heard');
  const tower = page.getByRole('button', { name: '播放视频 灯塔' });
  // Starting `tower` has to stop `stairs`: the list must contain nothing else. That is the first
  // `StopVideo` below, right after the second `TapPlayer`.
  await tower.tap();
  await untilPlaying(page, 'tower heard');
  await page.getByRole('button', { name: '静音' }).tap();

  const video = page.locator('video');
  await video.evaluate((one: HTMLVideoElement) => one.pause());
  // Jumps to 12 of the 15 seconds given in the data, so the film soon runs out and its element is
  // removed.
  await video.evaluate((one: HTMLVideoElement) => {
    one.currentTime = 12;
    return one.play();
  });
  await video.waitFor({ state: 'detached' });

  await tower.tap();
  await untilPlaying(page, 'tower heard');
  // The listener is added before the request so that the event can't be missed. The empty `then`
  // keeps the event object from being returned to the test.
  await video.evaluate((one) => {
    const isFull = new Promise((resolve) => one.addEventListener('fullscreenchange', resolve));
    one.requestFullscreen();
    return isFull.then(() => {});
  });
  await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'Setting' });
  await page.getByRole('heading', { name: '系统设定' }).waitFor();
  await untilPlaying(page, 'tower heard');
  // The film outlives its covered page while it fills the screen. Once full screen ends, the
  // element has to go.
  await video.evaluate((one: HTMLVideoElement) => one.pause());
  await page.evaluate(() => document.exitFullscreen());
  await video.waitFor({ state: 'detached' });

  await device('back');
  await tower.tap();
  await untilPlaying(page, 'tower heard');
  await device('back');
  await video.waitFor({ state: 'detached' });

  await device('setAppState', 'background');
  const started = ['TapPlayer', 'StartVideo', 'PlayVideo'];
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
  // Waits for at least the expected number; a report sent twice then shows up in the exact
  // comparison.
  const sent = await until(reports, ({ length }) => length >= expected.length);
  assert.deepEqual(
    sent.map(({ action }) => action),
    expected,
  );
  const timesOf = (wanted: string) =>
    sent.filter(({ action }) => action === wanted).map(({ videoTime }) => videoTime);
  // `StopVideo` occurs four times: for `stairs`, after the end of `tower`, after full screen, and
  // on leaving the article. The third is the place where the last `StartVideo` has to go on,
  // within 0.1 seconds.
  const [stopped, , left = 0] = timesOf('StopVideo');
  assert.equal(typeof stopped, 'number');
  assert.ok(left > 0.5);
  assert.ok(Math.abs((timesOf('StartVideo').at(-1) ?? 0) - left) < 0.1);
});

test('a film in a channel says that it stops when the reader goes to another one', async () => {
  // The duration of 20 replaces the default 15, and the film is found by its label `00:20`.
  const items = [{ type: 3, data: { ...film('tide'), duration: 20, articleId: 4 } }];
  const feed = { service: 'VX_NEWSFEED_API', path: 'feed/zone/4', body: { items } };
  await sandbox.content(feed);
  const { page, device } = await open();
  await page.getByRole('tab', { name: '视频', exact: true }).tap();
  await page.getByText('00:20').tap();
  await untilPlaying(page, 'tide heard');
  await page.getByRole('tab', { name: '首页', exact: true }).tap();
  await page.locator('video').waitFor({ state: 'detached' });
  await device('setAppState', 'background');
  // Any report ends the wait, so the first batch that arrives must already contain all five.
  const sent = await until(reports, ({ length }) => length > 0);
  assert.deepEqual(
    sent.map(({ action }) => action),
    ['TapPlayer', 'StartVideo', 'PlayVideo', 'PauseVideo', 'StopVideo'],
  );
});

test('a film that cannot be played says so, and a tap loads it again', async () => {
  const { page, dispatch } = await open();
  await dispatch({
    type: 'TOGGLE_AUTO_PLAY_AND_CELLULAR',
    enableAutoPlay: true,
    enableCellular: true,
  });
  // Fails one request only, so the load after the tap gets through.
  await page.route('**/pier.mp4', (route) => route.abort(), { times: 1 });
  await read(page, '码头').tap();
  await page.getByText('影片無法播放，請稍後再試').tap();
  await untilPlaying(page, 'pier silent');
});

/** Opens a text with a silent film. */
async function showClip({ page, dispatch }: Awaited<ReturnType<typeof open>>) {
  const image = { cdnUrl: '{sandbox}/media/video/walk.mp4', caption: '四段路' };
  const body = { articleId: 4, title: '海岸', blocks: [{ blockType: 'motiongraphic', image }] };
  await sandbox.content({ service: 'VX_NEWSFEED_API', path: 'articles/4', body });
  await dispatch({
    type: 'Navigation/NAVIGATE',
    routeName: 'ArticleDetail',
    params: { articleId: 4, isSingleArticle: true },
  });
  // The clip plays inside an iframe whose title is the caption, so its elements can't be found
  // from the page itself.
  const clip = page.frameLocator('iframe[title="四段路"]');
  return { film: clip.locator('video'), button: clip.getByRole('button', { name: '播放视频' }) };
}

test('the keyboard starts and stops the silent film in a text', async () => {
  const app = await open();
  const { film, button } = await showClip(app);
  const isPaused = () => film.evaluate((one: HTMLVideoElement) => one.paused);
  await button.press('Enter');
  await until(isPaused, (paused) => !paused);
  // Goes to whatever has the focus, so the film stops only if the focus stayed with the clip after
  // the first key press.
  await app.page.keyboard.press('Enter');
  await until(isPaused, Boolean);
});

test('a silent film that broke off plays at once when it is tapped', async () => {
  const app = await open({ hasFakeClock: true });
  const { page } = app;
  const address = '**/walk.mp4';
  // Unlike the route for `pier.mp4`, this one fails each request until it is removed.
  await page.route(address, (route) => route.abort());
  const { button, film } = await showClip(app);
  await button.waitFor();
  // It does not come back by itself meanwhile.
  await app.pauseClock();
  // The browser has given up on the source by now. A tap after this point must load the film anew,
  // not just resume it.
  await until(
    () => film.evaluate((one: HTMLVideoElement) => one.networkState === one.NETWORK_NO_SOURCE),
    Boolean,
  );
  await page.unroute(address);
  await button.press('Enter');
  await until(
    () => film.evaluate((one: HTMLVideoElement) => one.currentTime),
    (time) => time > 0,
  );
});
