import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { journey, until } from './app.ts';
import { signInAction } from './signIn.ts';

const { open, sandbox } = journey();

const HELP_DESK = 'ZENDESK_API';
const MESSAGE = '片头的歌叫什么名字';
const CONTACT = 'lin@vornix.example';
const sent = async () => (await sandbox.requests(HELP_DESK)).map(({ body }) => body);

/** The help desk answers when this is called. */
async function holdAnswers(page: Page, status: number) {
  const { promise: isDue, resolve: answer } = Promise.withResolvers<void>();
  await page.route(`**/${HELP_DESK}/**`, async (route) => {
    await isDue;
    await route.fulfill({ status });
  });
  return answer;
}

/** A reader who watches an episode opens the form by its menu and writes. */
async function write(message: string) {
  const app = await open();
  const { page, device } = app;
  await until(
    () => app.state('app.appConfigState'),
    (state) => state === 'SUCCESS',
  );
  await device('openLink', 'zabro://videodetail?id=7001');
  const openForm = async () => {
    await page.getByRole('button', { name: '字体大小' }).last().tap();
    await page.getByText('意见反馈', { exact: true }).tap();
    await app.waitForScreen('Feedback');
  };
  await openForm();
  const [field, contact] = [
    page.getByPlaceholder('请输入你的意见...'),
    page.getByPlaceholder('联络方法（电邮或电话）'),
  ];
  const send = page.getByRole('button', { name: '发送', exact: true });
  await field.fill(message);
  assert.equal(await send.isDisabled(), true, 'nobody could answer yet');
  await contact.fill(CONTACT);
  const written = () => Promise.all([field.inputValue(), contact.inputValue()]);
  return { ...app, openForm, field, send, written };
}

test('while the help desk is down the text stays; once it is up one press sends it', async () => {
  const { page, field, send, state } = await write('字幕比画面慢了两秒');
  await sandbox.faults({ service: HELP_DESK, status: 503, times: 6 });
  await send.tap();
  await until(sent, ({ length }) => length === 6);
  await send.waitFor();
  // What it may have filed isn't sent again by itself.
  await sandbox.faults({ service: HELP_DESK, status: 502, times: 1 });
  await send.tap();
  await page.getByText('没有收到回应，可能已经送达').last().waitFor();
  await until(sent, ({ length }) => length === 7);
  await send.waitFor();
  assert.equal(await field.inputValue(), '字幕比画面慢了两秒');

  await send.tap();
  await page.getByText('感谢您的回复！').waitFor();
  assert.equal(await state('navigation.currentRouteName'), 'VideoDetail');
  const [request, ...others] = (await sent()).slice(7) as { request: object }[];
  assert.deepEqual(others, []);
  assert.partialDeepStrictEqual(request?.request, {
    requester: { name: 'Anonymous from Zendesk' },
    comment: { body: '字幕比画面慢了两秒' },
  });
});

test('who has closed the form hears that his text was refused, and finds it there again', async () => {
  const { page, send, waitForScreen, openForm, written } = await write(MESSAGE);
  const refuse = await holdAnswers(page, 400);
  await send.tap();
  await page.getByRole('button', { name: '关闭' }).last().tap();
  await waitForScreen('VideoDetail');
  refuse();
  await page.getByText('发生错误，请重试').last().waitFor();
  await openForm();
  assert.deepEqual(await written(), [MESSAGE, CONTACT]);
});

test('if the user closes the form while it is being sent and opens an article, the article stays open', async () => {
  const { page, send, device, waitForScreen, state } = await write('请多拍一些手艺人');
  const release = await sandbox.hold({ service: HELP_DESK });
  await send.tap();
  await until(sent, ({ length }) => length === 1);
  await page.getByRole('button', { name: '关闭' }).last().tap();
  await device('openLink', 'zabro://article?id=1001');
  await waitForScreen('ArticleDetail');
  await release();
  await page.getByText('感谢您的回复！').waitFor();
  assert.equal(await state('navigation.currentRouteName'), 'ArticleDetail');
});

test('who opens a push finds his words again until they are sent, and none to send twice', async () => {
  const { page, device, waitForScreen, openForm, send, written } = await write(MESSAGE);
  const openPush = async (id: number) => {
    const payload = { additionalData: { url: `zabro://article?id=${id}` } };
    await device('openPush', { notification: { isAppInFocus: true, payload } });
    await waitForScreen('ArticleDetail');
    await device('back');
    await waitForScreen('VideoDetail');
  };
  await openPush(1001);
  await openForm();
  assert.deepEqual(await written(), [MESSAGE, CONTACT]);

  for (const [status, article, answer, left] of [
    [400, 64001, '发生错误，请重试', [MESSAGE, CONTACT]],
    [201, 7001, '感谢您的回复！', ['', '']],
  ] as const) {
    const letGo = await holdAnswers(page, status);
    await send.tap();
    await openPush(article);
    await openForm();
    assert.deepEqual(await written(), [MESSAGE, CONTACT]);
    assert.equal(await send.count(), 0, 'it is still on its way');
    letGo();
    await page.getByText(answer).last().waitFor();
    assert.deepEqual(await written(), left);
  }
});

test('words that were given up are gone, and those of a reader wait for him alone', async () => {
  const { page, device, dispatch, waitForScreen, openForm, field, written } = await write(MESSAGE);
  for (const leave of [
    () => page.getByRole('button', { name: '关闭' }).last().tap(),
    () => device('back'),
  ]) {
    await field.fill(MESSAGE);
    await leave();
    await waitForScreen('VideoDetail');
    await openForm();
    assert.deepEqual(await written(), ['', '']);
  }
  await device('back');

  await dispatch(signInAction(7));
  await openForm();
  await field.fill(MESSAGE);
  await dispatch({ type: 'AUTH_LOGOUT' });
  assert.equal(await field.inputValue(), MESSAGE, 'it is still before him');
  for (const [reader, found] of [
    [8, ''],
    [7, MESSAGE],
  ] as const) {
    await device('openLink', `zabro://article?id=100${reader}`);
    await waitForScreen('ArticleDetail');
    await dispatch(signInAction(reader));
    await device('back');
    await waitForScreen('VideoDetail');
    await openForm();
    assert.deepEqual(await written(), [found, '']);
    // What he writes and gives up is his own.
    await field.fill('字幕太小');
    await device('back');
    await waitForScreen('VideoDetail');
  }
});
