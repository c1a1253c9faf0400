import assert from 'node:assert/strict';
import { test } from 'node:test';
import { journey, until } from './app.ts';

const { open } = journey();

test('the tabs', async () => {
  const { page, state } = await open({ width: 360, height: 780 });
  const button = (name: string, isFocused: boolean) =>
    page.getByTestId(`bottomBar-${name}-${isFocused}-btn`);
  await button('home', true).waitFor();
  assert.deepEqual(await page.getByTestId(/^bottomBar-/).allInnerTexts(), [
    '主页',
    '专题',
    '未登录',
  ]);
  await button('profile', false).tap();
  await button('profile', true).waitFor();
  await button('home', false).tap();
  await button('home', true).waitFor();
  assert.equal(await state('navigation.navigateStep'), 0);
});

/** Links, pushes and servers name the screens so. */
const screens = `
  Auth ChangeFontScale Feedback IDFASetting LocationPermission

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
  await page.getByTestId(/^bottomBar-home-/).waitFor();
  for (const routeName of screens.trim().split(/\s+/)) {
    const opening = { type: 'Navigation/NAVIGATE', routeName };
    await dispatch(opening);
    assert.equal(await state('navigation.navigateStep'), 1, `${routeName} is open`);
    await device('back');
    await until(
      () => state('navigation.currentRouteName'),
      (name) => name === 'Tabbar1',
    );
  }
  assert.deepEqual(errors, []);
});
