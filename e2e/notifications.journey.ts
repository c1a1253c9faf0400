import assert from 'node:assert/strict';
import { test } from 'node:test';
import { journey, until } from './app.ts';
import { signInAction } from './signIn.ts';
import { moveFingers } from './swipe.ts';

const { open, sandbox } = journey();

const marks = async (mark: 'read' | 'seen') =>
  (await sandbox.requests('STREAM')).flatMap(({ query }) => query[`mark_${mark}`] ?? []);

/** A member stands in the notification centre; he became one there, by his number. */
async function openCentre(phone = {}) {
  const app = await open(phone);
  const { page, device, dispatch } = app;
  const button = (name: string | RegExp) => page.getByRole('button', { name });
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  await device('openLink', 'zabro://tab?name=通知中心');
  await page.getByText('未有通知').first().waitFor();
  await dispatch(signInAction());
  await button('绑定手机').click();
  await page.getByRole('textbox', { name: '手机号码' }).fill('92223333');
  await button('继续').click();
  await page.getByRole('textbox', { name: '验证码' }).fill('123456');
  await button(/^登入$/).click();
  // He is new, and says what to call him.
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

test('who shows his number finds his notifications; one that he opens is read', async () => {
  const { page, button, waitForScreen, dispatch } = await openCentre({ width: 360 });
  const [asked, ...others] = await sandbox.requests('STREAM', 'v1.0/feed/userfeed');
  assert.equal(asked?.query.limit, '50');
  assert.ok(others.every(({ query }) => query.mark_seen));

  await page.getByTestId('notification-userfeed-1-unread').click();
  await waitForScreen('ArticleDetail');
  await until(
    () => marks('read'),
    (ids) => ids.join() === 'userfeed-1',
  );
  await dispatch({ type: 'Navigation/BACK' });
  await page.getByTestId('notification-userfeed-1').waitFor();
  const seen = await marks('seen');
  assert.equal(new Set(seen).size, seen.length);

  await dispatch({ type: 'SIGN_OUT' });
  await page.getByText('未有通知').first().waitFor();
  assert.equal(await button(/^邱见微/).count(), 0);
});

test('what came is there for who opens the list again, or pulls; without the service the list stays', async () => {
  const { page, button, pull, state, device, waitForScreen } = await openCentre();
  const accountId = String(await state('session.profile.accountId'));
  const isQuiet = () =>
    until(
      () => state('notification.fetching.userfeed'),
      (isFetching) => isFetching === false,
    );
  const like = (actorName: string) =>
    sandbox.activity('userfeed', accountId, {
      actionCode: 4,
      actorName,
      parentContent: '潮水比手机准。',
    });
  await isQuiet();
  await device('back');
  await waitForScreen('Tabbar1');
  await like('林小满');
  await device('openLink', 'zabro://tab?name=通知中心');
  await button(/^林小满赞了你的评论：潮水/).waitFor();

  await isQuiet();
  await like('渡船老纪');
  await pull();
  await button(/^渡船老纪赞了你的评论：潮水/).waitFor();

  await isQuiet();
  await sandbox.faults({ service: 'STREAM', status: 503 });
  await pull();
  await until(
    () => state('notification.error.userfeed'),
    (error) => error !== null,
  );
  await isQuiet();
  assert.ok(await button(/^渡船老纪/).isVisible());
  assert.equal(await page.getByText('一週前的通知').count(), 1);
});

test('a link opens the tab that it names, with a feed of its own', async () => {
  const { page, device } = await openCentre();
  await device('openLink', 'zabro://tab?name=通知中心&label=新闻');
  await page.getByText('中国：停运十二年').first().waitFor();
  assert.equal(await page.getByRole('tab', { name: '新闻' }).getAttribute('aria-selected'), 'true');
});

test('long names of tabs stay apart', async () => {
  const labels = ['系统通知与公告', '会员活动消息', '留言与回复通知', '新闻推送纪录'];
  const notificationCenterTabs = labels.map((label) => ({ label, feed: 'newsfeed' }));
  await sandbox.config({ appConfig: { notificationCenterTabs } });
  const { page, device } = await open({ width: 360 });
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  await device('openLink', 'zabro://tab?name=通知中心');
  const names = page.getByRole('tab').getByText(/./);
  await names.nth(3).waitFor();
  const edges = await names.evaluateAll((all) =>
    all.map((one) => one.getBoundingClientRect()).flatMap(({ left, right }) => [left, right]),
  );
  assert.deepEqual(
    edges,
    edges.toSorted((one, other) => one - other),
  );
});
