/*
 * Checks how the app shows web pages: titles, back and close buttons, history, request headers,
 * sharing, offline errors and web channels. Most tests call `openPage`, which starts the app,
 * opens a sandbox page in the WebView screen and returns the app's helpers together with locators
 * for the page and its title. A test then acts inside the iframe or on the app's header and waits
 * for the title or screen that must follow. What can't be seen on the screen is read from the
 * app's state or from the requests that the sandbox has recorded, so these checks depend on the
 * traffic order within a test.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { type Phone, setUpBrowserTests, until } from './app.ts';

const { open, sandbox } = setUpBrowserTests();

const tides = '//www.vornix.localhost/tides';
const club = '//northshore.localhost/';

/** Opens a page of the sandbox's websites in the WebView screen. */
async function openPage(pageUrl: string, phone?: Phone, prepare?: { type: string }) {
  const app = await open(phone);
  const { port } = new URL(app.page.url());
  const url = `http:${pageUrl.replace('.localhost', `.localhost:${port}`)}`;
  await app.page.getByTestId('bottomBar-home-true-btn').waitFor();
  // Runs before the navigation, so that the page's very first request already reflects the changed
  // state, such as a member's token.
  if (prepare) await app.dispatch(prepare);
  await app.dispatch({ type: 'Navigation/NAVIGATE', routeName: 'WebView', params: { url } });
  // A frame locator is resolved again for each action, so it keeps working after the iframe has
  // navigated or has been replaced.
  const inPage = app.page.frameLocator('iframe[title^=嵌入]');
  await inPage.locator('h1').waitFor();
  const title = app.page.getByTestId('webview-title-container');
  const waitForTitle = (text: string) => title.getByText(text, { exact: true }).waitFor();
  const waitForClose = () => app.waitForScreen('Tabbar1');
  return { ...app, url, inPage, title, waitForTitle, waitForClose };
}

test("the back button goes back in a publisher's page, also after `pushState`, and then closes the page", async () => {
  const { page, device, inPage, waitForTitle, title, waitForClose } = await openPage(tides);
  await waitForTitle('本周观潮指南');
  assert.equal(await title.innerText(), '本周观潮指南');
  await inPage.getByText('周二').click();
  await waitForTitle('周二观潮');
  await inPage.getByText('今日要闻').click();
  await waitForTitle('Vornix 早报');
  await device('back');
  await waitForTitle('周二观潮');
  await page.getByTestId('header-back-btn').last().click();
  await waitForTitle('本周观潮指南');
  await device('back');
  await waitForClose();

  // Going to the background makes the app upload its tracked events, which `getTrackedTaps` then
  // finds in the sandbox.
  await device('setAppState', 'background');
  const taps = await until(getTrackedTaps, ({ length }) => length >= 3);
  // The order matches the three steps above: device button, header button, then the device button
  // again on the first page, which counts as a close and not as going back.
  assert.deepEqual(taps, ['click_back OS', 'click_back APP', 'click_close OS']);
});

test("the browser's back button and the Escape key close covering screens before they go back in the page, and skip pages that were closed or opened before a reload", async () => {
  const { page, url, dispatch, waitForTitle, inPage, waitForScreen, waitForClose } =
    await openPage(tides);
  const openScreen = (routeName: string) => dispatch({ type: 'Navigation/NAVIGATE', routeName });
  // Goes back in the history of the app's own window, as the browser's button does, and not in the
  // iframe's document.
  const back = () => page.evaluate(() => history.back());
  await inPage.getByText('周二').click();
  await waitForTitle('周二观潮');
  // The web page has the keyboard focus, so the app must also handle Escape there.
  for (const press of [back, () => page.keyboard.press('Escape')]) {
    // Each round presses twice: the first press closes Settings, the second goes back in the page.
    // The tap on the link at the end restores the starting point for the next kind of press.
    await openScreen('Setting');
    await waitForScreen('Setting');
    await press();
    await waitForScreen('WebView');
    await waitForTitle('周二观潮');
    await press();
    await waitForTitle('本周观潮指南');
    await inPage.getByText('周二').click();
    await waitForTitle('周二观潮');
  }

  await page.getByRole('button', { name: '关闭', exact: true }).click();
  await waitForClose();
  await openScreen('Setting');
  // The closed web page may have left entries in the browser's history. A single step back from
  // Settings must still reach the home screen.
  await back();
  await waitForClose();

  await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'WebView', params: { url } });
  await inPage.getByText('周二').click();
  await waitForTitle('周二观潮');
  await page.reload();
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  // The reloaded document hasn't received a user gesture yet, so give it one before the test adds
  // a screen and goes back.
  await page.mouse.click(1, 1);
  await openScreen('Setting');
  await waitForScreen('Setting');
  // The web page was open before the reload, but this one step must lead from Settings to the home
  // screen and not to that page.
  await back();
  await waitForClose();
});

test("web pages that cover each other close at once, and the browser's history returns to its previous entry", async () => {
  const { page, url, dispatch, state, waitForScreen, waitForClose } = await openPage(tides);
  const openScreen = (routeName: string, params = {}) =>
    dispatch({ type: 'Navigation/NAVIGATE', routeName, params });
  // The app keeps a number in `history.state`, which the test uses as the position in the
  // browser's history.
  const getHistoryState = () => page.evaluate(() => history.state);
  const before = await getHistoryState();
  // Remember the route of the first web page. Going back from this key later closes that page
  // together with the screens above it.
  const key = await state('navigation.currentRouteKey');
  const openNextPage = async () => {
    // Covered web pages stay mounted, so several iframes and titles can exist. The last one
    // belongs to the page on top.
    await page.locator('iframe[title^=嵌入]').last().contentFrame().getByText('周二').click();
    const title = page.getByTestId('webview-title-container').last();
    await title.getByText('周二观潮', { exact: true }).waitFor();
  };
  await openNextPage();
  await openScreen('Setting');
  await waitForScreen('Setting');
  await openScreen('WebView', { url });
  await openNextPage();
  await openScreen('About');
  await waitForScreen('About');
  // Make sure that the history has really grown before closing. With a start value of 3, this
  // waits for at least 14. Without it, the final comparison could pass although nothing had been
  // added.
  await until(getHistoryState, (now) => now > before + 10);
  await dispatch({ type: 'Navigation/BACK', key });
  await waitForClose();
  // Closing the screens changes the app's state first, and the browser's history follows
  // asynchronously, so poll for the old value.
  await until(getHistoryState, (now) => now === before);
});

/** Returns the tracked taps that close a web page or go back in it, each with the name of the button. */
async function getTrackedTaps() {
  // One upload can carry several events in its `requests` array. Flatten the uploads to get a
  // single list of events in the order of arrival.
  const hits = (await sandbox.requests('PIWIK')).flatMap(
    ({ body }) => (body as { requests: Record<string, string>[] }).requests,
  );
  // Not each event has an action. The default keeps `startsWith` from throwing on those.
  const taps = hits.filter(({ e_c, e_a = '' }) => e_c === 'webview' && e_a.startsWith('click_'));
  // The name is a JSON string: the action `click_back` with the name `{"source":"OS"}` becomes
  // `click_back OS`. An event without a name ends in `undefined` instead of breaking the parser.
  return taps.map(({ e_a, e_n = '{}' }) => `${e_a} ${JSON.parse(e_n).source}`);
}

test('an untrusted page shows its URL, and the close button closes it at once', async () => {
  // The narrow screen leaves little room for the title, which matters for the overlap check below.
  const { page, url, inPage, title, waitForTitle, waitForClose } = await openPage(club, {
    width: 360,
  });
  await waitForTitle('周末路线：沿江四十公里');
  await inPage.getByText('夜骑与天气规则').click();
  await waitForTitle(`${url}rules`);
  const { x = 0, width = 0 } = (await title.boundingBox()) ?? {};
  const more = await page.getByTestId('header-right-btn').last().boundingBox();
  // The title's right edge may touch the button but not pass it: a title at 50 with a width of 200
  // needs a button at 250 or further right.
  assert.ok(more && x + width <= more.x, 'a long title ends before the next button');
  await page.getByRole('button', { name: '关闭' }).click();
  await waitForClose();
});

for (const os of ['android', 'ios'] as const) {
  // Two systems and two pages give four tests. The publisher's page and the untrusted one must
  // both be closable.
  for (const pageUrl of [club, tides]) {
    test(`on ${os} the close button closes ${pageUrl}, even if the page keeps adding history entries`, async () => {
      const { page, device, inPage, waitForTitle, waitForClose } = await openPage(pageUrl, { os });
      await inPage.locator('body').evaluate(() => {
        const type = 'SET_ENABLE_ANDROID_HARDWARE_BACK_POP_STACK';
        window.postMessage(JSON.stringify({ type, payload: { enable: true } }));
        let count = 0;
        // Each step back fires `popstate`, which adds a new entry, so the user never gets out by
        // going back. `pushState` itself fires no `popstate`, hence the first call by hand, which
        // sets the title to `留步 1`.
        const addHistoryEntry = () => {
          history.pushState({}, '', `?${++count}`);
          document.title = `留步 ${count}`;
        };
        addEventListener('popstate', addHistoryEntry);
        addHistoryEntry();
      });
      await waitForTitle('留步 1');
      if (os === 'android') await device('back');
      else await page.getByRole('button', { name: '返回', exact: true }).last().click();
      // The counter has reached 2, which proves that the step back was answered with another
      // entry. Only now is the close button a meaningful test.
      await waitForTitle('留步 2');
      await page.getByRole('button', { name: '关闭', exact: true }).click();
      await waitForClose();
    });
  }
}

test("if a publisher's page links to an untrusted page, the header shows the untrusted URL until the user goes back", async () => {
  const { page, device, inPage, title, waitForTitle, url } = await openPage(tides);
  await waitForTitle('本周观潮指南');
  // This page hides the header. The header must appear again on an untrusted page.
  await inPage.locator('body').evaluate(() => {
    const request = { type: 'SET_NAVIGATION_OPTIONS', payload: { hideHeader: true } };
    window.postMessage(JSON.stringify(request));
  });
  await title.waitFor({ state: 'detached' });
  await inPage.getByText('北岸骑行俱乐部').click();
  const untrustedUrl = url.replace('www.vornix', 'northshore').replace('tides', '');
  await waitForTitle('周末路线：沿江四十公里');
  await waitForTitle(untrustedUrl);
  await page.getByRole('button', { name: '关闭', exact: true }).waitFor();
  assert.equal(await page.getByTestId('header-back-btn').count(), 0);
  await device('back');
  // The publisher's page had hidden the header, and that choice applies again once the user is
  // back on it.
  await title.waitFor({ state: 'detached' });
  await inPage.getByText('每天两次，江水倒流').waitFor();
  assert.equal(await page.getByText(untrustedUrl).count(), 0);
});

test('on iOS untrusted pages have a navigation bar below them, and the current page stays if the next one fails to load', async () => {
  const { page, context, state, inPage, waitForTitle } = await openPage(club, { os: 'ios' });
  // Array elements may be undefined for the type checker, which is why the calls below use `?.`.
  const [back, forward] = ['返回', '前进'].map((name) => page.getByRole('button', { name }).last());
  const getEnabledButtons = async () => Promise.all([back?.isEnabled(), forward?.isEnabled()]);
  await waitForTitle('周末路线：沿江四十公里');
  assert.deepEqual(await getEnabledButtons(), [false, false]);
  await inPage.getByText('夜骑与天气规则').click();
  await inPage.getByText('日落以后').waitFor();
  // The buttons follow the page's history with a delay, so poll for their state instead of
  // asserting it once.
  await until(getEnabledButtons, ([canGoBack]) => canGoBack === true);
  await back?.click();
  await inPage.getByText('葱油拌面').waitFor();
  await until(
    getEnabledButtons,
    ([canGoBack, canGoForward]) => !canGoBack && canGoForward === true,
  );
  await context.setOffline(true);
  await inPage.getByText('夜骑与天气规则').click();
  await until(
    () => state('toastr.currentMessage.message.title'),
    (message) => message === '网络连线问题，请稍后再试',
  );
  await inPage.getByText('葱油拌面').waitFor();
  await context.setOffline(false);
  // The failed load must not have dropped the forward entry: this button still leads to the rules
  // page visited earlier.
  await forward?.click();
  await inPage.getByText('日落以后').waitFor();
});

test("only the publisher's pages get the member's token, and all pages get the name of the app", async () => {
  const member = { type: 'UPDATE_ACCESS_TOKEN', accessToken: 'member-token' };
  const getLastHeaders = async () => (await sandbox.requests('WEB')).at(-1)?.headers;
  // The allowlist has to be configured before the app starts and fetches its config.
  await sandbox.config({ appConfig: { domainInternalHandle: ['partner.localhost'] } });

  const { inPage, url, dispatch, state } = await openPage(tides, { dark: true }, member);
  const headers = await getLastHeaders();
  assert.equal(headers?.['x-ut'], 'member-token');
  const end = / app\/zav\.az\.ozed appVersion\/\d+ platform\/android darkMode\/true$/;
  assert.match(headers?.['user-agent'] ?? '', end);
  await inPage.getByText('今日要闻').click();
  await inPage.getByText('Vornix 早报').waitFor();
  assert.equal(
    (await getLastHeaders())?.['x-ut'],
    undefined,
    'only the first request has the header',
  );

  // The partner's host is only on the allowlist once the config has loaded. Without this wait, the
  // missing token below would prove nothing about partners.
  await until(
    () => state('app.appConfigState'),
    (now) => now === 'SUCCESS',
  );
  const params = { url: url.replace('www.vornix', 'partner') };
  await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'WebView', params });
  // The last recorded request may still belong to the previous page, so wait for one whose host is
  // the partner's.
  const toPartner = await until(getLastHeaders, (now) => now?.host?.startsWith('partner') === true);
  assert.equal(toPartner?.['x-ut'], undefined, 'partners get no token');

  // The second host ends in the same letters as the publisher's domain but isn't a subdomain of
  // it. It must count as untrusted, although a plain comparison of endings would accept it.
  for (const pageUrl of [club, '//evilvornix.localhost/tides']) {
    await openPage(pageUrl, {}, member);
    const untrustedUrl = await getLastHeaders();
    assert.equal(untrustedUrl?.['x-ut'], undefined, pageUrl);
    assert.match(untrustedUrl?.['user-agent'] ?? '', /darkMode\/false$/);
  }
});

test('a page can open phone links, but no files, and stays open itself', async () => {
  const { page, context, inPage, waitForTitle, url, state } = await openPage(club);
  const openedLinks: string[] = [];
  // A page can't observe attempts to open phone links, so listen through the browser's debugging
  // protocol. It reports requested navigations even if no document loads, but only after
  // `Page.enable`.
  const browser = await context.newCDPSession(page);
  await browser.send('Page.enable');
  browser.on('Page.frameRequestedNavigation', ({ url }) => {
    // Ignore the URLs of web pages. They come from ads, which navigate their own iframes while they load.
    if (!/^(https?|about):/.test(url)) openedLinks.push(url);
  });
  // The phone link must stay last. Once it has arrived, the three earlier taps have had their
  // turn, and the exact comparison below shows that none of them opened a link.
  for (const link of [
    '路线图（内嵌文件）',
    '路线图（手机里的文件）',
    '在骑行应用里打开路线',
    '打电话报名',
  ]) {
    await inPage.getByText(link).click();
  }
  await until(
    async () => openedLinks,
    (links) => links.includes('tel:+862155550142'),
  );
  assert.deepEqual(openedLinks, ['tel:+862155550142']);
  await inPage.getByText('葱油拌面').waitFor();
  await waitForTitle(url);
  assert.equal(await state('navigation.currentRouteName'), 'WebView');
});

test('the URL of a page is copied as it is shown', async () => {
  const { page, context, url, waitForTitle } = await openPage(club);
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  await waitForTitle(url);
  await page.getByTestId('header-right-btn').last().click();
  const copy = page.getByRole('button', { name: '复制链接' });
  await copy.click();
  await copy.waitFor({ state: 'detached' });
  assert.equal(await page.evaluate(() => navigator.clipboard.readText()), url);
});

test('the copied link of an article opens the article in a browser', async () => {
  const { page, context, dispatch } = await open();
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  const params = { articleId: 64001, isSingleArticle: true };
  await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'ArticleDetail', params });
  await page.getByTestId('articleDetail-actionBar-share-button').click();
  const copy = page.getByRole('button', { name: '复制链接' });
  await copy.click();
  await copy.waitFor({ state: 'detached' });
  // Leaves the app and loads the copied link in the same tab, as a recipient's browser would.
  await page.goto(await page.evaluate(() => navigator.clipboard.readText()));
  await page.getByRole('heading', { name: '十二公里，一座城市的海岸线' }).waitFor();
});

test("a page that has no title or is still loading isn't shared with the title of the previous page", async () => {
  const { page, url, inPage, title, waitForTitle } = await openPage(tides);
  const sheet = page.getByRole('dialog', { name: '分享' });
  // Opens the menu and the share sheet, checks the title and cancels. It waits until the sheet is
  // gone, so that the next call can't match the text of the previous one.
  const expectSharedTitle = async (text: string) => {
    await page.getByTestId('header-right-btn').last().click();
    await page.getByRole('button', { name: '分享', exact: true }).click();
    await sheet.getByText(text, { exact: true }).waitFor();
    await sheet.getByText('取消').click();
    await sheet.waitFor({ state: 'detached' });
  };
  await waitForTitle('本周观潮指南');
  // A new URL without a title leaves the app with nothing to show but the URL, which the share
  // sheet must then use instead of the old title.
  await inPage.locator('body').evaluate(() => {
    history.pushState({}, '', '?untitled');
    document.title = '';
  });
  await title.waitFor({ state: 'detached' });
  await expectSharedTitle(`${url}?untitled`);

  await inPage.getByText('周二').click();
  await waitForTitle('周二观潮');
  let release = () => {};
  // The promise runs its callback immediately, so `release` is the real resolver before a request
  // can wait for it. The empty function above only satisfies the type checker.
  const released = new Promise<void>((resolve) => {
    release = resolve;
  });
  // Holding back the media keeps the next page in its loading state while its text is already
  // visible.
  await page.route('**/media/**', async (route) => {
    await released;
    await route.continue();
  });
  await inPage.getByText('今日要闻').click();
  await inPage.getByText('Vornix 早报').waitFor();
  // While the page loads, its own URL is shared, and not the title `周二观潮` of the page before.
  await expectSharedTitle(url.replace('tides', ''));
  release();
  await waitForTitle('Vornix 早报');
});

test('a page that fails to load offline shows an error, and the back button works', async () => {
  const { page, context, device, inPage, waitForClose } = await openPage(club);
  await context.setOffline(true);
  await inPage.getByText('夜骑与天气规则').click();
  await page.getByText('网络连线问题，请稍后再试').last().waitFor();
  await device('back');
  await waitForClose();
});

test('on iOS the header returns if a page has hidden it and the next page fails to load', async () => {
  const { page, context, inPage, title, waitForClose } = await openPage(tides, { os: 'ios' });
  // Wait for the header first. Otherwise the wait for its removal could succeed before it has ever
  // been shown.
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
  // The next page failed to load, so the WebView still contains the page with this link. Tap the link again.
  await inPage.getByText('今日要闻').click();
  await inPage.getByText('Vornix 早报').waitFor();
  // The page's request to hide the header outlasts the failed load and takes effect again once a
  // page has loaded.
  await title.waitFor({ state: 'detached' });
  await context.setOffline(true);
  // This time the page itself navigates instead of following a tap. The header must return here
  // too, or there would be no close button.
  await inPage.locator('body').evaluate(() => location.assign('/tides'));
  await page.getByRole('button', { name: '关闭', exact: true }).click();
  await waitForClose();
});

test('the page of a web channel is unmounted when the user leaves the channel, and reloads when the user returns', async () => {
  const { page } = await open();
  const countVisits = async () => (await sandbox.requests('WEB', 'morning')).length;
  const frames = page.locator('iframe[title^=嵌入]');
  for (const visit of [1, 2]) {
    await page.getByText('早报', { exact: true }).first().click();
    // The count must match exactly: the second visit needs one new request, and a superfluous
    // reload would make this wait fail.
    await until(countVisits, (count) => count === visit);
    await frames.waitFor();
    await page.getByText('首页', { exact: true }).first().click();
    await frames.waitFor({ state: 'detached' });
  }
});

test('a web channel reloads after a tap on its tab, and after a night in the background once no screen covers it', async () => {
  const { page, device, dispatch, waitForScreen } = await open({ os: 'ios' });
  const channel = page.getByRole('tab', { name: '早报', exact: true });
  const inPage = page.frameLocator('iframe[title^=嵌入]');
  // Compares the iframe's path with the channel's start page `/morning`. The argument selects
  // whether to wait until the page is there or until it has left.
  const waitForFirstPage = (expected: boolean) =>
    until(
      // `evaluate` fails while the page is navigating. Return null then, so that `until` tries again.
      () =>
        inPage
          .locator('h1')
          .evaluate(() => location.pathname)
          .catch(() => null),
      (path) => path !== null && (path === '/morning') === expected,
    );
  // Waiting for the start page first makes the second call below the actual check: it only gets
  // through if the tap on the tab has reloaded the channel.
  const openNextPage = async () => {
    await waitForFirstPage(true);
    await inPage.getByRole('link').first().click();
    await waitForFirstPage(false);
  };
  const returnAfter = async (time: number) => {
    await device('setAppState', 'background');
    // Moves the clock relative to the page's current time while the app is in the background, so
    // that several absences add up.
    await page.clock.setSystemTime((await page.evaluate(() => Date.now())) + time);
    await device('setAppState', 'active');
  };
  await channel.click();
  await openNextPage();
  await channel.click();
  await openNextPage();

  for (const routeName of ['Setting', 'About']) {
    await dispatch({ type: 'Navigation/NAVIGATE', routeName });
    await waitForScreen(routeName);
  }
  // The first absence lasts 10 hours, the second only a minute. The short one must not cancel the
  // reload that the long one has made due.
  await returnAfter(36_000_000);
  await returnAfter(60_000);
  // Two screens cover the channel. Before each step back, the page must still be the old one, even
  // when only Settings is left above it. The reload may happen only after the last step.
  for (const routeName of ['Setting', 'Tabbar1']) {
    await waitForFirstPage(false);
    await device('back');
    await waitForScreen(routeName);
  }
  await waitForFirstPage(true);
});

test('in a web channel, which has no header, the URL of an untrusted page appears above the page', async () => {
  const { page } = await open();
  await page.getByText('早报', { exact: true }).first().click();
  const inPage = page.frameLocator('iframe[title^=嵌入]');
  const { port } = new URL(page.url());
  const untrustedUrl = `http://northshore.localhost:${port}/`;
  await inPage.locator('h1').evaluate((_, url) => window.location.assign(url), untrustedUrl);
  await page.getByText(untrustedUrl, { exact: true }).waitFor();
});

test('on iOS a page is shared from its menu, and the focus returns to the menu button', async () => {
  const { page, dispatch } = await open({ os: 'ios' });
  await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'About' });
  await page.getByText('使用条款及细则').tap();
  const more = page.getByRole('button', { name: '更多' });
  await more.tap();
  await page.getByText('分享', { exact: true }).tap();
  const sheet = page.getByRole('dialog', { name: '分享' });
  await sheet.getByText('复制链接').waitFor();
  await sheet.getByText('取消').tap();
  // Closing the sheet and moving the focus take a moment, so poll until the menu button is the
  // focused element.
  await until(() => more.evaluate((button) => button === document.activeElement), Boolean);
});
