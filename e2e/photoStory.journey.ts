/*
 * Drives the full-screen photo viewer with touch, mouse and navigation actions, and checks the
 * page counter, the size of the image and the screen that remains after closing. Most tests first
 * serve an article to the sandbox, then open the app and navigate to the viewer or to the article
 * that leads to it. The helpers at the top look only at the current page, because neighbouring
 * pages are in the document as well. Ads count as pages, so the expected counters depend on
 * whether a test lets them in.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { setUpBrowserTests, until } from './app.ts';
import { completeSignIn } from './signIn.ts';
import { moveFingers, swipe } from './swipe.ts';

const { open, sandbox } = setUpBrowserTests();

const NEWSFEED = 'VX_NEWSFEED_API';
const serve = (path: string, body: object) => sandbox.content({ service: NEWSFEED, path, body });

/**
 * `{sandbox}` has no dollar sign, so it stays in the address as literal text; only the id is
 * filled in.
 */
const createImage = (mediaId: number) => ({
  mediaId,
  originalWidth: 1200,
  originalHeight: 800,
  caption: `图${mediaId}`,
  cdnUrl: `{sandbox}/media/sea/${mediaId}.webp`,
});
const gallery = (...ids: number[]) => ({ blockType: 'gallery', images: ids.map(createImage) });

/**
 * The main image and seven gallery images make eight pages. With the two ad pages the counter
 * shows 10, and image 2 is on page 3, behind the first ad.
 */
const story = {
  articleId: 1,
  title: '灯塔',
  mainCategory: '海岸',
  contentType: 'photostory',
  mainImage: createImage(1),
  teaser: ['一盏灯照了一百年。'],
  blocks: [gallery(2, 3, 4, 5, 6, 7, 8)],
  relatedArticles: [{ data: { articleId: 2, title: '渡口', mainImage: createImage(9) } }],
};

const navigate = (routeName: string, params: object) => ({
  type: 'Navigation/NAVIGATE',
  routeName,
  params,
});
const openViewer = navigate('PhotoStoryV2', { articleId: '1' });

/** Finds an element on the current page, not on the neighbouring pages. */
const visibleElement = (page: Page, selector: string) =>
  page.locator(`${selector}:visible:not([aria-hidden=true] *)`);
/**
 * Exact, because `1/1` would otherwise also be found in `1/10`.
 */
const pageCounter = (page: Page, place: string) =>
  visibleElement(page, '[data-testid^=gallery-pagingInfo]').getByText(place, { exact: true });
const currentImage = (page: Page) => visibleElement(page, 'img[src*="v=w800"]');
/**
 * The box includes the zoom, so its width tells how far an image is enlarged. An image without a
 * box counts as 0, and rounding allows comparison with whole pixels.
 */
const getImageWidth = async (page: Page) =>
  Math.round((await currentImage(page).boundingBox())?.width ?? 0);
const waitForWidth = (page: Page, expected: (width: number) => boolean) =>
  until(() => getImageWidth(page), expected);

const createPoint = (x: number, y = 420) => ({ x, y });
/**
 * `from` and `to` are distances from the middle, x = 195. From 40 to 100 the fingers go from 155
 * and 235 to 95 and 295, so their gap grows from 80 to 200 and the image zooms in; from 100 to 20
 * they pinch.
 */
const moveTwoFingers = (page: Page, from: number, to: number) =>
  moveFingers(page, [
    [createPoint(195 - from), createPoint(195 - to)],
    [createPoint(195 + from), createPoint(195 + to)],
  ]);

/** Swipes past the ad, which is the second page. */
async function skipAd(page: Page) {
  const overlay = page.getByTestId('gallery-overlayAd');
  // The overlay is present on a page beside the ad and is removed once the ad itself is reached.
  // Waiting for both keeps the second swipe from starting before the first has finished.
  await overlay.waitFor();
  await moveFingers(page, [[createPoint(330), createPoint(30)]]);
  await overlay.waitFor({ state: 'detached' });
  await moveFingers(page, [[createPoint(330), createPoint(30)]]);
}

test('a long caption expands and collapses', async () => {
  // Six characters repeated 40 times give 240, too long to be shown in full.
  const imageWithLongCaption = { ...createImage(2), caption: '灯塔下的海。'.repeat(40) };
  await serve('articles/1', {
    ...story,
    blocks: [{ blockType: 'gallery', images: [imageWithLongCaption] }],
  });
  const { page, dispatch } = await open();
  await dispatch(openViewer);
  // Three pages: the main image, the ad and the image with the long caption, which `skipAd`
  // reaches with its two swipes.
  await pageCounter(page, '1/3').waitFor();
  await skipAd(page);
  await pageCounter(page, '3/3').waitFor();
  await visibleElement(page, ':text("展开")').tap();
  await visibleElement(page, ':text("收起")').tap();
  await visibleElement(page, ':text("展开")').waitFor();
});

test('in a photo story a swipe changes the page, two fingers zoom the image, and pinching closes the story', async () => {
  await serve('articles/1', story);
  const { page, dispatch, waitForScreen } = await open();
  await dispatch(openViewer);
  await pageCounter(page, '1/10').waitFor();
  await skipAd(page);
  await pageCounter(page, '3/10').waitFor();

  // The image must have its normal width before the fingers move, or the zoom would start from an
  // unfinished layout.
  await waitForWidth(page, (now) => now === 390);
  await moveTwoFingers(page, 40, 100);
  await waitForWidth(page, (now) => now > 500);
  const { x = 0 } = (await currentImage(page).boundingBox()) ?? {};
  // One finger moves 100 pixels to the left. In a zoomed image this has to shift the image by more
  // than 50 and leave the page as it is, which the counter confirms afterwards.
  await moveFingers(page, [[createPoint(250), createPoint(150)]]);
  await until(
    async () => (await currentImage(page).boundingBox())?.x ?? 0,
    (now) => now < x - 50,
  );
  await pageCounter(page, '3/10').waitFor();
  // The first double tap undoes the zoom of the two fingers, the second enlarges the image and the
  // third resets it. At 1266 wide, an image of 1200 × 800 is 844 high.
  for (const expected of [390, 1266, 390]) {
    // Send both taps at once, otherwise they could count as two single taps on a busy machine.
    await Promise.all([page.touchscreen.tap(195, 420), page.touchscreen.tap(195, 420)]);
    await waitForWidth(page, (now) => now === expected);
  }
  const overlay = page.getByTestId('gallery-overlayAd');
  // Page 3 is beside the ad, so a swipe to the right leads back onto it, and the thumbnails are
  // then opened from there.
  await overlay.waitFor();
  await moveFingers(page, [[createPoint(30), createPoint(330)]]);
  await overlay.waitFor({ state: 'detached' });
  await page.getByRole('button', { name: '缩略图' }).tap();
  // Only the eight images have thumbnails; the two ads don't.
  await until(
    () => page.getByTestId(/^gallery-thumbnail/).count(),
    (count) => count === 8,
  );
  await page.getByTestId('gallery-thumbnail4-btn').tap();
  // The fourth image is on page 5, since the first ad comes before it.
  await pageCounter(page, '5/10').waitFor();
  await overlay.waitFor();

  await moveTwoFingers(page, 100, 20);
  await waitForScreen('Tabbar1');
});

test('in a photo story the mouse changes the page, only pans an image while it is zoomed, and seeks in a video', async () => {
  const video = {
    blockType: 'self_host_video',
    videoId: 'ebb',
    type: 'self_host_video',
    duration: 15,
  };
  // With ads blocked, the main image, one gallery image and the video make exactly three pages.
  await serve('articles/1', { ...story, blockAd: true, blocks: [gallery(2), video] });
  await sandbox.faults({ service: 'ADS', path: '', status: 204 });
  const { page, dispatch } = await open();
  await dispatch(openViewer);
  await pageCounter(page, '1/3').waitFor();
  await waitForWidth(page, (now) => now === 390);
  // Moves in five steps, so the page receives a gradual drag instead of a single jump.
  const drag = async (from: number, to: number, y = 420) => {
    await page.mouse.move(from, y);
    await page.mouse.down();
    await page.mouse.move(to, y, { steps: 5 });
    await page.mouse.up();
  };
  await page.mouse.dblclick(195, 420);
  await waitForWidth(page, (now) => now > 500);
  const { x = 0 } = (await currentImage(page).boundingBox()) ?? {};
  await drag(250, 150);
  await until(
    async () => (await currentImage(page).boundingBox())?.x ?? 0,
    (now) => now < x - 50,
  );
  await pageCounter(page, '1/3').waitFor();
  // Zooms out again, as a drag only changes the page while the image has its normal size.
  await page.mouse.dblclick(195, 420);
  await waitForWidth(page, (now) => now === 390);

  for (const place of ['2/3', '3/3']) {
    await drag(300, 100);
    await pageCounter(page, place).waitFor();
  }
  await page.mouse.click(195, 420);
  const playing = visibleElement(page, 'video');
  const time = () => playing.evaluate((one: HTMLVideoElement) => one.currentTime);
  await until(time, (now) => now > 0);
  const box = await playing.boundingBox();
  // Besides failing early, this rules out `null` for the calculation below.
  assert.ok(box);
  // Drag the seek bar of Chromium's video controls.
  await drag(60, 300, box.y + box.height - 23);
  // Playback alone would need more than nine seconds to get here, so the drag must have moved the
  // position in the 15-second video. The counter then shows that the same drag didn't turn the
  // page.
  await until(time, (now) => now > 9);
  await pageCounter(page, '3/3').waitFor();
  // The same kind of drag at the default height, away from the controls, does go back a page.
  await drag(100, 300);
  await pageCounter(page, '2/3').waitFor();
});

test('if the ad config loads late, the user stays on the same image', async () => {
  await serve('articles/1', story);
  const { page, dispatch, state } = await open();
  // The app's own ad config must have arrived first, or it could later replace the ones dispatched
  // here.
  await until(
    () => state('app.adConfigState'),
    (now) => now === 'SUCCESS',
  );
  const loadAdConfig = (adConfig: object) => dispatch({ type: 'LOAD_AD_CONFIG_SUCCESS', adConfig });
  await loadAdConfig({});
  await dispatch(openViewer);
  await pageCounter(page, '1/8').waitFor();
  await moveFingers(page, [[createPoint(330), createPoint(30)]]);
  await pageCounter(page, '2/8').waitFor();
  await loadAdConfig({ PHOTO_STORY_DEFAULT: { adTag: '/1/ad', positions: '1...5', sizes: [] } });
  // The late config adds one ad before the current image and one after it, so 2/8 becomes 3/10
  // while image 2 stays in view.
  await pageCounter(page, '3/10').waitFor();
  await currentImage(page)
    .and(page.getByRole('img', { name: '图2' }))
    .waitFor();
});

test('a photo story that opened from its article closes together with it, however the user closes it; a failed one can be retried', async () => {
  await serve('articles/1', story);
  const { page, dispatch, device, waitForScreen } = await open();
  const close = page.getByRole('button', { name: '关闭' }).first();
  // Functions, so that each way of closing runs only when its turn comes, on a newly opened story.
  const closeActions = {
    button: () => close.tap(),
    'two fingers': () => moveTwoFingers(page, 100, 20),
    "Android's button": () => device('back'),
    "the iPhone's swipe": () => dispatch({ type: 'Navigation/BACK' }),
  };
  for (const closeStory of Object.values(closeActions)) {
    await dispatch(navigate('ArticleDetail', { articleId: 1 }));
    await pageCounter(page, '1/10').waitFor();
    // The pinch needs an image that is laid out, so the loop waits for the full width before it
    // closes the story.
    await waitForWidth(page, (now) => now === 390);
    await closeStory();
    // Arriving at the tabs, not at the article, shows that the article was closed too.
    await waitForScreen('Tabbar1');
  }

  // A separate article keeps the fault and the request count apart from the loads of article 1
  // above.
  await serve('articles/3', { ...story, articleId: 3 });
  await sandbox.faults({ service: NEWSFEED, path: 'articles/3', status: 500, times: 6 });
  await dispatch(navigate('PhotoStoryV2', { articleId: '3' }));
  await close.waitFor();
  await page.getByRole('button', { name: '发生错误，请重试' }).tap();
  await pageCounter(page, '1/10').waitFor();
  // Six failed requests, then the one that the retry button sent.
  assert.equal((await sandbox.requests(NEWSFEED, 'articles/3')).length, 7);
});

test('a photo story between other articles returns to its article page, and a tap there opens it again', async () => {
  const { page, dispatch, device, waitForScreen } = await open();
  await page.getByText('停运十二年的川西小站重开').first().waitFor();
  const articleTitle = (title: string) =>
    visibleElement(page, `[data-testid*=articleDetail-title]:text("${title}")`);
  // The list parameters give the article neighbours, which the swipes below depend on.
  await dispatch(
    navigate('ArticleDetail', {
      articleId: 63002,
      listParams: { listType: 'recommend', categoryId: 'homepage' },
    }),
  );
  await articleTitle('马拉松最后一名').waitFor();
  await swipe(articleTitle('马拉松最后一名'), { x: -290 });
  // The swipe opens the story the first time, and the tap at the end of each round opens it again.
  // After two rounds it is therefore open once more and is closed below the loop.
  for (const close of [
    () => page.getByRole('button', { name: '关闭' }).first().tap(),
    () => device('back'),
  ]) {
    await waitForScreen('PhotoStoryV2');
    await close();
    await waitForScreen('ArticleDetail');
    await articleTitle('冰岛小镇之夜').tap();
  }
  await waitForScreen('PhotoStoryV2');
  await device('back');
  await swipe(articleTitle('冰岛小镇之夜'), { x: 290 });
  await articleTitle('马拉松最后一名').waitFor();
});

test('tapping an image in an article opens that image, and the user can bookmark and comment on the article there', async () => {
  // Disable ads: an ad that loads above the images would move them away from the tap.
  const article = { ...story, contentType: 'article', blockAd: true };
  await serve('articles/1', { ...article, blocks: [gallery(2, 3, 4)] });
  const { page, dispatch } = await open();
  await dispatch(navigate('ArticleDetail', { articleId: 1, isSingleArticle: true }));
  await page.getByRole('img', { name: '图4' }).tap();
  // The main image comes first and the gallery has three images, so image 4 is the last of four.
  await pageCounter(page, '4/4').waitFor();

  const field = page.getByRole('button', { name: /^(抢先|发表评论)/ }).last();
  // Without a session this tap leads to the sign-in, after which the user must be back at the same
  // image.
  await field.tap();
  await completeSignIn(page);
  await pageCounter(page, '4/4').waitFor();
  const sheet = page.getByText('评论', { exact: true });
  // The sign-in doesn't open the comments by itself; the second tap on the field, now with a
  // session, does.
  assert.equal(await sheet.count(), 0);
  await page.getByTestId('articleDetail-actionBar-bookmark-button').last().tap();
  await page.getByText('已加至我的收藏').last().waitFor();
  await field.tap();
  await sheet.waitFor();
});
