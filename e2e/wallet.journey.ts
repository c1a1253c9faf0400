/*
 * Checks ticket orders, the wallet's code scanner and coupon links in a browser. The tests reach a
 * screen through dispatched actions or app links, act in the app or in the web page inside its
 * iframe, and wait for screens or text before they assert. One fake camera serves the whole file:
 * its browser settings go into `setUpBrowserTests`, and a test chooses later with `camera.show`
 * which codes are visible.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { setUpBrowserTests, until } from './app.ts';
import { createFakeCamera } from './camera.ts';

const camera = createFakeCamera();
const { open, sandbox } = setUpBrowserTests(...camera.browser);

const navigateTo = (routeName: string, params = {}) => ({
  type: 'Navigation/NAVIGATE',
  routeName,
  params,
});

test('a member sees each event once, with past events marked as expired, and opens the tickets of an event', async () => {
  const { page, dispatch, state, device } = await open();
  await dispatch({ type: 'LOGIN_REQUEST', method: 'phone', authId: '+85291110001' });
  await until(() => state('tokens.tokens.ticketing'), Boolean);
  await dispatch(navigateTo('MyTicketOrdersScreen'));
  const rows = page.getByRole('button', { name: /\d{4}-\d\d-\d\d \d\d:\d\d / });
  const first = rows.filter({ hasText: '渡轮上的弦乐四重奏' });
  // Moves the mouse over the list, because the wheel events below scroll whatever is under the
  // pointer.
  await first.hover();
  assert.equal(await first.getByText('过期').count(), 0);

  // Scroll through the list and collect its rows, because the list only renders rows near the visible part.
  const seen = new Set<string>();
  await until(
    async () => {
      await page.mouse.wheel(0, 300);
      const shown = await rows.allTextContents();
      // Check for duplicates within each snapshot. `seen` can't reveal them, since a set drops
      // repeated texts and neighbouring snapshots overlap anyway.
      assert.equal(new Set(shown).size, shown.length);
      for (const text of shown) seen.add(text);
      return seen.size;
    },
    (count) => count >= 32,
  );
  // The loop stops at 32 or more, so a surplus row fails here with a clear count instead of a
  // timeout.
  assert.equal(seen.size, 32);
  assert.equal([...seen].filter((text) => text.endsWith('过期')).length, 20);

  await rows.filter({ hasText: '新年音乐会' }).tap();
  const ticket = page.frameLocator('iframe').last();
  await ticket.getByText('12 排 8 座').waitFor();
  await device('back');
  await rows.filter({ hasText: '新年音乐会' }).waitFor();
});

test('the wallet page receives the first scanned code, and nothing if the user leaves the scanner without a scan', async () => {
  const { page, dispatch, state, device, waitForScreen } = await open();
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  await dispatch(navigateTo('WalletV2'));
  const wallet = page.frameLocator('iframe').last();
  const scanButton = wallet.getByRole('button', { name: '扫一扫付款' });
  await scanButton.click();
  await waitForScreen('QRCodeScanner');
  await device('back');
  await waitForScreen('WalletHomeWebView');
  assert.equal(await wallet.locator('output').innerText(), '');

  // Both codes are in view at once. The pattern below accepts either of them, but not both,
  // because the code must fill the text between the colon and the end.
  camera.show('渡口咖啡 0417', '半亩茶书店 0311');
  await scanButton.click();
  const output = wallet.locator('output').filter({ hasText: '已读取收款码' });
  assert.match(await output.innerText(), /：(渡口咖啡 0417|半亩茶书店 0311)$/);
  assert.equal(await state('walletV2.qrCode.qrCodeValue'), null);
});

test('a coupon link that starts the app for the first time waits for the app config', async () => {
  const { page: known } = await open();
  const release = await sandbox.hold({ service: 'FIREBASE' });
  // `browser.newPage()` creates a separate context with empty storage, which makes this a first
  // start. The config must be on hold before this page loads.
  const page = await known.context().browser()?.newPage();
  assert.ok(page);
  await page.goto(`${known.url()}&link=${encodeURIComponent('zabro://coupon/skus/ferry')}`);
  // The app opens the link after the home menu has loaded. Until then, the sandbox holds the app config.
  await page.waitForFunction(() => window.app.getState().homeMenu.isHomeMenuFetched);
  await release();
  const offer = page.frameLocator('iframe[src*="/sku/ferry?fromDeepLink=true"]');
  await offer.getByRole('heading', { name: '夜航往返，第二人免费' }).waitFor();
  // The header shows the page's title.
  await page.getByText('夜航往返，第二人免费').waitFor();
});

test('if a coupon page has hidden the header and then opens an untrusted page, the header returns with its close button', async () => {
  const { page, device, waitForScreen } = await open();
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  await device('openLink', 'zabro://coupon/skus/ferry');
  const coupon = page.frameLocator('iframe').last();
  await coupon.getByRole('heading', { name: '夜航往返，第二人免费' }).waitFor();
  const closeButton = page.getByTestId('header-left-btn').last();
  await closeButton.waitFor();
  await coupon.locator('body').evaluate(() => {
    const request = { type: 'SET_NAVIGATION_OPTIONS', payload: { hideHeader: true } };
    Reflect.get(window, 'ReactNativeWebView').postMessage(JSON.stringify(request));
  });
  // Wait until the header is really gone. Otherwise the click at the end could hit the old button
  // before the page had hidden it.
  await closeButton.waitFor({ state: 'detached' });
  await coupon
    .locator('body')
    .evaluate(
      (_, port) => location.assign(`http://northshore.localhost:${port}/`),
      new URL(page.url()).port,
    );
  await closeButton.click();
  await waitForScreen('Tabbar1');
});
