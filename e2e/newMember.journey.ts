/*
 * Follows new members from the phone number form to the nickname screen and on to the screen that
 * should come next. The tests enter the form either through `Auth`, which carries a
 * `successAction`, or directly through `BindPhoneNumber`, and then share `signUp`, which ends at
 * the nickname field. From there they save a nickname, fail to save it, or skip it. The sandbox
 * makes requests fail and records what the server received.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { setUpBrowserTests, until } from './app.ts';

const { open, sandbox } = setUpBrowserTests();

/**
 * Only creates the action. It can therefore be dispatched at once, or be passed along as the
 * `successAction` that the app runs after the sign-up.
 */
const navigateTo = (routeName: string, params: object = {}) => ({
  type: 'Navigation/NAVIGATE',
  routeName,
  params,
});

/** Signs up with a phone number that the server doesn't know. Returns the field for the nickname. */
async function signUp(page: Page) {
  await page.getByRole('textbox', { name: '手机号码' }).fill('92345678');
  await page.getByRole('button', { name: '继续' }).click();
  await page.getByRole('textbox', { name: '验证码' }).fill('123456');
  await page.getByRole('button', { name: '登入', exact: true }).click();
  const field = page.getByRole('textbox', { name: '个人昵称' });
  await field.waitFor();
  return field;
}

test('a new member gets a generated nickname, changes it, and continues with the original action', async () => {
  const { page, dispatch, state, waitForScreen } = await open({ width: 360 });
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  await dispatch(navigateTo('Auth', { successAction: navigateTo('About') }));
  await dispatch(navigateTo('LoginWithPhoneNumber', { isAuthenticateAction: true }));
  const field = await signUp(page);
  // The field can be visible before its generated value has arrived, so poll for it. `用户_1234567`
  // matches, whereas six digits would be too few.
  await until(
    () => field.inputValue(),
    (name) => /^用户_\d{7,8}$/.test(name),
  );
  // The user reads the privacy policy, and returns to this screen.
  await page.getByRole('link', { name: '《私隐政策声明》' }).click();
  await page.frameLocator('iframe[src*="PrivacyTerms"]').getByText('我们收集什么').waitFor();
  await dispatch({ type: 'Navigation/BACK' });

  const doneButton = page.getByRole('button', { name: '完成' });
  await field.fill('版主代开发票');
  await doneButton.click();
  // This nickname is refused, so the screen stays open for a second attempt. `last()` is needed
  // because the message may be in the page more than once, and a locator that matches several
  // elements can't be waited for.
  await page.getByText('你输入的文字包含敏感词，请以其他字词取代').last().waitFor();
  await page.getByRole('checkbox').click();
  await field.fill('潮汐');
  await doneButton.click();
  await waitForScreen('About');
  assert.equal(await state('session.profile.name'), '潮汐');
  const changes = await sandbox.requests('APP_API', 'member/member_update_profile');
  const consents = changes.map(({ body }) => (body as { accept_tnc?: string }).accept_tnc);
  // The first update was sent without a tap on the button, and has no consent field. The refused
  // nickname was sent with '1'. The click on the checkbox then changed the value to '0' for the
  // accepted one.
  assert.deepEqual(consents, [undefined, '1', '0']);
  assert.equal((await sandbox.requests('AUTH_API', 'auth/generateTokens')).length, 1);
});

test("on iOS the nickname screen has a close button only while the nickname can't be saved", async () => {
  const { page, dispatch, device, waitForScreen } = await open({ os: 'ios' });
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  await dispatch(navigateTo('Search'));
  await dispatch(navigateTo('Auth', { successAction: navigateTo('About') }));
  await dispatch(navigateTo('LoginWithPhoneNumber', { isAuthenticateAction: true }));
  await signUp(page);
  const closeButton = page.getByRole('button', { name: '关闭' });
  await closeButton.waitFor({ state: 'detached' });
  await device('setNetwork', { isConnected: false });
  await closeButton.waitFor();
  await device('setNetwork', { isConnected: true });
  await closeButton.waitFor({ state: 'detached' });
  // The network is back, so now the server has to fail. The failed save brings the close button
  // back, and the click below waits for it. Closing must still continue with the `successAction`.
  await sandbox.faults({ service: 'APP_API', status: 500 });
  await page.getByRole('button', { name: '完成' }).click();
  await closeButton.click();
  await waitForScreen('About');
});

test('a new member who signs up outside the sheet and skips the nickname returns to the previous screen', async () => {
  const { page, dispatch, device, waitForScreen } = await open();
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  // There is no `Auth` screen and no `successAction` here, so leaving the nickname screen has to
  // lead back to Home, where the sign-up started.
  await dispatch(navigateTo('BindPhoneNumber', { isAuthenticateAction: true }));
  await signUp(page);
  await device('back');
  await waitForScreen('Tabbar1');
});
