import assert from 'node:assert/strict';
import { test } from 'node:test';
import { journey, until } from './app.ts';

const { open, sandbox } = journey();

const member = { authorization: `h.${btoa(JSON.stringify({ uId: 7 }))}.s`, refreshToken: 'r' };

async function openProfile(phone = {}) {
  const app = await open(phone);
  await app.page.getByTestId('bottomBar-home-true-btn').waitFor();
  await app.dispatch({ type: 'AUTH_LOG_IN', authResp: member });
  await app.dispatch({ type: 'Navigation/NAVIGATE', routeName: 'Profile' });
  const row = (label: string, value: string) =>
    app.page.getByRole('button', { name: `${label} ${value}`, exact: true });
  await row('个人昵称', '海风').waitFor();
  const changes = async (count: number) => {
    const sent = await until(
      () => sandbox.requests('VX_PROFILE_API', 'vornix/update'),
      ({ length }) => length >= count,
    );
    assert.equal(sent.length, count);
    return sent.at(-1)?.body;
  };
  return { ...app, row, changes };
}

test('a choice of gender is saved with the name, and leads back', async () => {
  const { page, row, changes } = await openProfile();
  await row('性别', '未知').click();
  await page.getByRole('button', { name: '女', exact: true }).click();
  await row('性别', '女').waitFor();
  const dateOfBirth = '1990-04-17 00:00:00';
  assert.deepEqual(await changes(1), { firstName: '海风', gender: '2', dateOfBirth });
});

test('a name of 32 characters at most; one that is not saved stays to be sent again', async () => {
  const { page, row, changes } = await openProfile();
  await row('个人昵称', '海风').click();
  const field = page.getByRole('textbox', { name: '暱称' });
  const finish = page.getByRole('button', { name: '完成' });
  await page.getByRole('button', { name: '清除' }).click();
  assert.equal(await finish.isDisabled(), true);
  await field.pressSequentially('潮'.repeat(33));
  const name = '潮'.repeat(32);
  assert.equal(await field.inputValue(), name);

  await sandbox.faults({ service: 'VX_PROFILE_API', path: 'vornix/update', status: 500, times: 6 });
  await finish.click();
  await page.getByText('SERVER_ERROR').last().waitFor();
  assert.deepEqual(await changes(6), { firstName: name, dateOfBirth: '1990-04-17 00:00:00' });
  assert.equal(await field.inputValue(), name);
  await finish.click();
  await row('个人昵称', name).waitFor();
});

test('a birthday: chosen in a dialog on Android, on the screen of an iPhone', async () => {
  for (const os of ['android', 'ios'] as const) {
    await sandbox.reset();
    const { page, row, changes } = await openProfile({ os });
    await row('出生日期', '1990-04-17').click();
    await page.getByRole('button', { name: '1991年' }).click();
    await page.getByRole('button', { name: os === 'ios' ? '完成' : '确定' }).click();
    await row('出生日期', '1991-04-17').waitFor();
    assert.deepEqual(await changes(1), { firstName: '海风', dateOfBirth: '1991-04-17 00:00:00' });
  }
});

test('a link leads away from the dialog for the birthday, which is there again on the way back', async () => {
  const { page, row, device, waitForScreen } = await openProfile();
  const confirm = page.getByRole('button', { name: '确定' });
  await row('出生日期', '1990-04-17').click();
  await confirm.waitFor();
  await device('openLink', 'zabro://issue?id=7');
  await waitForScreen('IssueDetail');
  await confirm.waitFor({ state: 'detached' });
  await device('back');
  await confirm.waitFor();
});

test('a picture has to be smaller than 5 MB', async () => {
  const { page, state } = await openProfile();
  const choose = async (size: number) => {
    const chooser = page.waitForEvent('filechooser');
    await page.getByRole('button', { name: '更换头像' }).click();
    const buffer = Buffer.alloc(size);
    await (await chooser).setFiles({ name: 'me.at.sea.png', mimeType: 'image/png', buffer });
  };
  await choose(5_242_880);
  await until(
    () => state('vxProfile.error'),
    (isRefused) => isRefused === true,
  );
  await choose(5_242_879);
  await until(
    () => state('vxProfile.profile.avatar'),
    (avatar) => String(avatar).includes('avatars'),
  );
  const sent = await sandbox.requests('VX_PROFILE_API', 'vornix/uploadavatar');
  const image = { name: 'android.png', type: 'image/png', size: 5_242_879 };
  assert.deepEqual(
    sent.map(({ body }) => body),
    [{ image }],
  );
});

test('without its service the profile stays; a refused token signs the member out', async () => {
  const { row, dispatch, state } = await openProfile();
  const asked = () => sandbox.requests('VX_PROFILE_API', 'vornix/profile');
  const before = (await asked()).length;
  await sandbox.faults({ service: 'VX_PROFILE_API', status: 500, times: 6 });
  await dispatch({ type: 'GET_PROFILE_REQUEST' });
  await until(
    () => state('vxProfile.fetching'),
    (isFetching) => isFetching === false,
  );
  assert.equal((await asked()).length, before + 6);
  await row('个人昵称', '海风').waitFor();

  await sandbox.faults({ service: 'VX_PROFILE_API', body: { code: 200, msg: 'fail' } });
  await dispatch({ type: 'GET_PROFILE_REQUEST' });
  await until(
    () => state('auth.authorization'),
    (token) => token === null,
  );
  assert.equal(await state('vxProfile.profile'), null);
});
