/*
 * Runs the app in a browser through launches, restarts and the way out. Each test calls `open`,
 * steers the app with `dispatch`, `device` or taps on the page, and uses `until` or a locator to
 * wait for what the store, the page or the recorded requests should show. Settings made through
 * `sandbox` have to be in place before the launch or action that reads them. Restarts reload or
 * navigate the same page, so the second launch finds what the first one left in the browser's
 * storage.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { setUpBrowserTests, until } from './app.ts';
import { slowDownClock } from './slowDownClock.ts';

const { open, sandbox } = setUpBrowserTests();

/**
 * `first()` is needed because `waitFor` fails on a locator that matches several elements, and a
 * list has many titles.
 */
const waitForCards = (page: Page) =>
  page
    .getByTestId(/^articleList-articleTitle/)
    .first()
    .waitFor();

/** Reads the first two content requests in the browser, because the server may receive them in another order. */
const getFirstRequests = (page: Page) =>
  until(
    () =>
      page.evaluate(() =>
        performance
          .getEntriesByType('resource')
          .flatMap(({ name }) => /VX_NEWSFEED_API\/(tags|menus)\//.exec(name)?.[1] ?? []),
      ),
    ({ length }) => length === 2,
  );

/** Returns the languages of the requests for the hot tags and for the menu, in this order. */
const getRequestLanguages = async () =>
  (await Promise.all(['tags/', 'menus/'].map((path) => sandbox.requests('VX_NEWSFEED_API', path))))
    .flat()
    .map(({ headers }) => headers.language);

test('at launch the app requests the hot tags, then the menu, once each and in the device language', async () => {
  const { page, dispatch, state } = await open({ language: 'zh-TW' });
  // Both flags are checked, so a menu that was fetched earlier but is being fetched again doesn't
  // count as ready.
  const waitForMenu = () =>
    until(
      async () => [await state('homeMenu.isHomeMenuFetched'), await state('homeMenu.fetching')],
      ([isFetched, isFetching]) => isFetched === true && isFetching === false,
    );
  await waitForMenu();
  // The browser's own list proves the order in which the requests started. The check of the
  // languages can't, because `getRequestLanguages` puts the tags first whatever arrived first.
  assert.deepEqual(await getFirstRequests(page), ['tags', 'menus']);
  assert.deepEqual(await getRequestLanguages(), ['zh-Hant-TW', 'zh-Hant-TW']);
  const [tags] = await sandbox.requests('VX_NEWSFEED_API', 'tags/');
  assert.equal(tags?.headers.accept, 'application/json');
  assert.equal(tags?.query.platform, 'android');
  assert.match(tags?.query.appv ?? '', /^\d+$/);

  // Simulates a language that an earlier session has stored.
  await dispatch({ type: 'UPDATE_CURRENT_LANGUAGE', current: 'zh-Hans' });
  // The position tells which request was repeated. With the tags listed first, `zh-Hans` in third
  // place is a second menu request; a repeated request for the tags would put it in second place.
  const all = await until(getRequestLanguages, ({ length }) => length > 2);
  assert.deepEqual(all, ['zh-Hant-TW', 'zh-Hant-TW', 'zh-Hans']);
  // Let the app settle before the reset, because the checks after the reload expect exactly one
  // request of each kind.
  await waitForMenu();
  await sandbox.reset();
  await page.reload();
  await waitForMenu();
  // The resource entries start afresh with each document, so two entries are expected here again,
  // not five.
  assert.deepEqual(await getFirstRequests(page), ['tags', 'menus']);
  // The device language wins again at launch, although the language was changed to `zh-Hans`
  // before the restart.
  assert.deepEqual(await getRequestLanguages(), ['zh-Hant-TW', 'zh-Hant-TW']);
});

test('if the user taps Share before the code of the share sheet has loaded, the sheet opens afterwards', async () => {
  const { page } = await open();
  let releaseCode = () => {};
  // The promise runs its callback at once, so `releaseCode` is already the real resolver when the
  // route below is set up.
  const codeRelease = new Promise<void>((resolve) => {
    releaseCode = resolve;
  });
  // The route must exist before the reload, because it only catches requests that start later. It
  // holds back every matching script until `releaseCode` is called.
  await page.route(/\/screens-[^/]*\.js/, async (route) => {
    await codeRelease;
    await route.continue();
  });
  await page.reload();
  await page.getByRole('button', { name: '分享', exact: true }).first().tap();
  // The code is released only after the tap has been delivered. The dialog can therefore appear
  // only if the app has kept the tap in mind.
  releaseCode();
  await page.getByRole('dialog', { name: '分享' }).waitFor();
});

test('pressing the back button twice within two seconds leaves the app', async () => {
  const { page, device, state } = await open();
  await waitForCards(page);
  const getToastState = () => state('toastr.quitAppToastState');
  await device('back');
  await page.getByText('再按一次退出Vornix').waitFor();
  // Wait for the first toast to finish sliding in. Otherwise the "IN" that is read below could
  // still belong to it.
  await until(getToastState, (shown) => shown === 'SHOW');
  // Read after the first press, so `now + 2000` is at least two seconds later than that press. The
  // next press must then count as a first one and show the toast again, instead of leaving the
  // app.
  const now = Date.now();
  await page.clock.setFixedTime(now + 2000);
  // Press the button and read the toast's state in one step, because the state is only "IN" while the toast slides in.
  const toastState = page.evaluate(() => {
    window.app.device.back();
    return window.app.getState().toastr.quitAppToastState;
  });
  assert.equal(await toastState, 'IN');
  // This is 3999 - 2000 = 1999 ms after the previous press, just inside the two seconds, so this
  // press leaves the app.
  await page.clock.setFixedTime(now + 3999);
  await device('back');
  await page.waitForURL('about:blank');
});

test('an app that starts in landscape fills the screen after a rotation to portrait', async () => {
  const { page } = await open({ width: 844, height: 390 });
  await waitForCards(page);
  await page.setViewportSize({ width: 390, height: 844 });
  const tabs = page.getByRole('tablist').last();
  // The window is now 844 px high, so a bar at the bottom starts below 700. If the layout kept the
  // landscape height of 390, the bar would stay far above that. A bar without a box counts as 0
  // and is polled again.
  await until(
    async () => (await tabs.boundingBox())?.y ?? 0,
    (top) => top > 700,
  );
});

test('in a window with little height the sign-in text is readable and alerts can be answered, also after the window was enlarged', async () => {
  const { page, dispatch } = await open({ width: 1000, height: 300 });
  await waitForCards(page);
  await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'Login' });
  const email = page.getByTestId('LoginScreen-emailLogin-touch');
  await email.scrollIntoViewIfNeeded();
  const fontSize = await email.evaluate((text) =>
    Number.parseFloat(getComputedStyle(text).fontSize),
  );
  assert.ok(fontSize > 11, `font size of ${fontSize} px`);

  const message = '两个账户已合并。以后无论用哪种方式登录，都会看到相同的收藏。'.repeat(20);
  await dispatch({ type: 'OPEN_POP_UP_ALERT', props: { message, positiveText: '知道了' } });
  // The alert stays open while the window grows from 300 to 900, so its layout has to follow the
  // change and not only fit when it opens.
  for (const height of [300, 900]) {
    await page.setViewportSize({ width: 1000, height });
    // Measures the element two levels above the text, which must keep at least 60 px. The button
    // needs 50 px above the lower edge: its top may be at 250 at most in the low window, and at
    // 850 in the high one.
    await until(
      async () => [
        await page.getByRole('button', { name: '知道了' }).boundingBox(),
        await page.getByText(message).locator('../..').boundingBox(),
      ],
      ([button, text]) => !!button && !!text && text.height >= 60 && button.y + 50 <= height,
    );
  }
});

test('if the app was killed while it wrote to its storage, it starts with the data that is intact', async () => {
  const { page, state } = await open();
  await waitForCards(page);
  // Start to wait before the script runs, because the script itself reloads the page and the event
  // could otherwise be missed.
  const restarted = page.waitForEvent('load');
  await page.evaluate(() => {
    for (const slice of ['slice:app', 'slice:homeMenu']) {
      // Keeps only the first 100 characters of two slices, like a write that broke off. The other
      // slices stay as they are.
      localStorage.setItem(slice, (localStorage.getItem(slice) ?? '').slice(0, 100));
    }
    const enlargeText = { type: 'UPDATE_FONT_SCALE', fontScale: 3 };
    window.app.dispatch(enlargeText);
    // Reloads in the same run as the dispatch, so the new font scale has to reach the storage
    // without any further waiting.
    location.reload();
  });
  await restarted;
  await waitForCards(page);
  assert.equal(await state('userSetting.fontScale'), 3);
});

test('a signed-in user stays signed in after a restart, and the storage contains no readable token', async () => {
  const { page, context, dispatch, state } = await open();
  await waitForCards(page);
  // The token needs valid claims. Otherwise the server signs out the user.
  const claims = Buffer.from('{"uId":7}').toString('base64url');
  // Both tokens contain `token-`, one at its end and the other at its start, so a single pattern
  // finds either of them in the storage.
  const authObj = { authorization: `h.${claims}.token-`, refreshToken: 'token-to-renew-it' };
  // Includes IndexedDB, so that a readable token is also found there and not only in the cookies
  // and `localStorage`.
  const getStorage = async () => JSON.stringify(await context.storageState({ indexedDB: true }));
  await dispatch({ type: 'UPDATE_AUTH_TOKEN', authObj });
  // Wait until the slice has been written. Before that, the search for the token would succeed
  // simply because nothing is stored.
  const dump = await until(getStorage, (text) => text.includes('slice:auth'));
  assert.ok(!/token-/.test(dump));
  await page.reload();
  await waitForCards(page);
  assert.equal(await state('auth.authorization'), authObj.authorization);
  assert.equal(await state('auth.refreshToken'), authObj.refreshToken);
  // Searched again, because the restarted app has loaded the tokens and may have written them
  // anew.
  assert.ok(!/token-/.test(await getStorage()));
});

test('an outdated app asks the user to update: an optional prompt can be closed, a required one stays', async () => {
  await sandbox.config({ appConfig: { softUpdate_version: 2 } });
  const { page, dispatch } = await open();
  const prompt = page.getByRole('alertdialog');
  await prompt.getByText('新版本来了').waitFor();
  // Taps near the corner of the screen, outside the prompt's own content, which is enough to close
  // the optional one.
  await page.touchscreen.tap(10, 10);
  await prompt.waitFor({ state: 'detached' });

  await sandbox.config({ appConfig: { forceUpdate_version: 2 } });
  await dispatch({ type: 'LOAD_ALL_REMOTE_CONFIG' });
  await prompt.getByText('请更新到最新版本').waitFor();
  // Start to wait for the new window before the tap that opens it.
  const store = page.waitForEvent('popup');
  await prompt.getByRole('button', { name: '更新' }).tap();
  assert.match((await store).url(), /\/app$/);
  // Opening the store must not close the required prompt.
  await prompt.getByText('请更新到最新版本').waitFor();
});

test('a link that starts the app waits until the menu has loaded', async () => {
  const { page, state } = await open();
  await waitForCards(page);
  // Held only after the first launch has its cards, so just the menu request of the next launch
  // has to wait.
  const release = await sandbox.hold({ service: 'VX_NEWSFEED_API', path: 'menus/' });
  // The app waits for the menu for two seconds at most. Slow down its clock, because a busy machine needs more time.
  await page.addInitScript(slowDownClock, 20);
  await page.goto(`${page.url()}&link=${encodeURIComponent('zabro://photostory?id=1001')}`);
  await waitForCards(page);
  // With the menu held back, the link must not have been followed yet, although the cards are
  // already there.
  assert.equal(await state('navigation.currentRouteName'), 'Tabbar1');
  await release();
  // Route and flag are read in the same poll. If the flag were false, the link would have opened
  // because the time ran out and not because the menu arrived.
  const opened = await until(
    async () => [
      await state('navigation.currentRouteName'),
      await state('homeMenu.isHomeMenuFetched'),
    ],
    ([route]) => route !== 'Tabbar1',
  );
  assert.deepEqual(opened, ['PhotoStoryV2', true]);
});

test('a launch image that the remote config enables is shown from the next launch on', async () => {
  const launchImage = { isEnable: true, start: '2000-01-01 00:00:00', end: '2999-12-31 23:59:59' };
  // Adds the prefix to each name, so `isEnable` becomes `launchImage_isEnable`.
  await sandbox.config({
    appConfig: Object.fromEntries(
      Object.entries(launchImage).map(([name, value]) => [`launchImage_${name}`, value]),
    ),
  });
  const { page, device } = await open({ os: 'ios' });
  const picture = page.getByTestId('launchImage');
  // The setting has to be in `localStorage` before the reload, or the next launch couldn't know
  // about it.
  await until(
    () => page.evaluate(() => localStorage.getItem('launchImage') ?? ''),
    (text) => text.includes('true'),
  );
  assert.equal(await picture.count(), 0);
  // Serves as the reading function of `until`, so each poll is a complete launch. Requests of
  // earlier launches stay in the list, and one report with the image is enough.
  const restart = async () => {
    await page.reload();
    await waitForCards(page);
    await picture.waitFor({ state: 'detached' });
    // The app uploads its tracked events when it goes to the background.
    await device('setAppState', 'background');
    // The names in the reports are percent-encoded, and the pattern below needs them as plain
    // text.
    return decodeURIComponent(JSON.stringify(await sandbox.requests('PIWIK')));
  };
  // The launch image is visible for a moment only. A busy machine may need another launch to load it in time.
  await until(restart, (reports) => /LaunchView.*launch\.webp/.test(reports));
});
