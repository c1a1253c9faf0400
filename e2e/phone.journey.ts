import assert from 'node:assert/strict';
import { test } from 'node:test';
import { journey, until } from './app.ts';

const { open, sandbox } = journey();

async function openPhoneScreen(phone = {}) {
  const app = await open(phone);
  const { page, dispatch, state } = app;
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  const field = (name: string) => page.getByRole('textbox', { name });
  return {
    ...app,
    button,
    field,
    /** As a member who has no number yet, signed in by Google. */
    async becomeMember() {
      await dispatch({ type: 'LOGIN_REQUEST', method: 'google', authId: 'google-without-phone' });
      await until(() => state('session.profile.userJwt'), Boolean);
    },
    async bind(number: string) {
      await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'BindPhoneNumber', params: {} });
      await field('手机号码').fill(number);
      await button('继续').click();
    },
    async prove(number: string, code: string) {
      await page.getByText(`(852) ${number}`).waitFor();
      await field('验证码').fill(code);
      await button('完成').click();
    },
  };
}

const down = { service: 'APP_API', status: 503, times: 6 };

const asked = async (path: string) => (await sandbox.requests('APP_API', path)).length;

test('a number is bound by the code that was sent to it, and not asked for twice', async () => {
  const phone = await openPhoneScreen({ width: 360 });
  const { page, state, button, bind, prove, waitForScreen, becomeMember } = phone;
  await becomeMember();
  await bind('9222 3333');
  await prove('92223333', '654321');
  await page.getByText('手机验证码不正确或已被使用').waitFor();
  await button('确定').click();
  await page.getByText('验证码不正确，请重新输入').waitFor();
  await prove('92223333', '123456');
  await waitForScreen('Tabbar1');
  const { length } = await sandbox.requests('AUTH_API', 'auth/generateTokens');
  // One for the sign-in, one for the new number.
  assert.equal(length, 2);

  await bind('92223333');
  await page.getByText('手机号码没有更改，请输入新的手机号码').waitFor();
  assert.equal(await asked('member/member_request_otp'), 1);
  assert.deepEqual(await state('session.profile.phone'), {
    countryCode: '852',
    nationalNumber: '92223333',
    isVerified: true,
  });
});

test('who asks for another code while the first is looked at can send that, too', async () => {
  const phone = await openPhoneScreen();
  const { page, device, state, bind, prove, waitForScreen, becomeMember } = phone;
  await becomeMember();
  const { promise: gone, resolve: letGo } = Promise.withResolvers<void>();
  await page.route('**/member/member_verify_otp*', async (route) => {
    await gone;
    await route.continue();
  });
  await bind('92223333');
  await prove('92223333', '123456');
  await device('back');
  await waitForScreen('BindPhoneNumber');
  await bind('92224444');
  await page.getByText('(852) 92224444').waitFor();
  letGo();
  await until(() => state('session.profile.phone.nationalNumber'), Boolean);
  await prove('92224444', '123456');
  await waitForScreen('Tabbar1');
});

test("another member's number leads to one account, if both can be one", async () => {
  const phone = await openPhoneScreen({ width: 360 });
  const { page, button, field, bind, prove, waitForScreen, becomeMember } = phone;
  await becomeMember();
  const agree = async () => {
    assert.equal(await button('合併帐号').isDisabled(), true);
    await page.getByRole('checkbox').click();
    await button('合併帐号').click();
  };
  await bind('91110015');
  await agree();
  await prove('91110015', '123456');
  await page.getByText('你输入的电话号码已绑定于另一个帐户').waitFor();
  await button('重试').click();

  await button('返回').last().click();
  await waitForScreen('BindPhoneNumber');
  assert.equal(await field('手机号码').last().inputValue(), '');
  await bind('91110001');
  await agree();
  await prove('91110001', '123456');
  await page.getByText('恭喜你').waitFor();
  await button('继续').last().click();
  await waitForScreen('Tabbar1');
  // His own 200, and hers.
  await phone.dispatch({ type: 'Navigation/NAVIGATE', routeName: 'MyMembershipPoint' });
  await page.getByText('2380 积分').waitFor();
});

test('what was refused without a reason can be done again at once: asking for a code, for another one, and sending it', async () => {
  const phone = await openPhoneScreen({ hasFakeClock: true });
  const { page, button, bind, prove, waitForScreen, becomeMember } = phone;
  const refusal = page.getByText('发生错误，请重试');
  await becomeMember();
  await sandbox.faults({ ...down, path: 'member/member_request_otp' });
  await bind('92223333');
  await refusal.waitFor();
  await button('继续').click();
  await page.getByText('(852) 92223333').waitFor();

  await page.clock.setSystemTime(Date.now() + 60_000);
  const another = page.getByText('重新发送验证码', { exact: true });
  await sandbox.faults({ ...down, path: 'member/member_request_otp' });
  await another.click();
  await refusal.waitFor();
  await another.click();
  await page.getByText('秒后可重新发送验证码').waitFor();
  await refusal.waitFor({ state: 'detached' });
  assert.equal(await asked('member/member_request_otp'), 14);

  await sandbox.faults({ ...down, path: 'member/member_verify_otp' });
  await prove('92223333', '123456');
  await refusal.waitFor();
  await button('完成').click();
  await waitForScreen('Tabbar1');
});

test('what may have arrived is sent once: a code that was asked for, and one that merged two accounts', async () => {
  const phone = await openPhoneScreen({ width: 360, hasFakeClock: true });
  const { page, button, bind, prove, waitForScreen, becomeMember } = phone;
  await becomeMember();
  const lost = { service: 'APP_API', status: 504, isDone: true, times: 1 };
  await sandbox.faults({ ...lost, path: 'member/member_request_otp' });
  await bind('91110001');
  await page.getByText('没有收到回应，可能已经送达').waitFor();

  // No code comes: what he didn't hear is that the number is another member's.
  await page.clock.setSystemTime(Date.now() + 60_000);
  await page.getByText('重新发送验证码', { exact: true }).click();
  await page.getByRole('checkbox').click();
  await button('合併帐号').click();
  await page.getByText('六位数字验证码已发送至').waitFor();
  await sandbox.faults({ ...lost, path: 'member/member_verify_otp' });
  await prove('91110001', '123456');
  await page.getByText('恭喜你').waitFor();
  await button('继续').last().click();
  await waitForScreen('Tabbar1');
  const sent = await sandbox.requests('APP_API', 'member/member_request_otp');
  assert.deepEqual(
    sent.map(({ body }) => Reflect.get(Object(body), 'is_check_used')),
    ['1', '1', '0'],
  );
  assert.equal(await asked('member/member_verify_otp'), 1);
});
