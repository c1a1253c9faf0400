/*
 * Tests the sheet that shows the sign-in page in an iframe, and how the app reacts to that page's
 * messages, cookies and navigation. `openSheet` follows a link to the points screen, so a
 * successful sign-in is recognised by that screen appearing. Tests that need to intercept the very
 * first load of the page open the app themselves or pass `prepare`, because by the time
 * `openSheet` returns the form is already there.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page, Route } from 'playwright-core';
import { setUpBrowserTests, until } from './app.ts';
import { createSignInAction } from './signIn.ts';

const { open, sandbox } = setUpBrowserTests();

/** Opens the sign-in sheet with a link that needs a signed-in user. Calls `prepare` before the sheet opens. */
async function openSheet(phone = {}, prepare?: (page: Page) => Promise<unknown>) {
  const app = await open(phone);
  await app.page.getByTestId('bottomBar-home-true-btn').waitFor();
  await prepare?.(app.page);
  await app.device('openLink', 'zabro://point');
  // The last iframe is taken as the sheet's. The locator is evaluated anew on each use, so it
  // keeps working after the page inside has navigated.
  const frame = app.page.frameLocator('iframe').last();
  await frame.locator('form').waitFor();
  const triggerEvent = async (event: string) => {
    // The event buttons are inside a `details` element and cannot be clicked while it is closed.
    await frame.locator('details').evaluate((details) => details.setAttribute('open', ''));
    await frame.locator(`details [data-tell=${event}]`).click();
  };
  const headerButton = (name: string) => app.page.getByRole('button', { name, exact: true });
  const isSignedIn = async () => Boolean(await app.state('auth.authorization'));
  return { ...app, frame, triggerEvent, headerButton, isSignedIn };
}

test('a guest signs in to open the points screen, and is still signed in after a restart', async () => {
  const { page, frame, waitForScreen, state } = await openSheet();
  await page.getByText('会员登录/注册', { exact: true }).waitFor();
  await frame.locator('form button').click();
  await waitForScreen('MyMembershipPoint');
  const token = String(await state('auth.authorization'));

  const getStorage = () => page.evaluate(() => JSON.stringify(localStorage));
  // Waits until the auth state has been stored. Otherwise the next check would pass simply because
  // nothing had been written yet.
  await until(getStorage, (text) => text.includes('slice:auth'));
  // The token must not appear in readable form in the local storage, although the restart below
  // still finds the user signed in.
  assert.equal((await getStorage()).includes(token), false);
  await page.reload();
  await page.getByText('我的', { exact: true }).waitFor();
  assert.equal(await state('auth.accountId'), '7');
});

test('while the sign-in page is retried, the error view stays until the page has loaded', async () => {
  const { context, page, device } = await open();
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  // Hands the intercepted page load to the test, which can then keep it pending for as long as it
  // needs.
  const retried = Promise.withResolvers<Route>();
  let isReachable = false;
  // Before the switch every request to the sign-in host fails. Afterwards the page load itself is
  // held back, while other requests pass.
  await context.route(/\/\/sso\./, (route, request) => {
    if (!isReachable) return route.abort();
    return request.isNavigationRequest() ? retried.resolve(route) : route.continue();
  });
  await device('openLink', 'zabro://point');
  const error = page.getByRole('button', { name: '网络连线问题，请稍后再试' });
  await error.waitFor();
  isReachable = true;
  // Nothing taps the error view, so this waits for the app to retry on its own.
  const route = await retried.promise;
  // The page has been requested but has not arrived, so the error must still cover the sheet.
  assert.equal(await error.isVisible(), true);
  await route.continue();
  await page.frameLocator('iframe').last().locator('form').waitFor();
  await error.waitFor({ state: 'detached' });
});

test('the app receives messages of the sign-in page even before the page has finished loading', async () => {
  const { context, page, device, waitForScreen } = await open();
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  // The script runs in every frame, hence the check of the host name. It runs in the browser and
  // cannot reach variables of the test, so the sign-in data is passed as an argument.
  await context.addInitScript((authResp) => {
    if (!location.hostname.startsWith('sso.')) return;
    // Each change while the document is being built triggers another look for the bridge. Once the
    // bridge exists, the observer stops, so the message is sent once.
    new MutationObserver((_, observer) => {
      const app = Reflect.get(window, 'ReactNativeWebView');
      if (!app) return;
      observer.disconnect();
      app.postMessage(JSON.stringify({ type: 'SSO_LOGIN_SUCCESS', ...authResp }));
    }).observe(document, { childList: true, subtree: true });
  }, createSignInAction().authResp);
  await device('openLink', 'zabro://point');
  await waitForScreen('MyMembershipPoint');
});

test('the sign-in page can sign the user in with cookies alone; without cookies an error appears', async () => {
  const byCookies = await openSheet();
  await byCookies.triggerEvent('cookies');
  await byCookies.waitForScreen('MyMembershipPoint');
  assert.equal(await byCookies.state('auth.refreshToken'), 'refresh-7');

  // Opens the app anew for the case without cookies, so the sign-in above does not count.
  const { page, triggerEvent, isSignedIn } = await openSheet();
  await triggerEvent('nothing');
  await page.getByText('登录失败，请重试').last().waitFor();
  assert.equal(await isSignedIn(), false);
});

test('cookies that remain from an earlier sign-in page do not sign the next user in', async () => {
  // The OS has killed the app while the sign-in page was open.
  await sandbox.setCookies({ 'member.vornix.localhost': createSignInAction().authResp });
  // Stays undefined if the app never makes the cookie request. The strict comparison with false
  // therefore also proves that the request was made.
  let isOpenTooEarly: boolean | undefined;
  const { page, triggerEvent, isSignedIn } = await openSheet({}, (app) =>
    app.route(
      '**/_sandbox/cookies',
      async (route) => {
        // Looks for the sheet at the moment of the cookie request, before letting it through. The
        // old cookies have to be dealt with before the sign-in page exists, or they could be
        // mistaken for its result.
        isOpenTooEarly = (await app.locator('iframe[title="会员登录/注册"]').count()) > 0;
        await route.continue();
      },
      { times: 1 },
    ),
  );
  assert.equal(isOpenTooEarly, false);
  // This event brings no sign-in data, so a sign-in now could come only from the cookies left
  // behind.
  await triggerEvent('nothing');
  await page.getByText('登录失败，请重试').last().waitFor();
  assert.equal(await isSignedIn(), false);
});

test('an untrusted page in the sign-in sheet can neither sign the user in nor show a message', async () => {
  const { page, frame, isSignedIn, state } = await openSheet();
  const port = new URL(page.url()).port;
  // Navigates inside the iframe, so the sheet stays open while another host takes the place of the
  // sign-in page.
  const openSite = (host: string) =>
    frame.locator('body').evaluate((_, url) => location.assign(url), `http://${host}:${port}/`);
  // All messages carry the same text and the same authorization, so they differ in type and in the
  // page that sends them.
  const sendMessage = (type: string) => {
    const message = JSON.stringify({ type, message: '外人的话', authorization: 'h.e30.s' });
    return frame
      .locator('body')
      .evaluate((_, text) => Reflect.get(window, 'ReactNativeWebView').postMessage(text), message);
  };
  await openSite('northshore.localhost');
  await frame.getByText('北岸骑行俱乐部').waitFor();
  await sendMessage('SSO_LOGIN_SUCCESS');
  await sendMessage('SSO_LOGIN_FAIL');
  // Back on the sign-in host, a message is accepted again, which gives the test something to wait
  // for.
  await openSite('sso.vornix.localhost');
  await frame.locator('form').waitFor();
  // The app handles messages in order. When it shows this one, it has also handled the two untrusted messages.
  await sendMessage('SSO_REGISTER_FAIL');
  await until(
    () => state('toastr.currentMessage.message.title'),
    (title) => title === '外人的话',
  );
  // The message on display is the one sent last, and no other is waiting behind it.
  assert.deepEqual(await state('toastr.messages'), []);
  assert.equal(await isSignedIn(), false);
});

test("the back button goes back through the sign-in pages, but closes the sheet on the first page and on a provider's page", async () => {
  const { page, context, frame, headerButton, device, waitForScreen } = await openSheet();
  await frame.locator('a[href="/password"]').click();
  await frame.getByRole('heading', { name: '重设密码' }).waitFor();
  // On an inner page the sheet offers both buttons: one closes it, the other goes back one page.
  await headerButton('关闭').waitFor();
  await headerButton('返回').click();
  await frame.getByRole('heading', { name: '登录 Vornix' }).waitFor();
  // The first page has nothing to go back to, so the button must disappear.
  await headerButton('返回').waitFor({ state: 'detached' });

  // Answers with a small local page instead of contacting the provider. The page reports its own
  // address and loading state to the top window.
  await context.route('https://m.facebook.com/**', (route) =>
    route.fulfill({
      contentType: 'text/html',
      body: `<h1>Provider</h1><script>
        const state = { key: 'provider', url: location.href, title: '', loading: false };
        top.postMessage({ webPage: { state } }, '*');</script>`,
    }),
  );
  await frame
    .locator('body')
    .evaluate(() => location.assign('https://m.facebook.com/login.php?next=/'));
  await frame.getByRole('heading', { name: 'Provider' }).waitFor();
  await headerButton('关闭').waitFor();
  // The sheet has a page to return to, yet the device's back button must close it and show the
  // home screen.
  await device('back');
  await waitForScreen('Tabbar1');
  await page.getByText('会员登录/注册').waitFor({ state: 'detached' });
});

test('the sign-in page can send the user to the home screen', async () => {
  const { triggerEvent, waitForScreen } = await openSheet({ language: 'zh-TW' });
  await triggerEvent('SSO_GOBACK_HOME');
  await waitForScreen('Tabbar1');
});

test('the sign-in page follows the color scheme', async () => {
  const { frame, device } = await openSheet();
  // Confirms the light scheme first, so that the dark one can only result from the change.
  await frame.locator('html.light').waitFor();
  await device('setColorScheme', 'dark');
  await frame.locator('html.dark').waitFor();
  const pages = await sandbox.requests('WEB');
  // The latest page request must announce the dark scheme in its user agent too, not just show it
  // in the page's class.
  assert.match(pages.at(-1)?.headers['user-agent'] ?? '', /platform\/android darkMode\/true$/);
});
