import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { journey, until } from './app.ts';
import { signedOn } from './signIn.ts';

const { open } = journey();

test('the tabs; back leads to the first one', async () => {
  const { page, device } = await open({ width: 360, height: 780 });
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
  await device('back');
  await button('home', true).waitFor();
});

/** Links, pushes and servers name the screens so. The question for the position waits for its answer. */
const screens = `
  Auth ChangeFontScale Feedback IDFASetting

  About ActivityScreen ArticleDetail ArticleDetailPhotoStoryV2 AutoplaySetting BindEmail
  BindPhoneNumber Bookmark BoundAccounts CollectPointScanResultScreen CollectPointScannerScreen
  CollectPointScreen CommonInfoScreen CouponV2 DebugMode DebugModeTesterKey EditDistrict EditDob
  EditGender EditNickname EmailPassword Fan Follow HotCommentListScreen Issue IssueDetail IssueMore
  LiveEvent MemberReferral MyMembershipPoint MyTicketOrdersScreen MyTicketsScreen NotificationCenter
  NotificationSetting PayPointScanResultScreen PayPointScannerScreen PayPointScreen PhotoStory
  PhotoStoryForIssue PhotoStoryV2 Profile PromptMessageTest ScanResultScreen ScannerScreen Search
  Setting TransactionListScreen UserTimeBasedQrCode VerifyPhoneNumber VideoDetail VxGuestDetail
  WalletV2 WebView WebviewTestScreen`;

test('every screen opens, and closes with the back button', async () => {
  const { page, dispatch, device, state } = await open();
  const errors: string[] = [];
  page.on('pageerror', (error) => errors.push(error.message));
  await until(() => seesTabs(page), Boolean);
  // Profile and invitations lead others on to the sign-in.
  await dispatch(signedOn());
  await dispatch({ type: 'LOGIN_REQUEST', method: 'phone', authId: '+85291110001' });
  await until(() => state('session.profile'), Boolean);
  for (const routeName of screens.trim().split(/\s+/)) {
    const opening = { type: 'Navigation/NAVIGATE', routeName };
    await dispatch(opening);
    assert.equal(await state('navigation.navigateStep'), 1, `${routeName} is open`);
    await until(
      () => seesTabs(page),
      (sees) => !sees,
    );
    await device('back');
    await until(
      async () => (await seesTabs(page)) || `${routeName} is closed`,
      (sees) => sees === true,
    );
  }
  assert.deepEqual(errors, []);
});

/** Whether the bar with the tabs is there and nothing lies over it. */
const seesTabs = (page: Page) =>
  page.evaluate(() => {
    const lowest = document.elementFromPoint(innerWidth / 2, innerHeight - 1);
    return lowest?.closest('[role=tablist]') != null;
  });

test("Android's back button does not reach through what covers the app while it is busy", async () => {
  const { page, dispatch, device, state } = await open();
  await until(() => seesTabs(page), Boolean);
  await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'Setting' });
  const cover = (isShown: boolean) =>
    dispatch({ type: 'SET_IS_ACTIVITY_INDICATOR_SHOWN', isShown });
  await cover(true);
  const sign = page.getByRole('progressbar');
  await sign.waitFor();
  await device('back');
  assert.equal(await state('navigation.currentRouteName'), 'Setting');
  await cover(false);
  await sign.waitFor({ state: 'detached' });
  await device('back');
  assert.equal(await state('navigation.currentRouteName'), 'Tabbar1');
});

test('a link starts the app with its screen over Home; one that comes twice opens once', async () => {
  const { page, device, state } = await open();
  await page.goto(`${page.url()}&link=${encodeURIComponent('zabro://issue?id=7')}`);
  await until(
    () => state('navigation.currentRouteParams.issueId'),
    (id) => id === 7,
  );
  await device('back');
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  await until(() => seesTabs(page), Boolean);

  const now = Date.now();
  for (const [after, opened] of [
    [0, 1],
    [1000, 1],
    [2500, 1],
    [5000, 2],
  ] as const) {
    await page.clock.setFixedTime(now + after);
    await device('openLink', 'https://www.vornix.localhost/world/1001');
    await until(
      () => state('navigation.navigateStep'),
      (steps) => steps === opened,
    );
  }
});
