import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { journey, until } from './app.ts';
import { createFakeCamera } from './camera.ts';

const camera = createFakeCamera();
const { open, sandbox } = journey(...camera.browser);

const auth = `h.${btoa(JSON.stringify({ uId: 7 }))}.s`;
const singleSignOn = { type: 'AUTH_LOG_IN', authResp: { authorization: auth } };
const inAnHour = Math.floor(Date.now() / 1000) + 3600;
const member = {
  type: 'LOGIN_SUCCESS',
  profileData: {
    account_id: '7',
    user_jwt: `h.${btoa(JSON.stringify({ account_id: '7', exp: inAnHour }))}.s`,
    user_token: 'member-token',
  },
};

/** The page on which everything can be asked for, at one of the sandbox's web hosts. */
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
  const heard = (type: string) =>
    frame.locator(`output[data-type="${type}"]`).filter({ hasText: '{' }).innerText();
  const ask = async (type: string, payload?: object) => {
    if (payload) await frame.getByLabel(type, { exact: true }).fill(JSON.stringify(payload));
    await frame.getByRole('button', { name: type, exact: true }).click();
  };
  const reply = async (type: string, payload?: object) => {
    await ask(type, payload);
    return JSON.parse(await heard(type));
  };
  return { ...app, frame, ask, heard, reply };
}

const shows = (page: Page, title: string) => page.getByText(title, { exact: true }).waitFor();
const refused = (type: string) => ({ type, error: 'UNHANDLED_EVENT' });

test("the publisher's page learns what it asks; tokens only with a key, and only those that the key names", async () => {
  const { page, dispatch, reply, state } = await openPage('www.vornix.localhost');
  assert.deepEqual(await reply('GET_JWT'), refused('GET_JWT'));
  assert.equal(typeof (await reply('GET_DEVICE_ID')).payload, 'string');
  assert.deepEqual(await reply('INIT'), { type: 'INIT' });
  const none = { jwt: null, accessToken: null };
  assert.deepEqual((await reply('GET_JWT')).payload, none);
  // The single sign-on alone has no tokens, and is not asked to sign in once more.
  await dispatch(singleSignOn);
  assert.deepEqual((await reply('GET_JWT', { withLogin: true })).payload, none);

  await dispatch(member);
  const { jwt, accessToken } = (await reply('GET_JWT', { withLogin: true })).payload;
  assert.deepEqual(Object.keys(jwt), ['memberJwt']);
  assert.equal(typeof accessToken, 'string');

  await reply('SET_NAVIGATION_OPTIONS', { headerTitle: '观潮', routeName: 'Main', title: {} });
  await shows(page, '观潮');
  assert.equal(await state('navigation.currentRouteName'), 'WebView');
});

test("a stranger's page gets nothing by itself, and after a touch nothing of the member, whatever key it shows", async () => {
  const { page, dispatch, frame, heard, reply, ask, state, waitForScreen } =
    await openPage('northshore.localhost');
  await dispatch(member);
  const buttons = frame.locator('button[data-type]');
  await buttons.last().waitFor();
  await buttons.evaluateAll((all) => {
    for (const button of all) if (button instanceof HTMLElement) button.click();
  });
  const answered: string[] = [];
  for (const type of await buttons.allTextContents()) {
    const { error, payload = {} } = JSON.parse(await heard(type));
    assert.deepEqual(payload, {}, type);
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

  const ofMember = ['GET_JWT', 'GET_DEVICE_ID', 'GET_LOCATION', 'SCAN_QR_CODE', 'BIND_PHONE'];
  for (const type of [...ofMember, 'SET_NAVIGATION_OPTIONS']) {
    assert.deepEqual(await reply(type), refused(type));
  }
  assert.deepEqual(await reply('OPEN_SHARE_DIALOG'), { type: 'OPEN_SHARE_DIALOG' });
  await page.getByRole('button', { name: '取消' }).tap();
  await ask('NAVIGATE_GO_BACK');
  await waitForScreen('Tabbar1');
});

test("neither a stranger's page nor a link without end costs the reader his sign-in, or the publisher a later report", async () => {
  const { page, device, dispatch, frame, state } = await openPage('northshore.localhost');
  const stored = (text: string) =>
    until(
      () => page.evaluate(() => JSON.stringify(localStorage)),
      (all) => all.includes(text),
    );
  await frame.locator('button').last().waitFor();
  await device('setNetwork', { isConnected: false, connectionType: 'none' });
  await frame.locator('body').evaluate(() => {
    const long = 'x'.repeat(4000);
    const tell = (type: string, payload: object) =>
      window.postMessage(JSON.stringify({ type, requestId: type, payload }));
    for (let at = 0; at < 7; at++) {
      tell('TRACK_PAGE_EVENT', { category: long, action: 'fill', value: { long } });
      tell('GTM_EVENT', { event: 'fill', params: { long } });
    }
    tell('TRACK_PAGE_EVENT', { category: 'page', action: 'theLast' });
    // Nobody could use the app while it reads all this.
    const all = Array(1000).fill(long);
    tell('TRACK_PAGE_EVENT', { category: 'page', action: 'tooMuch', value: { all } });
    tell('TRACK_PAGE_EVENT', { category: 'page', action: 'tooMuch' });
  });
  await stored('theLast');
  await device('openLink', `zabro://tab?name=我的#${'x'.repeat(400_000)}`);
  await dispatch(singleSignOn);
  await stored('slice:auth');

  await sandbox.faults({ service: 'PIWIK', status: 413, times: 2 });
  await page.reload();
  await page.getByTestId('bottomBar-issue-false-btn').tap();
  assert.equal(await state('auth.accountId'), '7');
  const reports = await until(
    async () => {
      // What was refused would rest for a while, but leaves with the reader.
      await device('setAppState', 'background');
      await device('setAppState', 'active');
      return JSON.stringify(await sandbox.requests('PIWIK'));
    },
    (sent) => sent.includes('TapIssue'),
  );
  assert.ok(!reports.includes('tooMuch'));
});

test("one touch in a stranger's page lets one thing happen, however often it asks", async () => {
  const { page, frame } = await openPage('northshore.localhost');
  const heading = frame.getByRole('heading');
  await heading.waitFor();
  const body = frame.locator('body');
  await body.evaluate(() => {
    // One tap is told to the page twice.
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
    addEventListener('message', ({ data }) => {
      const { requestId, error = 'done' } = JSON.parse(data);
      document.body.title += `${requestId} ${error}\n`;
    });
  });
  for (const _ of ['first', 'second']) {
    await body.evaluate((element) => element.removeAttribute('title'));
    await heading.tap();
    const cancel = page.getByRole('button', { name: '取消' });
    await cancel.tap();
    await cancel.waitFor({ state: 'detached' });
    const answers = (await body.getAttribute('title')) ?? '';
    assert.deepEqual(answers.match(/.*(?<!TRACK_PAGE_EVENT) done/g), [
      'pointerup OPEN_SHARE_DIALOG done',
    ]);
    assert.match(answers, /pointerup TRACK_PAGE_EVENT done/);
  }
});

test('a page that goes back and to an article in one breath closes, and the article comes', async () => {
  const { device, frame, waitForScreen } = await openPage('www.vornix.localhost');
  await frame.locator('button').last().waitFor();
  await frame.locator('body').evaluate(() => {
    const ask = (type: string, payload?: object) =>
      window.postMessage(JSON.stringify({ type, requestId: type, payload }));
    ask('NAVIGATE_GO_BACK');
    ask('NAVIGATE_TO_ARTICLE', { articleId: 64001 });
  });
  await waitForScreen('ArticleDetail');
  await device('back');
  await waitForScreen('Tabbar1');
});

test("a partner on the publisher's list gets what its key names", async () => {
  await sandbox.config({ appConfig: { domainInternalHandle: ['northshore.localhost'] } });
  const { dispatch, reply } = await openPage('northshore.localhost');
  await dispatch(member);
  assert.equal(typeof (await reply('GET_DEVICE_ID')).payload, 'string');
  assert.deepEqual(await reply('INIT'), { type: 'INIT' });
  const { jwt } = (await reply('GET_JWT', { withLogin: true })).payload;
  assert.deepEqual(Object.keys(jwt), ['memberJwt']);
});

test("a stranger's frame inside the publisher's page gets nothing, and takes nothing away", async () => {
  const { frame, reply, state } = await openPage('www.vornix.localhost');
  await reply('INIT');
  const inner = frame.frameLocator('iframe');
  await frame.locator('body').evaluate((body) => {
    const stranger = document.createElement('iframe');
    stranger.src = location.href.replace('www.vornix', 'northshore');
    body.append(stranger);
  });
  await inner.locator('body').evaluate(() => {
    for (const type of ['INIT', 'SET_NAVIGATION_OPTIONS', 'TRACK_PAGE_EVENT']) {
      const request = { type, requestId: 'stranger', payload: { title: '别人的标题' } };
      Reflect.get(window, 'ReactNativeWebView').postMessage(JSON.stringify(request));
    }
  });
  assert.deepEqual((await reply('GET_JWT')).payload, { jwt: null, accessToken: null });
  assert.doesNotMatch(JSON.stringify(await state('navigation')), /别人的标题/);
});

test('the position: after the reader was asked, after he came back from the settings, and at once', async () => {
  const { page, device, ask, heard, reply, waitForScreen } = await openPage('www.vornix.localhost');
  const here = { latitude: 24.4798, longitude: 118.0894 };
  await ask('GET_LOCATION');
  await page.getByTestId('location-confirm-btn').tap();
  assert.deepEqual(JSON.parse(await heard('GET_LOCATION')).payload, here);

  // Who has just been asked is not sent to the settings.
  await device('setPermission', 'location', 'blocked');
  await device('setPosition', { latitude: 1, longitude: 2 });
  assert.deepEqual((await reply('GET_LOCATION')).payload, here);
  await device('setPermission', 'location', 'granted');
  await waitForScreen('WebView');
});

test('what another screen brings reaches the page when the reader is back; nothing, when there is nothing', async () => {
  const { ask, heard, device, frame, waitForScreen } = await openPage('www.vornix.localhost');
  camera.show('海岸票 0417');
  await ask('SCAN_QR_CODE');
  assert.deepEqual(JSON.parse(await heard('SCAN_QR_CODE')).payload, { qrCodeValue: '海岸票 0417' });

  camera.show();
  await ask('SCAN_QR_CODE');
  await waitForScreen('QRCodeScanner');
  await device('back');
  await waitForScreen('WebView');
  await ask('BIND_PHONE');
  await waitForScreen('BindPhoneNumber');
  await device('back');
  assert.deepEqual(JSON.parse(await heard('BIND_PHONE')).payload, { binded: false });
  assert.equal(await frame.locator('output[data-type="SCAN_QR_CODE"]').innerText(), '…');
});

test('a covered web page defers requests that would navigate until its screen is focused, and each one gets a reply', async () => {
  const { frame, heard, device, waitForScreen, state } = await openPage('www.vornix.localhost');
  camera.show();
  await frame.locator('button').last().waitFor();
  const body = frame.locator('body');
  await body.evaluate(({ dataset }) => {
    addEventListener('message', ({ data }) => {
      const { requestId, payload } = JSON.parse(data);
      if (payload) dataset.answered = `${dataset.answered ?? ''}${requestId} `;
    });
  });
  const request = (...requests: (readonly [requestId: string, type: string])[]) =>
    body.evaluate((_, all) => {
      for (const [requestId, type] of all)
        window.postMessage(JSON.stringify({ type, requestId, payload: {} }));
    }, requests);
  await request(['phone', 'BIND_PHONE']);
  await waitForScreen('BindPhoneNumber');
  await request(
    ['scan', 'SCAN_QR_CODE'],
    ['scanToo', 'SCAN_QR_CODE'],
    // Some pages send a request twice for one tap.
    ['phoneToo', 'BIND_PHONE'],
    ['article', 'NAVIGATE_TO_ARTICLE'],
  );
  await request(['GET_DEVICE_ID', 'GET_DEVICE_ID']);
  await heard('GET_DEVICE_ID');
  assert.equal(await state('navigation.currentRouteName'), 'BindPhoneNumber');
  await device('back');
  await waitForScreen('QRCodeScanner');
  camera.show('海岸票 0417');
  await until(
    () => body.getAttribute('data-answered'),
    (answered) => answered === 'GET_DEVICE_ID phone phoneToo scan scanToo ',
  );
  await waitForScreen('WebView');
});

test('a link that a page follows by itself below another screen waits for the reader, too', async () => {
  const { frame, heard, device, dispatch, waitForScreen, state } =
    await openPage('www.vornix.localhost');
  await frame.locator('button').last().waitFor();
  await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'Setting' });
  await frame.locator('body').evaluate(() => {
    location.assign('zabro://search?keyword=海岸');
    const type = 'GET_DEVICE_ID';
    window.postMessage(JSON.stringify({ type, requestId: type, payload: {} }));
  });
  await heard('GET_DEVICE_ID');
  assert.equal(await state('navigation.currentRouteName'), 'Setting');
  await device('back');
  await waitForScreen('Search');
  // Also when he has gone on from where the same link has just led him.
  await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'Setting' });
  await frame.locator('body').evaluate(() => {
    location.assign('zabro://search?keyword=海岸');
    const type = 'IS_PACKAGE_INSTALLED';
    window.postMessage(JSON.stringify({ type, requestId: type, payload: {} }));
  });
  await heard('IS_PACKAGE_INSTALLED');
  await device('back');
  await waitForScreen('Search');
});
