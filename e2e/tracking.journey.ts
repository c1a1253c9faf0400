import assert from 'node:assert/strict';
import { test } from 'node:test';
import { journey, until } from './app.ts';
import { signInAction } from './signIn.ts';

const { open, sandbox } = journey();

type Hits = { requests: { action_name?: string; e_a?: string }[] };
type Events = { events: { name: string; params: { screen_name?: string } }[] };

/** What the reader was seen doing: screens, and presses on the tabs. */
async function reports() {
  const piwik = (await sandbox.requests('PIWIK'))
    .flatMap(({ body }) => (body as Hits).requests)
    .map(({ action_name, e_a }) => action_name ?? e_a);
  const firebase = (await sandbox.requests('FIREBASE', 'analytics'))
    .flatMap(({ body }) => (body as Events).events)
    .map(({ name, params }) => params.screen_name ?? name);
  const isWanted = (name = '') => /^Tap|\?language=/.test(name);
  return { piwik: piwik.filter(isWanted), firebase: firebase.filter(isWanted) };
}

test('what the reader does offline is reported once, in order, also after a restart', async () => {
  const { page, device } = await open();
  const press = async (name: string) => {
    await page.getByTestId(`bottomBar-${name}-false-btn`).tap();
    await page.getByTestId(`bottomBar-${name}-true-btn`).waitFor();
  };
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  await device('setNetwork', { isConnected: false, connectionType: 'none' });
  await press('issue');
  await press('profile');
  await device('setAppState', 'background');
  assert.deepEqual(await reports(), { piwik: [], firebase: [] });

  await page.reload();
  await press('issue');
  await device('setAppState', 'background');
  const offline = ['TapIssue', '专题?language=zh-Hans', 'TapMe'];
  const expected = [...offline, 'TapIssue', '专题?language=zh-Hans'];
  const sent = await until(reports, ({ piwik, firebase }) =>
    [piwik, firebase].every(({ length }) => length >= expected.length),
  );
  assert.deepEqual(sent, { piwik: expected, firebase: expected });
});

test('neither the log nor a report holds what a link keeps secret, whichever way it came', async () => {
  const { page, device, dispatch } = await open();
  const log: string[] = [];
  page.on('console', (message) => log.push(message.text()));
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  const { port } = new URL(page.url());
  const linkOf = (way: string) =>
    `http://www.vornix.localhost:${port}/verify?way=${way}&emailtoken=sesame`;
  const follow = async (open: () => Promise<unknown>) => {
    await open();
    await page.frameLocator('iframe[title^=嵌入]').locator('h1').waitFor();
    await device('back');
    await page.locator('iframe[title^=嵌入]').waitFor({ state: 'detached' });
  };

  await follow(() => device('openLink', linkOf('mail')));
  await dispatch(signInAction());
  const login = { method: 'email', authId: 'alian@vornix.example', authSecret: 'sandbox' };
  await dispatch({ type: 'LOGIN_REQUEST', ...login });
  await until(
    async () => (await sandbox.requests('STREAM', 'promptfeed/75001')).map(({ method }) => method),
    (methods) => methods.includes('LISTEN'),
  );
  const payload = { body: '大潮', additionalData: { url: linkOf('push') } };
  await follow(() => device('openPush', { notification: { isAppInFocus: true, payload } }));
  await sandbox.activity('promptfeed', 'broadcast', {
    contents: { zh_hk: '请确认' },
    autoDismiss: false,
    url: linkOf('message'),
  });
  await follow(() => page.getByRole('button', { name: '前往', exact: true }).tap());
  await sandbox.activity('userfeed', '75001', {
    version: '2.0',
    contents: { 'zh-Hans': '确认邮箱' },
    url: linkOf('notification'),
  });
  await device('openLink', 'zabro://tab?name=通知中心');
  await follow(() => page.getByRole('button', { name: /^确认邮箱/ }).tap());
  await sandbox.faults({ service: 'STREAM', status: 403, body: { detail: 'sesame' } });
  await dispatch({ type: 'GET_NOTIFICATION_REQUEST', feed: 'userfeed' });
  await until(
    async () => log.join(),
    (said) => said.includes('403'),
  );

  await device('setAppState', 'background');
  const sent = async () =>
    JSON.stringify([
      await sandbox.requests('PIWIK'),
      await sandbox.requests('FIREBASE', 'analytics'),
      await sandbox.requests('TRACK'),
    ]);
  const ways = ['mail', 'push', 'message', 'notification'];
  const reports = await until(sent, (text) => ways.every((way) => text.includes(`way=${way}`)));
  assert.doesNotMatch(reports + log.join(), /sesame|alian@/);
});

test('testers see over every screen what is tracked, for as long as they want to', async () => {
  const { page, dispatch } = await open();
  const show = (showDebugDialog: boolean) =>
    dispatch({ type: 'TOGGLE_DEBUG_DIALOG', showDebugDialog });
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  await show(true);
  await page.getByTestId('bottomBar-profile-false-btn').tap();
  const events = page.getByText('TabBar a: TapMe');
  await events.waitFor();
  await show(false);
  await events.waitFor({ state: 'detached' });
});
