/*
 * Tests point transfers between members, from the scanned code to the message, the balance and the
 * requests that reach the sandbox. `openMember` starts an app, signs a member in and returns
 * helpers bound to that page, so one test can run two members side by side. The fake camera is
 * shared by the whole file: `camera.show` sets the code, and `scan` then enters an amount and ends
 * on the result screen. Several tests cut the connection or replace the response, then use the
 * recorded requests or the balance to tell whether a payment was sent, and how often.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { setUpBrowserTests, until } from './app.ts';
import { createFakeCamera } from './camera.ts';

/**
 * Shared by all apps opened here, so a test has to show its code before it calls `scan`, or the
 * scanner would read whatever was shown last.
 */
const camera = createFakeCamera();
const { open, sandbox } = setUpBrowserTests(...camera.browser);

const getRequests = (path: string) => sandbox.requests('CURRENCY_API', `currency/${path}`);

/** `ending` has the last four digits of the member's phone number, see `sandbox/services/currency.ts`. */
async function openMember(ending: string, phone = {}) {
  const app = await open(phone);
  const { page, dispatch, state, waitForScreen } = app;
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  const login = { method: 'phone', authId: `+8529111${ending}`, authSecret: '' };
  // Signs in through the store instead of the form. The profile arrives later, so the poll below
  // keeps callers from acting before the member is known.
  await dispatch({ type: 'LOGIN_REQUEST', ...login });
  await until(
    () => state('session.profile'),
    (profile) => profile !== null,
  );
  const openScreen = async (routeName: string) => {
    await dispatch({ type: 'Navigation/NAVIGATE', routeName });
    await waitForScreen(routeName);
  };
  const button = (name: string) => page.getByRole('button', { name, exact: true }).last();
  return {
    ...app,
    waitForScreen,
    openScreen,
    button,
    /** Enters an amount, and waits until the scanner has read a code. */
    async scan(kind: 'Pay' | 'Collect', amount: string) {
      await openScreen(`${kind}PointScreen`);
      await page.getByRole('textbox', { name: '积分数额' }).pressSequentially(amount);
      await button('确认').click();
      await waitForScreen(`${kind}PointScanResultScreen`);
    },
    /** Waits for the points screen and this balance. */
    async waitForPoints(points: number | undefined) {
      // The balance can lag behind the screen, so it is polled rather than read once.
      await waitForScreen('MyMembershipPoint');
      await until(
        () => state('myMembershipPoint.balance'),
        (balance) => balance === points,
      );
    },
    waitForTexts: (...texts: string[]) =>
      Promise.all(texts.map((text) => page.getByText(text, { exact: true }).last().waitFor())),
  };
}

test('one member shows a code, another one pays or collects with it, and each sees the right message and balance', async () => {
  const owner = await openMember('0017');
  const scanner = await openMember('0015');
  // The second round depends on the first. `balances` holds the owner's balance, then the
  // scanner's: paying 150 moves the owner to 150 and the scanner from 1,234,567 to 1,234,417, and
  // collecting 150 brings both back to 0 and 1,234,567.
  for (const { kind, scannerText, ownerText, balances } of [
    {
      kind: 'Pay',
      scannerText: '你已成功支付',
      ownerText: '你已成功收取',
      balances: [150, 1_234_417],
    },
    {
      kind: 'Collect',
      scannerText: '你已成功收取',
      ownerText: '你已成功支付',
      balances: [0, 1_234_567],
    },
  ] as const) {
    await owner.openScreen('UserTimeBasedQrCode');
    const token = await until(
      () => owner.state('userTimeBasedQrCode.token'),
      (one) => typeof one === 'string',
    );
    // Hands the code from the owner's screen to the scanner's camera, which links the two apps.
    camera.show(String(token));
    await scanner.scan(kind, '150');
    await scanner.waitForTexts(scannerText, '150 积分');
    await owner.waitForTexts(ownerText, '150 积分');
    // 'Pay' becomes the path `currency/pay`. One request per kind shows that the scan was not sent
    // twice.
    assert.equal((await getRequests(kind.toLowerCase())).length, 1);
    for (const [at, { button, waitForPoints }] of [owner, scanner].entries()) {
      await button('完成').click();
      await waitForPoints(balances[at]);
    }
  }
});

test('a rejected transfer shows the reason, and that no points have moved', async () => {
  const { scan, waitForTexts, button, waitForScreen } = await openMember('0001');
  // The first three rows expect a specific reason, while a code that is a web address gets the
  // general error message. All of them must end with the note that the transaction doesn't count.
  for (const [kind, code, amount, reason] of [
    ['Collect', 'empty', '5', '对方的积分馀额不足'],
    ['Pay', 'shop', '99999999', '你的积分馀额不足'],
    ['Pay', 'old', '5', '对方的二维码已失效'],
    ['Pay', 'https://www.vornix.example', '5', '发生错误，请重试'],
  ] as const) {
    camera.show(code);
    await scan(kind, amount);
    await waitForTexts('交易不成功', reason, '交易已取消，系统不会计算是次交易。');
    await button('完成').click();
    await waitForScreen('MyMembershipPoint');
  }
});

test('with large text the result screen can be scrolled to its only button', async () => {
  camera.show('shop');
  const { page, scan, waitForTexts, button, waitForScreen } = await openMember('0015', {
    width: 320,
    height: 568,
  });
  await scan('Pay', '150');
  await waitForTexts('你已成功支付');
  // Browsers don't report the device's text size to the app, so enlarge the text itself.
  await page.addStyleTag({ content: '[dir=auto] { font-size: 60px !important }' });
  // Wheel events go to whatever lies under the pointer, so the mouse must first be over the result
  // text for its container to scroll.
  await page.getByText('150 积分').hover();
  await page.mouse.wheel(0, 2000);
  // 568 is the height of the screen opened above, so the lower edge of the button has to end up
  // inside it. `boundingBox` gives null while the button isn't visible, which counts as not there
  // yet.
  await until(
    () => button('完成').boundingBox(),
    (box) => box !== null && box.y + box.height < 568,
  );
  await button('完成').tap();
  await waitForScreen('MyMembershipPoint');
});

test('offline, a payment waits until the device is online, and leaving the screen cancels it', async () => {
  camera.show('shop');
  const { page, device, dispatch, scan, waitForTexts, waitForScreen } = await openMember('0001');
  const setOnline = (isConnected: boolean) => device('setNetwork', { isConnected });
  // Three ways to leave a payment of 5 points that is waiting offline: the header button, the
  // device's back action and sending the app to the background.
  for (const leave of [
    () => page.getByTestId('header-left-btn').last().click(),
    () => device('back'),
    () => device('setAppState', 'background'),
  ]) {
    await setOnline(false);
    await scan('Pay', '5');
    await leave();
    await waitForScreen('MyMembershipPoint');
    // The app returns to the front before the connection does, so a payment that had survived
    // would get its chance to go out and show up in `sent`.
    await device('setAppState', 'active');
    await setOnline(true);
  }
  // A reload is the fourth way to abandon a waiting payment.
  await setOnline(false);
  await scan('Pay', '5');
  await page.reload();
  await page.getByTestId('bottomBar-home-true-btn').waitFor();

  await setOnline(false);
  await scan('Pay', '150');
  await setOnline(true);
  await waitForTexts('你已成功支付', '150 积分');
  // The payment's result screen must close, otherwise it could send the payment again for the next member.
  await dispatch({ type: 'SIGN_OUT' });
  await waitForScreen('MyMembershipPoint');
  const getStoredHistory = () => page.evaluate(() => localStorage.getItem('payPointHistory'));
  // `getItem` gives null once the entry is gone, so this waits until signing out has cleared the
  // stored amounts.
  await until(getStoredHistory, (amounts) => amounts === null);
  const sent = (await getRequests('pay')).map(({ body }) => (body as { amount: number }).amount);
  // Four payments of 5 were abandoned and one of 150 was completed, so a single 5 in this list
  // means that a cancelled payment was sent after all.
  assert.deepEqual(sent, [150]);
});

test('if the user opens an article above a waiting payment and leaves the app, the article stays open and the payment is cancelled', async () => {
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
  // The article covers the waiting payment at this point. Going to the background must cancel the
  // payment without closing the article.
  await device('setAppState', 'background');
  await device('setAppState', 'active');
  assert.equal(await state('navigation.currentRouteName'), 'ArticleDetail');
  await device('setNetwork', { isConnected: true });
  // Going back from the article leads straight to the points screen, which shows that the payment
  // screen is gone from beneath it.
  await device('back');
  await waitForScreen('MyMembershipPoint');
  assert.deepEqual(await getRequests('pay'), []);
});

test("the user can't leave a payment that is being sent, and a payment without a response isn't reported as failed", async () => {
  camera.show('shop');
  const { page, device, scan, waitForTexts, waitForPoints, button } = await openMember('0015');
  let cutConnection = () => {};
  // The promise runs its callback at once, so `cutConnection` is the real resolver before the
  // route can use it.
  const connectionLoss = new Promise<void>((resolve) => {
    cutConnection = resolve;
  });
  await page.route('**/currency/pay', async (route) => {
    // The request really reaches the sandbox and the points move. The page gets no answer until
    // `cutConnection` is called, and then sees a network error.
    await route.fetch();
    await connectionLoss;
    await route.abort();
  });
  await scan('Pay', '150');
  await until(
    () => getRequests('pay'),
    ({ length }) => length > 0,
  );
  // The payment has arrived but its response is held back, so this tests the back action in the
  // middle of sending. The wait below expects the back buttons to disappear.
  await device('back');
  await until(
    () => page.getByRole('button', { name: '返回' }).count(),
    (count) => count === 0,
  );
  cutConnection();
  await waitForTexts('处理中', '详细交易资料可于完成后在交易纪录中查阅');
  // The amount is in the pattern too: with the outcome unknown, the screen may show neither a
  // failure nor the 150 points.
  assert.equal(await page.getByText(/不成功|已取消|重试|150/).count(), 0);
  await button('完成').click();
  await waitForPoints(1_234_417);
  // The lost response must not make the app send the payment a second time.
  assert.equal((await getRequests('pay')).length, 1);
});

test("whatever error replaces the response to a completed payment, the payment isn't reported as failed, and each new scan pays again", async () => {
  camera.show('shop');
  const { page, scan, waitForTexts, waitForPoints, button } = await openMember('0015');
  let points = 1_234_567;
  // Five scans take 5 × 150 = 750 points, so the balance goes from 1,234,567 down to 1,233,817.
  for (const status of [500, 503, 520, 408, 502]) {
    await page.route(
      '**/currency/pay',
      async (route) => {
        // Completes the payment in the sandbox, then swaps its response for the error. The route
        // handles one request, so a repeated one would pass through and could take another 150
        // points.
        await route.fetch();
        await route.fulfill({ status, body: '' });
      },
      { times: 1 },
    );
    await scan('Pay', '150');
    await waitForTexts('处理中', '详细交易资料可于完成后在交易纪录中查阅');
    assert.equal(await page.getByText(/不成功|已取消/).count(), 0);
    await button('完成').click();
    points -= 150;
    await waitForPoints(points);
  }
});
