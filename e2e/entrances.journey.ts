/*
 * These tests drive the app in a real browser against a sandbox that stands in for its servers.
 * Content, faults and config go into the sandbox first, then the app is opened or reloaded,
 * because a screen reads them when it loads. What a test checks comes from three places: the names
 * visible on the page, the app's own state, and the requests the sandbox has received. Rendering
 * and requests happen asynchronously, so most checks poll with `until` before asserting.
 */
import assert from 'node:assert/strict';
import { beforeEach, test } from 'node:test';
import type { Page } from 'playwright-core';
import { setUpBrowserTests, until } from './app.ts';

const { open, sandbox } = setUpBrowserTests();

/**
 * The label is both the end of the request path and the key under `data` in the response, so the
 * two have to change together.
 */
const LABEL = 'zabro:main:promotion_entrance';
const path = `v2/pages/key/${LABEL}`;

/** Publishes promotions with these titles. Promotions with a star in their title are pinned. */
const publishPromotions = (...titles: string[]) => {
  // Article ids in the links start at 1001, so the first title links to 1001 and the third to
  // 1003. The title 无 gets an empty link, for the case of a card that opens nothing.
  const items = titles.map((title, at) => ({
    id: at + 1,
    title,
    image: `{sandbox}/media/offer/waves-1f8a8${at}.webp`,
    url: title === '无' ? '' : `zabro://article?id=${1001 + at}`,
    isPinned: title.endsWith('*'),
  }));
  // Without titles, `data` is an empty object instead of a label with an empty list. This is how a
  // test makes the server return no promotions.
  return sandbox.content({
    service: 'SITE_API',
    path,
    body: { data: items.length ? { [LABEL]: { items } } : {} },
  });
};

beforeEach(async () => {
  const items = Array.from({ length: 30 }, (_, at) => ({
    type: 1,
    data: { articleId: at + 1, title: `新闻之${at + 1}` },
  }));
  await sandbox.content({ service: 'VX_NEWSFEED_API', path: 'feed/home', body: { items } });
  await sandbox.faults({ service: 'ADS', path: '', status: 204 });
  await sandbox.config({ appConfig: { hotComment_isEnabled: false, hotSpot_isEnabled: false } });
});

/** Names of the elements that are fully visible, from top to bottom and from left to right. */
const getVisibleNames = (page: Page, names: RegExp) =>
  page.evaluate(
    (wanted) =>
      [...document.querySelectorAll('[aria-label], div:not(:has(*))')]
        // Ignore the inert copies of cards at the ends of the swiper.
        .filter((one) => !one.closest('[inert]'))
        .map((one) => ({
          name: one.ariaLabel ?? one.textContent ?? '',
          ...one.getBoundingClientRect().toJSON(),
        }))
        .filter(({ name, left }) => RegExp(wanted).test(name) && left >= 0)
        .filter(({ right, width }) => right <= innerWidth && width > 0)
        .sort((one, other) => one.top - other.top || one.left - other.left)
        .map(({ name }) => name)
        .join(' '),
    names.source,
  );

/**
 * The anchors keep news titles out. `getVisibleNames` rebuilds the pattern from its source alone,
 * so a flag added here would be lost.
 */
const promotionTitles = /^(投票\*|直播\*|游戏|无)$/;

test('promotions change automatically while they are visible, open their links, and are reported once', async () => {
  await publishPromotions('投票*', '游戏', '直播*', '无');
  const { page, state, device, dispatch, pauseClock } = await open({
    height: 2400,
    hasFakeClock: true,
  });
  // Sorting makes the result independent of which card is on the left: the pair 游戏 and 无 always
  // reads '无 游戏'. With no visible card the result is an empty string, which the checks below use
  // as "nothing shown".
  const getVisiblePair = async () =>
    (await getVisibleNames(page, promotionTitles)).split(' ').sort().join(' ');
  const cards = page.getByTestId('cards');
  // Kept between polls and between calls of `waitForNames`, so that each poll can compare the
  // scroll position with the previous one.
  let place: number | undefined;
  const waitForNames = (pair: string) =>
    until(
      async () => {
        // Don't advance the app's clock while the cards are scrolling, because the browser scrolls in real time.
        const last = place;
        // While there are no cards the place is 0, and `evaluate`, which would wait for an
        // element, is skipped. Two such polls in a row count as equal, so the clock also advances
        // while the app is still loading.
        place = (await cards.count()) && (await cards.evaluate(({ scrollLeft }) => scrollLeft));
        if (place === last) await page.clock.runFor(400);
        return getVisiblePair();
      },
      (names) => names === pair,
    );
  await waitForNames('投票* 直播*');
  // The cards sit between the seventh and eighth news items, and the pinned 投票* comes first.
  assert.equal(await getVisibleNames(page, /^(投票\*|新闻之[78])$/), '新闻之7 投票* 新闻之8');
  await pauseClock();

  /** Advances the clock in steps, so that the app renders in between. */
  const runClock = async (time: number) => {
    // 6000 takes twelve steps of 500. A time that isn't a multiple of 500 is rounded up: 1200
    // would run 1500.
    for (let passed = 0; passed < time; passed += 500) await page.clock.runFor(500);
  };
  await waitForNames('无 游戏');
  // The cards stop while another screen covers them, and continue from the same card afterwards.
  await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'Setting' });
  await until(getVisiblePair, (names) => !names);
  // If the covered cards kept changing, this would be time for them to move on to another pair.
  await runClock(6000);
  await device('back');
  // Takes the first pair that appears. `waitForNames` would advance the clock until the expected
  // pair came round, and so hide a lost position.
  assert.equal(await until(getVisiblePair, Boolean), '无 游戏');
  await waitForNames('投票* 直播*');

  // The browser animates the scroll position in real time, not on the fake clock, so check the calls of `scroll()`.
  const scrollCalls = await cards.evaluateHandle((one) => {
    const calls: unknown[] = [];
    // An own property shadows the browser's method, so calls are recorded and nothing moves. The
    // array lives in the page and is read through the handle.
    Object.assign(one, { scroll: (to: unknown) => calls.push(to) });
    return calls;
  });
  const { x = 0, y = 0 } = (await cards.boundingBox()) ?? {};
  await page.mouse.move(x + 100, y + 50);
  await page.mouse.down();
  // The cards don't scroll automatically while the user holds them.
  await runClock(9000);
  assert.deepEqual(await scrollCalls.jsonValue(), []);
  // Removing the own property brings the browser's `scroll()` back, so the cards can move again in
  // the steps below.
  await cards.evaluate((one) => Reflect.deleteProperty(one, 'scroll'));
  // The release happens above the top edge of the cards, so the browser doesn't count the hold as
  // a click on a card.
  await page.mouse.move(x + 100, y - 50);
  await page.mouse.up();

  const pressCard = (name: string) =>
    page.locator(`[aria-label="${name}"]:not([inert] *)`).first().click();
  await pressCard('投票*');
  // 1001 is the article id in the link of the first published promotion.
  await until(
    () => state('navigation.currentRouteParams'),
    (params) => JSON.stringify(params).includes('1001'),
  );
  await runClock(1000);
  await device('back');
  await waitForNames('无 游戏');
  await pressCard('无');
  // The card has no link, so the route stays the same, but the press is still among the two clicks
  // reported below.
  assert.equal(await state('navigation.currentRouteName'), 'Tabbar1');

  await device('setAppState', 'background');
  await runClock(1000);
  type Hit = { e_c?: string; e_a: string; e_n: string };
  const getReports = async () =>
    (await sandbox.requests('PIWIK'))
      .flatMap(({ body }) => (body as { requests: Hit[] }).requests)
      .filter(({ e_c }) => e_c === 'promotion_entrance')
      .map(({ e_a, e_n }) => [e_a, ...Object.keys(JSON.parse(e_n))].join(' '));
  const fields =
    'uid account_id bucket_id ts item_id item_title item_url item_order item_pinned app_session_id app_session_seq';
  // Six is four cards reached plus two pressed, although the cards came into view repeatedly.
  // Waiting for at least six lets a surplus report fail the comparison below instead of the wait.
  const sent = await until(getReports, ({ length }) => length >= 6);
  assert.deepEqual(
    sent.toSorted(),
    [...Array(2).fill('click_promotion'), ...Array(4).fill('reach_promotion')].map(
      (action) => `${action} ${fields}`,
    ),
  );
});

test('promotions are reported once per visit: again after a tab change, but not after another screen covered them', async () => {
  await publishPromotions('投票*', '直播*');
  const { page, device, dispatch, waitForScreen } = await open({ height: 2400 });
  const getReports = async () => {
    // The app goes to the background and back in each poll, so reports that wait for such a change
    // are counted, too.
    for (const state of ['background', 'active'] as const) await device('setAppState', state);
    return (await sandbox.requests('PIWIK'))
      .flatMap(({ body }) => (body as { requests: { e_c?: string; e_a: string }[] }).requests)
      .filter(({ e_c }) => e_c === 'promotion_entrance')
      .map(({ e_a }) => e_a);
  };
  const waitForReports = (count: number) => until(getReports, ({ length }) => length >= count);
  await waitForReports(2);
  await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'Setting' });
  await waitForScreen('Setting');
  await device('back');
  await waitForScreen('Tabbar1');
  await page.getByTestId('bottomBar-profile-false-btn').tap();
  await waitForScreen('Tabbar4');
  await page.getByTestId('bottomBar-home-false-btn').tap();
  // Two reports from the first visit and two from the visit after the tab change. If the return
  // from the settings had reported the cards again, the exact comparison at the end would find
  // more than four.
  await waitForReports(4);
  await page.getByRole('button', { name: '直播*' }).tap();
  const [reached, pressed] = ['reach_promotion', 'click_promotion'];
  assert.deepEqual(await waitForReports(5), [...Array(4).fill(reached), pressed]);
});

test('if the server fails, the promotions of the last session stay, until the server returns none', async () => {
  await publishPromotions('投票*', '直播*');
  const { page } = await open({ height: 2400 });
  const waitForNames = (names: string) =>
    until(
      () => getVisibleNames(page, /^(投票\*|直播\*|新闻之8)$/),
      (now) => now === names,
    );
  await waitForNames('投票* 直播* 新闻之8');
  // Only one request fails, so the reload after `publishPromotions()` gets a real, empty answer.
  await sandbox.faults({ service: 'SITE_API', path: '', status: 500, times: 1 });
  // Simulates an update that has changed the layout of the app's stored state.
  await page.evaluate(() => localStorage.setItem('reducerVersion', '20100'));
  await page.reload();
  await waitForNames('投票* 直播* 新闻之8');
  await publishPromotions();
  await page.reload();
  await waitForNames('新闻之8');
});

test('if a push notification opens an article at launch, promotions are only requested once the user returns to the news', async () => {
  const { page, device } = await open();
  const getRequests = async () =>
    (await sandbox.requests('SITE_API')).map(({ path: place, query }) => ({ place, query }));
  const request = {
    place: path,
    query: { version: '10000', bucketId: '00000', platform: 'android' },
  };
  await until(getRequests, ({ length }) => length === 1);
  assert.deepEqual(await getRequests(), [request]);

  // An init script runs before the page's own scripts on later loads, so it takes effect with the
  // reload below.
  await page.addInitScript(() => {
    let app: typeof window.app;
    Object.defineProperty(window, 'app', {
      get: () => app,
      // The setter runs within the app's own assignment to `window.app`, so the notification
      // arrives before any code that follows the assignment.
      set(value: typeof window.app) {
        app = value;
        const payload = { body: '停运十二年', launchURL: 'zabro://article?id=1001' };
        app.device.openPush({ notification: { isAppInFocus: false, payload } });
      },
    });
  });
  await page.reload();
  await page.getByTestId('articleDetail-title-text').first().waitFor();
  // The one request is from the first load. Waiting for the article's title first gives the app
  // time in which it could have sent another.
  assert.equal((await getRequests()).length, 1);
  await device('back');
  await until(getRequests, ({ length }) => length === 2);
});
