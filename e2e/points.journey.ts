/*
 * Checks the points screen and the list of transactions for members with different rights and for
 * a member without a phone number. `start` opens the app, signs in if it gets a number, and
 * returns `redeem`, which changes the balance on the server behind the app's back. The tests use
 * this to see whether the app picks up changes that it didn't make itself. Without a number the
 * app stays signed out and the test signs in its own way.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { type Phone, setUpBrowserTests, until } from './app.ts';
import { createSignInAction } from './signIn.ts';
import { simulateBrowserTranslation } from './simulateBrowserTranslation.ts';

const { open, sandbox } = setUpBrowserTests();

/** `number` has the last four digits of a member's phone number, see `sandbox/services/currency.ts`. */
async function start(number?: string, phone?: Phone) {
  const app = await open(phone);
  const { page, dispatch, state } = app;
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  if (number) {
    // The digits complete the number: `0001` gives `+85291110001`.
    await dispatch({ type: 'LOGIN_REQUEST', method: 'phone', authId: `+8529111${number}` });
    await until(() => state('session.profile.userJwt'), Boolean);
  }
  const openPoints = () =>
    dispatch({ type: 'Navigation/NAVIGATE', routeName: 'MyMembershipPoint' });
  /** Redeems a code without the app, as if the member used another device. */
  const redeem = () =>
    page.evaluate(async () => {
      // Uses the token of the member in the app, so the points go to the same account, while the
      // app's state learns nothing of it.
      const { userJwt } = window.app.getState().session.profile ?? {};
      await fetch('/api/CURRENCY_API/points/rewards/redeem', {
        method: 'POST',
        headers: { Authorization: `Bearer ${userJwt}` },
        body: JSON.stringify({ code: 'AB-12%20x' }),
      });
    });
  return { ...app, openPoints, redeem };
}

test('a member sees the balance, and each transaction once, even if one is added while the list loads', async () => {
  const { page, openPoints, redeem, state, device } = await start('0001');
  await openPoints();
  await page.getByText(/^当中 300 积分将于 \d{4}-\d\d-\d\d 到期$/).waitFor();
  // Read before the code is redeemed, as the check at the end expects exactly 120 more.
  const balance = Number(await state('myMembershipPoint.balance'));
  await page.getByRole('button', { name: '查看全部' }).tap();
  const getTransactions = () => state('transactionList.transactions') as Promise<{ id: string }[]>;
  await until(getTransactions, ({ length }) => length === 20);
  // Adds a transaction between two pages of the list. If it pushes the others down by one, the
  // 20th becomes the 21st and would be loaded a second time with the next page.
  await redeem();
  const row = page.getByText(/^[+-] \d+ 积分$/).last();
  // Wheel events go to the element under the mouse, so the mouse has to be over the list before
  // scrolling.
  await row.hover();
  // Each poll scrolls further before it reads the state, so the waiting itself loads the next
  // pages. More than 45 transactions is well past the first 20.
  const all = await until(
    async () => {
      await page.mouse.wheel(0, 600);
      return getTransactions();
    },
    ({ length }) => length > 45,
  );
  assert.equal(new Set(all.map(({ id }) => id)).size, all.length);
  // Goes on scrolling until a year such as `(2021)` appears in the list.
  await until(
    async () => {
      await page.mouse.wheel(0, 600);
      return page.getByText(/^\(20\d\d\)$/).count();
    },
    (years) => years > 0,
  );

  await device('back');
  await page.getByText(`${balance + 120} 积分`).waitFor();
});

test('if the browser translates the page, texts that change are still updated', async () => {
  const { page, openPoints, redeem, dispatch, state } = await start('0001', {
    initScript: simulateBrowserTranslation,
  });
  await openPoints();
  await page.getByRole('button', { name: '查看全部' }).waitFor();
  const balance = Number(await state('myMembershipPoint.balance'));
  // The old balance has to be on the screen first, so that the next one replaces an existing text
  // instead of being drawn for the first time.
  await page.getByText(`${balance} 积分`).waitFor();
  await redeem();
  // The app doesn't know about the redeemed code, so it is told to load the balance again.
  await dispatch({ type: 'MY_MEMBERSHIP_POINT_REQUEST' });
  await page.getByText(`${balance + 120} 积分`).waitFor();
});

test('the points screen handles missing phone numbers, missing rights, server errors and disabled points', async () => {
  const ssoUser = await start();
  await ssoUser.dispatch(createSignInAction());
  await ssoUser.openPoints();
  await ssoUser.page.getByRole('button', { name: '绑定手机' }).waitFor();
  // Has to come before the second `start`, whose member does load points and would add requests to
  // this list.
  assert.deepEqual(await sandbox.requests('CURRENCY_API'), []);

  const { page, openPoints, dispatch, state, waitForScreen } = await start('0016');
  const goHome = () => dispatch({ type: 'Navigation/NAVIGATE', routeName: 'Main' });
  await openPoints();
  await page.getByText('60 积分', { exact: true }).waitFor();
  // `count()` doesn't wait, so the balance has to be visible before a missing button means
  // anything.
  assert.equal(await page.getByRole('button', { name: '支付积分' }).count(), 0);

  // Leaves the screen, so that opening it again loads the balance, this time with the server
  // failing.
  await goHome();
  await sandbox.faults({ service: 'CURRENCY_API', status: 503 });
  await openPoints();
  await page.getByText('发生错误，请重试').waitFor();
  // An unknown balance isn't shown as 0.
  await page.getByText('-- 积分').waitFor();

  await sandbox.config({ appConfig: { isPointSystemEnable: false } });
  await page.reload();
  // After the reload the value is missing at first; only a strict `false` shows that the new
  // config has arrived.
  await until(
    () => state('app.appConfig.isPointSystemEnable'),
    (isOn) => isOn === false,
  );
  await openPoints();
  await waitForScreen('Tabbar1');
});
