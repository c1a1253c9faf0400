import type { Page } from 'playwright-core';

/** The single sign-on of a member, for `dispatch`. */
export const signedOn = (member = 7) => ({
  type: 'AUTH_LOG_IN',
  authResp: { authorization: `h.${btoa(JSON.stringify({ uId: member }))}.s` },
});

/** Signs in on the page that the app opens for it. The reader has gone on with what he wanted when this ends. */
export async function signInWhenAsked(page: Page): Promise<void> {
  const sheet = page.frameLocator('iframe[title="会员登录/注册"]');
  await sheet.locator('form button').click();
  await page.waitForFunction(() =>
    window.app.getState().navigation.routes.every(({ routeName }) => routeName !== 'Auth'),
  );
  // He waits until the sheet has slid away; on iPhones that takes as long as this.
  await page.evaluate(() => new Promise((resolve) => setTimeout(resolve, 600)));
}
