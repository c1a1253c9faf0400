import assert from 'node:assert/strict';
import { test } from 'node:test';
import { journey, type Phone, until } from './app.ts';

const { open, sandbox } = journey();

const tides = '//www.vornix.localhost/tides';
const club = '//northshore.localhost/';

/** Opens the web-view screen with a page that the sandbox plays. */
async function openPage(address: string, phone?: Phone, prepare?: { type: string }) {
  const app = await open(phone);
  const { port } = new URL(app.page.url());
  const url = `http:${address.replace('.localhost', `.localhost:${port}`)}`;
  await app.page.getByTestId('bottomBar-home-true-btn').waitFor();
  if (prepare) await app.dispatch(prepare);
  await app.dispatch({ type: 'Navigation/NAVIGATE', routeName: 'WebView', params: { url } });
  const inPage = app.page.frameLocator('iframe[title^=嵌入]');
  await inPage.locator('h1').waitFor();
  const title = app.page.getByTestId('webview-title-container');
  const titleIs = (text: string) => title.getByText(text, { exact: true }).waitFor();
  const isClosed = () => app.waitForScreen('Tabbar1');
  return { ...app, url, inPage, title, titleIs, isClosed };
}

test("back goes back through a publisher's page, also where it changes its address itself, then closes it", async () => {
  const { page, device, inPage, titleIs, title, isClosed } = await openPage(tides);
  await titleIs('本周观潮指南');
  assert.equal(await title.innerText(), '本周观潮指南');
  await inPage.getByText('周二').click();
  await titleIs('周二观潮');
  await inPage.getByText('今日要闻').click();
  await titleIs('Vornix 早报');
  await device('back');
  await titleIs('周二观潮');
  await page.getByTestId('header-back-btn').last().click();
  await titleIs('本周观潮指南');
  await device('back');
  await isClosed();

  await device('setAppState', 'background');
  const presses = await until(reportedPresses, ({ length }) => length >= 3);
  assert.deepEqual(presses, ['click_back OS', 'click_back APP', 'click_close OS']);
});

test("the browser's own back and the Escape key close what lies over a page before they go back there; no closed page is left in the way, nor one from before a reload", async () => {
  const { page, url, dispatch, titleIs, inPage, waitForScreen, isClosed } = await openPage(tides);
  const go = (routeName: string) => dispatch({ type: 'Navigation/NAVIGATE', routeName });
  const back = () => page.evaluate(() => history.back());
  await inPage.getByText('周二').click();
  await titleIs('周二观潮');
  // The page had the keyboard.
  for (const press of [back, () => page.keyboard.press('Escape')]) {
    await go('Setting');
    await waitForScreen('Setting');
    await press();
    await waitForScreen('WebView');
    await titleIs('周二观潮');
    await press();
    await titleIs('本周观潮指南');
    await inPage.getByText('周二').click();
    await titleIs('周二观潮');
  }

  await page.getByRole('button', { name: '关闭', exact: true }).click();
  await isClosed();
  await go('Setting');
  await back();
  await isClosed();

  await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'WebView', params: { url } });
  await inPage.getByText('周二').click();
  await titleIs('周二观潮');
  await page.reload();
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  await page.mouse.click(1, 1);
  await go('Setting');
  await waitForScreen('Setting');
  await back();
  await isClosed();
});

test("pages that lie over each other close at once, and leave the browser's history where it was", async () => {
  const { page, url, dispatch, state, waitForScreen, isClosed } = await openPage(tides);
  const go = (routeName: string, params = {}) =>
    dispatch({ type: 'Navigation/NAVIGATE', routeName, params });
  const place = () => page.evaluate(() => history.state);
  const before = await place();
  const key = await state('navigation.currentRouteKey');
  const readOn = async () => {
    await page.locator('iframe[title^=嵌入]').last().contentFrame().getByText('周二').click();
    const title = page.getByTestId('webview-title-container').last();
    await title.getByText('周二观潮', { exact: true }).waitFor();
  };
  await readOn();
  await go('Setting');
  await waitForScreen('Setting');
  await go('WebView', { url });
  await readOn();
  await go('About');
  await waitForScreen('About');
  await until(place, (now) => now > before + 10);
  await dispatch({ type: 'Navigation/BACK', key });
  await isClosed();
  await until(place, (now) => now === before);
});

/** What the reader did to leave a page or go back in it, and by which button. */
async function reportedPresses() {
  const hits = (await sandbox.requests('PIWIK')).flatMap(
    ({ body }) => (body as { requests: Record<string, string>[] }).requests,
  );
  const presses = hits.filter(({ e_c, e_a = '' }) => e_c === 'webview' && e_a.startsWith('click_'));
  return presses.map(({ e_a, e_n = '{}' }) => `${e_a} ${JSON.parse(e_n).source}`);
}

test('a foreign page shows its address, and closes at once', async () => {
  const { page, url, inPage, title, titleIs, isClosed } = await openPage(club, { width: 360 });
  await titleIs('周末路线：沿江四十公里');
  await inPage.getByText('夜骑与天气规则').click();
  await titleIs(`${url}rules`);
  const { x = 0, width = 0 } = (await title.boundingBox()) ?? {};
  const more = await page.getByTestId('header-right-btn').last().boundingBox();
  assert.ok(more && x + width <= more.x, 'a long title ends before the next button');
  await page.getByRole('button', { name: '关闭' }).click();
  await isClosed();
});

for (const os of ['android', 'ios'] as const) {
  for (const address of [club, tides]) {
    test(`on ${os} the X closes ${address}, whatever it does with its history`, async () => {
      const { page, device, inPage, titleIs, isClosed } = await openPage(address, { os });
      await inPage.locator('body').evaluate(() => {
        const type = 'SET_ENABLE_ANDROID_HARDWARE_BACK_POP_STACK';
        window.postMessage(JSON.stringify({ type, payload: { enable: true } }));
        let count = 0;
        const stay = () => {
          history.pushState({}, '', `?${++count}`);
          document.title = `留步 ${count}`;
        };
        addEventListener('popstate', stay);
        stay();
      });
      await titleIs('留步 1');
      if (os === 'android') await device('back');
      else await page.getByRole('button', { name: '返回', exact: true }).last().click();
      await titleIs('留步 2');
      await page.getByRole('button', { name: '关闭', exact: true }).click();
      await isClosed();
    });
  }
}

test("from the publisher's page a link leads to a stranger's: its address stands in the header until the way back", async () => {
  const { page, device, inPage, title, titleIs, url } = await openPage(tides);
  await titleIs('本周观潮指南');
  // What hides the header hides no stranger.
  await inPage.locator('body').evaluate(() => {
    const request = { type: 'SET_NAVIGATION_OPTIONS', payload: { hideHeader: true } };
    window.postMessage(JSON.stringify(request));
  });
  await title.waitFor({ state: 'detached' });
  await inPage.getByText('北岸骑行俱乐部').click();
  const foreign = url.replace('www.vornix', 'northshore').replace('tides', '');
  await titleIs('周末路线：沿江四十公里');
  await titleIs(foreign);
  await page.getByRole('button', { name: '关闭', exact: true }).waitFor();
  assert.equal(await page.getByTestId('header-back-btn').count(), 0);
  await device('back');
  await title.waitFor({ state: 'detached' });
  await inPage.getByText('每天两次，江水倒流').waitFor();
  assert.equal(await page.getByText(foreign).count(), 0);
});

test('an iPhone leads through foreign pages by a bar below them, and keeps one whose next does not come', async () => {
  const { page, context, state, inPage, titleIs } = await openPage(club, { os: 'ios' });
  const [back, forward] = ['返回', '前进'].map((name) => page.getByRole('button', { name }).last());
  const can = async () => Promise.all([back?.isEnabled(), forward?.isEnabled()]);
  await titleIs('周末路线：沿江四十公里');
  assert.deepEqual(await can(), [false, false]);
  await inPage.getByText('夜骑与天气规则').click();
  await inPage.getByText('日落以后').waitFor();
  await until(can, ([canGoBack]) => canGoBack === true);
  await back?.click();
  await inPage.getByText('葱油拌面').waitFor();
  await until(can, ([canGoBack, canGoForward]) => !canGoBack && canGoForward === true);
  await context.setOffline(true);
  await inPage.getByText('夜骑与天气规则').click();
  await until(
    () => state('toastr.currentMessage.message.title'),
    (told) => told === '网络连线问题，请稍后再试',
  );
  await inPage.getByText('葱油拌面').waitFor();
  await context.setOffline(false);
  await forward?.click();
  await inPage.getByText('日落以后').waitFor();
});

test("only the publisher's pages learn who the member is; all learn which app shows them", async () => {
  const member = { type: 'UPDATE_ACCESS_TOKEN', accessToken: 'member-token' };
  const sent = async () => (await sandbox.requests('WEB')).at(-1)?.headers;
  await sandbox.config({ appConfig: { domainInternalHandle: ['partner.localhost'] } });

  const { inPage, url, dispatch, state } = await openPage(tides, { dark: true }, member);
  const headers = await sent();
  assert.equal(headers?.['x-ut'], 'member-token');
  const end = / app\/zav\.az\.ozed appVersion\/\d+ platform\/android darkMode\/true$/;
  assert.match(headers?.['user-agent'] ?? '', end);
  await inPage.getByText('今日要闻').click();
  await inPage.getByText('Vornix 早报').waitFor();
  assert.equal((await sent())?.['x-ut'], undefined, 'the header goes with the first request alone');

  await until(
    () => state('app.appConfigState'),
    (now) => now === 'SUCCESS',
  );
  const params = { url: url.replace('www.vornix', 'partner') };
  await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'WebView', params });
  const toPartner = await until(sent, (now) => now?.host?.startsWith('partner') === true);
  assert.equal(toPartner?.['x-ut'], undefined, 'a partner is not the publisher');

  for (const address of [club, '//evilvornix.localhost/tides']) {
    await openPage(address, {}, member);
    const foreign = await sent();
    assert.equal(foreign?.['x-ut'], undefined, address);
    assert.match(foreign?.['user-agent'] ?? '', /darkMode\/false$/);
  }
});

test('links for other apps open there, files and the like nowhere; the page stays', async () => {
  const { page, context, inPage, titleIs, url, state } = await openPage(club);
  const asked: string[] = [];
  const browser = await context.newCDPSession(page);
  await browser.send('Page.enable');
  browser.on('Page.frameRequestedNavigation', ({ url }) => {
    // An ad that comes late loads its own frame.
    if (!/^(https?|about):/.test(url)) asked.push(url);
  });
  for (const link of [
    '路线图（内嵌文件）',
    '路线图（手机里的文件）',
    '在骑行应用里打开路线',
    '打电话报名',
  ]) {
    await inPage.getByText(link).click();
  }
  await until(
    async () => asked,
    (links) => links.includes('tel:+862155550142'),
  );
  assert.deepEqual(asked, ['tel:+862155550142']);
  await inPage.getByText('葱油拌面').waitFor();
  await titleIs(url);
  assert.equal(await state('navigation.currentRouteName'), 'WebView');
});

test('the link of a page is copied as it is shown', async () => {
  const { page, context, url, titleIs } = await openPage(club);
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  await titleIs(url);
  await page.getByTestId('header-right-btn').last().click();
  const copy = page.getByRole('button', { name: '复制链接' });
  await copy.click();
  await copy.waitFor({ state: 'detached' });
  assert.equal(await page.evaluate(() => navigator.clipboard.readText()), url);
});

test('the link of an article is copied so that a browser opens it', async () => {
  const { page, context, dispatch } = await open();
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  const params = { articleId: 64001, isSingleArticle: true };
  await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'ArticleDetail', params });
  await page.getByTestId('articleDetail-actionBar-share-button').click();
  const copy = page.getByRole('button', { name: '复制链接' });
  await copy.click();
  await copy.waitFor({ state: 'detached' });
  await page.goto(await page.evaluate(() => navigator.clipboard.readText()));
  await page.getByRole('heading', { name: '十二公里，一座城市的海岸线' }).waitFor();
});

test('neither a page without a title nor one on its way is shared by the title of the page before', async () => {
  const { page, url, inPage, title, titleIs } = await openPage(tides);
  const sheet = page.getByRole('dialog', { name: '分享' });
  const isSharedAs = async (text: string) => {
    await page.getByTestId('header-right-btn').last().click();
    await page.getByRole('button', { name: '分享', exact: true }).click();
    await sheet.getByText(text, { exact: true }).waitFor();
    await sheet.getByText('取消').click();
    await sheet.waitFor({ state: 'detached' });
  };
  await titleIs('本周观潮指南');
  await inPage.locator('body').evaluate(() => {
    history.pushState({}, '', '?untitled');
    document.title = '';
  });
  await title.waitFor({ state: 'detached' });
  await isSharedAs(`${url}?untitled`);

  await inPage.getByText('周二').click();
  await titleIs('周二观潮');
  let arrive = () => {};
  const arrived = new Promise<void>((resolve) => {
    arrive = resolve;
  });
  await page.route('**/media/**', async (route) => {
    await arrived;
    await route.continue();
  });
  await inPage.getByText('今日要闻').click();
  await inPage.getByText('Vornix 早报').waitFor();
  await isSharedAs(url.replace('tides', ''));
  arrive();
  await titleIs('Vornix 早报');
});

test('offline a page says so, and the way back works', async () => {
  const { page, context, device, inPage, isClosed } = await openPage(club);
  await context.setOffline(true);
  await inPage.getByText('夜骑与天气规则').click();
  await page.getByText('网络连线问题，请稍后再试').last().waitFor();
  await device('back');
  await isClosed();
});

test('an iPhone leads out of a page that has hidden its header when the next one does not come', async () => {
  const { page, context, inPage, title, isClosed } = await openPage(tides, { os: 'ios' });
  await title.waitFor();
  await inPage.locator('body').evaluate(() => {
    const request = { type: 'SET_NAVIGATION_OPTIONS', payload: { hideHeader: true } };
    window.postMessage(JSON.stringify(request));
  });
  await title.waitFor({ state: 'detached' });
  await context.setOffline(true);
  await inPage.getByText('今日要闻').click();
  await page.getByText('网络连线问题，请稍后再试').last().waitFor();
  await title.waitFor();
  await context.setOffline(false);
  // The page is still the one that he had.
  await inPage.getByText('今日要闻').click();
  await inPage.getByText('Vornix 早报').waitFor();
  await title.waitFor({ state: 'detached' });
  await context.setOffline(true);
  await inPage.locator('body').evaluate(() => location.assign('/tides'));
  await page.getByRole('button', { name: '关闭', exact: true }).click();
  await isClosed();
});

test('the page of a web channel is gone when the reader leaves it, and loads anew when he comes back', async () => {
  const { page } = await open();
  const visits = async () => (await sandbox.requests('WEB', 'morning')).length;
  const frames = page.locator('iframe[title^=嵌入]');
  for (const visit of [1, 2]) {
    await page.getByText('早报', { exact: true }).first().click();
    await until(visits, (count) => count === visit);
    await frames.waitFor();
    await page.getByText('首页', { exact: true }).first().click();
    await frames.waitFor({ state: 'detached' });
  }
});

test('a web channel begins anew by a tap on its name, and after a night once the reader sees it: what lies over it stays', async () => {
  const { page, device, dispatch, waitForScreen } = await open({ os: 'ios' });
  const channel = page.getByRole('tab', { name: '早报', exact: true });
  const inPage = page.frameLocator('iframe[title^=嵌入]');
  const isAtFirst = (expected: boolean) =>
    until(
      // It fails where the page changes just then.
      () =>
        inPage
          .locator('h1')
          .evaluate(() => location.pathname)
          .catch(() => null),
      (path) => path !== null && (path === '/morning') === expected,
    );
  const readOn = async () => {
    await isAtFirst(true);
    await inPage.getByRole('link').first().click();
    await isAtFirst(false);
  };
  const comeBackAfter = async (time: number) => {
    await device('setAppState', 'background');
    await page.clock.setSystemTime((await page.evaluate(() => Date.now())) + time);
    await device('setAppState', 'active');
  };
  await channel.click();
  await readOn();
  await channel.click();
  await readOn();

  for (const routeName of ['Setting', 'About']) {
    await dispatch({ type: 'Navigation/NAVIGATE', routeName });
    await waitForScreen(routeName);
  }
  await comeBackAfter(36_000_000);
  await comeBackAfter(60_000);
  for (const routeName of ['Setting', 'Tabbar1']) {
    await isAtFirst(false);
    await device('back');
    await waitForScreen(routeName);
  }
  await isAtFirst(true);
});

test('where no header tells of the page, the address of a stranger stands above it', async () => {
  const { page } = await open();
  await page.getByText('早报', { exact: true }).first().click();
  const inPage = page.frameLocator('iframe[title^=嵌入]');
  const { port } = new URL(page.url());
  const foreign = `http://northshore.localhost:${port}/`;
  await inPage.locator('h1').evaluate((_, url) => window.location.assign(url), foreign);
  await page.getByText(foreign, { exact: true }).waitFor();
});

test("an iPhone shares a page from its menu, and the menu's button has the keyboard again", async () => {
  const { page, dispatch } = await open({ os: 'ios' });
  await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'About' });
  await page.getByText('使用条款及细则').tap();
  const more = page.getByRole('button', { name: '更多' });
  await more.tap();
  await page.getByText('分享', { exact: true }).tap();
  const sheet = page.getByRole('dialog', { name: '分享' });
  await sheet.getByText('复制链接').waitFor();
  await sheet.getByText('取消').tap();
  await until(() => more.evaluate((button) => button === document.activeElement), Boolean);
});
