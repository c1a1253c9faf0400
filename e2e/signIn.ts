import type { Page } from 'playwright-core';

/** Action that signs in a user of the single sign-on. */
export const signInAction = (userId = 7) => ({
  type: 'AUTH_LOG_IN',
  authResp: { authorization: `h.${btoa(JSON.stringify({ uId: userId }))}.s` },
});

/**
 * Signs in on the sheet that the app has opened for it. Resolves after the app has continued with what the user
 * wanted.
 */
export async function completeSignIn(page: Page): Promise<void> {
  const sheet = page.frameLocator('iframe[title="会员登录/注册"]');
  await sheet.locator('form button').click();
  await page.waitForFunction(() =>
    window.app.getState().navigation.routes.every(({ routeName }) => routeName !== 'Auth'),
  );
  await page.getByText('会员登录/注册', { exact: true }).waitFor({ state: 'detached' });
  // The app continues up to 600 ms after it has closed the sheet. Its timer started earlier than this one, so it
  // also fires earlier, however busy the machine is.
  await page.evaluate(() => new Promise((resolve) => setTimeout(resolve, 600)));
}
