import assert from 'node:assert/strict';
import { test } from 'node:test';
import { journey, until } from './app.ts';
import { signInAction } from './signIn.ts';
import { swipe } from './swipe.ts';

const { open, sandbox } = journey();

test('pushes: only on where the phone allows them, and off for good', async () => {
  const { page, dispatch, device } = await open();
  const home = page.getByTestId('bottomBar-home-true-btn');
  const openSetting = async () => {
    await home.waitFor();
    await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'NotificationSetting' });
  };
  const shows = (isOn: boolean) =>
    page.getByRole('switch', { name: '接收推送通知', checked: isOn }).waitFor();
  const flip = () => page.getByRole('switch', { name: '接收推送通知' }).tap();
  const press = (name: string) => page.getByRole('button', { name, exact: true }).tap();
  const leaveAndReturn = async () => {
    await device('setAppState', 'background');
    await device('setAppState', 'active');
  };

  await home.waitFor();
  await device('setPermission', 'notification', 'blocked');
  await openSetting();
  await shows(false);
  await flip();
  await press('取消');
  await shows(false);
  await flip();
  await press('前往设定');
  await device('setAppState', 'background');
  await device('setPermission', 'notification', 'granted');
  await device('setAppState', 'active');
  await shows(true);
  assert.equal(await device('getPushSubscription'), true);

  await flip();
  await until(
    () => device('getPushSubscription'),
    (isOn) => !isOn,
  );
  await leaveAndReturn();
  await shows(false);
  await page.reload();
  await openSetting();
  await shows(false);

  const taps = async () =>
    (await sandbox.requests('PIWIK'))
      .flatMap(({ body }) => (body as { requests: { e_a?: string; e_n?: string }[] }).requests)
      .filter(({ e_a }) => e_a === 'TapNotification');
  assert.equal((await until(taps, ({ length }) => length > 1)).length, 2);
});

/** How often she has begun to listen for prompt messages, or ended. */
const notes = async (method: string, count: number) => {
  const hers = async () =>
    (await sandbox.requests('STREAM', 'promptfeed/75001')).filter((one) => one.method === method);
  await until(hers, ({ length }) => length === count);
};
const send = (text: string, activity = {}) =>
  sandbox.activity('promptfeed', 'broadcast', { contents: { zh_hk: text }, ...activity });

async function signIn({ page, dispatch }: Awaited<ReturnType<typeof open>>) {
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  const login = { method: 'email', authId: 'alian@vornix.example', authSecret: 'sandbox' };
  await dispatch(signInAction());
  await dispatch({ type: 'LOGIN_REQUEST', ...login });
}

test('prompt messages come over what is open, while the app is in front and the member signed in', async () => {
  const app = await open();
  const { page, dispatch, device } = app;
  await signIn(app);
  await dispatch({
    type: 'Navigation/NAVIGATE',
    routeName: 'ArticleDetail',
    params: { articleId: '1001' },
  });
  const card = (text: string) => page.getByText(text, { exact: true });

  await notes('LISTEN', 1);
  await send('大潮今天到来');
  await card('大潮今天到来').waitFor();
  await swipe(page.getByText(/^停运十二年/), { y: -150 });
  await card('大潮今天到来').waitFor({ state: 'detached' });

  await device('setAppState', 'background');
  await notes('LEAVE', 1);
  await send('没有人听');
  await device('setAppState', 'active');
  await notes('LISTEN', 2);
  await send('看看十四户人家', { autoDismiss: false, url: 'zabro://article?id=1004' });
  await page.getByRole('button', { name: '前往', exact: true }).tap();
  await page.getByText(/^杨浦区春晖里/).waitFor();
  await card('看看十四户人家').waitFor({ state: 'detached' });

  await send('只给会员', { autoDismiss: false });
  await card('只给会员').waitFor();
  // They are a member's, whatever becomes of the single sign-on.
  await dispatch({ type: 'AUTH_LOGOUT' });
  assert.equal(await card('只给会员').count(), 1);
  await dispatch({ type: 'LOGOUT' });
  await card('只给会员').waitFor({ state: 'detached' });
  await notes('LEAVE', 2);
  assert.equal(await card('没有人听').count(), 0);
});

test('a wrong answer of the activity service costs no more than itself', async () => {
  const app = await open();
  const { page } = app;
  // On phones each of them would end the app.
  const thrown: string[] = [];
  page.on('pageerror', ({ message }) => thrown.push(message));
  const service = '**/api/STREAM/faye*';
  await page.route(
    service,
    async (route) => {
      const response = await route.fetch();
      const [greeting] = await response.json();
      await route.fulfill({ response, json: [{ ...greeting, supportedConnectionTypes: null }] });
    },
    { times: 1 },
  );
  let tell = (_: object) => {};
  await page.routeWebSocket(service, (socket) => {
    socket.connectToServer();
    tell = (message) => socket.send(JSON.stringify([message]));
  });
  await signIn(app);
  await notes('LISTEN', 1);
  tell({ channel: '/site-1-feed-promptfeed75001', data: null });
  tell({ channel: 'promptfeed', data: {} });
  await send('大潮今天到来');
  await page.getByText('大潮今天到来').waitFor();
  assert.deepEqual(thrown, []);
});
