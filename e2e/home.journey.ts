/*
 * Operates the Home screen with touch, mouse and wheel, and checks how the channel bar, the pager
 * below it, the header and the article lists react together. Most tests swipe on an article title
 * and then wait for a tab to become selected. Where timing or position matters, they read
 * coordinates from the page instead. Sandbox faults and settings are applied before `open()`, so
 * that they hold from the first load.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Locator, Page } from 'playwright-core';
import { setUpBrowserTests, until } from './app.ts';
import { createSignInAction } from './signIn.ts';
import { moveFingers, swipe } from './swipe.ts';

const { open, sandbox } = setUpBrowserTests();

const articleTitles = (page: Page) => page.getByTestId(/^articleList-articleTitle/);
const channel = (page: Page, name: string) => page.getByRole('tab', { name, exact: true });
/**
 * This looks only at the state of the tab. It does not tell whether the pager has come to rest.
 */
const waitForChannel = (page: Page, name: string) =>
  page.getByRole('tab', { name, exact: true, selected: true }).waitFor();

test('a swipe selects the next channel and skips channels that only open a link, and the channel bar scrolls along', async () => {
  const { page, waitForScreen } = await open({ width: 360 });
  await channel(page, '财经').tap();
  await waitForChannel(page, '财经');
  // 直播 is missing from this order because it opens a screen of its own, as the tap at the end of
  // the test shows.
  for (const name of ['科技', '社会', '体育', '影像', '视频']) {
    await swipe(articleTitles(page), { x: -300 });
    await waitForChannel(page, name);
  }
  // The whole tab must fit into the 360 pixels of the window. A tab at x = 320 with a width of 52
  // ends at 372 and does not count. The bar may still be moving, so the check is repeated.
  const isInView = async () => {
    const box = await channel(page, '视频').boundingBox();
    return box !== null && box.x >= 0 && box.x + box.width <= 360;
  };
  await until(isInView, Boolean);
  await swipe(articleTitles(page), { x: 300 });
  await waitForChannel(page, '影像');

  await channel(page, '直播').tap();
  await waitForScreen('LiveEvent');
});

test('in browsers without `requestIdleCallback` and `scrollend` the app starts completely, and channels can be swiped', async () => {
  const { page } = await open({
    // Delete the APIs that older versions of Safari don't support.
    initScript: () => {
      for (const name of ['requestIdleCallback', 'cancelIdleCallback', 'onscrollend']) {
        Reflect.deleteProperty(window, name);
      }
      // Deleting `onscrollend` hides the feature from scripts, but the browser still fires the
      // event. This capturing listener on the window stops it before other targets see it. Events
      // that scripts create have `isTrusted` set to false and pass through, so a replacement for
      // the missing event can still work.
      const stopEvent = (event: Event) => event.isTrusted && event.stopImmediatePropagation();
      addEventListener('scrollend', stopEvent, true);
    },
  });
  await channel(page, '博客').waitFor();
  await until(
    () => sandbox.requests('PIWIK'),
    ({ length }) => length > 0,
  );
  await swipe(articleTitles(page), { x: -300 });
  await waitForChannel(page, '热点');
  await swipe(articleTitles(page), { x: 300 });
  await waitForChannel(page, '首页');
});

test('a channel that is tapped while the pager scrolls is selected, and the next swipe continues from it', async () => {
  const { page } = await open();
  const swipePath = [
    { x: 330, y: 500 },
    { x: 30, y: 500 },
  ] as const;
  await articleTitles(page).first().waitFor();
  // Each pair holds the channel to click and the one that the next swipe must reach. A round
  // begins where the last one ended: after 财经 and 科技, the pager is leaving 科技 when 首页 is clicked,
  // and the swipe must then lead to 热点, not to a neighbor of 科技.
  for (const [name, next] of [
    ['财经', '科技'],
    ['首页', '热点'],
    ['财经', '科技'],
    ['首页', '热点'],
    // Tap the channel from which the pager is still scrolling away.
    ['热点', '中国'],
  ] as const) {
    // Nothing waits for the pager after this gesture, because the click has to come while it is
    // still moving.
    await moveFingers(page, [swipePath]);
    // Click with the mouse. A tap might only stop the scrolling pager and not select the channel.
    await channel(page, name).click();
    await swipe(articleTitles(page), { x: -300 });
    await waitForChannel(page, next);
  }

  // The user can scroll the pager immediately after selecting a channel.
  await channel(page, '首页').click();
  // The click left the pointer on the channel bar. It has to be over the pager to make the wheel
  // scroll that.
  await page.mouse.move(200, 500);
  await page.mouse.wheel(300, 0);
  await waitForChannel(page, '热点');

  // The swipe ends at the tap. Otherwise the pager would stop between two channels.
  await channel(page, '首页').click();
  await waitForChannel(page, '首页');
  const title = articleTitles(page).first();
  // The resting position of the title. Without a box, `x` is undefined and the comparison at the
  // end fails.
  const { x } = (await title.boundingBox()) ?? {};
  // Measured before the swipe, so that the click can follow the gesture without delay.
  const tab = await channel(page, '首页').boundingBox();
  assert(tab);
  await moveFingers(page, [swipePath]);
  // `click()` would wait until the pager has almost stopped.
  await page.mouse.click(tab.x + tab.width / 2, tab.y + tab.height / 2);
  // Collects the position in 30 successive frames inside the page, where no frame is lost to
  // communication with the browser. The set keeps different values only, so a pager that stands
  // still from the first frame leaves exactly one.
  const positions = await title.evaluate(async (element) => {
    const found = new Set<number>();
    for (let frame = 0; frame < 30; frame++) {
      // The promise passes its resolve function as the frame callback, so this waits for one
      // frame.
      await new Promise(requestAnimationFrame);
      found.add(element.getBoundingClientRect().x);
    }
    return [...found];
  });
  assert.deepEqual(positions, [x]);
});

test('dragging an image with the mouse opens nothing, a click opens the article, and switches can be dragged', async () => {
  const { page, device, dispatch, waitForScreen, state } = await open({ hasFakeClock: true });
  // Starts `from` pixels from the left edge at half height, and moves by `x` and `y`. The five
  // steps produce intermediate mouse moves, as in a real drag, instead of one jump.
  const drag = async (over: Locator, from: number, [x, y]: readonly [number, number]) => {
    const box = await over.boundingBox();
    assert.ok(box);
    const start = { x: box.x + from, y: box.y + box.height / 2 };
    await page.mouse.move(start.x, start.y);
    await page.mouse.down();
    await page.mouse.move(start.x + x, start.y + y, { steps: 5 });
    await page.mouse.up();
  };
  const picture = page.locator('img[src*="/media/"]').first();
  for (const direction of [
    [0, -80],
    [-80, 0],
  ] as const) {
    await drag(picture, 200, direction);
    // The app may navigate after a short delay, so advance the clock before the check.
    await page.clock.runFor(1000);
    assert.equal(await state('navigation.currentRouteName'), 'Tabbar1');
  }
  // The same picture opens the article when clicked, so the drags above did not merely hit
  // something that never reacts.
  await picture.click();
  await waitForScreen('ArticleDetail');

  await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'NotificationSetting' });
  await drag(page.getByRole('switch'), 3, [34, 0]);
  // Compares with false strictly, so a missing value does not count as switched off.
  await until(
    () => device('getPushSubscription'),
    (isOn) => isOn === false,
  );
});

test('the header hides when the user scrolls down, and returns when the user scrolls up or selects a channel', async () => {
  await sandbox.faults({ service: 'ADS', path: '', status: 204 });
  const { page } = await open({ width: 360 });
  const search = page.getByTestId('home-searchBar-touchable');
  // `swipe()` starts on an article. This channel contains only articles, so one is always visible.
  await channel(page, '财经').tap();
  await waitForChannel(page, '财经');
  // Without a box the result is NaN. Both `y < 0` and `y > 0` are then false, so a missing header
  // never passes for a hidden or a visible one.
  const getHeaderTop = async () => (await search.boundingBox())?.y ?? Number.NaN;
  assert.ok((await getHeaderTop()) > 0);
  await swipe(articleTitles(page), { y: -250 });
  await until(getHeaderTop, (y) => y < 0);
  // 50 pixels are far less than the 250 scrolled before. The header must return although the list
  // has not reached its top.
  await swipe(articleTitles(page), { y: 50 });
  await until(getHeaderTop, (y) => y > 0);
  await swipe(articleTitles(page), { y: -250 });
  await until(getHeaderTop, (y) => y < 0);
  // Click with the mouse. A tap would only stop the scrolling list and not select the channel.
  await channel(page, '热点').click();
  await until(getHeaderTop, (y) => y > 0);
});

test('a splash ad appears after a tap on a channel and after a visit to another tab, but not after a swipe', async () => {
  // The underscore stands for a level of the settings: the app keeps this one at
  // `splashAdControl.enableInSwitchChannel`.
  await sandbox.config({ appConfig: { splashAdControl_enableInSwitchChannel: true } });
  const { page, state } = await open({ width: 360 });
  const getAdChannels = async () =>
    (await sandbox.requests('ADS'))
      .filter(({ path }) => path.includes('_splashad_'))
      .map(({ query }) => query.channelId);
  // Until the setting has arrived, the lack of an ad after the swipe would prove nothing.
  await until(() => state('app.appConfig.splashAdControl.enableInSwitchChannel'), Boolean);
  const close = page.getByRole('button', { name: '关闭' });

  await swipe(articleTitles(page), { x: -300 });
  await waitForChannel(page, '热点');
  await channel(page, '中国').tap();
  await close.tap();
  await close.waitFor({ state: 'detached' });
  // A single request, after one swipe and one tap. The swipe would have added another.
  assert.deepEqual(await getAdChannels(), ['1']);

  await page.getByTestId('bottomBar-issue-false-btn').tap();
  await page.getByTestId('bottomBar-home-false-btn').tap();
  await close.tap();
  assert.deepEqual(await getAdChannels(), ['1', '1']);
});

/**
 * A plain object, because one test passes it into the page, where only serializable values arrive.
 */
const openArticle = {
  type: 'Navigation/NAVIGATE',
  routeName: 'ArticleDetail',
  params: { articleId: '64001' },
};

test('a list that is still scrolling when an article opens keeps its position', async () => {
  const { page, device } = await open();
  await articleTitles(page).first().waitFor();
  const header = page.getByTestId('home-searchBar-touchable');
  // A header without a box counts as 0 and thus as not hidden, so the final check can't pass just
  // because the header is missing.
  const isHeaderHidden = async () => ((await header.boundingBox())?.y ?? 0) < 0;
  // Climbs from the first title to the nearest ancestor that scrolls vertically. The handle keeps
  // pointing to this element while the article is open.
  const list = await page.evaluateHandle(() => {
    let element = document.querySelector('[data-testid^=articleList-articleTitle]');
    while (element && getComputedStyle(element).overflowY !== 'auto')
      element = element.parentElement;
    return element;
  });
  await until(async () => {
    await list.evaluate((element) => element?.scrollBy(0, 300));
    return isHeaderHidden();
  }, Boolean);
  // Scrolls one pixel per frame and opens the article from the same script, so the list is
  // certainly moving at that moment. The loop ends once the list has no height, as when it is
  // hidden or removed.
  await list.evaluate((element, action) => {
    const keepScrolling = () => {
      if (!element?.clientHeight) return;
      element.scrollBy(0, 1);
      requestAnimationFrame(keepScrolling);
    };
    keepScrolling();
    window.app.dispatch(action);
  }, openArticle);
  await page.getByText('撰文').first().waitFor();
  await device('back');
  await header.waitFor({ state: 'attached' });
  // The header is hidden, so the list has not returned to its top.
  assert.ok(await isHeaderHidden());
});

test('after a sign-in Home selects the first channel, whichever channel was selected before', async () => {
  const { page, dispatch, device } = await open();
  await channel(page, '财经').tap();
  await waitForChannel(page, '财经');
  await dispatch(openArticle);
  await page.getByTestId('header-back-btn').waitFor();
  await dispatch(createSignInAction());
  // The article covers Home at this point. The tab may be hidden from accessibility queries, so
  // the search includes hidden elements and waits only for presence.
  await page
    .getByRole('tab', { name: '首页', selected: true, includeHidden: true })
    .waitFor({ state: 'attached' });
  await device('back');
  // Pages beside the visible one also have boxes, but outside the window. The range from 0 to 390
  // shows that the pager itself has moved to the first channel, not just the selected tab.
  await until(
    () => page.getByText('停运十二年的川西小站重开').first().boundingBox(),
    (box) => box?.x !== undefined && box.x >= 0 && box.x < 390,
  );
});
