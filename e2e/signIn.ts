import type { Page } from 'playwright-core';

/** Action that signs in a user of the single sign-on. */
export const createSignInAction = (userId = 7) => ({
  type: 'AUTH_LOG_IN',
  authResp: { authorization: `h.${btoa(JSON.stringify({ uId: userId }))}.s` },
});

/**
 * Signs in on the open sign-in sheet. Resolves after the app has continued with the action that required a sign-in.
 */
export async function completeSignIn(page: Page): Promise<void> {
  const sheet = page.frameLocator('iframe[title="会员登录/注册"]');
  await sheet.locator('form button').click();
  await page.waitForFunction(() =>
    window.app.getState().navigation.routes.every(({ routeName }) => routeName !== 'Auth'),
  );
  await page.getByText('会员登录/注册', { exact: true }).waitFor({ state: 'detached' });
  // After the sheet has closed, the app waits up to 600 ms before it continues. The app's timer fires first.
  await page.evaluate(() => new Promise((resolve) => setTimeout(resolve, 600)));
}
