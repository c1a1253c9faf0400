import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { journey, until } from './app.ts';
import { draw } from './finger.ts';
import { signedOn, signInWhenAsked } from './signIn.ts';

const { open, sandbox } = journey();

const NEWSFEED = 'VX_NEWSFEED_API';

/** From now on these hot comments, by the title of their article, stand above the first news. */
async function promote(entrances: Readonly<Record<string, readonly string[]>>) {
  const items = Object.entries(entrances).map(([title, comments], at) => ({
    data: {
      articleId: 71 + at,
      title,
      comment: comments.map((text, place) => ({
        comment_id: 710 + 10 * at + place,
        comment_content: text,
        username: `${text}的人`,
        main_id: 7100 + 100 * at + place,
      })),
    },
  }));
  const news = Array.from({ length: 30 }, (_, at) => ({
    type: 1,
    data: { articleId: at + 1, title: `新闻之${at + 1}` },
  }));
  await sandbox.content({ service: NEWSFEED, path: 'articles/hot/comment', body: { items } });
  await sandbox.content({ service: NEWSFEED, path: 'feed/home', body: { items: news } });
  await sandbox.faults({ service: 'ADS', path: '', status: 204 });
  await sandbox.config({
    appConfig: {
      hotComment_position: 0,
      hotSpot_isEnabled: false,
      promotionEntrance_isEnabled: false,
    },
  });
}

/**
 * Where the reader has this text or button before his eyes, if he has: cards stand beside one another,
 * some of them twice.
 */
const placeOf = (page: Page, name: string) =>
  page.evaluate((wanted) => {
    const isNamed = (one: Element) =>
      one.ariaLabel === wanted || (!one.childElementCount && one.textContent === wanted);
    for (const one of document.querySelectorAll('div, button')) {
      if (!isNamed(one) || one.closest('[inert]')) continue;
      const box = one.getBoundingClientRect();
      const [x, y] = [box.x + box.width / 2, box.y + box.height / 2];
      if (one.contains(document.elementFromPoint(x, y))) return { x, y };
    }
    return null;
  }, name);

const seen = (page: Page, name: string) => until(() => placeOf(page, name), Boolean);

async function tap(page: Page, name: string) {
  const place = await seen(page, name);
  if (place) await page.touchscreen.tap(place.x, place.y);
}

test('three comments take turns every three seconds, as long as the reader can follow them', async () => {
  const comments = ['甲说', '乙说', '丙说'];
  await promote({ 海岸: comments });
  const { page, dispatch, state, device } = await open();
  await page.clock.install();
  await page.reload();
  await seen(page, '甲说');
  // Whoever signs in starts at the top of the news.
  await dispatch(signedOn());
  await page.clock.pauseAt(Date.now() + 60_000);

  /** Milliseconds until this comment shows, whatever else happens in the app. */
  const until = async (text: string) => {
    let passed = 0;
    for (; !(await placeOf(page, text)); passed += 250) {
      assert.ok(passed < 10_000, `${text} never shows`);
      await dispatch({ type: 'GET_HOT_COMMENT_REQUEST' });
      await page.clock.runFor(250);
    }
    return passed;
  };
  await until('乙说');
  for (const next of ['丙说', '甲说']) {
    const passed = await until(next);
    assert.ok(passed >= 2750 && passed <= 3250, `${next} came after ${passed} ms`);
  }

  const scroll = (distance: number) =>
    page.getByText('新闻之1', { exact: true }).evaluate((one, by) => {
      let list: Element | null = one;
      while (list && !/auto|scroll/.test(getComputedStyle(list).overflowY))
        list = list.parentElement;
      list?.scrollBy(0, by);
    }, distance);
  const pauses: [begin: () => Promise<unknown>, end: () => Promise<unknown>][] = [
    [() => scroll(400), () => scroll(-400)],
    [() => dispatch({ type: 'Navigation/NAVIGATE', routeName: 'Setting' }), () => device('back')],
    [
      () => tap(page, '回复'),
      () => dispatch({ type: 'SET_HOT_COMMENT_ACTION', hotCommentAction: { type: 'idle' } }),
    ],
  ];
  for (const [at, [begin, end]] of pauses.entries()) {
    await begin();
    // Step by step, so that the app draws in between.
    for (let passed = 0; passed < 4000; passed += 250) await page.clock.runFor(250);
    await end();
    const passed = await until(comments[(at + 1) % comments.length] ?? '');
    assert.ok(passed >= 2750, `after pause ${at} ${passed} ms`);
  }
  assert.equal(await state('navigation.currentRouteName'), 'Tabbar1');
});

/** What the publisher is told of the hot comments, in its order. */
async function reports() {
  type Hit = { e_c?: string; e_a: string; e_n: string };
  const hits = (await sandbox.requests('PIWIK')).flatMap(
    ({ body }) => (body as { requests: Hit[] }).requests,
  );
  return hits
    .filter(({ e_c, e_a }) => e_c === 'hot_comment' && e_a !== 'reach')
    .map(({ e_a, e_n }) => {
      const { app_session_id, app_session_seq, ...told } = JSON.parse(e_n);
      return [e_a, ...Object.values(told)].join('/');
    });
}

test('the cards go round; one opens the ranking, is passed on, and is answered after signing in', async () => {
  await promote({ 海岸: ['甲说'], 山谷: ['乙说'], 城市: ['丙说'] });
  const { page, device, state } = await open();
  await seen(page, '甲说');
  for (const [title, next] of Object.entries({ 海岸: '乙说', 山谷: '丙说', 城市: '甲说' })) {
    await draw(page.getByText(title, { exact: true }), { x: -280 });
    await seen(page, next);
  }
  await draw(page.getByText('海岸', { exact: true }), { x: 280 });
  await seen(page, '丙说');
  const isAt = (route: string) =>
    until(
      () => state('navigation.currentRouteName'),
      (name) => name === route,
    );

  await tap(page, '城市');
  await isAt('HotCommentListScreen');
  assert.deepEqual(await state('navigation.currentRouteParams'), {
    listType: 'vxHotComment',
    articleId: '7300',
  });
  await device('back');
  await isAt('Tabbar1');

  await tap(page, '回复');
  await signInWhenAsked(page);
  const { type, comment } = (await state('hotComment.hotCommentAction')) as {
    type: string;
    comment: object;
  };
  assert.deepEqual(
    [type, Reflect.get(comment, 'comment_id'), Reflect.get(comment, 'articleId')],
    ['reply', '730', '73'],
  );

  await device('setAppState', 'background');
  const sent = await until(reports, ({ length }) => length >= 6);
  assert.deepEqual(sent, [
    'swipe_right//72/首页/1/00000',
    'swipe_right//73/首页/2/00000',
    'swipe_right//71/首页/0/00000',
    'swipe_left//73/首页/2/00000',
    'click_news//73/0/首页/2/00000',
    'click_reply//73/首页/00000',
  ]);
});
