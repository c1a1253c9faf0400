/*
 * Tests the switch for push notifications and the prompt messages that appear inside the app. The
 * first test plays the system's part through `device`: it changes the permission and moves the app
 * between background and foreground. The others sign in, wait until the app has subscribed to the
 * feed, and broadcast messages through the sandbox. The `LISTEN` and `LEAVE` requests tell them
 * when a subscription begins and ends.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { setUpBrowserTests, until } from './app.ts';
import { createSignInAction } from './signIn.ts';
import { swipe } from './swipe.ts';

const { open, sandbox } = setUpBrowserTests();

test('push notifications can only be enabled with the system permission, and stay disabled once the user disables them', async () => {
  const { page, dispatch, device } = await open();
  const home = page.getByTestId('bottomBar-home-true-btn');
  // Waits for the home tab first, because it is also called right after a reload.
  const openSetting = async () => {
    await home.waitFor();
    await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'NotificationSetting' });
  };
  // The state is part of the query, so this waits for the switch to change instead of reading it
  // once.
  const waitForSwitch = (isOn: boolean) =>
    page.getByRole('switch', { name: '接收推送通知', checked: isOn }).waitFor();
  const toggle = () => page.getByRole('switch', { name: '接收推送通知' }).tap();
  const press = (name: string) => page.getByRole('button', { name, exact: true }).tap();
  const leaveAndReturn = async () => {
    await device('setAppState', 'background');
    await device('setAppState', 'active');
  };

  await home.waitFor();
  // Must come before the screen opens, so that the switch starts without the permission.
  await device('setPermission', 'notification', 'blocked');
  await openSetting();
  await waitForSwitch(false);
  await toggle();
  await press('取消');
  await waitForSwitch(false);
  await toggle();
  await press('前往设定');
  await device('setAppState', 'background');
  // Granted while the app is in the background, as if the user had gone to the system settings.
  // The switch has to turn on when the app returns, without another tap.
  await device('setPermission', 'notification', 'granted');
  await device('setAppState', 'active');
  await waitForSwitch(true);
  assert.equal(await device('getPushSubscription'), true);

  await toggle();
  await until(
    () => device('getPushSubscription'),
    (isOn) => !isOn,
  );
  // The permission is still granted here. Unlike the return above, neither this one nor the reload
  // may turn the switch on again, because the user turned it off.
  await leaveAndReturn();
  await waitForSwitch(false);
  await page.reload();
  await openSetting();
  await waitForSwitch(false);

  // One request to `PIWIK` can carry several events, so they are flattened before they are
  // filtered.
  const taps = async () =>
    (await sandbox.requests('PIWIK'))
      .flatMap(({ body }) => (body as { requests: { e_a?: string; e_n?: string }[] }).requests)
      .filter(({ e_a }) => e_a === 'TapNotification');
  assert.equal((await until(taps, ({ length }) => length > 1)).length, 2);
});

/** Waits for this number of requests that start (`LISTEN`) or end (`LEAVE`) a subscription to prompt messages. */
const waitForRequests = async (method: string, count: number) => {
  // The count covers the whole test and must match exactly. After one trip to the background, the
  // app has sent `LISTEN` twice.
  const getRequests = async () =>
    (await sandbox.requests('STREAM', 'promptfeed/75001')).filter((one) => one.method === method);
  await until(getRequests, ({ length }) => length === count);
};
/**
 * Fields in `activity` are added to the message and replace its defaults.
 */
const send = (text: string, activity = {}) =>
  sandbox.activity('promptfeed', 'broadcast', { contents: { zh_hk: text }, ...activity });

async function signIn({ page, dispatch }: Awaited<ReturnType<typeof open>>) {
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  const login = { method: 'email', authId: 'alian@vornix.example', authSecret: 'sandbox' };
  // Signs in to the single sign-on first and to the member account second.
  await dispatch(createSignInAction());
  await dispatch({ type: 'LOGIN_REQUEST', ...login });
}

test('prompt messages appear above the focused screen while the app is in the foreground and the member is signed in', async () => {
  const app = await open();
  const { page, dispatch, device } = app;
  await signIn(app);
  await dispatch({
    type: 'Navigation/NAVIGATE',
    routeName: 'ArticleDetail',
    params: { articleId: '1001' },
  });
  const promptMessage = (text: string) => page.getByText(text, { exact: true });

  // A message sent before the app listens would be lost, so the subscription has to exist first.
  await waitForRequests('LISTEN', 1);
  await send('大潮今天到来');
  await promptMessage('大潮今天到来').waitFor();
  await swipe(page.getByText(/^停运十二年/), { y: -150 });
  await promptMessage('大潮今天到来').waitFor({ state: 'detached' });

  await device('setAppState', 'background');
  // Only after this request is it certain that the next message has no listener.
  await waitForRequests('LEAVE', 1);
  await send('没有人听');
  await device('setAppState', 'active');
  await waitForRequests('LISTEN', 2);
  // Without `autoDismiss: false` the message could be gone before the button is tapped.
  await send('看看十四户人家', { autoDismiss: false, url: 'zabro://article?id=1004' });
  await page.getByRole('button', { name: '前往', exact: true }).tap();
  await page.getByText(/^杨浦区春晖里/).waitFor();
  await promptMessage('看看十四户人家').waitFor({ state: 'detached' });

  await send('只给会员', { autoDismiss: false });
  await promptMessage('只给会员').waitFor();
  // Prompt messages belong to the member account. They stay visible if the user only signs out of the single sign-on.
  await dispatch({ type: 'AUTH_LOGOUT' });
  assert.equal(await promptMessage('只给会员').count(), 1);
  await dispatch({ type: 'LOGOUT' });
  await promptMessage('只给会员').waitFor({ state: 'detached' });
  await waitForRequests('LEAVE', 2);
  assert.equal(await promptMessage('没有人听').count(), 0);
});

test('a malformed message from the activity server throws no error, and later messages still arrive', async () => {
  const app = await open();
  const { page } = app;
  // On Android and iOS each of these errors would crash the app.
  const errors: string[] = [];
  // Registered before the sign-in, so that errors during the connection are caught as well.
  page.on('pageerror', ({ message }) => errors.push(message));
  const service = '**/api/STREAM/faye*';
  await page.route(
    service,
    async (route) => {
      // Lets the real server answer the first request and only removes the connection types from
      // its greeting. With `times: 1`, later requests pass through unchanged.
      const response = await route.fetch();
      const [greeting] = await response.json();
      await route.fulfill({ response, json: [{ ...greeting, supportedConnectionTypes: null }] });
    },
    { times: 1 },
  );
  // Does nothing until the app opens its socket. From then on it slips messages into the real
  // connection, each in an array, as the Bayeux protocol has them.
  let sendToApp = (_: object) => {};
  await page.routeWebSocket(service, (socket) => {
    socket.connectToServer();
    sendToApp = (message) => socket.send(JSON.stringify([message]));
  });
  await signIn(app);
  await waitForRequests('LISTEN', 1);
  // The first bad message has no data, and the second has a channel without the leading slash.
  sendToApp({ channel: '/site-1-feed-promptfeed75001', data: null });
  sendToApp({ channel: 'promptfeed', data: {} });
  await send('大潮今天到来');
  await page.getByText('大潮今天到来').waitFor();
  assert.deepEqual(errors, []);
});
