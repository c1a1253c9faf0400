/*
 * Walks through signing in, resetting a password and changing member data. `start` opens the app
 * and returns helpers, and the tests combine typing and tapping with actions that jump straight to
 * a screen. The sandbox acts as the server and keeps what the tests change, so two opened apps can
 * work on the same account. Success is read from the session state and the current screen, errors
 * from their messages.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { setUpBrowserTests, until } from './app.ts';
import { waitForValue } from './waitForValue.ts';

const { open, sandbox } = setUpBrowserTests();

const EMAIL = 'alian@vornix.example';
const NAME = '阿莲';

/** Opens the app. Returns functions that open screens, sign in a member and press buttons. */
async function start(phone = {}) {
  const app = await open(phone);
  const { page, dispatch, state, waitForScreen } = app;
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  const openScreen = async (routeName: string, params = {}) => {
    await dispatch({ type: 'Navigation/NAVIGATE', routeName, params });
    await waitForScreen(routeName);
  };
  // The first name is in the session once the profile has loaded, so this waits for the whole
  // sign-in and not just for the answer to the login request.
  const waitForMember = (name: string) =>
    until(
      () => state('session.profile.firstName'),
      (found) => found === name,
    );
  // Opens the sign-in sheet first and waits for its start screen, so that the wanted screen opens
  // inside the sheet.
  const openScreenInSheet = async (routeName: string, params = {}) => {
    await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'Auth' });
    await waitForScreen('SSOLogin');
    await openScreen(routeName, params);
  };
  const signIn = async () => {
    const login = { method: 'email', authId: EMAIL, authSecret: 'sandbox' };
    await dispatch({ type: 'LOGIN_REQUEST', ...login });
    await waitForMember(NAME);
  };
  // `exact` keeps 登入 from also matching 以密码登入. `last()` chooses the newest button if a screen
  // below has one of the same name.
  const press = (name: string) => page.getByRole('button', { name, exact: true }).last().click();
  return { ...app, openScreen, openScreenInSheet, waitForMember, signIn, press };
}

test('a member enters a wrong password, resets it, and signs in with the new one', async () => {
  const { page, openScreenInSheet, waitForScreen, waitForMember, press } = await start();
  const successAction = { type: 'Navigation/NAVIGATE', routeName: 'Setting' };
  // The action is to run after the sign-in, which is why the test ends on the settings.
  await openScreenInSheet('Login', { successAction });
  await page.getByText('电邮登入', { exact: true }).click();
  const emailField = page.getByRole('textbox', { name: '电邮地址' });
  const isFocused = () => emailField.evaluate((field) => field === document.activeElement);
  // Nothing has tapped the field, so it must receive the focus by itself. The typing below goes to
  // whatever has the focus.
  await until(isFocused, Boolean);
  await page.keyboard.type('lian');
  await press('清除');
  // Typed without another tap: clearing has to empty the field and leave the focus there.
  // Otherwise the value would be incomplete or begin with the old `lian`.
  await page.keyboard.type('alian@vornix');
  await waitForValue(emailField, 'alian@vornix');
  await press('以密码登入');
  await page.getByText('请输入正确的电邮地址').waitFor();
  await emailField.fill(EMAIL);
  await press('以密码登入');
  const password = page.getByRole('textbox', { name: '密码' });
  await password.fill('wr');
  await press('显示');
  await page.getByRole('button', { name: '隐藏', exact: true }).waitFor();
  // The password is typed in two parts, with 显示 pressed in between. `wr` and `ong` add up to
  // `wrong` only if the button keeps both the text and the focus.
  await page.keyboard.type('ong');
  await waitForValue(password, 'wrong');
  await press('登入');
  await page.getByText('密码或电邮地址不正确').waitFor();
  await page.getByText('重设密码', { exact: true }).click();
  await page.getByText('重设密码连结已发送').last().waitFor();

  // A second app resets the password with the address as its token, while the first stays on its
  // login form. The first then signs in with the new password.
  const other = await start();
  await other.openScreenInSheet('ResetPassword', { token: EMAIL });
  const newPassword = other.page.getByRole('textbox', { name: '密码' });
  // Four characters are one too few. `tide2026` has eight, the longest that the message allows.
  await newPassword.fill('four');
  await other.press('确定');
  await other.page.getByText('密码必需为5至8个字元').waitFor();
  // This press closes the message, which has a 确定 button too. The next one submits the form.
  await other.press('确定');
  await newPassword.fill('tide2026');
  await other.press('确定');
  await other.waitForScreen('Tabbar4');
  await other.waitForMember(NAME);

  await password.fill('tide2026');
  await press('登入');
  await waitForMember(NAME);
  await waitForScreen('Setting');
});

test('a member changes the email address: invalid input, a server error, a second link, and the verification', async () => {
  const { page, dispatch, openScreen, waitForScreen, signIn, press, state } = await start();
  await signIn();
  await openScreen('BindEmail');
  await press('继续');
  await page.getByText('电邮地址没有更改').waitFor();
  const emailField = page.getByRole('textbox', { name: '电邮地址' });
  await emailField.fill('nowhere');
  await press('继续');
  await page.getByText('请输入正确的电邮地址').waitFor();
  await emailField.fill('lian@tides.example');
  const serverError = { path: 'member/member_request_otp', status: 503, times: 6 };
  await sandbox.faults({ service: 'APP_API', ...serverError });
  await press('继续');
  await page.getByText('发生错误，请重试').waitFor();
  await press('继续');
  await page.getByText('重新发送验证电邮').click();
  await page.getByText('验证电邮已重新发送').last().waitFor();
  const otpRequests = await sandbox.requests('APP_API', 'member/member_request_otp');
  // `Object(body)` turns a missing body into an empty object, so such a request shows up as a
  // difference in the comparison instead of throwing an error.
  assert.deepEqual(
    otpRequests.map(({ body }) => Reflect.get(Object(body), 'action')),
    Array(9).fill('change'),
  );
  // The token is the new address itself, and the profile must contain it afterwards.
  await dispatch({ type: 'VERIFY_EMAIL_REQUEST', emailToken: 'lian@tides.example' });
  await waitForScreen('Tabbar1');
  assert.equal(await state('session.profile.email.address'), 'lian@tides.example');
});

test('a member signs in with Facebook after an error and without tracking permission, and binds and unbinds Google', async () => {
  const { page, openScreen, openScreenInSheet, waitForScreen, waitForMember, press, device } =
    await start();
  await openScreenInSheet('Login');
  await page.evaluate(() => window.app.device.setSocialAccount('facebook', new Error('offline')));
  await press('Facebook');
  await page.getByText('login has error: offline').waitFor();
  await press('确定');
  // The order runs from a failing account to a working one without permission and then to one with
  // permission, so each tap has exactly one new reason for its result.
  await device('setSocialAccount', 'facebook', 'facebook-2');
  await device('setTrackingConsent', 'denied');
  await press('Facebook');
  await page.getByText('现在不能以 Facebook 登入').waitFor();
  await press('确定');
  await device('setTrackingConsent', 'granted');
  await press('Facebook');
  await waitForMember(NAME);
  await waitForScreen('Tabbar1');

  await openScreen('BoundAccounts');
  await page.getByText(EMAIL).waitFor();
  const google = page.getByRole('switch', { name: 'Google 绑定' });
  // `force` skips the checks that Playwright makes before a click. Waiting for the new state keeps
  // the next click from hitting a switch that is still changing.
  const toggleGoogle = async (isOn: boolean) => {
    await google.click({ force: true });
    await until(
      () => google.isChecked(),
      (isChecked) => isChecked === isOn,
    );
  };
  // Off, on and off again leaves Google unbound, so the click after the rejection is set up is an
  // attempt to bind.
  await toggleGoogle(false);
  await toggleGoogle(true);
  await toggleGoogle(false);
  const rejection = { meta: { code: 400, error_codes: [63004] } };
  await sandbox.faults({ service: 'APP_API', path: 'member/member_bind', body: rejection });
  await google.click({ force: true });
  await page.getByText('此社交帐户已绑定于另一个帐户').last().waitFor();
  // The switch may move on the click, but must be off again once the server has refused.
  await until(
    () => google.isChecked(),
    (isChecked) => !isChecked,
  );
});

test('a login screen that was opened to start one kind of sign-in closes together with it', async () => {
  const { page, dispatch, openScreenInSheet, waitForScreen, waitForMember } = await start();
  const startSignIn = async (fastInAction: string) => {
    const params = { fastInAction, shouldSkipHome: true };
    await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'Login', params });
  };
  await openScreenInSheet('SSOLogin');
  await startSignIn('PHONE_LOGIN');
  await waitForScreen('LoginWithPhoneNumber');
  // Going back from the phone number leads to SSOLogin and not to Login, which shows that the
  // Login screen between them has closed as well.
  await page.getByRole('button', { name: '返回' }).last().click();
  await waitForScreen('SSOLogin');
  await page.evaluate(() => window.app.device.setSocialAccount('google', 'google-2'));
  await startSignIn('GOOGLE_LOGIN');
  await waitForMember(NAME);
  await waitForScreen('Tabbar1');
});

test('on a small phone all sign-in options fit on the screen', async () => {
  const { page, openScreen } = await start({ width: 360, height: 600 });
  await openScreen('Login');
  const byMail = page.getByText('电邮登入');
  await until(
    () =>
      byMail.evaluate((link) => {
        // Tests the middle of the lowest pixel row of the link. With a top of 560 and a height of
        // 20 that is 579, as 580 is already outside. Below the screen `elementFromPoint` returns
        // null, and under another element it returns that one, so both cases fail.
        const { x, y, width, height } = link.getBoundingClientRect();
        return link === document.elementFromPoint(x + width / 2, y + height - 1);
      }),
    Boolean,
  );
});

test('a district that the server has rejected can be chosen again', async () => {
  const { page, openScreen, waitForScreen, signIn, press, state } = await start();
  await signIn();
  await openScreen('EditDistrict');
  // The fault applies once, so the same choice succeeds the second time. The repeated tap must
  // send a request although the district is the one chosen before.
  const rejection = { path: 'member/member_update', body: { meta: { code: 400 } }, times: 1 };
  await sandbox.faults({ service: 'APP_API', ...rejection });
  await press('離島區');
  await page.getByText('发生错误，请重试').last().waitFor();
  await press('離島區');
  await waitForScreen('Tabbar1');
  assert.equal(await state('session.profile.district'), '96');
});
