import assert from 'node:assert/strict';
import { test } from 'node:test';
import { journey } from './app.ts';

const { open, sandbox } = journey();

async function openPhoneScreen(phone = {}) {
  const app = await open(phone);
  const { page, dispatch } = app;
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  const field = (name: string) => page.getByRole('textbox', { name });
  return {
    ...app,
    button,
    field,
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

const asked = async (path: string) => (await sandbox.requests('APP_API', path)).length;

test('a number is bound by the code that was sent to it, and not asked for twice', async () => {
  const { page, state, button, bind, prove, isAt } = await openPhoneScreen({ width: 360 });
  await bind('9222 3333');
  await prove('92223333', '654321');
  await page.getByText('手机验证码不正确或已被使用').waitFor();
  await button('确定').click();
  await prove('92223333', '123456');
  await isAt('Tabbar1');
  const { length } = await sandbox.requests('AUTH_API', 'auth/generateTokens');
  assert.equal(length, 1);

  await bind('92223333');
  await page.getByText('手机号码没有更改，请输入新的手机号码').waitFor();
  assert.equal(await asked('member/member_request_otp'), 1);
  assert.deepEqual(await state('session.profile.phone'), {
    countryCode: '852',
    nationalNumber: '92223333',
    isVerified: true,
  });
});

test("another member's number leads to one account, if both can be one", async () => {
  const { page, button, field, bind, prove, isAt } = await openPhoneScreen({ width: 360 });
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
  await isAt('BindPhoneNumber');
  assert.equal(await field('手机号码').last().inputValue(), '');
  await bind('91110001');
  await agree();
  await prove('91110001', '123456');
  await page.getByText('恭喜你').waitFor();
  await button('继续').last().click();
  await isAt('Tabbar1');
});
