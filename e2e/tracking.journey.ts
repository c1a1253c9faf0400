/*
 * Compares what the app does with what reaches the analytics services. Taps, links and pushes
 * create events, moving the app to the background makes it send them, and the tests read the
 * bodies of the recorded requests. A check that something is absent is made only after a wait has
 * shown that the related events or log entries have arrived.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { setUpBrowserTests, until } from './app.ts';
import { createSignInAction } from './signIn.ts';

const { open, sandbox } = setUpBrowserTests();

type Hits = { requests: { action_name?: string; e_a?: string }[] };
type Events = { events: { name: string; params: { screen_name?: string } }[] };

/** Tracked screens and tab taps. */
async function getTrackedEvents() {
  // Each request can carry several hits. A hit with an `action_name` is listed by it, any other by
  // its `e_a`.
  const piwik = (await sandbox.requests('PIWIK'))
    .flatMap(({ body }) => (body as Hits).requests)
    .map(({ action_name, e_a }) => action_name ?? e_a);
  // Uses the screen's name where there is one and the event's name otherwise, so that both lists
  // can be compared with the same expectation.
  const firebase = (await sandbox.requests('FIREBASE', 'analytics'))
    .flatMap(({ body }) => (body as Events).events)
    .map(({ name, params }) => params.screen_name ?? name);
  // Keeps names that start with `Tap` and names that contain `?language=`. The default covers hits
  // that have no name.
  const isWanted = (name = '') => /^Tap|\?language=/.test(name);
  return { piwik: piwik.filter(isWanted), firebase: firebase.filter(isWanted) };
}

test('what the user does offline is tracked once, in order, also after a restart', async () => {
  const { page, device } = await open();
  const selectTab = async (name: string) => {
    await page.getByTestId(`bottomBar-${name}-false-btn`).tap();
    await page.getByTestId(`bottomBar-${name}-true-btn`).waitFor();
  };
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  const analytics = /PIWIK|FIREBASE\/analytics/;
  // The requests are aborted in the browser, so the sandbox records none of them, and the empty
  // lists below show that nothing slipped through.
  await page.route(analytics, (route) => route.abort());
  await selectTab('issue');
  await selectTab('profile');
  await device('setAppState', 'background');
  assert.deepEqual(await getTrackedEvents(), { piwik: [], firebase: [] });

  // The reload discards everything in memory, so the three earlier events can only come from the
  // storage.
  await page.reload();
  await selectTab('issue');
  await page.unroute(analytics);
  await device('setAppState', 'background');
  const offline = ['TapIssue', '专题?language=zh-Hans', 'TapMe'];
  // Three events from before the restart and two from the tab selected after it make five, with
  // the older ones first.
  const expected = [...offline, 'TapIssue', '专题?language=zh-Hans'];
  // Waits for at least five in both lists. The comparison of the whole lists then also fails on a
  // duplicate or a wrong order.
  const sent = await until(getTrackedEvents, ({ piwik, firebase }) =>
    [piwik, firebase].every(({ length }) => length >= expected.length),
  );
  assert.deepEqual(sent, { piwik: expected, firebase: expected });
});

test('secrets in links appear neither in the log nor in tracking, however the link was opened', async () => {
  const { page, device, dispatch } = await open();
  const log: string[] = [];
  page.on('console', (message) => log.push(message.text()));
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  const { port } = new URL(page.url());
  const createLink = (way: string) =>
    `http://www.vornix.localhost:${port}/verify?way=${way}&emailtoken=sesame`;
  // The heading proves that the link's page has opened. Waiting until the iframe is gone keeps the
  // next call from finding the page of the previous link.
  const openAndClose = async (open: () => Promise<unknown>) => {
    await open();
    await page.frameLocator('iframe[title^=嵌入]').locator('h1').waitFor();
    await device('back');
    await page.locator('iframe[title^=嵌入]').waitFor({ state: 'detached' });
  };

  await openAndClose(() => device('openLink', createLink('mail')));
  await dispatch(createSignInAction());
  const login = { method: 'email', authId: 'alian@vornix.example', authSecret: 'sandbox' };
  await dispatch({ type: 'LOGIN_REQUEST', ...login });
  // A message that is sent before the app listens to the feed could be missed, so wait for the
  // `LISTEN` request first.
  await until(
    async () => (await sandbox.requests('STREAM', 'promptfeed/75001')).map(({ method }) => method),
    (methods) => methods.includes('LISTEN'),
  );
  const payload = { body: '大潮', additionalData: { url: createLink('push') } };
  await openAndClose(() => device('openPush', { notification: { isAppInFocus: true, payload } }));
  await sandbox.activity('promptfeed', 'broadcast', {
    contents: { zh_hk: '请确认' },
    autoDismiss: false,
    url: createLink('message'),
  });
  await openAndClose(() => page.getByRole('button', { name: '前往', exact: true }).tap());
  await sandbox.activity('userfeed', '75001', {
    version: '2.0',
    contents: { 'zh-Hans': '确认邮箱' },
    url: createLink('notification'),
  });
  await device('openLink', 'zabro://tab?name=通知中心');
  await openAndClose(() => page.getByRole('button', { name: /^确认邮箱/ }).tap());
  // The error's body contains the secret as well, so logging the whole answer would reveal it.
  await sandbox.faults({ service: 'STREAM', status: 403, body: { detail: 'sesame' } });
  await dispatch({ type: 'GET_NOTIFICATION_REQUEST', feed: 'userfeed' });
  // The failure has to be in the log before the log is searched at the end.
  await until(
    async () => log.join(),
    (text) => text.includes('403'),
  );

  await device('setAppState', 'background');
  const sent = async () =>
    JSON.stringify([
      await sandbox.requests('PIWIK'),
      await sandbox.requests('FIREBASE', 'analytics'),
      await sandbox.requests('TRACK'),
    ]);
  const ways = ['mail', 'push', 'message', 'notification'];
  // All four links must have been tracked, recognizable by their `way`. Otherwise the missing
  // secret would prove nothing.
  const getTrackedEvents = await until(sent, (text) =>
    ways.every((way) => text.includes(`way=${way}`)),
  );
  // Looks for the secret and for the start of the email address, in the reports and the log
  // together.
  assert.doesNotMatch(getTrackedEvents + log.join(), /sesame|alian@/);
});

test('testers can show tracked events above every screen, and hide them again', async () => {
  const { page, dispatch } = await open();
  const setDebugDialog = (showDebugDialog: boolean) =>
    dispatch({ type: 'TOGGLE_DEBUG_DIALOG', showDebugDialog });
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  // Switched on before the tap, so that the event of this very tap appears.
  await setDebugDialog(true);
  await page.getByTestId('bottomBar-profile-false-btn').tap();
  const events = page.getByText('TabBar a: TapMe');
  await events.waitFor();
  await setDebugDialog(false);
  await events.waitFor({ state: 'detached' });
});
