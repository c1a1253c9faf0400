/*
 * Runs the notification center in a browser, with `sandbox` standing in for the servers: it adds
 * notifications, injects failures and records the requests that the assertions read. Three of the
 * four tests start with `openNotificationCenter`, which goes from the signed-out, empty list
 * through sign-in and phone binding to a filled list. The last test opens the app directly,
 * because it only measures the tab bar. Checks that read the page at once, such as `count()`, come
 * after a wait that settles the screen.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { setUpBrowserTests, until } from './app.ts';
import { createSignInAction } from './signIn.ts';
import { moveFingers } from './swipe.ts';

const { open, sandbox } = setUpBrowserTests();

/**
 * Requests without the parameter add nothing, and lists of ids are flattened into one, so an id
 * that was sent twice also appears twice.
 */
const getMarkedIds = async (mark: 'read' | 'seen') =>
  (await sandbox.requests('STREAM')).flatMap(({ query }) => query[`mark_${mark}`] ?? []);

/** Opens the notification center as a new member, who has just bound a phone number. */
async function openNotificationCenter(phone = {}) {
  const app = await open(phone);
  const { page, device, dispatch } = app;
  const button = (name: string | RegExp) => page.getByRole('button', { name });
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  await device('openLink', 'zabro://tab?name=通知中心');
  // The empty list has to show before the sign-in, so the notification awaited at the end can only
  // come from the binding.
  await page.getByText('未有通知').first().waitFor();
  await dispatch(createSignInAction());
  await button('绑定手机').click();
  await page.getByRole('textbox', { name: '手机号码' }).fill('92223333');
  await button('继续').click();
  await page.getByRole('textbox', { name: '验证码' }).fill('123456');
  // A plain string would match any button whose name contains it; the anchors limit this to the
  // exact name.
  await button(/^登入$/).click();
  // A new member is asked for a nickname.
  await button('完成').click();
  await button(/^邱见微回复了你的评论/).waitFor();
  return {
    ...app,
    button,
    async pull() {
      await moveFingers(page, [
        [
          { x: 180, y: 200 },
          { x: 180, y: 500 },
        ],
      ]);
    },
  };
}

test('after binding a phone number the user sees notifications, and an opened one is marked as read', async () => {
  const { page, button, waitForScreen, dispatch } = await openNotificationCenter({ width: 360 });
  const [firstRequest, ...others] = await sandbox.requests('STREAM', 'v1.0/feed/userfeed');
  assert.equal(firstRequest?.query.limit, '50');
  assert.ok(others.every(({ query }) => query.mark_seen));

  await page.getByTestId('notification-userfeed-1-unread').click();
  await waitForScreen('ArticleDetail');
  // The joined ids must equal one id, so a second mark for the same notification would give
  // `userfeed-1,userfeed-1` and fail.
  await until(
    () => getMarkedIds('read'),
    (ids) => ids.join() === 'userfeed-1',
  );
  await dispatch({ type: 'Navigation/BACK' });
  // The test id is matched in full, so this waits until the row has lost its `-unread` ending.
  await page.getByTestId('notification-userfeed-1').waitFor();
  const seen = await getMarkedIds('seen');
  assert.equal(new Set(seen).size, seen.length);

  await dispatch({ type: 'SIGN_OUT' });
  await page.getByText('未有通知').first().waitFor();
  // `count()` doesn't wait, so this is only meaningful after the empty list has appeared.
  assert.equal(await button(/^邱见微/).count(), 0);
});

test('new notifications appear when the user reopens the list or pulls it down; if the server fails, the list stays', async () => {
  const { page, button, pull, state, device, waitForScreen } = await openNotificationCenter();
  const accountId = String(await state('session.profile.accountId'));
  // Compares with `false` strictly, so a state that isn't there yet doesn't end the wait.
  const waitUntilFetched = () =>
    until(
      () => state('notification.fetching.userfeed'),
      (isFetching) => isFetching === false,
    );
  const sendLike = (actorName: string) =>
    sandbox.activity('userfeed', accountId, {
      actionCode: 4,
      actorName,
      parentContent: '潮水比手机准。',
    });
  // With a fetch still running, the new like could arrive through it, and the test wouldn't show
  // that reopening the list loads anything.
  await waitUntilFetched();
  await device('back');
  await waitForScreen('Tabbar1');
  await sendLike('林小满');
  await device('openLink', 'zabro://tab?name=通知中心');
  await button(/^林小满赞了你的评论：潮水/).waitFor();

  await waitUntilFetched();
  await sendLike('渡船老纪');
  await pull();
  await button(/^渡船老纪赞了你的评论：潮水/).waitFor();

  await waitUntilFetched();
  await sandbox.faults({ service: 'STREAM', status: 503 });
  await pull();
  await until(
    () => state('notification.error.userfeed'),
    (error) => error !== null,
  );
  await waitUntilFetched();
  assert.ok(await button(/^渡船老纪/).isVisible());
  assert.equal(await page.getByText('一週前的通知').count(), 1);
});

test("a link opens the notification tab that it names, with that tab's feed", async () => {
  const { page, device } = await openNotificationCenter();
  await device('openLink', 'zabro://tab?name=通知中心&label=新闻');
  await page.getByText('中国：停运十二年').first().waitFor();
  await page.getByRole('tab', { name: '新闻', selected: true }).waitFor();
});

test("long tab names don't overlap", async () => {
  const labels = ['系统通知与公告', '会员活动消息', '留言与回复通知', '新闻推送纪录'];
  // The tabs can share a feed, since only the width of their names matters here.
  const notificationCenterTabs = labels.map((label) => ({ label, feed: 'newsfeed' }));
  await sandbox.config({ appConfig: { notificationCenterTabs } });
  const { page, device } = await open({ width: 360 });
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  await device('openLink', 'zabro://tab?name=通知中心');
  // Selects the text inside the tabs, because the tabs' own boxes could be apart while their names
  // run into each other.
  const names = page.getByRole('tab').getByText(/./);
  await names.nth(3).waitFor();
  const edges = await names.evaluateAll((all) =>
    all.map((one) => one.getBoundingClientRect()).flatMap(({ left, right }) => [left, right]),
  );
  // The edges are listed as left, right, left, right, so they are in ascending order only if no
  // name starts before the previous one ends. Names at 0–80 and 70–150 give 0, 80, 70, 150, which
  // sorting changes.
  assert.deepEqual(
    edges,
    edges.toSorted((one, other) => one - other),
  );
});
