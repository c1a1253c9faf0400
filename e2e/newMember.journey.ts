import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { journey } from './app.ts';

const { open, sandbox } = journey();

const go = (routeName: string, params: object = {}) => ({
  type: 'Navigation/NAVIGATE',
  routeName,
  params,
});

/** With a number that is new to the member service. Ends at the question for his name, and gives its field. */
async function signUp(page: Page) {
  await page.getByRole('textbox', { name: '手机号码' }).fill('92345678');
  await page.getByRole('button', { name: '继续' }).click();
  await page.getByRole('textbox', { name: '验证码' }).fill('123456');
  await page.getByRole('button', { name: '登入', exact: true }).click();
  const field = page.getByRole('textbox', { name: '个人昵称' });
  await field.waitFor();
  return field;
}

test('a new member is given a name, chooses his own and goes on with what he wanted', async () => {
  const { page, dispatch, state, waitForScreen } = await open({ width: 360 });
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  await dispatch(go('Auth', { successAction: go('About') }));
  await dispatch(go('LoginWithPhoneNumber', { isAuthenticateAction: true }));
  const field = await signUp(page);
  assert.match(await field.inputValue(), /^用户_\d{7,8}$/);
  // Who reads the small print comes back to his place.
  await page.getByRole('link', { name: '《私隐政策声明》' }).click();
  await page.frameLocator('iframe[src*="PrivacyTerms"]').getByText('我们收集什么').waitFor();
  await dispatch({ type: 'Navigation/BACK' });

  const finish = page.getByRole('button', { name: '完成' });
  await field.fill('版主代开发票');
  await finish.click();
  await page.getByText('你输入的文字包含敏感词，请以其他字词取代').last().waitFor();
  await page.getByRole('checkbox').click();
  await field.fill('潮汐');
  await finish.click();
  await waitForScreen('About');
  assert.equal(await state('session.profile.name'), '潮汐');
  const changes = await sandbox.requests('APP_API', 'member/member_update_profile');
  const consents = changes.map(({ body }) => (body as { accept_tnc?: string }).accept_tnc);
  assert.deepEqual(consents, [undefined, '1', '0']);
  assert.equal((await sandbox.requests('AUTH_API', 'auth/generateTokens')).length, 1);
});

test('an iPhone leads a new member out of the question for his name when it can’t be saved', async () => {
  const { page, dispatch, device, waitForScreen } = await open({ os: 'ios' });
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  await dispatch(go('Search'));
  await dispatch(go('Auth', { successAction: go('About') }));
  await dispatch(go('LoginWithPhoneNumber', { isAuthenticateAction: true }));
  await signUp(page);
  const wayOut = page.getByRole('button', { name: '关闭' });
  assert.equal(await wayOut.count(), 0);
  await device('setNetwork', { isConnected: false });
  await wayOut.waitFor();
  await device('setNetwork', { isConnected: true });
  await wayOut.waitFor({ state: 'detached' });
  await sandbox.faults({ service: 'APP_API', status: 500 });
  await page.getByRole('button', { name: '完成' }).click();
  await wayOut.click();
  await waitForScreen('About');
});

test('who signs up without the sheet and leaves the question for his name is back where he was', async () => {
  const { page, dispatch, device, waitForScreen } = await open();
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  await dispatch(go('BindPhoneNumber', { isAuthenticateAction: true }));
  await signUp(page);
  await device('back');
  await waitForScreen('Tabbar1');
});
