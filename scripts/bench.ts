/*
 * Builds the web app, serves it from the sandbox and measures in a slowed-down Chromium how fast
 * it loads, scrolls and reacts. The top-level code runs in order: growth first, then one
 * measurement after the other, and the tables at the end. `measureMedians` repeats each
 * measurement and also collects baseline times, which `printComparison` uses to scale limits to
 * the speed of the machine. Functions passed to `page.evaluate` are sent to the page as source
 * text, so they can't use variables or helpers of this module and get what they need as arguments.
 */
import type { Locator, Page } from 'playwright-core';

import { createFakeCamera } from '../e2e/camera.ts';
import { moveFingers } from '../e2e/swipe.ts';
import { startSandbox } from '../sandbox/server.ts';
import { BASELINE, measureBaselineRenderTimes } from './baseline.ts';
import { buildWeb } from './build.ts';
import { launchChromium } from './chromium.ts';
import { measureMemoryAndStorageGrowth } from './growth.ts';

/** CPU throttling, to simulate an average phone. */
const SLOWDOWN = 4;
/**
 * An odd number, so that the median of the runs is a value that was really measured.
 */
const RUNS = 5;
/** Pause between two user actions, in milliseconds. */
const USER_PAUSE = 1500;
/** The debounce time of navigation in the app, in milliseconds. See `useNavigation`. */
const NAVIGATION_DELAY = 200;
/** The title of the visible article, not of the adjacent pages. */
const TITLE = '[data-testid*="articleDetail-title"]:not([aria-hidden=true] *)';

/**
 * Results by label. The label is also the key that joins a result with its target and with the
 * plain page, so it must be spelled the same in all three places.
 */
type Measures = Record<string, number>;
/** In milliseconds. Measured again after each run, because the speed of the machine can change. */
const baselineTimes: number[] = [];

/**
 * The benchmark loads the app from `dist/web`, so a failed build must stop it here; otherwise it
 * could measure an older build.
 */
const { ok, output } = await buildWeb();
if (!ok) throw new Error(output);
/**
 * Port 0 conventionally lets the system pick a free port, so every request must take its address
 * from `sandbox.url`.
 */
const sandbox = await startSandbox({ port: 0, webRoot: 'dist/web' });
const camera = createFakeCamera();
/**
 * The first flag makes `performance.memory` more precise. The second one provides `window.gc`,
 * which `scrollTwentyScreens` calls before it reads the heap size.
 */
const browser = await launchChromium(
  '--enable-precise-memory-info',
  '--js-flags=--expose-gc',
  ...camera.browser,
);

console.log('\nCosts that may grow with use; the ratio should be near 1');
console.table(await measureMemoryAndStorageGrowth(openAndWaitForCards, sendSandboxControlRequest));
// `npm run bench growth` ends here. The browser exits together with this process.
if (process.argv[2] === 'growth') process.exit();

/**
 * The measurements run one after the other, because parallel pages would compete for the CPU and
 * distort each other's times.
 */
const app = await measureMedians(measureHomeLoadingAndScrolling);
const comments = await measureMedians(measureCommentInteractions);
const me = await measureMedians(measureMeTab);
/**
 * The list and its plain counterpart go through the same function, so that both results have the
 * same labels and the same scrolling.
 */
const list = await measureMedians(() => measureListLoadingAndScrolling('/?gallery=list'));
const plain = await measureMedians(() => measureListLoadingAndScrolling('/?gallery=plain'));
/**
 * Two measurements with different labels, merged so that they can share one table.
 */
const article = {
  ...(await measureMedians(measureArticleOpeningAndScrolling)),
  ...(await measureMedians(measureTimeToOpenPost)),
};
const plainScrolling = await measureMedians(measurePlainHtmlScrolling);
const video = await measureMedians(measureVideoStart);
const plainVideo = await measureMedians(measureVideoStartOnPlainPage);
const imageViewer = await measureMedians(measureImageViewerOpeningAndGestures);
const scan = await measureMedians(measureQrCodeScan);
/**
 * The median of all baseline runs: 12 measurements with 5 runs each and 5 times per run make 300
 * values. `printComparison` reads this constant, so it can't be called before this line.
 */
const baseline = getMedian(baselineTimes);
await browser.close();
await sandbox.close();

/** Upper limits, by result. With `relativeTo`, `max` is a multiple of the result of the plain page or the baseline. */
type Targets = Record<string, { max: number; relativeTo?: 'plain' | 'baseline' }>;

console.log(`\nBaseline: this machine renders ${BASELINE} in ${roundToTenth(baseline)} ms`);
console.log(
  `\nThe app with empty storage, CPU slowed down ${SLOWDOWN} times, medians of ${RUNS} runs`,
);
console.table(app);
console.log('\nAn article with 200 comments');
// There is no plain page to compare with, so the empty object leaves the `plain` column undefined.
// Limits here must be fixed or relative to the baseline.
printComparison(
  comments,
  {},
  {
    'tap on like to new count (ms)': { max: 0.5, relativeTo: 'baseline' },
    'key press to enabled button (ms)': { max: 0.5, relativeTo: 'baseline' },
  },
);

console.log('\nOnly the news list, 500 entries, compared with the same cards without a framework');
printComparison(list, plain, {
  'first cards (ms)': { max: 1.5, relativeTo: 'plain' },
  'longest frame (ms)': { max: 3, relativeTo: 'plain' },
  'heap (MB)': { max: 2, relativeTo: 'plain' },
  'blank area (%)': { max: 1 },
  'mounted rows': { max: 40 },
});
console.log('\nAn article without ads, compared with a plain page that scrolls as far');
// The plain page has only the label for the longest frame, so the other rows show no plain value.
printComparison(article, plainScrolling, {
  'title and image of a listed article (ms)': { max: 2, relativeTo: 'baseline' },
  'text of a listed article, with the request (ms)': { max: 8, relativeTo: 'baseline' },
  'text of a cached article (ms)': { max: 2, relativeTo: 'baseline' },
  'text of a cached post (ms)': { max: 2, relativeTo: 'baseline' },
  'longest frame while changing pages (ms)': { max: 34 },
  'layout shifts while scrolling to the end (%)': { max: 2 },
});
console.log(
  `\nThe first visit to the Me tab, without the ${NAVIGATION_DELAY} ms debounce time of navigation`,
);
printComparison(me, {}, { 'tab press to first rows (ms)': { max: 2, relativeTo: 'baseline' } });
console.log('\nA video without an ad, compared with a plain <video> with the same file');
printComparison(video, plainVideo, {
  'tap to first video frame (ms)': { max: 1.5, relativeTo: 'plain' },
});

console.log('\nThe images of a loaded article, with swipes, drags and pinches');
printComparison(
  imageViewer,
  {},
  {
    'tap to image in the viewer (ms)': { max: 2, relativeTo: 'baseline' },
    'frames over 35 ms (%)': { max: 5 },
  },
);

console.log('\nA QR code with 100 characters in front of the camera');
printComparison(
  scan,
  {},
  { 'first camera frame to decoded code (ms)': { max: 3, relativeTo: 'baseline' } },
);

/**
 * Prints one row for each target. Results without a target, such as the long tasks of the list,
 * don't appear.
 */
function printComparison(app: Measures, plainPage: Measures, targets: Targets) {
  const rows = Object.entries(targets).map(([name, { max, relativeTo }]) => {
    // A label without a result becomes NaN. Every comparison with NaN is false, so a misspelled
    // label shows up as not passed.
    const measured = app[name] ?? Number.NaN;
    const plain = plainPage[name];
    // With a baseline of 60 ms, a `max` of 0.5 gives a limit of 30 ms. If the plain page has no
    // such result, the limit falls to 0, so a positive time doesn't pass.
    const limit = relativeTo ? max * ({ plain, baseline }[relativeTo] ?? 0) : max;
    const target = relativeTo ? `${max} × ${relativeTo}` : max;
    // The limit is rounded for display only; `passed` compares with the exact value.
    const row = { app: measured, plain, target, limit: roundToTenth(limit) };
    return [name, { ...row, passed: measured <= limit }];
  });
  console.table(Object.fromEntries(rows));
}

/**
 * Alternates each run with a baseline measurement on a fresh page with the same throttling, so
 * that both are affected alike when the machine gets slower or faster.
 */
async function measureMedians(measure: () => Promise<Measures>): Promise<Measures> {
  const runs: Measures[] = [];
  for (let run = 0; run < RUNS; run++) {
    runs.push(await measure());
    const page = await createThrottledPage();
    baselineTimes.push(...(await measureBaselineRenderTimes(page)));
    await page.context().close();
  }
  // The median is taken for each label separately, so the values of one result can come from
  // different runs. The labels come from the first run, so every run must return the same ones.
  return Object.fromEntries(
    Object.keys(runs[0] ?? {}).map((name) => [
      name,
      roundToTenth(getMedian(runs.map((run) => run[name] ?? 0))),
    ]),
  );
}

/**
 * Sorts a copy, so the caller's array keeps its order. For [30, 10, 20] the index is 1 and the
 * result 20. An even count gives the upper of the two middle values, and an empty list gives 0.
 */
function getMedian(values: readonly number[]) {
  return values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)] ?? 0;
}

function roundToTenth(value: number) {
  return Math.round(value * 10) / 10;
}

/**
 * Callers wait for this request before they open a page, so that the first requests of the app
 * already get the changed answers.
 */
function sendSandboxControlRequest(endpoint: string, body: object) {
  return fetch(`${sandbox.url}/_sandbox/${endpoint}`, {
    method: 'POST',
    body: JSON.stringify(body),
  });
}

/** Opens a page with a throttled CPU. */
async function createThrottledPage(): Promise<Page> {
  // A new context starts with empty storage and cache, so no run profits from the one before.
  // Whoever gets the page must close its context, which closes the page too.
  const context = await browser.newContext({
    viewport: { width: 390, height: 844 },
    hasTouch: true,
  });
  const page = await context.newPage();
  const session = await context.newCDPSession(page);
  // Set before any navigation, so that loading and starting the app are slowed down as well.
  await session.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
  return page;
}

async function openAndWaitForCards(path: string): Promise<Page> {
  const page = await createThrottledPage();
  // Must be registered before `goto`, because an init script only runs in documents that are
  // created later.
  await page.addInitScript(recordFirstCardsTime);
  await page.goto(sandbox.url + path);
  await page.waitForFunction(() => 'firstCards' in window);
  return page;
}

/**
 * The value counts from the start of the navigation, the zero point of `performance.now()`, and
 * therefore includes loading the page and its scripts.
 */
function getFirstCardsTime(page: Page) {
  return page.evaluate(() => Number(Reflect.get(window, 'firstCards')));
}

async function measureListLoadingAndScrolling(path: string): Promise<Measures> {
  const page = await openAndWaitForCards(path);
  const first = await getFirstCardsTime(page);
  const scrolled = await page.evaluate(scrollTwentyScreens);
  await page.context().close();
  return { 'first cards (ms)': first, ...scrolled };
}

async function measureHomeLoadingAndScrolling(): Promise<Measures> {
  const page = await openAndWaitForCards('/');
  const first = await getFirstCardsTime(page);
  // Read before scrolling, so scripts that load later don't count. `transferSize` is the number of
  // bytes sent over the network, including headers, and so depends on compression.
  const size = await page.evaluate(() =>
    performance
      .getEntriesByType('resource')
      .filter(({ name }) => name.endsWith('.js'))
      .reduce((sum, entry) => sum + (entry as PerformanceResourceTiming).transferSize, 0),
  );
  const scrolled = await page.evaluate(scrollTwentyScreens);
  await page.context().close();
  // The last two measurements open their own pages. They start after the context above is closed,
  // and one waits for the other, so no other page disturbs the frame times.
  return {
    'first cards (ms)': first,
    'long tasks while scrolling (ms)': scrolled['long tasks (ms)'] ?? 0,
    'blank area (%)': scrolled['blank area (%)'] ?? 0,
    'loading indicators (%)': scrolled['loading indicators (%)'] ?? 0,
    'longest frame while swiping rankings (ms), at most 34': await measureRankingSwipes(),
    'longest frame while promotions change (ms), at most 34': await measurePromotionCarousel(),
    'JavaScript loaded at start (kB)': size / 1000,
  };
}

async function measureArticleOpeningAndScrolling(): Promise<Measures> {
  // An empty answer from the ad service keeps ads out of the article. It has to be in place before
  // the app loads.
  await sendSandboxControlRequest('faults', { service: 'ADS', status: 204 });
  const page = await openAndWaitForCards('/');
  // Disable autoplay, otherwise the videos in the article open a dialog that asks about it.
  await page.evaluate(
    () => void window.app.dispatch({ type: 'TOGGLE_AUTO_PLAY', enableAutoPlay: false }),
  );
  await page.waitForTimeout(USER_PAUSE);
  // The first visit: the list already supplies title and image, but the text still needs a
  // request.
  const listed = await page.evaluate(openArticleAndMeasureTimes, TITLE);
  const reopen = async () => {
    await page.evaluate(() => window.app.device.back());
    // Wait until the old article is gone. Otherwise the next measurement would find its title and
    // text at once and report almost no time.
    await page.waitForFunction((title) => !document.querySelector(title), TITLE);
    await page.waitForTimeout(USER_PAUSE);
    return page.evaluate(openArticleAndMeasureTimes, TITLE);
  };
  // Scroll once before measuring, as the space reserved for an ad collapses on the first visit.
  await page.evaluate(sumLayoutShifts, TITLE);
  // The second visit finds the text in the cache, and the ad space has already collapsed.
  const loaded = await reopen();
  await page.waitForTimeout(USER_PAUSE);
  const longest = await page.evaluate(scrollFivePages, TITLE);
  // `scrollFivePages` has moved on to other articles, so open the known one again before measuring
  // its layout shifts.
  await reopen();
  const shifts = await page.evaluate(sumLayoutShifts, TITLE);
  await page.context().close();
  return {
    'title and image of a listed article (ms)': listed.head,
    'text of a listed article, with the request (ms)': listed.text,
    'text of a cached article (ms)': loaded.text,
    'longest frame while changing pages (ms)': longest,
    'layout shifts while scrolling to the end (%)': 100 * shifts,
  };
}

async function measureTimeToOpenPost(): Promise<Measures> {
  const page = await openAndWaitForCards('/');
  await page.waitForTimeout(USER_PAUSE);
  // The first visit only fills the cache; the time of the second one is reported.
  await page.evaluate(openPostAndMeasureTime);
  await page.evaluate(() => window.app.device.back());
  await page.waitForFunction(() => !document.querySelector('[data-testid*="vxGuestDetail-title"]'));
  await page.waitForTimeout(USER_PAUSE);
  const time = await page.evaluate(openPostAndMeasureTime);
  await page.context().close();
  return { 'text of a cached post (ms)': time };
}

/** Zooms in with two fingers, drags the image, resets the zoom with a double tap and swipes to the next image. */
async function measureImageViewerOpeningAndGestures(): Promise<Measures> {
  const page = await openAndWaitForCards('/');
  // The viewer is measured with a loaded article behind it, so the article's smaller images are
  // already there.
  await page.evaluate(openArticleAndMeasureTimes, TITLE);
  await page.waitForTimeout(USER_PAUSE);
  const opened = await page.evaluate(openImageViewerAndMeasureTime);
  await page.waitForTimeout(USER_PAUSE);
  // The handle refers to an array that keeps growing in the page, so it can be read after the
  // gestures.
  const frames = await page.evaluateHandle(recordFrameTimes);
  const at = (x: number) => ({ x, y: 420 });
  for (let round = 0; round < 3; round++) {
    // One path for each finger. The distance between them grows from 90 to 310 pixels, which zooms
    // in.
    await moveFingers(page, [
      [at(150), at(40)],
      [at(240), at(350)],
    ]);
    // Drag the zoomed image 100 pixels to the left and then back, so each round leaves it where it
    // was.
    await moveFingers(page, [[at(250), at(150)]]);
    await moveFingers(page, [[at(150), at(250)]]);
    // Two quick taps make the double tap. The zoom has to be reset before the swipe below, as one
    // finger drags a zoomed image instead of changing it.
    for (let tap = 0; tap < 2; tap++) await page.touchscreen.tap(195, 420);
    await page.waitForTimeout(USER_PAUSE / 3);
    await moveFingers(page, [[at(330), at(30)]]);
    await page.waitForTimeout(USER_PAUSE / 3);
  }
  // The share of slow frames, not the longest one, so a single outlier among many frames has
  // little weight. With 6 slow frames out of 200 the result is 3 %.
  const slow = await frames.evaluate(
    (times) => times.filter((one) => one > 35).length / times.length,
  );
  await page.context().close();
  return { 'tap to image in the viewer (ms)': opened, 'frames over 35 ms (%)': 100 * slow };
}

async function measurePlainHtmlScrolling(): Promise<Measures> {
  const page = await openAndWaitForCards('/?gallery=plain');
  const longest = await page.evaluate(scrollFivePages, '.plain');
  await page.context().close();
  return { 'longest frame while changing pages (ms)': longest };
}

async function measureVideoStart(): Promise<Measures> {
  const data = {
    articleId: 1,
    title: '潮汐',
    type: 'self_host_video',
    videoId: 'tide',
    duration: 15,
  };
  await sendSandboxControlRequest('faults', { service: 'ADS', status: 204 });
  // Three entries are needed because `openAndWaitForCards` waits for three titles. They are
  // identical, so it doesn't matter which one is tapped.
  await sendSandboxControlRequest('content', {
    service: 'VX_NEWSFEED_API',
    path: 'feed/home',
    body: { items: Array.from({ length: 3 }, () => ({ type: 3, data })) },
  });
  const page = await openAndWaitForCards('/');
  await page.waitForTimeout(USER_PAUSE);
  // The duration of 15 seconds appears on the card as 00:15, which is how the thumbnail is found.
  const time = await measureTimeToVideo(page, page.getByText('00:15').first());
  // Restore the sample news for the next measurements.
  await sendSandboxControlRequest('reset', {});
  return time;
}

async function measureVideoStartOnPlainPage(): Promise<Measures> {
  const page = await openAndWaitForCards('/?gallery=plain');
  // Replaces the plain cards with a button that has the same label and creates a bare video
  // element when clicked, so both pages go through the same measurement.
  await page.evaluate(() => {
    const thumbnail = document.createElement('button');
    thumbnail.textContent = '00:15';
    thumbnail.onclick = () => {
      const video = document.createElement('video');
      Object.assign(video, { src: '/media/video/tide.mp4', controls: true, autoplay: true });
      document.body.replaceChildren(video);
    };
    document.body.replaceChildren(thumbnail);
  });
  return measureTimeToVideo(page, page.getByText('00:15'));
}

/**
 * Starts the clock in the page at the click itself, so the time Playwright needs to deliver the
 * click doesn't count. Closes the page's context at the end.
 */
async function measureTimeToVideo(page: Page, thumbnail: Locator): Promise<Measures> {
  const handle = await page.evaluateHandle(() => {
    const result: { after?: number } = {};
    const startTimer = () => {
      const start = performance.now();
      const check = () => {
        const video = document.querySelector('video');
        // The app may create the element some frames after the click, so look again in each frame.
        if (!video) return requestAnimationFrame(check);
        const onFrame: VideoFrameRequestCallback = (now, { mediaTime }) => {
          // A frame at media time 0 can be a still picture from before playback, so only a later
          // frame ends the measurement. `now` uses the same clock as `performance.now()`.
          if (mediaTime > 0) result.after = now - start;
          else video.requestVideoFrameCallback(onFrame);
        };
        return video.requestVideoFrameCallback(onFrame);
      };
      check();
    };
    // Capturing on the document runs before handlers on the elements below it, so their work is
    // included in the time.
    document.addEventListener('click', startTimer, { capture: true, once: true });
    return result;
  });
  await thumbnail.click();
  await page.waitForFunction(({ after }) => after !== undefined, handle);
  const after = await handle.evaluate((result) => result.after ?? 0);
  await page.context().close();
  return { 'tap to first video frame (ms)': after };
}

async function measureQrCodeScan(): Promise<Measures> {
  // Digits fill the text up to 100 characters, which makes a denser code than the short word alone
  // would. The camera shows it before the scanner opens.
  camera.show('vornix'.padEnd(100, '0123456789'));
  const page = await openAndWaitForCards('/');
  await page.waitForTimeout(USER_PAUSE);
  const time = await page.evaluate(measureQrCodeDecoding);
  await page.context().close();
  return { 'first camera frame to decoded code (ms)': time };
}

async function measureCommentInteractions(): Promise<Measures> {
  // The texts repeat one to three times, so the rows differ in height. The like counts start at
  // 1000 and are unique, so a label such as 赞 1000 identifies one comment.
  const commentList = Array.from({ length: 200 }, (_, at) => ({
    id: at + 1,
    commentUserId: `zabro_${at + 100}`,
    username: `读者${at + 1}`,
    commentContent: '火车站台上的凉粉，值得专程去一趟。'.repeat(1 + (at % 3)),
    commentCreatedAt: 1_700_000_000,
    support: 1000 + at,
  }));
  const body = { applicationCode: 'P0000', hasMore: false, count: 200, commentList };
  await sendSandboxControlRequest('content', { service: 'COMMENT_API', path: '', body });
  const page = await openAndWaitForCards('/');
  // Logs in with a made-up token of three parts, of which only the middle one holds data, and then
  // opens the article. The login comes first, so that the article opens for a logged-in user.
  await page.evaluate(() => {
    const authorization = `h.${btoa(JSON.stringify({ uId: 7 }))}.s`;
    const params = { articleId: '1001', isScrollToCommentSection: true };
    const to = { type: 'Navigation/NAVIGATE', routeName: 'ArticleDetail', params };
    window.app.dispatch({ type: 'AUTH_LOG_IN', authResp: { authorization } } as never);
    window.app.dispatch(to as never);
  });
  // The first comment has 1000 likes. A tap must turn its label into 赞 1001, which no button has
  // before only if the second comment isn't rendered yet.
  const like = await measureTimeToElement(page, 'click', '[aria-label="赞 1001"]', () =>
    page.getByRole('button', { name: '赞 1000', exact: true }).click(),
  );
  await page.getByTestId('articleDetail-actionBar-comment-button').click();
  await page.getByRole('textbox').waitFor();
  // The button is disabled while the field is empty, so it only matches this selector after the key press.
  const enabledButton = '[aria-label="发布"]:not([aria-disabled=true])';
  const key = await measureTimeToElement(page, 'keydown', enabledButton, () =>
    page.keyboard.press('a'),
  );
  await page.context().close();
  return { 'tap on like to new count (ms)': like, 'key press to enabled button (ms)': key };
}

async function measureMeTab(): Promise<Measures> {
  const page = await openAndWaitForCards('/');
  await page.waitForTimeout(USER_PAUSE);
  const time = await measureTimeToElement(page, 'click', '[data-testid^="me-screen-"]', () =>
    page.getByTestId('bottomBar-profile-false-btn').click(),
  );
  await page.context().close();
  // The debounce time is a fixed wait, not work. If 350 ms pass between the press and the first
  // rows, the result is 150 ms.
  return { 'tab press to first rows (ms)': time - NAVIGATION_DELAY };
}

/** Measures the time from a user action to the first frame with the expected element. */
async function measureTimeToElement(
  page: Page,
  event: string,
  selector: string,
  act: () => Promise<void>,
) {
  // `evaluateHandle` returns a reference to the object in the page, which the timer fills in
  // later. It passes on a single argument, hence the pair.
  const time = await page.evaluateHandle(
    ([name, shown]) => {
      const result: { time?: number } = {};
      const startTimer = () => {
        const start = performance.now();
        const check = () => {
          if (document.querySelector(shown)) result.time = performance.now() - start;
          else requestAnimationFrame(check);
        };
        requestAnimationFrame(check);
      };
      // The listener must be in place before `act` runs, or the event would be missed. With
      // `once`, later events don't start a second timer.
      document.addEventListener(name, startTimer, { capture: true, once: true });
      return result;
    },
    [event, selector] as const,
  );
  await act();
  await page.waitForFunction((result) => result.time !== undefined, time);
  return time.evaluate((result) => result.time ?? 0);
}

/** Swipes the ranking cards five times and returns the longest frame time. */
async function measureRankingSwipes(): Promise<number> {
  const page = await openHomeAndScrollTo('[aria-label="查看更多"]');
  const frames = await page.evaluateHandle(recordFrameTimes);
  const finger = await page.context().newCDPSession(page);
  for (let swipe = 0; swipe < 5; swipe++) {
    // The finger starts at x 300 and ends at 50, so it stays inside the 390 pixel wide screen. At
    // y 400 it is above the element found before, whose top is below 450.
    await finger.send('Input.synthesizeScrollGesture', { x: 300, y: 400, xDistance: -250 });
  }
  // The maximum is calculated in the page, so only one number has to be transferred.
  const longest = await frames.evaluate((times) => Math.max(...times));
  await page.context().close();
  return longest;
}

/** Waits for two automatic steps of the promotion carousel and returns the longest frame time. */
async function measurePromotionCarousel(): Promise<number> {
  const page = await openHomeAndScrollTo('[aria-label^="投票"]');
  const frames = await page.evaluateHandle(recordFrameTimes);
  await page.waitForTimeout(9000);
  const longest = await frames.evaluate((times) => Math.max(...times));
  await page.context().close();
  return longest;
}

/** Opens the home page and scrolls until the element is in the lower half of the screen. */
async function openHomeAndScrollTo(selector: string): Promise<Page> {
  const page = await openAndWaitForCards('/');
  // The element must be fully visible and start below 450 pixels. On a screen 844 pixels high this
  // zone measures 394 pixels, more than one wheel step of 150, so a small element isn't jumped
  // over.
  const isInLowerHalf = (wanted: string) =>
    [...document.querySelectorAll(wanted)].some((one) => {
      const { top, bottom } = one.getBoundingClientRect();
      return top > 450 && bottom < innerHeight;
    });
  // Wheel events go to whatever is under the mouse, so it has to be above the list first.
  await page.mouse.move(200, 400);
  while (!(await page.evaluate(isInLowerHalf, selector))) {
    await page.mouse.wheel(0, 150);
    // Give the page a frame to apply the scrolling before the position is checked again.
    await page.evaluate(() => new Promise(requestAnimationFrame));
  }
  // Wait until the rows around the element are rendered.
  await page.waitForTimeout(1000);
  return page;
}

/** Runs in the browser. Records when the first three cards have been painted. */
function recordFirstCardsTime() {
  const check = () => {
    // The plain page must use the same test ids as the app, or this check would never succeed
    // there.
    const titles = document.querySelectorAll('[data-testid^="articleList-articleTitle"]');
    if (titles.length < 3) requestAnimationFrame(check);
    else requestAnimationFrame(() => Reflect.set(window, 'firstCards', performance.now()));
  };
  // A frame callback runs before its frame is painted. That is why `check` takes the time one
  // frame after it has found the cards.
  requestAnimationFrame(check);
}

/** Runs in the browser. Scrolls 20 screens at 5000 pixels per second, like a fast fling. */
async function scrollTwentyScreens(): Promise<Measures> {
  const cardSelector = '[data-testid^="articleList-articleTitle"]';
  const [first, second] = document.querySelectorAll(cardSelector);
  let rowsParent = first?.parentElement;
  // Climb from the first card to the nearest element that also contains the second one. Its
  // children are the rows, whatever elements wrap each card.
  while (rowsParent && !rowsParent.contains(second ?? null)) rowsParent = rowsParent.parentElement;
  let list = rowsParent;
  // Find the element that scrolls the rows. If there is none, the document itself scrolls.
  while (list && !['auto', 'scroll'].includes(getComputedStyle(list).overflowY)) {
    list = list.parentElement;
  }
  const scroller = list ?? document.documentElement;
  let longTasks = 0;
  // The browser reports only tasks longer than 50 ms, so the sum leaves out shorter ones.
  new PerformanceObserver((entries) => {
    for (const { duration } of entries.getEntries()) longTasks += duration;
  }).observe({ type: 'longtask' });

  let longest = 0;
  let points = 0;
  let blank = 0;
  let waiting = 0;
  let rows = 0;
  const begin = performance.now();
  let last = begin;
  const end = scroller.scrollTop + 20 * innerHeight;
  // The tolerance of one pixel lets the loop end when the browser rounds the scroll position.
  while (scroller.scrollTop < end - 1) {
    const now: number = await new Promise(requestAnimationFrame);
    longest = Math.max(longest, now - last);
    last = now;
    const before = scroller.scrollTop;
    // The position follows from the elapsed time, not from the number of frames: after 100 ms it
    // is 500 pixels, however few frames there were. A slow page therefore has to skip content
    // instead of scrolling slower. This assumes that the list starts at the top.
    scroller.scrollTop = Math.min(end, ((now - begin) / 1000) * 5000);
    // Stop after ten seconds if the position no longer changes, for example because the list is
    // shorter than 20 screens.
    if (scroller.scrollTop === before && now - begin > 10_000) break;
    rows = Math.max(rows, document.querySelectorAll(cardSelector).length);
    // Probe the middle of the screen every 60 pixels, without the areas at the top and bottom. A
    // height of 844 gives 11 points, from 150 to 750.
    for (let y = 150; y < innerHeight - 60; y += 60) {
      const hit = document.elementFromPoint(innerWidth / 2, y);
      points++;
      const row = [...(rowsParent?.children ?? [])].find((one) => one.contains(hit));
      // The row is a loading indicator, because the next entries haven't loaded yet.
      if (row?.querySelector('[role=progressbar]')) waiting++;
      // The row has not rendered yet: it is missing or empty.
      else if (!row?.textContent && !row?.querySelector('img, iframe')) blank++;
    }
  }
  // Collect garbage first, so that the heap size shows what is still in use. Without the browser
  // flag `gc` is missing and the call is skipped.
  Reflect.get(window, 'gc')?.();
  const { memory } = performance as unknown as { memory: { usedJSHeapSize: number } };
  return {
    'longest frame (ms)': longest,
    'long tasks (ms)': longTasks,
    'heap (MB)': memory.usedJSHeapSize / 1_000_000,
    'blank area (%)': (100 * blank) / points,
    'loading indicators (%)': (100 * waiting) / points,
    'mounted rows': rows,
  };
}

/** Runs in the browser. Opens a post and measures how long its text takes to appear. */
async function openPostAndMeasureTime() {
  const start = performance.now();
  window.app.dispatch({
    type: 'Navigation/NAVIGATE',
    routeName: 'VxGuestDetail',
    params: { articleId: 701 },
  });
  // Looks for a phrase in the text of the whole page, so the post must not be on the page yet when
  // this starts.
  while (!document.body.textContent.includes('本子是蓝布面的')) {
    await new Promise(requestAnimationFrame);
  }
  return performance.now() - start;
}

/** Runs in the browser. Opens an article and measures how long its title, image and text take to appear. */
async function openArticleAndMeasureTimes(titleSelector: string) {
  const start = performance.now();
  window.app.dispatch({
    type: 'Navigation/NAVIGATE',
    routeName: 'ArticleDetail',
    // The second article contains every block type.
    params: { listParams: { listType: 'recommend', categoryId: 'homepage' }, itemIndex: 1 },
  });
  // Zero means not seen yet. The loop runs until both times are set, and `||=` keeps the first
  // one.
  const times = { head: 0, text: 0 };
  while (!times.head || !times.text) {
    await new Promise(requestAnimationFrame);
    let page = document.querySelector(titleSelector);
    // Climb from the title to the scrolling element around it, so that images and text of the
    // adjacent pages aren't mistaken for this article. The lookup is repeated in each frame,
    // because the element may appear late or be replaced.
    while (page && getComputedStyle(page).overflowY !== 'auto') page = page.parentElement;
    const picture = page?.querySelector<HTMLImageElement>('img[src*="/media/"]');
    if (picture?.complete) times.head ||= performance.now() - start;
    if (page?.textContent.includes('从渡口到灯塔')) times.text ||= performance.now() - start;
  }
  return times;
}

/** Runs in the browser. Opens the image viewer and measures how long the tapped image takes to appear. */
async function openImageViewerAndMeasureTime() {
  const start = performance.now();
  window.app.dispatch({
    type: 'Navigation/NAVIGATE',
    routeName: 'ArticleDetailPhotoStoryV2',
    params: { articleId: 64001, mediaId: 6400161 },
  });
  // While this version of the image loads, its element shows the smaller version from the article.
  const image = '[data-testid=gallery-pages] img[src*="walk-ferry.webp?v=w800"]';
  // The selector names the larger file, so the smaller image shown in the meantime doesn't end the
  // measurement.
  while (!document.querySelector(image)) await new Promise(requestAnimationFrame);
  return performance.now() - start;
}

/** Runs in the browser. Starts recording the frame times. */
function recordFrameTimes() {
  // The caller keeps a handle to this array. Recording has no end of its own and stops when the
  // page closes.
  const times: number[] = [];
  let last = performance.now();
  const watch = (now: number) => {
    times.push(now - last);
    last = now;
    requestAnimationFrame(watch);
  };
  requestAnimationFrame(watch);
  return times;
}

/** Runs in the browser. Scrolls to the end of the article and returns the sum of the layout shifts. */
async function sumLayoutShifts(titleSelector: string) {
  let sum = 0;
  // Reports only shifts that happen from now on, because `buffered` isn't set. Each call therefore
  // has a sum of its own.
  new PerformanceObserver((entries) => {
    for (const entry of entries.getEntries()) sum += Number(Reflect.get(entry, 'value'));
  }).observe({ type: 'layout-shift' });
  let list = document.querySelector(titleSelector);
  while (list && getComputedStyle(list).overflowY !== 'auto') list = list.parentElement;
  // Scrolls 20 pixels per frame and stops after 60 frames in a row without movement. Content that
  // loads late at the end can still make the list longer and resets the count.
  for (let atEnd = 0; list && atEnd < 60; ) {
    await new Promise(requestAnimationFrame);
    const before = list.scrollTop;
    list.scrollTop += 20;
    atEnd = list.scrollTop === before ? atEnd + 1 : 0;
  }
  return sum;
}

/** Runs in the browser. Measures the time from the first camera frame to the decoded QR code. */
async function measureQrCodeDecoding() {
  // `loadeddata` doesn't bubble, so a listener on the document only receives it while capturing.
  // It is added before the scanner opens, so that the first frame can't be missed.
  const picture = new Promise<number>((onFrame) => {
    const options = { capture: true, once: true };
    document.addEventListener('loadeddata', () => onFrame(performance.now()), options);
  });
  const { dispatch, getState } = window.app;
  dispatch({ type: 'Navigation/NAVIGATE', routeName: 'QRCodeScanner' } as never);
  const first = await picture;
  // Checks the store with timers instead of frame callbacks, so the result isn't rounded up to the
  // next frame.
  while (!getState().walletV2.qrCode.qrCodeValue) await new Promise((go) => setTimeout(go));
  return performance.now() - first;
}

/** Runs in the browser. Scrolls five pages and returns the longest frame time. */
async function scrollFivePages(selector: string) {
  let scroller = document.querySelector(selector);
  // Content wider than the element identifies the horizontal pager around the article. The plain
  // page scrolls vertically and is used directly.
  const isPager = (one: Element) => one.scrollWidth > one.clientWidth;
  const isPlain = selector === '.plain';
  while (scroller && !isPlain && !isPager(scroller)) scroller = scroller.parentElement;
  if (!scroller) throw new Error('no scrollable element found');
  const { clientWidth, clientHeight } = scroller;
  let longest = 0;
  for (let turn = 0; turn < 5; turn++) {
    let isMoving = true;
    // Added before the scrolling starts. There must be room for five more pages, because without
    // movement no `scrollend` arrives and the loop below keeps waiting.
    scroller.addEventListener('scrollend', () => (isMoving = false), { once: true });
    const way = isPlain ? { top: clientHeight } : { left: clientWidth };
    scroller.scrollBy({ ...way, behavior: 'smooth' });
    // Starts from a fresh frame, so the pause of one second between two pages doesn't count as a
    // long frame.
    for (let last = await new Promise<number>(requestAnimationFrame); isMoving; ) {
      const now = await new Promise<number>(requestAnimationFrame);
      longest = Math.max(longest, now - last);
      last = now;
    }
    await new Promise((resolve) => setTimeout(resolve, 1000));
  }
  return longest;
}
