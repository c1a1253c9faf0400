import assert from 'node:assert/strict';
import { test } from 'node:test';
import { journey, type Phone, until } from './app.ts';
import { signInAction } from './signIn.ts';
import { simulateTranslation } from './simulateTranslation.ts';

const { open, sandbox } = journey();

/** A phone whose reader has signed in with his number; `sandbox/services/currency.ts` says what he has. */
async function start(number?: string, phone?: Phone) {
  const app = await open(phone);
  const { page, dispatch, state } = app;
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  if (number) {
    await dispatch({ type: 'LOGIN_REQUEST', method: 'phone', authId: `+8529111${number}` });
    await until(() => state('session.profile.userJwt'), Boolean);
  }
  const openPoints = () =>
    dispatch({ type: 'Navigation/NAVIGATE', routeName: 'MyMembershipPoint' });
  /** On another phone of the same member. */
  const redeem = () =>
    page.evaluate(async () => {
      const { userJwt } = window.app.getState().session.profile ?? {};
      await fetch('/api/CURRENCY_API/points/rewards/redeem', {
        method: 'POST',
        headers: { Authorization: `Bearer ${userJwt}` },
        body: JSON.stringify({ code: 'AB-12%20x' }),
      });
    });
  return { ...app, openPoints, redeem };
}

test('a member sees what he has, and every transaction once, whatever is booked meanwhile', async () => {
  const { page, openPoints, redeem, state, device } = await start('0001');
  await openPoints();
  await page.getByText(/^当中 300 积分将于 \d{4}-\d\d-\d\d 到期$/).waitFor();
  const balance = Number(await state('myMembershipPoint.balance'));
  await page.getByRole('button', { name: '查看全部' }).tap();
  const held = () => state('transactionList.transactions') as Promise<{ id: string }[]>;
  await until(held, ({ length }) => length === 20);
  await redeem();
  const row = page.getByText(/^[+-] \d+ 积分$/).last();
  await row.hover();
  const all = await until(
    async () => {
      await page.mouse.wheel(0, 600);
      return held();
    },
    ({ length }) => length > 45,
  );
  assert.equal(new Set(all.map(({ id }) => id)).size, all.length);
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

test('a browser that translates the page goes on when a text gives way to another one', async () => {
  const { page, openPoints, redeem, dispatch, state } = await start('0001', {
    initScript: simulateTranslation,
  });
  await openPoints();
  await page.getByRole('button', { name: '查看全部' }).waitFor();
  const balance = Number(await state('myMembershipPoint.balance'));
  await page.getByText(`${balance} 积分`).waitFor();
  await redeem();
  await dispatch({ type: 'MY_MEMBERSHIP_POINT_REQUEST' });
  await page.getByText(`${balance + 120} 积分`).waitFor();
});

test('who can’t use points is told why, and never asked in vain', async () => {
  const guest = await start();
  await guest.dispatch(signInAction());
  await guest.openPoints();
  await guest.page.getByRole('button', { name: '绑定手机' }).waitFor();
  assert.deepEqual(await sandbox.requests('CURRENCY_API'), []);

  const { page, openPoints, dispatch, state, waitForScreen } = await start('0016');
  const home = () => dispatch({ type: 'Navigation/NAVIGATE', routeName: 'Main' });
  await openPoints();
  await page.getByText('60 积分', { exact: true }).waitFor();
  assert.equal(await page.getByRole('button', { name: '支付积分' }).count(), 0);

  await home();
  await sandbox.faults({ service: 'CURRENCY_API', status: 503 });
  await openPoints();
  await page.getByText('发生错误，请重试').waitFor();
  // What nobody knows is not 0.
  await page.getByText('-- 积分').waitFor();

  await sandbox.config({ appConfig: { isPointSystemEnable: false } });
  await page.reload();
  await until(
    () => state('app.appConfig.isPointSystemEnable'),
    (isOn) => isOn === false,
  );
  await openPoints();
  await waitForScreen('Tabbar1');
});
