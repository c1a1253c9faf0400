import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { journey, until } from './app.ts';
import { completeSignIn } from './signIn.ts';
import { moveFingers, swipe } from './swipe.ts';

const { open, sandbox } = journey();

const NEWSFEED = 'VX_NEWSFEED_API';
const serve = (path: string, body: object) => sandbox.content({ service: NEWSFEED, path, body });

const picture = (mediaId: number) => ({
  mediaId,
  originalWidth: 1200,
  originalHeight: 800,
  caption: `图${mediaId}`,
  cdnUrl: `{sandbox}/media/sea/${mediaId}.webp`,
});
const gallery = (...ids: number[]) => ({ blockType: 'gallery', images: ids.map(picture) });

const story = {
  articleId: 1,
  title: '灯塔',
  mainCategory: '海岸',
  contentType: 'photostory',
  mainImage: picture(1),
  teaser: ['一盏灯照了一百年。'],
  blocks: [gallery(2, 3, 4, 5, 6, 7, 8)],
  relatedArticles: [{ data: { articleId: 2, title: '渡口', mainImage: picture(9) } }],
};

const navigate = (routeName: string, params: object) => ({
  type: 'Navigation/NAVIGATE',
  routeName,
  params,
});
const viewer = navigate('PhotoStoryV2', { articleId: '1' });

/** On the page that the reader sees, not on its neighbours. */
const seen = (page: Page, selector: string) =>
  page.locator(`${selector}:visible:not([aria-hidden=true] *)`);
const counter = (page: Page, place: string) =>
  seen(page, '[data-testid^=gallery-pagingInfo]').getByText(place, { exact: true });
const shown = (page: Page) => seen(page, 'img[src*="v=w800"]');
const widthOf = async (page: Page) => Math.round((await shown(page).boundingBox())?.width ?? 0);
const width = (page: Page, wanted: (width: number) => boolean) =>
  until(() => widthOf(page), wanted);

const at = (x: number, y = 420) => ({ x, y });
const spread = (page: Page, from: number, to: number) =>
  moveFingers(page, [
    [at(195 - from), at(195 - to)],
    [at(195 + from), at(195 + to)],
  ]);

/** The second page is one. */
async function passAd(page: Page) {
  const overlay = page.getByTestId('gallery-overlayAd');
  await overlay.waitFor();
  await moveFingers(page, [[at(330), at(30)]]);
  await overlay.waitFor({ state: 'detached' });
  await moveFingers(page, [[at(330), at(30)]]);
}

test('a long caption unfolds and folds', async () => {
  const told = { ...picture(2), caption: '灯塔下的海。'.repeat(40) };
  await serve('articles/1', { ...story, blocks: [{ blockType: 'gallery', images: [told] }] });
  const { page, dispatch } = await open();
  await dispatch(viewer);
  await counter(page, '1/3').waitFor();
  await passAd(page);
  await counter(page, '3/3').waitFor();
  await seen(page, ':text("展开")').tap();
  await seen(page, ':text("收起")').tap();
  await seen(page, ':text("展开")').waitFor();
});

test('a photo story: on by a swipe, large by two fingers, and closed when it is pinched small', async () => {
  await serve('articles/1', story);
  const { page, dispatch, waitForScreen } = await open();
  await dispatch(viewer);
  await counter(page, '1/10').waitFor();
  await passAd(page);
  await counter(page, '3/10').waitFor();

  await width(page, (now) => now === 390);
  await spread(page, 40, 100);
  await width(page, (now) => now > 500);
  const { x = 0 } = (await shown(page).boundingBox()) ?? {};
  await moveFingers(page, [[at(250), at(150)]]);
  await until(
    async () => (await shown(page).boundingBox())?.x ?? 0,
    (now) => now < x - 50,
  );
  await counter(page, '3/10').waitFor();
  for (const wanted of [390, 1266, 390]) {
    // At once: on a busy machine each would be a tap of its own.
    await Promise.all([page.touchscreen.tap(195, 420), page.touchscreen.tap(195, 420)]);
    await width(page, (now) => now === wanted);
  }
  const overlay = page.getByTestId('gallery-overlayAd');
  await overlay.waitFor();
  await moveFingers(page, [[at(30), at(330)]]);
  await overlay.waitFor({ state: 'detached' });
  await page.getByRole('button', { name: '缩略图' }).tap();
  assert.equal(await page.getByTestId(/^gallery-thumbnail/).count(), 8);
  await page.getByTestId('gallery-thumbnail4-btn').tap();
  await counter(page, '5/10').waitFor();
  await overlay.waitFor();

  await spread(page, 100, 20);
  await waitForScreen('Tabbar1');
});

test('a mouse turns the pages, but moves an enlarged picture alone, and winds a film on', async () => {
  const film = {
    blockType: 'self_host_video',
    videoId: 'ebb',
    type: 'self_host_video',
    duration: 15,
  };
  await serve('articles/1', { ...story, blockAd: true, blocks: [gallery(2), film] });
  await sandbox.faults({ service: 'ADS', path: '', status: 204 });
  const { page, dispatch } = await open();
  await dispatch(viewer);
  await counter(page, '1/3').waitFor();
  await width(page, (now) => now === 390);
  const swipe = async (from: number, to: number, y = 420) => {
    await page.mouse.move(from, y);
    await page.mouse.down();
    await page.mouse.move(to, y, { steps: 5 });
    await page.mouse.up();
  };
  await page.mouse.dblclick(195, 420);
  await width(page, (now) => now > 500);
  const { x = 0 } = (await shown(page).boundingBox()) ?? {};
  await swipe(250, 150);
  await until(
    async () => (await shown(page).boundingBox())?.x ?? 0,
    (now) => now < x - 50,
  );
  await counter(page, '1/3').waitFor();
  await page.mouse.dblclick(195, 420);
  await width(page, (now) => now === 390);

  for (const place of ['2/3', '3/3']) {
    await swipe(300, 100);
    await counter(page, place).waitFor();
  }
  await page.mouse.click(195, 420);
  const playing = seen(page, 'video');
  const time = () => playing.evaluate((one: HTMLVideoElement) => one.currentTime);
  await until(time, (now) => now > 0);
  const box = await playing.boundingBox();
  assert.ok(box);
  // There Chromium draws the film's bar.
  await swipe(60, 300, box.y + box.height - 23);
  await until(time, (now) => now > 9);
  await counter(page, '3/3').waitFor();
  await swipe(100, 300);
  await counter(page, '2/3').waitFor();
});

test('ads that the settings bring late leave the reader on his picture', async () => {
  await serve('articles/1', story);
  const { page, dispatch, state } = await open();
  await until(
    () => state('app.adConfigState'),
    (now) => now === 'SUCCESS',
  );
  const settings = (adConfig: object) => dispatch({ type: 'LOAD_AD_CONFIG_SUCCESS', adConfig });
  await settings({});
  await dispatch(viewer);
  await counter(page, '1/8').waitFor();
  await moveFingers(page, [[at(330), at(30)]]);
  await counter(page, '2/8').waitFor();
  await settings({ PHOTO_STORY_DEFAULT: { adTag: '/1/ad', positions: '1...5', sizes: [] } });
  await counter(page, '3/10').waitFor();
  await shown(page)
    .and(page.getByRole('img', { name: '图2' }))
    .waitFor();
});

test('a story that an article hands over leaves with it on every way; one that fails comes after a tap', async () => {
  await serve('articles/1', story);
  const { page, dispatch, device, waitForScreen } = await open();
  const close = page.getByRole('button', { name: '关闭' }).first();
  const waysOut = {
    button: () => close.tap(),
    'two fingers': () => spread(page, 100, 20),
    "Android's button": () => device('back'),
    "the iPhone's swipe": () => dispatch({ type: 'Navigation/BACK' }),
  };
  for (const leave of Object.values(waysOut)) {
    await dispatch(navigate('ArticleDetail', { articleId: 1 }));
    await counter(page, '1/10').waitFor();
    await width(page, (now) => now === 390);
    await leave();
    await waitForScreen('Tabbar1');
  }

  await serve('articles/3', { ...story, articleId: 3 });
  await sandbox.faults({ service: NEWSFEED, path: 'articles/3', status: 500, times: 6 });
  await dispatch(navigate('PhotoStoryV2', { articleId: '3' }));
  await close.waitFor();
  await page.getByRole('button', { name: '发生错误，请重试' }).tap();
  await counter(page, '1/10').waitFor();
  assert.equal((await sandbox.requests(NEWSFEED, 'articles/3')).length, 7);
});

test('a story met among articles leads back among them, to a page that opens it again', async () => {
  const { page, dispatch, device, waitForScreen } = await open();
  await page.getByText('停运十二年的川西小站重开').first().waitFor();
  const read = (title: string) => seen(page, `[data-testid*=articleDetail-title]:text("${title}")`);
  await dispatch(
    navigate('ArticleDetail', {
      articleId: 63002,
      listParams: { listType: 'recommend', categoryId: 'homepage' },
    }),
  );
  await read('马拉松最后一名').waitFor();
  await swipe(read('马拉松最后一名'), { x: -290 });
  for (const close of [
    () => page.getByRole('button', { name: '关闭' }).first().tap(),
    () => device('back'),
  ]) {
    await waitForScreen('PhotoStoryV2');
    await close();
    await waitForScreen('ArticleDetail');
    await read('冰岛小镇之夜').tap();
  }
  await waitForScreen('PhotoStoryV2');
  await device('back');
  await swipe(read('冰岛小镇之夜'), { x: 290 });
  await read('马拉松最后一名').waitFor();
});

test('the picture that was tapped in an article opens; the article can be kept and spoken of there', async () => {
  // An ad that comes above the pictures would push them from under the finger.
  const article = { ...story, contentType: 'article', blockAd: true };
  await serve('articles/1', { ...article, blocks: [gallery(2, 3, 4)] });
  const { page, dispatch } = await open();
  await dispatch(navigate('ArticleDetail', { articleId: 1, isSingleArticle: true }));
  await page.getByRole('img', { name: '图4' }).tap();
  await counter(page, '4/4').waitFor();

  const field = page.getByRole('button', { name: /^(抢先|发表评论)/ }).last();
  await field.tap();
  await completeSignIn(page);
  await counter(page, '4/4').waitFor();
  const sheet = page.getByText('评论', { exact: true });
  assert.equal(await sheet.count(), 0);
  await page.getByTestId('articleDetail-actionBar-bookmark-button').last().tap();
  await page.getByText('已加至我的收藏').last().waitFor();
  await field.tap();
  await sheet.waitFor();
});
