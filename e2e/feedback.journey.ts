/*
 * These tests fill in the feedback form and follow its draft through failed sending, closing,
 * notifications and changes of user. `fillForm` brings the app to a filled form on top of an
 * episode and returns locators that find the fields again each time the form is reopened.
 * Responses are controlled in two ways: the sandbox can fail or hold requests it has received,
 * while `holdResponses` answers in the browser, so those requests never reach the sandbox.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { setUpBrowserTests, until } from './app.ts';
import { createSignInAction } from './signIn.ts';
import { waitForValue } from './waitForValue.ts';

const { open, sandbox } = setUpBrowserTests();

/**
 * Both the name of the service in the sandbox and a part of the URL that `holdResponses`
 * intercepts, so it has to suit both.
 */
const HELP_DESK = 'ZENDESK_API';
const MESSAGE = '片头的歌叫什么名字';
const CONTACT = 'lin@vornix.example';
const getSentMessages = async () => (await sandbox.requests(HELP_DESK)).map(({ body }) => body);

/** Holds the help desk's responses until the returned function is called. */
async function holdResponses(page: Page, status: number) {
  const { promise: released, resolve: release } = Promise.withResolvers<void>();
  // Requests wait here until the release and are then answered with the status. Once released,
  // later requests are answered at once.
  await page.route(`**/${HELP_DESK}/**`, async (route) => {
    await released;
    await route.fulfill({ status });
  });
  return release;
}

/** Opens the feedback form from the menu of an episode, and fills it in. */
async function fillForm(message: string) {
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
  assert.equal(await send.isDisabled(), true, 'contact details are required');
  await contact.fill(CONTACT);
  // Compares both fields together, so a draft restored only in part doesn't pass.
  const waitForDraft = (draft: readonly [message: string, contact: string]) =>
    until(
      () => Promise.all([field.inputValue(), contact.inputValue()]),
      (current) => current.join('\n') === draft.join('\n'),
    );
  return { ...app, openForm, field, send, waitForDraft };
}

test('the form keeps its text while the help desk is down, and one tap sends it afterwards', async () => {
  const { page, field, send, state } = await fillForm('字幕比画面慢了两秒');
  await sandbox.faults({ service: HELP_DESK, status: 503, times: 6 });
  await send.tap();
  // One tap leads to six requests, because the app retries after a 503. That uses up the six
  // faults.
  await until(getSentMessages, ({ length }) => length === 6);
  // The button is missing while a message is being sent, so its return shows that the attempt is
  // over.
  await send.waitFor();
  // After a 502 response the help desk may have stored the message, so the app doesn't retry.
  await sandbox.faults({ service: HELP_DESK, status: 502, times: 1 });
  await send.tap();
  await page.getByText('没有收到回应，可能已经送达').last().waitFor();
  // Six plus one: a retry after the 502 would bring an eighth request.
  await until(getSentMessages, ({ length }) => length === 7);
  await send.waitFor();
  await waitForValue(field, '字幕比画面慢了两秒');

  await send.tap();
  await page.getByText('感谢您的回复！').waitFor();
  assert.equal(await state('navigation.currentRouteName'), 'VideoDetail');
  // Skips the seven failed requests. Exactly one may remain, or the message was sent twice.
  const [request, ...others] = (await getSentMessages()).slice(7) as { request: object }[];
  assert.deepEqual(others, []);
  assert.partialDeepStrictEqual(request?.request, {
    requester: { name: 'Anonymous from Zendesk' },
    comment: { body: '字幕比画面慢了两秒' },
  });
});

test('if the message is rejected after the user has closed the form, an error appears, and the form still has the text', async () => {
  const { page, send, waitForScreen, openForm, waitForDraft } = await fillForm(MESSAGE);
  // The response has to be held before the tap, so that the form can be closed while the message
  // is still on its way.
  const reject = await holdResponses(page, 400);
  await send.tap();
  await page.getByRole('button', { name: '关闭' }).last().tap();
  await waitForScreen('VideoDetail');
  reject();
  await page.getByText('发生错误，请重试').last().waitFor();
  await openForm();
  await waitForDraft([MESSAGE, CONTACT]);
});

test('if the user closes the form while it is being sent and opens an article, the article stays open', async () => {
  const { page, send, device, waitForScreen, state } = await fillForm('请多拍一些手艺人');
  const release = await sandbox.hold({ service: HELP_DESK });
  await send.tap();
  // A held request is already counted by the sandbox, so this shows that sending has begun before
  // the form closes.
  await until(getSentMessages, ({ length }) => length === 1);
  await page.getByRole('button', { name: '关闭' }).last().tap();
  await device('openLink', 'zabro://article?id=1001');
  await waitForScreen('ArticleDetail');
  await release();
  await page.getByText('感谢您的回复！').waitFor();
  // In the first test success led back to the episode. Here the user has moved on, so the same
  // success must not change the screen.
  assert.equal(await state('navigation.currentRouteName'), 'ArticleDetail');
});

test("opening a push notification keeps the draft until it has been sent, and the draft can't be sent twice", async () => {
  const { page, device, waitForScreen, openForm, send, waitForDraft } = await fillForm(MESSAGE);
  const openPush = async (id: number) => {
    const payload = { additionalData: { url: `zabro://article?id=${id}` } };
    await device('openPush', { notification: { isAppInFocus: true, payload } });
    await waitForScreen('ArticleDetail');
    await device('back');
    await waitForScreen('VideoDetail');
  };
  await openPush(1001);
  await openForm();
  await waitForDraft([MESSAGE, CONTACT]);

  // The order matters: the rejected message leaves the draft in place, and the second round sends
  // that same draft. Only success empties both fields.
  for (const [status, articleId, toast, remaining] of [
    [400, 64001, '发生错误，请重试', [MESSAGE, CONTACT]],
    [201, 7001, '感谢您的回复！', ['', '']],
  ] as const) {
    // Playwright uses the route added last, so in the second round this one takes over from the
    // one that answers 400.
    const respond = await holdResponses(page, status);
    await send.tap();
    await openPush(articleId);
    await openForm();
    await waitForDraft([MESSAGE, CONTACT]);
    assert.equal(await send.count(), 0, 'the message is still being sent');
    respond();
    await page.getByText(toast).last().waitFor();
    await waitForDraft(remaining);
  }
});

test('closing the form deletes the draft, and a draft is only restored for the user who wrote it', async () => {
  const { page, device, dispatch, waitForScreen, openForm, field, waitForDraft } =
    await fillForm(MESSAGE);
  for (const closeForm of [
    () => page.getByRole('button', { name: '关闭' }).last().tap(),
    () => device('back'),
  ]) {
    // Each round writes the message again, because closing the form in the round before has
    // emptied it.
    await field.fill(MESSAGE);
    await closeForm();
    await waitForScreen('VideoDetail');
    await openForm();
    await waitForDraft(['', '']);
  }
  await device('back');

  await dispatch(createSignInAction(7));
  await openForm();
  await field.fill(MESSAGE);
  // Signing out while the form is open leaves the text in the field, though it belongs to user 7.
  await dispatch({ type: 'AUTH_LOGOUT' });
  await waitForValue(field, MESSAGE);
  // User 8 comes first and must find an empty form. User 7 then still finds the message, although
  // user 8 has written and deleted a draft in between.
  for (const [userId, expectedText] of [
    [8, ''],
    [7, MESSAGE],
  ] as const) {
    // Opens article 1008 or 1007 over the form. This leaves the form without closing it, so the
    // draft isn't deleted before the user changes.
    await device('openLink', `zabro://article?id=100${userId}`);
    await waitForScreen('ArticleDetail');
    await dispatch(createSignInAction(userId));
    await device('back');
    await waitForScreen('VideoDetail');
    await openForm();
    // The contact stays empty for both, since it wasn't filled in after user 7 signed in.
    await waitForDraft([expectedText, '']);
    // Closing the form deletes this user's draft only.
    await field.fill('字幕太小');
    await device('back');
    await waitForScreen('VideoDetail');
  }
});
