/*
 * Drives the app in a browser and checks in which order its tabs, screens and layers open and
 * close. The tests call `open` for a page, then change the app by dispatching actions, by
 * simulated device events, or by taps and keys. Since the app reacts with a delay, they poll the
 * page or the app's state with `until` before they go on. `isTabBarVisible` tells whether a screen
 * lies above the tabs, and a test that dispatches a navigation first waits for it, so that the app
 * has started.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Locator, Page } from 'playwright-core';
import { type Phone, setUpBrowserTests, until } from './app.ts';
import { createFakeCamera } from './camera.ts';
import { findScreenProblems } from './findScreenProblems.ts';
import { getScreenExamples } from './screens.ts';
import { createSignInAction } from './signIn.ts';

const { open } = setUpBrowserTests(...createFakeCamera().browser);

test('the tab bar switches tabs, and the back button returns to the first tab', async () => {
  const { page, device } = await open({ width: 360, height: 780 });
  // The test id contains the focus state, so a tab gets another id when it is selected. Waiting
  // for `bottomBar-issue-true-btn` therefore waits for the switch itself, not just for the button.
  const button = (name: string, isFocused: boolean) =>
    page.getByTestId(`bottomBar-${name}-${isFocused}-btn`);
  await button('home', true).waitFor();
  assert.deepEqual(await page.getByTestId(/^bottomBar-/).allInnerTexts(), [
    '主页',
    '专题',
    '未登录',
  ]);
  await button('issue', false).tap();
  await button('issue', true).waitFor();
  await button('profile', false).tap();
  await button('profile', true).waitFor();
  // The tab visited before this one was `issue`, so arriving at `home` shows that the button
  // doesn't retrace the visited tabs.
  await device('back');
  await button('home', true).waitFor();
});

test('every screen opens with its content, in both Chinese scripts and both color schemes, and closes again', async () => {
  const small = { width: 360, height: 640 };
  // Both runs return their errors instead of throwing them, so a single assertion shows the
  // results of both.
  const found = await Promise.all([
    openAllScreens(small, 'phone'),
    openAllScreens({ ...small, language: 'zh-TW', dark: true }, 'browser'),
  ]);
  assert.deepEqual(found, [[], []]);
});

/** Opens each screen and closes it with this back button. Returns the errors that were thrown. */
async function openAllScreens(phone: Phone, backButton: 'phone' | 'browser'): Promise<string[]> {
  const { page, dispatch, device, state } = await open(phone);
  const errors: string[] = [];
  page.on('pageerror', ({ message }) => {
    // The browser reports this error if a screen closes before its video has started.
    if (!message.startsWith('The play() request was interrupted')) errors.push(message);
  });
  await until(() => isTabBarVisible(page), Boolean);
  await dispatch(createSignInAction(8));
  await dispatch({ type: 'LOGIN_REQUEST', method: 'phone', authId: '+85291110001' });
  // The dispatched login finishes later. The profile in the state marks its end, and the bookmark
  // is added only after that.
  await until(() => state('session.profile'), Boolean);
  const bookmarkParams = [{ articleId: '64001', articleUrl: '' }];
  await dispatch({ type: 'ADD_BOOKMARK_ARTICLES', bookmarkParams });

  for (const [routeName, [text, params]] of Object.entries(
    getScreenExamples(new URL(page.url()).port),
  )) {
    await dispatch({ type: 'Navigation/NAVIGATE', routeName, params });
    // A tab leaves the tab bar visible, while another screen must cover it. The comparison below
    // uses this flag to decide whether the route is open.
    const isTab = routeName.startsWith('Tabbar');
    // The polled value is the route name followed by the problems found, so a length of 1 means
    // that the screen is fine. For example, `['Search', 'is not open']` has length 2, and the
    // polling goes on. The name is in the value to tell which screen is meant.
    await until(
      async () => {
        const isOpen = (await isTabBarVisible(page)) === isTab;
        return [routeName, ...(isOpen ? await findScreenProblems(page, text) : ['is not open'])];
      },
      ({ length }) => length === 1,
    );
    // A tab has nothing to close, so the loop goes straight on to the next route.
    if (isTab) continue;
    // The location prompt ignores the back button until the user has answered.
    if (routeName === 'LocationPermission') await dispatch({ type: 'Navigation/BACK' });
    else if (backButton === 'phone') await device('back');
    else await page.evaluate(() => history.back());
    // Until the tab bar is back, the value is a text, which is truthy. The condition must
    // therefore compare with `true`; `Boolean` would accept the text at once.
    await until(
      async () => (await isTabBarVisible(page)) || `${routeName} is closed`,
      (isVisible) => isVisible === true,
    );
  }
  return errors;
}

/** Whether the tab bar is visible and not covered. */
const isTabBarVisible = (page: Page) =>
  page.evaluate(() => {
    // Looks up the topmost element in the middle of the lowest pixel row, for example at (180,
    // 639) on a screen of 360 × 640. Anything that covers the tab bar is found instead of it. The
    // `- 1` is needed because a point at `innerHeight` is already outside the viewport, where the
    // lookup returns null.
    const lowest = document.elementFromPoint(innerWidth / 2, innerHeight - 1);
    return lowest?.closest('[role=tablist]') != null;
  });

test("Android's back button does nothing while a loading overlay covers the app", async () => {
  const { page, dispatch, device, state } = await open();
  await until(() => isTabBarVisible(page), Boolean);
  await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'Setting' });
  // Wait until the screen has rendered. While the app loads the screen's code, it shows a different spinner.
  await page.getByText('视频播放设定').waitFor();
  const setOverlay = (isActivityIndicatorShown: boolean) =>
    dispatch({ type: 'SET_IS_ACTIVITY_INDICATOR_SHOWN', isActivityIndicatorShown });
  await setOverlay(true);
  const spinner = page.getByRole('progressbar');
  await spinner.waitFor();
  await device('back');
  assert.equal(await state('navigation.currentRouteName'), 'Setting');
  await setOverlay(false);
  // The overlay must be gone before the next press, or that press would be ignored like the first.
  // The same press then leaves `Setting`, which shows that only the overlay held it back.
  await spinner.waitFor({ state: 'detached' });
  await device('back');
  assert.equal(await state('navigation.currentRouteName'), 'Tabbar1');
});

test("Android's back button closes the alert on top, not the screen that a link has opened below it", async () => {
  const { page, dispatch, device, waitForScreen } = await open();
  await until(() => isTabBarVisible(page), Boolean);
  const props = { message: '两个账户已合并', positiveText: '知道了', cancelable: true };
  await dispatch({ type: 'OPEN_POP_UP_ALERT', props });
  const alert = page.getByText('两个账户已合并');
  await alert.waitFor();
  await device('openLink', 'zabro://article?id=64001');
  await waitForScreen('ArticleDetail');
  // Wait until the article has rendered below the alert. Otherwise the back button might be
  // pressed while the alert is still the only layer, and the test would not show which of the two
  // closes first.
  await page.getByTestId('header-back-btn').waitFor({ state: 'attached' });
  await device('back');
  await alert.waitFor({ state: 'detached' });
  await waitForScreen('ArticleDetail');
  await device('back');
  await waitForScreen('Tabbar1');
});

test('a link that starts the app opens its screen above Home, and a link that is received twice opens one screen', async () => {
  const { page, device, state } = await open();
  // Loading the page anew with a `link` parameter imitates a start through a link. The link has
  // its own `?` and `=`, so it must be encoded to remain one parameter.
  await page.goto(`${page.url()}&link=${encodeURIComponent('zabro://issue?id=7')}`);
  await until(
    () => state('navigation.currentRouteParams.issueId'),
    (id) => id === 7,
  );
  await device('back');
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  await until(() => isTabBarVisible(page), Boolean);

  const now = Date.now();
  // Pairs of the milliseconds since `now` and the expected `navigateStep`. The link at 2500 comes
  // 1500 ms after the previous one and still counts as a repeat. The link at 5000 comes 2500 ms
  // after its predecessor and opens a second screen.
  for (const [after, opened] of [
    [0, 1],
    [1000, 1],
    [2500, 1],
    [5000, 2],
  ] as const) {
    // Only the time that the page reads is fixed; its timers keep running. The test can thus jump
    // ahead by seconds without waiting for them.
    await page.clock.setFixedTime(now + after);
    await device('openLink', 'https://www.vornix.localhost/world/1001');
    await until(
      () => state('navigation.navigateStep'),
      (steps) => steps === opened,
    );
  }
});

test("the browser's back button and the Escape key close the topmost layer; only the back button leaves the app", async () => {
  const { page, context, dispatch, waitForScreen } = await open();
  const keyboard = await context.newCDPSession(page);
  await until(() => isTabBarVisible(page), Boolean);
  const goBack = () => page.evaluate(() => history.back());
  const pressEscape = () => page.keyboard.press('Escape');
  // Both rounds build the same stack: Home, `Search`, `ArticleDetail` and the share sheet. Three
  // presses remove one layer each, so the second round starts from Home again.
  for (const press of [goBack, pressEscape]) {
    await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'Search' });
    await dispatch({
      type: 'Navigation/NAVIGATE',
      routeName: 'ArticleDetail',
      params: { articleId: 64001 },
    });
    const share = page.getByTestId('articleDetail-actionBar-share-button');
    await share.tap();
    const sheet = page.getByRole('dialog', { name: '分享' });
    // `hover` waits until the sheet's opening animation has ended. Before that, the sheet ignores all input.
    await sheet.getByText('取消').hover();
    await press();
    // While the sheet is open, the screen below it is inert. The sheet counts as closed once the
    // share button has no inert ancestor, and only then may the next press follow.
    await until(() => share.evaluate((button) => button.closest('[inert]') === null), Boolean);
    await waitForScreen('ArticleDetail');
    await press();
    await waitForScreen('Search');
    if (press === pressEscape) {
      // Escape first cancels the text that is being composed, then removes the focus from the field.
      const field = page.getByRole('textbox');
      await field.focus();
      const composeText = (text: string) =>
        keyboard.send('Input.imeSetComposition', { text, selectionStart: 0, selectionEnd: 0 });
      const isFocused = () => field.evaluate((one) => one === document.activeElement);
      await composeText('chao');
      await pressEscape();
      assert.equal(await isFocused(), true);
      // An empty text ends the composition, so the next Escape reaches the field itself. Neither
      // of the two Escapes may close the screen; that is left to the `press` after this block.
      await composeText('');
      await pressEscape();
      assert.equal(await isFocused(), false);
      await waitForScreen('Search');
    }
    await press();
    await waitForScreen('Tabbar1');
  }
  // On Home, Escape has no layer to close and must not leave the app. If it did, the reload would
  // not bring back the app, and the tab bar would never appear.
  await pressEscape();
  await page.reload();
  await until(() => isTabBarVisible(page), Boolean);
  // Simulate browsers that skip history entries which were added without a user gesture.
  await page.evaluate(() => {
    // From here on, opening a screen adds no history entry. The back button must still close the
    // two screens one by one, and leave the app only after that.
    history.pushState = () => {};
  });
  for (const routeName of ['Setting', 'About']) {
    await dispatch({ type: 'Navigation/NAVIGATE', routeName });
  }
  for (const routeName of ['Setting', 'Tabbar1']) {
    await goBack();
    await waitForScreen(routeName);
  }
  await goBack();
  await page.waitForURL('about:blank');
});

test('the bookmark button exposes its state, alerts get the focus, and the focus returns to the card after an article', async () => {
  const { page, dispatch, device, waitForScreen } = await open();
  await dispatch(createSignInAction());
  const card = page.getByTestId(/^articleList-articleTitle/).first();
  // Polls because the focus moves only after a screen or an alert has opened or closed. It
  // compares the element itself, so focus on something inside the element doesn't count.
  const waitForFocus = (element: Locator) =>
    until(() => element.evaluate((one) => one === document.activeElement), Boolean);
  await card.click();
  await waitForScreen('ArticleDetail');
  await page.getByRole('button', { name: '收藏', pressed: false }).tap();
  await page.getByRole('button', { name: '收藏', pressed: true }).waitFor();
  await device('back');
  await waitForFocus(card);

  const props = { message: '两个账户已合并', positiveText: '知道了', cancelable: true };
  await dispatch({ type: 'OPEN_POP_UP_ALERT', props });
  // The focus must be on the dialog itself, which is named after its message, and not on the
  // button inside it.
  await waitForFocus(page.getByRole('dialog', { name: '两个账户已合并' }));
  await page.keyboard.press('Escape');
  await waitForFocus(card);
});
