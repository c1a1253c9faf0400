/*
 * Covers where taps, links and the back button end up when alerts, embedded web pages and other
 * apps are involved. The tests dispatch an action or tap to reach a screen, act inside the alert
 * or the iframe, and then check the selected channel, the route or the requested URL. Frame
 * locators are resolved again at each use, so one locator can follow the app from one embedded
 * page to the next.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { setUpBrowserTests, until } from './app.ts';
import { completeSignIn } from './signIn.ts';

const { open } = setUpBrowserTests();

test("an open alert receives all taps and keys, and a second tap on its button doesn't reach the screen below", async () => {
  const { page, dispatch, state, pauseClock } = await open();
  await page.getByText('停运十二年的川西小站重开').first().waitFor();
  await dispatch({
    type: 'OPEN_POP_UP_ALERT',
    props: { message: '新版首页上线了。', positiveText: '知道了' },
  });
  const button = page.getByRole('button', { name: '知道了' });
  await button.waitFor();
  // Only one press of Tab is made, and it has to land on the alert's button, not on something in
  // the screen below.
  await page.keyboard.press('Tab');
  assert.ok(await button.evaluate((element) => element === document.activeElement));

  const { x, y } = (await button.boundingBox()) ?? { x: 0, y: 0 };
  // Pause the clock, so that the alert is still fading out when the second tap arrives.
  await pauseClock();
  // A tap on the touchscreen goes to the coordinates without checking the target. A locator's tap
  // would wait for the button to be usable and so never hit the screen below.
  for (const _ of [1, 2]) await page.touchscreen.tap(x + 50, y + 20);
  await page.clock.runFor(1000);
  await button.waitFor({ state: 'detached' });
  assert.equal(await state('navigation.currentRouteName'), 'Tabbar1');
});

test('a web channel stays selected after its page has requested a sign-in, and the back button goes back in the page', async () => {
  const { page, dispatch, device, state } = await open();
  // The loaded menu is the basis of the changed one, so wait for it. Otherwise its own arrival
  // could replace the change.
  const channels = await until(
    async () => (await state('homeMenu.menuItems')) as { name: string }[],
    ({ length }) => length > 1,
  );
  const site = `http://www.vornix.localhost:${new URL(page.url()).port}`;
  // Turns one channel into a web channel and keeps the others, including their order.
  await dispatch({
    type: 'HOME_MENU_SUCCESS',
    menuItems: channels.map((channel) =>
      channel.name === '财经'
        ? { ...channel, actionType: 'CUSTOM_URL', actionLink: `${site}/bridge` }
        : channel,
    ),
  });
  const waitForChannel = (name: string) =>
    page.getByRole('tab', { name, exact: true, selected: true }).waitFor();
  // Click the tab with a script. The channel bar scrolls, so a tap could select another channel.
  const selectChannel = (name: string) =>
    page.getByRole('tab', { name, exact: true }).evaluate((tab: HTMLElement) => tab.click());
  await device('openLink', 'zabro://menu?name=国际');
  await waitForChannel('国际');

  await selectChannel('财经');
  const inPage = page.frameLocator('iframe[title^=嵌入]');
  // Each request type has a button in the embedded page, and a field of the same name if it takes
  // a payload. The field has to be filled before the click.
  const sendRequest = async (type: string, payload?: object) => {
    if (payload) await inPage.getByLabel(type, { exact: true }).fill(JSON.stringify(payload));
    await inPage.getByRole('button', { name: type, exact: true }).click();
  };
  // Comes before the sign-in is requested, so that the timers the app starts for it run on the
  // clock that is moved forward below.
  await page.clock.install();
  await sendRequest('SET_NAVIGATION_OPTIONS');
  await sendRequest('INIT');
  await sendRequest('GET_JWT', { withLogin: true });
  await completeSignIn(page);
  // The channel's page requested the sign-in, so half a second later the app must not select the first channel.
  await page.clock.fastForward(1000);
  // An answer to a new request shows that the page is still there and connected after the sign-in.
  // The output of `GET_JWT` shows that the request which caused the sign-in was answered too.
  await sendRequest('GET_DEVICE_ID');
  await inPage.locator('output[data-type=GET_DEVICE_ID]', { hasText: '{' }).waitFor();
  await inPage.locator('output[data-type=GET_JWT]', { hasText: 'jwt' }).waitFor();
  await waitForChannel('财经');

  await selectChannel('早报');
  await inPage.getByText('停运十二年的川西小站重开').click();
  await inPage.getByText('清晨5点52分').waitFor();
  // The channel has opened an article inside its frame, so the back button must return to the list
  // in the frame and not leave the channel.
  await device('back');
  await inPage.getByText('Vornix 早报').waitFor();
});

// One test for each link: while the browser asks whether it may open a `tel:` link, it ignores other taps.
for (const [name, url] of [
  ['0592-5550142', 'tel:+865925550142'],
  ['写信去问', 'mailto:ferry@vornix.localhost'],
]) {
  test(`a link in an article opens another app: ${url}`, async () => {
    const { page, context, dispatch } = await open();
    const openedUrls: string[] = [];
    const browser = await context.newCDPSession(page);
    await browser.send('Page.enable');
    // The page's own address doesn't change when a link goes to another app, so the requested
    // navigations are recorded through the DevTools protocol. The event arrives only after
    // `Page.enable`.
    browser.on('Page.frameRequestedNavigation', ({ url }) => openedUrls.push(url));
    await dispatch({
      type: 'Navigation/NAVIGATE',
      routeName: 'ArticleDetail',
      params: { articleId: '64001' },
    });
    await page.getByRole('link', { name }).tap();
    // Joins all addresses, so a link that is opened twice doesn't match either. The `url` in the
    // filter is a recorded one; the comparison uses the one from the loop.
    await until(
      async () => openedUrls.filter((url) => !url.startsWith('about:')).join(' '),
      (all) => all === url,
    );
  });
}

test('a web page can open links to the app', async () => {
  const { page, dispatch, waitForScreen } = await open();
  const { port } = new URL(page.url());
  const inPage = page.frameLocator('iframe[title^=嵌入]').last();
  const url = `http://www.vornix.localhost:${port}/bridge`;
  await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'WebView', params: { url } });
  await inPage.getByRole('heading').waitFor();
  // Runs inside the iframe, so `location` belongs to the web page and not to the app.
  await inPage.locator('body').evaluate(() => void location.assign('zabro://tab?name=通知中心'));
  await waitForScreen('NotificationCenter');
});
