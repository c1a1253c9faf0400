import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Route } from 'playwright-core';
import { journey, until } from './app.ts';
import { signInAction } from './signIn.ts';

const { open, sandbox } = journey();

/** The sign-in page in its sheet, as something that needs a member opens it. */
async function openSheet(phone = {}, link = 'zabro://point') {
  const app = await open(phone);
  await app.page.getByTestId('bottomBar-home-true-btn').waitFor();
  await app.device('openLink', link);
  const frame = app.page.frameLocator('iframe').last();
  await frame.locator('form').waitFor();
  const tell = async (event: string) => {
    await frame.locator('details').evaluate((details) => details.setAttribute('open', ''));
    await frame.locator(`details [data-tell=${event}]`).click();
  };
  const header = (name: string) => app.page.getByRole('button', { name, exact: true });
  const isSignedIn = async () => Boolean(await app.state('auth.authorization'));
  return { ...app, frame, tell, header, isSignedIn };
}

test('a guest signs in on the way to his points, and is still signed in after a restart', async () => {
  const { page, frame, waitForScreen, state } = await openSheet();
  await page.getByText('会员登录/注册', { exact: true }).waitFor();
  await frame.locator('form button').click();
  await waitForScreen('MyMembershipPoint');
  const token = String(await state('auth.authorization'));

  const stored = () => page.evaluate(() => JSON.stringify(localStorage));
  await until(stored, (text) => text.includes('slice:auth'));
  assert.equal((await stored()).includes(token), false);
  await page.reload();
  await page.getByText('我的', { exact: true }).waitFor();
  assert.equal(await state('auth.accountId'), '7');
});

test('while the sign-in page is retried, the error view stays until the page has loaded', async () => {
  const { context, page, device } = await open();
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  const retried = Promise.withResolvers<Route>();
  let isReachable = false;
  await context.route(/\/\/sso\./, (route, request) => {
    if (!isReachable) return route.abort();
    return request.isNavigationRequest() ? retried.resolve(route) : route.continue();
  });
  await device('openLink', 'zabro://point');
  const error = page.getByRole('button', { name: '网络连线问题，请稍后再试' });
  await error.waitFor();
  isReachable = true;
  const route = await retried.promise;
  assert.equal(await error.isVisible(), true);
  await route.continue();
  await page.frameLocator('iframe').last().locator('form').waitFor();
  await error.waitFor({ state: 'detached' });
});

test('the sign-in page is heard while it still loads', async () => {
  const { context, page, device, waitForScreen } = await open();
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  await context.addInitScript((authResp) => {
    if (!location.hostname.startsWith('sso.')) return;
    new MutationObserver((_, observer) => {
      const app = Reflect.get(window, 'ReactNativeWebView');
      if (!app) return;
      observer.disconnect();
      app.postMessage(JSON.stringify({ type: 'SSO_LOGIN_SUCCESS', ...authResp }));
    }).observe(document, { childList: true, subtree: true });
  }, signInAction().authResp);
  await device('openLink', 'zabro://point');
  await waitForScreen('MyMembershipPoint');
});

test('the sign-in may come by cookies alone; without any the reader is told, and stays a guest', async () => {
  const byCookies = await openSheet();
  await byCookies.tell('cookies');
  await byCookies.waitForScreen('MyMembershipPoint');
  assert.equal(await byCookies.state('auth.refreshToken'), 'refresh-7');

  const { page, tell, isSignedIn } = await openSheet();
  await tell('nothing');
  await page.getByText('登录失败，请重试').last().waitFor();
  assert.equal(await isSignedIn(), false);
});

test('a page of others inside the sheet signs nobody in, and has nothing said', async () => {
  const { page, frame, isSignedIn, state } = await openSheet();
  const port = new URL(page.url()).port;
  const visit = (host: string) =>
    frame.locator('body').evaluate((_, url) => location.assign(url), `http://${host}:${port}/`);
  const say = (type: string) => {
    const message = JSON.stringify({ type, message: '外人的话', authorization: 'h.e30.s' });
    return frame
      .locator('body')
      .evaluate((_, text) => Reflect.get(window, 'ReactNativeWebView').postMessage(text), message);
  };
  await visit('northshore.localhost');
  await frame.getByText('北岸骑行俱乐部').waitFor();
  await say('SSO_LOGIN_SUCCESS');
  await say('SSO_LOGIN_FAIL');
  // What was said before has been heard once this is.
  await visit('sso.vornix.localhost');
  await frame.locator('form').waitFor();
  await say('SSO_REGISTER_FAIL');
  await until(
    () => state('toastr.currentMessage.message.title'),
    (title) => title === '外人的话',
  );
  assert.deepEqual(await state('toastr.messages'), []);
  assert.equal(await isSignedIn(), false);
});

test('"back" walks through the sign-in pages, but leaves from the first and from a provider', async () => {
  const { page, context, frame, header, device, waitForScreen } = await openSheet();
  await frame.locator('a[href="/password"]').click();
  await frame.getByRole('heading', { name: '重设密码' }).waitFor();
  await header('关闭').waitFor();
  await header('返回').click();
  await frame.getByRole('heading', { name: '登录 Vornix' }).waitFor();
  await header('返回').waitFor({ state: 'detached' });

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
  await header('关闭').waitFor();
  await device('back');
  await waitForScreen('Tabbar1');
  assert.equal(await page.getByText('会员登录/注册').count(), 0);
});

test('the sign-in page can send the reader to the front page', async () => {
  const { tell, waitForScreen } = await openSheet({ language: 'zh-TW' });
  await tell('SSO_GOBACK_HOME');
  await waitForScreen('Tabbar1');
});

test('the sign-in page follows the appearance', async () => {
  const { frame, device } = await openSheet();
  await frame.locator('html.light').waitFor();
  await device('setColorScheme', 'dark');
  await frame.locator('html.dark').waitFor();
  const pages = await sandbox.requests('WEB');
  assert.match(pages.at(-1)?.headers['user-agent'] ?? '', /platform\/android darkMode\/true$/);
});
