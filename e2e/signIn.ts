import type { Page } from 'playwright-core';

/** The single sign-on of a member, for `dispatch`. */
export const signedOn = (member = 7) => ({
  type: 'AUTH_LOG_IN',
  authResp: { authorization: `h.${btoa(JSON.stringify({ uId: member }))}.s` },
});

/** Waits until the app asks the reader to sign in, does it, and lets him go on with what he wanted. */
export async function signInWhenAsked(page: Page): Promise<void> {
  const asked = await page.waitForFunction(() =>
    window.app.getState().navigation.routes.find(({ routeName }) => routeName === 'Auth'),
  );
  await page.evaluate(
    ([route, signedOn]) => {
      const { dispatch, device } = window.app;
      dispatch(signedOn);
      device.back();
      const next: unknown = Reflect.get(route?.params ?? {}, 'successAction');
      if (typeof next === 'function') next();
      else dispatch(next as typeof signedOn);
    },
    [asked, signedOn()] as const,
  );
}
