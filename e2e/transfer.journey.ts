import assert from 'node:assert/strict';
import { test } from 'node:test';
import { journey, until } from './app.ts';
import { createFakeCamera } from './camera.ts';

const camera = createFakeCamera();
const { open, sandbox } = journey(...camera.browser);

const posts = (path: string) => sandbox.requests('CURRENCY_API', `currency/${path}`);

/** A member by the end of his number; the sandbox's points service says what he has. */
async function openMember(ending: string, phone = {}) {
  const app = await open(phone);
  const { page, dispatch, state, waitForScreen } = app;
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  const login = { method: 'phone', authId: `+8529111${ending}`, authSecret: '' };
  await dispatch({ type: 'LOGIN_REQUEST', ...login });
  await until(
    () => state('session.profile'),
    (profile) => profile !== null,
  );
  const go = async (routeName: string) => {
    await dispatch({ type: 'Navigation/NAVIGATE', routeName });
    await waitForScreen(routeName);
  };
  const button = (name: string) => page.getByRole('button', { name, exact: true }).last();
  return {
    ...app,
    waitForScreen,
    go,
    button,
    /** Up to the moment in which the code has been read. */
    async scan(kind: 'Pay' | 'Collect', amount: string) {
      await go(`${kind}PointScreen`);
      await page.getByRole('textbox', { name: '积分数额' }).pressSequentially(amount);
      await button('确认').click();
      await waitForScreen(`${kind}PointScanResultScreen`);
    },
    /** On the points home. */
    async hasPoints(points: number | undefined) {
      await waitForScreen('MyMembershipPoint');
      await until(
        () => state('myMembershipPoint.balance'),
        (balance) => balance === points,
      );
    },
    reads: (...texts: string[]) =>
      Promise.all(texts.map((text) => page.getByText(text, { exact: true }).last().waitFor())),
  };
}

test('one shows his code, the other pays or collects by it; both read what is true for them', async () => {
  const shown = await openMember('0017');
  const scanning = await openMember('0015');
  for (const { kind, scannerReads, shownReads, balances } of [
    {
      kind: 'Pay',
      scannerReads: '你已成功支付',
      shownReads: '你已成功收取',
      balances: [150, 1_234_417],
    },
    {
      kind: 'Collect',
      scannerReads: '你已成功收取',
      shownReads: '你已成功支付',
      balances: [0, 1_234_567],
    },
  ] as const) {
    await shown.go('UserTimeBasedQrCode');
    const token = await until(
      () => shown.state('userTimeBasedQrCode.token'),
      (one) => typeof one === 'string',
    );
    camera.show(String(token));
    await scanning.scan(kind, '150');
    await scanning.reads(scannerReads, '150 积分');
    await shown.reads(shownReads, '150 积分');
    assert.equal((await posts(kind.toLowerCase())).length, 1);
    for (const [at, { button, hasPoints }] of [shown, scanning].entries()) {
      await button('完成').click();
      await hasPoints(balances[at]);
    }
  }
});

test('refusals say why, and that nothing was moved', async () => {
  const { scan, reads, button, waitForScreen } = await openMember('0001');
  for (const [kind, code, amount, reason] of [
    ['Collect', 'empty', '5', '对方的积分馀额不足'],
    ['Pay', 'shop', '99999999', '你的积分馀额不足'],
    ['Pay', 'old', '5', '对方的二维码已失效'],
    ['Pay', 'https://www.vornix.example', '5', '发生错误，请重试'],
  ] as const) {
    camera.show(code);
    await scan(kind, amount);
    await reads('交易不成功', reason, '交易已取消，系统不会计算是次交易。');
    await button('完成').click();
    await waitForScreen('MyMembershipPoint');
  }
});

test('however large the letters are, the one way out of a result can be reached', async () => {
  camera.show('shop');
  const { page, scan, reads, button, waitForScreen } = await openMember('0015', {
    width: 320,
    height: 568,
  });
  await scan('Pay', '150');
  await reads('你已成功支付');
  // Browsers don't tell the app of the phone's text size.
  await page.addStyleTag({ content: '[dir=auto] { font-size: 60px !important }' });
  await page.getByText('150 积分').hover();
  await page.mouse.wheel(0, 2000);
  await until(
    () => button('完成').boundingBox(),
    (box) => box !== null && box.y + box.height < 568,
  );
  await button('完成').tap();
  await waitForScreen('MyMembershipPoint');
});

test('offline a payment waits in front of the member; who leaves has withdrawn it', async () => {
  camera.show('shop');
  const { page, device, dispatch, scan, reads, waitForScreen } = await openMember('0001');
  const online = (isConnected: boolean) => device('setNetwork', { isConnected });
  for (const leave of [
    () => page.getByTestId('header-left-btn').last().click(),
    () => device('back'),
    () => device('setAppState', 'background'),
  ]) {
    await online(false);
    await scan('Pay', '5');
    await leave();
    await waitForScreen('MyMembershipPoint');
    await device('setAppState', 'active');
    await online(true);
  }
  await online(false);
  await scan('Pay', '5');
  await page.reload();
  await page.getByTestId('bottomBar-home-true-btn').waitFor();

  await online(false);
  await scan('Pay', '150');
  await online(true);
  await reads('你已成功支付', '150 积分');
  // The result closes with its member: it can't begin anew for the next one.
  await dispatch({ type: 'SIGN_OUT' });
  await waitForScreen('MyMembershipPoint');
  const remembered = () => page.evaluate(() => localStorage.getItem('payPointHistory'));
  await until(remembered, (amounts) => amounts === null);
  const sent = (await posts('pay')).map(({ body }) => (body as { amount: number }).amount);
  assert.deepEqual(sent, [150]);
});

test('who leaves the app while an article lies over a waiting payment finds the article again, and has withdrawn the payment', async () => {
  camera.show('shop');
  const { device, dispatch, scan, waitForScreen, state } = await openMember('0001');
  await device('setNetwork', { isConnected: false });
  await scan('Pay', '5');
  await dispatch({
    type: 'Navigation/NAVIGATE',
    routeName: 'ArticleDetail',
    params: { articleId: '64001' },
  });
  await waitForScreen('ArticleDetail');
  await device('setAppState', 'background');
  await device('setAppState', 'active');
  assert.equal(await state('navigation.currentRouteName'), 'ArticleDetail');
  await device('setNetwork', { isConnected: true });
  await device('back');
  await waitForScreen('MyMembershipPoint');
  assert.deepEqual(await posts('pay'), []);
});

test('nothing leads away from a payment under way; one without an answer is not called off', async () => {
  camera.show('shop');
  const { page, device, scan, reads, hasPoints, button } = await openMember('0015');
  let lose = () => {};
  const lost = new Promise<void>((resolve) => {
    lose = resolve;
  });
  await page.route('**/currency/pay', async (route) => {
    await route.fetch();
    await lost;
    await route.abort();
  });
  await scan('Pay', '150');
  await until(
    () => posts('pay'),
    ({ length }) => length > 0,
  );
  await device('back');
  await until(
    () => page.getByRole('button', { name: '返回' }).count(),
    (count) => count === 0,
  );
  lose();
  await reads('处理中', '详细交易资料可于完成后在交易纪录中查阅');
  assert.equal(await page.getByText(/不成功|已取消|重试|150/).count(), 0);
  await button('完成').click();
  await hasPoints(1_234_417);
  assert.equal((await posts('pay')).length, 1);
});

test('whatever hides the answer to a booked payment, nobody hears that it failed; scanned anew it is paid anew', async () => {
  camera.show('shop');
  const { page, scan, reads, hasPoints, button } = await openMember('0015');
  let points = 1_234_567;
  for (const status of [500, 503, 520, 408, 502]) {
    await page.route(
      '**/currency/pay',
      async (route) => {
        await route.fetch();
        await route.fulfill({ status, body: '' });
      },
      { times: 1 },
    );
    await scan('Pay', '150');
    await reads('处理中', '详细交易资料可于完成后在交易纪录中查阅');
    assert.equal(await page.getByText(/不成功|已取消/).count(), 0);
    await button('完成').click();
    points -= 150;
    await hasPoints(points);
  }
});
