/*
 * Binds phone numbers to a signed-in member and checks what the user sees as well as how many
 * requests reach the server. `openPhoneScreen` supplies the steps, which have to run in order:
 * sign in, enter a number, then submit the code on the screen that this leads to. Between the
 * steps the tests inject faults, hold a request back or move the page's clock. Request counts
 * matter as much as screens, because they show whether the app retried by itself.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { setUpBrowserTests, until } from './app.ts';
import { waitForValue } from './waitForValue.ts';

const { open, sandbox } = setUpBrowserTests();

async function openPhoneScreen(phone = {}) {
  const app = await open(phone);
  const { page, dispatch, state } = app;
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  // Exact names keep a button whose longer name contains the same words from matching too.
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  const field = (name: string) => page.getByRole('textbox', { name });
  return {
    ...app,
    button,
    field,
    /** Signs in with Google, as a member without a phone number. */
    async signInWithGoogle() {
      await dispatch({ type: 'LOGIN_REQUEST', method: 'google', authId: 'google-without-phone' });
      // The token in the state shows that the login has finished; the binding steps need a
      // signed-in member.
      await until(() => state('session.profile.userJwt'), Boolean);
    },
    // Navigates by action, so it works from whatever screen the app is on, and leaves the code to
    // `submitCode`.
    async enterNumber(number: string) {
      await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'BindPhoneNumber', params: {} });
      await field('手机号码').fill(number);
      await button('继续').click();
    },
    async submitCode(number: string, code: string) {
      // Waits for the code screen of this very number, as an earlier one may have been left for
      // another number. The number is given without spaces: `9222 3333` is entered, but `92223333`
      // is shown.
      await page.getByText(`(852) ${number}`).waitFor();
      await field('验证码').fill(code);
      await button('完成').click();
    },
  };
}

/**
 * Six failures use up the app's own attempts, so the error becomes visible, and the user's next
 * try is the first to succeed.
 */
const serverError = { service: 'APP_API', status: 503, times: 6 };

const countRequests = async (path: string) => (await sandbox.requests('APP_API', path)).length;

test('a phone number is bound with the code sent to it, and entering the same number again requests no code', async () => {
  const phone = await openPhoneScreen({ width: 360 });
  const { page, state, button, enterNumber, submitCode, waitForScreen, signInWithGoogle } = phone;
  await signInWithGoogle();
  await enterNumber('9222 3333');
  await submitCode('92223333', '654321');
  await page.getByText('手机验证码不正确或已被使用').waitFor();
  // The wrong code is reported twice: in a dialog, which has to be dismissed first, and then
  // beside the field.
  await button('确定').click();
  await page.getByText('验证码不正确，请重新输入').waitFor();
  await submitCode('92223333', '123456');
  await waitForScreen('Tabbar1');
  const { length } = await sandbox.requests('AUTH_API', 'auth/generateTokens');
  // The app has requested tokens twice: after the sign-in, and after the phone number was verified.
  assert.equal(length, 2);

  await enterNumber('92223333');
  await page.getByText('手机号码没有更改，请输入新的手机号码').waitFor();
  // Still one request after two entries, so the app refused the unchanged number without asking
  // the server.
  assert.equal(await countRequests('member/member_request_otp'), 1);
  assert.deepEqual(await state('session.profile.phone'), {
    countryCode: '852',
    nationalNumber: '92223333',
    isVerified: true,
  });
});

test('a user who requests a code for another number while the first one is being verified can verify that number too', async () => {
  const phone = await openPhoneScreen();
  const { page, device, state, enterNumber, submitCode, waitForScreen, signInWithGoogle } = phone;
  await signInWithGoogle();
  const { promise: released, resolve: release } = Promise.withResolvers<void>();
  // Holds every verification until `release` is called. The second number's verification passes
  // the same handler, but by then the promise is resolved and it continues at once.
  await page.route('**/member/member_verify_otp*', async (route) => {
    await released;
    await route.continue();
  });
  await enterNumber('92223333');
  await submitCode('92223333', '123456');
  await device('back');
  await waitForScreen('BindPhoneNumber');
  await enterNumber('92224444');
  // The second code screen must be open before the first verification is released, otherwise the
  // two wouldn't overlap.
  await page.getByText('(852) 92224444').waitFor();
  release();
  // The first number has now arrived in the profile while the user is on the second code screen,
  // which must still accept its code.
  await until(() => state('session.profile.phone.nationalNumber'), Boolean);
  await submitCode('92224444', '123456');
  await waitForScreen('Tabbar1');
});

test("binding another member's phone number merges the accounts, if they can be merged", async () => {
  const phone = await openPhoneScreen({ width: 360 });
  const { page, button, field, enterNumber, submitCode, waitForScreen, signInWithGoogle } = phone;
  await signInWithGoogle();
  // The merge button has to stay disabled until the box is ticked, so the check comes before the
  // click.
  const confirmMerge = async () => {
    assert.equal(await button('合併帐号').isDisabled(), true);
    await page.getByRole('checkbox').click();
    await button('合併帐号').click();
  };
  // This number can be confirmed and gets a code, but its account can't be merged, which the app
  // only reports after the code was submitted.
  await enterNumber('91110015');
  await confirmMerge();
  await submitCode('91110015', '123456');
  await page.getByText('你输入的电话号码已绑定于另一个帐户').waitFor();
  await button('重试').click();

  await button('返回').last().click();
  await waitForScreen('BindPhoneNumber');
  // After the refused merge the number field must be empty again, so the next number doesn't start
  // from the old one.
  await waitForValue(field('手机号码').last(), '');
  await enterNumber('91110001');
  await confirmMerge();
  await submitCode('91110001', '123456');
  await page.getByText('恭喜你').waitFor();
  await button('继续').last().click();
  await waitForScreen('Tabbar1');
  // The merged account has the points of both accounts: 200 and 2180.
  await phone.dispatch({ type: 'Navigation/NAVIGATE', routeName: 'MyMembershipPoint' });
  await page.getByText('2380 积分').waitFor();
});

test('after a server error the user can retry at once: requesting a code, requesting another one, and verifying it', async () => {
  const phone = await openPhoneScreen({ hasFakeClock: true });
  const { page, button, enterNumber, submitCode, waitForScreen, signInWithGoogle } = phone;
  const errorMessage = page.getByText('发生错误，请重试');
  await signInWithGoogle();
  await sandbox.faults({ ...serverError, path: 'member/member_request_otp' });
  await enterNumber('92223333');
  await errorMessage.waitFor();
  await button('继续').click();
  await page.getByText('(852) 92223333').waitFor();

  // Moves the page a minute ahead, so the code can be requested again without a real wait.
  await page.clock.setSystemTime(Date.now() + 60_000);
  const resendButton = page.getByText('重新发送验证码', { exact: true });
  await sandbox.faults({ ...serverError, path: 'member/member_request_otp' });
  await resendButton.click();
  await errorMessage.waitFor();
  await resendButton.click();
  // The countdown starts again only after a successful request, and the old error has to disappear
  // with it.
  await page.getByText('秒后可重新发送验证码').waitFor();
  await errorMessage.waitFor({ state: 'detached' });
  // Two rounds of six failures and one success each: 2 × (6 + 1) = 14.
  assert.equal(await countRequests('member/member_request_otp'), 14);

  await sandbox.faults({ ...serverError, path: 'member/member_verify_otp' });
  await submitCode('92223333', '123456');
  await errorMessage.waitFor();
  // The code is still in its field, so pressing the button is all that a retry takes.
  await button('完成').click();
  await waitForScreen('Tabbar1');
});

test('requests that the server may have processed are not retried: for a code, and for merging two accounts with it', async () => {
  const phone = await openPhoneScreen({ width: 360, hasFakeClock: true });
  const { page, button, enterNumber, submitCode, waitForScreen, signInWithGoogle } = phone;
  await signInWithGoogle();
  // A 504 leaves open whether the server did the work. It is returned only once, so an automatic
  // retry would succeed and show up as an extra request below.
  const lostResponse = { service: 'APP_API', status: 504, isDone: true, times: 1 };
  await sandbox.faults({ ...lostResponse, path: 'member/member_request_otp' });
  await enterNumber('91110001');
  await page.getByText('没有收到回应，可能已经送达').waitFor();

  // The number belongs to another member, so the app offers to merge the accounts after the second request.
  await page.clock.setSystemTime(Date.now() + 60_000);
  await page.getByText('重新发送验证码', { exact: true }).click();
  await page.getByRole('checkbox').click();
  await button('合併帐号').click();
  await page.getByText('六位数字验证码已发送至').waitFor();
  await sandbox.faults({ ...lostResponse, path: 'member/member_verify_otp' });
  await submitCode('91110001', '123456');
  await page.getByText('恭喜你').waitFor();
  await button('继续').last().click();
  await waitForScreen('Tabbar1');
  const sent = await sandbox.requests('APP_API', 'member/member_request_otp');
  // Three requests in order: the one whose response was lost, the resend, and the one after the
  // merge was confirmed, which alone has `0`. `Object(body)` lets a missing body yield `undefined`
  // instead of throwing.
  assert.deepEqual(
    sent.map(({ body }) => Reflect.get(Object(body), 'is_check_used')),
    ['1', '1', '0'],
  );
  // The merge succeeded although its response was lost, and the app got there without sending the
  // code again.
  assert.equal(await countRequests('member/member_verify_otp'), 1);
});
