import assert from 'node:assert/strict';
import { test } from 'node:test';
import { journey, until } from './app.ts';

const { open, sandbox } = journey();

const HER = 'alian@vornix.example';
const HER_NAME = '阿莲';

/** A phone, and the ways around that these screens have no links for yet. */
async function start(phone = {}) {
  const app = await open(phone);
  const { page, dispatch, state, waitForScreen } = app;
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  const go = async (routeName: string, params = {}) => {
    await dispatch({ type: 'Navigation/NAVIGATE', routeName, params });
    await waitForScreen(routeName);
  };
  const isMember = (name: string) =>
    until(
      () => state('session.profile.firstName'),
      (found) => found === name,
    );
  const goOnSheet = async (routeName: string, params = {}) => {
    await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'Auth' });
    await waitForScreen('SSOLogin');
    await go(routeName, params);
  };
  const signIn = async () => {
    const login = { method: 'email', authId: HER, authSecret: 'sandbox' };
    await dispatch({ type: 'LOGIN_REQUEST', ...login });
    await isMember(HER_NAME);
  };
  const press = (name: string) => page.getByRole('button', { name, exact: true }).last().click();
  return { ...app, go, goOnSheet, isMember, signIn, press };
}

test('a password: refused, forgotten, set anew, and good for the next sign-in', async () => {
  const { page, goOnSheet, waitForScreen, isMember, press } = await start();
  const successAction = { type: 'Navigation/NAVIGATE', routeName: 'Setting' };
  await goOnSheet('Login', { successAction });
  await page.getByText('电邮登入', { exact: true }).click();
  const address = page.getByRole('textbox', { name: '电邮地址' });
  const hasCaret = () => address.evaluate((field) => field === document.activeElement);
  await until(hasCaret, Boolean);
  await page.keyboard.type('lian');
  await press('清除');
  await page.keyboard.type('alian@vornix');
  assert.equal(await address.inputValue(), 'alian@vornix');
  await press('以密码登入');
  await page.getByText('请输入正确的电邮地址').waitFor();
  await address.fill(HER);
  await press('以密码登入');
  const password = page.getByRole('textbox', { name: '密码' });
  await password.fill('wr');
  await press('显示');
  await page.keyboard.type('ong');
  assert.equal(await password.inputValue(), 'wrong');
  await press('登入');
  await page.getByText('密码或电邮地址不正确').waitFor();
  await page.getByText('重设密码', { exact: true }).click();
  await page.getByText('重设密码连结已发送').last().waitFor();

  const other = await start();
  await other.goOnSheet('ResetPassword', { token: HER });
  const newPassword = other.page.getByRole('textbox', { name: '密码' });
  await newPassword.fill('four');
  await other.press('确定');
  await other.page.getByText('密码必需为5至8个字元').waitFor();
  await other.press('确定');
  await newPassword.fill('tide2026');
  await other.press('确定');
  await other.waitForScreen('Tabbar4');
  await other.isMember(HER_NAME);

  await password.fill('tide2026');
  await press('登入');
  await isMember(HER_NAME);
  await waitForScreen('Setting');
});

test('a link: refused, sent, sent again and opened', async () => {
  const { page, dispatch, go, waitForScreen, signIn, press, state } = await start();
  await signIn();
  await go('BindEmail');
  await press('继续');
  await page.getByText('电邮地址没有更改').waitFor();
  const address = page.getByRole('textbox', { name: '电邮地址' });
  await address.fill('nowhere');
  await press('继续');
  await page.getByText('请输入正确的电邮地址').waitFor();
  await address.fill('lian@tides.example');
  const down = { path: 'member/member_request_otp', status: 503, times: 6 };
  await sandbox.faults({ service: 'APP_API', ...down });
  await press('继续');
  await page.getByText('发生错误，请重试').waitFor();
  await press('继续');
  await page.getByText('重新发送验证电邮').click();
  await page.getByText('验证电邮已重新发送').last().waitFor();
  const asked = await sandbox.requests('APP_API', 'member/member_request_otp');
  assert.deepEqual(
    asked.map(({ body }) => Reflect.get(Object(body), 'action')),
    Array(9).fill('change'),
  );
  await dispatch({ type: 'VERIFY_EMAIL_REQUEST', emailToken: 'lian@tides.example' });
  await waitForScreen('Tabbar1');
  assert.equal(await state('session.profile.email.address'), 'lian@tides.example');
});

test('Facebook and Google: a failure, a way back, a sign-in; bound, unbound, refused', async () => {
  const { page, go, goOnSheet, waitForScreen, isMember, press, device } = await start();
  await goOnSheet('Login');
  await page.evaluate(() => window.app.device.setSocialAccount('facebook', new Error('offline')));
  await press('Facebook');
  await page.getByText('login has error: offline').waitFor();
  await press('确定');
  await device('setSocialAccount', 'facebook', 'facebook-2');
  await device('setTrackingConsent', 'denied');
  await press('Facebook');
  await page.getByText('现在不能以 Facebook 登入').waitFor();
  await press('确定');
  await device('setTrackingConsent', 'granted');
  await press('Facebook');
  await isMember(HER_NAME);
  await waitForScreen('Tabbar1');

  await go('BoundAccounts');
  await page.getByText(HER).waitFor();
  const google = page.getByRole('switch', { name: 'Google 绑定' });
  const turns = async (isOn: boolean) => {
    await google.click({ force: true });
    await until(
      () => google.isChecked(),
      (isChecked) => isChecked === isOn,
    );
  };
  await turns(false);
  await turns(true);
  await turns(false);
  const refusal = { meta: { code: 400, error_codes: [63004] } };
  await sandbox.faults({ service: 'APP_API', path: 'member/member_bind', body: refusal });
  await google.click({ force: true });
  await page.getByText('此社交帐户已绑定于另一个帐户').last().waitFor();
  assert.equal(await google.isChecked(), false);
});

test('a chooser that was opened to begin something leaves with it', async () => {
  const { page, dispatch, goOnSheet, waitForScreen, isMember } = await start();
  const begin = async (fastInAction: string) => {
    const params = { fastInAction, shouldSkipHome: true };
    await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'Login', params });
  };
  await goOnSheet('SSOLogin');
  await begin('PHONE_LOGIN');
  await waitForScreen('LoginWithPhoneNumber');
  await page.getByRole('button', { name: '返回' }).last().click();
  await waitForScreen('SSOLogin');
  await page.evaluate(() => window.app.device.setSocialAccount('google', 'google-2'));
  await begin('GOOGLE_LOGIN');
  await isMember(HER_NAME);
  await waitForScreen('Tabbar1');
});

test('a small phone shows every way to sign in at once', async () => {
  const { page, go } = await start({ width: 360, height: 600 });
  await go('Login');
  const byMail = page.getByText('电邮登入');
  await until(
    () =>
      byMail.evaluate((link) => {
        const { x, y, width, height } = link.getBoundingClientRect();
        return link === document.elementFromPoint(x + width / 2, y + height - 1);
      }),
    Boolean,
  );
});

test('a district that is refused can be chosen again', async () => {
  const { page, go, waitForScreen, signIn, press, state } = await start();
  await signIn();
  await go('EditDistrict');
  const refusal = { path: 'member/member_update', body: { meta: { code: 400 } }, times: 1 };
  await sandbox.faults({ service: 'APP_API', ...refusal });
  await press('離島區');
  await page.getByText('发生错误，请重试').last().waitFor();
  await press('離島區');
  await waitForScreen('Tabbar1');
  assert.equal(await state('session.profile.district'), '96');
});
