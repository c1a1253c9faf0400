import assert from 'node:assert/strict';
import { test } from 'node:test';
import { journey, until } from './app.ts';

const { open, sandbox } = journey();

const HELP_DESK = 'ZENDESK_API';
const sent = async () => (await sandbox.requests(HELP_DESK)).map(({ body }) => body);

/** A reader who watches an episode opens the form by its menu and writes. */
async function write(message: string) {
  const app = await open();
  const { page, device, dispatch } = app;
  await dispatch({ type: 'TOGGLE_AUTO_PLAY', enableAutoPlay: false });
  await until(
    () => app.state('app.appConfigState'),
    (state) => state === 'SUCCESS',
  );
  await device('openLink', 'zabro://videodetail?id=7001');
  await page.getByRole('button', { name: '字体大小' }).last().tap();
  await page.getByText('意见反馈', { exact: true }).tap();
  const [field, contact] = [
    page.getByPlaceholder('请输入你的意见...'),
    page.getByPlaceholder('联络方法（电邮或电话）'),
  ];
  const send = page.getByRole('button', { name: '发送', exact: true });
  await field.fill(message);
  assert.equal(await send.isDisabled(), true, 'nobody could answer yet');
  await contact.fill('lin@vornix.example');
  return { ...app, field, send };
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

test('who has closed the form hears that his text was refused', async () => {
  const { page, send, isAt } = await write('评论区的字太小');
  let refuse = () => {};
  const refused = new Promise<void>((resolve) => {
    refuse = resolve;
  });
  await page.route(`**/${HELP_DESK}/**`, async (route) => {
    await refused;
    await route.fulfill({ status: 400 });
  });
  await send.tap();
  await page.getByRole('button', { name: '关闭' }).last().tap();
  await isAt('VideoDetail');
  refuse();
  await page.getByText('发生错误，请重试').last().waitFor();
});

test('who closes the form while it is sent keeps the article that he opened since', async () => {
  const { page, send, device, state } = await write('请多拍一些手艺人');
  await sandbox.faults({ service: HELP_DESK, delay: 1500, times: 1 });
  await send.tap();
  await until(sent, ({ length }) => length === 1);
  await page.getByRole('button', { name: '关闭' }).last().tap();
  await device('openLink', 'zabro://article?id=1001');
  await page.getByText('感谢您的回复！').waitFor();
  assert.equal(await state('navigation.currentRouteName'), 'ArticleDetail');
});
