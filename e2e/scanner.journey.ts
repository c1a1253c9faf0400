/*
 * Drives the app's scanner screens with a fake camera and compares the outcome with the sandbox's
 * request log and the app's state. `start` opens the app and adds helpers that wait for a screen
 * or a text. A test changes what the camera shows while the scanner is open or covered, so the
 * order of `camera.show` and navigation steps matters.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { setUpBrowserTests, until } from './app.ts';
import { createFakeCamera } from './camera.ts';

const camera = createFakeCamera();
const { open, sandbox } = setUpBrowserTests(...camera.browser);

async function start(phone = {}) {
  const app = await open(phone);
  const { page, dispatch, waitForScreen } = app;
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  const openScreen = async (routeName: string, params = {}) => {
    await dispatch({ type: 'Navigation/NAVIGATE', routeName, params });
    await waitForScreen(routeName);
  };
  const waitForText = (text: string) => page.getByText(text, { exact: true }).waitFor();
  return { ...app, openScreen, waitForText };
}

test('a printed code is redeemed once, only one of two visible codes is redeemed, and the scanner returns to the previous screen', async () => {
  const { page, dispatch, device, state, waitForScreen, openScreen, waitForText } = await start();
  await dispatch({ type: 'LOGIN_REQUEST', method: 'phone', authId: '+85291110001' });
  await until(() => state('session.profile.userJwt'), Boolean);
  await openScreen('ArticleDetail', { articleId: 1002 });
  await openScreen('MyMembershipPoint');
  camera.show();
  await openScreen('ScannerScreen');
  const cameraImage = page.locator('video');
  await cameraImage.waitFor();
  // Covering the scanner must remove its video element. The code is shown while the scanner is
  // covered, and read after going back.
  await openScreen('Setting');
  await cameraImage.waitFor({ state: 'detached' });

  camera.show('AB/12 x');
  await device('back');
  await waitForText('城市夜跑纪念卡');
  await waitForText('120 积分');
  await page.getByRole('button', { name: '完成' }).tap();
  await waitForScreen('MyMembershipPoint');

  camera.show();
  await openScreen('ScannerScreen');
  camera.show('USED', 'LIMIT');
  // Either code may be read first, so the message of either one is accepted.
  await page.getByText(/^每张纪念卡只能兑换一次|每天最多兑换三次/).waitFor();
  await device('back');
  await waitForScreen('MyMembershipPoint');
  // A second step back reaches the article, so no scanner or result screen is left in between.
  await device('back');
  await waitForScreen('ArticleDetail');

  const [first, ...others] = await sandbox.requests('CURRENCY_API', 'points/rewards/redeem');
  // The slash has become a hyphen and the space `%20`.
  assert.deepEqual(first?.body, { code: 'AB-12%20x' });
  // One more request in total, although two codes were visible.
  assert.equal(others.length, 1);
});

for (const [os, lastStep] of [
  ['android', '3.点击「相机」开启使用权限'],
  ['ios', '4.启用Vornix'],
] as const) {
  test(`${os}: without camera permission the scanner explains how to grant it, and scans once it is granted`, async () => {
    const { device, state, openScreen, waitForText } = await start({ os });
    camera.show();
    await device('setPermission', 'camera', 'blocked');
    await openScreen('QRCodeScanner');
    await waitForText(lastStep);
    // The scanner is left and opened again, so it meets the new permission when it opens.
    await device('back');
    await device('setPermission', 'camera', 'granted');
    await openScreen('QRCodeScanner');
    camera.show('海岸票 0417');
    await until(
      () => state('walletV2.qrCode.qrCodeValue'),
      (text) => text === '海岸票 0417',
    );
  });
}
