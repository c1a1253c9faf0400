/*
 * Checks which requests a web page may send to the app, and what it gets back. `openPage` opens
 * the sandbox's bridge page on a chosen host and adds helpers that press a request's button and
 * read the reply from the matching `output` element. The host decides how much the app trusts the
 * page, so the same requests run on the publisher's, a partner's and an untrusted host. Where
 * timing, duplicates or missing gestures matter, the tests post messages from a script instead of
 * pressing buttons. One fake camera is shared by the file, so a scanner test sets its codes before
 * opening the scanner.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { setUpBrowserTests, until } from './app.ts';
import { createFakeCamera } from './camera.ts';

const camera = createFakeCamera();
const { open, sandbox } = setUpBrowserTests(...camera.browser);

/**
 * The data sits in the middle of three parts separated by dots, as base64 of `{"uId":7}`.
 */
const ssoToken = `h.${btoa(JSON.stringify({ uId: 7 }))}.s`;
const ssoSignInAction = { type: 'AUTH_LOG_IN', authResp: { authorization: ssoToken } };
/**
 * The expiry time counts seconds, not the milliseconds of `Date.now()`. It is fixed when the file
 * loads, so the member's token stays valid for an hour from then.
 */
const inAnHour = Math.floor(Date.now() / 1000) + 3600;
const memberSignInAction = {
  type: 'LOGIN_SUCCESS',
  profileData: {
    account_id: '7',
    user_jwt: `h.${btoa(JSON.stringify({ account_id: '7', exp: inAnHour }))}.s`,
    user_token: 'member-token',
  },
};

/** Opens the sandbox's page that has a button for each request that web pages can send to the app. */
async function openPage(host: string, phone = {}) {
  const app = await open(phone);
  const port = new URL(app.page.url()).port;
  await app.page.getByTestId('bottomBar-home-true-btn').waitFor();
  await app.dispatch({
    type: 'Navigation/NAVIGATE',
    routeName: 'WebView',
    params: { url: `http://${host}:${port}/bridge` },
  });
  const frame = app.page.frameLocator('iframe').last();
  // The output exists before the reply does. Filtering for a brace makes `innerText` wait for the
  // JSON instead of returning the placeholder at once.
  const waitForReply = (type: string) =>
    frame.locator(`output[data-type="${type}"]`).filter({ hasText: '{' }).innerText();
  const sendRequest = async (type: string, payload?: object) => {
    // Without a payload, the field keeps the page's own example payload, so a request isn't
    // necessarily sent empty.
    if (payload) await frame.getByLabel(type, { exact: true }).fill(JSON.stringify(payload));
    await frame.getByRole('button', { name: type, exact: true }).click();
  };
  const sendAndGetReply = async (type: string, payload?: object) => {
    await sendRequest(type, payload);
    return JSON.parse(await waitForReply(type));
  };
  return { ...app, frame, sendRequest, waitForReply, sendAndGetReply };
}

const waitForTitle = (page: Page, title: string) =>
  page.getByText(title, { exact: true }).waitFor();
const createUnhandledReply = (type: string) => ({ type, error: 'UNHANDLED_EVENT' });

test("the publisher's page gets data from the app, but tokens only with a key, and only those that the key allows", async () => {
  const { page, dispatch, sendAndGetReply, state } = await openPage('www.vornix.localhost');
  // The same request fails before `INIT` and succeeds after it, so the page has to present its key
  // first.
  assert.deepEqual(await sendAndGetReply('GET_JWT'), createUnhandledReply('GET_JWT'));
  assert.equal(typeof (await sendAndGetReply('GET_DEVICE_ID')).payload, 'string');
  assert.deepEqual(await sendAndGetReply('INIT'), { type: 'INIT' });
  const emptyTokens = { jwt: null, accessToken: null };
  assert.deepEqual((await sendAndGetReply('GET_JWT')).payload, emptyTokens);
  // This user has no member tokens: the app must send empty ones instead of opening the sign-in sheet.
  await dispatch(ssoSignInAction);
  assert.deepEqual((await sendAndGetReply('GET_JWT', { withLogin: true })).payload, emptyTokens);

  await dispatch(memberSignInAction);
  const { jwt, accessToken } = (await sendAndGetReply('GET_JWT', { withLogin: true })).payload;
  // The key grants only the member's JWT. Comparing the complete list of names catches an
  // additional token.
  assert.deepEqual(Object.keys(jwt), ['memberJwt']);
  assert.equal(typeof accessToken, 'string');

  // Only the header title may take effect. The route name must not navigate, and the title object
  // must not break the header.
  await sendAndGetReply('SET_NAVIGATION_OPTIONS', {
    headerTitle: '观潮',
    routeName: 'Main',
    title: {},
  });
  await waitForTitle(page, '观潮');
  assert.equal(await state('navigation.currentRouteName'), 'WebView');
});

test('an untrusted page gets no data without a user gesture, and no member data even with one, whatever key it sends', async () => {
  const {
    page,
    dispatch,
    frame,
    waitForReply,
    sendAndGetReply,
    sendRequest,
    state,
    waitForScreen,
  } = await openPage('northshore.localhost');
  // Sign in first, so that there is member data which the app could return by mistake.
  await dispatch(memberSignInAction);
  const buttons = frame.locator('button[data-type]');
  await buttons.last().waitFor();
  // `click()` called by a script doesn't count as a user gesture, unlike the clicks of
  // Playwright's locators used further below.
  await buttons.evaluateAll((all) => {
    for (const button of all) if (button instanceof HTMLElement) button.click();
  });
  const answered: string[] = [];
  for (const type of await buttons.allTextContents()) {
    const { error, payload = {} } = JSON.parse(await waitForReply(type));
    assert.deepEqual(payload, {}, type);
    // Collects what the app did handle: the error if there is one other than `UNHANDLED_EVENT`,
    // otherwise the type. `INIT` therefore appears as `INIT_FAILED`, and a successful event under
    // its own name.
    if (error !== 'UNHANDLED_EVENT') answered.push(error ?? type);
  }
  assert.deepEqual(answered, [
    'INIT_FAILED',
    'SET_ENABLE_ANDROID_HARDWARE_BACK_POP_STACK',
    'TRACK_PAGE_EVENT',
    'TRACK_PAGE_PAGEVIEW',
    'GTM_EVENT',
  ]);
  assert.equal(await state('navigation.currentRouteName'), 'WebView');

  const memberRequests = ['GET_JWT', 'GET_DEVICE_ID', 'GET_LOCATION', 'SCAN_QR_CODE', 'BIND_PHONE'];
  // These requests come from real clicks and thus with a gesture, but the app must still refuse
  // them.
  for (const type of [...memberRequests, 'SET_NAVIGATION_OPTIONS']) {
    assert.deepEqual(await sendAndGetReply(type), createUnhandledReply(type));
  }
  assert.deepEqual(await sendAndGetReply('OPEN_SHARE_DIALOG'), { type: 'OPEN_SHARE_DIALOG' });
  await page.getByRole('button', { name: '取消' }).tap();
  // Don't wait for a reply here: the request closes the page that would show it.
  await sendRequest('NAVIGATE_GO_BACK');
  await waitForScreen('Tabbar1');
});

test('neither an untrusted page that floods the app with events nor an extremely long link breaks the sign-in or later tracking', async () => {
  const { page, device, dispatch, frame, state } = await openPage('northshore.localhost');
  const waitForStorage = (text: string) =>
    until(
      () => page.evaluate(() => JSON.stringify(localStorage)),
      (all) => all.includes(text),
    );
  await frame.locator('button').last().waitFor();
  // Uploads fail from now on, so the events pile up in the app's storage.
  await page.route(/PIWIK/, (route) => route.abort());
  await frame.locator('body').evaluate(() => {
    const long = 'x'.repeat(4000);
    const send = (type: string, payload: object) =>
      window.postMessage(JSON.stringify({ type, requestId: type, payload }));
    // Each round sends about 12,000 characters: 8,000 in the first event and 4,000 in the second.
    // Seven rounds make about 84,000, which the app still has to accept, as the event `theLast`
    // shows.
    for (let at = 0; at < 7; at++) {
      send('TRACK_PAGE_EVENT', { category: long, action: 'fill', value: { long } });
      send('GTM_EVENT', { event: 'fill', params: { long } });
    }
    send('TRACK_PAGE_EVENT', { category: 'page', action: 'theLast' });
    // These two events exceed the page's limit of characters per minute: the app must drop them unparsed.
    const all = Array(1000).fill(long);
    // 1,000 strings of 4,000 characters make 4 million. The small event after it must be dropped
    // as well, because the allowance is already used up.
    send('TRACK_PAGE_EVENT', { category: 'page', action: 'tooMuch', value: { all } });
    send('TRACK_PAGE_EVENT', { category: 'page', action: 'tooMuch' });
  });
  await waitForStorage('theLast');
  await device('openLink', `zabro://tab?name=我的#${'x'.repeat(400_000)}`);
  await dispatch(ssoSignInAction);
  // The sign-in must reach the storage although the events and the long link came first. The
  // reload below then reads it from there.
  await waitForStorage('slice:auth');

  // Set the faults before lifting the block, so that the first uploads to get through are the ones
  // that are rejected.
  await sandbox.faults({ service: 'PIWIK', status: 413, times: 2 });
  await page.unroute(/PIWIK/);
  await page.reload();
  await page.getByTestId('bottomBar-issue-false-btn').tap();
  assert.equal(await state('auth.accountId'), '7');
  // `TapIssue` comes from the tap after the reload. Its arrival shows that tracking still works
  // after two rejected uploads.
  const reports = await until(
    async () => {
      // After a rejected upload, the app pauses for a while, but uploads its events when it goes to the background.
      await device('setAppState', 'background');
      await device('setAppState', 'active');
      return JSON.stringify(await sandbox.requests('PIWIK'));
    },
    (sent) => sent.includes('TapIssue'),
  );
  assert.ok(!reports.includes('tooMuch'));
});

test('one tap in an untrusted page allows one action, however many requests the page sends', async () => {
  const { page, frame } = await openPage('northshore.localhost');
  const heading = frame.getByRole('heading');
  await heading.waitFor();
  const body = frame.locator('body');
  await body.evaluate(() => {
    // A tap fires both events, so the page sends each request twice per tap.
    const events = ['pointerup', 'click'];
    const types = ['TRACK_PAGE_EVENT', 'OPEN_SHARE_DIALOG', 'NAVIGATE_TO_ARTICLE'];
    for (const event of events) {
      addEventListener(event, () => {
        for (const type of types) {
          const payload = { message: '一起骑车', articleId: 64001 };
          window.postMessage(JSON.stringify({ type, requestId: `${event} ${type}`, payload }));
        }
      });
    }
    // Records each reply as a line in the body's title, such as `pointerup OPEN_SHARE_DIALOG
    // done`, where the test can read it from outside.
    addEventListener('message', ({ data }) => {
      const { requestId, error = 'done' } = JSON.parse(data);
      document.body.title += `${requestId} ${error}\n`;
    });
  });
  for (const _ of ['first', 'second']) {
    // Clear the record, so that the second round only sees its own replies. It also shows that a
    // new tap allows a new action.
    await body.evaluate((element) => element.removeAttribute('title'));
    await heading.tap();
    const cancel = page.getByRole('button', { name: '取消' });
    await cancel.tap();
    await cancel.waitFor({ state: 'detached' });
    const replies = (await body.getAttribute('title')) ?? '';
    // A dot doesn't match a line break, so each match stays within one reply. The lookbehind
    // leaves out tracking, which doesn't use up the tap. Of the other four requests, only the
    // first may succeed.
    assert.deepEqual(replies.match(/.*(?<!TRACK_PAGE_EVENT) done/g), [
      'pointerup OPEN_SHARE_DIALOG done',
    ]);
    assert.match(replies, /pointerup TRACK_PAGE_EVENT done/);
  }
});

test('if a page requests to go back and to open an article at the same time, it closes and the article opens', async () => {
  const { device, frame, waitForScreen } = await openPage('www.vornix.localhost');
  await frame.locator('button').last().waitFor();
  await frame.locator('body').evaluate(() => {
    const sendRequest = (type: string, payload?: object) =>
      window.postMessage(JSON.stringify({ type, requestId: type, payload }));
    // Both messages are posted in one go, before the app has finished closing the page.
    sendRequest('NAVIGATE_GO_BACK');
    sendRequest('NAVIGATE_TO_ARTICLE', { articleId: 64001 });
  });
  await waitForScreen('ArticleDetail');
  // One step back from the article reaches the home screen, so the web page is no longer below it.
  await device('back');
  await waitForScreen('Tabbar1');
});

test("a partner's page on the remote config's allowlist gets the tokens that its key allows", async () => {
  // Configure the allowlist before the app opens. The same host counts as untrusted in the tests
  // without this setting.
  await sandbox.config({ appConfig: { domainInternalHandle: ['northshore.localhost'] } });
  const { dispatch, sendAndGetReply } = await openPage('northshore.localhost');
  await dispatch(memberSignInAction);
  assert.equal(typeof (await sendAndGetReply('GET_DEVICE_ID')).payload, 'string');
  assert.deepEqual(await sendAndGetReply('INIT'), { type: 'INIT' });
  const { jwt } = (await sendAndGetReply('GET_JWT', { withLogin: true })).payload;
  assert.deepEqual(Object.keys(jwt), ['memberJwt']);
});

test("an untrusted iframe in the publisher's page gets no data, and doesn't revoke the page's own access", async () => {
  const { frame, sendAndGetReply, state } = await openPage('www.vornix.localhost');
  // Gives the page its access first. The iframe's own `INIT` below must not take it away.
  await sendAndGetReply('INIT');
  const innerFrame = frame.frameLocator('iframe');
  await frame.locator('body').evaluate((body) => {
    const untrustedFrame = document.createElement('iframe');
    untrustedFrame.src = location.href.replace('www.vornix', 'northshore');
    body.append(untrustedFrame);
  });
  await innerFrame.locator('body').evaluate(() => {
    for (const type of ['INIT', 'SET_NAVIGATION_OPTIONS', 'TRACK_PAGE_EVENT']) {
      const request = { type, requestId: 'stranger', payload: { title: '别人的标题' } };
      Reflect.get(window, 'ReactNativeWebView').postMessage(JSON.stringify(request));
    }
  });
  // Nobody is signed in, so the tokens are null. What matters is that there is a payload: a page
  // without access would get `UNHANDLED_EVENT`.
  assert.deepEqual((await sendAndGetReply('GET_JWT')).payload, { jwt: null, accessToken: null });
  assert.doesNotMatch(JSON.stringify(await state('navigation')), /别人的标题/);
});

test('a page gets the location after the user has allowed it; a later request returns the stored location without a prompt', async () => {
  const { page, device, sendRequest, waitForReply, sendAndGetReply, waitForScreen } =
    await openPage('www.vornix.localhost');
  // The test sets no position before the first request, so these are the coordinates with which
  // the simulated phone starts.
  const coordinates = { latitude: 24.4798, longitude: 118.0894 };
  await sendRequest('GET_LOCATION');
  await page.getByTestId('location-confirm-btn').tap();
  assert.deepEqual(JSON.parse(await waitForReply('GET_LOCATION')).payload, coordinates);

  // A second request within a few days neither prompts the user again nor opens the settings.
  await device('setPermission', 'location', 'blocked');
  // With a different position on the phone, the old coordinates in the reply can only come from
  // the app's storage.
  await device('setPosition', { latitude: 1, longitude: 2 });
  assert.deepEqual((await sendAndGetReply('GET_LOCATION')).payload, coordinates);
  await device('setPermission', 'location', 'granted');
  await waitForScreen('WebView');
});

test('a page gets the result of a screen once the user returns from it, and no scanned code if there is none', async () => {
  const { sendRequest, waitForReply, device, frame, waitForScreen } =
    await openPage('www.vornix.localhost');
  camera.show('海岸票 0417');
  await sendRequest('SCAN_QR_CODE');
  assert.deepEqual(JSON.parse(await waitForReply('SCAN_QR_CODE')).payload, {
    qrCodeValue: '海岸票 0417',
  });

  // With no code in view, the scanner stays open until the user leaves it.
  camera.show();
  await sendRequest('SCAN_QR_CODE');
  await waitForScreen('QRCodeScanner');
  await device('back');
  await waitForScreen('WebView');
  await sendRequest('BIND_PHONE');
  await waitForScreen('BindPhoneNumber');
  await device('back');
  // This reply arrives after the user has left both screens. A reply to the earlier scan would
  // have been shown by now, so the placeholder checked below means that none was sent.
  assert.deepEqual(JSON.parse(await waitForReply('BIND_PHONE')).payload, { binded: false });
  assert.equal(await frame.locator('output[data-type="SCAN_QR_CODE"]').innerText(), '…');
});

test('while another screen covers a web page, its last request that would navigate is deferred and replaces earlier ones', async () => {
  const { frame, waitForReply, device, waitForScreen, state } =
    await openPage('www.vornix.localhost');
  camera.show();
  await frame.locator('button').last().waitFor();
  // Posts the messages in a single call, so that they reach the app in this order with no other
  // test step in between.
  const sendRequests = (...types: string[]) =>
    frame.locator('body').evaluate((_, all) => {
      for (const type of all)
        window.postMessage(JSON.stringify({ type, requestId: type, payload: {} }));
    }, types);
  await sendRequests('BIND_PHONE');
  await waitForScreen('BindPhoneNumber');
  // Send `BIND_PHONE` again, as some pages do after a single tap. The app must not open its screen a second time.
  await sendRequests('NAVIGATE_TO_ARTICLE', 'SCAN_QR_CODE', 'BIND_PHONE', 'GET_DEVICE_ID');
  // This request needs no screen and is answered at once. It was sent last, so its reply shows
  // that the app has already received the three before it.
  await waitForReply('GET_DEVICE_ID');
  assert.equal(await state('navigation.currentRouteName'), 'BindPhoneNumber');
  await device('back');
  // The scan has replaced the article request, and the repeated `BIND_PHONE` has not replaced the
  // scan.
  await waitForScreen('QRCodeScanner');
  camera.show('海岸票 0417');
  await waitForReply('SCAN_QR_CODE');
  await waitForScreen('WebView');
  assert.equal(await frame.locator('output[data-type="BIND_PHONE"]').innerText(), '');
});

test('a covered web page also defers links to the app until its screen is focused', async () => {
  const { frame, waitForReply, device, dispatch, waitForScreen, state } =
    await openPage('www.vornix.localhost');
  await frame.locator('button').last().waitFor();
  await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'Setting' });
  // The request after the link serves as a marker: its reply shows that the app is still answering
  // the covered page, while the link has to wait.
  await frame.locator('body').evaluate(() => {
    location.assign('zabro://search?keyword=海岸');
    const type = 'GET_DEVICE_ID';
    window.postMessage(JSON.stringify({ type, requestId: type, payload: {} }));
  });
  await waitForReply('GET_DEVICE_ID');
  assert.equal(await state('navigation.currentRouteName'), 'Setting');
  await device('back');
  await waitForScreen('Search');
  // Open the same search link again, while the search screen from the first time is still open below Settings.
  await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'Setting' });
  await frame.locator('body').evaluate(() => {
    location.assign('zabro://search?keyword=海岸');
    // Use another type than before. The old reply to `GET_DEVICE_ID` is still on the page, so
    // waiting for that type would succeed immediately.
    const type = 'IS_PACKAGE_INSTALLED';
    window.postMessage(JSON.stringify({ type, requestId: type, payload: {} }));
  });
  await waitForReply('IS_PACKAGE_INSTALLED');
  await device('back');
  await waitForScreen('Search');
});
